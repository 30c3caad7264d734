/*
 * Being imported is enough to change the registry: eight modules get one shared screen, and two
 * more get an editor or an ink page that loads on demand. The shared screen writes its draw count
 * and its tab's visibility into the DOM, where a test can read them.
 */
import type { ModuleKey, NavData } from '@contract/navigation';
import { useEffect, useRef, useState } from 'react';
import { onDemand } from '@/kit/onDemand';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabVisible } from '@/kit/tabVisible';
import { moduleRegistry } from '../moduleRegistry';

/**
 * The loader has to yield a `default`, and the sheet is a named export.
 */
const AnchoredSheet = onDemand(async () => ({
  default: (await import('@/kit/AnchoredSheet')).AnchoredSheet,
}));

const KEYS: ModuleKey[] = [
  'BIBLE TEXTS',
  'DEBATES',
  'LEXICON',
  'LIBRARY',
  'MEMORIZE',
  'THREADS',
  'TIMELINE',
  'WORD STUDY',
];

/** For the test page alone, which runs this before its start. */
for (const key of KEYS) moduleRegistry[key].component = TestScreen;
moduleRegistry['SERMON CREATOR'].component = onDemand(() => import('./testEditor'));
moduleRegistry.START_WRITING.component = onDemand(() => import('./testInk'));

/** Has all that a move could lose: state, focus, a scroll position, a loaded frame and a sheet. */
function TestScreen({ currentModule, navigationData }: ScreenProps) {
  // No lines until the timer below has fired, then 300 unless the navigation data carries its own
  // `lines`.
  const [lines, setLines] = useState(0);
  const [hasSheet, setSheet] = useState(false);
  // A ref, because counting in state would cause a further draw. A screen that is mounted anew
  // starts again at 1, which tells a remount from a redraw.
  const draws = useRef(0);
  draws.current += 1;

  // The text comes a moment after the screen, as real text does.
  const wanted = Number((navigationData as NavData | null)?.lines ?? 300);
  // A change of `wanted` clears the timer that is still pending, so an older number cannot land
  // after a newer one.
  useEffect(() => {
    const timer = setTimeout(() => setLines(wanted), 50);
    return () => clearTimeout(timer);
  }, [wanted]);

  return (
    <article
      aria-label={currentModule}
      data-draws={draws.current}
      style={{ display: 'flex', flexDirection: 'column', height: '100%' }}
    >
      <div style={{ display: 'flex', gap: 8, padding: 8 }}>
        <input aria-label="Remark" style={{ minWidth: 0 }} />
        <button type="button" onClick={() => setSheet(true)}>
          Sheet
        </button>
        <Visibility />
        <iframe title="Player" width={20} height={20} />
      </div>
      <ol style={{ flex: 1, margin: 0, listStyle: 'none', overflow: 'auto' }}>
        {Array.from({ length: lines }, (_, line) => `${currentModule} ${line + 1}`).map((text) => (
          <li key={text}>{text}</li>
        ))}
      </ol>
      <AnchoredSheet open={hasSheet} onClose={() => setSheet(false)} label="Test sheet">
        <input aria-label="Note" />
      </AnchoredSheet>
    </article>
  );
}

function Visibility() {
  return <output>{useTabVisible() ? 'awake' : 'resting'}</output>;
}
