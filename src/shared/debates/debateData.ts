import {
  CURATED_VERSES_FILE,
  DEBATE_CATALOG_FILE,
  DEBATE_TAGS_FILE,
  type Debate,
  type DebateTagIndex,
  type DebateVerseIndex,
} from '@contract/debates';
import { fetchContentJSON, fetchJsonOrNull } from '@/store/content';
import type { Content } from '@/store/contentStatus';
import { loadOnce } from '@/utils/loadOnce';

/** To ask `whyMissing` about. */
export const DEBATES: Content = {
  path: DEBATE_CATALOG_FILE,
  name: 'The collection of historic debates',
};

let catalog: readonly (Debate & { _loaded: false })[] = [];
let rawTags: DebateTagIndex = {
  meta: { totalTags: 0, totalDebates: 0, apocrypha: {} },
  tags: {},
  byDebate: {},
  byVerseRef: {},
  byProposition: {},
  bySpeaker: {},
  byCategory: {},
};
let curatedVerses: DebateVerseIndex = {};

/** The catalogue alone, for what shows no tags: they are many times as long. */
export const loadDebateCatalog = loadOnce(async () => {
  const debates = await fetchContentJSON<Debate[]>(DEBATE_CATALOG_FILE, { tries: 1 });
  catalog = debates.map((debate) => ({ ...debate, _loaded: false }));
});

/**
 * Loads what all functions below answer from; until then they have nothing. Fails when that cannot be
 * had, and the next call tries again.
 */
export const loadDebateData = loadOnce(async () => {
  const [tags, verses] = await Promise.all([
    fetchContentJSON<DebateTagIndex>(DEBATE_TAGS_FILE, { tries: 1 }),
    fetchJsonOrNull<DebateVerseIndex>(CURATED_VERSES_FILE),
    loadDebateCatalog(),
  ]);
  rawTags = tags;
  curatedVerses = verses ?? {};
});

/** Every debate, in the order in which they are shown. */
export const debateCatalog = () => catalog;

/** The tags as stored. What `applyVerifier` makes of them is `debateTags`. */
export const debateTagsRaw = () => rawTags;

/** How both sides used the verses that were fought over most; hidden citations included. */
export const debateVerseIndexAll = () => curatedVerses;
