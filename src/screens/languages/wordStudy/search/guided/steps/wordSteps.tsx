/*
 * Builds the steps of a search that starts from one word: the word picker, and, once a lemma is
 * chosen, the choice between all its forms and some. The search's `narrow` flag decides whether
 * the feature fields are shown. Both chips also replace the word's features, so going back to
 * every form drops the filters chosen before.
 */
import { changeWord, guidedWord } from '@core/morphology/corpus/guidedSearch';
import { firstPartOfSpeech } from '@core/morphology/words/seedWord';
import { ChoiceChip } from '../../../ChoiceChip';
import { ChoiceRow } from '../../../GuideStep';
import { WORD_HINTS } from '../../../picker/WordPicker';
import type { Step, StepContext } from './step';
import { Fields, PickWord } from './WordParts';

export function wordSteps(context: StepContext): Step[] {
  const { g, tables, onChange } = context;
  const [word = guidedWord()] = g.words;
  const steps: Step[] = [
    {
      question: 'Which word?',
      hint: WORD_HINTS[g.lang],
      testid: 'step-word',
      children: <PickWord {...context} label="The word" testid="word-input" isList />,
    },
  ];
  const { lemma } = word;
  if (!lemma) return steps;

  // Begins with the lemma's part of speech as the only feature, or with none if the table gives no
  // part of speech for it.
  const narrow = () => {
    const pos = firstPartOfSpeech(tables.table, lemma);
    onChange({ ...changeWord(g, 0, { feats: pos ? { pos } : {} }), narrow: true });
  };
  return [
    ...steps,
    {
      question: 'All its forms, or only some?',
      testid: 'step-narrow',
      children: (
        <>
          <ChoiceRow>
            <ChoiceChip
              testid="narrow-all"
              plain="Every form"
              on={!g.narrow}
              onClick={() => onChange({ ...changeWord(g, 0, { feats: {} }), narrow: false })}
            />
            <ChoiceChip
              testid="narrow-some"
              plain="Only some forms"
              on={g.narrow}
              onClick={narrow}
            />
          </ChoiceRow>
          {g.narrow && <Fields {...context} />}
        </>
      ),
    },
  ];
}
