export type Language = 'greek' | 'hebrew';

/** A word of any screen, under any of the usual field names; or its lemma or Strong's number. */
type AnyWord = object | string | null | undefined;

export interface WordKey {
  lang: Language | null;
  strongs: string | null;
  lemma: string;
}

const STRONGS = /^\s*([HG])?\s*0*(\d+)\s*[a-z]?\s*$/i;
const HEBREW_CORPUS =
  /^(oshb|wlc|bhs|macula[-_ ]?hebrew|hebrew[-_ ]?ot|ot|hebrew|he|heb|hbo|aramaic|arc)$/i;
const GREEK_CORPUS =
  /^(sblgnt|macula[-_ ]?greek|greek[-_ ]?nt|nt|lxx|septuagint|greek|el|grc|gr)$/i;

const NUMBER_FIELDS = ['strongs', 'strong', 'num', 's'];
const LEMMA_FIELDS = ['lemma', 'l', 'headword', 'hebrew', 'greek'];

/** Null when the text has letters of both scripts, or of neither. */
export function detectScriptLanguage(text: string): Language | null {
  const hebrew = /[\u0590-\u05ff\ufb1d-\ufb4f]/.test(text);
  const greek = /[\u0370-\u03ff\u1f00-\u1fff]/.test(text);
  if (hebrew === greek) return null;
  return hebrew ? 'hebrew' : 'greek';
}

export function wordLanguage(word: AnyWord): Language | null {
  return (
    prefixLanguage(firstField(word, NUMBER_FIELDS)) ??
    detectScriptLanguage(firstField(word, LEMMA_FIELDS)) ??
    detectScriptLanguage(firstField(word, ['t', 'form', 'word'])) ??
    corpusLanguage(firstField(word, ['source', 'text', 'corpus'])) ??
    corpusLanguage(firstField(word, ['lang']))
  );
}

/** Brings the Strong's number into the form of the content files: "H0430a" gives "H430". */
export function normalizeWordKey(word: AnyWord): WordKey {
  const lang = wordLanguage(word);
  const raw = firstField(word, NUMBER_FIELDS);
  const digits = raw.match(STRONGS)?.[2];
  const strongs = digits && lang ? `${lang === 'greek' ? 'G' : 'H'}${digits}` : raw.trim() || null;
  return { lang, strongs, lemma: firstField(word, LEMMA_FIELDS) };
}

/** A Strong's number in a form that can be compared ("g0025" gives "G25"), or the empty text. */
export function strongsKey(text: string | null | undefined): string {
  const [, letter, digits] = text?.trim().match(/^([GH])0*(\d+)/i) ?? [];
  return letter ? letter.toUpperCase() + digits : '';
}

/** As the Greek lexicons' files number their words: "G26" gives "G0026". */
export function withFourDigits(strongs: string): string {
  return strongs.replace(/\d+/, (digits) => digits.padStart(4, '0'));
}

/**
 * "g0846" gives "G846". Null for all that is no plain number of a Greek word, also for one with a
 * letter behind it, which names another word.
 */
export function normalizeGreekStrongs(text: string | null | undefined): string | null {
  const digits = text?.match(/^G0*(\d+)$/i)?.[1];
  return digits ? `G${digits}` : null;
}

function firstField(word: AnyWord, names: string[]): string {
  const record =
    typeof word === 'string' ? { [STRONGS.test(word) ? 'strongs' : 'lemma']: word } : word;
  const values = names.map((name) => (record as Record<string, unknown> | null)?.[name]);
  return String(values.find(Boolean) ?? '');
}

function prefixLanguage(number: string): Language | null {
  const prefix = number.match(STRONGS)?.[1]?.toUpperCase();
  if (!prefix) return null;
  return prefix === 'H' ? 'hebrew' : 'greek';
}

function corpusLanguage(name: string): Language | null {
  if (HEBREW_CORPUS.test(name.trim())) return 'hebrew';
  return GREEK_CORPUS.test(name.trim()) ? 'greek' : null;
}
