/*
 * Draws the current step of the running tour into a div of its own at the end of the body. A
 * screen's tour has its steps at once, while the study tour's steps arrive from a promise, and
 * nothing is drawn until then. The steps are then cut down to those that suit the width. The key
 * joins the run to the step, so a new step or a new run mounts a fresh `GuidedTour`.
 */
import { marks } from '@contract/marks';
import { useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { createPortal } from 'react-dom';
import { usePhoneWidth } from '@/kit/phoneWidth';
import { type RunningTour, runningTour } from '@/kit/tours/runningTour';
import { STUDY_TOUR_SHEET_TITLE } from '@/kit/tours/startTour';
import { isExampleReady } from '@/shared/documents/exampleSheet';
import { willOwnDocumentReturn } from '@/shared/documents/writing/tourDocument';
import { deleteSheet } from '@/store/study/sheets';
import { useSelected } from '@/utils/observable';
import { GuidedTour } from './GuidedTour';
import { SCREEN_TOUR_STEPS } from './screenTours';
import { studyTour } from './studyTour';
import type { TourStep } from './tourStep';

const PRESSES = ['pointerdown', 'mousedown', 'touchstart', 'click', 'focusin'];

/** The running tour, over everything else in the page. */
export default function TourLayer() {
  const tour = useSelected(runningTour, (state) => state.tour);
  const isNarrow = usePhoneWidth();
  const layer = useLayer();
  const allSteps = useSteps(tour);
  if (!tour || !allSteps) return null;

  const steps = allSteps.filter(({ isDesktopOnly }) => !isNarrow || !isDesktopOnly);
  // Leaving out desktop steps can put the stored number past the end: step 4 with three steps left
  // shows index 2. With none left the index is -1, and the missing step draws nothing.
  const index = Math.min(tour.step, steps.length - 1);
  const step = steps[index];
  if (!step) return null;
  const isResult = tour.name === 'study' && index === steps.length - 1;
  return createPortal(
    <GuidedTour
      key={`${tour.run} ${step.id}`}
      step={step}
      index={index}
      count={steps.length}
      note={isResult ? ` ${closingNote()}` : ''}
    />,
    layer,
  );
}

function useSteps(tour: RunningTour | null): TourStep[] | undefined {
  const [study, setStudy] = useState<{ sheetId: string; steps: TourStep[] }>();
  const sheetId = tour?.sheetId;
  useEffect(() => {
    if (!sheetId) return;
    if (isExampleReady()) void studyTour(sheetId).then((steps) => setStudy({ sheetId, steps }));
    else {
      deleteSheet(sheetId);
      runningTour.set({ tour: null });
    }
  }, [sheetId]);
  if (!tour) return undefined;
  if (tour.name !== 'study') return SCREEN_TOUR_STEPS[tour.name];
  // Steps loaded for an earlier sheet stay in the state until the new ones arrive, and must not be
  // shown for this one.
  return study?.sheetId === sheetId ? study?.steps : undefined;
}

/**
 * Outside every dialog, which would hide it from assistive technology, take the focus from it, and
 * count a press in it as one outside.
 */
function useLayer(): HTMLElement {
  const layer = useMemo(() => {
    const element = document.createElement('div');
    element.setAttribute('data-tour-layer', '');
    element.setAttribute(marks.noAutolink, '');
    for (const press of PRESSES)
      element.addEventListener(press, (event) => event.stopPropagation());
    return element;
  }, []);

  useLayoutEffect(() => {
    const before = document.activeElement;
    document.body.append(layer);
    const observer = new MutationObserver(() => {
      layer.removeAttribute('aria-hidden');
      if (!layer.isConnected) document.body.append(layer);
    });
    // Removing the attribute calls the observer once more, but then there is nothing left to
    // remove, so it does not loop. Watching the body's children brings the layer back when
    // something takes it out.
    observer.observe(layer, { attributeFilter: ['aria-hidden'] });
    observer.observe(document.body, { childList: true });
    return () => {
      observer.disconnect();
      layer.remove();
      if (before instanceof HTMLElement) before.focus({ preventScroll: true });
    };
  }, [layer]);

  return layer;
}

function closingNote(): string {
  return willOwnDocumentReturn()
    ? 'When you finish, your own document comes back. The tour’s sheet stays in Study Sheets.'
    : `The piece stays in Start Writing, and the tour’s sheet, “${STUDY_TOUR_SHEET_TITLE}”, in Study Sheets.`;
}
