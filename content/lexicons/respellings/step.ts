import type { Step } from '../../step';

/** How each word of the Latin and German New Testaments sounds, by rules of spelling. */
export const respellings = {
  reads: ['latin', 'german'],
  outputs: ['/data/pronunciation-latin-german.json'],
} satisfies Step;
