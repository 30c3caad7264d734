/*
 * Hands the verse on view and the ways to open stances, passages and sources to the panels of the
 * analysis.
 */
import type { DebateTag } from '@contract/debates';
import type { DetailType } from '@contract/screens/debates';
import { createContext, useContext } from 'react';
import { openScreen } from '@/kit/openScreen';
import { openSource } from '../../corpus';

interface Analysis {
  verseRef: string;
  /** Lists the tags that read Scripture in this way. */
  openStance(stance: string): void;
}

/**
 * Null by default, so that a panel outside the provider fails at once in useAnalysis.
 */
export const AnalysisContext = createContext<Analysis | null>(null);

export function useAnalysis() {
  const analysis = useContext(AnalysisContext);
  if (!analysis) throw new Error('useAnalysis is for the parts of the Dialectical View');
  const { verseRef } = analysis;
  return {
    ...analysis,
    openPassageDetail(detailType: DetailType, detailId: string, detailVerseRef?: string): void {
      openScreen('PASSAGE DETAIL', { detailType, detailId, detailVerseRef, _alwaysNew: true });
    },
    // The call inside reaches the imported function, not this method, as a method's name is not in
    // scope in its own body.
    openSource(tag: DebateTag): void {
      const back = { moduleKey: 'DIALECTICAL VIEW', navigationData: { verseRef } } as const;
      openSource(tag, back);
    },
  };
}
