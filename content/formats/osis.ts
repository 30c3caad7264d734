import { findBook } from '@core/bible/books';
import { type Bible, putVerse, type VerseRef } from './bible';

/** A stretch of text, with the start tags that are open at it, the outermost first. */
export interface Run {
  text: string;
  within: readonly Tag[];
}

export interface Tag {
  name: string;
  /** The tag as it is written, for `attribute`. */
  source: string;
}

/** Cuts a piece of OSIS at its tags. An element without content gives a run without text. */
export function readRuns(osis: string): Run[] {
  const runs: Run[] = [];
  let within: Tag[] = [];
  for (const [source, slash, name] of osis.matchAll(/<(\/?)(\w+)[^>]*>|[^<]+/g)) {
    if (!name) runs.push({ text: source.replaceAll('&amp;', '&'), within });
    else if (slash) within = within.slice(0, -1);
    else if (source.endsWith('/>')) runs.push({ text: '', within: [...within, { name, source }] });
    else within = [...within, { name, source }];
  }
  return runs;
}

export function enclosing(run: Run, name: string): Tag | undefined {
  return run.within.findLast((tag) => tag.name === name);
}

export function attribute(tag: Tag | undefined, name: string): string {
  return tag?.source.split(` ${name}="`)[1]?.split('"', 1)[0] ?? '';
}

/** Reads "Gen.1.1". */
export function readVerseRef(osisId: string): VerseRef | undefined {
  const [name, chapter, verse] = osisId.split('.');
  const book = findBook(name);
  return book && { book, chapter: Number(chapter), verse: Number(verse) };
}

const VERSE =
  /(<title type="psalm".*?<\/title>)?\s*<verse osisID="([^"]+)"[^>]*>(.*?)<(?:verse eID|\/verse)/gs;

/** The verses of an OSIS document; a Psalm's title goes with the verse that follows it. */
export function readOsisDocument(document: string): Bible<string> {
  const bible: Bible<string> = new Map();
  for (const [, title = '', osisId = '', osis = ''] of document.matchAll(VERSE)) {
    const ref = readVerseRef(osisId);
    if (ref) putVerse(bible, ref, title + osis);
  }
  return bible;
}
