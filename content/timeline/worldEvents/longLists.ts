/** The lists that are not confined to what is best known. */
import type { WorldCategory } from '@contract/timeline';
import type { Folder } from '../../step';
import { dateInCentury, fromAstronomicalYear } from '../years';
import { dateInYear } from './dateInYear';
import type { FoundEvent } from './foundEvent';
import { BATTLES_FILE, ITEMS_FILE } from './step';

export interface Item {
  id: string;
  label: string;
  description: string;
  year: number;
  instance_of: string[];
  wikipedia_title: string;
}

interface Battle {
  event: string;
  date: string;
  label: string;
  article: string;
}

const WRITINGS = new Set([
  'literary work',
  'written work',
  'novel',
  'poem',
  'epic poem',
  'religious text',
  'play',
]);
const MUSIC = new Set([
  'musical composition',
  'opera',
  'dramatico-musical work',
  'ballet',
  'oratorio',
  'song',
]);

/** The better dated lists have the printed books. */
const FIRST_PRINTED_BOOKS = 1450;
/**
 * The first part matches at the start of a word only, as in "Bible" or "biblical"; the second
 * matches anywhere, and case does not count.
 */
const OF_THE_BIBLE = /\bbibl|jewish religious/i;

export function readItems(list: Folder): Item[] {
  // One JSON object to a line. Blank lines, such as the one after a final line break, are dropped
  // because JSON.parse would throw on them.
  const lines = list.text(ITEMS_FILE).split('\n');
  return lines.filter((line) => line.trim()).map((line) => JSON.parse(line));
}

/** This list has no year 0. */
export function booksAndMusicOf(items: Item[]): FoundEvent[] {
  return items.flatMap((item) => {
    const category = categoryOf(item);
    if (!category) return [];
    const { id, year, label, description, wikipedia_title } = item;
    // A round hundred is taken for its century whatever the category: 1400 becomes 1301 with "14th
    // century", and -800 stays -800 with "8th century BC". Other years go in without a shift by
    // one.
    return {
      category,
      qid: id,
      ...(year % 100 === 0 ? dateInCentury(year) : dateInYear(year, category)),
      title: label,
      summary: description,
      article: wikipedia_title,
    };
  });
}

function categoryOf({ instance_of, year, description }: Item): WorldCategory | null {
  // Music is tested first and counts at any date, so an item that is both a song and a poem is
  // music. Writings count only before 1450.
  if (instance_of.some((kind) => MUSIC.has(kind))) return 'music';
  const isAncientBook =
    year < FIRST_PRINTED_BOOKS &&
    instance_of.some((kind) => WRITINGS.has(kind)) &&
    !OF_THE_BIBLE.test(description);
  return isAncientBook ? 'books' : null;
}

export function readBattles(list: Folder): FoundEvent[] {
  const battles: Battle[] = JSON.parse(list.text(BATTLES_FILE));
  // parseInt stops after the leading year and keeps its sign, so a date such as "-0489-01-01"
  // gives -489, which the shift for the missing year 0 turns into -490, or "490 BC". The item id
  // is whatever follows the last slash of the event.
  return battles.map(({ event, date, label, article }) => ({
    category: 'battles',
    qid: event.slice(event.lastIndexOf('/') + 1),
    ...dateInYear(fromAstronomicalYear(Number.parseInt(date, 10)), 'battles'),
    title: label,
    article: articleTitle(article),
  }));
}

/** From its address. */
function articleTitle(address: string): string {
  // An address ending in "/wiki/Battle_of_Marathon" gives "Battle of Marathon". Percent escapes
  // are decoded too.
  const name = address.slice(address.indexOf('/wiki/') + '/wiki/'.length);
  return decodeURIComponent(name).replaceAll('_', ' ');
}
