/**
 * Who wrote the pieces that are not by the book's author: sermons, articles and prefaces. Most have
 * a line such as "By Rev. A. J. Gordon, D. D."; the others stand here.
 */
import { namesPiece } from '@core/citations/model';
import { normalizeAuthorName } from '@core/citations/names';
import { type Block, plainText, type Section } from '../book';
import { titleOf } from '../titles';
import { hymn } from './hymns';
import type { GutenbergRow } from './rows/row';
import { withSourcesNamed } from './sourceTexts';

/** By file number. "" is for what is unsigned, or by several. */
const AUTHORS: Record<number, [title: RegExp, author: string][]> = {
  3150: [[/^Introduction/, 'Henry Morley']],
  12973: [
    [/^Preface|^Introduction|Reminiscences/, 'Rosetta B. Hastings'],
    [/^Chapter XLII$/, ''],
  ],
  15784: [
    [/^Front Matter$/, 'John Conduitt'],
    [/^Advertisement$/, ''],
  ],
  16455: [[/^Preface/, 'Edmund S. Lorenz']],
  // The editor tells much of the diary in his own words.
  16711: [[/Diary of/, '']],
  18329: [[/^Sermon|^Appendix/, 'Mr. Patton']],
  18444: [[/^Preface/, 'Theron Brown']],
  19830: [
    [/^Preface/, 'J. B. McClure'],
    // The editor on their lives.
    [/^(?:Dwight L\. Moody|Ira D\. Sankey|D\. W\. Whittle|P\. P\. Bliss)$/, ''],
  ],
  24311: [[/^Front Matter$/, '']],
  25941: [[/^Dedication|^Preface|by the Editor$/, 'Robert Graham']],
  // Most of it is the editor's answer to the man whom the byline names.
  26278: [[/^A Funeral Oration$/, '']],
  28272: [[/^An Abstract of a Speech/, 'Archibald Johnston']],
  28668: [[/^Geology/, 'C. R.']],
  28669: [[/^Our Indebtedness/, 'P. T. Russell']],
  28677: [[/^Force and Life/, 'J. L. Parsons']],
  30119: [[/^Front Matter$/, '']],
  30675: [[/^Introduction/, 'John Campbell']],
  30769: [
    [/^Memoir/, 'E. Steane'],
    [/^Slavery/, 'Lucius Bolles'],
    [/^Legislative/, 'Theosibes'],
    [/^The Departure/, 'T. P.'],
  ],
  31203: [[/^Memoirs/, '']],
  31791: [
    [/^Teaching Hints|^The Gist|^Charts/, ''],
    [/^The Book$/, 'A. F. Schauffler'],
    [/^The Pupil$/, 'Antoinette Abernethy Lamoreaux'],
    [/^The Teacher$/, 'Martin G. Brumbaugh'],
    [/^The School$/, 'Marion Lawrance'],
    [/^Organizing/, 'Charles A. Oliver'],
  ],
  34217: [
    // Extracts from his speeches, other men's on him, and letters.
    [/^Chapter XLVIII?\.|^Addenda$/, ''],
    [/^The Inaugural Address$/, 'James A. Garfield'],
  ],
  34632: [[/^Introduction|^Notes/, 'H. Norman Gardiner']],
  34989: [
    [/^Advertisement$/, ''],
    [/By Mr\. Salvador$/, 'Joseph Salvador'],
    [/^Preface$/, 'John Pickering'],
    [/^Being a Refutation|^Analysis of the Chapter|^Refutation of/, 'André Dupin'],
    // The words of the Gospels.
    [/^Part [IVX]+\. /, ''],
    [/^Note on|^An Account/, 'Simon Greenleaf'],
  ],
  35883: [[/^Introduction/, 'Edwin D. Mead']],
  36548: [[/^Preface to Fourth|^Appendix [A-E]\b/, 'Edward Miller']],
  37311: [
    [/^Introduction/, 'Vida D. Scudder'],
    [/^Front Matter$|^Advertisement|Testimony of|^Some Expressions/, ''],
  ],
  37583: [
    [/^Contributions/, ''],
    [/^The Triumph/, 'J. Sutcliff'],
    [/^Religious Revival/, 'John Craps'],
    [/^On the Propriety/, 'Musicus'],
  ],
  37915: [[/^Preface/, 'A. M.']],
  39864: [[/^Introduction/, 'W. F. Mallalieu']],
  40252: [
    [/^Contributions/, ''],
    [/^The Christian Armour/, 'J. E.'],
    [/^The Rev\. J\. Berridge/, 'R. H. K.'],
    [/^On the Use/, 'Anti Musicus'],
  ],
  40542: [
    [/^Memoir/, 'W. W. R.'],
    [/^The Christian Armour/, 'J. E.'],
    [/^The Late Christopher/, 'Leumas'],
    [/^A Candid Appeal/, 'Antipædobaptist'],
    [/^On a Missionary/, 'X. Y.'],
    [/^Union/, 'A Baptist of the Old School'],
  ],
  41140: [[/^Introduction$/, 'John H. Vincent']],
  42340: [
    [
      /^(?:Advertisement|Introduction)$|^(?:Memoir|Sermons for|Tour|Portraiture|Introduction to)\b/,
      'Joseph Cross',
    ],
  ],
  42514: [
    [/^\(A\.\)/, 'John Purvey'],
    [/^\(B\.\)/, 'William Tyndale'],
    [/^\(C\.\)/, 'Miles Coverdale'],
    [/^\([DEF]\.\)/, ''],
  ],
  45001: [
    [/^Advertisement$/, 'William M. Engles'],
    // It is taken from another edition.
    [/^General Syllabus$/, ''],
  ],
  45304: [[/^Editor/, 'Marcus Dods']],
  46378: [[/^Letters of Commendation/, '']],
  53346: [[/^Conspectus/, 'Howard Malcom']],
  // What the contents say of his preface.
  55228: [[/^Introduction$/, 'Robert Frew']],
  56404: [[/^Preface/, 'J. A. Headington']],
  57397: [[/^Preface/, '']],
  // As its first note says.
  59743: [[/^Sermon III\./, 'Charles Wesley']],
  60669: [[/American Edition$/, '']],
  61062: [[/\[By the Editor\.\]|^Appendices$/, '']],
  62447: [
    [
      /^(?:Birth and|Named P|Archbishop of|State of|Enmity|Synod|Exile|Judgment of P|Comana|His Death|Translation of|Final B|Summary of)/,
      'T. W. Allies',
    ],
  ],
  65066: [[/^Chapter VII?I\.|^General Remarks/, 'David Brainerd']],
  65115: [[/^Forewords/, 'A. C. Dixon and Albert A. Head']],
  66112: [[/^Introduction/, '']],
  // By Watts himself, with a note of Hood's.
  69963: [[/^Table of Coincidents/, '']],
  70561: [
    [/^Introductory Notice/, ''],
    [/from Africanus/, 'Africanus'],
    [/(?:Preface|Prologue) of Rufinus/, 'Rufinus'],
  ],
  70657: [[/^Introduction/, 'Homer W. Hodge']],
};

