/*
 * Checks by one telling word that each built quotation is still the intended sentence. It needs
 * the whole library, since the build leaves out quotations whose book is absent.
 */
import { QUOTATIONS_FILE, type Quotations } from '@contract/quotations';
import { expect, test } from 'vitest';
import { readBuilt } from '../checks/built';
import { hasContent, hasWholeLibrary } from '../checks/hasContent';

// A book that is converted anew may count its paragraphs otherwise.
test.runIf(hasContent(QUOTATIONS_FILE) && hasWholeLibrary)(
  'each quotation is the one meant',
  () => {
    // The keys must match exactly, so a new place needs its word here.
    expect(readBuilt<Quotations>(QUOTATIONS_FILE)).toEqual({
      'prebuilt-7': expect.stringContaining('restless'),
      'prebuilt-8': expect.stringContaining('servant'),
      'prebuilt-9': expect.stringContaining('methods'),
    });
  },
);
