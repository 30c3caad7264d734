/*
 * Turns the current search into the questions for each way of starting one: a word, a form, a
 * usage, a pattern or an opened reading, with one more for where to look. Nothing is stored here:
 * an answer builds a changed search and hands it to onChange, and the questions are worked out
 * from whatever search is passed in. Later questions wait until an earlier answer gives them
 * meaning, as the forms wait for a part of speech. The small components at the end are the pickers
 * that the steps share.
 */
import type { MorphField } from '@contract/morphology';
import type { GuidedSearch, GuidedWord } from '@contract/morphologySearch';
import { describeRole } from '@core/morphology/corpus/clauseWords';
import { changeWord, guidedWord, newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import { parseStoredCode } from '@core/morphology/corpus/parsingCodes';
import { grammarPatterns } from '@core/morphology/corpus/readyMadeSearches';
import { corpusScopes } from '@core/morphology/corpus/scopes';
import type { FeatureCounts, ValueCounts } from '@core/morphology/corpus/searchCounts';
import { firstPartOfSpeech, seedWordOption } from '@core/morphology/words/seedWord';
import type { ComponentProps } from 'react';
import type { LastWord } from '@/shared/words/lastWord';
import { ChoiceChip } from '../../ChoiceChip';
import { ChoiceRow, type GuideStep } from '../../GuideStep';
import { type PickedWord, WordPicker } from '../../picker/WordPicker';
import type { WordTables } from '../../picker/wordTables';
import { Dropdown } from '../Dropdown';
import { setFeature } from './editSearch';
import { type FeatureValues, FieldPickers, ValueChips } from './FieldPickers';
import styles from './GuidedSearchView.module.css';

/** A question, without its number. */
export type Step = Omit<ComponentProps<typeof GuideStep>, 'n'>;

/**
 * What a step needs to show itself and to answer. onChange takes the whole next search, not a part
 * of it, so a handler must spread g or start a new search.
 */
export interface StepContext {
  g: GuidedSearch;
  tables: WordTables;
  values: FeatureValues;
  /**
   * Lined up with g.words: counts[0] belongs to the first word and counts[1] to the second.
   */
  counts: FeatureCounts[];
  /**
   * Keyed by the same strings that g.scope holds, such as "all" or "book:0".
   */
  scopes: ValueCounts;
  onChange(search: GuidedSearch): void;
}

export const WORD_HINTS = {
  'greek-nt':
    'Type the Greek (accents optional), a transliteration, a Strong’s number or an English meaning.',
  'hebrew-ot':
    'Type the Hebrew (vowel points optional), a transliteration, a Strong’s number or an English meaning.',
};

/**
 * Each row is the id stored in word.use, the plain wording and the grammarian's term. The id also
 * ends the chip's test id, so "ga" gives "use-ga".
 */
const PARTICIPLE_USES = [
  ['adv', 'used like an adverb (when, because, while …)', 'adverbial'],
  ['ga', 'in its own clause, in the genitive', 'genitive absolute'],
  ['nom', 'used as a noun or adjective (the one who …)', 'substantival / attributive'],
  ['arg', 'as subject, object or complement', 'argument'],
] as const;

/**
 * Part of speech and mood are left out because choosing a use has already set them to verb and
 * participle; changing either here would contradict that use.
 */
const PARTICIPLE_FIELDS: MorphField[] = ['tense', 'voice', 'case', 'number', 'gender'];

/**
 * The features a pair of words may be asked to share, in the order of the chips. Hebrew has no
 * case to agree in, so its list is shorter.
 */
export const AGREEMENT_FIELDS: Record<GuidedSearch['lang'], MorphField[]> = {
  'greek-nt': ['case', 'number', 'gender', 'person'],
  'hebrew-ot': ['gender', 'number', 'person'],
};

/**
 * The number is the gap stored in the search, which counts the words allowed in between: 0 is the
 * very next word, and 4 reaches the fifth word on. A gap that is not in the list, such as 3,
 * leaves every chip off.
 */
const DISTANCES = [
  [0, 'the next word'],
  [1, 'within 2 words'],
  [2, 'within 3 words'],
  [4, 'within 5 words'],
] as const;

/**
 * Asks for the word first, and offers its forms only when there is a word to take them from.
 */
export function wordSteps(context: StepContext): Step[] {
  const { g, tables, onChange } = context;
  // A search may have no words yet; an empty one stands in so that the reads below need no checks.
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

  // Starts again from the part of speech alone, since that decides which other fields can be
  // offered. For a verb the features become { pos: 'verb' }, and earlier choices are dropped; when
  // no part of speech is found they are left empty. The narrow flag is what opens the pickers, so
  // it is set in the same change.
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

/**
 * The reverse of wordSteps: the form comes first and the word is an optional limit. That is why
 * its word picker keeps the features already chosen.
 */
export function formSteps(context: StepContext): Step[] {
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
  // Without a part of speech there are no fields to offer, so the first question stands alone.
  if (!context.g.words[0]?.feats.pos) return steps;
  return [
    ...steps,
    {
      question: 'Which forms?',
      hint: 'Choose as many as you like; leave the rest as any.',
      testid: 'step-fields',
      children: <Fields {...context} />,
    },
    {
      question: 'Of one particular word? (optional)',
      testid: 'step-ofword',
      children: <PickWord {...context} label="Any word" keepFeatures />,
    },
  ];
}

/**
 * Finds words by what they do in a sentence. A word has either a participle use or a role in its
 * clause, not both: each chip sets its own and clears the other in the same change.
 */
export function usageSteps(context: StepContext): Step[] {
  const { g, tables, onChange } = context;
  const [word = guidedWord()] = g.words;
  const steps: Step[] = [];
  const change = (changes: Partial<GuidedWord>) => onChange(changeWord(g, 0, changes));
  // Put in place of all the word's features by every participle chip, so a tense or case picked
  // earlier does not linger.
  const participle = { pos: 'verb', mood: 'participle' };

  // The participle uses are offered for Greek only; a Hebrew search begins with the roles.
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
              {...{ plain, term }}
            />
          ))}
        </ChoiceRow>
      ),
    });
  }

  // A corpus without syntax data gives an empty list, and a role that describeRole has no words
  // for is left out. With no roles remaining, the question itself is not asked. In its chips,
  // picking a role after a participle use also empties the features, as they were set for that
  // use; after another role they stay, so a narrowing survives the switch.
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
  // Narrowing waits for a use or a role. With a use, the kind of word is already settled, so that
  // picker is hidden and the fields are cut to PARTICIPLE_FIELDS; with a role, both are open.
  if (!word.use && !word.role) return steps;
  return [
    ...steps,
    {
      question: 'Narrow it (optional)',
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

/**
 * Asks for a pattern, then shows its words for editing one by one, the distance between them and
 * what they agree in.
 */
export function patternSteps(context: StepContext): Step[] {
  const { g, onChange } = context;
  // The order of the spreads matters. Gap and agreement are first reset, so that nothing is
  // carried over from the last pattern, then the new pattern's own values replace them. "Build my
  // own" passes only words, and so starts at gap 0 with no agreement.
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
  if (!g.pattern) return steps;

  // One question for each word, with its position handed down so that the pickers change that word
  // and not the first. The distance is asked with the second word, as it is measured from the one
  // before.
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
  // Agreement needs two words to compare, so a pattern of any other length does not ask for it.
  if (g.words.length === 2) {
    steps.push({
      question: 'Agreeing in (optional)',
      testid: 'step-agree',
      children: <Agreement {...context} />,
    });
  }
  return steps;
}

/**
 * Starts from a word opened in a text and offers three searches: the word in every form, the word
 * in this form, or this form in any word. Which chip is on follows from sameForm and from whether
 * the search has a lemma, so the two must be set together.
 */
export function readingSteps(context: StepContext, last: LastWord): Step[] {
  const { g, tables, onChange } = context;
  const lemma = seedWordOption(tables.table, last.strongs, tables.opts);
  // Without a parsing there is no form to search for, and only "Every form" is offered.
  const feats = parseStoredCode(last.lang, last.morph ?? '');
  // The part of speech is split off so that the chip's term lists only the rest: { pos: 'noun',
  // case: 'nominative', number: 'singular' } reads "nominative singular". The search itself still
  // gets the full feats.
  const { pos, ...form } = feats ?? {};
  const [word] = g.words;
  // Builds a fresh word each time instead of changing the old one; otherwise "Any word" would keep
  // the lemma of an earlier choice.
  const choose = (sameForm: boolean, changes: Partial<GuidedWord>) =>
    onChange({ ...g, sameForm, words: [guidedWord(changes)] });
  // Brings its own comma, so that the brackets read "(G3056, word)" with a gloss and "(G3056)"
  // without.
  const gloss = last.gloss ? `, ${last.gloss}` : '';
  return [
    {
      question: `The word you opened: ${last.form || last.lemma || ''} (${last.strongs}${gloss})`,
      testid: 'step-reading',
      children: (
        <ChoiceRow>
          <ChoiceChip
            testid="reading-every"
            plain={`Every form of ${lemma.lemma}`}
            on={!g.sameForm && !!word?.lemma}
            onClick={() => choose(false, { lemma })}
          />
          {feats && (
            <>
              <ChoiceChip
                testid="reading-same"
                plain="Only this form"
                term={Object.values(form).join(' ')}
                on={!!g.sameForm && !!word?.lemma}
                onClick={() => choose(true, { lemma, feats })}
              />
              <ChoiceChip
                testid="reading-anyword"
                plain="Any word in this same form"
                term="the parsing without the word"
                on={!!g.sameForm && !word?.lemma}
                onClick={() => choose(true, { feats })}
              />
            </>
          )}
        </ChoiceRow>
      ),
    },
  ];
}

/**
 * Offers the ready-made scopes as chips and the single books in a list. Both write to g.scope, so
 * choosing one replaces the other, and emptying the book list goes back to "all".
 */
export function whereStep({ g, tables, scopes, onChange }: StepContext): Step {
  const books = tables.table.books.map(({ name }, index) => {
    // A book is known by its place in tables.table.books, so the first is "book:0". The value has
    // meaning only for the corpus that the table belongs to.
    const value = `book:${index}`;
    const count = scopes[value] ?? 0;
    const label = `${name} (${count.toLocaleString()})`;
    // A book without hits cannot be chosen, except the one already in force, which must stay
    // selectable to be shown as the current value.
    return { value, label, disabled: count === 0 && value !== g.scope };
  });
  return {
    question: 'Where?',
    testid: 'step-where',
    children: (
      <ChoiceRow>
        {corpusScopes[g.lang].map(({ id, short, note }) => (
          <ChoiceChip
            key={id}
            testid={`scope-${id}`}
            plain={short}
            term={note}
            on={g.scope === id}
            count={scopes[id]}
            onClick={() => onChange({ ...g, scope: id })}
          />
        ))}
        <Dropdown
          testid="scope-book"
          label="or one book"
          empty="—"
          value={g.scope.startsWith('book:') ? g.scope : null}
          options={books}
          onChange={(scope) => onChange({ ...g, scope: scope ?? 'all' })}
        />
      </ChoiceRow>
    ),
  };
}

/**
 * Without a position, a picker works on the first word.
 */
interface WordPart extends StepContext {
  position?: number;
}

function Fields({
  g,
  values,
  counts,
  onChange,
  position = 0,
  only,
}: WordPart & {
  only?: MorphField[];
}) {
  // The position may point past the end of g.words, as in a search with no words yet; then nothing
  // is drawn.
  const word = g.words[position];
  if (!word) return null;
  return (
    <FieldPickers
      lang={g.lang}
      counts={counts[position]}
      onFeat={(field, value) => onChange(setFeature(g, position, field, value))}
      {...{ values, word, only }}
    />
  );
}

/**
 * Shows only the chips, with no row around them, so that the caller can put them in a row with
 * others, as KindOfWord does with "any".
 */
function Kinds({ g, values, counts, onChange, position = 0 }: WordPart) {
  const word = g.words[position];
  if (!word) return null;
  return (
    <ValueChips
      field="pos"
      counts={counts[position]}
      onFeat={(field, value) => onChange(setFeature(g, position, field, value))}
      {...{ values, word }}
    />
  );
}

/**
 * Adds an "any" chip, which removes the part of speech through setFeature and with it all other
 * features. With withoutCounts the list of counts is empty, so the chips get none for this word.
 */
function KindOfWord({ withoutCounts, ...part }: WordPart & { withoutCounts?: boolean }) {
  const { g, onChange, position = 0 } = part;
  return (
    <div className={styles.part}>
      <h4>Kind of word</h4>
      <ChoiceRow>
        <ChoiceChip
          plain="any"
          on={!g.words[position]?.feats.pos}
          onClick={() => onChange(setFeature(g, position, 'pos', null))}
        />
        <Kinds {...part} counts={withoutCounts ? [] : part.counts} />
      </ChoiceRow>
    </div>
  );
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
        // Toggles one field and leaves the rest: with case and number chosen, number leaves only
        // case, while gender is added at the end. The order is that of choosing, not that of the
        // chips.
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

/**
 * keepFeatures is for steps where the form was chosen before the word; without it a new word
 * clears the form.
 */
interface PickWordProps extends StepContext {
  label: string;
  testid?: string;
  keepFeatures?: boolean;
  /** Offers the list of all words too. */
  isList?: boolean;
}

function PickWord({ g, tables, onChange, ...props }: PickWordProps) {
  const { label, testid, keepFeatures, isList } = props;
  const [word = guidedWord()] = g.words;

  function pick(lemma: PickedWord | null) {
    // The list can give a word of the other language. Features, scope and pattern of this search
    // would not fit there, so a new search is begun that keeps only the way of starting and the
    // word.
    if (lemma?.lang && lemma.lang !== g.lang) {
      onChange({ ...newGuidedSearch(g.start, lemma.lang), words: [guidedWord({ lemma })] });
      return;
    }
    // Clearing the word comes here too, with a null lemma. Without keepFeatures the forms belonged
    // to the old word, so they go and narrow is switched off with them; with it, both are left
    // alone.
    const changes = keepFeatures ? { lemma } : { lemma, feats: {} };
    onChange({ ...changeWord(g, 0, changes), ...(!keepFeatures && { narrow: false }) });
  }

  return (
    <WordPicker
      className={styles.picker}
      options={tables.opts}
      table={isList ? tables.table : null}
      lang={g.lang}
      value={word.lemma as PickedWord | null}
      onChange={pick}
      {...{ label, testid }}
    />
  );
}
