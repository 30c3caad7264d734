/*
 * Declares that the quotations step reads the library and writes one file.
 */
import { QUOTATIONS_FILE } from '@contract/quotations';
import type { Step } from '../step';

export const quotations = { reads: ['library'], outputs: [QUOTATIONS_FILE] } satisfies Step;
