/*
 * Takes one small book through parsing, paragraph layout and contents twice, first as a plain scan
 * and then with its sections marked as proofread, and compares what the reader would show.
 */
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { bookFile, paragraphs, times } from '@core/books/parse/testFiles';
import { buildReaderSections } from '@core/books/readerSections';
import { expect, test } from 'vitest';
import { buildContentsEntries } from './contents/contentsEntries';
import { classifyParagraph } from './paragraphs/classifyParagraph';
import { runningLineTest } from './paragraphs/cleanParagraph';
import { layOutSection } from './paragraphs/layOutSection';

const LINES = [
  'C. M.',
  'Exposition',
  'See Origen, p. 168',
  '15 And it came.',
  'Tola judged.',
  'V. 1. The sum.',
  'ek==out',
];
/**
 * The running line test is given all sections, so the forty repeats in the first bear on the
 * single "Exposition" in the second.
 */
const SCAN = bookFile([
  ['The Preface', paragraphs(times(40, () => 'Exposition'))],
  ['The Epistle to Diognetus', paragraphs([...LINES, 'A long sentence. '.repeat(9)])],
  ['Asphalt', paragraphs(['See SLIME.'])],
  ['Table', paragraphs(['A long sentence. '.repeat(9)])],
]);

function shown(file: string) {
  const sections = buildReaderSections(parseSectionsSync(file));
  const isRunningLine = runningLineTest('', sections);
  // Section 1 holds `LINES`. The slice drops the long sentence behind them.
  const lines = sections[1]?.paragraphs.slice(0, LINES.length) ?? [];
  const blocks = layOutSection(lines.map((line, i) => classifyParagraph(line, i, isRunningLine)));
  return {
    lines: blocks.map(({ form, text }) => (form === 'dedication' ? `(${text})` : text)),
    rows: buildContentsEntries(sections).length,
    dividers: buildContentsEntries(sections).filter(({ isDivider }) => isDivider).length,
  };
}

test('what is debris in a scan is text in a proofread book', () => {
  // Two of the seven lines vanish, "C. M." and "Exposition". Others lose a page or verse number,
  // and "==" becomes a spaced "=".
  expect(shown(SCAN)).toEqual({
    lines: ['See Origen, p.', 'And it came.', '(Tola judged.)', 'The sum.', 'ek = out'],
    rows: 3,
    dividers: 2,
  });
  // With the attribute set, all seven lines come through unchanged and each of the four sections
  // has its row.
  const proofread = SCAN.replaceAll('<section ', '<section proofread="true" ');
  expect(shown(proofread)).toEqual({ lines: LINES, rows: 4, dividers: 0 });
});
