import type { InterlinearWord } from '@contract/interlinear';
import type { WordParse } from '@contract/latinAndGerman';
import { CLOSED_WORDS } from './closedWords';
import type { Forms } from './forms';
import { genderByEnding } from './nouns';

/** Names keep their Latin endings. */
const NAMES = new Map<string, WordParse>(
  [
    ['Jesus', 'Jesus', 'nominative'],
    ['Jesu', 'Jesus', 'genitive'],
    ['Jesum', 'Jesus', 'accusative'],
    ['Christus', 'Christus', 'nominative'],
    ['Christi', 'Christus', 'genitive'],
    ['Christo', 'Christus', 'dative'],
    ['Christum', 'Christus', 'accusative'],
  ].map(([form = '', lemma = '', name]) => [
    form,
    { pos: 'proper_noun', lemma, case: name, number: 'singular', gender: 'masculine' },
  ]),
);
const LORD = new Map<string, string>([
  ['HERR', 'nominative'],
  ['HERRN', 'accusative'],
  ['Herr', 'nominative'],
  ['Herrn', 'accusative'],
]);

export function nounForms(
  word: string,
  isFirst: boolean,
  forms: Forms,
  greek: InterlinearWord | undefined,
): WordParse[] | undefined {
  if (!/^\p{Lu}/u.test(word)) return undefined;
  const name = NAMES.get(word);
  if (name) return [name];
  const lord = LORD.get(word);
  if (lord) {
    const lemma = 'Herr';
    const rest = { pos: 'noun', lemma, number: 'singular', gender: 'masculine' };
    const cases = lord === 'nominative' ? [lord] : ['accusative', 'dative', 'genitive'];
    return cases.map((name) => ({ ...rest, case: name }));
  }
  const lower = word.toLowerCase();
  const isOther = CLOSED_WORDS.has(lower) || forms.verbs.has(lower) || forms.adjectives.has(lower);
  if (isFirst && isOther) return undefined;
  // "die Zwölf"
  if (CLOSED_WORDS.get(lower)?.[0]?.parse.pos === 'numeral')
    return ['nominative', 'accusative'].map((name) => ({
      ...{ pos: 'numeral', lemma: word, case: name, number: 'plural' },
    }));
  const isGreekName = !!greek && /^N/.test(greek.m) && greek.l !== greek.l.toLowerCase();
  // "Timotheus" is no kind of "Heu".
  const found =
    forms.nouns.get(word) ??
    (isGreekName || forms.names.has(word) ? undefined : compoundForms(word, forms));
  // "Moses" and "Asien" are in the dictionary too; "Pharisäer" is no name.
  if (found && (isGreekName || forms.names.has(word)) && !/ern?$/.test(word))
    return found.map((noun) => ({ ...noun, pos: 'proper_noun' }));
  // The dictionary calls the plural of an adjective neuter.
  if (found && adjectiveForms(lower, forms).length > 0)
    return found.map(({ gender, ...noun }) =>
      noun.number === 'plural' ? noun : { ...noun, ...(gender && { gender }) },
    );
  if (found) return found;
  // An infinitive or an adjective with a capital is a noun: "das Leben", "die Toten".
  const [base] = forms.adjectives.get(lower) ?? [];
  if (base)
    return (forms.adjectives.get(lower) ?? []).map(({ degree, ...rest }) => ({
      ...rest,
      pos: 'noun',
      lemma: word,
    }));
  const gender = genderByEnding(word);
  const isName = forms.names.has(word) || (greek ? isGreekName : !gender);
  if (isOther || !isName) return [{ pos: 'noun', lemma: word, ...(gender && { gender }) }];
  return [{ pos: 'proper_noun', lemma: word.replace(/(?<=[b-df-hj-np-rtv-z])s$/, '') }];
}

/** "Weinberg" is declined like "Berg". */
function compoundForms(word: string, forms: Forms): WordParse[] | undefined {
  for (const tail of tailsOf(word)) {
    const head = word.slice(0, -tail.length);
    const found = forms.nouns.get(tail);
    // "Zerschneidung" does not end in "Dung".
    const isOther = /(?:ung|heit|keit)$/.test(word) && found?.[0]?.gender !== 'feminine';
    if (found && !isOther)
      return found.map((noun) => ({ ...noun, lemma: head + noun.lemma?.toLowerCase() }));
  }
  return undefined;
}

/** What may be the last noun of a compound, the longest first. */
export function tailsOf(word: string): string[] {
  const cuts = Array.from({ length: Math.max(0, word.length - 6) }, (_, index) => index + 3);
  return cuts.map((cut) => word.charAt(cut).toUpperCase() + word.slice(cut + 1));
}

/** The comparative and the superlative are not in the dictionary: "größeren", "heiligsten". */
export function adjectiveForms(word: string, forms: Forms): WordParse[] {
  const found = forms.adjectives.get(word);
  if (found) return found;
  const [, stem = '', ending] = /^(.{3,}?)(er|e?st)(?:e[nmrs]?)?$/.exec(word) ?? [];
  const plain = stem.replace('ö', 'o').replace('ä', 'a').replace('ü', 'u');
  const lemma = IRREGULAR[stem] ?? [stem, plain].find((base) => forms.adjectives.has(base));
  const degree = ending === 'er' ? 'comparative' : 'superlative';
  return lemma ? [{ pos: 'adjective', lemma, degree }] : [];
}
const IRREGULAR: Record<string, string> = { bess: 'gut', be: 'gut', höh: 'hoch', näh: 'nah' };
