import { wordKey } from '@core/bible/words';
import { type PointerEvent, useEffect, useRef } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { closestWord } from '../verses/elements';

const LONG_PRESS_MS = 550;
/** Farther than this the press is a scroll, or a selection. */
const LEAST_DRAG_PX = 10;
/** A click that comes so soon after the press is only its end. */
const CLICK_GUARD_MS = 700;

/** A word on which a finger or the mouse button rests is opened in Word Study. */
export function useWordLongPress() {
  const press = useRef<{ x: number; y: number; timer: ReturnType<typeof setTimeout> }>(undefined);
  const hasOpened = useRef(false);

  function cancel(): void {
    clearTimeout(press.current?.timer);
    press.current = undefined;
  }
  useEffect(() => () => clearTimeout(press.current?.timer), []);

  function onPointerDown({ target, clientX, clientY, button, isPrimary }: PointerEvent): void {
    cancel();
    hasOpened.current = false;
    const word = wordKey(closestWord(target)?.textContent ?? '');
    if (!word || !isPrimary || button !== 0 || !canOpenScreen('WORD STUDY')) return;
    const timer = setTimeout(() => {
      press.current = undefined;
      hasOpened.current = true;
      getSelection()?.removeAllRanges();
      openScreen('WORD STUDY', { view: 'english', english: word, from: 'reader' }, 'newTab');
    }, LONG_PRESS_MS);
    press.current = { x: clientX, y: clientY, timer };
  }

  function onPointerMove({ clientX, clientY }: PointerEvent): void {
    if (!press.current) return;
    const { x, y } = press.current;
    if (Math.max(Math.abs(clientX - x), Math.abs(clientY - y)) > LEAST_DRAG_PX) cancel();
  }

  function onPointerUp(): void {
    cancel();
    if (hasOpened.current) globalThis.__qmWordLongUntil = Date.now() + CLICK_GUARD_MS;
  }

  return { onPointerDown, onPointerMove, onPointerUp, onPointerCancel: cancel };
}
