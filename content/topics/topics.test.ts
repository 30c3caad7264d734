/*
 * Checks the built files, not the functions that make them, so a change to the step shows here
 * only after a new build. The first test follows the links within and between the two topic files
 * and looks at topics that need special handling. The second compares the article titles with the
 * sections that the book parser finds in the encyclopedia. Without the content they need, the
 * tests are skipped.
 */
import { readFileSync } from 'node:fs';
import type { Topics, TopicsIndex } from '@contract/searchIndexes';
import { findBook } from '@core/bible/books';
import { lettersOnly } from '@core/books/paragraphText';
import { parseBook } from '@core/books/parse/parseBook';
import { runGeneratorSync } from '@core/steps';
import { expect, test } from 'vitest';
import { FOLDER, readBuilt, versesOf } from '../checks/built';
import { hasContent, hasEverySource } from '../checks/hasContent';

/**
 * The encyclopedia is needed here too, because FAITH is expected to name it as a source.
 */
const whenBuilt = test.runIf(
  hasContent('/data/topics.json') && hasEverySource('library/encyclopedia'),
);

whenBuilt('topics lead to real verses and to each other', () => {
  const { topics, keywords } = readBuilt<TopicsIndex>('/data/naves-topics-index.json');
  const described = readBuilt<Topics>('/data/topics.json');
  // Built in the form of the index's verse keys, book number first: John 3:16 is "43:3:16".
  const real = new Set(
    versesOf('KJV').map(({ book, chapter, num }) => `${findBook(book)?.id}:${chapter}:${num}`),
  );
  const names = Object.keys(topics);
  // Without a least number, an empty index would pass the two checks that follow.
  expect(names.length).toBeGreaterThan(5300);
  expect(
    names.flatMap((name) => topics[name]?.verses ?? []).filter((key) => !real.has(key)),
  ).toEqual([]);
  expect(
    Object.values(keywords)
      .flat()
      .filter((name) => !topics[name]),
  ).toEqual([]);
  const related = Object.values(described).flatMap((topic) => topic.related);
  // Related topics are stored as shown, so "Everlasting Life" has to be put in capitals to be a
  // key again.
  expect(related.filter((name) => !described[name.toUpperCase()])).toEqual([]);

  expect(topics.BAPTISM?.verses).toEqual(expect.arrayContaining(['44:2:38', '45:6:4']));
  expect(keywords.baptism).toContain('BAPTISM');
  // The match comes from the stem of the name. The list must be exact, so another topic with this
  // word would fail here.
  expect(keywords.forgive).toEqual(['FORGIVENESS']);
  expect(described.BAPTISM).toMatchObject({
    name: 'Baptism',
    subtopics: expect.arrayContaining(["JOHN'S"]),
  });
  // The desert has its own.
  expect(described.SIN?.verses).toContain('Romans 5:12');
  expect(described.SIN?.verses).not.toContain('Exodus 16:1');
  expect(described['SIN (NAME)']?.verses).toContain('Exodus 16:1');
  // A topic that only points to another has that one's verses in the search.
  expect(topics['ETERNAL LIFE']?.verses).toContain('43:3:16');
  // The description keeps the pointer's own empty list, while the index has followed it.
  expect(described['ETERNAL LIFE']).toMatchObject({ verses: [], related: ['Everlasting Life'] });
  expect(described.FAITH).toMatchObject({ isbeSection: 'Faith', sources: ['Nave’s', 'ISBE'] });
  // In the source this headword carries a guess in brackets, which is removed.
  expect(described.DOG?.verses).toContain('Luke 16:21');
  expect(described["SABBATH DAY'S JOURNEY"]?.name).toBe("Sabbath Day's Journey");
});

const ENCYCLOPEDIA = '/xml-v3/international-standard-bible-encyclopaedia.xml';

test.runIf(hasContent('/data/topics.json', ENCYCLOPEDIA))(
  'each topic with an article in the encyclopedia leads to one that the library has',
  () => {
    const { sections } = runGeneratorSync(parseBook(readFileSync(FOLDER + ENCYCLOPEDIA, 'utf8')));
    const titles = new Set(sections.map(({ title }) => lettersOnly(title)));
    const linked = Object.values(readBuilt<Topics>('/data/topics.json')).flatMap(
      ({ isbeSection }) => isbeSection ?? [],
    );
    // Makes sure that there are links at all, since an empty list would pass the next check.
    expect(linked).toContain('Daniel (article)');
    expect(linked.filter((title) => !titles.has(lettersOnly(title)))).toEqual([]);
  },
);
