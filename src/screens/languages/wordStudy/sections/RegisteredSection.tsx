/*
 * Draws one registered section of the word study inside a DepthSection and loads its data. The
 * data goes from undefined, shown as a loading line or the reason why content is missing, to a
 * value or null, which the entry then renders. Loading waits for a short delay and begins again
 * when the word changes.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { failedTo } from '@/utils/errorReports';
import { DepthSection } from './DepthSection';
import type { SectionContext, WordStudySection } from './registry';

/** So that nothing loads for words that are only passed by. */
const LOAD_DELAY_MS = 600;

interface Props {
  entry: WordStudySection;
  ctx: SectionContext;
}

export function RegisteredSection({ entry, ctx }: Props) {
  const whyMissing = useContentStatus();
  const missing = entry.needs && whyMissing(entry.needs);
  const data = useSectionData(entry, ctx, missing);
  return (
    <DepthSection
      id={entry.id}
      testid={`ws-section-${entry.id}`}
      question={entry.title(ctx)}
      provenance={entry.provenance}
      hint={entry.hint?.(ctx)}
    >
      {data === undefined ? <p>{missing ?? 'Loading…'}</p> : entry.render(ctx, data)}
    </DepthSection>
  );
}

/** Undefined until it is known; null when there is none. */
function useSectionData(entry: WordStudySection, ctx: SectionContext, missing?: string): unknown {
  const word = ctx.writersKey;
  const [loaded, setLoaded] = useState<{ word: string; data: unknown }>();
  // Turns an undefined answer into null, because undefined already means that the data is not
  // known yet.
  const load = useEffectEvent(async () => (await entry.load?.(ctx)) ?? null);

  useEffect(() => {
    // Once the missing content is there, this value changes and the effect runs again, which
    // starts the loading.
    if (missing) return;
    let isCurrent = true;
    // An answer that arrives after the word has changed or the section has gone is dropped.
    const keep = (data: unknown) => isCurrent && setLoaded({ word, data });
    const timer = setTimeout(
      () => load().catch(failedTo('load a section', null)).then(keep),
      LOAD_DELAY_MS,
    );
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [word, missing]);

  if (!entry.load) return null;
  // Data of the previous word stays in the state until the new data comes, so it is held back
  // unless its word matches.
  return loaded?.word === word ? loaded.data : undefined;
}
