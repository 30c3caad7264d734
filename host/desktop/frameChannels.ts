/*
 * Maps channel names to the work done for a window's frame script. A handler gets the payload and
 * the window that called, so menu picks, commands and reloads act on that window, while the folder
 * channels pass their arguments on to `folders` and return its answer.
 */
import type { AppWindow } from './appWindow';
import { folders } from './folders';
import { openOutside } from './openOutside';
import { saveAndReload } from './unload';

/** What the frame script in a window may ask; the page's code has no key to these. */
export const frameHandlers: Record<string, (payload: never, from: AppWindow) => unknown> = {
  'menu-pick'({ id }: { id: string }, from) {
    const items = from.menus.flatMap((menu) => menu.items);
    // Separators are plain strings without an id, hence the two checks. An id that is no longer in
    // the window's menus does nothing.
    const picked = items.find((item) => item !== 'separator' && item.id === id);
    if (picked && picked !== 'separator') picked.run(from);
  },
  'app-command'({ command }: { command: 'browser-backward' | 'browser-forward' }, from) {
    from.emit('app-command', command);
  },
  // `void` drops the promise, so the caller gets its reply without waiting for the save and the
  // reload.
  reload: (_, from) => void saveAndReload(from),
  'open-outside': ({ url }: { url: string }) => openOutside(url),

  'folder-quick': () => folders.quickFolders(),
  'folder-list': ({ path }: { path: string }) => folders.list(path),
  'folder-make': ({ parent, name }: { parent: string; name: string }) => folders.make(parent, name),
  'folder-locate': ({ folder, name }: { folder: string; name: string }) =>
    folders.locate(folder, name),
};