const PREFACE = /\b(?:preface|note|introduction|advertisement)\b/i;
const BYLINE =
  /^by (?:(?:Rev|Right Rev|Dr|Prof|Professor|Col|Eld|Elder|Mr|Mrs|Miss|Bishop|Sir)\b\.? )*/i;
/** Degrees, a place, or where the piece was printed before. */
const AFTER_NAME = /,.*$|(?<=[a-z]{3})\..*$/;
const NAME = /^(?:\p{Lu}[\p{L}.’'-]* ?){2,5}$/u;
/** "BY HIS WIDOW." */
const NO_NAME = /^(?:An?|Her|His|The) /;
const GREAT_SERMON = /^[^:]+: /;
const BYLINE_IN_TITLE = /, by (?:Rev|Dr|Prof)\. .*$/;

/** Lives that consist of a man's own papers. These stand in quotation marks. */
const LIVES_IN_PAPERS: Record<number, string> = { 65066: 'David Brainerd' };
const OPENS_PAPER = /^(?:[^“"]{0,40}[.,—]\s*)?[“"].*\b(?:I|me|my)\b/s;

export function withAuthors(sections: Section[], row: GutenbergRow): Section[] {
  return authored(sections, row)
    .map((section) => withBylines(section, row))
    .map((section) => withPapers(section, LIVES_IN_PAPERS[row.file]));
}

function withPapers(section: Section, author?: string): Section {
  if (!author || section.author !== undefined) return section;
  const isHis = (block: Block) => block.type === 'p' && OPENS_PAPER.test(textOf(block));
  return {
    ...section,
    blocks: section.blocks.map((block) => (isHis(block) ? { ...block, author } : block)),
  };
}

function authored(sections: Section[], row: GutenbergRow): Section[] {
  const isGreatSermons = row.slug.startsWith('worlds-great-sermons');
  const isSourceBook = row.slug.includes('source-book');
  const isHymnBook = /-hymn(?:al|-book)$/.test(row.slug);
  let ofPart: string | undefined;
  return sections.flatMap((section) => {
    if (isGreatSermons && GREAT_SERMON.test(section.title)) return greatSermon(section);
    if (isSourceBook) return withSourcesNamed(section);
    if (isHymnBook && /^\d/.test(section.title)) return hymn(section);
    const own = authorOf(section, row);
    if (section.level === 1) ofPart = own;
    const author = own ?? ofPart;
    if (author === undefined || author === row.author) return section;
    return { ...section, title: section.title.replace(BYLINE_IN_TITLE, ''), author };
  });
}

function authorOf({ title, blocks }: Section, row: GutenbergRow): string | undefined {
  const known = AUTHORS[row.file]?.find(([pattern]) => pattern.test(title))?.[1];
  if (known !== undefined || !namesPiece(title)) return known;
  if (PREFACE.test(title) && /\beditor/i.test(title)) return row.editors ?? '';
  if (PREFACE.test(title) && /\btranslator/i.test(title)) return row.translators ?? '';
  const lines = [
    BYLINE_IN_TITLE.exec(title)?.[0].slice(2) ?? '',
    ...blocks.slice(0, 2).map(textOf),
  ];
  return lines.map(nameInByline).find(Boolean);
}

function textOf(block: Block): string {
  return block.type === 'table' || block.isAd ? '' : plainText(block.text);
}

function nameInByline(line: string): string | undefined {
  if (!/^(?:by|By|BY) \p{Lu}/u.test(line) || line.length > 80) return undefined;
  const name = titleOf([line.replace(BYLINE, '').replace(AFTER_NAME, '')]);
  if (NO_NAME.test(name)) return '';
  return NAME.test(name) ? normalizeAuthorName(name) : undefined;
}

/** A letter or a poem amid a chapter, up to the next heading, is by whom its own byline names. */
function withBylines(section: Section, row: GutenbergRow): Section {
  if (!namesPiece(section.title)) return section;
  let writer: string | undefined;
  const blocks = section.blocks.map((block, at): Block => {
    const text = textOf(block);
    const name = at > 1 ? nameInByline(text) : undefined;
    if (name !== undefined || block.type !== 'p') writer = name;
    const isOwn = writer === undefined || writer === (section.author ?? row.author);
    return isOwn ? block : { ...block, author: writer };
  });
  return { ...section, blocks };
}

/**
 * Its title is "Newman: God’s Will the End of Life". The editor's note on the preacher comes first,
 * up to the next heading, and begins with his full name.
 */
function greatSermon({ title, blocks, ...section }: Section): Section[] {
  const start = blocks.findIndex(({ type }, at) => at > 0 && type !== 'p');
  const note = blocks.slice(0, start);
  const author = /^(.*?)(?:,| was born)/.exec(note.map(textOf)[1] ?? '')?.[1];
  return [
    { ...section, title: `Biographical Note: ${author}`, author: '', blocks: note },
    { ...section, title: title.replace(GREAT_SERMON, ''), author, blocks: blocks.slice(start) },
  ];
}
