import type { MessageQuestion, OpenFileQuestion, SaveFileQuestion } from '@contract/dialogs';
import type { AppWindow } from './appWindow';

/** The paths the user chose; none when the dialog was dismissed. */
export function chooseFiles(window: AppWindow, question: OpenFileQuestion): Promise<string[]> {
  return window.askFrame('chooseFiles', question);
}

export function chooseSavePath(
  window: AppWindow,
  question: SaveFileQuestion,
): Promise<string | null> {
  return window.askFrame('chooseSavePath', question);
}

/** The number of the button pressed; Enter presses `defaultButton`. */
export function showMessage(
  window: AppWindow,
  question: MessageQuestion,
  defaultButton = 0,
): Promise<number> {
  return window.askFrame('showMessage', question, defaultButton);
}
