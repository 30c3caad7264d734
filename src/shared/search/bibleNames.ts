import { BIBLE_NAMES_FILE, type BibleNames } from '@contract/searchIndexes';
import { contentFile } from '@/store/contentLoader';

/** Until it is built, only slips are known. */
export const bibleNames = contentFile<BibleNames>(BIBLE_NAMES_FILE);
