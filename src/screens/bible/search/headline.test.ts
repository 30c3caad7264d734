/*
 * Typed queries are searched in the KJV with findVerses, and the sentence that headlineOf makes of
 * its hits and words is compared with the expected one. The first table pins the wording for
 * phrases, single words, numbers, questions and queries that name a book. The second test takes
 * the same path but looks at the words and references themselves, to show that two ways of naming
 * the New Testament give one result. Both run only if hasContent finds the files that the search
 * needs.
 */
import { hasContent } from '@content/checks/hasContent';
import { SUBJECTS_FILE } from '@core/search/indexFiles';
import { expect, test, vi } from 'vitest';
import { findVerses } from './findVerses';
import { headlineOf } from './headline';

// Each row has what is typed and the headline without its leading "Found ". The sign # stands for
// a count that is not pinned, while the counts of verses with the words are exact.
test.runIf(hasContent(SUBJECTS_FILE, '/data/bibles/BSB/')).each([
  ['Jesus wept', '1 verse with "Jesus wept", 2 with its words apart, and # related'],
  ['fear not', '63 verses with "fear not", 81 with its words apart, and # related'],
  ['"fear not"', '63 verses with "fear not"'],
  ['"be still" "know that I am God"', '1 verse with "be still" and "know that I am God"'],
  ['I lost my job', 'no verse with "I lost my job", but # related'],
  [
    'the lion shall lie down with the lamb',
    'no verse with "the lion shall lie down with the lamb", but 1 with its words and # related',
  ],
  [
    '“cleanliness is next to godliness”',
    'no verse with "cleanliness is next to godliness", but # related',
  ],
  ['λόγος', '# results for "λόγος"'],
  [
    "my father's house",
    '20 verses with "my father\'s house", 2 with its words apart, and # related',
  ],
  ['love', '281 verses with "love", 140 with other forms, and # related'],
  ['baptize', '7 verses with "baptize", 69 with other forms, and # related'],
  ['what is hope', 'no verse with "what is hope", but 7 with its words and # related'],
  ['what did Jesus say about worry', '# results for "what did Jesus say about worry"'],
  ['what is the shortest verse', 'no verse with "the shortest", but # related'],
  ['donkey', '80 verses with "ass", 60 with other forms, and # related'],
  ['homosexuality', '# results for "homosexuality"'],
  ['agape', '# results for "agape"'],
  [
    'who was the first king of Israel',
    'no verse with "the first king of Israel", but 4 with its words and # related',
  ],
  [
    'spare the rod and spoil the child',
    'no verse with "spare the rod and spoil the child", but # related',
  ],
  ['lord lord', '5 verses with "lord lord", 1,077 with its words apart, and 5,# related'],
  [
    'my blood of the new testament',
    '2 verses with "my blood of the new testament", 1 with its words apart, and # related',
  ],
  ['love in Romans', '11 verses with "love", 2 with other forms, and # related'],
  ['faith Hebrews', '31 verses with "faith", 3 with other forms, and # related'],
  ['666', '4 verses with "666", and # related'],
  ['7', '391 verses with "7", 2 with other forms, and # related'],
  ['24 elders', '6 verses with "24 elders", and # related'],
  ['Josia', '48 verses with "josiah", 2 with other forms, and # related'],
])('%s: found %s', async (typed, expected) => {
  // Keeps console.info out of the test output while the search runs.
  vi.spyOn(console, 'info').mockImplementation(() => {});
  // The words that come back can differ from those typed: "donkey" is reported as "ass", and "love
  // in Romans" as "love".
  const { hits, words } = await findVerses(typed, 'KJV');
  const headline = headlineOf(hits, words);
  // Only digits right before " re" (related, results) are masked, and a comma ends the run of
  // digits. So "5,123 related" becomes "5,# related", which is why the "lord lord" row keeps its
  // 5.
  expect(headline.replace(/\d+(?= re)/, '#')).toBe(`Found ${expected}`);
});

test.runIf(hasContent(SUBJECTS_FILE)).each(['love', 'faith', 'fear', 'hope'])(
  '"%s NT" is searched for in the New Testament, though a verse may have "not" behind it',
  async (word) => {
    // The words come first and the references follow in the order of the hits, so toEqual also
    // fails if only the order differs.
    const found = async (typed: string) => {
      const { hits, words } = await findVerses(typed, 'KJV');
      return [words, ...hits.map(({ reference }) => reference)];
    };
    const wanted = await found(`${word} in the New Testament`);
    // Two empty results would be equal too. The words take one place in the list, so this asks for
    // at least 20 references.
    expect(wanted.length).toBeGreaterThan(20);
    expect(await found(`${word} NT`)).toEqual(wanted);
  },
);
