import type { SaveReason } from '@contract/channels';
import type { AppWindow } from './appWindow';
import { on } from './channels';

/** Texts by their keys. */
export type Records = Record<string, string>;

export interface SaveResult {
  /** `no-reply`: the page hangs, or it ended before it replied. */
  outcome: 'saved' | 'failed' | 'no-reply';
  /** What the page could not save. */
  unsaved: Records;
}

const NO_REPLY: SaveResult = { outcome: 'no-reply', unsaved: {} };

/** How long a page can hold up a quit, a close, a reload or a change of account. */
const TIMEOUT_MS = 10_000;

const pending = new Map<number, { window: AppWindow; finish: (result: SaveResult) => void }>();
let lastId = 0;

on('save-done', ({ id, unsaved }, from) => {
  const request = pending.get(id);
  if (request?.window !== from) return;
  request.finish({ outcome: unsaved ? 'failed' : 'saved', unsaved: unsaved ?? {} });
});

/** Asks a window's page to save all that it holds, and waits until it has. */
export function requestSave(window: AppWindow, reason: SaveReason): Promise<SaveResult> {
  if (window.isCrashed) return Promise.resolve(NO_REPLY);
  lastId += 1;
  const id = lastId;
  return new Promise((resolve) => {
    const finish = (result: SaveResult) => {
      clearTimeout(timer);
      window.off('closed', giveUp).off('gone', giveUp);
      pending.delete(id);
      resolve(result);
    };
    const giveUp = () => finish(NO_REPLY);
    const timer = setTimeout(giveUp, TIMEOUT_MS);
    window.on('closed', giveUp).on('gone', giveUp);
    pending.set(id, { window, finish });
    window.send('save-request', { id, reason });
  });
}

/** Before all these windows close. The main one comes last: it uploads what the others have saved. */
export async function requestSaves(windows: AppWindow[]): Promise<Map<AppWindow, SaveResult>> {
  const results = new Map<AppWindow, SaveResult>();
  for (const isMain of [false, true]) {
    const group = windows.filter((window) => window.isMain === isMain);
    const save = async (it: AppWindow) => results.set(it, await requestSave(it, 'unload'));
    await Promise.all(group.map(save));
  }
  return results;
}

/** For a window in which a new page starts: the page that was asked is gone. */
export function cancelSaveRequests(window: AppWindow): void {
  for (const request of pending.values()) if (request.window === window) request.finish(NO_REPLY);
}
