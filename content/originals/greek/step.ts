import { kjv } from '../../bibles/sources';
import type { Step } from '../../step';
import { abbottSmith, sblgnt, statResGnt } from '../sources';

export const greek = {
  required: { kjv, sblgnt },
  optional: { statResGnt, abbottSmith },
  outputs: ['/data/greekNT/', '/data/align/KJV/', '/data/kjv-word-to-strongs.json'],
} satisfies Step;
