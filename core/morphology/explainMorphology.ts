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
import { renderParse, renderParseInEnglish } from './renderParse';
import { type EnglishVerbs, type VerseVerb, verbOfVerse, type WordInVerse } from './verseVerb';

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

/**
 * The same for a word in its verse, whose gloss has a form already: "should perish". A lemma may mean
 * "destroy" in one form and "perish" in another, so it is the verse's own verb that is put into the
 * form, and without one nothing is.
 */
export function explainInVerse(
  word: WordInVerse,
  lemmaGloss: string,
  verbs: EnglishVerbs,
): MorphologyExplanation | null {
  const { m, g } = word;
  const verb = verbOfVerse(word, lemmaGloss, verbs);
  const explanation = explainMorphology(m, verb?.gloss ?? lemmaGloss);
  if (explanation?.pos !== 'V') return explanation;
  if (!verb) return { ...explanation, fullRendering: '' };
  const parsing = readGreekCode(m);
  const voice = verb.isPassive ? 'P' : 'A';
  const inVerse = { ...parsing, voice, tense: tenseInVerse(word.l, parsing.tense, verb) };
  const rendering = renderParseInEnglish(verb.gloss, inVerse) ?? '';
  return {
    ...explanation,
    // "Having turned" is passive in form, but nobody acts on its subject.
    elements: explanation.elements.map((element) =>
      element.category === 'Voice' && element.code === 'P' && !verb.isPassive
        ? { category: element.category, code: element.code, name: element.name }
        : element,
    ),
    // "If we should confess" calls on nobody.
    fullRendering: /\b(we|should|might|may)\b/i.test(g)
      ? rendering.replace('let us', 'we may')
      : rendering,
  };
}

const PRESENT_PERFECT = /^(?:οἶδα|σύνοιδα|ἔοικα|πείθω|θνῄσκω|ἐλπίζω|μιμνῄσκομαι|.*ίστημι)$/;

/**
 * The perfect of some verbs means a present, "we know", and their pluperfect a past: "he knew". That
 * of others is one also where the verse has "I speak" for "I have spoken".
 */
function tenseInVerse(lemma: string, tense: string | undefined, verb: VerseVerb) {
  if (tense === 'Y' && verb.tense) return 'A';
  const isPresent = tense === 'X' && !verb.isPassive && PRESENT_PERFECT.test(lemma);
  return isPresent ? (verb.tense ?? tense) : tense;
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
