/** A lexicon's abbreviations with the books they stand for, the numbered ones without number. */
export type Abbreviations = ReadonlyMap<string, string>;

/** Reads "Ge Genesis, Ca Song of Solomon" as a lexicon's front matter would print it. */
function table(printed: string): Abbreviations {
  const rows = printed.matchAll(/(?<short>(?:\d )?\S+) (?<book>[^,]+),?\s*/g);
  return new Map([...rows].map(([, short = '', book = '']) => [short, book]));
}

/** The Septuagint counts these so differently that no reference to them can be trusted. */
export const SEPTUAGINT_NUMBERED = table(
  'Ps Psalms, Je Jeremiah, Ki Kingdoms, Es Esther / Esdras, Da Daniel',
);

/** What both Greek lexicons write alike. */
const SEPTUAGINT = `Ge Genesis, Ex Exodus, Le Leviticus, Nu Numbers, De Deuteronomy, Ru Ruth,
  Ch Chronicles, Ne Nehemiah, Jb Job, Pr Proverbs, Ec Ecclesiastes, Ca Song of Solomon, Is Isaiah,
  La Lamentations, Ez Ezekiel, Ho Hosea, Jl Joel, Am Amos, Ob Obadiah, Mi Micah, Na Nahum,
  Hb Habakkuk, Ze Zephaniah, Hg Haggai, Za Zechariah, Ma Malachi`;

export const ABBOTT_SMITH = table(`${SEPTUAGINT}, Jos Joshua, Jg Judges, Jh Jonah,
  Mt Matthew, Mk Mark, Lk Luke, Jo John, Ac Acts, Ro Romans, Co Corinthians, Ga Galatians,
  Eph Ephesians, Phl Philippians, Col Colossians, Th Thessalonians, Ti Timothy, Tit Titus,
  Phm Philemon, He Hebrews, Ja James, Pe Peter, Ju Jude, Re Revelation`);

export const LSJ_OLD_TESTAMENT = table(`${SEPTUAGINT}, Jo Joshua, Jd Judges, Jn Jonah`);

export const LSJ_NEW_TESTAMENT = table(`Ev.Matt Matthew, Ev.Marc Mark, Ev.Luc Luke, Ev.Jo John,
  Act.Ap Acts, Ep.Rom Romans, Ep.Cor Corinthians, Ep.Gal Galatians, Ep.Eph Ephesians,
  Ep.Phil Philippians, Ep.Col Colossians, Ep.Thess Thessalonians, Ep.Th Thessalonians,
  Ep.Ti Timothy, Ep.Tim Timothy, Ep.Tit Titus, Ep.Philem Philemon, Ep.Hebr Hebrews, Ep.Heb Hebrews,
  Ep.Jac James, Ep.Pet Peter, Ep.Petr Peter, Ep.Jo John, Ep.Jud Jude, Apoc Revelation`);

export const HEBREW_LEXICON_ABBREVIATIONS = table(`Gn Genesis, Ex Exodus, Lv Leviticus, Nu Numbers,
  Dt Deuteronomy, Jos Joshua, Ju Judges, Ru Ruth, 1 S 1 Samuel, 2 S 2 Samuel, 1 K 1 Kings,
  2 K 2 Kings, 1 Ch 1 Chronicles, 2 Ch 2 Chronicles, Ezr Ezra, Ne Nehemiah, Est Esther, Jb Job,
  ψ Psalms, Pr Proverbs, Ec Ecclesiastes, Ct Song of Solomon, Is Isaiah, Je Jeremiah,
  La Lamentations, Ez Ezekiel, Dn Daniel, Ho Hosea, Jo Joel, Am Amos, Ob Obadiah, Jon Jonah,
  Mi Micah, Na Nahum, Hb Habakkuk, Zp Zephaniah, Hg Haggai, Zc Zechariah, Mal Malachi`);
