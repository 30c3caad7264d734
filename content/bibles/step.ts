/*
 * Declares the step that builds the Bibles: the KJV is required, the other versions are optional,
 * and each version has its output folder.
 */
import { VERSE_COUNTS_PATH } from '@core/bible/text';
import { VERSION_IDS } from '@core/bible/versions';
import type { Step } from '../step';
import { anderson, asv, bsb, kjv, livingOracles, rotherham, ylt } from './sources';

export const bibles = {
  required: { kjv },
  optional: { asv, bsb, ylt, anderson, rotherham, livingOracles },
  outputs: [VERSE_COUNTS_PATH, ...VERSION_IDS.map((id) => `/data/bibles/${id}/`)],
} satisfies Step;
