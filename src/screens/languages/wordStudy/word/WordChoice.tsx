import type { MorphCorpusId } from '@contract/morphology';
import type { ReactNode } from 'react';
import { ChoiceChip } from '../ChoiceChip';
import { ChoiceRow, GuideStep } from '../GuideStep';

interface Props {
  corpus: MorphCorpusId | null;
  onCorpus(corpus: MorphCorpusId): void;
  /** The word picker. */
  children: ReactNode;
}

/** Asks for a Testament, and then for one of its words. */
export function WordChoice({ corpus, onCorpus, children }: Props) {
  const language = corpus === 'hebrew-ot' ? 'Hebrew (vowel points' : 'Greek (accents';
  return (
    <>
      <GuideStep n={1} question="Which Testament?" testid="step-lang">
        <ChoiceRow>
          <ChoiceChip
            on={corpus === 'greek-nt'}
            onClick={() => onCorpus('greek-nt')}
            plain="New Testament"
            term="Greek"
            testid="ws-lang-greek"
          />
          <ChoiceChip
            on={corpus === 'hebrew-ot'}
            onClick={() => onCorpus('hebrew-ot')}
            plain="Old Testament"
            term="Hebrew and Aramaic"
            testid="ws-lang-hebrew"
          />
        </ChoiceRow>
      </GuideStep>
      {corpus && (
        <GuideStep
          n={2}
          question="Which word?"
          hint={`Type the ${language} optional), a transliteration, a Strong’s number or an English meaning.`}
          testid="step-word"
        >
          {children}
        </GuideStep>
      )}
    </>
  );
}
