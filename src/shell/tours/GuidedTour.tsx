/*
 * Shows one step of a tour. On mount, runStep starts and reports the view (target, viewport, text,
 * whether it is done), from which the dimming, the ring and the bubble's place are drawn. The run,
 * the buttons or the keys then move on through setTourStep or endTour. The run starts only on
 * mount, so another step needs a new mount, not just new props.
 */
import { Button } from '@mui/material';
import {
  type PointerEvent,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { setTourStep } from '@/kit/tours/runningTour';
import { POPUPS } from '../pageScroll';
import { type Box, type BubblePlace, bubblePlace, ringBox } from './bubblePlace';
import { endTour } from './endTour';
import styles from './GuidedTour.module.css';
import { runStep, type StepView } from './runStep';
import type { TourStep } from './tourStep';

interface Props {
  step: TourStep;
  index: number;
  count: number;
  /** Follows the text. */
  note: string;
}

const WIDEST = 340;
const SIDE_MARGINS = 24;

/** One step: the page is dimmed around its target, and a bubble says what to do there. */
export function GuidedTour({ step, index, count, note }: Props) {
  const isLast = index === count - 1;
  // A step without isDone asks for nothing: "Next" works at once, no help is offered and its text
  // stays.
  const isLook = !step.isDone;
  const bubble = useRef<HTMLDivElement>(null);
  const [run, setRun] = useState<ReturnType<typeof runStep>>();
  const [view, setView] = useState<StepView>();
  const [isSlow, setSlow] = useState(false);
  const [isHelping, setHelping] = useState(false);
  // A guess for the first placing, until the bubble has been measured.
  const [height, setHeight] = useState(160);
  const start = useEffectEvent(() =>
    runStep({
      step,
      isLast,
      onView: setView,
      onSlow: () => setSlow(true),
      onDone: () => setTourStep(index + 1),
    }),
  );

  useEffect(() => {
    const started = start();
    setRun(started);
    return started.stop;
  }, []);
  const isPlaced = view !== undefined;
  // What was done for the user may have moved the focus.
  useEffect(() => {
    // Runs again when help ends, since its work may have taken the focus elsewhere.
    if (isPlaced && !isHelping && !isWriting()) focusButton(bubble.current);
  }, [isPlaced, isHelping]);
  // An open dialog keeps the Tab key to itself.
  useEffect(() => {
    const goToBubble = (event: KeyboardEvent) => {
      if (event.key !== 'F6' || bubble.current?.contains(document.activeElement)) return;
      event.preventDefault();
      // Listening in the capture phase and stopping the event lets F6 reach the bubble before a
      // dialog's own key handling.
      event.stopImmediatePropagation();
      focusButton(bubble.current);
    };
    const leave = ({ key, target, defaultPrevented }: KeyboardEvent) => {
      // The bubble is itself a dialog and so matches POPUPS. Escape in another popup belongs to
      // that one, and so does not end the tour.
      const popup = target instanceof Element && target.closest(POPUPS);
      if (key === 'Escape' && !defaultPrevented && (!popup || popup === bubble.current))
        endTour(false);
    };
    window.addEventListener('keydown', goToBubble, true);
    window.addEventListener('keydown', leave);
    return () => {
      window.removeEventListener('keydown', goToBubble, true);
      window.removeEventListener('keydown', leave);
    };
  }, []);
  // Runs after every render, as text and buttons change the height. An unchanged number sets off
  // no further render, so this comes to rest.
  useLayoutEffect(() => setHeight(bubble.current?.offsetHeight ?? height));

  // A window 320 wide gives 296; from 364 on it stays 340.
  const width = Math.min(WIDEST, innerWidth - SIDE_MARGINS);
  const place = view && bubblePlace({ ...view, size: { width, height } });
  const isDone = view?.isDone ?? false;
  // "Done." replaces the text only in a step with something to do that is not the last.
  const showsText = !isDone || isLast || isLook;
  const canHelp = !isLook && !isLast && !isDone;

  async function help(): Promise<void> {
    // The button is only marked aria-disabled, so that it can keep the focus; it still receives
    // clicks, and this stops a second run.
    if (isHelping) return;
    setHelping(true);
    await run?.help();
    setHelping(false);
  }

  return (
    <>
      {view && <Dim target={view.target} viewport={view.viewport} />}
      {view?.target && (
        <div
          className={styles.ring}
          data-testid="tour-ring"
          style={ringBox(view.target, view.viewport)}
        />
      )}
      <div
        ref={bubble}
        role="dialog"
        aria-label={`Tour, step ${index + 1} of ${count}`}
        tabIndex={-1}
        className={styles.bubble}
        data-testid="tour-bubble"
        data-faded={view?.isListOpen || undefined}
        style={{
          width,
          top: place?.top,
          left: place?.left,
          visibility: place ? undefined : 'hidden',
        }}
      >
        {place?.arrow && <i className={styles.arrow} style={arrowPlace(place.arrow)} />}
        <header>
          <h2>{step.title}</h2>
          <span data-testid="tour-counter">
            {index + 1} of {count}
          </span>
        </header>
        <p aria-live="polite">{showsText ? `${view?.text ?? ''}${note}` : 'Done.'}</p>
        {view && !view.target && !isDone && (
          <p className={styles.waiting}>{waitingText(isSlow, canHelp)}</p>
        )}
        {/* The bubble follows its target, and may leave the pointer between press and release. */}
        <footer onPointerDown={keepPress}>
          <Button size="small" onClick={() => endTour(false)}>
            Skip tour
          </Button>
          <span />
          {canHelp && (
            <Button size="small" aria-disabled={isHelping} data-tour-next="" onClick={help}>
              Do it for me
            </Button>
          )}
          <Button size="small" disabled={index === 0} onClick={() => setTourStep(index - 1)}>
            Back
          </Button>
          <Button
            size="small"
            variant="contained"
            disabled={!isDone && !isLook}
            data-tour-next=""
            onClick={() => (isLast ? endTour(true) : setTourStep(index + 1))}
          >
            {isLast ? 'Finish' : 'Next'}
          </Button>
        </footer>
      </div>
    </>
  );
}

function waitingText(isSlow: boolean, canHelp: boolean): string {
  // Shown only while a view exists without a target.
  if (!isSlow) return 'Getting the screen ready…';
  return canHelp
    ? 'If it does not appear, use “Do it for me”.'
    : 'It is not on the screen now. You can go on without it.';
}

function keepPress({ target, pointerId }: PointerEvent): void {
  const pressed = target instanceof Element ? target.closest('button') : null;
  // With the pointer captured, the release still goes to this button if the bubble has moved away
  // meanwhile.
  pressed?.setPointerCapture(pointerId);
}

/** A step must not take the focus from a field with words in it. */
function isWriting(): boolean {
  // An empty field does not count, so the focus may be taken from it.
  const field = document.activeElement;
  if (field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement)
    return field.value !== '';
  return field instanceof HTMLElement && field.isContentEditable && field.textContent !== '';
}

function focusButton(bubble: HTMLElement | null): void {
  // The first match wins: "Do it for me" while it is offered, otherwise "Next" or "Finish" once
  // enabled.
  const next = bubble?.querySelector<HTMLElement>('[data-tour-next]:enabled');
  next?.focus({ preventScroll: true });
}

/** Four bands around the target, or one over the whole window. They let the pointer through. */
function Dim({ target, viewport }: Pick<StepView, 'target' | 'viewport'>) {
  const { width, height } = viewport;
  // The bands leave out the ring's box, not the bare target, so the ring is not dimmed.
  const inner = target && ringBox(target, viewport);
  const bands: Box[] = inner
    ? bandsAround(inner, width, height)
    : [{ top: 0, left: 0, width, height }];
  return (
    <div aria-hidden="true" data-testid="tour-dim">
      {bands.map((band, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: each band keeps its side.
        <div key={at} className={`qm-backdrop ${styles.dim}`} style={band} />
      ))}
    </div>
  );
}

/**
 * The upper and lower bands take the full width and the side bands only the height between, so
 * none overlap. In a window of 800 by 600, a box at top 100, left 50, sized 200 by 40, gives
 * heights 100 and 460 above and below, and widths 50 and 550 beside it.
 */
function bandsAround({ top, left, ...size }: Box, width: number, height: number): Box[] {
  const bottom = top + size.height;
  const right = left + size.width;
  return [
    { top: 0, left: 0, width, height: top },
    { top: bottom, left: 0, width, height: height - bottom },
    { top, left: 0, width: left, height: size.height },
    { top, left: right, width: width - right, height: size.height },
  ];
}

function arrowPlace({ side, at }: NonNullable<BubblePlace['arrow']>) {
  // The arrow sticks out 9 pixels on its side and is moved along the other axis: side "top" at 40
  // gives top -9 and left 40.
  return { [side]: -9, [side === 'top' || side === 'bottom' ? 'left' : 'top']: at };
}
