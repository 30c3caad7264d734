import type { ViewerSelect } from '@contract/webViewer';
import { report } from './reports';

/** Takes the choice from the list that the workbench shows now. */
let onChoice: ((index: number) => void) | undefined;

/** Has the workbench show a list in place of the browser's own, which has no picture. */
export function showList(list: ViewerSelect, choose: (index: number) => void): void {
  onChoice = choose;
  report({ type: 'select', list });
}

export function closeList(): void {
  if (onChoice) report({ type: 'select', list: null });
  onChoice = undefined;
}

/** null leaves the field as it was. */
export function chooseOption(index: number | null): void {
  const choose = onChoice;
  onChoice = undefined;
  if (index !== null) choose?.(index);
}
