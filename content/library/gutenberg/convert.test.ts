/*
 * Sends small pieces of HTML through `convert` and checks the sections and blocks that come out.
 * `book` puts the start and end marks around a body, `blocksOf` adds a heading and drops the
 * division into sections, and `shown` turns a block into one string, so that an expected value can
 * tell words, italics and notes at once. The last cases test `titleOf` alone.
 */
import { expect, test } from 'vitest';
import { type Block, plainText, runsOf } from '../book';
import { titleOf } from '../titles';
import { convert } from './convert';
import type { Recipe } from './recipe';

const PROSE = `<p>${'Long enough to be the text of a book. '.repeat(12)}</p>`;

function book(body: string, recipe?: Recipe) {
  // The lists expected below are exact and contain neither the header, the line on the volunteers
  // nor the licence, so those cases also check that this frame is removed.
  const html = `<pre>A header *** START OF THE BOOK *** Made by volunteers</pre>${body}
    <pre>*** END OF THE BOOK *** A licence</pre>`;
  return convert(Buffer.from(html), recipe);
}

/** Italics between stars, and notes in braces. */
function shown(block: Block): string {
  // Rows stand on lines of their own, with a bar between cells: "a|b".
  if (block.type === 'table') {
    return block.rows.map((row) => row.map(({ text }) => plainText(text)).join('|')).join('\n');
  }
  return runsOf(block.text)
    .map(({ text, em, note }) => (em ? `*${text}*` : text) + (note ? `{${plainText(note)}}` : ''))
    .join('');
}

/**
 * "Preface" becomes the title of the section, which is why it is missing among the blocks.
 */
const blocksOf = (body: string) => book(`<h2>Preface</h2>${body}`).flatMap(({ blocks }) => blocks);

// Each case is a name, the HTML below the heading, and the blocks as `shown` writes them. Several
// come in pairs: a thing that must be recognised beside one that looks like it and must be left
// alone, such as a starred note and a row of stars.
test.each([
  ['italics keep the blanks beside them', '<p>a<i> b </i>c\n d--e</p>', ['a *b* c d—e']],
  ['two breaks end a paragraph', 'one<br>two<br> <br>three', ['one\ntwo', 'three']],
  [
    'a stanza is one block',
    '<div class="poem"><div class="stanza"><div>A</div><div>B</div></div><div class="stanza"><span class="i0">C</span><span class="i2">D</span></div></div>',
    ['A\nB', 'C\nD'],
  ],
  [
    'a table keeps its cells, and a frame is none',
    '<table><tr><td>a<td>b<tr><td>&nbsp;<td></table><table><tr><td>framed</table>',
    ['a|b', 'framed'],
  ],
  [
    'a note in a box, with a note of its own',
    `<p>Word<a href="#Footnote_1">[1]</a> more.</p><h3>FOOTNOTES:</h3>
     <div class="footnote"><p><a id="Footnote_1"></a>[1] See<a href="#Footnote_2">[2]</a></p><p>Also</p></div>
     <div class="footnote"><p><a id="Footnote_2"></a>[2] Ibid.</p></div>`,
    ['Word{See [Ibid.]\nAlso} more.'],
  ],
  [
    'a note in a list of terms',
    '<p>Word<a href="#note_7">7</a></p><dl><dt><a id="note_7">7.</a></dt><dd>1 Cor.</dd></dl>',
    ['Word{1 Cor.}'],
  ],
  [
    'a note without a label keeps its first word',
    '<p>Word<a href="#footnote_1">1</a></p><ol><li id="footnote_1">De Oratore</li></ol>',
    ['Word{De Oratore}'],
  ],
  [
    'a call in brackets of its own takes them along',
    '<p>Word," [<a href="#foot1">1</a>] more.</p><p><a name="foot1"></a>1. Bates</p>',
    ['Word,"{Bates} more.'],
  ],
  [
    'a note amid the text has its mark explained',
    '<p>Those (*) are dead.</p><p>*Paul</p>',
    ['Those (*) are dead.', '*Paul'],
  ],
  [
    'the first letter was a picture',
    '<div><img alt="Capital U."></div><p>pon this</p><div><img alt="T"></div><p>THE end</p>',
    ['Upon this', 'THE end'],
  ],
  [
    'the lines of a title page are no headings',
    '<p>One</p><h3>A</h3><h4>DISCOURSE</h4><h3>ON THE</h3><h4>MIRACLES</h4><p>Two</p>',
    ['One', '*A Discourse on the Miracles*', 'Two'],
  ],
  [
    'a note amid the text does not swallow it',
    `<p>A<a href="#note-1">1</a></p><p><a name="note-1"></a>1 First</p><p>Text</p>
     <p>B<a href="#note-2">2</a></p><p><a name="note-2"></a>2 Second</p><p>End</p>`,
    ['A{First}', 'Text', 'B{Second}', 'End'],
  ],
  [
    'a starred note, but not a row of stars',
    '<p>Alone.*</p><p>* By Tate.</p><p>* * *</p>',
    ['Alone.{By Tate.}', '* * *'],
  ],
  [
    'a remark of the transcriber goes, and the text after it stays',
    `<p>One [Transcriber's note: sic] two</p><p>Three</p><div><p>Transcriber's Notes</p><p>Typos</p></div>`,
    ['One two', 'Three'],
  ],
])('%s', (_, html, expected) => {
  expect(blocksOf(html).map(shown)).toEqual(expected);
});

