import { LONG_TITLES, shortNamesOf, TITLED, withoutLongTitle } from '../../search/bookAliases';
import { ordinalNumber } from '../../search/spellNumbers';
import { books } from '../books';
import { isEnglishWord } from './englishWords';
import { parseRomanNumeral } from './romanNumerals';

/**
 * How prose shortens the books, the numbered ones without their number. A form written here with a
 * dot is also a word or an initial: it counts only with its capital and its dot.
 */
const ABBREVIATIONS: Record<string, string> = {
  Genesis: 'Gen Gn.',
  Exodus: 'Ex Exod Exo',
  Leviticus: 'Lev Levit',
  Numbers: 'Num Nu. Numb.',
  Deuteronomy: 'Deut Deu Dt.',
  Joshua: 'Josh Jos.',
  Judges: 'Judg',
  Samuel: 'Sam Sa. S.',
  Kings: 'Kgs Ki. K.',
  Chronicles: 'Chron Chr. Ch.',
  Ezra: 'Ezr.',
  Nehemiah: 'Neh Nehem',
  Esther: 'Est. Esth',
  Psalms: 'Psalm Ps Psa Psal Pss',
  Proverbs: 'Prov Pro.',
  Ecclesiastes: 'Eccl Eccles Ecc',
  'Song of Solomon': 'Cant.',
  Isaiah: 'Isa Is. Isai',
  Jeremiah: 'Jer Jerem',
  Lamentations: 'Lam',
  Ezekiel: 'Ezek Eze Ezk Ezech',
  Daniel: 'Dan',
  Hosea: 'Hos',
  Obadiah: 'Obad',
  Micah: 'Mic',
  Nahum: 'Nah',
  Habakkuk: 'Hab',
  Zephaniah: 'Zeph',
  Haggai: 'Hag Hagg',
  Zechariah: 'Zech Zec',
  Malachi: 'Mal',
  Matthew: 'Matt Matth Mt Mat. Mtt.',
  Mark: 'Mk',
  Luke: 'Lk Lu',
  John: 'Jno Jn Jo.',
  Acts: 'Ac.',
  Romans: 'Rom Ro',
  Corinthians: 'Cor Co',
  Galatians: 'Gal',
  Ephesians: 'Eph Ephes',
  Philippians: 'Phil Ph.',
  Colossians: 'Col',
  Thessalonians: 'Thess Thes Th.',
  Timothy: 'Tim',
  Titus: 'Tit',
  Philemon: 'Philem Phm Phlm',
  Hebrews: 'Heb',
  James: 'Jas Jam',
  Peter: 'Pet Pt.',
  Revelation: 'Rev Apoc.',
};

/** The book's name without its number, by spelling. */
const names = new Map<string, string>();
const strictSpellings = new Set<string>();
/** What the search takes for a book is one in a text only before a verse: "Mar. 12, 1835" is a day. */
const spellingsBeforeVerse = new Set<string>();
const plainForms = new Set<string>();
const numberedForms = new Set<string>();

for (const book of books) {
  const name = book.name.replace(/^\d /, '');
  for (const form of [name, ...(ABBREVIATIONS[name]?.split(' ') ?? [])]) {
    const spelling = spellingOf(form);
    names.set(spelling, name);
    if (form.endsWith('.')) strictSpellings.add(spelling);
    (name === book.name ? plainForms : numberedForms).add(form.replace('.', ''));
  }
  for (const form of shortNamesOf(book.name)) {
    const spelling = spellingOf(form);
    // "Joh." is the Gospel and the epistles, but "Ti." only Timothy.
    const isTaken = names.has(spelling) && !spellingsBeforeVerse.has(spelling);
    if (isTaken || (names.get(spelling) ?? name) !== name) continue;
    names.set(spelling, name);
    spellingsBeforeVerse.add(spelling);
    (name === book.name ? plainForms : numberedForms).add(form);
  }
}
// Without a number it is Joel, Job or Joshua as often as John.
plainForms.delete('Jo');

const oneOf = (forms: Iterable<string>) => [...forms].join('|').replaceAll(' ', '\\s*');

