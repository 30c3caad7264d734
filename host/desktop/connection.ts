/*
 * Turns a pair of streams into commands that return promises and events that reach listeners.
 * `send` numbers each command and parks its promise in `waiting`; the constructor's reader cuts
 * the input into messages for `receive`, which settles the promise of that number or, without a
 * number, calls the listeners. Once the input closes or either stream fails, `end` rejects what
 * still waits, and later sends are refused.
 */
import type { Readable, Writable } from 'node:stream';
import type { ProtocolMapping } from 'devtools-protocol/types/protocol-mapping';

type Commands = ProtocolMapping.Commands;
type Events = ProtocolMapping.Events;
type CommandName = keyof Commands;
type EventName = keyof Events;

interface Waiting {
  resolve: (result: never) => void;
  reject: (error: Error) => void;
}

const CLOSED = 'the browser has closed';

/** The browser's DevTools protocol over its pipe: JSON messages, each ended by a zero byte. */
export class Connection {
  /** Resolves when all that the browser sent has been read. */
  readonly closed: Promise<void>;
  private lastId = 0;
  private hasEnded = false;
  private waiting = new Map<number, Waiting>();
  private listeners = new Map<string, Set<(params: never) => void>>();

  constructor(
    private output: Writable,
    input: Readable,
  ) {
    this.closed = new Promise((resolve) => input.once('close', resolve));
    // The start of a message whose zero byte has not come yet: after `{1}\0{2`, the first is
    // parsed and `{2` stays here for the next chunk.
    let rest: Buffer[] = [];
    input.on('data', (chunk: Buffer) => {
      let from = 0;
      for (let end = chunk.indexOf(0); end >= 0; end = chunk.indexOf(0, from)) {
        rest.push(chunk.subarray(from, end));
        // Decoded only when whole, since a chunk may end in the middle of a multi-byte character.
        this.receive(JSON.parse(Buffer.concat(rest).toString()));
        rest = [];
        from = end + 1;
      }
      rest.push(chunk.subarray(from));
    });
    input.on('close', () => this.end());
    input.on('error', () => this.end());
    output.on('error', () => this.end());
  }

  send<C extends CommandName>(
    method: C,
    params?: Commands[C]['paramsType'][0],
    sessionId?: string,
  ): Promise<Commands[C]['returnType']> {
    if (this.hasEnded) return Promise.reject(new Error(CLOSED));
    this.lastId += 1;
    const id = this.lastId;
    return new Promise((resolve, reject) => {
      this.waiting.set(id, { resolve, reject });
      this.output.write(`${JSON.stringify({ id, method, params, sessionId })}\0`);
    });
  }

  /** Events of one session, or of the browser itself without one. */
  on<E extends EventName>(
    event: E,
    listener: (params: Events[E][0]) => void,
    sessionId = '',
  ): void {
    // `receive` must build the same key; without a session it starts with the space, as in `
    // Target.targetCrashed`.
    const key = `${sessionId} ${event}`;
    const listeners = this.listeners.get(key) ?? new Set();
    this.listeners.set(key, listeners.add(listener));
  }

  private receive(message: {
    id?: number;
    sessionId?: string;
    method?: string;
    params?: never;
    result?: never;
    error?: { message: string };
  }): void {
    if (message.id === undefined) {
      const key = `${message.sessionId ?? ''} ${message.method}`;
      for (const listener of this.listeners.get(key) ?? []) listener(message.params as never);
      return;
    }
    const waiting = this.waiting.get(message.id);
    this.waiting.delete(message.id);
    if (message.error) waiting?.reject(new Error(message.error.message));
    else waiting?.resolve(message.result as never);
  }

  /**
   * May run more than once, as an error is often followed by a close; the second run finds nothing
   * waiting.
   */
  private end(): void {
    this.hasEnded = true;
    for (const { reject } of this.waiting.values()) reject(new Error(CLOSED));
    this.waiting.clear();
  }
}
