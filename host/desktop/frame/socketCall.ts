import { type HostReply, unpack } from '@contract/wire';
import { createPendingCalls } from './pendingCalls';

/**
 * Calls channels of the host over a WebSocket, which opens with the first call. They arrive in their
 * order, and in a fraction of the time that requests take.
 */
export function createSocketCaller(key: string) {
  // Taken before any code of the page could put something else in its place.
  const { WebSocket } = window;
  const pending = createPendingCalls();
  let opened: Promise<WebSocket> | undefined;

  function open(): Promise<WebSocket> {
    return new Promise((resolve, reject) => {
      const socket = new WebSocket(`ws://${location.host}/host`, key);
      socket.binaryType = 'arraybuffer';
      socket.addEventListener('open', () => resolve(socket));
      socket.addEventListener('message', ({ data }) => {
        const { bytes, ...reply } = unpack(new Uint8Array(data)) as HostReply & {
          bytes: Uint8Array;
        };
        pending.settle({ ...reply, result: unpack(bytes) });
      });
      socket.addEventListener('close', () => {
        const error = new Error('the connection to the host is closed');
        opened = undefined;
        reject(error);
        pending.rejectAll(error);
      });
    });
  }

  return async (channel: string, payload: unknown): Promise<unknown> => {
    opened ??= open();
    const socket = await opened;
    return pending.add(channel, payload, (text) => socket.send(text));
  };
}
