interface LoadOnce<Key, Value> {
  /** Callers at the same moment share one load. A failed one is forgotten: the next call tries again. */
  (key: Key): Promise<Value>;
  /** For who cannot wait: what is in memory. */
  loaded(key: Key): Value | undefined;
  /** Lets go of what is in memory. */
  clear(): void;
}

interface Settings<Key, Value> {
  /** How many values stay in memory; those used last do. */
  keep?: number;
  /** False for a value that lacks something: it serves who asked, and the next call tries again. */
  isWhole?: (value: Value) => boolean;
  /** What tells the keys apart. */
  keyOf?: (key: Key) => unknown;
}

/** Keeps what a load gives for each key. */
export function loadOnce<Value, Key = void>(
  load: (key: Key) => Promise<Value>,
  {
    keep = Number.POSITIVE_INFINITY,
    isWhole = () => true,
    keyOf = (key) => key,
  }: Settings<Key, Value> = {},
): LoadOnce<Key, Value> {
  const running = new Map<unknown, Promise<Value>>();
  const kept = new Map<unknown, Value>();

  function remember(key: unknown, value: Value): void {
    kept.delete(key);
    kept.set(key, value);
    for (const oldest of kept.keys()) {
      if (kept.size <= keep) break;
      kept.delete(oldest);
    }
  }

  async function start(key: Key, id: unknown): Promise<Value> {
    try {
      const value = await load(key);
      if (isWhole(value)) remember(id, value);
      return value;
    } finally {
      running.delete(id);
    }
  }

  async function loadShared(key: Key): Promise<Value> {
    const id = keyOf(key);
    if (kept.has(id)) {
      const value = kept.get(id) as Value;
      remember(id, value);
      return value;
    }
    const loading = running.get(id) ?? start(key, id);
    running.set(id, loading);
    return loading;
  }

  return Object.assign(loadShared, {
    loaded: (key: Key) => kept.get(keyOf(key)),
    clear: () => kept.clear(),
  });
}
