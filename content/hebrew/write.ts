/*
 * Reads the Hebrew text, glosses it with the help of the English and writes one file per chapter.
 * Without the Hebrew text it does nothing; without the second database an empty map takes its
 * place and the glossing still runs.
 */
import { bookCode } from '@core/bible/books';
import type { English } from '../english/english';
import { chapterFiles, coverage, numbered } from '../interlinear';
import type { Output } from '../output';
import type { Sources } from '../sources/table';
import { readEtcbc } from './etcbc';
import { glossHebrew } from './glosses';
import { readOshbText } from './oshbText';

export function writeHebrew({ oshb, etcbc }: Sources, english: English, output: Output): void {
  if (!oshb) return;
  const database = etcbc ? readEtcbc(etcbc) : new Map();
  const hebrew = glossHebrew(readOshbText(oshb), database, english);
  for (const [name, verses] of chapterFiles(hebrew, bookCode)) {
    output.write(`/data/hebrewOT/${name}`, { verses: numbered(verses) });
  }
  output.say(`Hebrew: ${coverage(hebrew)}`);
}
