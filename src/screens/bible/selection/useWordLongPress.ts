import { wordKey } from '@core/bible/words';
import { type PointerEvent, useEffect, useRef } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { closestWord } from '../verses/elements';
import { selectedText } from './guards';

const LONG_PRESS_MS = 550;
/** Farther than this the press is a scroll, or a selection. */
const LEAST_DRAG_PX = 10;
/** A click that comes so soon after the press is only its end. */
const CLICK_GUARD_MS = 700;

interface Press {
  x: number;
  y: number;
  timer?: ReturnType<typeof setTimeout>;
  /** By the time of the events themselves, however late a busy page hears of them. */
  release: (time: number) => void;
}

/**
 * A word on which a finger rests is opened in Word Study, and one on which the mouse button did once
 * it comes up: until then a slow hand may select.
 */
export function useWordLongPress() {
  const press = useRef<Press>(undefined);
  const hasOpened = useRef(false);

  function cancel(): void {
    clearTimeout(press.current?.timer);
    press.current = undefined;
  }
  useEffect(() => () => clearTimeout(press.current?.timer), []);

  function onPointerDown(event: PointerEvent): void {
    const { target, clientX, clientY, button, isPrimary, timeStamp } = event;
    const isMouse = event.pointerType === 'mouse';
    cancel();
    hasOpened.current = false;
    const word = wordKey(closestWord(target)?.textContent ?? '');
    if (!word || !isPrimary || button !== 0 || !canOpenScreen('WORD STUDY')) return;
    const open = () => {
      press.current = undefined;
      hasOpened.current = true;
      getSelection()?.removeAllRanges();
      openScreen('WORD STUDY', { view: 'english', english: word, from: 'reader' }, 'newTab');
    };
    // A word as short as "I" is selected with less than a drag.
    const isSelected = () => isMouse && wordKey(selectedText()) === word;
    press.current = {
      x: clientX,
      y: clientY,
      timer: isMouse ? undefined : setTimeout(open, LONG_PRESS_MS),
      release: (time) => {
        if (time - timeStamp >= LONG_PRESS_MS && !isSelected()) open();
      },
    };
  }

  function onPointerMove({ clientX, clientY }: PointerEvent): void {
    if (!press.current) return;
    const { x, y } = press.current;
    if (Math.max(Math.abs(clientX - x), Math.abs(clientY - y)) > LEAST_DRAG_PX) cancel();
  }

  function onPointerUp({ timeStamp }: PointerEvent): void {
    press.current?.release(timeStamp);
    cancel();
    if (hasOpened.current) globalThis.__qmWordLongUntil = Date.now() + CLICK_GUARD_MS;
  }

  return { onPointerDown, onPointerMove, onPointerUp, onPointerCancel: cancel };
}
