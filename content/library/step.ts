/*
 * Declares that the library step reads from the converters and writes the catalogue and the
 * folders below.
 */
import { CATALOG_FILE } from '@contract/libraryCatalog';
import type { Step } from '../step';
import { CONVERTERS } from './converters';

export const library = {
  reads: CONVERTERS,
  outputs: [
    CATALOG_FILE,
    '/xml-v3/',
    '/data/titlepages/',
    '/data/pageMaps/',
    '/data/ads/',
    '/data/migrations/',
  ],
} satisfies Step;
