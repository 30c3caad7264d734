import { books } from '@core/bible/books';
import { bookSpelled } from '@core/search/bookAliases';

/**
 * What may be typed for a book inside a link, the numbered ones without their number. Fewer than
 * prose knows, and others: each of these is a title that a link can no longer give to a note.
 */
const ABBREVIATIONS: Record<string, string> = {
  Genesis: 'gen',
  Exodus: 'ex exo',
  Leviticus: 'lev',
  Numbers: 'num',
  Deuteronomy: 'deut dt',
  Joshua: 'josh',
  Judges: 'jdg judg',
  Ruth: 'ru rut',
  Samuel: 'sam',
  Kings: 'kg kgs',
  Chronicles: 'chr',
  Nehemiah: 'neh',
  Esther: 'est',
  Psalms: 'ps psa psalm',
  Proverbs: 'prov pr',
  Ecclesiastes: 'eccl ecc qoh',
  'Song of Solomon': 'song sos sng',
  Isaiah: 'isa is',
  Jeremiah: 'jer',
  Lamentations: 'lam',
  Ezekiel: 'ezek ezk',
  Daniel: 'dan dn',
  Hosea: 'hos',
  Joel: 'jl',
  Amos: 'am amo',
  Obadiah: 'obad obd',
  Jonah: 'jon',
  Micah: 'mic',
  Nahum: 'nah',
  Habakkuk: 'hab',
  Zephaniah: 'zeph zep',
  Haggai: 'hag',
  Zechariah: 'zech zec',
  Malachi: 'mal',
  Matthew: 'matt mt',
  Mark: 'mk mrk',
  Luke: 'lk luk',
  John: 'jn jhn',
  Romans: 'rom ro',
  Corinthians: 'cor',
  Galatians: 'gal',
  Ephesians: 'eph',
  Philippians: 'phil php',
  Colossians: 'col',
  Thessalonians: 'thess th',
  Timothy: 'tim',
  Titus: 'tit',
  Philemon: 'phlm phm',
  Hebrews: 'heb',
  James: 'jas jam jms',
  Peter: 'pet pe',
  Jude: 'jud',
  Revelation: 'rev rv',
};

export const NOTE_BOOK_NAMES: readonly string[] = books.map(({ name }) => name);

/** In lower case. Those of numbered books stand with and without a blank after the digit. */
export const NOTE_BOOK_ABBREVIATIONS: Readonly<Record<string, string>> = Object.fromEntries(
  NOTE_BOOK_NAMES.flatMap((name) => {
    const [, number = '', rest = ''] = /^(\d?) ?(.*)/.exec(name) ?? [];
    return (ABBREVIATIONS[rest]?.split(' ') ?? []).flatMap((short) => [
      [number + short, name],
      [`${number} ${short}`.trim(), name],
    ]);
  }),
);

const closedUp = (text: string) => text.replace(/\s/g, '');

const names = new Map([
  ...NOTE_BOOK_NAMES.map((name) => [closedUp(name.toLowerCase()), name] as const),
  ...Object.entries(NOTE_BOOK_ABBREVIATIONS),
]);

export function resolveNoteBookName(text: string): string | null {
  const typed = text.toLowerCase().replaceAll('.', '').trim();
  const withDigit = (numeral: RegExp) => closedUp(typed.replace(numeral, (it) => `${it.length}`));
  // A numeral that touches the name comes second, or "isa" would be I Sa.
  const name = names.get(withDigit(/^i{1,3}(?=\s)/)) ?? names.get(withDigit(/^i{1,3}/));
  // "Song of Songs" and "First John", but a single word may be a note's title.
  return name ?? (/\S\s+\S/.test(typed) ? bookSpelled(typed) : null);
}