/** At the beginning of a line, "I. John 3:16" is the first point of an outline. */
const IS_POINT = String.raw`(?<=(?:^|\n)[^A-Za-z\n]*)(?=I\.\s+J(?:oh)?no?\s\d+:\d)`;
/** "II. Cor. v. 17", but not "Part II. Ch. i." */
const LONG_NUMBERED_FORMS = [...numberedForms].filter((form) => form.length > 2);
const NUMBER_WITH_DOT = String.raw`(?<!\b(?:Part|Book|Chap\.|Chapter|Sermon|Lecture|Section|Vol\.)\s+)(?!${IS_POINT})\bI{1,3}\.\s+`;
/** "First John", "2nd Kings", but not "at first John 3 puzzled me". */
export const BOOK_ORDINAL = String.raw`(?<!\b(?:at|then)\s)\b(?:first|1st|second|2n?d|third|3r?d)`;
/** "1 S. John", but not "is John" */
const AFTER_NUMBER = String.raw`(?:(?<!\w)${TITLED})?`;
export const NUMBERED_BOOK = String.raw`(?:(?:\b(?:[123]|I{1,3})|\[[123]\])\s*${AFTER_NUMBER}(?:${oneOf(numberedForms)})|(?:${NUMBER_WITH_DOT}|${BOOK_ORDINAL}\s+)${AFTER_NUMBER}(?:${oneOf(LONG_NUMBERED_FORMS)}))`;
/** Plain names come first, or "Isa" would be read as I Sa. */
export const BOOK_NAME_FORMS = String.raw`\b(?:${LONG_TITLES}|${oneOf(plainForms)})|${NUMBERED_BOOK}`;

const NUMBER = new RegExp(
  String.raw`^(?:\[?(\d)(?:\]|(?:st|[nr]?d)\s)?|(i{1,3})[.\s]|(first|second|third)\s)\s*${AFTER_NUMBER}`,
  'i',
);

/** The full name that a form stands for; a form that stands for none comes back as it is. */
export function resolveRefBookName(form: string): string {
  const title = withoutLongTitle(form);
  const [prefix = '', digit, roman = '', word = ''] = NUMBER.exec(title) ?? [];
  const name = names.get(spellingOf(title.slice(prefix.length)));
  if (!name) return form;
  const number = digit ?? (ordinalNumber(word.toLowerCase()) || parseRomanNumeral(roman));
  return number ? `${number} ${name}` : name;
}

/** "Is. 53" is Isaiah, "is 53" is English. "Exod 20:1" is a book without its dot. */
export function readsAsBook(
  form: string,
  nextCharacter: string,
  hasVerse = false,
  isAlone = false,
): boolean {
  const rest = form.replace(NUMBER, '');
  const spelling = spellingOf(rest);
  // "Ac 2:38" can be no word, but "Is 53:5" may begin a question.
  const isCertain =
    hasVerse &&
    (spelling.length > 2 || (spelling.length === 2 && (isAlone || !isEnglishWord(rest, false))));
  if (spellingsBeforeVerse.has(spelling))
    return /^song of/i.test(rest) || (isCertain && /^[A-Z]/.test(rest));
  if (!strictSpellings.has(spelling)) return true;
  return /^[A-Z]/.test(rest) && (isCertain || nextCharacter === '.');
}

const AT_END = new RegExp(
  String.raw`(?<name>${BOOK_NAME_FORMS})(?<mark>[.,]*)\s*(?:—\s*)?\(?(?:(?:from|to)\s+)?(?:ch(?:ap(?:ter)?)?s?\.?\s+)?$`,
);

/** The book that a text names last, right before a number: "says Nahum (chap. ", "from Romans to ch. " */
export function bookNamedAtEnd(text: string): string | undefined {
  const { name, mark = '' } = AT_END.exec(text)?.groups ?? {};
  return name && readsAsBook(name, mark.charAt(0), true) ? resolveRefBookName(name) : undefined;
}

export function isFullBookName(form: string): boolean {
  const name = spellingOf(form.replace(NUMBER, ''));
  return name === 'psalm' || spellingOf(names.get(name) ?? '') === name;
}

function spellingOf(form: string): string {
  return withoutLongTitle(form).toLowerCase().replace(/[\s.]/g, '');
}
