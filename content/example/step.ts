/*
 * Declares what the example step reads and the one file it writes.
 */
import { EXAMPLE_PASSAGE_FILE } from '@contract/exampleStudy';
import type { Step } from '../step';

export const example = { reads: ['library'], outputs: [EXAMPLE_PASSAGE_FILE] } satisfies Step;
