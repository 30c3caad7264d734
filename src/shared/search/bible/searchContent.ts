/*
 * Describes the Bible search by the KJV file that `initialize` loads.
 */
import { versionFile } from '@core/search/indexFiles';
import type { Content } from '@/store/contentStatus';

export const BIBLE_SEARCH: Content = { path: versionFile('kjv'), name: 'The search of the Bible' };
