/*
 * Builds the application menus from three actions: a File menu made here, followed by the standard
 * edit, view and window menus. On macOS the File menu ends with the close item and `quit` is not
 * used; elsewhere it ends with Quit.
 */
import {
  type ApplicationMenu,
  closeItem,
  editMenu,
  viewMenu,
  windowMenu,
} from './desktop/standardMenus';

interface FileActions {
  openStudyWindow: () => void;
  openPresentationWindow: () => void;
  quit: () => void;
}

export function applicationMenus(actions: FileActions): ApplicationMenu[] {
  const { openStudyWindow, openPresentationWindow, quit } = actions;
  const onMac = process.platform === 'darwin';
  return [
    {
      label: 'File',
      items: [
        { id: 'new-window', label: 'New Window', shortcut: 'Mod+N', run: openStudyWindow },
        {
          id: 'presentation',
          label: 'Open Presentation Window',
          shortcut: 'Mod+Shift+P',
          run: openPresentationWindow,
        },
        'separator',
        onMac ? closeItem : { id: 'quit', label: 'Quit', shortcut: 'Mod+Q', run: quit },
      ],
    },
    editMenu,
    viewMenu,
    windowMenu,
  ];
}
