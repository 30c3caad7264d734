/*
 * Gathers the curated topic, the curated debate and the citing claims of one verse, or a sentence
 * on why there is nothing to study. Both tables are loaded side by side and looked up by the verse
 * reference, while the claims come from a direct call.
 */
import type { Printed } from '@contract/printed';
import {
  VERSE_DEBATES_FILE,
  VERSE_TOPICS_FILE,
  type VerseDebate,
  type VerseTopic,
} from '@contract/verseStudy';
import { claimsForVerse, type VerseClaim } from '@core/claims/claimsForVerse';
import { ownValue } from '@core/ownValue';
import { verseDebates, verseTopics } from '@/shared/search/corpusIndex/verseFiles';
import type { Content } from '@/store/contentStatus';
import { failedTo } from '@/utils/errorReports';

/** What the stages of a verse draw on. */
export interface StudiedVerse {
  verseRef: string;
  /** As the Bible showed it, or empty. */
  verseText: Printed;
  /**
   * Missing for a verse that is known just from claims, so each stage must have something to show
   * without it.
   */
  topic?: VerseTopic;
  debate?: VerseDebate;
  claims: readonly VerseClaim[];
}

/**
 * The part that depends on the load. The caller adds the reference and the text.
 */
type Loaded = Pick<StudiedVerse, 'topic' | 'debate' | 'claims'>;

export const TOPICS: Content = { path: VERSE_TOPICS_FILE, name: 'The table of verse topics' };
export const DEBATES: Content = {
  path: VERSE_DEBATES_FILE,
  name: 'The table of disputed verses',
};
const NAMED_TOPICS = 4;

/** Never rejects: the user is told why there is nothing. */
export async function loadVerse(verseRef: string): Promise<Loaded | { error: string }> {
  // Each load has its own catch, so one failure doesn't reject the pair and the checks below can
  // name the table that failed.
  const [topics, debates] = await Promise.all([
    verseTopics.load().catch(failedTo("load the verse's topics", null)),
    verseDebates.load().catch(failedTo("load the verse's debates", null)),
  ]);
  if (!topics) return { error: 'Failed to load verse-topics.json' };
  if (!debates) return { error: 'Failed to load verse-debates.json' };
  const topic = ownValue(topics, verseRef);
  const claims = claimsForVerse(verseRef);
  // A topic or a single claim is enough. A debate alone is not: such a verse ends in the error
  // below.
  if (topic || claims.length > 0) return { topic, debate: ownValue(debates, verseRef), claims };
  // Keys with a leading underscore are left out, as they shouldn't be offered as verses. The first
  // 4 of the rest serve as examples in the message.
  const named = Object.keys(topics)
    .filter((key) => !key.startsWith('_'))
    .slice(0, NAMED_TOPICS);
  return { error: `No data for ${verseRef}. Curated topics exist for: ${named.join(', ')}…` };
}
