import type { BibleName } from '@contract/searchIndexes';
import { bookCode } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import { weightOf } from '@core/search/letterDistance';
import { distanceOfSounds, soundOfName } from '@core/search/nearestName';
import { readOsisModule } from '../formats/sword';
import { Tally } from '../originals/tally';
import type { Folder } from '../step';

/** So far a letter at the most, or it is another name of the verse. */
const MOST_DISTANCE = 0.18;
/** The prophet Micah is Michæas, and the one of Judges is Michas. */
const MOST_NAMES = 2;

/**
 * How the Vulgate writes the names of the KJV, and after it Spanish, French and older English
 * Bibles: of the names in the same verses those that sound most alike.
 */
export function findLatinNames(
  vulgate: Folder,
  bibles: Folder,
  names: readonly BibleName[],
): Map<string, string[]> {
  const known = new Set(names.map(([name]) => name));
  const inSameVerse = new Tally();
  for (const [book, chapters] of readOsisModule(vulgate)) {
    const kjv: ChapterMap = JSON.parse(bibles.text(`/data/bibles/KJV/${bookCode(book)}.json`));
    for (const [chapter, verses] of chapters.entries())
      for (const [verse, osis] of verses.entries()) {
        const english = kjv[chapter + 1]?.verses[verse]?.text.toLowerCase().match(/[a-z]+/g);
        const latin = osis.replace(/<[^>]*>/g, '').match(/\p{Lu}\p{Ll}+/gu) ?? [];
        for (const name of new Set(english))
          if (known.has(name)) for (const other of latin) inSameVerse.add(name, other);
      }
  }
  const found = new Map<string, string[]>();
  for (const [name, , ...sounds] of names) {
    const ranked = inSameVerse.ranked(name).map(([latin, count]) => {
      const heard = soundOfName(latin);
      const distances = sounds.map((sound) => distanceOfSounds(heard, sound));
      const distance = Math.min(...distances) / heard.length;
      return { latin, distance, cost: distance - weightOf(count) };
    });
    const nearest = ranked
      .filter(({ distance }) => distance <= MOST_DISTANCE)
      .sort((a, b) => a.cost - b.cost)
      .slice(0, MOST_NAMES);
    // "Sephoram" is a form of Sephora.
    found.set(
      name,
      nearest.map(({ latin }) => latin.replace(/(?<=[ae])m$/, '')),
    );
  }
  return found;
}
