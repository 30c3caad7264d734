/*
 * Builds the questions for a search of neighbouring words. Choosing a pattern fills in its words,
 * gap and agreement; the questions after it are then drawn from g.words, so a ready-made pattern
 * can be adjusted just like one's own. Each answer sends a new search to onChange.
 */
import type { MorphField } from '@contract/morphology';
import type { GuidedSearch } from '@contract/morphologySearch';
import { guidedWord } from '@core/morphology/corpus/guidedSearch';
import { grammarPatterns } from '@core/morphology/corpus/readyMadeSearches';
import { ChoiceChip } from '../../../ChoiceChip';
import { ChoiceRow } from '../../../GuideStep';
import styles from '../GuidedSearchView.module.css';
import type { Step, StepContext } from './step';
import { Fields, KindOfWord } from './WordParts';

/**
 * Chips appear in this order. Case is missing for Hebrew, which does not mark it on its words.
 */
export const AGREEMENT_FIELDS: Record<GuidedSearch['lang'], MorphField[]> = {
  'greek-nt': ['case', 'number', 'gender', 'person'],
  'hebrew-ot': ['gender', 'number', 'person'],
};

/**
 * The stored gap is one less than the distance named: "within 3 words" leaves room for 2 words in
 * between.
 */
const DISTANCES = [
  [0, 'the next word'],
  [1, 'within 2 words'],
  [2, 'within 3 words'],
  [4, 'within 5 words'],
] as const;

export function patternSteps(context: StepContext): Step[] {
  const { g, onChange } = context;
  // Resets come before the changes and the pattern id after them, so a pattern's own gap and
  // agreement win over the resets, and no old ones remain.
  const choose = (pattern: string, changes: Partial<GuidedSearch>) =>
    onChange({ ...g, gap: 0, agree: [], ...changes, pattern });
  const steps: Step[] = [
    {
      question: 'Which pattern?',
      hint: 'A ready-made one, or build your own: one word, then another near it.',
      testid: 'step-pattern',
      children: (
        <ChoiceRow>
          {grammarPatterns[g.lang].map(({ id, name, note, words, gap, agree }) => (
            <ChoiceChip
              key={id}
              wide
              testid={`pattern-${id}`}
              plain={name}
              term={note}
              on={g.pattern === id}
              onClick={() => choose(id, { words: words.map(guidedWord), gap, agree })}
            />
          ))}
          <ChoiceChip
            wide
            testid="pattern-own"
            plain="Build my own"
            term="two words, the distance between them, and what they agree in"
            on={g.pattern === 'own'}
            onClick={() => choose('own', { words: [guidedWord(), guidedWord()] })}
          />
        </ChoiceRow>
      ),
    },
  ];
  // The words are not shown before a pattern is chosen, even if the search already has some.
  if (!g.pattern) return steps;

  // Features are offered only after the word's kind is known, and the distance only from the
  // second word on.
  for (const [position, { feats }] of g.words.entries()) {
    steps.push({
      question: position === 0 ? 'The first word' : 'Then the second word',
      testid: `step-pw${position}`,
      children: (
        <>
          {position > 0 && <Distances {...context} />}
          <KindOfWord {...context} position={position} />
          {feats.pos && <Fields {...context} position={position} />}
        </>
      ),
    });
  }
  // Asked last and only for a pair, since agreement is between two words.
  if (g.words.length === 2) {
    steps.push({
      question: 'Agreeing in (optional)',
      testid: 'step-agree',
      children: <Agreement {...context} />,
    });
  }
  return steps;
}

function Distances({ g, onChange }: StepContext) {
  return (
    <div className={styles.part}>
      <h4>How close</h4>
      <ChoiceRow>
        {DISTANCES.map(([gap, plain]) => (
          <ChoiceChip
            key={gap}
            testid={`gap-${gap}`}
            plain={plain}
            on={g.gap === gap}
            onClick={() => onChange({ ...g, gap })}
          />
        ))}
      </ChoiceRow>
    </div>
  );
}

function Agreement({ g, onChange }: StepContext) {
  return (
    <ChoiceRow>
      {AGREEMENT_FIELDS[g.lang].map((field) => {
        const isOn = g.agree.includes(field);
        // Builds a new list instead of changing g.agree, which belongs to the current search. From
        // ['case'], pressing number gives ['case', 'number'], and pressing case gives an empty
        // list.
        const agree = isOn ? g.agree.filter((it) => it !== field) : [...g.agree, field];
        return (
          <ChoiceChip
            key={field}
            testid={`agree-${field}`}
            plain={field}
            on={isOn}
            onClick={() => onChange({ ...g, agree })}
          />
        );
      })}
    </ChoiceRow>
  );
}
