import { type RefObject, useEffect, useEffectEvent } from 'react';
import { useTabVisible } from '@/kit/tabVisible';

/** The Word Study tab that the user last worked in: the others leave keys alone. */
let activeHost: Element | null = null;

const POPUPS = `.MuiPopover-root, .MuiModal-root, .MuiPopper-root, [role="menu"], [role="dialog"]`;
const MOUSE_BUTTONS: Record<number, number> = { 3: -1, 4: 1 };
/** The system sends the mouse's back button a second time, as a command. */
const SAME_PRESS_MS = 600;

interface Actions {
  /** Back by one entry, or on. */
  step(by: number): void;
  /** The user pressed a key or button, here or in a menu that belongs here. */
  userActed(): void;
}

/** Back and forward by keyboard and mouse, in the tab that is in use and in no other. */
export function useHistoryInput(root: RefObject<Element | null>, actions: Actions): void {
  const isVisible = useTabVisible();
  const step = useEffectEvent(actions.step);
  const userActed = useEffectEvent(actions.userActed);

  useEffect(() => {
    const host = root.current;
    if (!host || !isVisible) return;
    const stop = new AbortController();
    const early = { capture: true, signal: stop.signal };
    let steppedAt = -Infinity;
    activeHost ??= host;

    function onPress(event: PointerEvent): void {
      const target = event.target as Element;
      if (host?.contains(target)) {
        activeHost = host;
        userActed();
        if (MOUSE_BUTTONS[event.button]) event.preventDefault();
      } else if (activeHost === host) {
        if (target.closest?.(POPUPS)) userActed();
        else activeHost = null;
      }
    }

    function onRelease(event: MouseEvent): void {
      const by = MOUSE_BUTTONS[event.button];
      if (!by || !host?.contains(event.target as Element)) return;
      event.preventDefault();
      event.stopPropagation();
      steppedAt = performance.now();
      step(by);
    }

    function onKey(event: KeyboardEvent): void {
      if (activeHost !== host) return;
      const { key, code, metaKey, ctrlKey, altKey, shiftKey } = event;
      const isCommand = (metaKey || ctrlKey) && !altKey && !shiftKey;
      const isBack = key === '[' || code === 'BracketLeft';
      const isForward = key === ']' || code === 'BracketRight';
      if (!isCommand || !(isBack || isForward)) {
        userActed();
        return;
      }
      event.preventDefault();
      event.stopPropagation();
      step(isBack ? -1 : 1);
    }

    function markActive(): void {
      activeHost = host;
    }

    document.addEventListener('pointerdown', onPress, early);
    document.addEventListener('mouseup', onRelease, early);
    window.addEventListener('keydown', onKey, early);
    host.addEventListener('focusin', markActive, stop);
    const stopCommands = globalThis.quillmeridianHost?.on('app-command', (command) => {
      if (activeHost !== host || performance.now() - steppedAt < SAME_PRESS_MS) return;
      step(command === 'browser-backward' ? -1 : 1);
    });
    return () => {
      stop.abort();
      stopCommands?.();
      if (activeHost === host) activeHost = null;
    };
  }, [root, isVisible]);
}
