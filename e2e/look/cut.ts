import { CONTROLS, fault, type LookFault, shownElements, shownTexts } from './elements';

/** What may be out of view, and why. */
const FOUND_ELSEWHERE = { '.dv-tabs-container *': 'Tabs without room are in a list at the end.' };

const screenInFront = () => document.querySelector('[aria-hidden=false] > [data-qm-tab-host]');
const scrollsSideways = (element: Element) =>
  /auto|scroll/.test(getComputedStyle(element).overflowX);

/** What stands or leads beyond the sides of the screen in front, and texts of which a part is hidden. */
export function findCutFaults(): LookFault[] {
  const screen = screenInFront();
  if (!screen) return [fault('shows no screen', document.body)];
  const faults: LookFault[] = [];
  if (document.documentElement.scrollWidth > innerWidth)
    faults.push(fault('scrolls sideways', document.documentElement));
  const area = screen.getBoundingClientRect();
  for (const it of screen.querySelectorAll('*')) {
    const { width, height } = it.getBoundingClientRect();
    const isLarge = width > 0.6 * area.width && height > 0.4 * area.height;
    if (isLarge && it.scrollWidth > it.clientWidth + 1 && scrollsSideways(it))
      faults.push(fault('scrolls sideways', it));
  }
  for (const it of shownElements(`${CONTROLS}, h1, h2, h3, p`)) {
    if (it.matches(Object.keys(FOUND_ELSEWHERE).join())) continue;
    if (isCut(it.getBoundingClientRect(), it.parentElement)) faults.push(fault('out of reach', it));
  }
  for (const [text, holder] of shownTexts()) {
    const range = document.createRange();
    range.selectNodeContents(text);
    if (isCut(range.getBoundingClientRect(), holder)) faults.push(fault('cut off', holder));
  }
  return faults;
}

/** Whether the sides of a box that does not scroll hide a part of this one. */
function isCut({ left, right }: DOMRect, around: Element | null): boolean {
  for (let at = around; at && at !== document.body; at = at.parentElement) {
    const { overflowX, textOverflow, position } = getComputedStyle(at);
    // Shortened on purpose, with dots that say so.
    if (textOverflow === 'ellipsis' || /auto|scroll/.test(overflowX)) return false;
    if (position === 'fixed') break;
    if (overflowX === 'visible') continue;
    const box = at.getBoundingClientRect();
    if (right > box.right + 1 || left < box.left - 1) return true;
  }
  return right > innerWidth + 1 || left < -1;
}
