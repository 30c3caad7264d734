/*
 * Turns the OSIS module in a folder into a Bible whose verses are lists of printed words. The text
 * is cut down to the New Testament, then each verse loses its tags and is cut into words. Only
 * after that are the verses recounted as in English Bibles, by a table of the places that differ.
 */
import { type Bible, mapVerses, onlyTestament } from '../formats/bible';
import { readOsisModule } from '../formats/sword';
import type { Folder } from '../step';
import { countAsInEnglish, type Renumbering } from '../translations/englishVerses';
import { cutWords, type PrintedWord } from '../translations/words';

const RENUMBERING: Renumbering = {
  longer: [
    ['Matt', 16, 3, 11],
    ['Matt', 21, 25, 11],
    ['Luke', 9, 7, 7],
    ['Luke', 9, 42, 13],
    ['Luke', 9, 43, 16],
    ['Luke', 22, 66, -6],
    ['John', 10, 41, 9],
    ['John', 12, 24, 10],
    ['Acts', 7, 59, -6],
    ['Acts', 9, 6, 16],
    ['Acts', 11, 25, -5],
    ['Acts', 13, 30, -7],
    ['Acts', 13, 38, -10],
    ['Rom', 5, 8, 5],
    ['Col', 1, 2, 12],
    ['1Thess', 1, 1, 4],
    ['2Tim', 4, 8, -5],
    ['2Tim', 4, 9, -10],
    ['Rev', 20, 7, -25],
    ['Rev', 20, 8, -12],
    ['Rev', 20, 9, -15],
  ],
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
  // Tags go without leaving a space, so words that only a tag parts would run together.
  const bible = mapVerses(text, (osis) => cutWords(osis.replace(/<[^>]*>/g, '')));
  // Nothing is taken from this call: it changes the Bible in place.
  countAsInEnglish(bible, RENUMBERING);
  return bible;
}
