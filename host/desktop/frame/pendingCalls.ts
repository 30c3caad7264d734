/*
 * Matches replies to calls by number: add stores a promise's two functions under a new id, and
 * settle or rejectAll uses them and drops them.
 */
import type { HostReply, PageCall } from '@contract/wire';

interface Pending {
  resolve(result: unknown): void;
  reject(error: Error): void;
}

/** The calls whose replies come by themselves, in any order. */
export function createPendingCalls() {
  const pending = new Map<number, Pending>();
  let lastId = 0;

  return {
    /** `send` gets the call as text. */
    add(channel: string, payload: unknown, send: (text: string) => void): Promise<unknown> {
      lastId += 1;
      const call: PageCall = { id: lastId, channel, payload: payload ?? null };
      return new Promise((resolve, reject) => {
        // Stored before sending, so that even a reply arriving during `send` finds its call.
        pending.set(call.id, { resolve, reject });
        send(JSON.stringify(call));
      });
    },
    settle({ id, result, error }: HostReply): void {
      // A reply with an unknown id, or a second one for the same call, does nothing.
      const call = pending.get(id);
      pending.delete(id);
      if (error === undefined) call?.resolve(result);
      else call?.reject(new Error(error));
    },
    rejectAll(error: Error): void {
      for (const { reject } of pending.values()) reject(error);
      pending.clear();
    },
  };
}
