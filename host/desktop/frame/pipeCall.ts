import { PIPE_BINDING } from '@contract/wire';
import { createPendingCalls } from './pendingCalls';

/** Calls channels of the host over the DevTools pipe; undefined while the page has no binding yet. */
export function createPipeCaller(key: string) {
  const pending = createPendingCalls();
  window.addEventListener('quillmeridian-reply', (event) => {
    pending.settle((event as CustomEvent).detail);
  });

  return (channel: string, payload: unknown): Promise<unknown> | undefined => {
    const binding: ((text: string) => void) | undefined = Reflect.get(window, PIPE_BINDING);
    return binding && pending.add(channel, payload, (text) => binding(key + text));
  };
}
