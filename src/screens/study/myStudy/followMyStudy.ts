import { on } from '@contract/events';
import { subscribeMyStudy } from '@/store/study/myStudy';

const PAUSE_MS = 300;

/** Calls `load` now and after every change, but a sync's many changes are taken together. */
export function followMyStudy(load: () => void): () => void {
  let lastLoad = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function run(): void {
    lastLoad = Date.now();
    load();
  }
  function onChange(): void {
    clearTimeout(timer);
    timer = setTimeout(run, lastLoad + PAUSE_MS - Date.now());
  }

  run();
  const stops = [subscribeMyStudy(onChange), on('qm-kv-pull-done', onChange)];
  return () => {
    clearTimeout(timer);
    for (const stop of stops) stop();
  };
}
