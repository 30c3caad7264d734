import { useEffect } from 'react';
import { readAhead } from './scanGreekText';

/**
 * Stands beside a control that searches the Greek New Testament: the text is there by the time of
 * the click. It draws nothing.
 */
export function ReadAhead() {
  useEffect(() => {
    let isStopped = false;
    readAhead(() => isStopped);
    return () => {
      isStopped = true;
    };
  }, []);
  return null;
}
