/*
 * Checks the way from a reader's quotation to a stored mark and back to the printed words, on one
 * small debate in old spelling. The finder is tested alone first, then placeDraft, which uses it,
 * then addVerdicts on the marks that come out, and last the check that a stored place still has
 * its words. The tests share TABS and DRAFT, so a change to either can alter what several of them
 * expect.
 */
import type { DebateTab } from '@contract/debates';
import { asPrinted } from '@core/printed';
import { expect, test } from 'vitest';
import { checkedWords, wordsAt } from '../../marks/places';
import { createFinder, type Quotation } from './findWords';
import { type Draft, placeDraft } from './placeDraft';
import { addVerdicts } from './verdicts';

const TABS: DebateTab[] = [
  {
    content: [
      {
        speaker: 'John Tombes',
        text: asPrinted('Baptiſme is “Vnlawfull,” I say. I ſay it againe.'),
      },
      { speaker: 'Henry Vaughan', text: asPrinted('I say it is Lawfull;') },
      { speaker: 'Henry Vaughan', text: asPrinted('and will prove it (by Scripture).') },
    ],
  },
];

// In the second case "T." isn't in the text: of four words one may be dropped, and the other three
// match. The last case fails because the closing words stand before the opening ones. A comma
// after the words is left out, while a full stop or closing bracket is taken in.
test.each<[Quotation, string | null]>([
  [{ from: 'Baptisme is Ʋnlawfull' }, 'Baptiſme is “Vnlawfull'],
  [{ from: 'T. Baptisme is Unlawfull', to: 'I say' }, 'Baptiſme is “Vnlawfull,” I say.'],
  [{ from: 'I say', nth: 2 }, 'I ſay'],
  [{ from: 'I say', to: 'is lawful' }, 'I say. I ſay it againe.\nI say it is Lawful'],
  [{ from: 'is Lawfull', to: 'by Scripture' }, 'is Lawfull;\nand will prove it (by Scripture).'],
  [{ from: 'words that nobody said' }, null],
  [{ from: 'I say it is', to: 'Baptisme' }, null],
])('%j', (quotation, words) => {
  const place = createFinder(TABS)(quotation);
  expect(place && wordsAt(TABS, place)).toBe(words);
});

/**
 * Two tags quote the same words to force a clash of ids. The third tag and the sentence of the
 * second summary quote words that the text doesn't have.
 */
const DRAFT: Draft = {
  propositions: [],
  tags: [
    {
      category: 'premise',
      from: 'I say it is Lawfull',
      speaker: 'Mr. Vaughan',
      premiseText: 'One',
    },
    {
      category: 'premise',
      from: 'I say it is Lawfull',
      speaker: 'Mr. Vaughan',
      premiseText: 'Two',
    },
    { category: 'premise', from: 'nowhere in the text', speaker: 'Mr. Vaughan' },
  ],
  summaries: [
    { speech: 'I say it is', s: [{ t: 'He says so.', at: ['and will prove'] }] },
    { speech: 'I say it is', s: [{ t: 'He does not.', at: ['and will never prove'] }] },
  ],
  replies: [{ a: { from: 'Baptisme is' }, r: { from: 'I say it is' } }],
};

test('a draft becomes places, with the same ids each time, and tells what it cannot place', () => {
  const missing: string[] = [];
  const marks = placeDraft('x', TABS, DRAFT, (words) => missing.push(words));
  expect(missing).toEqual(['nowhere in the text', 'and will never prove']);
  // Both placed tags stand in paragraphs of Henry Vaughan, so his printed name replaces the
  // draft's "Mr. Vaughan".
  expect(marks.tags.map(({ speaker }) => speaker)).toEqual(['Henry Vaughan', 'Henry Vaughan']);
  expect(marks.summaries.map(({ sentences }) => sentences.length)).toEqual([1, 0]);
  const ids = [...marks.tags, ...marks.replies].map(({ id }) => id);
  expect(new Set(ids).size).toBe(3);
  // The shape of a ULID: 26 characters without I, L, O and U, the first at most 7 so that the
  // value fits in 128 bits.
  for (const id of ids) expect(id).toMatch(/^[0-7][0-9A-HJKMNP-TV-Z]{25}$/);
  expect(placeDraft('x', TABS, DRAFT, () => {})).toEqual(marks);
  expect(JSON.stringify(marks)).not.toContain('Lawfull');
});

test('a verdict stays with its text, and goes when the text changes', () => {
  const marks = placeDraft('x', TABS, DRAFT, () => {});
  const [first, second] = marks.tags.map(({ id }) => id);
  const [reply] = marks.replies;
  const judged = addVerdicts(marks, undefined, [
    { id: first ?? '', field: 'premiseText', verdict: 'supported' },
    { id: second ?? '', field: 'premiseText', verdict: 'doubtful' },
    { id: reply?.id ?? '', field: 'reply', verdict: 'unsupported' },
  ]);
  // Only the judged text changes. The id rests on the quoted words and stays, so the verdict must
  // go because of the text and not for want of a matching tag.
  const changed = marks.tags.map((tag) => (tag.id === first ? { ...tag, premiseText: '1' } : tag));
  const again = addVerdicts({ ...marks, tags: changed }, judged, []);
  expect(again.tags.map(({ verdicts }) => verdicts?.premiseText)).toEqual([undefined, 'doubtful']);
  expect(again.replies[0]?.verdict).toBe('unsupported');
});

test('the build stops when a place has lost its words', () => {
  const place = createFinder(TABS)({ from: 'I say it is Lawfull' });
  if (!place) throw new Error('The fixture has changed');
  expect(checkedWords(TABS, place, 'The tag')).toBe('I say it is Lawfull');
  // The same place is looked up in a debate without paragraphs; the error must begin with the
  // label passed in, which tells whose words are gone.
  expect(() => checkedWords([{ content: [] }], place, 'The tag')).toThrow(/^The tag has lost/);
});
