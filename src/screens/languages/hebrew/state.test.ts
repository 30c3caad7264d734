/*
 * Checks the state functions of the reader without drawing it: requests go in with English
 * numbers, and the Hebrew place is compared. Many cases lie where the two numberings part.
 */
import type { NavData } from '@contract/navigation';
import { expect, test } from 'vitest';
import { applyRequest, followBible, type HebrewState, startState } from './state';

/**
 * Puts a state into one line, with '-' for no verse and the status of a notice after a comma.
 * Targets and highlight are not in it and are checked separately.
 */
function picture({ view, place, verse, notice }: HebrewState): string {
  const target = `${view}: ${place.book} ${place.chapter}:${verse ?? '-'}`;
  return notice ? `${target}, ${notice.status}` : target;
}

// Joel 3 has no verse, yet shows 4:1: the chapter number changes, so showEnglish goes on to mark
// the verse where the English chapter begins. Isaiah 53 keeps its number and marks none.
test.each([
  [null, 'text: Genesis 1:-'],
  [{ book: 'Malachi', chapter: 4, verse: 1 }, 'text: Malachi 3:19'],
  [{ book: 'Joel', chapter: 3 }, 'text: Joel 4:1'],
  [{ book: '1 Kings', chapter: 4, verse: 21 }, 'text: 1 Kings 5:1'],
  [{ book: '1 Kings', chapter: 5, verse: 1 }, 'text: 1 Kings 5:15'],
  [{ book: 'Psalms', chapter: 3, verse: 1 }, 'text: Psalms 3:2'],
  [{ book: 'Isaiah', chapter: 53 }, 'text: Isaiah 53:-'],
  [{ book: 'Nehemiah', chapter: 7, verse: 68 }, 'text: Nehemiah 7:-, absent'],
  [{ book: 'Matthew', chapter: 5 }, 'text: Genesis 1:-, other'],
  [{ book: 'Psalms', chapter: 51, verse: 10, view: 'breakdown' }, 'breakdown: Psalms 51:12'],
])('opened with the English place %o it shows "%s"', (request, expected) => {
  expect(picture(startState(request, 'text'))).toBe(expected);
});

test('later requests move the reader, choose its view or leave a notice', () => {
  // Each request builds on the state before it: the lone verse 4 lands in Ruth 2 because the first
  // one led there.
  const requests: NavData[] = [
    { book: 'Ruth', chapter: 2, action: 'sentenceBreakdown' },
    { verse: 4 },
    { book: 'Nowhere', chapter: 1, view: 'text' },
    { book: 'Ruth', chapter: 3, verse: 9, view: 'breakdown', _ts: 7 },
    { book: 'Ruth', chapter: 4, verse: 2, _ts: 8 },
  ];
  let state = startState(null, 'text');
  const pictures = requests.map((request) => {
    state = applyRequest(state, request);
    return picture(state);
  });
  expect(pictures).toEqual([
    'breakdown: Ruth 2:-',
    'breakdown: Ruth 2:4',
    'text: Ruth 2:4, invalid',
    'breakdown: Ruth 3:9',
    'breakdown: Ruth 4:2',
  ]);
  // The last request names no view, but the breakdown is still on, so its verse and _ts become the
  // target.
  expect(state.breakdownTarget).toEqual({ verse: 2, ts: 8 });
});

test('the studied word is marked in the verse that was asked for, by its Hebrew number', () => {
  // English Joel 2:28 is Hebrew Joel 3:1, hence verse 1 in the highlight.
  const request = { book: 'Joel', chapter: 2, verse: 28, highlight: { strong: 'H07307' } };
  const joel = startState(request, 'text');
  expect(joel.highlight).toEqual({ strong: 'H7307', verse: 1 });
  // moveTo does not carry a highlight over, so a request without one clears it.
  expect(applyRequest(joel, { book: 'Joel', chapter: 2, verse: 29 }).highlight).toBeUndefined();
});

test('it follows the Bible to a verse only into another chapter, and only when that was chosen', () => {
  const genesis = startState({ book: 'Genesis', chapter: 1, verse: 2 }, 'text');
  // In the same chapter only the mark moves; the target stays, and with it the scroll position.
  const within = followBible(genesis, { book: 'Genesis', chapter: 1, verse: 20 });
  expect([picture(within), within.target]).toEqual(['text: Genesis 1:20', genesis.target]);

  const joel = { book: 'Joel', chapter: 3, verse: 5 };
  const chosen = followBible(genesis, joel);
  expect([picture(chosen), chosen.target?.verse]).toEqual(['text: Joel 4:5', 5]);
  // When the Bible was scrolled there, the chapter opens at its top instead of at verse 5.
  expect(followBible(genesis, joel, true).target?.verse).toBe(1);
});
