/*
 * Runs the Greek part of the build from the source text to the written files. The text is linked
 * to the King James words, then numbered and glossed in place, and only then written chapter by
 * chapter. The same linked verses finally yield the pairs of English words and Strong's numbers
 * that the caller receives.
 */
import { greekCode } from '@core/bible/books';
import { allVerses, byNumber } from '../../formats/bible';
import { readOsisModule } from '../../formats/sword';
import type { StepContext } from '../../step';
import type { English } from '../english/english';
import type { Rendering } from '../english/wordLinks';
import { chapterFiles, coverage, numbered } from '../interlinear';
import type { originals } from '../step';
import { glossGreek } from './glosses';
import { alignment, type LinkedVerse, linkToKjv } from './kjvLinks';
import { readLexicon } from './lexicon';
import { readSblText } from './sblText';
import { numberWords } from './strongs';

/** Writes the Greek chapters and their alignment; returns how the KJV renders their words. */
export function writeGreek(
  { sources, output }: StepContext<typeof originals>,
  english: English,
): Rendering[] {
  const { sblgnt, abbottSmith, statResGnt } = sources;
  // Without the Greek text there is nothing to write and no rendering to report.
  if (!sblgnt) return [];
  const greek = readSblText(sblgnt);
  const lexicon = abbottSmith ? readLexicon(abbottSmith) : [];
  const linked = linkToKjv(greek, english.kjv, lexicon);
  // Must follow the linking, whose King James tags it counts as votes. An empty map in place of
  // the second text simply casts none.
  numberWords(linked, statResGnt ? readOsisModule(statResGnt) : new Map(), lexicon);
  glossGreek(allVerses(linked), english.glosser, lexicon);

  for (const [name, verses] of chapterFiles(linked, greekCode)) {
    output.json(`/data/greekNT/${name}`, numbered(verses.map(({ words }) => words)));
    output.json(`/data/align/KJV/${name}`, { v: byNumber(verses.map(alignment)) });
  }
  console.log(`Greek: ${coverage(greek)}`);
  return allVerses(linked).flatMap(renderings);
}

/**
 * Turns the indexes of each aligned group into words and numbers. It reads the numbers set by
 * `numberWords`, so it has to run after it.
 */
function renderings(verse: LinkedVerse): Rendering[] {
  return alignment(verse).map(([english, greek]) => ({
    words: english.map((index) => verse.english.words[index] ?? ''),
    strongs: greek.map((index) => verse.words[index]?.s ?? ''),
  }));
}
