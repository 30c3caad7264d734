import { useEffect } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { readAhead } from './scanGreekText';

/**
 * Stands beside a control that searches the Greek New Testament: the text is there by the time of
 * the click. It draws nothing.
 */
export function ReadAhead() {
  const isVisible = useTabVisible();
  useEffect(() => {
    if (!isVisible) return;
    let isStopped = false;
    readAhead(() => isStopped);
    return () => {
      isStopped = true;
    };
  }, [isVisible]);
  return null;
}
