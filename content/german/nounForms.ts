import type { InterlinearWord } from '@contract/interlinear';
import type { WordParse } from '@contract/latinAndGerman';
import { CLOSED_WORDS } from './closedWords';
import type { Forms } from './forms';
import { genderByEnding } from './nouns';

const MASCULINE = { number: 'singular', gender: 'masculine' };
const NOT_NOMINATIVE = ['accusative', 'dative', 'genitive'];

/** "Jesus" and "Christus" keep their Latin endings, and "HERR" stands in capitals. */
const HOLY_NAMES = new Map<string, WordParse[]>([
  ...[
    ['Jesus', 'Jesus', 'nominative'],
    ['Jesu', 'Jesus', 'genitive'],
    ['Jesum', 'Jesus', 'accusative'],
    ['Christus', 'Christus', 'nominative'],
    ['Christi', 'Christus', 'genitive'],
    ['Christo', 'Christus', 'dative'],
    ['Christum', 'Christus', 'accusative'],
  ].map(([form = '', lemma = '', name]): [string, WordParse[]] => [
    form,
    [{ pos: 'proper_noun', lemma, case: name, ...MASCULINE }],
  ]),
  ...['HERR', 'Herr', 'HERRN', 'Herrn'].map((form): [string, WordParse[]] => {
    const cases = /n$/i.test(form) ? NOT_NOMINATIVE : ['nominative'];
    return [form, cases.map((name) => ({ pos: 'noun', lemma: 'Herr', ...MASCULINE, case: name }))];
  }),
]);

/**
 * All that a word may be as a noun; none for one that is no noun. At the start of a sentence a word with
 * a capital may also be any other.
 */
export function nounForms(
  word: string,
  mayBeOther: boolean,
  forms: Forms,
  greek: InterlinearWord | undefined,
): WordParse[] | undefined {
  if (!/^\p{Lu}/u.test(word)) return undefined;
  const holy = HOLY_NAMES.get(word);
  if (holy) return holy;
  const lower = word.toLowerCase();
  const isOther = CLOSED_WORDS.has(lower) || forms.verbs.has(lower) || forms.adjectives.has(lower);
  if (mayBeOther && isOther) return undefined;
  // "die Zwölf"
  if (CLOSED_WORDS.get(lower)?.[0]?.parse.pos === 'numeral')
    return ['nominative', 'accusative'].map((name) => ({
      ...{ pos: 'numeral', lemma: word, case: name, number: 'plural' },
    }));

  const isGreekName = !!greek && /^N/.test(greek.m) && greek.l !== greek.l.toLowerCase();
  const isName = isGreekName || forms.names.has(word);
  const known = listedForms(word, isName, forms) ?? adjectiveAsNoun(word, forms);
  if (known) return known;
  const gender = genderByEnding(word);
  if (!isOther && (isName || (!greek && !gender)))
    return [{ pos: 'proper_noun', lemma: word.replace(/(?<=[b-df-hj-np-rtv-z])s$/, '') }];
  return [{ pos: 'noun', lemma: word, ...(gender && { gender }) }];
}

function listedForms(word: string, isName: boolean, forms: Forms): WordParse[] | undefined {
  // "Timotheus" is no kind of "Heu".
  const found = forms.nouns.get(word) ?? (isName ? undefined : compoundForms(word, forms));
  // "Moses" and "Asien" are in the dictionary too; "Pharisäer" is no name.
  if (isName && !/ern?$/.test(word)) return found?.map((noun) => ({ ...noun, pos: 'proper_noun' }));
  if (adjectiveForms(word.toLowerCase(), forms).length === 0) return found;
  // The dictionary calls the plural of an adjective neuter.
  return found?.map(({ gender, ...noun }) =>
    noun.number === 'plural' || !gender ? noun : { ...noun, gender },
  );
}

/** "die Toten" */
function adjectiveAsNoun(word: string, forms: Forms): WordParse[] | undefined {
  return forms.adjectives
    .get(word.toLowerCase())
    ?.map(({ degree, ...rest }) => ({ ...rest, pos: 'noun', lemma: word }));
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
