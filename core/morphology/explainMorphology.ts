import { type GreekParsing, readGreekCode } from '../bible/greekCodes';
import { exampleWord } from './gloss';
import {
  CASES,
  GENDERS,
  MOODS,
  NUMBERS,
  PARTS_OF_SPEECH,
  PERSONS,
  TENSES,
  VOICES,
} from './grammar';
import { renderParse } from './renderParse';

export interface MorphElement {
  category: Category;
  /** Its letter in the parsing code. */
  code: string;
  name: string;
  significance?: string;
  example?: string;
}

export interface MorphologyExplanation {
  code: string;
  pos: string;
  posName: string;
  /** In the order of the code. */
  elements: MorphElement[];
  /** A verb's form put into English; empty for other words. */
  fullRendering: string;
}

const CATEGORIES = {
  Tense: { field: 'tense', meanings: TENSES },
  Voice: { field: 'voice', meanings: VOICES },
  Mood: { field: 'mood', meanings: MOODS },
  Person: { field: 'person', meanings: PERSONS },
  Number: { field: 'number', meanings: NUMBERS },
  Case: { field: 'case', meanings: CASES },
  Gender: { field: 'gender', meanings: GENDERS },
} as const;

type Category = keyof typeof CATEGORIES;

/** Explains a code like "V-PAI-3S" to a reader who knows no Greek grammar. */
export function explainMorphology(
  code: string,
  gloss?: string | null,
): MorphologyExplanation | null {
  if (!code) return null;
  const parsing = readGreekCode(code);
  const { pos } = parsing;
  const word = exampleWord(gloss ?? '');
  return {
    code,
    pos,
    posName: partOfSpeechName(pos),
    elements: categoriesOf(pos).flatMap((category) => explain(category, parsing, word) ?? []),
    fullRendering: pos === 'V' ? renderParse(gloss ?? '', parsing) : '',
  };
}

export function partOfSpeechName(pos: string): string {
  return PARTS_OF_SPEECH.get(pos) ?? pos;
}

function categoriesOf(pos: string): Category[] {
  if (pos === 'V') return ['Tense', 'Voice', 'Mood', 'Person', 'Number'];
  return ['N', 'A', 'ART'].includes(pos) ? ['Case', 'Number', 'Gender'] : [];
}

function explain(category: Category, parsing: GreekParsing, word: string): MorphElement | null {
  const { field, meanings } = CATEGORIES[category];
  const code = parsing[field] ?? '';
  const meaning = meanings[code];
  return meaning ? { category, code, ...meaning, example: meaning.example?.(word, parsing) } : null;
}
