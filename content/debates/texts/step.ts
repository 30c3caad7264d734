import { DEBATES_FOLDER } from '@contract/debates';
import type { Step } from '../../step';
import { SOURCES } from './sources';

export const debateTexts = {
  optional: SOURCES,
  reads: ['bibles'],
  outputs: [`${DEBATES_FOLDER}text/`, `${DEBATES_FOLDER}scripture-usage/`],
} satisfies Step;
