/*
 * Asks two questions in turn, the Testament and then the word. The chosen corpus is held by the
 * parent, which receives each choice through onCorpus.
 */
import type { MorphCorpusId } from '@contract/morphology';
import type { ReactNode } from 'react';
import { GuideStep } from '../GuideStep';
import { WORD_HINTS } from '../picker/WordPicker';
import { TestamentChoice } from '../TestamentChoice';

interface Props {
  corpus: MorphCorpusId | null;
  onCorpus(corpus: MorphCorpusId): void;
  /** The word picker. */
  children: ReactNode;
}

/** Asks for a Testament, and then for one of its words. */
export function WordChoice({ corpus, onCorpus, children }: Props) {
  // The second step waits for a corpus, because its hint is looked up by it; until then the picker
  // passed as children isn't drawn at all.
  return (
    <>
      <GuideStep n={1} question="Which Testament?" testid="step-lang">
        <TestamentChoice testid="ws-lang" value={corpus} onChange={onCorpus} />
      </GuideStep>
      {corpus && (
        <GuideStep n={2} question="Which word?" hint={WORD_HINTS[corpus]} testid="step-word">
          {children}
        </GuideStep>
      )}
    </>
  );
}
