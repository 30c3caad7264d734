import { useEffect, useState } from 'react';

/** What a promise that never fails gave, and undefined until then. Only the newest one counts. */
export function useSettled<T>(source: T | Promise<T>): T | undefined {
  const [settled, setSettled] = useState<{ source: Promise<T>; value: T }>();

  useEffect(() => {
    if (!(source instanceof Promise)) return;
    let isNewest = true;
    source.then((value) => isNewest && setSettled({ source, value }));
    return () => {
      isNewest = false;
    };
  }, [source]);

  if (!(source instanceof Promise)) return source;
  return settled?.source === source ? settled.value : undefined;
}
