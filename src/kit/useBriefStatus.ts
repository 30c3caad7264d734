import { useEffect, useState } from 'react';

const VISIBLE_MS = 1800;

/** A short text that goes by itself, such as "Copied". */
export function useBriefStatus(
  visibleMs = VISIBLE_MS,
): [status: string, show: (text: string) => void] {
  const [status, setStatus] = useState({ text: '' });

  useEffect(() => {
    if (!status.text) return;
    const timer = setTimeout(() => setStatus({ text: '' }), visibleMs);
    return () => clearTimeout(timer);
  }, [status, visibleMs]);

  // A new object each time: the same text again starts its time anew.
  return [status.text, (text) => setStatus({ text })];
}
