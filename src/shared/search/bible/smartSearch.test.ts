/*
 * Checks the Bible search in two ways: against a slow scan that works out matches and scores anew
 * from the plain text, and against passages that given questions should lead to. The index lives
 * in module state that the tests share, so it is built once, after a look at how the search
 * behaves without it. `search` and `smartSearch` answer at once from memory, while
 * `smartSearchAsync` is awaited and can fetch another version first. Tests that depend on optional
 * content are skipped where it is not installed.
 */
import { hasContent } from '@content/checks/hasContent';
import { books } from '@core/bible/books';
import { SUBJECTS_FILE } from '@core/search/indexFiles';
import { wordFamily } from '@core/search/wordFamily';
import { beforeAll, expect, test, vi } from 'vitest';
import { getChapter } from '@/scripture/bibleService';
import { ensureTranslation, initialize, isReady, stats } from './bibleIndex';
import { search, smartSearch, smartSearchAsync } from './smartSearch';

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  // Has to come before `initialize`, since nothing resets the index afterwards. A search that is
  // too early gives an empty list and does not throw.
  expect([isReady(), stats().buildMs, smartSearch('love')]).toEqual([false, null, []]);
  // Two calls at once share one load, and both must resolve.
  await Promise.all([initialize(), initialize()]);
});

const places = (hits: { reference: string }[]) => hits.map(({ reference }) => reference);

/** A verse as the plain scan sees it. */
interface Verse {
  reference: string;
  words: Set<string>;
  /**
   * The families of `words`, so a verse that has a word exactly also has its family.
   */
  families: Set<string>;
  /**
   * In lower case, with single spaces between the words and one at either end, so that a phrase
   * with a space on both sides matches whole words even at the edges of a verse. Apostrophes are
   * kept, unlike in `words`.
   */
  text: string;
}

