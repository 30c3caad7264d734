/*
 * Checks the way from the XML of a volume to its lines and notes, on small volumes that have the
 * faults of the electronic text: numbers glued to words, misprinted or lost, notes cut by a page,
 * broken words. The first test goes on through `volumeSections`, and the last begins with
 * `withStrayNotesMarked`.
 */
import { expect, test } from 'vitest';
import { runsOf } from '../book';
import { CALL, readTei } from './readTei';
import { volumeSections } from './sections';
import { withStrayNotesMarked } from './strayNotes';

/**
 * Note 2 goes on in a note without a number. Note 3 has no number in the text, so it joins the
 * call before it. "45" is two calls, 4 and 5. Note 6 finds only the last digit of 1606, by the
 * loosest pattern.
 */
const VOLUME = `<TEI><text><body>
<div subtype="content"><head>Contents</head><p>Title Page 1</p></div>
<div type="edition"><head>AN AUTHOR.</head>
  <div subtype="section"><head>II. On Water.1</head>
    <div subtype="chapter"><head>Chapter I.—Its Use.</head>
      <p>2. It cleans2 and cools,45 in the year 1606 <note>1 A title.</note><note>2 Washes,
      and</note><pb n="7"/><note>rinses.</note> as one says:<lg><l>Clear</l><l>and cold</l></lg></p>
      <note>3 Lost.</note><note>4 Four.</note><note>5 Five.</note><note>6 Six.</note>
    </div>
  </div>
</div></body></text></TEI>`;

test('each note finds its number, and the chapters of a work share its section', () => {
  const [author, work, ...rest] = volumeSections(readTei(VOLUME));
  expect([author, work?.title, rest]).toEqual([
    { title: 'An Author', level: 1, blocks: [] },
    'On Water',
    [],
  ]);
  const [heading, paragraph] = work?.blocks ?? [];
  expect(heading).toEqual({ type: 'h3', text: 'Chapter I. Its Use' });
  const runs = paragraph?.type === 'p' ? runsOf(paragraph.text) : [];
  // Note 1 belongs to the heading, which cannot hold a call, so it comes out at the end of the
  // paragraph.
  expect(runs.map(({ text, note }) => (note ? `${text}[${note}]` : text)).join('')).toBe(
    '2. It cleans[Washes, and rinses.][Lost.] and cools,[Four.][Five.] in the year 160[Six.] as one says:\nClear\nand cold[A title.]',
  );
});

test('a misprinted number is read as the one between its neighbours, and that of a lost note left out', () => {
  // "1 Ten." stands between 9 and 11, so it is read as 10. No note 12 comes between 11 and 13, so
  // the 12 behind "sweet" is taken out.
  const [division] = readTei(`<body><div>
    <p>Goats8 of the people9 ate10 this11 and sweet12 fruits13 there.</p>
    <note>8 Eight.</note><note>9 Nine.</note><note>1 Ten.</note><note>11 Eleven.</note>
    <note>13 Thirteen.</note>
  </div></body>`);
  expect(division?.parts).toEqual([
    {
      text: `Goats${CALL} of the people${CALL} ate${CALL} this${CALL} and sweet fruits${CALL} there.`,
      notes: ['Eight.', 'Nine.', 'Ten.', 'Eleven.', 'Thirteen.'].map((text) => ({ text })),
    },
  ]);
});

test('a broken word is joined as the volume spells it elsewhere', () => {
  // "witness" and "well-known" occur whole in the text, so the broken forms follow them. Neither
  // "twoor" nor "two-or" does, so "two- or" stays as it is.
  const text = 'A wit- ness, well- known, two- or threefold: a well-known witness.';
  const [division] = readTei(`<body><div><p>${text}</p></div></body>`);
  expect(division?.parts).toMatchObject([
    { text: 'A witness, well-known, two- or threefold: a well-known witness.' },
  ]);
});

// The 40 before "Rome" must not be taken for the start of a note: only 33, 34 and 35 are.
test('notes that stand among the words of a page are its notes', () => {
  const [division] = readTei(
    withStrayNotesMarked(`<body><div><p>It cleans,33 and cools34 in the year 40 Rome. The spring
      33 See Rome. 34 A well. <note>35 Clear.</note> is cold.35</p></div></body>`),
  );
  expect(division?.parts).toMatchObject([
    { notes: [{ text: 'See Rome.' }, { text: 'A well.' }, { text: 'Clear.' }] },
  ]);
});
