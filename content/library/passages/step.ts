/*
 * Names what this step reads and the file it puts out.
 */
import { LIBRARY_PASSAGES_FILE } from '@contract/libraryPassages';
import type { Step } from '../../step';

export const libraryPassages = {
  reads: ['bibles', 'library'],
  outputs: [LIBRARY_PASSAGES_FILE],
} satisfies Step;
