/*
 * Checks the plain text outlines, mostly with small made-up topics laid over a verse that has
 * claims but no topic. The cases cover what happens when data is missing or empty, how witnesses
 * are grouped under views, and how counter-evidence is worded. The last test goes through all
 * curated topics and compares what stands in quotation marks with the printed sources, and it runs
 * only where both content files are present.
 */
import { hasContent } from '@content/checks/hasContent';
import { VERSE_DEBATES_FILE, VERSE_TOPICS_FILE } from '@contract/verseStudy';
import { claimsForVerse } from '@core/claims/claimsForVerse';
import { asPrinted } from '@core/printed';
import { inQuotationMarks } from '@core/text/inQuotationMarks';
import { expect, test } from 'vitest';
import { verseDebates, verseTopics } from '@/shared/search/corpusIndex/verseFiles';
import type { StudiedVerse } from './loadVerse';
import { buildOutline, type OutlineKind } from './outline';

const KINDS: OutlineKind[] = ['sermon', 'class', 'argument'];

/**
 * The claims are the real ones for this verse, not made up. The tests below rely on there being
 * two and on one of them being countered by the verse, so a change to the claims can break them.
 */
const minimal: StudiedVerse = {
  verseRef: 'Acts 2:46',
  verseText: asPrinted(''),
  claims: claimsForVerse('Acts 2:46'),
};

test('a verse that only claims cite has a sermon of them', () => {
  // With no topic the label is the claim count, so the title is "SERMON OUTLINE: 2 CLAIMS". That
  // has 24 characters, which the underline must match.
  const lines = buildOutline('sermon', minimal).split('\n');
  expect(lines.slice(0, 5)).toEqual([
    'SERMON OUTLINE: 2 CLAIMS',
    '='.repeat(24),
    '',
    'Text: Acts 2:46',
    '(verse text unavailable)',
  ]);
  // The five spaces and the bullet are how the sermon indents a claim, so this counts claims and
  // no other line.
  expect(lines.filter((line) => line.startsWith('     • '))).toHaveLength(2);
  expect(lines).toContain('   (State the question that this passage answers.)');
  expect(lines).toContain('   (Add historical witnesses as appropriate.)');
  expect(lines.at(-1)).toBe('Generated from Quillmeridian Darezov & Uvure · Acts 2:46');
});

test('no outline gives a verse as support for a claim against which it speaks', () => {
  // The class outline sorts claims under two headings, and here the supporting one must be absent.
  // The other two kinds keep one list, so there the claim itself must carry the remark.
  const claim = '• The church broke bread every first day of the week';
  expect(buildOutline('class', minimal)).not.toContain('Claims supported');
  expect(buildOutline('class', minimal)).toContain(`speaks against:\n    • Christians`);
  for (const kind of ['sermon', 'argument'] as const)
    expect(buildOutline(kind, minimal)).toContain(`${claim} (this verse speaks against it`);
});

test('an empty list of words counts as one', () => {
  // An empty array isn't nullish, so the sermon must not fall back to claims: its exposition stays
  // blank. The class outline still prints its heading for words.
  const wordStudy = { primaryWords: [], libraryBookHints: [] };
  const verse = { ...minimal, topic: { topic: 'Bread', wordStudy } as never };
  expect(buildOutline('sermon', verse)).toContain('III. EXPOSITION\n\nIV.');
  expect(buildOutline('class', verse)).toContain('  Word Study:\n\n  Claims that');
});

test('an advocate without a year has no empty brackets', () => {
  // An empty year must drop the brackets, so the name has to end its line in each kind, even in
  // the sermon, where it follows the quotation.
  const primaryAdvocates = [{ author: 'Matthew Henry', year: '', words: 'No manner is shown' }];
  const verse = { ...minimal, topic: { topic: 'Burial', lineage: { primaryAdvocates } } as never };
  for (const kind of KINDS) expect(buildOutline(kind, verse)).toMatch(/Matthew Henry(\n|$)/m);
});

test('an outline explains the dots in what it quotes', () => {
  // The dot stands inside the quoted words. That alone must bring in the explanation at the foot,
  // in each kind.
  const primaryAdvocates = [{ author: 'Ann Lee', year: '1650', words: 'The mean•ng is plain' }];
  const verse = { ...minimal, topic: { topic: 'Light', lineage: { primaryAdvocates } } as never };
  for (const kind of KINDS) expect(buildOutline(kind, verse)).toContain('• is an unread letter');
});

test('an outline says which view each witness holds', () => {
  const views = ['Peter', 'Christ'].map((rock) => ({ id: rock, label: `The rock is ${rock}` }));
  // Each witness takes the id of a view as its position, so the first belongs to Peter and the
  // second to Christ.
  const primaryAdvocates = views.map(({ id: position }, at) => ({
    author: `Witness ${at}`,
    year: '1584',
    position,
    words: 'It is so',
  }));
  const topic = { topic: 'The rock', lineage: { primaryAdvocates } } as never;
  for (const kind of KINDS) {
    const outline = buildOutline(kind, { ...minimal, topic, debate: { views } as never });
    // Picks out the view labels and witnesses in the order in which they are printed. A label must
    // come directly before its own witness, and must not be repeated or missing.
    const order = outline.match(/The rock is \w+:|Witness \d/g);
    expect(order).toEqual(['The rock is Peter:', 'Witness 0', 'The rock is Christ:', 'Witness 1']);
  }
});

test.runIf(hasContent(VERSE_TOPICS_FILE, VERSE_DEBATES_FILE))(
  'what an outline has in quotation marks is the verse, or the words of a man who is quoted on it',
  async () => {
    const [topics, debates] = await Promise.all([verseTopics.load(), verseDebates.load()]);
    for (const [verseRef, topic] of Object.entries(topics)) {
      const debate = debates[verseRef];
      const voices = (debate?.views ?? []).map(({ claims }) => claims.flatMap((it) => it.voices));
      // If even one view has no voices, no witnesses are expected at all, and the verse text is
      // the one quotation allowed. Without any views this is true, but the list is empty all the
      // same.
      const areAllHeard = voices.every((own) => own.length > 0);
      const witnesses = areAllHeard ? voices.flat() : [];
      const printed = [topic.verseText, ...witnesses.map(({ snippet }) => snippet)];
      const verse = { ...minimal, claims: claimsForVerse(verseRef), verseRef, topic, debate };
      for (const kind of KINDS) {
        const outline = buildOutline(kind, verse);
        // Takes lines that hold a quotation from start to end, with or without a dash and a name
        // after it. Quotation marks in the midst of a line are not looked at.
        const quoted = Array.from(outline.matchAll(/^\s*“(.+)”(?: — .*)?$/gm), ([, text]) => text);
        // The expected texts go through the same quoting and then lose the outer marks, so any
        // change that the quoting makes inside the text is on both sides.
        const marked = printed.map((words) => inQuotationMarks(words).slice(1, -1));
        // Both sides are sorted because the order of the quotations isn't what is tested.
        // Duplicates still count, so a quotation printed twice fails.
        expect(quoted.toSorted()).toEqual(marked.toSorted());
      }
    }
  },
);
