import { BIBLE_NAMES_FILE, type BibleName } from '@contract/searchIndexes';
import { contentFile } from '@/store/contentLoader';

/** Until it is built, only slips are known. */
export const bibleNames = contentFile<BibleName[]>(BIBLE_NAMES_FILE);
