/*
 * Checks the built Greek chapters, their alignment with the KJV and the index from English words
 * to Strong's numbers. The Greek words and alignment groups are joined under references such as
 * "John 3:16", and the KJV words are looked up by the same references. One test needs no built
 * files: it compares two ways of cutting a tagged verse into words, which must agree on every
 * index.
 */
import type { ChapterAlignment, GreekChapter } from '@contract/interlinear';
import { type BookInfo, books, greekCode } from '@core/bible/books';
import { verseWords } from '@core/bible/words';
import { expect, test } from 'vitest';
import { kjvVerse } from '../bibles/kjv';
import { counted, readBuilt, readOnce, versesOf } from '../checks/built';
import { hasContent } from '../checks/hasContent';
import { readTaggedVerse } from './english/taggedKjv';

/**
 * "V-AAI-3S", "V-AAN" and "N-ASM" pass; "V-AAI" fails, since a finite mood needs person and
 * number.
 */
const GREEK_CODE =
  /^(V-[PIFAXY][AMPDO]([ISOM]-[123][SP]|N|P-[NGDAV][SP][MFN])|(N|A|ART|P|R)-[NGDAV][SP][MFN]?|N|A|ADV|PREP|CONJ|PRT|INJ)$/;

const newTestament = books.filter(({ testament }) => testament === 'NT');
const chaptersOf = (book: BookInfo, count = book.chapters) =>
  Array.from({ length: count }, (_, index) => ({ book, chapter: index + 1 }));

const refOf = (book: BookInfo, chapter: number, verse: number) =>
  `${book.abbrev} ${chapter}:${verse}`;

/**
 * The arrow matters: given `chaptersOf` itself, `flatMap` would pass the index of the book as
 * `count`, and the first book would have 0 chapters.
 */
const greekChapters = newTestament.flatMap((book) => chaptersOf(book));
const whenBuilt = test.runIf(
  hasContent('/data/greekNT/', '/data/align/KJV/', '/data/kjv-word-to-strongs.json'),
);

const greek = readOnce(
  () =>
    new Map(
      greekChapters.flatMap(({ book, chapter }) => {
        const file = `${greekCode(book)}_${chapter}.json`;
        const groups = readBuilt<ChapterAlignment>(`/data/align/KJV/${file}`).v;
        // A verse without groups gets an empty list, so its words still count in the share that is
        // aligned.
        return readBuilt<GreekChapter>(`/data/greekNT/${file}`).map(
          ({ v, words }) => [refOf(book, chapter, v), { words, groups: groups[v] ?? [] }] as const,
        );
      }),
    ),
);
const greekWords = readOnce(() => [...greek().values()].flatMap(({ words }) => words));
const kjv = readOnce(
  () => new Map(versesOf('KJV', newTestament).map(({ at, text }) => [at, verseWords(text)])),
);

const share = <Word>(words: Word[], has: (word: Word) => boolean) =>
  words.filter(has).length / words.length;

whenBuilt(
  'every Greek word has its text, lemma and code, and nearly each a number and a gloss',
  () => {
    expect(greekChapters).toHaveLength(260);
    expect(greekWords()).toHaveLength(137_744);
    // An empty Strong's number is allowed here; the share below limits how many there are.
    const isSound = ({ t, l, m, s }: ReturnType<typeof greekWords>[number]) =>
      /^[^\u2e00-\u2e05\d]+$/.test(t) &&
      /^\p{L}+$/u.test(l) &&
      GREEK_CODE.test(m) &&
      /^(G[1-9]\d{0,3})?$/.test(s);
    expect(greekWords().filter((word) => !isSound(word))).toEqual([]);
    // Of 137,744 words at most 1,377 may lack a number or a gloss.
    expect(share(greekWords(), ({ s, g }) => !s || !g)).toBeLessThan(0.01);
  },
);

whenBuilt('Greek verses have the English numbers', () => {
  // This looks one way only: a KJV verse without Greek is no failure.
  expect([...greek().keys()].filter((at) => !kjv().has(at))).toEqual([]);
  const opening = (at: string) =>
    greek()
      .get(at)
      ?.words.slice(0, 2)
      .map(({ l }) => l)
      .join(' ');
  // Lemmas of the first two words, at places where editions divide or number the verses
  // differently.
  const openings = {
    'Acts 19:41': 'καί οὗτος',
    '2Cor 13:13': 'ἀσπάζομαι σύ',
    '2Cor 13:14': 'ὁ χάρις',
    'Gal 2:20': 'Χριστός συσταυρόομαι',
    'Rev 13:1': 'καί ἵστημι',
  };
  expect(Object.keys(openings).map(opening)).toEqual(Object.values(openings));
  // The last word shows that the verse runs on to the greeting by name, which some editions count
  // as verse 15.
  expect(greek().get('3John 1:14')?.words.at(-1)?.l).toBe('ὄνομα');
});

