/*
 * Hands the lemmas of the Greek New Testament to the writers for literature and papyri. Either
 * corpus may be absent; its files are then not written.
 */
import type { StepContext } from '../../step';
import { readCorpus } from '../corpus';
import { writeClassicalUsage } from './classical';
import { writePapyriUsage } from './papyri';
import type { usage } from './step';

export function build({ sources, outputOf, output }: StepContext<typeof usage>): void {
  const { lemmas } = readCorpus(outputOf('originals/greek'), 'greek-nt').table;
  if (sources.glaux) writeClassicalUsage(sources.glaux, lemmas, output);
  if (sources.papyGreek) writePapyriUsage(sources.papyGreek, lemmas, output);
}
