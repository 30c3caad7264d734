import { useEffect, useState } from 'react';

/** The value as it was when it last stayed the same for a while; undefined before that. */
export function useAfterPause<T>(value: T, pause: number): T | undefined {
  const [settled, setSettled] = useState<T>();
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), pause);
    return () => clearTimeout(timer);
  }, [value, pause]);
  return settled;
}
