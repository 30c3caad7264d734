import { createObservable } from '@/utils/observable';
import { countStep } from '@/utils/undoHistory';
import type { SermonDraft } from './sermon';
import { changeSermon, removeMainPoint, sermonDocument } from './sermonDocument';

interface Step {
  undo(): void;
  /** The sermon as the step left it. */
  after: SermonDraft;
  /** Once a word was typed, the keys take back that alone, also when none is left. */
  whileUntouched?: boolean;
  /** It opens a sermon, whichever stands here by then. */
  opensSermon?: boolean;
}

interface Notice {
  message: string;
  step: Step;
  /** Was still shown then, and is offered again once this step is undone. */
  before: Notice | null;
}

/** What was done to the whole sermon, and can be taken back: the latest step is the last. */
export const sermonUndo = createObservable<{ steps: Step[]; notice: Notice | null }>({
  steps: [],
  notice: null,
});

/** Without a message the keys alone take the step back. */
export function offerUndo(
  undo: () => void,
  message?: string,
  more?: Pick<Step, 'whileUntouched' | 'opensSermon'>,
): void {
  countStep();
  const { steps, notice } = sermonUndo.get();
  const step = { undo, after: sermonDocument.get().sermon, ...more };
  sermonUndo.set({
    steps: [...steps, step],
    notice: message ? { message, step, before: notice } : notice,
  });
}

/** The steps that came after this one go with it. */
export function undoStep(step: Step): void {
  const { steps, notice } = sermonUndo.get();
  sermonUndo.set({
    steps: steps.slice(0, steps.indexOf(step)),
    notice: notice?.step === step ? notice.before : null,
  });
  step.undo();
}

/** The step that was the last change of all: newer typing is taken back by its own field. */
export function latestStep(): Step | undefined {
  const last = sermonUndo.get().steps.at(-1);
  const { sermon } = sermonDocument.get();
  const isLatest = last?.whileUntouched
    ? last.after === sermon
    : JSON.stringify(last?.after) === JSON.stringify(sermon);
  return isLatest ? last : undefined;
}

/** Not the one that has taken its place. */
export function closeUndoNotice(notice: Notice): void {
  if (sermonUndo.get().notice === notice) sermonUndo.set({ notice: null });
}

/** Another sermon has taken the place of this one. */
export function forgetSteps(): void {
  const { steps, notice } = sermonUndo.get();
  sermonUndo.set({
    steps: steps.filter(({ opensSermon }) => opensSermon),
    notice: notice?.step.opensSermon ? notice : null,
  });
}

export function deletePoint(place: number): void {
  const { sermon } = sermonDocument.get();
  removeMainPoint(place);
  offerPointBack(sermon, place, 'deleted');
}

/** The point in this place of the sermon as it was before. */
function offerPointBack(before: SermonDraft, place: number, what: string): void {
  const [point = '', details = ''] = [before.mainPoints[place], before.mainPointDetails[place]];
  function bringBack(): void {
    changeSermon((sermon) => ({
      mainPoints: sermon.mainPoints.toSpliced(place, 0, point),
      mainPointDetails: sermon.mainPointDetails.toSpliced(place, 0, details),
    }));
  }
  const hasWords = (point + details).trim() !== '';
  offerUndo(bringBack, hasWords ? `Point ${place + 1} ${what}` : undefined);
}

let last = sermonDocument.get().sermon;
// Another window or device may delete the point in which one writes here.
sermonDocument.subscribe(() => {
  const { sermon, arrived, replaced } = sermonDocument.get();
  const before = last;
  last = sermon;
  if (sermon === before || sermon !== arrived || replaced) return;
  if (sermon.mainPoints.length >= before.mainPoints.length) return;
  const left = [...sermon.mainPoints, ...sermon.mainPointDetails];
  const place = before.mainPoints.findIndex((point, at) => {
    const words = [point, before.mainPointDetails[at] ?? ''].filter(Boolean);
    return words.length > 0 && !words.some((text) => left.includes(text));
  });
  if (place >= 0) offerPointBack(before, place, 'was deleted elsewhere');
});
