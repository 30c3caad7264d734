/*
 * Checks what verdicts do to a tag, how exchanges are gathered as the sources of an outcome, and
 * when a surname becomes a full name. The tests build small tags with `tag` and share a mocked
 * catalogue, which is filled anew before each test.
 */
import type { Debate, DebateTag } from '@contract/debates';
import { asPrinted } from '@core/printed';
import { beforeEach, expect, test, vi } from 'vitest';
import { allOutcomesReviewed, outcomeSources } from './outcomes';
import { displaySpeaker } from './speakerNames';
import { hasUnverified, hasWithheld, verifyTag } from './verifier';

/**
 * Vitest moves vi.mock above the imports, so the object it reads has to be hoisted as well. The
 * mock looks up `catalog` at each call, which lets beforeEach replace it.
 */
const debates = vi.hoisted(() => ({ catalog: [] as Debate[] }));
vi.mock('./debateData', () => ({ debateCatalog: () => debates.catalog }));

const tag = (fields: Partial<DebateTag>): DebateTag => ({
  id: 'a',
  category: 'counter-move',
  debateId: 'deb-x',
  ...fields,
});

test('unsupported fields are withheld, doubtful ones are named', () => {
  const given = tag({
    outcome: 'open',
    counterMoveName: 'Tu quoque',
    notes: 'Kept',
    outcomeEvidence: { verbatimText: asPrinted('I grant it'), notes: 'Gone' },
    verifierFields: {
      outcome: 'unsupported',
      counterMoveName: 'unsupported',
      notes: 'doubtful',
      'outcomeEvidence.notes': 'unsupported',
    },
  });
  const checked = verifyTag(given);
  expect(checked).toMatchObject({
    notes: 'Kept',
    outcomeEvidence: { verbatimText: 'I grant it' },
    _withheld: ['counterMoveName', 'outcomeEvidence.notes'],
    _unverified: ['notes'],
    _outcomeWithheld: true,
  });
  // toMatchObject passes over extra fields, so that the withheld ones are gone needs checks of its
  // own.
  expect(Object.keys(checked)).not.toContain('outcome');
  expect(Object.keys(checked)).not.toContain('counterMoveName');
  expect(checked.outcomeEvidence).not.toHaveProperty('notes');
  // The given tag must keep its nested note: only the copy loses it.
  expect(given.outcomeEvidence?.notes).toBe('Gone');
  // A second call returns the same object, not just an equal one.
  expect(verifyTag(given)).toBe(checked);
  expect(outcomeSources([checked])[0]?.evidenceQuote).toBe('');
});

test('a doubtful outcome stays, and a tag without verdicts is left as it is', () => {
  const doubtful = verifyTag(tag({ outcome: 'open', verifierFields: { outcome: 'doubtful' } }));
  expect([doubtful.outcome, hasUnverified(doubtful), hasWithheld(doubtful)]).toEqual([
    'open',
    true,
    false,
  ]);
  const plain = tag({});
  expect(verifyTag(plain)).toBe(plain);
});

test('an outcome rests on six exchanges at most, and is reviewed when all of them are', () => {
  const tags = Array.from({ length: 8 }, () => tag({}));
  const sources = outcomeSources([null, ...tags]);
  expect(sources).toHaveLength(6);
  // An empty list counts as not reviewed, though a plain `every` would say yes to it.
  expect(allOutcomesReviewed([])).toBe(false);
  expect(allOutcomesReviewed([tag({ reviewed: true }), tag({})])).toBe(false);
  expect(allOutcomesReviewed([tag({ reviewed: true })])).toBe(true);
});

beforeEach(() => {
  const names = [
    'John O’Kane',
    'Paul Smith',
    { name: 'Mary Smith' },
    'Lee (first name not stated)',
  ];
  // A new array each time also makes speakerNames read the names again, as it compares catalogues
  // by identity.
  debates.catalog = [{ id: 'deb-x', title: 'X', participants: names as Debate['participants'] }];
});

// "Smith" stays because two debaters bear it, and "Lee" because the only full name says that the
// first name is not stated.
test.each([
  ["O'Kane", 'John O’Kane'],
  ['Rev. O`Kane (in reply)', 'John O’Kane'],
  ['J. O’Kane', 'J. O’Kane'],
  ['Smith', 'Smith'],
  ['Lee', 'Lee'],
  ['Nobody', 'Nobody'],
  ['', ''],
])('the speaker %s is shown as %s', (speaker, shown) => {
  expect(displaySpeaker(tag({ speaker }))).toBe(shown);
});
