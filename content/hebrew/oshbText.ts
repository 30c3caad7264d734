/*
 * Turns the Hebrew OSIS documents into words with their Strong's number, morphology and prefixes.
 * The text of a verse comes as runs, which are gathered under the word tag that encloses them.
 * Where the written form (ketiv) and the one read (qere) differ, written words wait in a list
 * until a reading claims them, so the runs must be handled in document order.
 */
import { books } from '../../contract/bible/books';
import type { HebrewInterlinearWord } from '../../contract/bible/interlinear';
import { type Bible, mapVerses } from '../formats/bible';
import {
  attribute,
  enclosing,
  type Run,
  readOsisDocument,
  readRuns,
  type Tag,
} from '../formats/osis';
import { type Files, fileOf } from '../sources/files';

/** A word, as yet without gloss, and the letters by which the source names its prefixes. */
export interface SourceWord {
  word: HebrewInterlinearWord;
  prefixes: string[];
}

/** In Hebrew chapters and verses. */
export function readOshbText(source: Files): Bible<SourceWord[]> {
  const documents = books
    .filter(({ testament }) => testament === 'OT')
    .map(({ abbrev }) => readOsisDocument(fileOf(source, `${abbrev}.xml`).toString()));
  return mapVerses(new Map(documents.flatMap((bible) => [...bible])), readHebrewVerse);
}

export function readHebrewVerse(osis: string): SourceWord[] {
  // Keyed by tag, so that a word split over several runs stays one word; the insertion order is
  // the order of the verse.
  const words = new Map<Tag, SourceWord>();
  let last: HebrewInterlinearWord | undefined;
  /** The written forms that wait for their reading. */
  let written: HebrewInterlinearWord[] = [];
  let reading: Tag | undefined;

  function startWord(tag: Tag, qere: Tag | undefined): SourceWord {
    const started = readWord(tag);
    const { word } = started;
    // Only the first word of a reading takes the waiting forms, as the list is empty afterwards.
    // Remembering the reading keeps its second word from being marked as one with no written form.
    if (word.k) written.push(word);
    else if (qere && qere !== reading) {
      if (written.length === 0) word.nk = true;
      else word.kt = written.map(({ t }) => t.replace(/[/־׃]/g, '')).join(' ');
      written = [];
    }
    reading = qere;
    words.set(tag, started);
    return started;
  }

  for (const run of readRuns(osis).filter(isText)) {
    const [tag, qere] = [enclosing(run, 'w'), enclosing(run, 'rdg')];
    if (tag) {
      last = (words.get(tag) ?? startWord(tag, qere)).word;
      last.t += run.text;
    } else if (qere && run.text === '') {
      // An empty reading means that the written words are not read. Emptying the list also keeps
      // the next reading from claiming them.
      for (const word of written.splice(0)) word.nq = true;
    } else if (last && /^[־׃]$/.test(run.text)) last.t += run.text;
  }
  return [...words.values()];
}

/** Of the notes only the qere belongs to the text. */
function isText(run: Run): boolean {
  return !enclosing(run, 'note') || attribute(enclosing(run, 'rdg'), 'type') === 'x-qere';
}

function readWord(tag: Tag): SourceWord {
  const lemma = attribute(tag, 'lemma').split('/');
  // "b/7225" gives "H7225" with the prefix "b"; a lemma without digits, such as "l", has no number
  // and counts wholly as prefixes.
  const digits = /\d+/.exec(lemma.at(-1) ?? '')?.[0];
  const word: HebrewInterlinearWord = {
    t: '',
    s: digits ? `H${digits}` : '',
    m: attribute(tag, 'morph'),
    g: '',
  };
  if (attribute(tag, 'type') === 'x-ketiv') word.k = true;
  return { word, prefixes: digits ? lemma.slice(0, -1) : lemma };
}
