/*
 * Builds every lexicon whose source is at hand and passes over the others. Each source goes
 * through its own reader, and the articles go with their catalog row to writeLexicon by way of
 * `write`. The two Strong's dictionaries are the exception to this independence: their files are
 * read first, since the reader of each also gets the words of the other.
 */
import { LEXICON_BOOKS, type LexiconBookName } from '@contract/lexicons';
import { readAbbottSmithFile } from '../../lexicons/greek/abbottSmithMisprints';
import { readStrongsFile } from '../../lexicons/strongsMisprints';
import type { StepContext } from '../../step';
import { readAbbottSmith } from './abbottSmith';
import { readDodson } from './dodson';
import { readLsj } from './lsj';
import * as rows from './rows';
import type { lexicons } from './step';
import { readStepHebrew } from './stepHebrew';
import { greekWords, hebrewWords, readStrongsGreek, readStrongsHebrew } from './strongs';
import { readUbsDictionary } from './ubs';
import { type Volume, writeLexicon } from './writeLexicon';

export function build({ sources, output }: StepContext<typeof lexicons>): void {
  const { abbottSmith, lsj, ubsGreek, ubsHebrew, dodson, stepHebrew } = sources;
  const strongsGreek =
    sources.strongsGreek && readStrongsFile(sources.strongsGreek, 'strongsgreek.xml');
  const strongsHebrew =
    sources.hebrewLexicon && readStrongsFile(sources.hebrewLexicon, 'HebrewStrong.xml');
  // Has to be complete before either dictionary is read. If only one source is present, it holds
  // the words of that one alone.
  const strongsWords = new Map([
    ...(strongsGreek ? greekWords(strongsGreek) : []),
    ...(strongsHebrew ? hebrewWords(strongsHebrew) : []),
  ]);

  // The name serves as `sourceId` unless the volume brings its own, which wins because it is
  // spread later. The volumes of LSJ do so, with ids such as "lsj αβγδ".
  function write(name: LexiconBookName, ...volumes: Omit<Volume, 'sourceId'>[]): void {
    writeLexicon(
      output,
      LEXICON_BOOKS[name],
      volumes.map((volume) => ({ sourceId: name, ...volume })),
    );
  }

  if (abbottSmith) {
    const book = readAbbottSmith(readAbbottSmithFile(abbottSmith));
    // The spread brings `front` and `back` along with the articles.
    write('abbott-smith', { row: rows.ABBOTT_SMITH, ...book });
  }
  if (lsj) write('lsj', ...readLsj(lsj));
  if (strongsGreek) {
    const articles = readStrongsGreek(strongsGreek, strongsWords);
    write('strongs-greek', { row: rows.STRONGS_GREEK, articles });
  }
  if (strongsHebrew) {
    const articles = readStrongsHebrew(strongsHebrew, strongsWords);
    write('strongs-hebrew', { row: rows.STRONGS_HEBREW, articles });
  }
  if (ubsGreek) write('ubs-greek', { row: rows.UBS_GREEK, articles: readUbsDictionary(ubsGreek) });
  if (ubsHebrew) {
    write('ubs-hebrew', { row: rows.UBS_HEBREW, articles: readUbsDictionary(ubsHebrew) });
  }
  if (dodson) {
    write('step-greek', { row: rows.DODSON, articles: readDodson(dodson.text('dodson.xml')) });
  }
  if (stepHebrew) {
    // Only the first text file in the list is read.
    const [table = ''] = stepHebrew.list().filter((path) => path.endsWith('.txt'));
    const articles = readStepHebrew(stepHebrew.text(table));
    write('step-hebrew', { row: rows.STEP_HEBREW, articles });
  }
}
