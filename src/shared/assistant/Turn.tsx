/*
 * Draws one message of a conversation: a question, an error that came before any text, or a card
 * with the answer. While the answer is pending the card shows how far it is; after that come the
 * sources and the actions. Drawing, copying, saving and inserting all use the one `content` worked
 * out at the top, not `message.content`, so they agree.
 */
import { NOT_WHOLE } from '@contract/assistantService';
import { marks } from '@contract/marks';
import { plural } from '@core/text/plural';
import CircularProgress from '@mui/material/CircularProgress';
import type { ReactNode } from 'react';
import type { MyStudyItem } from '@/store/study/myStudy';
import { saveAssistantAnswer } from '@/store/study/myStudySavers';
import { useMyStudySave } from '@/store/study/useMyStudySave';
import { AnswerView } from './answer/AnswerView';
import { SourcesList } from './answer/SourcesList';
import { copyAnswerWithSources } from './copying/copyAnswer';
import type { QmBotMessage } from './messages';
import type { QmBotPanelProps } from './QmBotPanel';
import styles from './QmBotPanel.module.css';

/**
 * The shared props take their types from the panel. The import is of types alone, so the two
 * modules do not load each other in a circle.
 */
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
  // An error that came after some text is drawn inside the card instead, below that text.
  if (error && !content) {
    return (
      <p role="alert" data-testid="qmbot-error" className={styles.error}>
        {error}
      </p>
    );
  }
  // A pending message without text comes here too, and its card holds just the progress line.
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
  // Text is tested first, because sources may already be there while it is being written. Sources
  // without text mean that the search is over and the writing has not begun.
  if (content) return 'Writing…';
  if (sources.length === 0) return 'Searching the library…';
  return `Reading ${plural(sources.length, 'passage')} and writing…`;
}

function SaveAction(props: { save(): MyStudyItem | null }) {
  const { outcome, save } = useMyStudySave('the answer', props.save);
  const isSaved = outcome === 'saved';
  const label = {
    none: 'Save to My Study',
    saved: 'Saved to My Study ✓',
    failed: 'Could not save',
  }[outcome];
  // A saved button is only marked as disabled and still takes clicks, so the handler has to ignore
  // them. When the item is deleted from My Study the outcome changes, and the same button saves
  // again.
  return (
    <Action testId="qmbot-save" isDone={isSaved} onClick={() => !isSaved && save()}>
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

/**
 * The handler gets the event, since copying needs the pressed button itself.
 */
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
