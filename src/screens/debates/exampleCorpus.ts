/*
 * Holds the test data of one debate: it makes tags, derives an index with its lists and totals
 * from them, and answers requests from memory. Tags from `exampleTag` go to `serveCorpus`, which
 * replaces the global `fetch`, so a test calls it before the code that fetches. The stub stays
 * until the test's own cleanup removes it.
 */
import {
  CURATED_VERSES_FILE,
  DEBATE_CATALOG_FILE,
  DEBATE_TAGS_FILE,
  type DebateTag,
  type DebateTagIndex,
  type DebateVerseIndex,
  debateVerseFile,
} from '@contract/debates';
import { vi } from 'vitest';

const DEBATE = { id: 'deb-gray-hale', title: 'Gray & Hale' };

/** A tag on Acts 2:38, for tests. */
export function exampleTag(id: string, fields: Partial<DebateTag> = {}): DebateTag {
  return {
    id,
    category: 'premise',
    debateId: DEBATE.id,
    debateTitle: DEBATE.title,
    speaker: 'Anna Gray',
    verseRefs: ['Acts 2:38'],
    ...fields,
  };
}

function exampleIndex(tags: readonly DebateTag[]): DebateTagIndex {
  // Keeps tag ids in the order of `tags`. An undefined or empty key is skipped, so a tag without a
  // `propositionId` joins no proposition list, while one with two verses joins two verse lists.
  const listBy = (keysOf: (tag: DebateTag) => (string | undefined)[]) => {
    const lists: Record<string, string[]> = {};
    for (const tag of tags)
      for (const key of keysOf(tag)) if (key) lists[key] = [...(lists[key] ?? []), tag.id];
    return lists;
  };
  return {
    meta: { totalTags: tags.length, totalDebates: 1, apocrypha: {} },
    tags: Object.fromEntries(tags.map((tag) => [tag.id, tag])),
    byDebate: listBy((tag) => [tag.debateId]),
    byVerseRef: listBy((tag) => tag.verseRefs ?? []),
    byProposition: listBy((tag) => [tag.propositionId]),
    bySpeaker: listBy((tag) => [tag.speaker]),
    byCategory: listBy((tag) => [tag.category]),
  };
}

/** Serves the tags as the page's content. `cited` are verses of the book of John. */
export function serveCorpus(
  tags: readonly DebateTag[],
  curated: DebateVerseIndex = {},
  cited: DebateVerseIndex = {},
): void {
  const files: Record<string, unknown> = {
    [DEBATE_CATALOG_FILE]: [DEBATE],
    [DEBATE_TAGS_FILE]: exampleIndex(tags),
    [CURATED_VERSES_FILE]: curated,
    [debateVerseFile('John')]: cited,
  };
  vi.stubGlobal('fetch', async (address: string) =>
    address in files ? Response.json(files[address]) : new Response(null, { status: 404 }),
  );
}
