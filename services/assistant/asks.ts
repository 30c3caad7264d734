/** The questions that are being answered, and what has been written so far. */
import { randomBytes } from 'node:crypto';
import type { AssistantProgress, AssistantSource } from '@contract/assistantService';
import { Refused } from '../account/fields';

export interface Ask {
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

export function createAsks(keptForMs = KEPT_FOR_MS) {
  const asks = new Map<string, Ask>();

  function dropOld(): void {
    const now = performance.now();
    for (const [id, ask] of asks) {
      if (now - ask.seenAt < keptForMs) continue;
      ask.abort.abort();
      asks.delete(id);
    }
  }

  return {
    /** Whoever has the id may read the answer, so it can't be guessed. */
    open(account: string): { id: string; ask: Ask } {
      dropOld();
      const running = [...asks.values()].filter((ask) => ask.account === account && !ask.isDone);
      if (running.length >= MOST_OF_ONE_ACCOUNT) {
        throw new Refused(429, 'Your earlier questions are still being answered.');
      }
      const id = randomBytes(24).toString('base64url');
      const abort = new AbortController();
      const ask = {
        account,
        sources: [],
        text: '',
        isDone: false,
        abort,
        seenAt: performance.now(),
      };
      asks.set(id, ask);
      return { id, ask };
    },

    poll(id: string, account: string | undefined, since: number, hasSources: boolean) {
      dropOld();
      const ask = asks.get(id);
      // Another's question is as unknown as one that never was.
      if (!ask || (account && account !== ask.account)) {
        throw new Refused(404, 'This question is not known.');
      }
      ask.seenAt = performance.now();
      const { sources, text, error, isDone } = ask;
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
