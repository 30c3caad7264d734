import { books, findBook } from '../bible/books';
import { nearestWord } from './nearestWord';

/** How people type the books, beside their full names. */
const ALIASES: Record<string, string> = {
  Genesis: 'gen, ge, gn',
  Exodus: 'exod, exo, ex',
  Leviticus: 'lev, le, lv',
  Numbers: 'num, nu, nm, nb',
  Deuteronomy: 'deut, dt, de',
  Joshua: 'josh, jos, jsh',
  Judges: 'judg, jdg, jg, jdgs, jgs',
  Ruth: 'rut, rth, ru',
  '1 Samuel':
    '1 sam, 1 s, 1sam, 1 sm, 1 sa, 1sa, 1samuel, i samuel, i sam, 1st samuel, first samuel',
  '2 Samuel':
    '2 sam, 2 s, 2sam, 2 sm, 2 sa, 2sa, 2samuel, ii samuel, ii sam, 2nd samuel, second samuel',
  '1 Kings': '1 kgs, 1 k, 1kgs, 1 ki, 1ki, 1kings, i kings, i kgs, 1st kings',
  '2 Kings': '2 kgs, 2 k, 2kgs, 2 ki, 2ki, 2kings, ii kings, ii kgs, 2nd kings',
  '1 Chronicles': '1 chr, 1chr, 1 ch, 1ch, 1chron, 1 chron, i chronicles, 1st chronicles',
  '2 Chronicles': '2 chr, 2chr, 2 ch, 2ch, 2chron, 2 chron, ii chronicles, 2nd chronicles',
  Ezra: 'ezr, ez',
  Nehemiah: 'neh, ne',
  Esther: 'esth, est, es',
  Job: 'jb',
  Psalms: 'ps, psa, psalm, pss, psm',
  Proverbs: 'prov, prv, pro, pr',
  Ecclesiastes: 'eccl, ec, ecc, qoh, qoheleth, eccles',
  'Song of Solomon': 'song, sos, so, cant, canticles, song of songs, song of sol, songs, sng, sg',
  Isaiah: 'isa, is',
  Jeremiah: 'jer, je, jr',
  Lamentations: 'lam, la',
  Ezekiel: 'ezek, eze, ezk, ezech',
  Daniel: 'dan, da, dn',
  Hosea: 'hos, ho',
  Joel: 'joe, jl',
  Amos: 'am',
  Obadiah: 'obad, ob',
  Jonah: 'jon, jnh',
  Micah: 'mic, mc',
  Nahum: 'nah, na, nam',
  Habakkuk: 'hab, hb, hbk, habakuk, habbakuk',
  Zephaniah: 'zeph, zep, zph, zp',
  Haggai: 'hag, hg',
  Zechariah: 'zech, zec, zc, zachariah',
  Malachi: 'mal, ml',
  Matthew: 'matt, mt, mtt, mat, mathew, matthhew',
  Mark: 'mk, mar, mrk, mr',
  Luke: 'lk, luk, lu',
  John: 'jn, jhn, joh, jno',
  Acts: 'act, ac, acts of the apostles',
  Romans: 'rom, rm, ro',
  '1 Corinthians':
    '1 cor, 1cor, 1 co, 1co, 1corinthians, i corinthians, 1st corinthians, first corinthians',
  '2 Corinthians':
    '2 cor, 2cor, 2 co, 2co, 2corinthians, ii corinthians, 2nd corinthians, second corinthians',
  Galatians: 'gal, ga',
  Ephesians: 'eph, ephes, ep',
  Philippians: 'phil, php, phl, phlp, philipians, phillipians, phillippians',
  Colossians: 'col, cl',
  '1 Thessalonians':
    '1 thess, 1thess, 1 th, 1th, 1thes, 1 thes, i thessalonians, 1st thessalonians',
  '2 Thessalonians':
    '2 thess, 2thess, 2 th, 2th, 2thes, 2 thes, ii thessalonians, 2nd thessalonians',
  '1 Timothy': '1 tim, 1tim, 1 tm, 1 ti, 1ti, 1timothy, i timothy, 1st timothy',
  '2 Timothy': '2 tim, 2tim, 2 tm, 2 ti, 2ti, 2timothy, ii timothy, 2nd timothy',
  Titus: 'tit, ti',
  Philemon: 'phlm, phm, phile',
  Hebrews: 'heb, he',
  James: 'jas, jm, jms, jam',
  '1 Peter': '1 pet, 1pet, 1 pe, 1pe, 1ptr, 1 ptr, i peter, 1st peter',
  '2 Peter': '2 pet, 2pet, 2 pe, 2pe, 2ptr, 2 ptr, ii peter, 2nd peter',
  '1 John': '1 jn, 1 jno, 1jn, 1 joh, 1 jhn, 1john, i john, 1st john, first john',
  '2 John': '2 jn, 2 jno, 2jn, 2 joh, 2 jhn, 2john, ii john, 2nd john, second john',
  '3 John': '3 jn, 3 jno, 3jn, 3 joh, 3 jhn, 3john, iii john, 3rd john, third john',
  Jude: 'jud, jd',
  Revelation: 'rev, rv, re, apoc, apocalypse, revelations, revelation of john',
};

