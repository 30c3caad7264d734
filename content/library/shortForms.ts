import { books } from '@core/bible/books';

/**
 * The short names that electronic commentaries give the books, the numbered ones without their
 * number. Prose cannot be searched for them: "So", "Am" and "Re" are words too.
 */
const SHORT_NAMES: Record<string, string> = {
  Genesis: 'Ge Gen',
  Exodus: 'Ex Exo Exod',
  Leviticus: 'Le Lev',
  Numbers: 'Nu Num',
  Deuteronomy: 'De Deu',
  Joshua: 'Jos Josh',
  Judges: 'Jud Jdg',
  Ruth: 'Ru Rut',
  Samuel: 'Sa Sam',
  Kings: 'Ki Kg Kgs Kings',
  Chronicles: 'Ch Chr Chron',
  Ezra: 'Ezr',
  Nehemiah: 'Ne Neh',
  Esther: 'Es Est',
  Psalms: 'Ps Psa',
  Proverbs: 'Pr Pro Prov',
  Ecclesiastes: 'Ec Ecc Eccl',
  'Song of Solomon': 'So Sol Son Song',
  Isaiah: 'Is Isa',
  Jeremiah: 'Je Jr Jer',
  Lamentations: 'La Lam',
  Ezekiel: 'Eze',
  Daniel: 'Da Dan',
  Hosea: 'Ho Hos Hoss',
  Joel: 'Joe',
  Amos: 'Am Amo',
  Obadiah: 'Ob Oba',
  Jonah: 'Jon',
  Micah: 'Mi Mic',
  Nahum: 'Na Nah',
  Habakkuk: 'Hab',
  Zephaniah: 'Zep',
  Haggai: 'Hag',
  Zechariah: 'Zec Zac Zech',
  Malachi: 'Mal',
  Matthew: 'Mt Mat',
  Mark: 'Mr Mk Mar',
  Luke: 'Lu Lk Luk Lkke',
  John: 'Joh Jo Jn John',
  Acts: 'Ac Act',
  Romans: 'Ro Rom',
  Corinthians: 'Co Cor',
  Galatians: 'Ga Gal Gall',
  Ephesians: 'Ep Eph',
  Philippians: 'Php Phi',
  Colossians: 'Col',
  Thessalonians: 'Th Thes Thess',
  Timothy: 'Ti Tim Timm',
  Titus: 'Tit',
  Philemon: 'Phm Plm',
  Hebrews: 'He Heb',
  James: 'Jas Jam',
  Peter: 'Pe Pet',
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

const SHORT_REFERENCE = /(?<![\p{L}\d])([123] )?([123]?[A-Z][a-z]{1,4}[123]?)\.? (?=\d+:\d)/gu;

/** Undefined for what is no short form: "Ru" is that of "Ruth". */
export const bookOfShortForm = (form: string) => BOOK_OF_FORM.get(form);

/** "Joh 3:16" becomes "John 3:16", and "Co1 10:2" "1 Corinthians 10:2". */
export function expandShortForms(text: string): string {
  return text.replace(SHORT_REFERENCE, (whole, number = '', form: string) => {
    const numbered = number && BOOK_OF_FORM.get(number.trim() + form);
    if (numbered) return `${numbered} `;
    const name = BOOK_OF_FORM.get(form);
    return name ? `${number}${name.replace('Psalms', 'Psalm')} ` : whole;
  });
}
