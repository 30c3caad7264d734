/*
 * Reads nouns with their gender and plural out of dictionary text and spells out their case forms.
 * Genders and plurals are tallied over the whole text before an entry is made, since a noun may
 * stand on several lines. Such an entry is what the declension takes, and it gives back pairs of
 * form and parse. Telling the gender by the ending needs no dictionary, and nounForms turns to it
 * for words that are not listed.
 */
import type { WordParse } from '@contract/latinAndGerman';
import { Tally } from '../originals/tally';

/** A noun as a dictionary of translations lists it: "Gnade {f}; Gunst {f} | Gnaden {pl}". */
export interface ListedNoun {
  lemma: string;
  gender: string;
  plural?: string;
}

const GENDERS: Record<string, string> = { m: 'masculine', f: 'feminine', n: 'neuter' };

export function readNouns(dictionary: string): ListedNoun[] {
  const [genders, plurals] = [new Tally(), new Tally()];
  for (const line of dictionary.split('\n')) {
    const [words = [], ...others] = (line.split(' :: ')[0] ?? '').split('|').map(nounsIn);
    const [forms = []] = others;
    for (const [at, [word, letter]] of [...words].entries()) {
      const gender = GENDERS[letter];
      if (gender) genders.add(word, gender);
      // Plurals are matched by position: in "Gnade {f}; Gunst {f} | Gnaden {pl}", "Gnaden" goes to
      // "Gnade", and "Gunst" at 1 finds none.
      const [plural, sign] = forms[at] ?? [];
      if (gender && plural && sign === 'pl') plurals.add(word, plural);
    }
  }
  return genders.keys().map((lemma) => ({
    lemma,
    gender: genders.usual(lemma) ?? '',
    plural: plurals.usual(lemma),
  }));
}

function nounsIn(text: string): [word: string, sign: string][] {
  return [...text.matchAll(/(?:^|;)\s*(\p{Lu}\p{L}+) \{(\w+)\}/gu)].map(
    ([, word = '', sign = '']) => [word, sign],
  );
}

/** What a noun's ending says of its gender: "Heiligung", "Finsternis", "Fremdling". */
export function genderByEnding(word: string): string | undefined {
  // Without a gender here, nounForms may take an unlisted word that has no Greek for a proper
  // name.
  if (/(?:ung|heit|keit|schaft|ei|in|nis)(?:en|se)?$/.test(word)) return 'feminine';
  if (/(?:tum|chen|lein)s?$/.test(word)) return 'neuter';
  return /(?:ling|er)[es]?$/.test(word) ? 'masculine' : undefined;
}

/** The forms of a noun that is declined by the rule. */
export function declineNoun({ lemma, gender, plural }: ListedNoun): [form: string, WordParse][] {
  const word = { pos: 'noun', lemma, gender };
  const singular = { ...word, number: 'singular' };
  const isFeminine = gender === 'feminine';
  const genitives = isFeminine
    ? [lemma]
    : /[sßxz]$/.test(lemma)
      ? [`${lemma}es`]
      : [`${lemma}s`, `${lemma}es`];
  // Pairs and not a map, because forms recur: "Berge" is both the older dative singular of "Berg"
  // and its plural.
  const forms: [string, WordParse][] = [
    [lemma, { ...singular, case: 'nominative' }],
    [lemma, { ...singular, case: 'accusative' }],
    [lemma, { ...singular, case: 'dative' }],
    ...genitives.map((form): [string, WordParse] => [form, { ...singular, case: 'genitive' }]),
  ];
  if (!isFeminine) forms.push([`${lemma}e`, { ...singular, case: 'dative' }]);
  if (!plural) return forms;
  const many = { ...word, number: 'plural' };
  for (const name of ['nominative', 'accusative', 'genitive'])
    forms.push([plural, { ...many, case: name }]);
  // "Berge" becomes "Bergen", but "Gnaden" stays as it is.
  forms.push([/[ns]$/.test(plural) ? plural : `${plural}n`, { ...many, case: 'dative' }]);
  return forms;
}