function readVerses(): Verse[] {
  // Remembers the family of each distinct word, as the same words return in thousands of verses.
  const families = new Map<string, string>();
  const familyOf = (word: string) => {
    const family = families.get(word) ?? wordFamily(word);
    families.set(word, family);
    return family;
  };
  return books.flatMap(({ name, chapters }) =>
    Array.from({ length: chapters }, (_, at) => getChapter(name, at + 1)).flatMap((chapter) =>
      chapter.verses.map(({ num, text }) => {
        // Splits at the straight apostrophe as well: "lord's" becomes "lord" and "s".
        const words = text.toLowerCase().match(/[^\s.,;:?!"'`()[\]{}—–-]+/g) ?? [];
        return {
          reference: `${chapter.reference}:${num}`,
          words: new Set(words),
          families: new Set(words.map(familyOf)),
          text: ` ${text.toLowerCase().replace(/[^a-z0-9']+/g, ' ')} `,
        };
      }),
    ),
  );
}

/** Goes through the whole text for each word of the query, rule by rule. */
function scan(verses: Verse[], query: string) {
  const words = query.split(' ').map((word) => {
    const count = verses.filter((verse) => verse.words.has(word)).length;
    // Rare words weigh more. One that stands in a single verse gets ln(31106 / 2) + 1, about 10.7;
    // one in 9,999 verses gets about 2.1.
    return { word, family: wordFamily(word), weight: Math.log(31106 / (count + 1)) + 1 };
  });
  const all = words.reduce((sum, { weight }) => sum + weight, 0);
  return verses.flatMap(({ reference, words: own, families, text }) => {
    let [points, covered] = [0, 0];
    for (const { word, family, weight } of words) {
      // An exact word gains 15, because its family matches too; another form of it gains 5.
      const gain = (own.has(word) ? 10 : 0) + (families.has(family) ? 5 : 0);
      points += gain;
      // The weight counts in full even if just the family matched.
      if (gain > 0) covered += weight;
    }
    if (points === 0) return [];
    // A single word gets nothing extra for being a phrase, since its exact match is already in the
    // points.
    const phrase = words.length > 1 && text.includes(` ${query} `) ? 500 : 0;
    // Squaring punishes gaps: of two equally heavy words, one exact match gives 0.25 * 600 + 15 =
    // 165, while a single-word query that matches exactly gets 615. Two exact words as a phrase
    // would reach 600 + 30 + 500 = 1130, which the cap brings down to 780, below the 800 of
    // `lemmaSearch`.
    const score = Math.round((covered / all) ** 2 * 600) + Math.min(points, 99) + phrase;
    return `${reference} ${Math.min(score, 780)}`;
  });
}

test('200 random words, alone and in pairs, find what a scan of the whole text finds', () => {
  const verses = readVerses();
  // Sorted, so that the picks depend on which words there are and not on where they first occur.
  const words = [...new Set(verses.flatMap((verse) => [...verse.words]))].sort();
  let seed = 20260;
  const pickWord = () => {
    // A fixed start makes every run pick the same words, so a failure can be repeated. The product
    // stays well below 2^53 and is therefore exact; the first step gives 977970460.
    seed = (seed * 48271) % 2147483647;
    return words[seed % words.length] ?? '';
  };
  const queries = [
    ...Array.from({ length: 200 }, pickWord),
    ...Array.from({ length: 20 }, () => `${pickWord()} ${pickWord()}`),
    'the lord',
    'loved his own',
  ];
  // Leaves out single letters, such as the "s" that is split from "lord's".
  for (const query of queries.filter(({ length }) => length > 1)) {
    // The limit is higher than the number of verses, so nothing is cut off before the comparison.
    const found = search(query, { limit: 40_000 });
    const scored = found.map(({ reference, score }) => `${reference} ${score}`);
    // The scan goes by the Bible's order and the search by score, so both are sorted as strings.
    // What must agree is which verses are found and the exact score of each; their order has its
    // own test.
    expect(scored.sort(), query).toEqual(scan(verses, query).sort());
  }
});

test('equal verses stand in the order of the Bible, and a limit keeps the best', () => {
  const all = search('grace', { limit: 1000 });
  // Both verses have the word once and score the same, so their place in the Bible decides.
  expect(places(all).slice(0, 2)).toEqual(['Genesis 6:8', 'Genesis 19:19']);
  // A short list must be the beginning of the long one, or the limit would have dropped better
  // verses.
  expect(search('grace', { limit: 20 })).toEqual(all.slice(0, 20));
  expect(search('grace of our lord', { limit: 3 })).toEqual(
    search('grace of our lord', { limit: 40_000 }).slice(0, 3),
  );
});

// A number after a semicolon stays in the chapter when a verse came before it, a lone number after
// Jude is a verse because the book has one chapter, and a word beside a chapter does not narrow
// it: Psalm 117 is listed whole.
test.each([
  ['Rom 8:28,29;31', ['Romans 8:28', 'Romans 8:29', 'Romans 8:31']],
  ['Ps 23', [1, 2, 3, 4, 5, 6].map((verse) => `Psalms 23:${verse}`)],
  ['Jude 3', ['Jude 1:3']],
  ['John 3:16 and Rom 5:8', ['John 3:16', 'Romans 5:8']],
  ['Ps 117 nations', ['Psalms 117:1', 'Psalms 117:2']],
])('"%s" lists the verses that it names', (query, expected) => {
  expect(places(smartSearch(query))).toEqual(expected);
});

test('what stands in a verse word for word comes first, beside the passages that are called so', async () => {
  const verses = readVerses().filter((_, at) => at % 311 === 0);
  // Takes the third to fifth word of every 311th verse, from the first on: Genesis 1:1 gives
  // "beginning god created".
  const phrases = verses.map(({ text }) => text.trim().split(' ').slice(2, 5).join(' '));
  for (const phrase of ['holy holy holy', 'verily verily', ...phrases]) {
    const [first] = await smartSearchAsync(phrase);
    // A passage found by its name may stand first instead of the verse, and is let through here.
    // No result at all fails.
    expect(first?.matchedTopic ? 'phrase' : first?.has, phrase).toBe('phrase');
  }
});

test('a word that the version does without is looked for in its older form', () => {
  const hits = smartSearch('donkey');
  expect(hits.length).toBeGreaterThan(50);
  // The word boundaries keep "pass" or "assembly" from counting as the older word.
  expect(hits[0]?.text).toMatch(/\bass(es)?\b/i);
  expect(hits.expansion).toEqual({ kind: 'lexical', term: 'donkey', phrases: ['ass'] });
});

test('one word finds every verse that has it, in both testaments', () => {
  const hits = smartSearch('love', { limit: 40_000 });
  expect(hits.filter(({ has }) => has === 'phrase')).toHaveLength(281);
  // No verse may be listed twice, whichever rule found it.
  expect(new Set(places(hits)).size).toBe(hits.length);
  // The limit applies to the verses of the chosen testament, so ten of them still come back.
  expect(smartSearch('love', { testament: 'NT', limit: 10 })).toHaveLength(10);
});

// The spaces in each pattern rely on the padded text of `readVerses`. The number is the least that
// must be found, so that two empty lists cannot agree and pass.
test.each([
  ['kings', / kings'? /, 1],
  ['the kings', / the kings'? /, 1],
  ['the lords day', / the lord's day /, 1],
  ['my fathers house', / my father's house /, 5],
])(
  '"%s" is counted where it stands, and a phrase may lack its apostrophe',
  (typed, form, least) => {
    const expected = readVerses().filter(({ text }) => form.test(text));
    const found = smartSearch(typed, { limit: 40_000 }).filter(({ has }) => has === 'phrase');
    expect(places(found).sort()).toEqual(expected.map(({ reference }) => reference).sort());
    expect(found.length).toBeGreaterThanOrEqual(least);
  },
);

test('a word that no version has becomes the nearest, and the results say so', () => {
  const hits = smartSearch('beleive on the lord');
  // One correction and no more: the other words stay as typed.
  expect(hits.corrections).toEqual([{ typed: 'beleive', meant: 'believe' }]);
  expect(hits[0]?.text).toMatch(/believe/i);
  // With no word near enough, the result is empty rather than a far-fetched guess.
  expect(smartSearch('xyzzyxyz')).toEqual([]);
});

test.runIf(hasContent(SUBJECTS_FILE, '/data/bibles/BSB/'))(
  'half a verse, a story, a subject or a name finds its passage first',
  async () => {
    // Besides phrases and stories, there are slips to mend ("deth", "nebucadnezers") and figures
    // that the KJV writes out in words, such as 666.
    const questions = {
      'armor of god': 'Ephesians 6:11',
      'good samaritan': 'Luke 10:25',
      'do not be anxious about anything': 'Philippians 4:6',
      'love thy neighbour as thyself': 'Leviticus 19:18',
      'what does the bible say about gossip?': 'Proverbs 11:13',
      'what is love?': '1 Corinthians 13:4',
      'what is hope?': 'Romans 8:24',
      'the wages of sin is deth': 'Romans 6:23',
      'nebucadnezers dream': 'Daniel 2:1',
      'why did cain kill abel': 'Genesis 4:3',
      'when did the sun stand still?': 'Joshua 10:12',
      '666': 'Revelation 13:18',
      '153': 'John 21:11',
      '1260 days': 'Revelation 11:3',
      'luke 10 lepers': 'Luke 17:11',
      'revelation 7 churches': 'Revelation 1:11',
    };
    // Gathers the answers before comparing, so that a failure shows every question that went wrong
    // and not just the first.
    const found: Record<string, string | undefined> = {};
    for (const question of Object.keys(questions))
      found[question] = (await smartSearchAsync(question))[0]?.reference;
    expect(found).toEqual(questions);
    const [samaritan] = await smartSearchAsync('good samaritan');
    // A story is one result: `reference` is its first verse, and `passage` its whole range.
    expect(samaritan).toMatchObject({
      passage: 'Luke 10:25-37',
      matchedTopic: 'The good Samaritan',
    });
  },
);

test.runIf(hasContent(SUBJECTS_FILE, '/data/bibles/BSB/'))(
  'a story in other words, a grief and a record have their passage among the first three',
  async () => {
    // The wording here shares little with the verses, so a place among the first three is enough.
    const questions = {
      'somebody hid in a well and a woman covered it with grain': '2 Samuel 17:17',
      'the criminals who died next to Jesus': 'Luke 23:39',
      'men dig through the ceiling to get their friend to Jesus': 'Mark 2:1',
      'a short tax collector': 'Luke 19:1',
      'what did Jesus write on the ground': 'John 8:3',
      'our miscarriage': '2 Samuel 12:22',
      'our son is getting divorced': 'Malachi 2:14',
      'my mother has dementia': 'Ephesians 6:2',
      'my aunt passed away this morning': 'Psalms 34:18',
      'I have nobody to talk to': 'Psalms 68:6',
      'sometimes I doubt my salvation': '1 John 5:13',
      'who was Timothy’s grandmother': '2 Timothy 1:5',
      'who was the tallest man in the Bible': '1 Samuel 17:4',
      'what happens to christians after death': 'Luke 23:42',
    };
    for (const [question, verse] of Object.entries(questions))
      expect(places(await smartSearchAsync(question, { limit: 3 })), question).toContain(verse);
  },
);

test.runIf(hasContent(SUBJECTS_FILE, '/data/bibles/BSB/'))(
  'who asks what somebody said of a subject finds his own words on it, and who asks for a chapter the one on it',
  async () => {
    // The colon after the chapter keeps "Matthew 6" from matching Matthew 60 or the like, and both
    // of the first two results must fit the pattern.
    const questions = {
      'What did Jesus say about worry?': /^(?:Matthew 6|Luke 12):/,
      'what did Jesus say about children': /^(?:Matthew 1[89]|Mark (?:9|10)|Luke (?:9|18)):/,
      'what does the apostle Paul teach on spiritual gifts': /^(?:1 Corinthians 1[24]|Romans 12):/,
      'verses where James talks about temptation': /^James [14]:/,
      'what did Stephen say about the temple': /^Acts 7:/,
      'what does Peter say to husbands': /^[12] Peter /,
      'what does Proverbs say about anger': /^Proverbs /,
      'chapter about faith': /^(?:Hebrews 11|James 2|Galatians 3):/,
      'which chapter talks about the resurrection': /^(?:1 Corinthians 15|Matthew 28|John 20):/,
    };
    for (const [question, expected] of Object.entries(questions))
      for (const place of places(await smartSearchAsync(question, { limit: 2 })))
        expect(place, question).toMatch(expected);
  },
);

test.runIf(hasContent('/data/bibles/BSB/'))(
  'another version is fetched when it is first searched',
  async () => {
    // A version that is not offered gives false and does not throw.
    expect(await ensureTranslation('web')).toBe(false);
    // This fetches the version and keeps its index, which the plain `search` below needs: until
    // then `wordIndexOf` falls back to the KJV.
    const hits = await smartSearchAsync('donkey', { translation: 'bsb', limit: 500 });
    expect(hits[0]?.version).toBe('BSB');
    expect(hits[0]?.text).toMatch(/donkey/i);
    // This version has the word itself, so no older form is looked for.
    expect(hits.expansion).toBeUndefined();
    // Where a quotation begins, its first word is found too.
    expect(places(search('“Let', { translation: 'bsb', limit: 5 }))).toContain('Genesis 1:3');
  },
);

test.runIf(hasContent(SUBJECTS_FILE, '/data/bibles/BSB/'))(
  'a passage shows the verse that answers, and its first where its name says all',
  async () => {
    const questions = {
      'what did Jesus say on the cross': 'Luke 23:34',
      'what did Peter say at Pentecost': 'Acts 2:38',
      'what did Ruth say to Naomi': 'Ruth 1:16',
      'what did the angel say to the shepherds': 'Luke 2:10',
      'the good samaritan': 'Luke 10:25',
      'the prodigal son': 'Luke 15:11',
    };
    const found: Record<string, string | undefined> = {};
    for (const question of Object.keys(questions)) {
      const [hit] = await smartSearchAsync(question, { limit: 1 });
      // A passage may carry the verse that answers the question; without one, its own first verse
      // is compared, as with the good Samaritan.
      found[question] = (hit?.answer ?? hit)?.reference;
    }
    expect(found).toEqual(questions);
  },
);

/**
 * These are beginnings of paths: `lemmaSearch` reads "/data/greek-strongs-index.json".
 */
const hasIndexes = hasContent('/data/greek-strongs', '/data/hebrew-strongs', '/data/naves-topics');

test.runIf(hasIndexes)(
  'a Greek or Hebrew word is found by its number and by any of its forms',
  async () => {
    // A small "h" is accepted in the number. The high limit matters, because `lemmaSearch`
    // otherwise stops at 200 verses.
    const god = await smartSearchAsync('h430', { limit: 5000 });
    expect(god[0]).toMatchObject({ reference: 'Genesis 1:1', gloss: 'God', matchType: 'lemma' });
    // The same word with its vowel points and accent must give the same verses in the same order.
    expect(places(await smartSearchAsync('אֱלֹהִ֑ים', { limit: 5000 }))).toEqual(places(god));
    // The book of Esther does not mention God, so a hit there would be a false one.
    expect(places(god)).not.toContain('Esther 1:1');
    // Typed without its accent, the form must still lead to the same word as the number G26.
    const love = places(await smartSearchAsync('αγαπη', { limit: 500 }));
    expect(love).toContain('1 Corinthians 13:13');
    expect(places(await smartSearchAsync('G26', { limit: 500 }))).toEqual(love);
  },
);
