/*
 * Shows the debates on one verse: a header to move between verses, the analysis beneath it, and a
 * corpus drawer beside the page. The navigation data settles the verse asked for, and the verse
 * history then supplies the current ref, the ways to step or jump, and whether the reader has
 * moved on. Once he has, the opening request no longer shapes the content or the drawer. The
 * analysis below gets the ref and the way to open a stance through a context.
 */
import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { ModuleShell } from '@/kit/ModuleShell';
import { onDemand } from '@/kit/onDemand';
import { openScreen } from '@/kit/openScreen';
import type { ScreenProps } from '@/kit/screenProps';
import { scrollerOf, scrollToStart } from '@/kit/userScroll';
import { DebateGate } from '@/shared/debates/DebateGate';
import { AnalysisContext } from './analysis/analysisContext';
import { DialecticalContent } from './DialecticalContent';
import styles from './DialecticalView.module.css';
import { Header } from './Header';
import { StandaloneNotice } from './StandaloneNotice';
import type { CorpusFilter } from './sidebar/filteredTags';
import { useVerseHistory } from './useVerseHistory';
import { readFilter, readVerse, rememberVerse, resolveDialecticalVerse } from './verse';

const CorpusDrawer = onDemand(() => import('./CorpusDrawer'));

/** How the debates fought over one verse. */
export default function DialecticalViewScreen(screen: ScreenProps<'DIALECTICAL VIEW'>) {
  return (
    <DebateGate>
      <DialecticalView {...screen} />
    </DebateGate>
  );
}

function DialecticalView({ navigationData, onBack }: ScreenProps<'DIALECTICAL VIEW'>) {
  // Handed to the drawer as its screen, so it has to wrap both the shell and the drawer.
  const frame = useRef<HTMLDivElement>(null);
  const page = useRef<HTMLDivElement>(null);
  /** Undefined until it is first opened. */
  const [isDrawerOpen, setDrawerOpen] = useState<boolean>();

  const openCorpus = () => setDrawerOpen(true);

  // Kept while the navigation data stays the same, or the effect that remembers the verse would
  // run again on each render.
  const asked = useMemo(() => resolveDialecticalVerse(navigationData), [navigationData]);
  const { ref, hasMoved, ...history } = useVerseHistory(navigationData, asked?.ref);
  // While the ref is still the one asked for, the resolved verse itself is used; another ref is
  // read afresh.
  const verse = ref === undefined || ref === asked?.ref ? asked : readVerse(ref);
  // Who has gone on to another verse is done with what the screen was opened for.
  const request = hasMoved ? undefined : navigationData;
  const filter = readFilter(request);
  /** A verse, and a tag by its verse, are shown as such; of all else there are only its tags. */
  const listed = filter?.type === 'verse' || filter?.type === 'tag' ? undefined : filter;
  // A verse without a book is not remembered. Moving through the history does not change what was
  // asked, so it does not run this.
  useEffect(() => {
    if (asked?.book) rememberVerse(asked);
  }, [asked]);
  // What comes next is read from its top.
  // biome-ignore lint/correctness/useExhaustiveDependencies: it waits for what is shown to change.
  useLayoutEffect(() => () => scrollToStart(scrollerOf(page.current)), [ref, listed?.value]);

  // An empty ref stands for no verse. The object is replaced when the ref changes, so that its
  // readers are not drawn again for the drawer's sake.
  const analysis = useMemo(
    () => ({
      verseRef: ref ?? '',
      openStance(stance: string) {
        openScreen('DIALECTICAL VIEW', { stanceFilter: stance, verseRef: ref });
        setDrawerOpen(true);
      },
    }),
    [ref],
  );

  // A stance comes first, then a filter of another type than tag. A tag filter, or none, falls
  // back to the shown verse: a tag filter on Acts 2:38 gives a verse filter for Acts 2:38. Without
  // a verse it is undefined.
  function corpusFilter(): CorpusFilter | undefined {
    const { stanceFilter } = request ?? {};
    if (typeof stanceFilter === 'string') return { type: 'stance', value: stanceFilter };
    const { type = 'tag', value = '' } = filter ?? {};
    if (type !== 'tag') return { type, value };
    return verse && { type: 'verse', value: verse.ref };
  }

  return (
    <div ref={frame} className={styles.frame}>
      <ModuleShell contentSx={{ p: 0 }}>
        <div ref={page} className={styles.screen}>
          <Header verse={verse} {...history} onBack={onBack} onOpenCorpus={openCorpus} />
          {!asked && <StandaloneNotice />}
          <AnalysisContext value={analysis}>
            <DialecticalContent verse={verse} filter={listed} onOpenCorpus={openCorpus} />
          </AnalysisContext>
        </div>
      </ModuleShell>
      {isDrawerOpen !== undefined && (
        <CorpusDrawer
          screen={frame}
          open={isDrawerOpen}
          onClose={() => setDrawerOpen(false)}
          filter={corpusFilter()}
          debateId={typeof request?.debateId === 'string' ? request.debateId : undefined}
          onPickVerse={history.jump}
        />
      )}
    </div>
  );
}
