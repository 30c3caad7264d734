import { PHONE_WIDTH } from '@contract/widths';
import { useEffect, useState } from 'react';
import { isPhoneApp } from '@/store/platform';

const RECHECK_MS = 300;

/** Decided at the start, with a second look for a window that is still finding its size. */
export function usePhoneLayout(): boolean {
  const [isPhone, setPhone] = useState(isPhoneLayout);
  useEffect(() => {
    const timer = setTimeout(() => setPhone(isPhoneLayout()), RECHECK_MS);
    return () => clearTimeout(timer);
  }, []);
  return isPhone;
}

function isPhoneLayout(): boolean {
  return isPhoneApp() || matchMedia(`(max-width: ${PHONE_WIDTH}px)`).matches;
}
