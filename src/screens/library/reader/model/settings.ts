import * as v from 'valibot';
import { storedFlag, storedValue } from '@/store/storedValue';

export const SMALLEST_TEXT = 13;
export const LARGEST_TEXT = 24;

export const readerFontSize = storedValue({
  key: 'readerFontSize',
  schema: v.pipe(v.number(), v.integer(), v.minValue(SMALLEST_TEXT), v.maxValue(LARGEST_TEXT)),
  fallback: 16,
});

export const notesShown = storedFlag('qm_library_notes_on');

/** No control changes it. */
export const tagGutterShown = storedFlag('qm_lib_tag_gutter', true);
