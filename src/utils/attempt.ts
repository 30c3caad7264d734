export type Attempt<T> = { value: T; error?: undefined } | { value?: undefined; error: Error };

/** A promise that never fails, for a component that shows the error itself. */
export function attempt<T>(promise: Promise<T>): Promise<Attempt<T>> {
  return promise.then(
    (value) => ({ value }),
    (reason) => ({ error: reason instanceof Error ? reason : new Error(String(reason)) }),
  );
}
