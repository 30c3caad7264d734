import { CONTROLS, fault, isShown, type LookFault, shownElements } from './elements';

const BARS = '[data-qm-module-header], .qm-module-toolbar, [role=toolbar]';
const MOST = 2;

/** Heads and toolbars that leave too little of a low pane to the work. */
export function findRowFaults(): LookFault[] {
  return shownElements(BARS).flatMap((bar) => {
    const rows = countRows([...bar.querySelectorAll(`${CONTROLS}, h1`)].filter(isShown));
    return rows > MOST ? [fault('too many rows', bar, `in ${rows}`)] : [];
  });
}

/** What begins below the middle of a row stands in the next one. */
function countRows(controls: Element[]): number {
  const boxes = controls.map((it) => it.getBoundingClientRect()).sort((a, b) => a.top - b.top);
  let rows = 0;
  let middle = -Infinity;
  for (const { top, height } of boxes) {
    if (top < middle) continue;
    rows += 1;
    middle = top + height / 2;
  }
  return rows;
}
