/*
 * Carries the Hebrew text from its source to one JSON file for each chapter: it is read, glossed
 * with the help of the English, numbered by verse and written, and the coverage is printed last.
 */
import { bookCode } from '@core/bible/books';
import type { StepContext } from '../../step';
import type { English } from '../english/english';
import { chapterFiles, coverage, numbered } from '../interlinear';
import type { originals } from '../step';
import { readEtcbc } from './etcbc';
import { glossHebrew } from './glosses';
import { readOshbText } from './oshbText';

export function writeHebrew(
  { sources, output }: StepContext<typeof originals>,
  english: English,
): void {
  const { oshb, etcbc } = sources;
  // Without the text nothing is written.
  if (!oshb) return;
  // Without the database the glossing runs on an empty map.
  const database = etcbc ? readEtcbc(etcbc) : new Map();
  const hebrew = glossHebrew(readOshbText(oshb), database, english);
  for (const [name, verses] of chapterFiles(hebrew, bookCode)) {
    output.json(`/data/hebrewOT/${name}`, { verses: numbered(verses) });
  }
  console.log(`Hebrew: ${coverage(hebrew)}`);
}
