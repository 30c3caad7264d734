/** Every figure of Threads beside the same figure counted in another way, mostly by plain patterns. */
import { hasContent, hasWholeLibrary } from '@content/checks/hasContent';
import { PARAGRAPH_INDEX_FOLDER } from '@contract/paragraphIndex';
import { VERSE_INDEX_FOLDER } from '@contract/verseIndex';
import { books } from '@core/bible/books';
import { createTracer } from '@core/search/tracedWords';
import { wordFamily } from '@core/search/wordFamily';
import { beforeAll, describe, expect, test, vi } from 'vitest';
import { findChapter } from '@/scripture/bibleService';
import { type CatalogBook, libraryCatalog, loadLibraryCatalog } from '@/shared/library/catalog';
import { countCitingBooks } from '@/shared/library/libraryVerseIndex';
import { fetchContentText } from '@/store/content';
import { searchVerses } from '../searchVerses';
import { threadsEngine } from '../threadsEngine';
import { decadeOf } from './catalogView';
import { FakeWorker } from './fakeWorker';
import { findTopic } from './topicQueries';

const DECADE = 1850;
/**
 * Both bounds are inclusive, so 1850 to 1859 is one decade, and a bound on the year also leaves
 * out undated books.
 */
const scope = { categories: [], authors: [], from: DECADE, to: DECADE + 9 };
const PHRASES = ['holy spirit', 'kingdom of god', 'Mr. Campbell', 'in the name of'];

const readJson = async (path: string) => (await fetch(path)).json();
const letters = (text: string) => text.toLowerCase().replace(/æ/g, 'ae').replace(/œ/g, 'oe');
/**
 * The pattern must carry the g flag: without it, match returns one find with its groups, and the
 * length would be no count.
 */
const countOf = (pattern: RegExp, text: string) => text.match(pattern)?.length ?? 0;

/** Words of four letters or more from all over the text. */
function someWords(text: string, count: number): string[] {
  const words = text.match(/(?<![\p{L}'’])[a-z]{4,}(?![\p{L}'’])/gu) ?? [];
  // Three times as many places as words wanted, so that repeats may fall out: for 30 words out of
  // 9000 the step is 100, and places 7, 107, 207 and so on are taken. A step of 7 or less would
  // pick nothing, as no remainder could be 7.
  const step = Math.floor(words.length / (3 * count));
  return [...new Set(words.filter((_, at) => at % step === 7))].slice(0, count);
}

async function authorsWords({ xmlUrl }: CatalogBook): Promise<string[]> {
  const slug = /([^/]+)\.xml/.exec(xmlUrl)?.[1];
  const ads = await fetch(`/data/ads/${slug}.json`);
  const hidden = new Set<number>(ads.ok ? (await ads.json()).hide : []);
  const paragraphs = (await fetchContentText(xmlUrl)).match(/<p[ >].*?<\/p>/gs) ?? [];
  // Hidden places are numbers in the full list of paragraphs. Notes go with the digits before
  // them; inline tags vanish without a space, so that a word partly emphasized stays whole, while
  // other tags become a space and keep neighbours apart.
  return paragraphs
    .filter((_, at) => !hidden.has(at))
    .map((marked) =>
      letters(marked)
        .replace(/\d*<note.*?<\/note>/gs, '')
        .replace(/<\/?(?:em|strong|greek|scripture)\b[^>]*>/g, '')
        .replace(/<[^>]*>|&(?:lt|gt|amp|quot);|\s+/g, ' ')
        .replaceAll('&apos;', "'"),
    );
}

describe.runIf(hasContent(PARAGRAPH_INDEX_FOLDER) && hasWholeLibrary)('in the library', () => {
  const texts = new Map<number, string[]>();

  beforeAll(async () => {
    // The reader keeps the worker it starts, so the fake has to be in place before anything is
    // asked.
    vi.stubGlobal('Worker', FakeWorker);
    await loadLibraryCatalog();
    const ofDecade = libraryCatalog.filter(({ year = 0 }) => decadeOf(Number(year)) === DECADE);
    for (const book of ofDecade) texts.set(book.id, await authorsWords(book));
  });

  test('words and phrases, by book and in the passages that open', async () => {
    const all = [...texts.values()].flat().join('\n');
    const words = someWords(all, 30);
    expect(words).toHaveLength(30);
    // Spellings that occur in the texts, by family. A single word is counted in all its forms, so
    // its pattern has to list them.
    const forms = new Map<string, Set<string>>();
    for (const word of new Set(all.match(/\p{L}{4,}/gu))) {
      const family = wordFamily(word);
      forms.set(family, (forms.get(family) ?? new Set()).add(word));
    }
    const patternOf = (term: string) => {
      const typed = letters(term).match(/[a-z]+/g) ?? [];
      // Between the words of a phrase no letter, digit or end of a sentence may stand, except that
      // a word of up to three letters may have a full stop after it: "mr. campbell" is found,
      // "holy. spirit" is not.
      const gap = '[^\\p{L}\\d.!?]+|(?<=\\b[a-z]{1,3})[^\\p{L}\\d]+';
      const ofOne = () => [...(forms.get(wordFamily(term)) ?? [])].join('|');
      const pattern = typed.length > 1 ? typed.join(`(?:${gap})`) : ofOne();
      // No letter may touch the find, nor a letter with an apostrophe stand before it. A
      // possessive ending is allowed, so "campbell's" counts as "campbell".
      return new RegExp(`(?<![\\p{L}]|\\p{L}['’])(?:${pattern})(?:['’]s)?(?!['’]?\\p{L})`, 'gu');
    };

    for (const term of [...words, ...PHRASES]) {
      const { total, books: count, series } = await threadsEngine.wordByDecade(term, scope);
      const found = (series[0]?.books ?? []).map(({ bookId, count }) => [bookId, count] as const);
      const pattern = patternOf(term);
      const byHand = [...texts]
        .map(([id, paragraphs]) => [id, countOf(pattern, paragraphs.join('\n'))] as const)
        .filter(([, count]) => count > 0);
      // Maps are compared without regard to order, since the engine sorts by count and the texts
      // stand in catalogue order.
      expect(new Map(found), term).toEqual(new Map(byHand));
      expect(total).toBe(byHand.reduce((sum, [, count]) => sum + count, 0));
      expect(count).toBe(byHand.length);

      // Books are sorted by count, so this is one with the most finds. Its opened passages must
      // hold as many as were counted.
      const [bookId, counted] = found[0] as (typeof found)[number];
      const opened = await threadsEngine.passagesOfBook([term], bookId);
      const find = createTracer(term);
      expect(
        opened.flatMap(({ text }) => find(text)),
        term,
      ).toHaveLength(counted);
    }
  });

  test('two words together', async () => {
    const found = await threadsEngine.coOccurrenceFast('baptism', 'holy spirit', scope);
    // Paragraphs are counted, not finds: one that has both terms twice still counts once.
    const byHand = [...texts.values()].flat().filter((paragraph) => {
      return (
        /(?<!\p{L})bapti[sz](?:m|e)/u.test(paragraph) &&
        /(?<!\p{L})holy,? spirit(?!\p{L})/u.test(paragraph)
      );
    });
    expect(found?.total).toBe(byHand.length);
  });
});

