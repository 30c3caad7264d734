/*
 * Names the steps that are read and the folders that are filled.
 */
import { COMMENTARY_FOLDER, VERSE_INDEX_FOLDER } from '@contract/verseIndex';
import type { Step } from '../step';

export const verseIndex = {
  reads: ['bibles', 'library'],
  outputs: [VERSE_INDEX_FOLDER, COMMENTARY_FOLDER],
} satisfies Step;
