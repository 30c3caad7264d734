import { PIPE_BINDING, type PipeCall, type PipeReply } from '@contract/wire';

/** Calls channels of the host over the DevTools pipe; undefined while the page has no binding yet. */
export function createPipeCaller(key: string) {
  const pending = new Map<number, (reply: PipeReply) => void>();
  let lastId = 0;

  window.addEventListener('quillmeridian-reply', (event) => {
    const reply: PipeReply = (event as CustomEvent).detail;
    pending.get(reply.id)?.(reply);
    pending.delete(reply.id);
  });

  return (channel: string, payload: unknown): Promise<unknown> | undefined => {
    const binding: ((text: string) => void) | undefined = Reflect.get(window, PIPE_BINDING);
    if (!binding) return undefined;
    lastId += 1;
    const call: PipeCall = { id: lastId, channel, payload: payload ?? null };
    binding(key + JSON.stringify(call));
    return new Promise((resolve, reject) => {
      pending.set(call.id, ({ result, error }) =>
        error === undefined ? resolve(result) : reject(new Error(error)),
      );
    });
  };
}