test.runIf(hasContent('/data/topics.json'))(
  'a topic is found by the name that is shown',
  async () => {
    const topics = await threadsEngine.loadTopics();
    // Compared by identity, so a topic whose own name leads to another one is reported.
    const lost = Object.values(topics).filter((topic) => findTopic(topics, topic.name) !== topic);
    expect(lost.map(({ name }) => name)).toEqual([]);
  },
);

test.runIf(hasContent(VERSE_INDEX_FOLDER, '/data/topics.json') && hasWholeLibrary)(
  'the citations of a topic, by book and in the passages that open',
  async () => {
    vi.stubGlobal('Worker', FakeWorker);
    const found = await threadsEngine.topicByDecade('anointing');
    if (!('topic' in found) || 'noVerses' in found) throw new Error('no such topic');
    const perVerse = await Promise.all(found.topic.verses.map(countCitingBooks));
    const byHand = perVerse.flatMap((ofVerse) => ofVerse ?? []);
    const sum = byHand.reduce((sum, { count }) => sum + count, 0);
    // The count by hand knows no years, so the undated share has to be added to the total.
    expect(found.total + found.undated).toBe(sum);
    for (const { books } of found.series.slice(0, 4)) {
      const [{ bookId, count }] = books as [(typeof books)[number]];
      const opened = await threadsEngine.citationsOfBook(found.topic.name, bookId);
      // A paragraph can cite several verses of the topic, so verses are counted and not passages.
      expect(opened.flatMap(({ verses = [] }) => verses)).toHaveLength(count);
    }
  },
);

/** Each has a place whose tag names another number than its lemma. */
const TAGGED_OTHERWISE = ['G3376', 'G4113'];

test.runIf(hasContent('/data/greeklex/lemmas.json', '/lexicon/hebrew-lexicon-master.json'))(
  'every Greek and Hebrew word stands as often as the lexicons say',
  async () => {
    const counts = new Map<string, number>();
    const greek: (string | number)[][] = await readJson('/data/greeklex/lemmas.json');
    for (const [, number, , , , count] of greek.filter(([, number]) => number)) {
      // Zeros after the letter go, so G0025 becomes G25. Where lemmas share a number, their counts
      // are added up.
      const strongs = String(number).replace(/^G0+/, 'G');
      counts.set(strongs, (counts.get(strongs) ?? 0) + Number(count));
    }
    const hebrew = await readJson('/lexicon/hebrew-lexicon-master.json');
    for (const [strongs, { occurrences }] of Object.entries<{ occurrences: number }>(
      hebrew.lexicon,
    ))
      counts.set(strongs, occurrences);
    const wrong: string[] = [];
    for (const [strongs, count] of counts) {
      const { total } = await threadsEngine.acrossTheBible(strongs);
      if (total !== count) wrong.push(strongs);
    }
    // The order matters too: numbers come out as the Greek file first names them.
    expect(wrong).toEqual(TAGGED_OTHERWISE);
  },
);

test.runIf(hasContent('/data/bibles/KJV/'))(
  'English words stand as often as one reads them',
  async () => {
    const verses = books.flatMap(({ name, chapters }) =>
      Array.from({ length: chapters }, (_, at) => findChapter(name, at + 1)?.verses ?? []).flat(),
    );
    // Marks go without leaving a space, so a word that holds one stays whole. All is in small
    // letters, which is why the pattern for God is too.
    const text = verses
      .map(({ text }) => text.replace(/<[^>]*>|[{}|‖‹›´]/g, ''))
      .join('\n')
      .toLowerCase();
    const patterns: [string, RegExp][] = [
      ['holy ghost', /\bholy ghost\b/g],
      ['grace', /\bgrac(?:e|es|ed|eful)\b/g],
      ['sin', /\bsin(?:s|ned|ning|neth|nest|ful)?\b/g],
      ['God', /\bgods?\b/g],
    ];
    for (const [word, pattern] of patterns) {
      const { total, refs, series } = await threadsEngine.englishAcrossTheBible(word, searchVerses);
      expect(total, word).toBe(countOf(pattern, text));
      expect(refs).toHaveLength(total);
      expect(series.reduce((sum, { count }) => sum + count, 0)).toBe(total);
    }
  },
);
