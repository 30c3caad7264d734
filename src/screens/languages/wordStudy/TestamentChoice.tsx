/*
 * Offers the two corpora as a pair of chips. The choice is kept by the caller: null presses
 * neither chip, and a click reports its corpus even when that one is already chosen.
 */
import type { MorphCorpusId } from '@contract/morphology';
import { ChoiceChip } from './ChoiceChip';
import { ChoiceRow } from './GuideStep';

interface Props {
  value: MorphCorpusId | null;
  onChange(corpus: MorphCorpusId): void;
  /** "lang" gives "lang-greek". */
  testid: string;
}

/**
 * No count is passed on, so neither chip can become inert.
 */
export function TestamentChoice({ value, onChange, testid }: Props) {
  return (
    <ChoiceRow>
      <ChoiceChip
        testid={`${testid}-greek`}
        plain="New Testament"
        term="Greek"
        on={value === 'greek-nt'}
        onClick={() => onChange('greek-nt')}
      />
      <ChoiceChip
        testid={`${testid}-hebrew`}
        plain="Old Testament"
        term="Hebrew and Aramaic"
        on={value === 'hebrew-ot'}
        onClick={() => onChange('hebrew-ot')}
      />
    </ChoiceRow>
  );
}
