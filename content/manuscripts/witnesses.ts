/*
 * Builds the table that tells readers what each witness code stands for. The editions come from a
 * fixed list, while the caller names the manuscripts and the books found in each. A manuscript is
 * described from the codices, or else from the fragments, or else by its number and books alone.
 * Whatever is known is joined into one line of text, and only the sign and the link stay apart.
 */
import type { GreekEditionId, Witness, WitnessTable } from '@contract/editions';
import type { BookInfo } from '@core/bible/books';

/** The printed editions, in the order in which their wording is taken for a reading. */
const EDITIONS: Record<'SBL' | Exclude<GreekEditionId, 'LXX'>, string> = {
  SBL: 'SBL Greek New Testament (2010)',
  WH: 'Westcott and Hort (1881)',
  SR: 'Statistical Restoration (2022)',
  RP: 'Robinson and Pierpont, the Byzantine text (2018)',
  ST: 'Stephanus, the Received Text (1550)',
  KJTR: 'The Received Text behind the King James Version',
};

/**
 * Every field is optional, since a manuscript in neither table is described by an empty one. Each
 * field that is absent drops its own part of the text.
 */
interface Manuscript {
  /**
   * The letter by which scholars cite the manuscript, beside its number.
   */
  sig?: string;
  /**
   * Needed only where the name made from the code would not do.
   */
  name?: string;
  /**
   * Shown as it stands and never compared, so "about 400" is as good as a century.
   */
  date?: string;
  /** Only where its books, which are counted in the transcription, do not say it well. */
  contents?: string;
  place?: string;
  link?: string;
}

/**
 * An entry here is taken whole and hides one in the fragments: the two are not merged, so date and
 * place must be given here as well. O23 needs its entry for the name alone, because a code without
 * "P" would otherwise be called a parchment.
 */
const CODICES: Record<string, Manuscript> = {
  '01': {
    sig: 'ℵ',
    name: 'Codex Sinaiticus',
    date: '4th century',
    contents: 'the whole New Testament',
    place: 'London, Leipzig, Sinai and St Petersburg',
    link: 'https://codexsinaiticus.org/',
  },
  '02': {
    sig: 'A',
    name: 'Codex Alexandrinus',
    date: '5th century',
    contents: 'nearly the whole New Testament',
    place: 'London',
  },
  '03': {
    sig: 'B',
    name: 'Codex Vaticanus',
    date: '4th century',
    contents: 'the New Testament without 1 Timothy to Philemon, the end of Hebrews and Revelation',
    place: 'Vatican City',
    link: 'https://digi.vatlib.it/view/MSS_Vat.gr.1209',
  },
  '04': {
    sig: 'C',
    name: 'Codex Ephraemi Rescriptus',
    date: '5th century',
    contents: 'parts of nearly every book',
    place: 'Paris',
  },
  '05': {
    sig: 'D',
    name: 'Codex Bezae',
    date: 'about 400',
    contents: 'most of the Gospels and Acts',
    place: 'Cambridge',
    link: 'https://cudl.lib.cam.ac.uk/view/MS-NN-00002-00041',
  },
  '029': { sig: 'T', name: 'Codex Borgianus', date: '5th century', place: 'Vatican City' },
  '032': {
    sig: 'W',
    name: 'Codex Washingtonianus',
    date: '4th or 5th century',
    contents: 'the Gospels',
    place: 'Washington',
  },
  P45: {
    name: 'Papyrus 45 (Chester Beatty I)',
    date: '3rd century',
    contents: 'parts of the Gospels and Acts',
    place: 'Dublin and Vienna',
  },
  P46: {
    name: 'Papyrus 46 (Chester Beatty II)',
    date: 'about 200',
    contents: 'most of Paul’s letters, and Hebrews',
    place: 'Dublin and Ann Arbor',
  },
  P47: { name: 'Papyrus 47 (Chester Beatty III)', date: '3rd century', place: 'Dublin' },
  P52: { name: 'Papyrus 52 (Rylands)', date: '2nd century', place: 'Manchester' },
  P66: { name: 'Papyrus 66 (Bodmer II)', date: 'about 200', place: 'Cologny, Dublin and Cologne' },
  P72: {
    name: 'Papyrus 72 (Bodmer VII and VIII)',
    date: '3rd or 4th century',
    place: 'Vatican City and Cologny',
  },
  P75: { name: 'Papyrus 75 (Bodmer XIV and XV)', date: '3rd century', place: 'Vatican City' },
  O23: { name: 'Ostraca, which are written potsherds' },
};