/** These also stand for a longer book: "Hb 4:12" is in no chapter of Habakkuk. */
const LONGER_BOOK = new Map([
  ['hb', 'Hebrews'],
  ['jud', 'Judges'],
  ['ez', 'Ezekiel'],
]);

/** In other languages they are spelled more like another book. */
const FOREIGN = new Map([
  ...['juan', 'jean', 'joao', 'joão', 'johannes'].map((name): [string, string] => [name, 'John']),
  ['judas', 'Jude'],
]);

/**
 * The slips that many make, so that they are known in a sentence too. No beginning of these is a
 * name.
 */
const MISSPELT: Record<string, string> = {
  Genesis: 'genisis, gensis',
  Deuteronomy: 'deutoronomy, duteronomy',
  Nehemiah: 'nehimiah, nehemia',
  Psalms: 'pslam, pslams, psalam, psalams, salm, salms, plasm, pslm',
  Proverbs: 'provebs, provers',
  Ecclesiastes: 'ecclesiasties, ecclesiates, eclesiastes',
  'Song of Solomon': 'song of soloman',
  Isaiah: 'isiah, isaih, issiah, isaia',
  Jeremiah: 'jerimiah, jeramiah, jeremia',
  Ezekiel: 'ezekial, ezekeil',
  Malachi: 'malichi, malachai',
  '1 Corinthians': '1 corinthans, 1 corinthains, 1 corintians',
  '2 Corinthians': '2 corinthans, 2 corinthains, 2 corintians',
  Galatians: 'galations, galation',
  Ephesians: 'ephesions, ephisians, ephesian',
  Colossians: 'colosians, collosians, collossians',
  Revelation: 'revelaton, revalation, revalations',
};

/** Books that the program does not have, and which are no slips for others. */
export const OTHER_BOOKS = 'Ecclesiasticus|Sirach|Tobit|Judith|Baruch|Maccabees|Esdras|Enoch';
export const OTHER_BOOK = new RegExp(`^(?:\\d )?(?:${OTHER_BOOKS})$`, 'i');

export const SAINT = String.raw`(?:st?\.?|saint)\s+`;
/** "The first epistle of Paul to the Corinthians", "1 St. John", behind its number */
export const TITLED = String.raw`(?:${SAINT}|(?:(?:general|catholic)\s+)?(?:epistle|letter|book)\s+(?:(?:general\s+)?of\s+(?:${SAINT})?(?:paul\s+(?:the\s+apostle\s+)?to\s+)?|to\s+)(?:the\s+)?)`;
/** As the Bible's own title pages have them, these end in another book's name. */
export const LONG_TITLES = String.raw`(?:revelation|apocalypse)\s+(?:of|to)\s+(?:${SAINT})?john(?:\s+the\s+divine)?|lamentations\s+of\s+jeremiah|(?:epistle|letter)\s+of\s+(?:${SAINT})?john`;
const LONG_TITLE = new RegExp(`^(?:${LONG_TITLES})$`, 'i');
const AFTER_NUMBER = new RegExp(`(?<=^\\d )${TITLED}`);

