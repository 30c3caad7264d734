import { marks } from '@contract/marks';
import { isTextBox } from '@/utils/caret';

const STEPS = `[${marks.passageSteps}]`;

/**
 * Gives the focus to a passage that the user has asked for, so that Tab goes on from there. Who writes
 * (an empty field only had the focus last) or has gone to another tab keeps it, as does a button that leads on to the next passage, until Tab.
 * So does what is in the passage already: the key that is pressed next is meant for it.
 * In a screen whose other buttons turn its pages, only what comes from outside takes it.
 */
export function focusPassage(passage: HTMLElement, isOnlyFromOutside = false): void {
  // By then the menu that led here has closed, and the tab that was opened has the focus.
  requestAnimationFrame(() =>
    requestAnimationFrame(() => {
      const { activeElement: focused, body } = document;
      if (!(focused instanceof HTMLElement) || focused.isContentEditable) return;
      if (isTextBox(focused) && focused.value) return;
      if (passage.contains(focused)) return;
      const isOutside = focused.contains(passage);
      const isInScreen = passage.closest(`[${marks.tabContainer}]`)?.contains(focused);
      const takes = isOnlyFromOutside ? isOutside && focused !== body : isOutside || isInScreen;
      if (!takes) return;
      if (focused.closest(STEPS)) leadOn(focused, passage);
      else take(passage);
    }),
  );
}

function take(passage: HTMLElement): void {
  passage.tabIndex = -1;
  passage.focus({ preventScroll: true });
  passage.addEventListener('keydown', leadBack);
}

function leadOn(step: HTMLElement, passage: HTMLElement): void {
  const goOn = ({ key, shiftKey }: KeyboardEvent) => key === 'Tab' && !shiftKey && take(passage);
  step.addEventListener('keydown', goOn, { once: true });
}

/** The way back to what was found stands before all that is above the passage. */
function leadBack(event: KeyboardEvent): void {
  const { key, shiftKey, target, currentTarget: passage } = event;
  if (key !== 'Tab' || !shiftKey || target !== passage) return;
  const screen = (passage as HTMLElement).closest(`[${marks.tabContainer}]`);
  const steps = [...(screen?.querySelectorAll<HTMLElement>(`${STEPS} button`) ?? [])];
  const step = steps.find((it) => it.checkVisibility());
  if (!step) return;
  event.preventDefault();
  step.focus({ preventScroll: true });
  leadOn(step, passage as HTMLElement);
}
