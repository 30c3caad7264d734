/*
 * Declares the step, with each book's source optional to it.
 */
import type { Step } from '../../step';
import { SOURCES } from './sources';

export const gutenberg = { optional: SOURCES, reads: ['bibles'], outputs: [] } satisfies Step;
