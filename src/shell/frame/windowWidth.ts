/*
 * Answers two questions about the window's width in two ways. Whether it is narrow is followed
 * live through a media query, while the phone layout is read at mount and once more after
 * SECOND_LOOK_MS, so later resizing leaves it as it is.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { NARROW_WIDTH, PHONE_WIDTH } from '../../../contract/widths';
import { isPhoneApp } from '../../store/platform';

const SECOND_LOOK_MS = 300;

/**
 * The width itself still counts: at exactly NARROW_WIDTH pixels the window is narrow.
 */
const atMost = (width: number) => window.matchMedia(`(max-width: ${width}px)`);

export function useNarrowWindow(): boolean {
  return useSyncExternalStore(followNarrow, () => atMost(NARROW_WIDTH).matches);
}

/** Decided at the start, with a second look for a window that is still finding its size. */
export function usePhoneLayout(): boolean {
  const [isPhone, setPhone] = useState(isPhoneLayout);
  useEffect(() => {
    const timer = setTimeout(() => setPhone(isPhoneLayout()), SECOND_LOOK_MS);
    return () => clearTimeout(timer);
  }, []);
  return isPhone;
}

function isPhoneLayout(): boolean {
  return isPhoneApp() || atMost(PHONE_WIDTH).matches;
}

function followNarrow(changed: () => void): () => void {
  const narrow = atMost(NARROW_WIDTH);
  narrow.addEventListener('change', changed);
  return () => narrow.removeEventListener('change', changed);
}
