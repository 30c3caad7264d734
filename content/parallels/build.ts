/*
 * Writes two files, the quotations of the Old Testament in the New and the parallels among Paul's
 * letters, then reports how many verses each covers. The parallels need the Greek text that
 * another step puts out.
 */
import { OT_IN_NT_FILE } from '@contract/editions';
import { readGreekText } from '../editions/greekText';
import type { StepContext } from '../step';
import { paulineParallels } from './paulineParallels';
import { readQuotations } from './quotations';
import type { parallels as step } from './step';

export function build({ sources, outputOf, output }: StepContext<typeof step>): void {
  const quotations = readQuotations(sources.ubsPassages);
  output.json(OT_IN_NT_FILE, quotations);
  const parallels = paulineParallels(sources.openBible, readGreekText(outputOf('originals/greek')));
  output.json('/data/pauline-parallels.json', { parallels });
  // The index goes by book, chapter and verse; this opens the first two levels, so that the keys
  // counted below are verses.
  const chapters = Object.values(quotations.fwd).flatMap(Object.values);
  console.log(
    `Old Testament behind ${chapters.flatMap(Object.keys).length} verses of the New, parallels for ${Object.keys(parallels).length} verses of Paul`,
  );
}
