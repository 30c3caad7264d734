/*
 * Tests that the slips listed for each built book are mended; books that were not built are passed
 * over.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { hasContent } from '../checks/hasContent';
import { SCRIPTURE_SLIPS, WRONG_BOOKS, withSlipsMended } from './scriptureSlips';

const pathOf = (slug: string) => `/xml-v3/${slug}.xml`;

test.each(Object.entries(SCRIPTURE_SLIPS).filter(([slug]) => hasContent(pathOf(slug))))(
  'the words of Scripture in %s are right',
  (slug, slips) => {
    const xml = readFileSync(`build/content${pathOf(slug)}`, 'utf8');
    const found = slips.map(([wrong, right]) => [xml.includes(wrong), xml.includes(right)]);
    // The right words must be present too, or a lost passage would pass as mended.
    expect(found).toEqual(slips.map(() => [false, true]));
  },
);

test.each(Object.entries(WRONG_BOOKS).filter(([slug]) => hasContent(pathOf(slug))))(
  'the words of Scripture in %s have their own book named after them',
  (slug, slips) => {
    // Unlike the test above, this one mends the text itself before looking.
    const xml = withSlipsMended(readFileSync(`build/content${pathOf(slug)}`, 'utf8'), slug);
    // The words go into the pattern unescaped, and the reference must follow within 30 characters
    // on the same line.
    const named = slips.map(([words, , right]) =>
      new RegExp(`${words}.{0,30}?<scripture ref="${right}">`).test(xml),
    );
    expect(named).toEqual(slips.map(() => true));
  },
);
