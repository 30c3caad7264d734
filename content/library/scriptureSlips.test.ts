import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { hasContent } from '../checks/hasContent';
import { SCRIPTURE_SLIPS } from './scriptureSlips';

const pathOf = (slug: string) => `/xml-v3/${slug}.xml`;

test.each(Object.entries(SCRIPTURE_SLIPS).filter(([slug]) => hasContent(pathOf(slug))))(
  'the words of Scripture in %s are right',
  (slug, slips) => {
    const xml = readFileSync(`build/content${pathOf(slug)}`, 'utf8');
    const found = slips.map(([wrong, right]) => [xml.includes(wrong), xml.includes(right)]);
    expect(found).toEqual(slips.map(() => [false, true]));
  },
);
