/*
 * Turns printed Bible references into words that a voice can say. The text goes through fixed
 * stages: old forms become usual ones, Roman chapters become numbers, RULES words the numeric
 * references, and the remaining short book names are written out last.
 */
import { oneLine } from '@core/text/oneLine';
import { speakBookNames } from './speakBookNames';
import { speakRomanChapters } from './speakRomanChapters';
import { withUsualForms } from './usualForms';

/** As printed (a pattern), and as spoken before the chapter's number. */
const BOOKS: [printed: string, spoken: string][] = [
  ['Matt?\\.', 'Matthew chapter'],
  ['Mk\\.', 'Mark chapter'],
  ['Lk\\.', 'Luke chapter'],
  ['Jn\\.', 'John chapter'],
  ['Acts?', 'Acts chapter'],
  ['Rom\\.', 'Romans chapter'],
  ['1 ?Cor\\.', 'First Corinthians chapter'],
  ['2 ?Cor\\.', 'Second Corinthians chapter'],
  ['Gal\\.', 'Galatians chapter'],
  ['Eph\\.', 'Ephesians chapter'],
  ['Phil\\.', 'Philippians chapter'],
  ['Col\\.', 'Colossians chapter'],
  ['1 ?Thess?\\.', 'First Thessalonians chapter'],
  ['2 ?Thess?\\.', 'Second Thessalonians chapter'],
  ['1 ?Tim\\.', 'First Timothy chapter'],
  ['2 ?Tim\\.', 'Second Timothy chapter'],
  ['Heb\\.', 'Hebrews chapter'],
  ['Rev\\.', 'Revelation chapter'],
  ['Ps\\.', 'Psalm'],
  ['Gen\\.', 'Genesis chapter'],
];

/**
 * Order matters. The books come first because they take their numbers with them, and ranges come
 * before single verses, or "3:16-18" would end as "chapter 3 verse 16-18".
 */
const RULES: [RegExp, string][] = [
  ...BOOKS.map(([printed, spoken]): [RegExp, string] => [
    new RegExp(`\\b${printed}\\s*(\\d+):\\s*(\\d+)`, 'g'),
    `${spoken} $1 verse $2`,
  ]),
  [/(\d+):\s*(\d+)-(\d+)/g, 'chapter $1 verses $2 through $3'],
  [/(\d+):\s*(\d+)/g, 'chapter $1 verse $2'],
  [/\b(?:vv|vss)\.\s+(?=\d)/g, 'verses '],
  // Not "vol. v. p. 3"
  [/\b(?:vs?|ver)\.\s+(?=\d)/g, 'verse '],
  [/\bch\.\s+/g, 'chapter '],
  [/—/g, ', '],
];

/** Spells out Bible references. */
export function formatTextForSpeech(text: string): string {
  const inNumbers = speakRomanChapters(withUsualForms(text));
  const inWords = RULES.reduce((spoken, [found, said]) => spoken.replace(found, said), inNumbers);
  // Book names come after the rules because a short name is also recognised by the "chapter 53"
  // that they put behind it.
  return oneLine(speakBookNames(inWords));
}