/** "The epistle of St. John" is the first: the others have no chapters. */
export function withoutLongTitle(name: string): string {
  const [first = ''] = LONG_TITLE.test(name) ? name.split(/\s/) : [name];
  return /^(?:epistle|letter)$/i.test(first) ? '1 John' : first;
}

/** How people write the number of a book. */
const ORDINALS = [
  /^(?:(?:i|1st|first) |1 ?)(?=[a-z])/,
  /^(?:(?:ii|2nd|second) |2 ?)(?=[a-z])/,
  /^(?:(?:iii|3rd|third) |3 ?)(?=[a-z])/,
];

/** From a plain spelling to the book's name. */
const bookBySpelling = new Map(
  books.flatMap(({ name }) =>
    [name, ...(ALIASES[name]?.split(', ') ?? [])].map((form) => [plainSpelling(form), name]),
  ),
);
const bookByMisspelling = new Map(
  Object.entries(MISSPELT).flatMap(([name, forms]) =>
    forms.split(', ').map((form) => [form, name] as const),
  ),
);

/** How people shorten a book's name, without its number: "Jdg", "Pr". */
export function shortNamesOf(book: string): string[] {
  const aliases = ALIASES[book]?.split(', ') ?? [];
  const names = /^\d/.test(book)
    ? aliases.filter((form) => /^\d [a-z]+$/.test(form)).map((form) => form.slice(2))
    : aliases;
  return names
    .filter((form) => form.length > 1 && !LONGER_BOOK.has(form))
    .map((form) => form.replace(/\b(?!of\b)[a-z]/g, (letter) => letter.toUpperCase()));
}

/** The full name for any usual spelling, or for a beginning that only one book has. */
export function normalizeBookName(text: string | null | undefined): string | null {
  return bookSpelled(text) ?? bookByBeginning(plainSpelling(text));
}

/** The book that a name means before the number of a chapter, also where it is mistyped. */
export function bookWithChapter(text: string, chapter: number): string | null {
  const spelling = plainSpelling(text);
  const name = normalizeBookName(text) ?? FOREIGN.get(spelling) ?? nearestBookName(text);
  const longer = LONGER_BOOK.get(spelling);
  return longer && chapter > (findBook(name)?.chapters ?? 0) ? longer : name;
}

/** As `normalizeBookName`, but not for a beginning: "reveal" and "roman" are words. */
export function bookSpelled(text: string | null | undefined): string | null {
  const spelling = plainSpelling(text);
  return bookBySpelling.get(spelling) ?? bookByMisspelling.get(spelling) ?? null;
}

/** The book whose full name was mistyped: "Galations". */
function nearestBookName(text: string): string | null {
  const typed = plainSpelling(text);
  if (OTHER_BOOK.test(typed)) return null;
  const [, number = '', word = ''] = /^(\d )?(.*)$/.exec(typed) ?? [];
  const names = books.map(({ name }) => name).filter((name) => name.startsWith(number));
  const nearest = nearestWord(
    word,
    names.map((name) => name.slice(number.length).toLowerCase()),
  );
  return nearest && normalizeBookName(number + nearest.word);
}

/** In small letters, with a digit for the number of the book: "2 tim". */
function plainSpelling(text: string | null | undefined): string {
  const written = (text ?? '').toLowerCase().replaceAll('.', ' ').replace(/\s+/g, ' ').trim();
  const typed = withoutLongTitle(written).toLowerCase();
  const number = ORDINALS.findIndex((ordinal) => ordinal.test(typed)) + 1;
  return number
    ? typed.replace(ORDINALS[number - 1] ?? '', `${number} `).replace(AFTER_NUMBER, '')
    : typed;
}

function bookByBeginning(typed: string): string | null {
  if (!/^(\d )?[a-z]{2,}$/.test(typed)) return null;
  const found = [...bookBySpelling].filter(([spelling]) => spelling.startsWith(typed));
  const [name, ...others] = new Set(found.map(([, book]) => book));
  return name && others.length === 0 ? name : null;
}
