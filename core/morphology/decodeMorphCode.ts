/*
 * Spells out a Greek parsing code as a list of names, taking the letters from readGreekCode and
 * their names from the grammar tables.
 */
import { isDeponent, readGreekCode } from '../bible/greekCodes';
import {
  CASES,
  GENDERS,
  type Meanings,
  MOODS,
  NUMBERS,
  PARTS_OF_SPEECH,
  PERSONS,
  TENSES,
  VOICES,
} from './grammar';

/** Codes that are shown as they stand. */
const UNNAMED = ['ADV', 'R'];

/** "V-PAI-3S" as "Verb, Present, Active, Indicative, 3rd, Singular". */
export function decodeMorphCode(code: string | null | undefined): string {
  if (!code) return '';
  const [first = '', ending] = code.split('-');
  const parsing = readGreekCode(code);
  const { pos } = parsing;
  if (UNNAMED.includes(first)) return code;
  // Only these four kinds have their endings spelled out; "P-NSM" is just "Pronoun".
  if (!ending || !['V', 'N', 'A', 'ART'].includes(pos)) return PARTS_OF_SPEECH.get(first) ?? code;

  // Keeps the ordinal alone: "3rd", without the word that follows it in the name.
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
  // Features that the code lacks are empty and drop out, so "V-AAN" has no person or number.
  return [PARTS_OF_SPEECH.get(pos), ...names].filter(Boolean).join(', ');
}

/** A letter without a name stands for itself. */
function nameOf(meanings: Meanings, letter = ''): string {
  return meanings[letter]?.name ?? letter;
}
