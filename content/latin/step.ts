import { vulgate } from '../bibles/sources';
import { collatinus, latinForms, lewisShort, taggedVulgate } from '../lexicons/sources';
import type { Step } from '../step';

/** The Vulgate New Testament word by word, with what Lewis and Short say of its words. */
export const latin = {
  required: { vulgate, taggedVulgate, collatinus },
  optional: { latinForms, lewisShort },
  reads: ['bibles', 'originals/greek'],
  outputs: ['/data/latinMerged/', '/data/lewis-short.json'],
} satisfies Step;
