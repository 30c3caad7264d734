import type { SourceWord } from './oshbText';

/** The gloss of a word's stem. A participle is a verb, "keep me", or a noun, "my keeper". */
export interface StemGloss {
  text: string;
  isNoun?: boolean;
}

const PREFIXES: Record<string, string> = {
  b: 'in',
  c: 'and',
  d: 'the',
  i: '(question)',
  k: 'like',
  l: 'to',
  m: 'from',
  s: 'that',
};

/** By person, gender and number: the pronoun before a noun, and after any other word. */
const SUFFIXES: Record<string, [owner: string, object: string]> = {
  '1s': ['my', 'me'],
  '1p': ['our', 'us'],
  '2': ['your', 'you'],
  '3ms': ['his', 'him'],
  '3fs': ['her', 'her'],
  '3p': ['their', 'them'],
};

/** The codes of a word's morphemes, without the letter of its language. */
function codesOf({ word }: SourceWord): string[] {
  return word.m.slice(1).split('/');
}

/** The code of the morpheme that bears the Strong's number: "Ncmsa", "Vqp3ms". */
export function stemCode(source: SourceWord): string {
  return codesOf(source)[source.prefixes.length] ?? '';
}

/** Sets a stem's gloss among those of its prefixes and its suffix: "and in his name". */
export function withAffixes(source: SourceWord, { text: stem, isNoun }: StemGloss): string {
  const codes = codesOf(source);
  const before = source.prefixes.map((letter, index) => {
    // A preposition swallows the article that follows it.
    return (PREFIXES[letter] ?? '') + (codes[index] === 'Rd' ? ' the' : '');
  });
  // The Aramaic article is an ending.
  if (codes.slice(source.prefixes.length + 1).includes('Td')) before.push('the');
  const [owner = '', object = ''] = pronouns(codes.find((code) => code.startsWith('Sp'))) ?? [];
  if (stem === 'all' && object) return [...before, 'all of', object].join(' ');
  const isOwned = isNoun || /^(N|A|V.[cs])/.test(stemCode(source));
  const words = isOwned ? [...before, owner, stem] : [...before, stem, object];
  return words.filter((part) => part !== '').join(' ');
}

function pronouns(suffix: string | undefined): [string, string] | undefined {
  const [person = '', gender, number] = suffix?.slice(2) ?? '';
  return SUFFIXES[person] ?? SUFFIXES[person + number] ?? SUFFIXES[person + gender + number];
}
