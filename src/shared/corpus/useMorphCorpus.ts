import type { MorphCorpusId } from '@contract/morphology';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { useEffect, useState } from 'react';
import { runWhenIdle } from '@/utils/slices';
import { loadMorphCorpus } from './loadMorphCorpus';

/** Null until the corpus is there. It loads once the page is idle, so that what needs it is drawn. */
export function useMorphCorpus(id: MorphCorpusId): MorphCorpus | null {
  const [corpus, setCorpus] = useState<MorphCorpus | null>(null);

  useEffect(() => {
    let isActive = true;
    const cancel = runWhenIdle(() => {
      loadMorphCorpus(id).then(
        (loaded) => isActive && setCorpus(loaded),
        (error) => console.warn('[corpus]', id, error),
      );
    });
    return () => {
      isActive = false;
      cancel();
    };
  }, [id]);

  return corpus?.corpus === id ? corpus : null;
}
