/*
 * Sets up the frame in a window: turns host calls into a Folders object, draws the menu bar and
 * publishes the dialogs as one global. Folders is bound here, so callers pass only their options.
 */
import type { OpenDialogOptions, SaveDialogOptions } from '@contract/dialogs';
import type { Menu } from '../menu';
import { preventBrowserDefaults } from './browserDefaults';
import { createCaller } from './call';
import { chooseFiles, chooseSavePath } from './fileDialog';
import type { Folders } from './folders';
import { drawMenuBar } from './menuBar';
import { showMessage } from './messageBox';

/** What the host puts around this script for each window. */
declare const launch: { origin: string; key: string; menus: Menu[] };

// An iframe, or a page of another origin, gets neither the menu nor the dialogs, and no caller is
// made with the key.
if (window.top === window && location.origin === launch.origin) {
  const { call } = createCaller(launch.key);
  const folders: Folders = {
    // Promise<never> fits whatever result type Folders declares; the shape of the reply is not
    // checked here.
    quickFolders: () => call('folder-quick') as Promise<never>,
    list: (path) => call('folder-list', { path }) as Promise<never>,
    make: (parent, name) => call('folder-make', { parent, name }) as Promise<never>,
    locate: (folder, name) => call('folder-locate', { folder, name }) as Promise<never>,
  };

  if (launch.menus.length > 0) drawMenuBar(launch.menus, (id) => call('menu-pick', { id }));
  preventBrowserDefaults(call);

  Object.assign(globalThis, {
    quillmeridianFrame: {
      chooseFiles: (options: OpenDialogOptions) => chooseFiles(options, folders),
      chooseSavePath: (options: SaveDialogOptions) => chooseSavePath(options, folders),
      showMessage,
    },
  });
}
