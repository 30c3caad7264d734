/*
 * Declares what the debate text step reads and writes, with one title page file for each key that
 * either recipe table has.
 */
import { DEBATES_FOLDER } from '@contract/debates';
import type { Step } from '../../step';
import { PLAIN_RECIPES, TEI_RECIPES } from './recipes';
import { SOURCES } from './sources';

export const titlePageFile = (key: string) => `/data/titlepages/${key}.json`;

export const debateTexts = {
  optional: SOURCES,
  reads: ['bibles'],
  outputs: [
    `${DEBATES_FOLDER}text/`,
    `${DEBATES_FOLDER}scripture-usage/`,
    ...Object.keys({ ...TEI_RECIPES, ...PLAIN_RECIPES }).map(titlePageFile),
  ],
} satisfies Step;
