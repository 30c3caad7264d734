import { PEOPLE_INDEX_FILE } from '@contract/people';
import { WORLD_EVENTS_FILE } from '@contract/timeline';
import { DEBATES } from '@/shared/debates/debateData';
import { HEBREW_LEXICON } from '@/shared/lexicon/hebrewLexicon';
import { LIBRARY_SEARCH_CONTENT } from '@/shared/library/librarySearch';
import { BIBLE_SEARCH } from '@/shared/search/bible/searchContent';
import type { Content } from '@/store/contentStatus';
import type { SectionId } from './findSections';

/** What each section searches. */
export const SECTION_CONTENT: Record<SectionId, Content[]> = {
  start: [LIBRARY_SEARCH_CONTENT],
  scripture: [BIBLE_SEARCH],
  words: [
    { path: '/data/morph/hebrew-ot.json', name: 'The table of Greek and Hebrew words' },
    { path: '/data/lexicon-greek.json', name: 'The Greek lexicon' },
    HEBREW_LEXICON,
  ],
  topics: [{ path: '/data/topics.json', name: 'The list of topics' }],
  voices: [LIBRARY_SEARCH_CONTENT],
  debates: [DEBATES],
  people: [LIBRARY_SEARCH_CONTENT, { path: PEOPLE_INDEX_FILE, name: 'The people index' }],
  timeline: [
    LIBRARY_SEARCH_CONTENT,
    { path: WORLD_EVENTS_FILE, name: 'The timeline of general history' },
  ],
  reference: [LIBRARY_SEARCH_CONTENT],
};
