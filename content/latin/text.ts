import { type Bible, mapVerses, onlyTestament } from '../formats/bible';
import { readOsisModule } from '../formats/sword';
import type { Folder } from '../step';
import { countAsInEnglish, type Renumbering } from '../translations/englishVerses';
import { cutWords, type PrintedWord } from '../translations/words';

const RENUMBERING: Renumbering = {
  divided: [
    ['Matt', 17, 14, 14],
    ['Mark', 4, 40, 9],
    ['John', 11, 56, 18],
    ['Acts', 7, 55, 18],
    ['Acts', 14, 6, 13],
    ['Acts', 19, 40, 17],
    ['2Cor', 1, 23, 15],
    ['2Cor', 13, 12, 5],
  ],
  joined: [['John', 6, 52]],
  moved: [
    ['Mark', 8, 39, 'verse'],
    ['Rev', 12, 18, 'start'],
  ],
};

/** The words of the Clementine New Testament. */
export function readVulgate(source: Folder): Bible<PrintedWord[]> {
  const text = onlyTestament(readOsisModule(source), 'NT');
  const bible = mapVerses(text, (osis) => cutWords(osis.replace(/<[^>]*>/g, '')));
  countAsInEnglish(bible, RENUMBERING);
  return bible;
}
