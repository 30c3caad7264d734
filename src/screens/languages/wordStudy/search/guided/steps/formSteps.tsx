/*
 * Builds the questions for a search that starts from a form: first the part of speech, then its
 * features, then an optional word. The last two wait for a part of speech, and the features are
 * asked for only when at least one offered field has values in this corpus.
 */
import { guidedFields } from '@core/morphology/corpus/plainTerms';
import { ChoiceRow } from '../../../GuideStep';
import type { Step, StepContext } from './step';
import { Fields, Kinds, PickWord } from './WordParts';

export function formSteps(context: StepContext): Step[] {
  const { g, values } = context;
  // Covers a search without words, which then shows just the first question.
  const { feats = {} } = g.words[0] ?? {};
  const steps: Step[] = [
    {
      question: 'What kind of word?',
      testid: 'step-pos',
      children: (
        <ChoiceRow>
          <Kinds {...context} />
        </ChoiceRow>
      ),
    },
  ];
  if (!feats.pos) return steps;
  // Some words, such as adverbs, have one form only.
  if (guidedFields(g.lang, feats.pos, feats).some((field) => values[field])) {
    steps.push({
      question: 'Which forms?',
      hint: 'Choose as many as you like; leave the rest as any.',
      testid: 'step-fields',
      children: <Fields {...context} />,
    });
  }
  steps.push({
    question: 'Of one particular word? (optional)',
    testid: 'step-ofword',
    children: <PickWord {...context} label="Any word" keepFeatures />,
  });
  return steps;
}
