import { join } from 'node:path';
import type { RenderingsShard } from '@contract/wordStudy';
import { wordFamily } from '@core/search/wordFamily';
import { followEach, followFile, followJson } from './followedFiles';

/** By their hundreds, all of them. */
const MOST_SHARDS = 150;
/** Of a word's uses: a rarer rendering has another sense, or stands there by chance. */
const LEAST_USED = 0.02;
/** A word that is rendered in more ways, such as "and", has no sense of its own. */
const MOST_RENDERINGS = 80;

/** The last hundreds of the Hebrew and of the Greek words */
const LAST_SHARDS = { H: 86, G: 56 };

type Families = ReadonlySet<string>;

export function createRenderings(contentFolder: string) {
  const inContent = (path: string) => join(contentFolder, '/data', path);
  const readVerses = followJson<Record<string, string[]>>(inContent('verse-strongs-index.json'));
  const readShard = followEach(
    (file) => followFile(file, (text) => readFamilies(JSON.parse(text))),
    MOST_SHARDS,
  );

  const shardOf = (letter: string, hundred: number) =>
    readShard(
      inContent(
        `wordstudy/renderings-occ-${letter === 'H' ? 'ot' : 'nt'}/${letter}${hundred}.json`,
      ),
    );

  function renderingsOf(strongs: string): Families {
    const hundred = Math.floor(Number.parseInt(strongs.slice(1), 10) / 100);
    return shardOf(strongs.charAt(0), hundred)?.get(strongs) ?? new Set();
  }

  /**
   * For each Hebrew and Greek word of some verses, the families of English words that render it anywhere
   * in the installed versions: for the "stripes" of Isaiah 53:5 also "wound".
   */
  function readRenderings(book: string, chapter: number, first: number, last: number): Families[] {
    const verses = readVerses() ?? {};
    const found = new Set<string>();
    for (let verse = first; verse <= last; verse += 1) {
      const words = verses[`${book} ${chapter}:${verse}`];
      if (!words) break;
      for (const strongs of words) found.add(strongs);
    }
    return [...found].map(renderingsOf);
  }

  const shards = Object.entries(LAST_SHARDS).flatMap(([letter, last]) =>
    Array.from({ length: last + 1 }, (_, hundred) => () => shardOf(letter, hundred)),
  );
  /** A single word may have both in a phrase. */
  function renderSame(word: string, other: string): boolean {
    const isRendered = (families: Families) => families.has(word) && families.has(other);
    const found = shards.flatMap((read) => [...(read()?.values() ?? [])].filter(isRendered));
    return found.length > 1;
  }

  return { readRenderings, renderSame, shards };
}

/** To find the family of each rendering anew would take seconds. */
const known = new Map<string, string>();
function familyOf(word: string): string {
  const family = known.get(word) ?? wordFamily(word);
  known.set(word, family);
  return family;
}

function readFamilies({ strongs }: RenderingsShard): Map<string, Families> {
  return new Map(
    Object.entries(strongs).map(([key, versions]) => {
      const renderings = Object.values(versions).flatMap(({ r }) => {
        const uses = r.reduce((sum, [, items]) => sum + items.length, 0);
        return r
          .filter(([, items]) => items.length >= uses * LEAST_USED)
          .map(([english]) => english);
      });
      const words =
        renderings
          .join(' ')
          .toLowerCase()
          .match(/\p{L}+/gu) ?? [];
      const families = new Set(words.map(familyOf));
      return [key, families.size > MOST_RENDERINGS ? new Set<string>() : families];
    }),
  );
}
