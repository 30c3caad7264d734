import type { AppWindow } from './appWindow';
import type { MenuCommand } from './menu';
import { saveAndClose, saveAndReload } from './unload';

/** A menu entry with what it does to the window in which it was chosen. */
interface MenuAction extends MenuCommand {
  run: (window: AppWindow) => void;
}

export interface ApplicationMenu {
  label: string;
  items: (MenuAction | 'separator')[];
}

export const closeItem: MenuAction = {
  id: 'close',
  label: 'Close',
  shortcut: 'Mod+Shift+W',
  run: saveAndClose,
};

/** Has the keys that close a tab in every program with tabs: they must not end this one. */
const closeTabItem: MenuAction = {
  id: 'close-tab',
  label: 'Close Tab',
  shortcut: 'Mod+W',
  run: (window) => window.send('close-tab', undefined),
};

export const editMenu: ApplicationMenu = {
  label: 'Edit',
  items: [
    editing('undo', 'Undo', 'Mod+Z'),
    editing('redo', 'Redo', 'Mod+Shift+Z'),
    'separator',
    editing('cut', 'Cut', 'Mod+X'),
    editing('copy', 'Copy', 'Mod+C'),
    editing('paste', 'Paste', 'Mod+V'),
    editing('selectAll', 'Select All', 'Mod+A'),
  ],
};

export const viewMenu: ApplicationMenu = {
  label: 'View',
  items: [
    { id: 'reload', label: 'Reload', shortcut: 'Mod+R', run: saveAndReload },
    {
      id: 'full-screen',
      label: 'Full Screen',
      // On macOS F11 shows the desktop, and the browser has keys of its own.
      ...(process.platform === 'darwin'
        ? { shortcut: 'Ctrl+Cmd+F', byBrowser: true }
        : { shortcut: 'F11' }),
      run: toggleFullScreen,
    },
  ],
};

export const windowMenu: ApplicationMenu = {
  label: 'Window',
  items: [
    { id: 'minimise', label: 'Minimise', run: (window) => window.setState('minimized') },
    { id: 'maximise', label: 'Maximise', run: (window) => window.setState('maximized') },
    'separator',
    closeTabItem,
    closeItem,
  ],
};

function editing(command: string, label: string, shortcut: string): MenuAction {
  return { id: command, label, shortcut, byBrowser: true, run: (window) => window.edit(command) };
}

async function toggleFullScreen(window: AppWindow): Promise<void> {
  const isFull = (await window.state()) === 'fullscreen';
  await window.setState(isFull ? 'normal' : 'fullscreen');
}
