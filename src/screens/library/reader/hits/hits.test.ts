/*
 * Checks how hits are counted, placed and dismissed. The plan tests use bare data, while the
 * placing test opens a small book whose sections the reader folds together. The dismissal test
 * goes through the real store, which is therefore emptied before each test.
 */
import { beforeEach, expect, test } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { openBook } from '../model/openBook';
import { PROSE, sectionsOf } from '../testBooks';
import { buildHitPlan, hitsFromChapterMatches } from './hitPlan';
import { clearHitsOff, isHitsOff, setHitsOff } from './hitsOff';
import { placeOfHit } from './useHits';

beforeEach(() => kvStore.clearAll());

const AT = { sectionIdx: 2, paraIdx: 5 };

// In turn: a repeated pn counts once; a bare section is dropped, which leaves one hit and so no
// plan; index 7 is out of range, so the position decides; a valid index wins over the position.
test.each([
  [{ hits: [{ pn: 10 }, { pn: 10 }, AT] }, [2, 0]],
  [{ hits: [AT, AT, { sectionIdx: 3 }] }, null],
  [{ hits: [{ pn: 1 }, AT, { pn: 2 }], hitIdx: 7, ...AT }, [3, 1]],
  [{ hits: [{ pn: 1 }, AT, { pn: 2 }], hitIdx: 2, ...AT }, [3, 2]],
])('a plan counts distinct hits and finds its start (%#)', (data, countAndStart) => {
  const plan = buildHitPlan(data);
  expect(plan && [plan.hits.length, plan.index]).toEqual(countAndStart);
});

test("a chapter's hit is found though the reader counts its sections differently", () => {
  const sections = sectionsOf(
    ['A TREATISE'],
    ['ON ROME'],
    ['Rise', PROSE, 'Then came Cæsar.'],
    ['1. The Senate', PROSE, 'They feared Cæsar.'],
    ['Fall', 'Cæsar died.'],
  );
  const book = openBook({ meta: { id: 'rome', title: 'Rome' }, sections });
  const hits = hitsFromChapterMatches(
    [4, 2, 3, 4].map((chapterIndex) => ({ chapterIndex })),
    'Caesar',
  );
  // File sections 2 and 3 both land in reader section 1, and file section 4 becomes reader section
  // 2. The repeated 4 is gone, and "Caesar" also finds "Cæsar".
  expect(hits.map((_, i) => placeOfHit(book, hits, i))).toEqual([
    [1, 1],
    [1, 4],
    [2, 0],
  ]);
});

test('a dismissal lasts until a fresh request, and then leaves no key', () => {
  setHitsOff(7);
  // Without a request time nothing is cleared. The number 7 and the text '7' name the same book.
  clearHitsOff(7, undefined);
  expect([isHitsOff('7'), isHitsOff(8)]).toEqual([true, false]);
  clearHitsOff('7', Date.now());
  expect(kvStore.getItem('qm_library_hits_off')).toBeNull();
});
