import { PEOPLE_INDEX_FILE } from '@contract/people';
import { WORLD_EVENTS_FILE } from '@contract/timeline';
import { KJV_TEXT } from '@/data/installed';
import { DEBATES } from '@/shared/debates/debateData';
import { LIBRARY_SEARCH_CONTENT } from '@/shared/library/librarySearch';
import type { Content } from '@/store/contentStatus';
import type { SectionId } from './findSections';

/** What each section searches, and can't do without. */
export const SECTION_CONTENT: Record<SectionId, Content> = {
  start: LIBRARY_SEARCH_CONTENT,
  scripture: KJV_TEXT,
  words: { path: '/data/morph/hebrew-ot.json', name: 'The table of Greek and Hebrew words' },
  topics: { path: '/data/topics.json', name: 'The list of topics' },
  voices: LIBRARY_SEARCH_CONTENT,
  debates: DEBATES,
  people: { path: PEOPLE_INDEX_FILE, name: 'The people index' },
  timeline: { path: WORLD_EVENTS_FILE, name: 'The timeline of general history' },
  reference: LIBRARY_SEARCH_CONTENT,
};
