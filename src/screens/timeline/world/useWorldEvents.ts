import { WORLD_EVENTS_FILE, type WorldCategory, type WorldEvent } from '@contract/timeline';
import { useEffect, useMemo, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { loadWorldEvents } from '@/shared/timeline/worldEvents';
import { manifestHash } from '@/store/content';

export interface WorldSelection {
  /** Whether world events are wanted at all: only then are they loaded. */
  isOn: boolean;
  toggle(): void;
  /** Empty for all categories. */
  picked: WorldCategory[];
  /** Adds a category or takes it away; null picks them all. */
  pick(category: WorldCategory | null): void;
  /** Of the categories picked. Undefined while they are loading. */
  events?: WorldEvent[];
}

const NONE: WorldEvent[] = [];

/** After a failure they are asked for again when they are next switched on or shown. */
export function useWorldEvents(isShown: boolean): WorldSelection & { switchOn(): void } {
  const [isOn, setOn] = useState(false);
  const [picked, setPicked] = useState<WorldCategory[]>([]);
  const [loaded, setLoaded] = useState<WorldEvent[]>();

  useContentStatus();
  const version = manifestHash(WORLD_EVENTS_FILE);
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above; a new version is loaded too.
  useEffect(() => {
    if (!isOn) return;
    let isCurrent = true;
    loadWorldEvents().then((found) => {
      if (isCurrent) setLoaded((known) => found ?? known ?? NONE);
    });
    return () => {
      isCurrent = false;
    };
  }, [isOn, isShown, version]);

  const events = useMemo(
    () =>
      picked.length === 0 ? loaded : loaded?.filter(({ category }) => picked.includes(category)),
    [loaded, picked],
  );

  function pick(category: WorldCategory | null): void {
    if (!category) setPicked([]);
    else if (picked.includes(category)) setPicked(picked.filter((other) => other !== category));
    else setPicked([...picked, category]);
  }

  return { isOn, toggle: () => setOn(!isOn), switchOn: () => setOn(true), picked, pick, events };
}
