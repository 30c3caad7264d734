import { books } from '@core/bible/books';

/**
 * The short names that electronic commentaries give the books, the numbered ones without their
 * number. Prose cannot be searched for them: "So", "Am" and "Re" are words too.
 */
const SHORT_NAMES: Record<string, string> = {
  Genesis: 'Ge Gen',
  Exodus: 'Ex Exo',
  Leviticus: 'Le Lev',
  Numbers: 'Nu Num',
  Deuteronomy: 'De Deu',
  Joshua: 'Jos',
  Judges: 'Jud Jdg',
  Ruth: 'Ru Rut',
  Samuel: 'Sa',
  Kings: 'Ki Kg',
  Chronicles: 'Ch',
  Ezra: 'Ezr',
  Nehemiah: 'Ne Neh',
  Esther: 'Es Est',
  Psalms: 'Ps Psa',
  Proverbs: 'Pr Pro',
  Ecclesiastes: 'Ec Ecc',
  'Song of Solomon': 'So Sol Son',
  Isaiah: 'Is Isa',
  Jeremiah: 'Je Jer',
  Lamentations: 'La Lam',
  Ezekiel: 'Eze',
  Daniel: 'Da Dan',
  Hosea: 'Ho Hos',
  Joel: 'Joe',
  Amos: 'Am Amo',
  Obadiah: 'Ob Oba',
  Jonah: 'Jon',
  Micah: 'Mi Mic',
  Nahum: 'Na Nah',
  Habakkuk: 'Hab',
  Zephaniah: 'Zep',
  Haggai: 'Hag',
  Zechariah: 'Zec Zac',
  Malachi: 'Mal',
  Matthew: 'Mt Mat',
  Mark: 'Mr Mk Mar',
  Luke: 'Lu Luk',
  John: 'Joh Jo Jn',
  Acts: 'Ac Act',
  Romans: 'Ro Rom',
  Corinthians: 'Co',
  Galatians: 'Ga Gal',
  Ephesians: 'Eph',
  Philippians: 'Php Phi',
  Colossians: 'Col',
  Thessalonians: 'Th',
  Timothy: 'Ti',
  Titus: 'Tit',
  Philemon: 'Phm Plm',
  Hebrews: 'Heb',
  James: 'Jas Jam',
  Peter: 'Pe',
  Jude: 'Jde',
  Revelation: 'Re Rev',
};

/** The number of a book stands before its short name or after it: "1Co", "Co1". */
const BOOK_OF_FORM = new Map(
  books.flatMap(({ name }) => {
    const [, number = '', plain = ''] = /^(?:(\d) )?(.*)/.exec(name) ?? [];
    const forms = SHORT_NAMES[plain]?.split(' ') ?? [];
    return forms.flatMap((form) => [
      [number + form, name] as const,
      [form + number, name] as const,
    ]);
  }),
);

const SHORT_REFERENCE = /(?<![\p{L}\d]|\b[123] )([123]?[A-Z][a-z]{1,2}[123]?) (?=\d+:\d)/gu;

/** "Joh 3:16" becomes "John 3:16", and "Co1 10:2" "1 Corinthians 10:2". */
export function expandShortForms(text: string): string {
  return text.replace(SHORT_REFERENCE, (whole, form: string) => {
    const name = BOOK_OF_FORM.get(form);
    return name ? `${name} ` : whole;
  });
}
