/**
 * One conversation with the assistant, as one panel shows it. The page keeps the turns of each by
 * its memo key: a panel that comes back goes on where the last one was closed.
 */
import type { MyStudyItem, PlainSource } from '@/store/study/myStudy';
import { myStudyItemToChat } from '@/store/study/myStudySavers';
import { createObservable, type Observable } from '@/utils/observable';
import { sleep } from '@/utils/sleep';
import type { QmBotMessage, QmBotSource } from '../messages';
import { pollAnswer, startQuestion, UNREACHABLE } from './service';

const POLL_MS = 900;
const LONGEST_MS = 300_000;
const MOST_FAILURES = 5;

interface Conversation {
  messages: readonly QmBotMessage[];
  /** A question is being asked or answered. */
  isBusy: boolean;
}

interface Remembered {
  messages: readonly QmBotMessage[];
  /** The time stamp of the last question that a screen had asked by itself. */
  askedAt?: number;
}

const memo = new Map<string, Remembered>();

export interface QuestionSettings {
  verse: string;
  mode: string;
  scope: string;
}

export function openConversation(memoKey: string, savedDoc?: MyStudyItem) {
  const started = memo.get(memoKey)?.messages ?? savedConversation(savedDoc);
  const state: Observable<Conversation> = createObservable<Conversation>({
    messages: withoutUnstarted(started),
    isBusy: false,
  });
  /** Changes when the panel closes, which ends what still waits for the service. */
  let generation = 0;

  function setMessages(messages: readonly QmBotMessage[]): void {
    memo.set(memoKey, { ...memo.get(memoKey), messages });
    state.set({ messages });
  }

  function changeAnswer(changes: Partial<QmBotMessage>): void {
    const { messages } = state.get();
    const answer = messages.at(-1);
    if (answer) setMessages([...messages.slice(0, -1), { ...answer, ...changes }]);
  }

  const endAnswer = (error?: string) => changeAnswer({ pending: false, ...(error && { error }) });

  async function ask(text: string, settings: QuestionSettings): Promise<void> {
    const question = text.trim();
    if (!question || state.get().isBusy) return;
    const earlier = state.get().messages;
    const asked: QmBotMessage = { role: 'user', content: question };
    const messages = [...earlier.filter(({ content, error }) => content && !error), asked];
    state.set({ isBusy: true });
    setMessages([
      ...earlier,
      asked,
      { role: 'assistant', content: '', sources: [], pending: true },
    ]);

    const mine = generation;
    try {
      const ticket = await startQuestion({
        messages: messages.map(({ role, content }) => ({ role, content })),
        ...settings,
      });
      if (generation !== mine) return;
      changeAnswer({ ticket });
      await follow(ticket);
    } catch (error) {
      if (generation === mine) endAnswer((error as Error).message);
    }
    if (generation === mine) state.set({ isBusy: false });
  }

  /** Fetches the last turn's answer, from what it has already, until that is complete. */
  async function follow(ticket: string): Promise<void> {
    const mine = generation;
    const deadline = Date.now() + LONGEST_MS;
    let since = state.get().messages.at(-1)?.content.length ?? 0;
    let failures = 0;
    for (;;) {
      await sleep(POLL_MS);
      if (generation !== mine) return;
      if (Date.now() > deadline) return endAnswer('ZA Riv took too long -- please ask again.');

      const { content = '', sources = [] } = state.get().messages.at(-1) ?? {};
      const reply = await pollAnswer(ticket, since, sources.length > 0);
      if (generation !== mine) return;
      if (reply === 'lost')
        return endAnswer('ZA Riv lost track of this question -- please ask again.');
      if (!reply) {
        failures += 1;
        if (failures >= MOST_FAILURES) return endAnswer(UNREACHABLE);
        continue;
      }
      failures = 0;
      if (reply.sources?.length) changeAnswer({ sources: reply.sources });
      if (reply.text) {
        since = reply.length ?? since + reply.text.length;
        changeAnswer({ content: content + reply.text });
      }
      if (reply.error) return endAnswer(reply.error);
      if (reply.status === 'done') return endAnswer();
    }
  }

  return {
    state,
    /** It began without a turn. */
    isNew: started.length === 0,
    ask,

    /**
     * What a screen asks by itself is asked once, however often the panel comes back. True when it
     * is asked now.
     */
    askOnce({ q, t }: { q: string; t: number }, settings: QuestionSettings): boolean {
      const { messages, askedAt } = memo.get(memoKey) ?? { messages: state.get().messages };
      if (!q.trim() || askedAt === t) return false;
      memo.set(memoKey, { messages, askedAt: t });
      const { isBusy } = state.get();
      ask(q, settings);
      return !isBusy;
    },

    /** Goes on with an answer that was under way; the result ends it with its panel. */
    connect(): () => void {
      const last = state.get().messages.at(-1);
      if (last?.pending && last.ticket) {
        const mine = generation;
        state.set({ isBusy: true });
        follow(last.ticket).then(() => generation === mine && state.set({ isBusy: false }));
      }
      return () => {
        generation += 1;
      };
    },
  };
}

function savedConversation(saved: MyStudyItem | undefined): QmBotMessage[] {
  const numbered = (source: PlainSource, i: number) => ({ n: i + 1, ...source }) as QmBotSource;
  return myStudyItemToChat(saved ?? null).map((turn) =>
    turn.role === 'user' ? turn : { ...turn, sources: turn.sources.map(numbered) },
  );
}

/** A question that the service never took can't be gone on with. */
function withoutUnstarted(messages: readonly QmBotMessage[]): readonly QmBotMessage[] {
  const isLost = (message?: QmBotMessage) => !!message?.pending && !message.ticket;
  return messages.filter(
    (message, i) => !isLost(message) && !(message.role === 'user' && isLost(messages[i + 1])),
  );
}
