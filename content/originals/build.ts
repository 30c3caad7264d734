/*
 * Reads the King James text once and hands the same parsed verses to the Greek and Hebrew writers,
 * then puts the renderings of both languages into one table.
 */
import { readKjvSource } from '../bibles/kjv';
import type { StepContext } from '../step';
import { hebrewRenderings, readEnglish } from './english/english';
import { wordLinkTable } from './english/wordLinks';
import { writeGreek } from './greek/write';
import { writeHebrew } from './hebrew/write';
import type { originals } from './step';

/** The Greek and Hebrew chapters, and the King James words that render them. */
export function build(context: StepContext<typeof originals>): void {
  const english = readEnglish(readKjvSource(context.sources.kjv));
  const greekRenderings = writeGreek(context, english);
  writeHebrew(context, english);
  // `writeGreek` has to run before this, since it returns the Greek renderings; the Hebrew ones
  // are read straight from the tagged verses.
  const wordLinks = wordLinkTable([...hebrewRenderings(english), ...greekRenderings]);
  context.output.json('/data/kjv-word-to-strongs.json', wordLinks);
}
