/*
 * Puts the draw button on the page and switches drawing on and off, keeping the pen and the
 * history here so that they outlast each closing of the tools. The mode lives twice, as React
 * state and as a class on the document set by setDrawing, and start and stop change both together.
 * Ink is settled after mounting, after drawing, on a save request and on unmounting.
 */
import { on } from '@contract/events';
import DrawIcon from '@mui/icons-material/Draw';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { settleInk, settleRecentInk } from '@/store/ink';
import { afterPaint } from '@/utils/afterPaint';
import { DrawingTools } from './DrawingTools';
import { setDrawing } from './drawingMode';
import styles from './ink.module.css';
import { firstPen } from './tools';
import { useInkHistory } from './useInkHistory';
import { useIsFirst } from './useIsFirst';

/** "Draw on the screen", for all screens of the page. */
export default function InkTools() {
  return useIsFirst() && <ActiveInkTools />;
}

function ActiveInkTools() {
  const [isDrawing, setIsDrawing] = useState(false);
  const [pen, setPen] = useState(firstPen);
  const history = useInkHistory();
  const button = useRef<HTMLButtonElement>(null);

  function start(): void {
    setDrawing(true);
    setIsDrawing(true);
  }
  function stop(): void {
    setDrawing(false);
    setIsDrawing(false);
    history.endDrawing();
    afterPaint(settleInk);
    // The ref is empty if there is no header slot, as the floating button is not rendered while
    // drawing.
    button.current?.focus();
  }

  // An effect event, so that the cleanup of an effect that ran only once still sees the current
  // isDrawing. Otherwise the document could keep its drawing class after this component has gone.
  const stopIfDrawing = useEffectEvent(() => isDrawing && setDrawing(false));
  useEffect(() => {
    // A crash may have left some.
    const cancel = afterPaint(settleInk);
    const unsubscribe = on('qm-save-request', ({ waitFor }) => {
      const settling = settleRecentInk();
      // The save waits only if there is something to settle.
      if (settling) waitFor(settling);
    });
    return () => {
      cancel();
      unsubscribe();
      stopIfDrawing();
      settleInk();
    };
  }, []);

  const slot = document.getElementById('qm-header-draw');
  const drawButton = (
    <button
      ref={button}
      type="button"
      className={slot ? styles.headerButton : styles.floatingButton}
      title="Draw on the screen"
      aria-label="Draw on the screen"
      aria-pressed={isDrawing}
      data-qm-ink-ui="1"
      onClick={isDrawing ? stop : start}
    >
      <DrawIcon />
    </button>
  );
  return (
    <>
      {(slot || !isDrawing) && createPortal(drawButton, slot ?? document.body)}
      {isDrawing &&
        createPortal(
          <DrawingTools pen={pen} onPenChange={setPen} history={history} onDone={stop} />,
          document.body,
        )}
    </>
  );
}
