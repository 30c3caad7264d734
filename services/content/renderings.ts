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

type Families = ReadonlySet<string>;

/**
 * For each Hebrew and Greek word of some verses, the families of English words that render it anywhere
 * in the installed versions: for the "stripes" of Isaiah 53:5 also "wound".
 */
export function createRenderings(contentFolder: string) {
  const inContent = (path: string) => join(contentFolder, '/data', path);
  const readVerses = followJson<Record<string, string[]>>(inContent('verse-strongs-index.json'));
  const readShard = followEach(
    (file) => followFile(file, (text) => readFamilies(JSON.parse(text))),
    MOST_SHARDS,
  );

  function renderingsOf(strongs: string): Families {
    const folder = strongs.startsWith('H') ? 'renderings-occ-ot' : 'renderings-occ-nt';
    const hundred = Math.floor(Number.parseInt(strongs.slice(1), 10) / 100);
    const file = inContent(`wordstudy/${folder}/${strongs[0]}${hundred}.json`);
    return readShard(file)?.get(strongs) ?? new Set();
  }

  return (book: string, chapter: number, first: number, last: number): Families[] => {
    const verses = readVerses() ?? {};
    const found = new Set<string>();
    for (let verse = first; verse <= last; verse += 1) {
      const words = verses[`${book} ${chapter}:${verse}`];
      if (!words) break;
      for (const strongs of words) found.add(strongs);
    }
    return [...found].map(renderingsOf);
  };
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
      const families = new Set(words.map(wordFamily));
      return [key, families.size > MOST_RENDERINGS ? new Set<string>() : families];
    }),
  );
}
