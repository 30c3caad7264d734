import { NOT_WHOLE } from '@contract/assistantService';
import { marks } from '@contract/marks';
import { plural } from '@core/text/plural';
import CircularProgress from '@mui/material/CircularProgress';
import { type ReactNode, useState } from 'react';
import { saveAssistantAnswer } from '@/store/study/myStudySavers';
import { useIsOnDisk } from '@/store/useIsOnDisk';
import { tryTo } from '@/utils/errorReports';
import { AnswerView } from './answer/AnswerView';
import { SourcesList } from './answer/SourcesList';
import { copyAnswerWithSources } from './copying/copyAnswer';
import type { QmBotMessage } from './messages';
import type { QmBotPanelProps } from './QmBotPanel';
import styles from './QmBotPanel.module.css';

interface Props extends Pick<QmBotPanelProps, 'verse' | 'onInsert'> {
  message: QmBotMessage;
  /** What an answer answers. */
  question?: string;
  scope: string;
}

export function Turn({ message, question, verse, scope, onInsert }: Props) {
  const { role, sources = [], pending, error } = message;
  // What came of an answer that broke off stays, and says so wherever it is taken.
  const content = error && message.content ? `${message.content}\n\n${NOT_WHOLE}` : message.content;
  if (role === 'user') {
    return (
      <div data-testid="qmbot-question" className={styles.question} {...{ [marks.onDark]: '' }}>
        {content}
      </div>
    );
  }
  if (error && !content) {
    return (
      <p role="alert" data-testid="qmbot-error" className={styles.error}>
        {error}
      </p>
    );
  }
  return (
    <div data-testid="qmbot-answer" className={styles.card} aria-busy={pending}>
      {content && <AnswerView content={content} sources={sources} />}
      {error && (
        <p role="alert" data-testid="qmbot-error" className={styles.broken}>
          {error}
        </p>
      )}
      {pending ? (
        <p role="status" className={styles.progress}>
          <CircularProgress size={14} /> {progressText(message)}
        </p>
      ) : (
        <>
          {sources.length > 0 && <SourcesList sources={sources} />}
          <div className={styles.actions}>
            <Action
              onClick={({ currentTarget }) =>
                copyAnswerWithSources(content, sources, currentTarget)
              }
            >
              Copy with sources
            </Action>
            <SaveAction
              save={() =>
                saveAssistantAnswer({ question, answer: content, sources, ref: verse, scope })
              }
            />
            {onInsert && (
              <Action onClick={() => onInsert(content, sources)}>Insert into document</Action>
            )}
          </div>
        </>
      )}
    </div>
  );
}

function progressText({ content, sources = [] }: QmBotMessage): string {
  if (content) return 'Writing…';
  if (sources.length === 0) return 'Searching the library…';
  return `Reading ${plural(sources.length, 'passage')} and writing…`;
}

function SaveAction({ save }: { save(): object | null }) {
  const [outcome, setOutcome] = useState<'none' | 'ok' | 'fail'>('none');
  const isOnDisk = useIsOnDisk();
  const shown = outcome === 'ok' && !isOnDisk ? 'fail' : outcome;
  const label = {
    none: 'Save to My Study',
    ok: 'Saved to My Study ✓',
    fail: 'Could not save',
  }[shown];
  return (
    <Action
      testId="qmbot-save"
      isDone={shown === 'ok'}
      onClick={() => shown !== 'ok' && setOutcome(tryTo('save the answer', save) ? 'ok' : 'fail')}
    >
      {label}
    </Action>
  );
}

interface ActionProps {
  testId?: string;
  isDone?: boolean;
  onClick(event: React.MouseEvent<HTMLButtonElement>): void;
  children: ReactNode;
}

function Action({ testId, isDone, onClick, children }: ActionProps) {
  return (
    <button
      type="button"
      data-testid={testId}
      aria-disabled={isDone}
      onClick={onClick}
      {...{ [marks.tap]: '1' }}
    >
      {children}
    </button>
  );
}
