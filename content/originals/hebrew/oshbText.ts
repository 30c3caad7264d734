import type { HebrewInterlinearWord } from '@contract/interlinear';
import { books } from '@core/bible/books';
import { type Bible, mapVerses } from '../../formats/bible';
import {
  attribute,
  enclosing,
  type Run,
  readOsisDocument,
  readRuns,
  type Tag,
} from '../../formats/osis';
import type { Folder } from '../../step';

/** A word, as yet without gloss. */
export interface SourceWord {
  word: HebrewInterlinearWord;
  /** The letters by which the source names its prefixes. */
  prefixes: string[];
  /** The letter of a preposition that has a suffix and no other stem: "l" of "to him". */
  letter?: string;
}

/** The parsing code of each morpheme: "C", "Vqw3ms". */
export const codesOf = ({ word }: SourceWord): string[] => word.m.slice(1).split('/');

/** The stem's. */
export const codeOf = (source: SourceWord): string => codesOf(source)[source.prefixes.length] ?? '';

/** In Hebrew chapters and verses. */
export function readOshbText(source: Folder): Bible<SourceWord[]> {
  const documents = books
    .filter(({ testament }) => testament === 'OT')
    .map(({ abbrev }) => readOsisDocument(source.text(`wlc/${abbrev}.xml`)));
  return mapVerses(new Map(documents.flatMap((bible) => [...bible])), readHebrewVerse);
}

function readHebrewVerse(osis: string): SourceWord[] {
  const words: SourceWord[] = [];
  let open: { tag?: Tag; qere?: Tag } = {};
  for (const run of readRuns(osis).filter(isText)) {
    const [tag, qere] = [enclosing(run, 'w'), enclosing(run, 'rdg')];
    const written = qere && qere !== open.qere ? markKetiv(words) : undefined;
    if (tag && tag !== open.tag) words.push(readWord(tag, written));
    // A qere without words: what is written is not read.
    else for (const word of written ?? []) word.nq = true;
    const last = words.at(-1)?.word;
    if (last && (tag || /^[־׃]$/.test(run.text))) last.t += run.text;
    open = { tag, qere };
  }
  // In "Pharaoh Neco" the source gives both words the number of the name.
  for (const { word } of words) {
    if (/^פרעה$/.test(lettersOf(word.t))) word.s = PHARAOH;
    word.m = withOwnSuffix(word);
  }
  return words;
}

/** Endings that can only be one person. */
const SUFFIXES: [letters: RegExp, person: string][] = [
  [/^(נ?ני|י)$/, '1cs'],
  [/^כם$/, '2mp'],
  [/^הו[ןם]$/, '3mp'],
  [/^ה?ו$/, '3ms'],
];

/** In some forty words the source has another person: "her father", for "your father". */
function withOwnSuffix({ t, m }: HebrewInterlinearWord): string {
  const letters = lettersOf(t.slice(t.lastIndexOf('/')));
  const [, person] = SUFFIXES.find(([pattern]) => pattern.test(letters)) ?? [];
  if (person) return m.replace(/\/Sp\w+$/, `/Sp${person}`);
  return letters === 'ך' ? m.replace(/\/Sp3fs$/, '/Sp2fs').replace(/\/Sp2\wp$/, '/Sp2ms') : m;
}

/** The written forms before a qere are known by their lack of points; not every edition marks them. */
function markKetiv(words: SourceWord[]): HebrewInterlinearWord[] {
  const start = words.findLastIndex(({ word }) => /[\u0591-\u05bd]/.test(word.t) || word.k) + 1;
  return words.slice(start).map(({ word }) => Object.assign(word, { k: true }));
}

function lettersOf(text: string): string {
  return text.replace(/[^א-ת]/g, '');
}

/** Of the notes only the qere belongs to the text. */
function isText(run: Run): boolean {
  if (/^\s+$/.test(run.text)) return false;
  return !enclosing(run, 'note') || attribute(enclosing(run, 'rdg'), 'type') === 'x-qere';
}

const PHARAOH = 'H6547';

/** Here the source has the number of the other language's word. */
const MISNUMBERED: Record<string, string> = {
  H3964: 'H4100',
  H5020: 'H5019',
  H6032: 'H6030',
  H6676: 'H6677',
  A3605: 'H3606',
  A5921: 'H5922',
};

/** A pronoun with a number of its own, which the source calls a suffix after some prefixes. */
const THEY = ['1992', '2004', '2007'];

/** `written` is given for the first word of a qere. */
function readWord(tag: Tag, written: HebrewInterlinearWord[] | undefined): SourceWord {
  const lemma = attribute(tag, 'lemma').split('/');
  const digits = /\d+/.exec(lemma.at(-1) ?? '')?.[0];
  // The Aramaic peil has no imperfect.
  let code = attribute(tag, 'morph').replace(/^(A.*VQ)i/, '$1p');
  if (THEY.includes(digits ?? '')) code = code.replace('/Sp', '/Pp');
  const word: HebrewInterlinearWord = {
    t: '',
    s: digits ? (MISNUMBERED[`${code[0]}${digits}`] ?? `H${digits}`) : '',
    m: code,
    g: '',
  };
  if (written?.length === 0) word.nk = true;
  else if (written) word.kt = written.map(({ t }) => t.replace(/[/־׃]/g, '')).join(' ');
  // "from you" is written as a prefix and a number, but has one morpheme before its suffix.
  const parts = word.m
    .slice(1)
    .split('/')
    .filter((code) => !code.startsWith('S')).length;
  const prefixes = lemma.slice(0, Math.max(0, Math.min(lemma.length, parts) - 1));
  return { word, prefixes, letter: digits ? undefined : lemma.at(-1) };
}
