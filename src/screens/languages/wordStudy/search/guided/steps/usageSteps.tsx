/*
 * Builds the steps for searching by how a word is used in its clause: participle uses for the
 * Greek New Testament, clause roles where the tables carry them, and then an optional narrowing
 * step. The chips edit the first word of the search through `change`. Use and role exclude each
 * other, so a chip that sets one clears the other, and the narrowing step appears once either is
 * set.
 */
import type { MorphField } from '@contract/morphology';
import type { GuidedWord } from '@contract/morphologySearch';
import { describeRole } from '@core/morphology/corpus/clauseWords';
import { changeWord, guidedWord, isEmptySearch } from '@core/morphology/corpus/guidedSearch';
import { ChoiceChip } from '../../../ChoiceChip';
import { ChoiceRow } from '../../../GuideStep';
import type { Step, StepContext } from './step';
import { Fields, KindOfWord, PickWord } from './WordParts';

/**
 * Each row holds the value stored in `word.use`, the plain wording of the chip and the grammatical
 * term shown with it.
 */
const PARTICIPLE_USES = [
  ['adv', 'used like an adverb (when, because, while …)', 'adverbial'],
  ['ga', 'in its own clause, in the genitive', 'genitive absolute'],
  ['nom', 'used as a noun or adjective (the one who …)', 'substantival / attributive'],
  ['arg', 'as subject, object or complement', 'argument'],
] as const;

/**
 * Offered once a participle use is chosen. Mood is left out because choosing a use has already
 * fixed it.
 */
const PARTICIPLE_FIELDS: MorphField[] = ['tense', 'voice', 'case', 'number', 'gender'];

export function usageSteps(context: StepContext): Step[] {
  const { g, tables, onChange } = context;
  // A search without words yet gets an empty one to read from, so the chips need no test of their
  // own.
  const [word = guidedWord()] = g.words;
  const steps: Step[] = [];
  // A role chosen after a use also empties the features, because those described a participle;
  // features chosen without a use are not touched by it.
  const change = (changes: Partial<GuidedWord>) => onChange(changeWord(g, 0, changes));
  const participle = { pos: 'verb', mood: 'participle' };

  if (g.lang === 'greek-nt') {
    steps.push({
      question: 'Participles used how?',
      hint: 'From MACULA’s syntax trees. (A participle used as a command is not marked in them, so it is not offered.)',
      testid: 'step-use',
      children: (
        <ChoiceRow>
          <ChoiceChip
            plain="any participle"
            on={!word.use && !word.role && word.feats.mood === 'participle'}
            onClick={() => change({ use: null, role: null, feats: participle })}
          />
          {PARTICIPLE_USES.map(([id, plain, term]) => (
            <ChoiceChip
              key={id}
              testid={`use-${id}`}
              on={word.use === id}
              onClick={() => change({ use: id, role: null, feats: participle })}
              plain={plain}
              term={term}
            />
          ))}
        </ChoiceRow>
      ),
    });
  }

  // Keeps only the roles that have a description, since the chip's text is built from it. Without
  // syntax data the list is empty and the step is left out.
  const roles = tables.table.syn?.roles.filter(describeRole) ?? [];
  if (roles.length > 0) {
    steps.push({
      question:
        g.lang === 'greek-nt'
          ? '… or any word by its part in its clause'
          : 'A word’s part in its clause',
      testid: 'step-role',
      children: (
        <ChoiceRow>
          {roles.map((role) => (
            <ChoiceChip
              key={role}
              testid={`role-${role}`}
              plain={`part of the ${describeRole(role)}`}
              term={role}
              on={word.role === role}
              onClick={() => change({ role, use: null, ...(word.use && { feats: {} }) })}
            />
          ))}
        </ChoiceRow>
      ),
    });
  }
  // "any participle" clears both use and role, so it ends here too and shows no narrowing step.
  if (!word.use && !word.role) return steps;
  return [
    ...steps,
    {
      question: 'Narrow it (optional)',
      hint: isEmptySearch(g)
        ? 'So far any word fits. Choose a kind of word, or one word, to see the results.'
        : undefined,
      testid: 'step-usefields',
      children: (
        <>
          {!word.use && <KindOfWord {...context} withoutCounts />}
          <Fields {...context} only={word.use ? PARTICIPLE_FIELDS : undefined} />
          <PickWord {...context} label="Of one word (optional)" keepFeatures />
        </>
      ),
    },
  ];
}