/** Leaves and scraps: where each is kept, by the century that its handwriting is given. */
const FRAGMENTS: Record<string, Record<string, string>> = {
  '2nd century': { P90: 'Oxford', P104: 'Oxford' },
  '2nd or 3rd century': { P77: 'Oxford', P137: 'Oxford', '0189': 'Berlin' },
  'about 200': { P32: 'Manchester', P64: 'Oxford and Barcelona' },
  '3rd century': {
    P1: 'Philadelphia',
    P4: 'Paris',
    P5: 'London',
    P9: 'Cambridge, Massachusetts',
    P15: 'Cairo',
    P20: 'Princeton',
    P22: 'Glasgow',
    P23: 'Urbana',
    P27: 'Cambridge',
    P28: 'Berkeley',
    P29: 'Oxford',
    P30: 'Ghent',
    P39: '',
    P40: 'Heidelberg',
    P48: 'Florence',
    P49: 'New Haven',
    P53: 'Ann Arbor',
    P69: 'Oxford',
    P87: 'Cologne',
    P70: 'Oxford and Florence',
    P91: 'Milan and Sydney',
    P95: 'Florence',
    P101: 'Oxford',
    P106: 'Oxford',
    P107: 'Oxford',
    P108: 'Oxford',
    P109: 'Oxford',
    P111: 'Oxford',
    P113: 'Oxford',
    P114: 'Oxford',
    P118: 'Cologne',
    P119: 'Oxford',
    P121: 'Oxford',
    P133: 'Oxford',
    P138: 'Oxford',
    P141: 'Oxford',
    '0220': '',
  },
  'about 300': { P38: 'Ann Arbor', '0171': 'Florence and Berlin' },
  '3rd or 4th century': {
    P13: 'London and Florence',
    P18: 'London',
    P37: 'Ann Arbor',
    P92: 'Cairo',
    P100: 'Oxford',
    P102: 'Oxford',
    P115: 'Oxford',
    P125: 'Oxford',
    '0162': 'New York',
  },
  '4th century': {
    P6: 'Strasbourg',
    P8: 'Berlin',
    P17: 'Cambridge',
    P24: '',
    P25: 'Berlin',
    P71: 'Oxford',
    P86: 'Cologne',
    P88: 'Milan',
    P89: 'Florence',
    P110: 'Oxford',
    P120: 'Oxford',
    P123: 'Oxford',
    P126: 'Florence',
    P139: 'Oxford',
    '058': 'Vienna',
    '0169': 'Princeton',
    '0185': 'Vienna',
    '0188': 'Berlin',
    '0206': 'Dayton',
    '0207': 'Florence',
    '0221': 'Vienna',
    '0228': 'Vienna',
    '0230': 'Florence',
    '0231': 'Oxford',
    '0242': 'Cairo',
    '0308': 'Oxford',
  },
  '4th or 5th century': {
    P19: 'Oxford',
    P51: 'Oxford',
    P57: 'Vienna',
    P82: 'Strasbourg',
    P85: 'Strasbourg',
    P122: 'Oxford',
    '057': 'Berlin',
    '059': 'Vienna',
    '0160': 'Berlin',
    '0176': 'Florence',
    '0181': 'Vienna',
    '0214': 'Vienna',
    '0219': 'Vienna',
    '0270': 'Amsterdam',
  },
  '5th century': { '0173': 'Florence', '0252': 'Barcelona' },
};

/** For manuscripts that neither table names there are only their number and their books. */
export function witnessTable(manuscripts: Map<string, Iterable<BookInfo>>): WitnessTable {
  // Editions go in first and manuscripts follow in the order of the map. Codes like "01" keep that
  // order, since the leading zero makes them ordinary keys and not array indexes.
  const table: WitnessTable = {};
  // Only editions get a kind, which is how they can be told from manuscripts.
  for (const [id, name] of Object.entries(EDITIONS)) table[id] = { name, kind: 'edition' };
  for (const [id, books] of manuscripts) {
    // The fallback gives an object even for an unknown code, so the fields can be taken from it
    // without a check.
    const manuscript = CODICES[id] ?? findFragment(id);
    const { sig, name = nameOf(id), date, place, link } = manuscript;
    // Contents written by hand replace the list of books, which would name a book in full even
    // where a few verses survive.
    const contents = manuscript.contents ?? [...books].map((book) => book.name).join(', ');
    const dated = date ? `${name}, ${date}` : name;
    // P52, if John is its only book, becomes "Papyrus 52 (Rylands), 2nd century: John
    // (Manchester)". P39 has an empty place, so its text ends after the books, without brackets.
    const witness: Witness = { name: `${dated}: ${contents}${place ? ` (${place})` : ''}` };
    // Set only when there is one, so that no entry carries an empty sign or link.
    if (sig) witness.sig = sig;
    if (link) witness.link = link;
    table[id] = witness;
  }
  return table;
}

function nameOf(id: string): string {
  // "P90" gives "Papyrus 90", but "0189" gives "Parchment 0189": there the zero belongs to the
  // number.
  return id.startsWith('P') ? `Papyrus ${id.slice(1)}` : `Parchment ${id}`;
}

function findFragment(id: string): Manuscript {
  // Asks whether the code is a key, not whether it has a place: "0220" has an empty one and must
  // still get its date, "3rd century". The first century that has the code is taken, so a code
  // belongs under one only.
  const [date, places] = Object.entries(FRAGMENTS).find(([, found]) => id in found) ?? [];
  // For an unknown code both are undefined, and the caller is left with number and books.
  return { date, place: places?.[id] };
}