test('a block has the pages on which it begins and ends, and a page mark leaves no trace in a word', () => {
  // The second mark stands inside a word, so "baptism" begins on xii and ends on 1. "next" carries
  // on from page 1, and the mark for 2 comes after its last word, so it does not count for that
  // block.
  const mark = (page: string) => `<span class="pagenum">[Pg ${page}]</span>`;
  const blocks = blocksOf(`<p>${mark('xii')}bap${mark('1')}tism</p><p>next${mark('2')}</p>`);
  expect(blocks.map((block) => [shown(block), block.page, block.lastPage])).toEqual([
    ['baptism', 'xii', '1'],
    ['next', '1', '1'],
  ]);
});

test('a file in Windows-1252 keeps its quotes', () => {
  // Written as latin1, these characters become the single bytes 93, E6 and 94, which are the curly
  // quotes and the æ in Windows-1252. Read as UTF-8, they would not be valid.
  const html = '*** START OF IT ***<p>\x93C\xe6sar\x94</p>*** END OF IT';
  expect(convert(Buffer.from(html, 'latin1'))[0]?.blocks.map(shown)).toEqual(['“Cæsar”']);
});

test('the title page, parts, chapters and advertisements become sections', () => {
  // The heading of the first chapter stands twice and must give one section. "THE WAY OF LIFE."
  // directly below it completes its title, while "A POINT", which comes after prose, stays a
  // heading within the chapter.
  const sections = book(
    `<h1>A BOOK</h1><h2>BY A WRITER</h2><h2>PART I.</h2>
     <h2>CHAPTER I.</h2><h2>CHAPTER I.</h2><h3>THE WAY OF LIFE.</h3>${PROSE}<h3>A POINT</h3>${PROSE}
     <h2>CHAPTER II.</h2><p>It was spring.</p>${PROSE}<h2>NEW BOOKS</h2><p>Cloth, $1.</p>`,
    { ads: /^NEW BOOKS/ },
  );
  expect(sections.map(({ title, level }) => [title, level])).toEqual([
    ['Front Matter', undefined],
    ['Part I', 1],
    ['Chapter I. The Way of Life', 2],
    ['Chapter II', 2],
    ['Advertisements', undefined],
  ]);
  expect(sections[0]?.blocks.map(({ isTitlePage }) => isTitlePage)).toEqual([true, true]);
  expect(sections[2]?.blocks.map(({ type }) => type)).toEqual(['p', 'h2', 'p']);
  // The heading that starts the advertisements is kept as a paragraph of them, so there are two
  // blocks.
  expect(sections[4]?.blocks).toMatchObject([
    { type: 'p', isAd: true },
    { type: 'p', isAd: true },
  ]);
});

test('what is set apart below its announcement is another’s, but not the author’s own reply', () => {
  const quote = (text: string) => `<p class="cite">${text}</p>`;
  const blocks = blocksOf(`<p>An editor printed this:</p>${quote('LAMPS.')}${quote('Burn them.')}
    <p>To this I made the following reply:</p>${quote('They give light.')}`);
  // An empty string marks words of someone who is not named; undefined leaves them to the author
  // of the book.
  expect(blocks.slice(-5).map(({ author }) => author)).toEqual([
    ...[undefined, '', '', undefined, undefined],
  ]);
});

test('a recipe that no longer fits its book fails the build', () => {
  // No heading here fits the pattern, and the error has to quote it, so that one can see which
  // part of the recipe failed.
  expect(() => book(PROSE, { ads: /^NEW BOOKS/ })).toThrow('NEW BOOKS');
});

// The point at the end goes, but it stays after "D.D." and in a Bible reference. Points within a
// title, as in "Nicolas V.", remain, and Roman numerals keep their capitals.
test.each([
  [['CHAPTER IV', "GOD'S WORD AND THE CHURCH."], "Chapter IV. God's Word and the Church"],
  [['NICOLAS V. AND PIUS II.'], 'Nicolas V. and Pius II'],
  [['A VISIT TO MR. McKENZIE, D.D.'], 'A Visit to Mr. McKenzie, D.D.'],
  [['The Influence Of The Bible.'], 'The Influence of the Bible'],
  [['CHAPTERS XXXVII-L,'], 'Chapters XXXVII-L'],
  [['COLLATORS OF MSS.'], 'Collators of MSS'],
  [['HIS HERALD.', 'Matt. iii. 1-12.'], 'His Herald. Matt. iii. 1-12.'],
])('the title of %j', (lines, title) => {
  expect(titleOf(lines)).toBe(title);
});
