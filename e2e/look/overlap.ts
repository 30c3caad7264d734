import { CONTROLS, fault, isShown, type LookFault, shownElements } from './elements';

const BARS = 'header, nav, [role=toolbar], .qm-module-toolbar, .qm-head';
/** Borders may touch. */
const LEAST = 3;

/** Controls of one bar that lie over each other, and take each other's clicks. */
export function findOverlapFaults(): LookFault[] {
  return shownElements(BARS).flatMap((bar) => {
    const controls = [...bar.querySelectorAll(CONTROLS)].filter(
      (it) => isShown(it) && it.closest(BARS) === bar && it.localName !== 'label',
    );
    return controls.flatMap((control, at) => {
      const covered = controls.slice(at + 1).find((other) => liesOver(control, other));
      return covered ? [fault('lies over another', control)] : [];
    });
  });
}

/** Without what its row of tools has scrolled out of sight. */
function seenBox(control: Element) {
  const { left, right, top, bottom } = control.getBoundingClientRect();
  const row = control.closest('.qm-tool-row')?.getBoundingClientRect();
  if (!row) return { left, right, top, bottom };
  return { left: Math.max(left, row.left), right: Math.min(right, row.right), top, bottom };
}

function liesOver(one: Element, other: Element): boolean {
  if (one.contains(other) || other.contains(one)) return false;
  // A field holds buttons of its own.
  const field = one.closest('.MuiInputBase-root');
  if (field?.contains(other)) return false;
  const [a, b] = [seenBox(one), seenBox(other)];
  const width = Math.min(a.right, b.right) - Math.max(a.left, b.left);
  const height = Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top);
  return width > LEAST && height > LEAST;
}
