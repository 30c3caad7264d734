import { type HostReply, type PageCall, PIPE_BINDING } from '@contract/wire';
import { log } from '../log';
import type { AppWindow } from './appWindow';
import { handlerOf } from './channels';
import { unlessGone } from './unlessGone';

/**
 * Takes the calls that a page makes while it unloads. The browser then refuses blocking requests
 * and cancels others, but what is sent down the DevTools pipe arrives, whatever its size.
 */
export function handlePipeCalls(window: AppWindow): void {
  // A binding outlives its page only with the Runtime domain on, which reports every console line.
  window.on('ready', () => {
    unlessGone(window.command('Runtime.addBinding', { name: PIPE_BINDING }));
  });

  window.onProtocol('Runtime.bindingCalled', async ({ name, payload: text }) => {
    if (name !== PIPE_BINDING || !text.startsWith(window.pipeKey)) return;
    const reply = await replyTo(text.slice(window.pipeKey.length), window);
    window.dispatch('quillmeridian-reply', reply);
  });
}

/** The text is a `PageCall`. */
export async function replyTo(text: string, window: AppWindow): Promise<HostReply> {
  const { id, channel, payload }: PageCall = JSON.parse(text);
  try {
    const handler = handlerOf(channel);
    if (!handler) throw new Error('Forbidden');
    return { id, result: (await handler(payload as never, window)) ?? null };
  } catch (error) {
    const { message } = error as Error;
    log.warn(`[${channel}]`, message);
    return { id, error: message };
  }
}
