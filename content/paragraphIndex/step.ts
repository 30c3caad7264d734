/*
 * Declares a step that reads the library's output and fills one folder.
 */
import { PARAGRAPH_INDEX_FOLDER } from '@contract/paragraphIndex';
import type { Step } from '../step';

export const paragraphIndex = {
  reads: ['library'],
  outputs: [PARAGRAPH_INDEX_FOLDER],
} satisfies Step;
