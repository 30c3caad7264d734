import { useEffect, useMemo, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { contentRevision } from '@/store/contentStatus';
import { loadVerseStudy, type VerseStudyData } from './loadVerseStudy';
import type { Verse } from './verseTab';

interface Arrived {
  loads: object;
  data: Partial<VerseStudyData>;
}

const NOTHING: Arrived = { loads: {}, data: {} };

/** What has arrived so far. Until the first part of a verse has, the one before holds its place. */
export function useVerseStudy(verse: Verse) {
  useContentStatus();
  const revision = contentRevision();
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was missing may be there now.
  const loads = useMemo(() => loadVerseStudy(verse), [verse, revision]);
  const [arrived, setArrived] = useState(NOTHING);

  useEffect(() => {
    let isNewest = true;
    const add = (part: string, value: unknown) =>
      setArrived((last) => {
        const { data } = last.loads === loads ? last : NOTHING;
        return { loads, data: { ...data, [part]: value } };
      });
    for (const [part, load] of Object.entries(loads))
      load.then((value: unknown) => isNewest && add(part, value));
    return () => {
      isNewest = false;
    };
  }, [loads]);

  const { data } = arrived;
  const isOfLastVerse = arrived.loads !== loads;
  const isLoading = isOfLastVerse || Object.keys(data).length < Object.keys(loads).length;
  return { data, isOfLastVerse, isLoading };
}
