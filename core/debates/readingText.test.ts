/*
 * Fixes the exact output of the text normaliser for both of its paths: sittings that already have
 * content and sittings made of speeches. The samples mix page markers, markup, footnote marks and
 * tables, because these decide which paragraphs survive, what index they get and where their
 * characters fall.
 */
import type { DebateText } from '@contract/debates';
import { asPrinted } from '@core/printed';
import { expect, test } from 'vitest';
import { normalizeDebateContent } from './readingText';

/** Stored places count in what this gives: a change here moves every tag, link and bookmark. */
test('the tabs of a text with speeches', () => {
  const text: DebateText = {
    sessions: [
      {
        title: 'Preface',
        kind: 'front',
        content: [{ text: asPrinted('To the reader.\r\n-- 3 of 90 --') }],
      },
      {
        title: 'First day',
        sessionNumber: 1,
        speeches: [
          { heading: 'The question' },
          {
            speaker: 'Mr. A',
            heading: 'First speech',
            inferredSpeaker: true,
            paragraphs: [
              asPrinted('-- 12 of 90 --'),
              asPrinted('\nSee <scripture ref="Acts 2:38">Acts 2:38</scripture>.(footnote:3)'),
              {
                text: asPrinted(
                  'And &lt;scripture ref=&quot;x&quot;&gt;Mark 16&lt;/scripture&gt;.',
                ),
                page: 4,
              },
              { text: asPrinted('Long.'), pageStart: 4, pageBreaks: [{ page: 5 }] },
              {
                text: asPrinted('Short.'),
                pageStart: 4,
                pageBreaks: [{ page: 4 }],
                align: 'center',
              },
            ],
          },
          { speaker: 'Mr. B', paragraphs: [{ type: 'table', columns: ['x'], rows: [['1']] }] },
        ],
      },
    ],
    transcript: [],
  };
  // The paragraph that is only a marker vanishes, but its page 12 passes to the next one, which
  // also takes the speech's opening fields and index 1. A page given on a paragraph does not move
  // the running page, so the table later still gets 12. Page breaks give a pageEnd only when it
  // differs from the start: 5 does, 4 does not. The empty transcript is ignored beside sessions.
  expect(normalizeDebateContent(text)).toEqual([
    {
      title: 'Preface',
      kind: 'front',
      content: [{ text: 'To the reader.', pageStart: 3, _paraIdx: 0 }],
    },
    {
      title: 'First day',
      sessionNumber: 1,
      day: 1,
      date: 'First day',
      content: [
        { type: 'subheading', text: 'The question', _paraIdx: 0 },
        {
          speaker: 'Mr. A',
          text: 'See Acts 2:38.3.',
          pageStart: 12,
          speechStart: true,
          speechHeading: 'First speech',
          speechInferred: 'Speaker inferred, not printed in the speech heading',
          _paraIdx: 1,
        },
        { speaker: 'Mr. A', text: 'And Mark 16.', pageStart: 4, _paraIdx: 2 },
        { speaker: 'Mr. A', text: 'Long.', pageStart: 4, pageEnd: 5, _paraIdx: 3 },
        { speaker: 'Mr. A', text: 'Short.', pageStart: 4, align: 'center', _paraIdx: 4 },
        {
          speaker: 'Mr. B',
          text: '',
          type: 'table',
          columns: ['x'],
          rows: [['1']],
          pageStart: 12,
          _paraIdx: 5,
        },
      ],
    },
  ]);
});

test('an item that is nothing but a page marker keeps its words, and its page goes on', () => {
  const items = [
    { text: asPrinted('-- 7 of 9 --') },
    { text: asPrinted('Next.') },
    { text: asPrinted('Own page.'), pageStart: 8 },
  ];
  // Content items are not dropped, unlike paragraphs of speeches, so the bare marker stays as text
  // and the indexes match the input.
  const [tab] = normalizeDebateContent({ letters: [{ content: items }] });
  expect(tab?.content.map(({ text, pageStart }) => [text, pageStart])).toEqual([
    ['-- 7 of 9 --', 7],
    ['Next.', 7],
    ['Own page.', 8],
  ]);
  expect(normalizeDebateContent({})).toEqual([]);
});
