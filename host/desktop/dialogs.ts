import type { MessageBoxOptions, OpenDialogOptions, SaveDialogOptions } from '@contract/dialogs';
import type { AppWindow } from './appWindow';

/** The paths the user chose; none when the dialog was dismissed. */
export function chooseFiles(window: AppWindow, options: OpenDialogOptions): Promise<string[]> {
  return window.callFrame('chooseFiles', options);
}

export function chooseSavePath(
  window: AppWindow,
  options: SaveDialogOptions,
): Promise<string | null> {
  return window.callFrame('chooseSavePath', options);
}

/** The number of the button pressed; Enter presses `defaultButton`. */
export function showMessage(
  window: AppWindow,
  options: MessageBoxOptions,
  defaultButton = 0,
): Promise<number> {
  return window.callFrame('showMessage', options, defaultButton);
}
