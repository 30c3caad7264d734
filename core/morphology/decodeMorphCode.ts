import { isDeponent, readGreekCode } from '../bible/greekCodes';
import { CASES, GENDERS, type Meanings, MOODS, NUMBERS, PERSONS, TENSES, VOICES } from './grammar';

/** "ADV" is missing: it is shown as it stands. */
const PARTS_OF_SPEECH = new Map([
  ['V', 'Verb'],
  ['N', 'Noun'],
  ['A', 'Adjective'],
  ['D', 'Adverb'],
  ['P', 'Pronoun'],
  ['PREP', 'Preposition'],
  ['CONJ', 'Conjunction'],
  ['ART', 'Article'],
  ['PRT', 'Particle'],
  ['INJ', 'Interjection'],
]);

/** "V-PAI-3S" as "Verb, Present, Active, Indicative, 3rd, Singular". */
export function decodeMorphCode(code: string | null | undefined): string {
  if (!code) return '';
  const [first = '', ending] = code.split('-');
  const parsing = readGreekCode(code);
  const { pos } = parsing;
  if (!ending || !['V', 'N', 'A', 'ART'].includes(pos)) return PARTS_OF_SPEECH.get(first) ?? code;

  const person = PERSONS[parsing.person ?? '']?.name.split(' ')[0];
  const number = nameOf(NUMBERS, parsing.number);
  const names =
    pos === 'V'
      ? [
          nameOf(TENSES, parsing.tense),
          isDeponent(parsing) ? 'Deponent' : nameOf(VOICES, parsing.voice),
          nameOf(MOODS, parsing.mood),
          person,
          number,
        ]
      : [nameOf(CASES, parsing.case), number, nameOf(GENDERS, parsing.gender)];
  return [PARTS_OF_SPEECH.get(pos), ...names].filter(Boolean).join(', ');
}

/** A letter without a name stands for itself. */
function nameOf(meanings: Meanings, letter = ''): string {
  return meanings[letter]?.name ?? letter;
}
