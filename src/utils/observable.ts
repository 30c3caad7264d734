import { useSyncExternalStore } from 'react';

/** A record that code outside React changes, and components follow. */
export interface Observable<State> {
  get(): State;
  set(changes: Partial<State>): void;
  subscribe(listener: () => void): () => void;
}

export function createObservable<State extends object>(initial: State): Observable<State> {
  let state = initial;
  const listeners = new Set<() => void>();
  return {
    get: () => state,
    set(changes) {
      state = { ...state, ...changes };
      for (const listener of [...listeners]) listener();
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

/** Draws again only when the selected value is another one. */
export function useSelected<State, Value>(
  source: Pick<Observable<State>, 'get' | 'subscribe'>,
  select: (state: State) => Value,
): Value {
  return useSyncExternalStore(source.subscribe, () => select(source.get()));
}
