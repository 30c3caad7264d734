import { useEffect, useState } from 'react';

const VISIBLE_MS = 1800;

/** A short text that goes by itself, such as "Copied". */
export function useBriefStatus(): [status: string, show: (text: string) => void] {
  const [status, setStatus] = useState({ text: '' });

  useEffect(() => {
    if (!status.text) return;
    const timer = setTimeout(() => setStatus({ text: '' }), VISIBLE_MS);
    return () => clearTimeout(timer);
  }, [status]);

  // A new object each time: the same text again starts its time anew.
  return [status.text, (text) => setStatus({ text })];
}
