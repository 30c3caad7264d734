/*
 * Gathers the words of the Latin and German books that two other steps put out, and writes a table
 * for each language from word to respelling.
 */
import type { LatinBook } from '@contract/latinAndGerman';
import type { Pronunciations } from '@contract/lexicons';
import type { Folder, StepContext } from '../../step';
import { GERMAN_SOUNDS, LATIN_SOUNDS } from './sounds';
import type { respellings } from './step';
import { respell, type Sound } from './syllables';

export function build({ outputOf, output }: StepContext<typeof respellings>): void {
  const file: Partial<Pronunciations> = {
    latin: respellWords(outputOf('latin'), '/latinMerged/', LATIN_SOUNDS),
    german: respellWords(outputOf('german'), '/german/', GERMAN_SOUNDS),
  };
  output.json('/data/pronunciation-latin-german.json', file);
}

function respellWords(texts: Folder, folder: string, sounds: Sound[]): Record<string, string> {
  const books = texts.list().filter((path) => path.includes(folder));
  const words = books.flatMap((path) => {
    // German books are read through the same type, so they need the same nesting of chapters,
    // verses and words.
    const { chapters }: LatinBook = JSON.parse(texts.text(path));
    return chapters.flatMap(({ verses }) =>
      verses.flatMap(({ words = [] }) => words.map(({ t }) => t)),
    );
  });
  // Repeats are dropped before the costly respelling; "Wort" and "wort" stay separate keys, though
  // respell lowercases both.
  return Object.fromEntries([...new Set(words)].map((word) => [word, respell(word, sounds)]));
}
