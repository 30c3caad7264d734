import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type { MyStudyItem } from '@/store/study/myStudy';
import { inOrder } from '@/utils/inOrder';
import { useSelected } from '@/utils/observable';
import { openConversation, type QuestionSettings } from './conversation/conversation';
import { installCopyWithSources } from './copying/copyWithSources';
import type { QmBotMessage, QmBotSource } from './messages';
import { PanelBoundary } from './PanelBoundary';
import styles from './QmBotPanel.module.css';
import { QuestionForm } from './QuestionForm';
import { useScope } from './scope';
import { Turn } from './Turn';

installCopyWithSources();

export interface QmBotPanelProps {
  /** Stands in the input when the conversation starts empty. */
  initialQuestion?: string;
  /** The user has just asked for the conversation, and may type at once. */
  takesFocus?: boolean;
  /** The verse that the conversation is about, as "1 John 4:8". */
  verse?: string;
  /** Panels with one key show one conversation, which lasts as long as the page. */
  memoKey?: string;
  /** Asks `q` at once, each `t` a single time. */
  autoAsk?: { q: string; t: number };
  mode?: 'sermon';
  /** Takes a finished answer into a document. */
  onInsert?: (content: string, sources: QmBotSource[]) => void;
  /** A saved answer, to go on from. */
  savedDoc?: MyStudyItem;
}

/** In pixels. References that become links move the text a little. */
const LEAST_SCROLLED = 30;

/** A conversation with the assistant, which answers from the library. */
export function QmBotPanel({ memoKey = 'research', ...props }: QmBotPanelProps) {
  return (
    <PanelBoundary key={memoKey}>
      <ConversationPanel memoKey={memoKey} {...props} />
    </PanelBoundary>
  );
}

function ConversationPanel(props: QmBotPanelProps & { memoKey: string }) {
  const { initialQuestion = '', verse, memoKey, autoAsk, mode, onInsert, savedDoc } = props;
  const [conversation] = useState(() => openConversation(memoKey, savedDoc));
  const messages = useSelected(conversation.state, (state) => state.messages);
  const isBusy = useSelected(conversation.state, (state) => state.isBusy);
  const [scope, setScope] = useScope();
  const end = useRef<HTMLDivElement>(null);
  const settings: QuestionSettings = { verse: verse ?? '', mode: mode ?? '', scope };

  useEffect(() => conversation.connect(), [conversation]);
  /** What a screen has asked is not left in the input. */
  const [asked, setAsked] = useState<number>();
  const askOnce = useEffectEvent(() => {
    if (autoAsk && conversation.askOnce(autoAsk, settings)) setAsked(autoAsk.t);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new time stamp is a new question.
  useEffect(() => askOnce(), [autoAsk?.t]);

  const count = messages.length;
  /** Where the last exchange stood; a reader who has scrolled since is left alone. */
  const shown = useRef<{ count: number; top: number; savedDoc?: MyStudyItem | undefined }>({
    count: 0,
    top: 0,
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: an answer grows with its messages.
  useLayoutEffect(() => {
    const exchange = end.current?.previousElementSibling;
    if (!exchange || count === 0) return;
    const { top } = exchange.getBoundingClientRect();
    if (savedDoc && savedDoc !== shown.current.savedDoc)
      exchange.parentElement?.firstElementChild?.scrollIntoView({ block: 'start' });
    else if (shown.current.count !== count) end.current?.scrollIntoView({ block: 'end' });
    // Up to where its question would leave the screen.
    else if (Math.abs(top - shown.current.top) < LEAST_SCROLLED)
      exchange.scrollIntoView({ block: 'start' });
    shown.current = { count, top: exchange.getBoundingClientRect().top, savedDoc };
  }, [messages, savedDoc]);

  /** A question and its answer, or an answer alone. */
  function drawExchange(exchange: QmBotMessage[]) {
    const question = exchange.find(({ role }) => role === 'user')?.content ?? '';
    const common = { question, verse, scope, onInsert };
    return (
      <section className={styles.exchange}>
        {exchange.map((message) => (
          <Turn key={message.role} message={message} {...common} />
        ))}
      </section>
    );
  }

  return (
    <div className={styles.panel}>
      {count === 0 && (
        <div className="qm-notice">
          <h2>Ask ZA Riv</h2>
          <p>
            Answers are drawn from the library. Quotations from Scripture, and from men and books
            that the library has, are looked up in print, and marked where they are not found. The
            rest is not checked: tap its number and read the passage.
          </p>
        </div>
      )}
      {inOrder(exchangesOf(messages).map(drawExchange))}
      <div ref={end} className={styles.end} />
      <QuestionForm
        key={asked}
        initialText={conversation.isNew && !asked ? initialQuestion : ''}
        takesFocus={props.takesFocus}
        placeholder={count > 0 ? 'Ask a follow-up…' : 'Ask about a doctrine, a person, a verse…'}
        isBusy={isBusy}
        scope={scope}
        onChooseScope={setScope}
        onAsk={(text) => void conversation.ask(text, settings)}
      />
    </div>
  );
}

function exchangesOf(messages: readonly QmBotMessage[]): QmBotMessage[][] {
  const exchanges: QmBotMessage[][] = [];
  for (const message of messages) {
    if (message.role === 'user' || exchanges.length === 0) exchanges.push([]);
    exchanges.at(-1)?.push(message);
  }
  return exchanges;
}
