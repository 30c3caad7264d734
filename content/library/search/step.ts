/*
 * Declares what the search step reads and writes; its build writes to these same file names.
 */
import { LIBRARY_SEARCH_FILE, LIBRARY_SECTIONS_FILE } from '@contract/librarySearch';
import type { Step } from '../../step';

export const HOST_CATALOG_FILE = '/data/host-catalog.mjs';

export const librarySearch = {
  reads: ['library'],
  outputs: [LIBRARY_SEARCH_FILE, LIBRARY_SECTIONS_FILE, HOST_CATALOG_FILE],
} satisfies Step;
