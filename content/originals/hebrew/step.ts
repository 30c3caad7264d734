import { kjv } from '../../bibles/sources';
import type { Step } from '../../step';
import { etcbc, oshb } from '../sources';

export const hebrew = {
  required: { kjv, oshb },
  optional: { etcbc },
  outputs: ['/data/hebrewOT/'],
} satisfies Step;
