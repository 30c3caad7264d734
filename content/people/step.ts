/*
 * Declares that the people step reads the library and the debate catalogue, and writes the people
 * folder.
 */
import { PEOPLE_FOLDER } from '@contract/people';
import type { Step } from '../step';

export const people = {
  reads: ['library', 'debates/catalog'],
  outputs: [PEOPLE_FOLDER],
} satisfies Step;
