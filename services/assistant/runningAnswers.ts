/** The answers that are being written, and those that the page has not read to their end. */
import { randomBytes } from 'node:crypto';
import type { AssistantProgress, AssistantSource } from '@contract/assistantService';
import { Refused } from '../account/fields';

export interface RunningAnswer {
  account: string;
  sources: AssistantSource[];
  text: string;
  error?: string;
  isDone: boolean;
  abort: AbortController;
  /** When the page last asked after it. */
  seenAt: number;
}

/** The page gives an answer up after five minutes, and may come back to it later. */
const KEPT_FOR_MS = 10 * 60_000;
const MOST_OF_ONE_ACCOUNT = 3;

export function createRunningAnswers(keptForMs = KEPT_FOR_MS) {
  const answers = new Map<string, RunningAnswer>();

  function dropOld(): void {
    const now = performance.now();
    for (const [id, answer] of answers) {
      if (now - answer.seenAt < keptForMs) continue;
      answer.abort.abort();
      answers.delete(id);
    }
  }

  return {
    /** Whoever has the id may read the answer, so it can't be guessed. */
    open(account: string): { id: string; answer: RunningAnswer } {
      dropOld();
      const running = [...answers.values()].filter(
        (answer) => answer.account === account && !answer.isDone,
      );
      if (running.length >= MOST_OF_ONE_ACCOUNT) {
        throw new Refused(429, 'Your earlier questions are still being answered.');
      }
      const id = randomBytes(24).toString('base64url');
      const abort = new AbortController();
      const answer = {
        account,
        sources: [],
        text: '',
        isDone: false,
        abort,
        seenAt: performance.now(),
      };
      answers.set(id, answer);
      return { id, answer };
    },

    poll(id: string, account: string | undefined, since: number, hasSources: boolean) {
      dropOld();
      const answer = answers.get(id);
      // Another's question is as unknown as one that never was.
      if (!answer || (account && account !== answer.account)) {
        throw new Refused(404, 'This question is not known.');
      }
      answer.seenAt = performance.now();
      const { sources, text, error, isDone } = answer;
      const progress: AssistantProgress = {
        text: text.slice(since),
        length: text.length,
        status: isDone ? 'done' : 'writing',
      };
      // The check of the answer may have added some.
      if ((!hasSources || isDone) && sources.length > 0) progress.sources = sources;
      if (error) progress.error = error;
      return progress;
    },
  };
}