whenBuilt.each([
  ['John 3:16', 'ἀγαπάω', { s: 'G25', m: 'V-AAI-3S', g: 'loved' }],
  ['John 3:16', 'δίδωμι', { s: 'G1325', g: 'He gave' }],
  ['John 3:16', 'κόσμος', { s: 'G2889', m: 'N-ASM', g: 'world' }],
  ['John 1:1', 'εἰμί', { s: 'G1510', m: 'V-IAI-3S', g: 'was' }],
  ['John 1:3', 'γίνομαι', { m: 'V-ADI-3S', g: 'came into being' }],
  ['John 3:5', 'ἀποκρίνομαι', { m: 'V-AOI-3S', g: 'Answered' }],
  ['John 3:7', 'δεῖ', { s: 'G1163', g: 'It is necessary for' }],
  ['John 3:7', 'λέγω', { s: 'G3004', g: 'I said' }],
  ['Acts 2:38', 'βαπτίζω', { s: 'G907', m: 'V-APM-3S', g: 'be baptized' }],
  ['Rom 3:26', 'πίστις', { s: 'G4102', g: 'faith' }],
  ['Luke 1:36', 'μήν', { s: 'G3376' }],
  ['Luke 1:36', 'ἕκτος', { s: 'G1623', g: 'sixth' }],
])('in %s, %s is told rightly', (at, lemma, told) => {
  // Only the first word with the lemma is looked at, and only the fields that are given.
  expect(
    greek()
      .get(at)
      ?.words.find(({ l }) => l === lemma),
  ).toMatchObject(told);
});

whenBuilt('the alignment counts words as the reader does', () => {
  const linked = (at: string, lemma: string) => {
    const { words = [], groups = [] } = greek().get(at) ?? {};
    // A group is a pair of index lists, English first, both counted from 0 within the verse.
    const group = groups.find(([, original]) =>
      original.some((index) => words[index]?.l === lemma),
    );
    return group?.[0].map((index) => kjv().get(at)?.[index]).join(' ');
  };
  expect(linked('John 3:16', 'ἀπόλλυμι')).toBe('should perish,');
  expect(linked('Rom 8:17', 'συνδοξάζομαι')).toBe('we may be glorified together.');

  const all = [...greek()].flatMap(([at, { words, groups }]) =>
    groups.map(([english, original]) => ({
      original,
      isInside:
        english.every((index) => kjv().get(at)?.[index]) && original.every((index) => words[index]),
    })),
  );
  expect(counted(all, ({ isInside }) => isInside).false).toBeUndefined();
  // A Greek word that stands in two groups counts twice here.
  expect(all.flatMap(({ original }) => original).length / greekWords().length).toBeGreaterThan(0.9);
});

test('tagged words stand at the indexes of the built text, title and supplied words included', () => {
  const osis =
    '<title type="psalm"><w lemma="strong:H01732">Of David</w>.</title><w lemma="strong:H03068"><divineName>Lord</divineName></w>, <transChange type="added">be</transChange> <w lemma="strong:H01">us-ward</w>.';
  const { words, phrases } = readTaggedVerse(osis);
  expect(verseWords(kjvVerse(osis, 1).text)).toEqual([
    '[Of',
    'David.]',
    'LORD,',
    '{be}',
    'usward.',
  ]);
  expect(words).toEqual(['Of', 'David.', 'LORD,', 'be', 'usward.']);
  // The supplied "be" has no number and so no phrase, but it keeps index 3; were it skipped,
  // "usward." would not be at 4.
  expect(phrases.map(({ english }) => english)).toEqual([[0, 1], [2], [4]]);
});

whenBuilt('an English word leads to the numbers that it renders', () => {
  const { words } = readBuilt<{ words: Record<string, [string, number][]> }>(
    '/data/kjv-word-to-strongs.json',
  );
  // The order of the pairs is tested too; Hebrew and Greek numbers share one list.
  expect(words.charity?.[0]).toEqual(['G26', 28]);
  expect(words.lord?.slice(0, 2).map(([number]) => number)).toEqual(['H3068', 'G2962']);
});
