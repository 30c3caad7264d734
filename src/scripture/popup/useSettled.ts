import { useEffect, useState } from 'react';

/** What the promise gave, `failed` when it failed, and undefined until then. Only the newest counts. */
export function useSettled<T>(promise: Promise<T>, failed: T): T | undefined {
  const [settled, setSettled] = useState<{ promise: Promise<T>; value: T }>();

  useEffect(() => {
    let isNewest = true;
    const settle = (value: T) => isNewest && setSettled({ promise, value });
    promise.then(settle, () => settle(failed));
    return () => {
      isNewest = false;
    };
  }, [promise, failed]);

  return settled?.promise === promise ? settled.value : undefined;
}
