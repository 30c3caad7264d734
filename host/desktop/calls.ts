import { pack, unpack } from '@contract/wire';
import type { AppWindow } from './appWindow';
import { handlerOf } from './channels';
import { frameHandlers } from './frameChannels';

/** Answers a call from a window's page or from the layer's own script in it; null to anyone else. */
export function answerCall(
  windows: Iterable<AppWindow>,
  key: string,
  channel: string,
  body: Buffer,
): Promise<Uint8Array> | null {
  for (const window of windows) {
    const isPage = key === window.pageKey;
    if (!isPage && key !== window.frameKey) continue;
    const handler = isPage ? handlerOf(channel) : frameHandlers[channel];
    if (!handler) return null;
    return Promise.resolve(handler(unpack(body) as never, window)).then(pack);
  }
  return null;
}
