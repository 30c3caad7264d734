import { bookCode } from '@core/bible/books';
import { readKjvSource } from '../../bibles/kjv';
import type { StepContext } from '../../step';
import { readEnglish } from '../english/english';
import { chapterFiles, coverage, numbered } from '../interlinear';
import { readEtcbc } from './etcbc';
import { glossHebrew } from './glosses';
import { readOshbText } from './oshbText';
import type { hebrew as step } from './step';

/** The Hebrew chapters. */
export function build({ sources, output }: StepContext<typeof step>): void {
  const { kjv, oshb, etcbc } = sources;
  const english = readEnglish(readKjvSource(kjv));
  const database = etcbc ? readEtcbc(etcbc) : new Map();
  const hebrew = glossHebrew(readOshbText(oshb), database, english);
  for (const [name, verses] of chapterFiles(hebrew, bookCode)) {
    output.json(`/data/hebrewOT/${name}`, { verses: numbered(verses) });
  }
  console.log(`Hebrew: ${coverage(hebrew)}`);
}
