/*
 * Checks how tagged text is cut and which tag leads, first on small made-up tags and then on the
 * real debate data where it is present. The last test runs each placed tag through the same
 * cutting as the reader and compares the marked words with the tag's verbatim text.
 */
import type { DebateTag } from '@contract/debates';
import { placedTags, tagsForParagraph } from '@core/debates/tagPlaces';
import { expect, test } from 'vitest';
import { debateCatalog, debateTagsRaw, loadDebateData } from '@/shared/debates/debateData';
import { debateTabs, loadDebate } from '@/shared/debates/loadDebate';
import { hasContent } from '../../../../../content/checks/hasContent';
import { cutAtTags, leadTag } from './segments';

/**
 * The cast allows a tag with only the fields that cutting and leading read.
 */
const tag = (id: string, spanStart: number, spanEnd: number, fields?: Partial<DebateTag>) =>
  ({ id, category: 'premise', debateId: 'd', spanStart, spanEnd, ...fields }) as DebateTag;
/**
 * Writes a segment as its range and tag ids, so 5-10ab is the stretch from 5 to 10 under tags a
 * and b.
 */
const show = (segments: ReturnType<typeof cutAtTags>) =>
  segments.map(({ start, end, tags }) => `${start}-${end}${tags.map(({ id }) => id).join('')}`);

// In the first case the edges 0, 5, 10, 20 and 30 give four stretches, and only 5 to 10 lies
// inside both tags.
test.each([
  [
    'overlapping tags',
    [tag('a', 0, 10), tag('b', 5, 20)],
    [],
    ['0-5a', '5-10ab', '10-20b', '20-30'],
  ],
  ['a tag beyond the text', [tag('a', -4, 99)], [], ['0-30a']],
  ['a stretch of the text', [tag('a', 5, 20)], [10, 25], ['10-20a', '20-25']],
  ['no tags', [], [], ['0-30']],
])('%s', (_, tags, range, expected) => {
  expect(show(cutAtTags(30, tags, ...range))).toEqual(expected);
});

test('the weightiest category leads, and the earlier tag on a tie', () => {
  const [premise, other] = [tag('a', 0, 1), tag('b', 0, 1)];
  const objection = tag('c', 0, 1, { category: 'counter-move' });
  expect(leadTag([premise, other])).toBe(premise);
  expect(leadTag([premise, objection, other])).toBe(objection);
});

// Skipped where the data file is absent.
test.runIf(hasContent('/data/debates/tags.json'))('every tag marks exactly its words', async () => {
  await loadDebateData();
  const index = debateTagsRaw();
  const wrong: string[] = [];
  for (const { id } of debateCatalog()) {
    const debate = await loadDebate(id);
    const tabs = debate ? debateTabs(debate) : [];
    for (const placed of placedTags(index, id)) {
      const { sessionIndex, paragraphIndex, verbatimText, endParagraphIndex } = placed;
      // Only one paragraph's text is sliced below, so tags with an end paragraph are passed over.
      if (endParagraphIndex !== undefined) continue;
      const text = tabs[sessionIndex]?.content[paragraphIndex]?.text ?? '';
      const tags = tagsForParagraph(index, id, sessionIndex, paragraphIndex);
      const marked = cutAtTags(text.length, tags)
        .filter((segment) => segment.tags.includes(placed))
        .map(({ start, end }) => text.slice(start, end));
      // Collects failures instead of stopping, so one run names every bad tag.
      if (!marked.length || !verbatimText?.includes(marked.join('').trim()))
        wrong.push(`${id} ${placed.id}`);
    }
  }
  expect(wrong).toEqual([]);
});
