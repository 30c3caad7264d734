/*
 * Lets a word be narrowed by its place in the sentence: its role, the order of its clause, a
 * phrase beside it, and the words it refers to or that take part with it. The panel is drawn from
 * `choices`, and each control goes through `set`, which sends the caller a whole new object.
 * Controls that depend on particular data, such as the adverbials and the linked words, appear
 * only if the corpus has it. `TypeAhead` is a general picker for long lists, used by the word row
 * as well.
 */
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import Autocomplete, { createFilterOptions } from '@mui/material/Autocomplete';
import Checkbox from '@mui/material/Checkbox';
import FormControlLabel from '@mui/material/FormControlLabel';
import TextField from '@mui/material/TextField';
import { type PickedWord, WordPicker } from '../../picker/WordPicker';
import type { WordTables } from '../../picker/wordTables';
import { Dropdown } from '../Dropdown';
import type { SyntaxChoices } from '../searchState';
import styles from './AdvancedSearchView.module.css';
import { CLAUSE_LETTERS, type SearchLists } from './syntaxLists';

interface Props {
  choices: SyntaxChoices;
  tables: WordTables;
  lists: SearchLists;
  onChange(choices: SyntaxChoices): void;
}

const PARTICIPLE_USES = [
  { value: 'adv', label: 'adverbial' },
  { value: 'ga', label: 'genitive absolute' },
  { value: 'nom', label: 'nominalized (substantival or attributive)' },
  { value: 'arg', label: 'subject, object or complement' },
];

/** What a word refers to, and who takes part in what a verb says. */
const LINKED = [
  { name: 'refersTo', link: 'rf', label: 'Refers to' },
  { name: 'subject', link: 'sr', label: 'Unexpressed subject is' },
  { name: 'agent', link: 'A0', label: 'Agent (A0) is' },
  { name: 'patient', link: 'A1', label: 'Patient / theme (A1) is' },
  { name: 'a2', link: 'A2', label: 'A2 argument is' },
  { name: 'aa2', link: 'AA2', label: 'AA2 argument is' },
] as const;

/** Offers only what the corpus can answer. */
export function SyntaxPanel({ choices, tables, lists, onChange }: Props) {
  const { table, opts } = tables;
  const { syn } = table;
  // A corpus without syntax data has nothing to offer here.
  if (!syn) return null;

  // Sets one choice, or takes its key out altogether when the value is null, false or empty.
  // Others count the keys to learn how many choices are made, so an unticked box must not stay
  // behind as `false`: with `role` and `nominalized` set, unticking the latter leaves one key, not
  // two.
  function set<Name extends keyof SyntaxChoices>(name: Name, value: SyntaxChoices[Name] | null) {
    const { [name]: _old, ...rest } = choices;
    onChange(value ? { ...rest, [name]: value } : rest);
  }
  const dropdown = (
    name: 'role' | 'clauseFirst' | 'clauseRule' | 'orderA' | 'orderB' | 'participle' | 'adjunct',
    label: string,
    options: { value: string; label: string }[],
  ) => (
    <Dropdown
      empty="any"
      value={choices[name]}
      onChange={(value) => set(name, value)}
      label={label}
      options={options}
    />
  );
  // Unticking sends false, which `set` turns into removal of the key.
  const flag = (name: 'adjunctHead' | 'nominalized', label: string) => (
    <FormControlLabel
      label={label}
      control={
        <Checkbox
          size="small"
          checked={!!choices[name]}
          onChange={({ target }) => set(name, target.checked)}
        />
      }
    />
  );
  // Sorts a copy, since sorting in place would reorder the corpus's own data. The value stays as
  // the corpus spells it; only the label of "Goal" is changed.
  const adverbials = [...syn.adjunctTypes].sort().map((value) => {
    return { value, label: value === 'Goal' ? 'Goal (purpose)' : value };
  });

  return (
    <>
      <div className={styles.fields}>
        {dropdown('role', 'part of the', lists.roles)}
        {dropdown('clauseFirst', 'clause begins with', withoutSecondObject)}
        {dropdown('clauseRule', 'clause order', lists.clauseOrders)}
        {dropdown('orderA', 'in its clause', CLAUSE_LETTERS)}
        {dropdown('orderB', 'comes before', CLAUSE_LETTERS)}
        {!table.hebrew && dropdown('participle', 'participle use', PARTICIPLE_USES)}
        {adverbials.length > 0 && (
          <>
            {dropdown('adjunct', 'in an adverbial of', adverbials)}
            {flag('adjunctHead', 'its head word')}
          </>
        )}
        {flag('nominalized', 'in a nominalized clause')}
      </div>
      <div className={styles.fields}>
        <span>with a phrase in its clause:</span>
        <TypeAhead
          label="preposition"
          options={lists.prepositions}
          value={choices.ppPrep}
          onChange={(word) => set('ppPrep', word)}
        />
        +
        <TypeAhead
          label="object (by name, or a pronoun referring to it)"
          options={lists.objects}
          value={choices.ppObject}
          onChange={(word) => set('ppObject', word)}
        />
      </div>
      <div className={styles.fields}>
        {LINKED.filter(({ link }) => hasLinks(table, link)).map(({ name, label }) => (
          <WordPicker
            key={name}
            size="small"
            className={styles.word}
            options={opts}
            value={(choices[name] as PickedWord | undefined) ?? null}
            onChange={(word) => set(name, word)}
            label={label}
          />
        ))}
      </div>
    </>
  );
}

/**
 * The clause beginning is offered without the second object, though the two order dropdowns keep
 * it. The constant stands below the component that uses it, which works because it is read only at
 * render, after the module has loaded.
 */
const withoutSecondObject = CLAUSE_LETTERS.filter(({ value }) => value !== 'O2');

/**
 * Tells whether the corpus has links of this kind; without them the picker for that relation is
 * left out.
 */
const hasLinks = ({ syn }: MorphCorpus, kind: (typeof LINKED)[number]['link']) =>
  !!syn?.links[kind];

/**
 * Limits how many matches are listed at once, not what can be found: typing filters the full list
 * before it is cut to this length.
 */
const MOST_LISTED = 80;

interface TypeAheadProps<Option> {
  label: string;
  options: Option[];
  value: Option | null | undefined;
  onChange(option: Option | null): void;
}

export function TypeAhead<Option extends { value: string | string[]; label: string }>({
  label,
  options,
  value,
  onChange,
}: TypeAheadProps<Option>) {
  // An unset value is passed as null, because undefined would make the Autocomplete uncontrolled.
  // Values may be arrays, so options are compared by their text and not by identity: two separate
  // arrays of "a" and "b" both become "a,b" and count as equal. The key joins value and label to
  // tell apart options that share a label.
  return (
    <Autocomplete
      className={styles.word}
      size="small"
      options={options}
      value={value ?? null}
      onChange={(_event, option) => onChange(option)}
      filterOptions={createFilterOptions({ limit: MOST_LISTED })}
      getOptionLabel={(option) => option.label}
      getOptionKey={(option) => `${option.value} ${option.label}`}
      isOptionEqualToValue={(a, b) => String(a.value) === String(b.value)}
      renderInput={(input) => <TextField {...input} label={label} />}
    />
  );
}
