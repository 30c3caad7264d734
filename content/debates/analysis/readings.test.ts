/*
 * Tests that summariesFile gives up the overview of a day as soon as one of its sentences is not
 * supported. A debate of two paragraphs gets a single summary, with one sentence for each verdict
 * handed in.
 */
import type { DebateTab } from '@contract/debates';
import { asPrinted } from '@core/printed';
import { expect, test } from 'vitest';
import { hashWords } from '../../library/quotedWords';
import type { MarkedSentence, Verdict } from '../marks/marks';
import { summariesFile } from './readings';

const tabs: DebateTab[] = [
  {
    title: 'Day 1',
    content: [
      { speaker: 'Amos Gray', text: asPrinted('Infants are part of the nations.') },
      { speaker: 'Silas Hale', text: asPrinted('Only those who believe are disciples.') },
    ],
  },
];

/**
 * Covers the whole paragraph, with a hash made from the same words, so that the mark fits the
 * text.
 */
function place(para: number) {
  const words = tabs[0]?.content[para]?.text ?? '';
  return { tab: 0, para, start: 0, end: words.length, hash: hashWords(words) };
}

/**
 * The first verdict belongs to paragraph 0 and the second to paragraph 1, so no more than two can
 * be given.
 */
function overviewWith(...verdicts: Verdict[]) {
  const sentences: MarkedSentence[] = verdicts.map((verdict, para) => ({
    id: String(para),
    text: `What speaker ${para} argues.`,
    at: [place(para)],
    verdict,
  }));
  const summary = { at: place(0), day: true as const, sentences };
  const marks = { propositions: [], tags: [], summaries: [summary], replies: [] };
  const debate = { id: 'deb-example', title: 'Example', participants: ['Amos Gray', 'Silas Hale'] };
  return summariesFile({ debate, tabs, marks, usage: null, tags: [] });
}

test('an overview is shown whole or not at all', () => {
  expect(overviewWith('supported', 'supported')?.days[0]).toHaveLength(2);
  // With the day gone and no speeches summarised, nothing is left, and the whole file is null.
  expect(overviewWith('supported', 'doubtful')).toBeNull();
});
