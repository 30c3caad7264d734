/*
 * Joins the tables that the Greek and Hebrew steps put out into one indexed corpus file for each
 * language.
 */
import { corpusFile, type MorphCorpusId } from '@contract/morphology';
import { writeCorpus } from '@core/morphology/corpus/corpusFile';
import { indexMorphCorpus } from '@core/morphology/corpus/indexCorpus';
import type { Folder, StepContext } from '../../step';
import type { corpora } from './step';

export function build({ outputOf, output }: StepContext<typeof corpora>): void {
  write('greek-nt', outputOf('originals/greek'));
  write('hebrew-ot', outputOf('originals/hebrew'));

  function write(id: MorphCorpusId, folder: Folder): void {
    const files = folder.list();
    const table = (name: string) => {
      const path = `data/morph/${name}.json`;
      // A table that the folder does not list becomes null instead of being read, so
      // `indexMorphCorpus` can get null for any of its three.
      return files.includes(path) ? JSON.parse(folder.text(path)) : null;
    };
    const corpus = indexMorphCorpus(table(id), table(`${id}-syntax`), table(`${id}-domains`));
    output.write(corpusFile(id), writeCorpus(corpus));
  }
}
