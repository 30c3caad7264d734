/*
 * Checks the written material and, where they exist, the files built from it. The first three
 * tests need the built Bible and look at references and quotations. The fourth is skipped until
 * the file of debates has been built, and the last runs only where all content is required. Most
 * checks gather the offenders into a list and expect it to be empty, so that a failure names them
 * all at once.
 */
import {
  VERSE_DEBATES_FILE,
  VERSE_TOPICS_FILE,
  type VerseDebate,
  type VerseTopic,
} from '@contract/verseStudy';
import { ASSERTIONS, CHAPTER_AND_VERSE_REFS } from '@core/claims/assertions';
import { expect, test } from 'vitest';
import { readBuilt } from '../checks/built';
import { hasContent, isAllContentRequired } from '../checks/hasContent';
import { DISPUTED_VERSES } from './disputedVerses';
import { createGetPassage, misquotations } from './passages';

/**
 * Feeds the passage finder from the built files. They come back parsed and the finder parses text
 * itself, so each is turned into JSON again. The tests share this one finder, and with it the
 * books it has already read.
 */
const getPassage = createGetPassage({ text: (path) => JSON.stringify(readBuilt(path)) });

test('a passage must exist, and a note may quote only what stands there', () => {
  expect(getPassage('John 11:35')).toBe('Jesus wept.');
  // A book whose name begins with a number, and a range whose two ends must both be there.
  expect(getPassage('2 John 1:12-13')).toMatch(/^Having many things.*Amen\.$/);
  // In turn: no such verse, no such chapter, no such chapters in a range, an abbreviated book, a
  // chapter with no verse, and a range that begins well and runs past the end of the chapter.
  const missing = ['John 11:58', 'John 22:1', 'Acts 29-30', 'Jn 11:35', 'John 3', 'John 11:50-58'];
  // The error must contain the reference, so that whoever wrote it can find it.
  for (const ref of missing) expect(() => getPassage(ref), ref).toThrow(ref);
  const text = [getPassage('1 John 1:8')];
  // The first quotation differs from the passage only in a capital and passes. The second leaves
  // out "no" and is reported.
  expect(misquotations('"We have no sin", and "we have sin"', text)).toEqual(['we have sin']);
});

test('each claim cites passages that exist, in their own words', () => {
  for (const ref of CHAPTER_AND_VERSE_REFS) expect(getPassage(ref), ref).toBeTruthy();
  // Each note is held against the passages of its own entry, not against all those of the claim.
  // Evidence for and against is treated alike, and a claim may have none against it.
  const wrong = ASSERTIONS.flatMap(({ id, evidence, counterevidence = [] }) =>
    [...evidence, ...counterevidence].flatMap(({ refs, notes }) =>
      misquotations(notes, refs.map(getPassage)).map((words) => `${id}: ${words}`),
    ),
  );
  expect(wrong).toEqual([]);
});

test('each disputed verse can be opened from the Bible', () => {
  const verses = DISPUTED_VERSES.map(({ verse }) => verse);
  // Lists the verses that are missing from the known references, so a new disputed verse must be
  // among those too.
  expect(verses.filter((verse) => !CHAPTER_AND_VERSE_REFS.has(verse))).toEqual([]);
});

// Skipped where the file of debates is not built, since there is then nothing to compare.
test.runIf(hasContent(VERSE_DEBATES_FILE))('each disputed verse has both its sides', () => {
  const topics = readBuilt<Record<string, VerseTopic>>(VERSE_TOPICS_FILE);
  const debates = readBuilt<Record<string, VerseDebate>>(VERSE_DEBATES_FILE);
  // Lists are compared in order, so the built file must keep the order of the written verses as
  // well as having every one of them.
  expect(Object.keys(debates)).toEqual(DISPUTED_VERSES.map(({ verse }) => verse));
  expect(Object.keys(topics)).toEqual(Object.keys(debates));
  // Two verses with the same slug would make the set smaller than the list, so each topic needs a
  // slug of its own.
  expect(new Set(Object.values(topics).map(({ topicSlug }) => topicSlug)).size).toBe(
    DISPUTED_VERSES.length,
  );
  // Pins the first voice of each view on one verse. It fails if the views change places, or if
  // another witness is put first.
  expect(debates['John 3:16']?.views.map(({ claims }) => claims[0]?.voices[0]?.author)).toEqual([
    'John Goodwin',
    'Vavasor Powell',
  ]);
  expect(topics['Acts 2:38']?.wordStudy.primaryWords[0]).toMatchObject({ greek: 'εἰς' });
  const words = Object.values(topics).flatMap(({ wordStudy }) => wordStudy.primaryWords);
  // Every word under study needs a first definition with text in it. The words that lack one are
  // listed.
  expect(words.filter(({ lexiconDefs }) => !lexiconDefs?.[0]?.def)).toEqual([]);
});

// Runs only where everything must be built. Elsewhere a quotation may come back as null because
// its work is absent, and the counts below could not be relied on.
test.runIf(isAllContentRequired)(
  'every view has a witness, and every quotation has found its work, and stands once',
  () => {
    const debates = readBuilt<Record<string, VerseDebate>>(VERSE_DEBATES_FILE);
    // One list of voices for each verse, taken from all claims of all its views. The grouping is
    // kept because repeats are looked for within a verse.
    const byVerse = Object.values(debates).map(({ views }) =>
      views.flatMap(({ claims }) => claims.flatMap(({ voices }) => voices)),
    );
    const topics = readBuilt<Record<string, VerseTopic>>(VERSE_TOPICS_FILE);
    for (const [verse, { views }] of Object.entries(debates)) {
      // A set keeps the order in which values first come. Several advocates of one view count
      // once, and the result can be laid beside the views in their own order.
      const heard = new Set(topics[verse]?.lineage.primaryAdvocates.map((it) => it.position));
      // Fails if a view has no advocate, if an advocate belongs to no view, or if the advocates do
      // not follow the order of the views.
      expect([...heard], verse).toEqual(views.map(({ id }) => id));
    }
    const written = DISPUTED_VERSES.flatMap(({ views }) =>
      views.flatMap(({ claim }) => claim.quotations),
    );
    // One voice is expected for each written quotation, so one that was dropped along the way
    // shows as a shortfall.
    expect(byVerse.flat()).toHaveLength(written.length);
    for (const found of byVerse) {
      // No verse may print the same passage twice, even if two openings lead to it. Different
      // verses may share one: Wesley’s "Baptism administered to real" serves Acts 2:38, Acts 22:16
      // and 1 Peter 3:21.
      expect(new Set(found.map(({ snippet }) => snippet)).size).toBe(found.length);
    }
  },
);
