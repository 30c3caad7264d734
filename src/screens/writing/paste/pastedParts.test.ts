// @vitest-environment jsdom
// What is proven here hangs on a parser that reads HTML as browsers do.
import { expect, test } from 'vitest';
import { readPaste } from './pastedParts';

/**
 * Stands in for the clipboard's data, which also answers with an empty string for a type that it
 * doesn't hold.
 */
const copied = (texts: Record<string, string>) => ({
  getData: (type: string) => texts[type] ?? '',
});

/** A paragraph as its HTML alone, all else with its kind before it. */
const shown = (html: string, text = '', rtf = '') =>
  readPaste(copied({ 'text/html': html, 'text/plain': text, 'text/rtf': rtf })).parts.map(
    ({ kind, align, html }) =>
      [...(kind === 'paragraph' ? [] : [kind]), ...(align === 'left' ? [] : [align]), html].join(
        ': ',
      ),
  );

/**
 * 164 letters, for the cases where the length of a line decides whether a break ends a block.
 * Trimmed, since the expected blocks have no space at their ends.
 */
const LONG = 'In the beginning God created the heaven and the earth, '.repeat(3).trim();

// The word processor's list shows how marks become lists. "I." begins a Roman list, whose start of
// 1 goes unsaid; "o" has no full stop, so it is a bullet, and its level 2 puts it inside the item
// before. "3." has another list id and so begins its own list at 3. The paragraph "So:" parts
// "IV." from its earlier items, so a new list starts at 4, and "c." gives letters from 3.
test.each<[what: string, html: string, parts: string[]]>([
  [
    'a word processor’s styles',
    `<html xmlns:o="o"><head><style>p.MsoNormal { margin: 0 }</style></head><body lang=EN-US>
    <!--StartFragment--><h1>Grace <b>and</b>
    truth<o:p></o:p></h1><p class=MsoNormal style='text-align:center'><b><span
    style='font-size:12.0pt;color:black'>Full </span></b><b>of </b><span style='color:red'>grace
    </span><o:p></o:p></p><p class=MsoNormal><o:p>&nbsp;</o:p></p><p class=MsoQuote>And we beheld his
    glory</p><p class=MsoTitle>John</p><!--EndFragment--></body></html>`,
    [
      'heading: Grace and truth',
      'center: <b>Full of </b><span style="color: red;">grace</span>',
      'quote: And we beheld his glory',
      'heading: John',
    ],
  ],
  [
    'tracked changes and comments',
    `<p>The <del cite="mailto:a" datetime="2026">quick </del><ins datetime="2026">slow</ins> man<span
    class=MsoCommentReference><a class=msocomanchor href="#_msocom_1">[A1]</a></span> of <s>God</s></p>
    <div style='mso-element:comment-list'><p>Sure?</p></div>`,
    ['The slow man of <s>God</s>'],
  ],
  [
    'lists of a word processor',
    `<p style='mso-list:l0 level1 lfo1'><![if !supportLists]><span style='mso-list:Ignore'>I.<span>&nbsp;
    </span></span><![endif]>Faith</p><p style='mso-list:l0 level2 lfo1'><span
    style='mso-list:Ignore'>o</span>Hearing</p><p style='mso-list:l0 level1 lfo1'><span
    style='mso-list:Ignore'>II.</span>Hope</p><p style='mso-list:l1 level1 lfo2'><span
    style='mso-list:Ignore'>3.</span>Love</p><p>So:</p><p style='mso-list:l0 level1 lfo1'><span
    style='mso-list:Ignore'>IV.</span>Joy</p><p style='mso-list:l2 level1 lfo3'><span
    style='mso-list:Ignore'>c.</span>Peace</p>`,
    [
      '<ol type="I"><li>Faith<ul><li>Hearing</li></ul></li><li>Hope</li></ol>',
      '<ol start="3"><li>Love</li></ol>',
      'So:',
      '<ol start="4" type="I"><li>Joy</li></ol>',
      '<ol start="3" type="a"><li>Peace</li></ol>',
    ],
  ],
  [
    'an online document',
    `<meta charset="utf-8"><b style="font-weight:normal;" id="docs-internal-guid-1"><h2 dir="ltr"><span
    style="color:#434343;font-weight:400">Faith</span></h2><p dir="ltr"><span
    style="font-weight:400;color:#000000;white-space:pre-wrap;">By </span><span
    style="font-weight:700;font-style:italic;white-space:pre-wrap">hearing</span></p><br><ol><li
    style="list-style-type:upper-alpha"><p><span>one</span></p></li><ul><li>two</li></ul></ol></b>`,
    [
      'heading: Faith',
      'By <b><i>hearing</i></b>',
      '<ol type="A"><li>one</li><ul><li>two</li></ul></ol>',
    ],
  ],
  [
    'a web page',
    `<div><div>One<br>line<br><br>Two <a href="https://example.org/">there</a></div><blockquote><p>Three</p>
    </blockquote><script>steal()</script><img src=x onerror="steal()"><p>Four</p>five</div>`,
    ['One<br>line', 'Two <a href="https://example.org/">there</a>', 'quote: Three', 'Four', 'five'],
  ],
  ['single breaks between long lines', `<div>${LONG}<br>${LONG}</div>`, [LONG, LONG]],
  ['breaks in a paragraph', `<p>${LONG}<br>${LONG}</p>`, [`${LONG}<br>${LONG}`]],
  [
    'a table',
    `<table border=1><caption>Kings</caption><tr><th>Who<td colspan=2 style="color:#111">When</tr></table>`,
    ['Kings', '<table><tbody><tr><th>Who</th><td colspan="2">When</td></tr></tbody></table>'],
  ],
  [
    'a letter in a table',
    '<table><tr><td><h1>A</h1><p>b</p></td></tr></table>',
    ['heading: A', 'b'],
  ],
  [
    'pictures',
    `<p><img src="data:image/png;base64,AAAA" width=90></p><p><img src="https://a.org/b.png" alt="Map"></p><img
    width=1 src="https://spy.org/">`,
    [
      '<img src="data:image/png;base64,AAAA" alt="" width="90">',
      '<a href="https://a.org/b.png">Map</a>',
    ],
  ],
  ['preformatted text', '<pre>one\ntwo\n\nthree</pre>', ['one<br>two', 'three']],
])('%s', (_, html, parts) => {
  // The whole array is compared, so an empty block too many fails as well as a lost one.
  expect(shown(html)).toEqual(parts);
});

// The HTML comes in as the second argument with nothing on the clipboard. Font size and the verse
// attribute have to survive here, though Format has no place for either.
test('text of an editor keeps its looks and its sources', () => {
  const source = '<a data-qm-verse="John 3:16" href="#">John 3:16</a>';
  const sized = `<span style="font-size: 18px;">Read <b>${source}</b></span>`;
  // Three elements but two parts: the line with only a break makes no block.
  const own = `<div>${sized}</div><div><br></div><ul><li>${sized}</li></ul>`;
  const { parts } = readPaste(copied({}), own);
  expect(parts.map(({ html }) => html)).toEqual([sized, `<ul><li>${sized}</li></ul>`]);
});

// A vertical tab is a break within a block, while blank lines and a form feed end one. The single
// breaks around long lines end a block too. Tags in plain text are letters to show, so they come
// out escaped.
test.each([
  ['one\vtwo\r\n \r\n\r\nthree <b>\ffour', ['one<br>two', 'three &lt;b&gt;', 'four']],
  [`A title\n${LONG}\n${LONG}`, ['A title', LONG, LONG]],
  ['', []],
])('plain text', (text, parts) => {
  expect(shown('', text)).toEqual(parts);
  // HTML that holds no content must not win over the text: the result is the same as with no HTML.
  expect(shown('<meta charset="utf-8">', text)).toEqual(parts);
});

// The items hold over 16,000 letters together, enough to need more than three blocks.
test('a long list goes on in another block, with its numbers', () => {
  const items = Array.from({ length: 100 }, (_, n) => `<li>${n + 1}: ${LONG}</li>`);
  const lists = shown(`<ol>${items.join('')}</ol>`);
  expect(lists.length).toBeGreaterThan(3);
  // The \1 ties each list's start to the number written in its first item: a block that begins
  // with item 34 must read start="34" and then "34: ". The first list is left out, as it needs no
  // start.
  for (const list of lists.slice(1)) expect(list).toMatch(/^<ol start="(\d+)"><li>\1: /);
  // Over all the blocks no item is lost or doubled by the division.
  expect(lists.join('').match(/<li>/g)).toHaveLength(100);
});

// The HTML names two pictures and the RTF holds one, so the first gets the data and the second is
// left as its alternative text.
test('a word processor’s pictures are found in its RTF, and a missing one is named', () => {
  const picture = (n: number) =>
    `<p><img src="file:///C:/clip_image00${n}.png" alt="Map ${n}"></p>`;
  // Raw, or \r and \n would turn into line breaks. The 19 of the tag and the 0f1e of the inner
  // group are hex digits as well and must be dropped before the picture's own are read. Those run
  // over a line break: 89504e and 47 are four bytes, iVBORw== in base64. The second picture, a
  // metafile, is passed over.
  const rtf = String.raw`{\rtf1 {\*\shppict{\pict{\*\picprop{\sp{\sn a}}}\picw9\pngblip\bliptag-19
    {\*\blipuid 0f1e}89504e
    47}}{\nonshppict{\pict\wmetafile8 0102}}}`;
  expect(shown(picture(1) + picture(2), '', rtf)).toEqual([
    '<img src="data:image/png;base64,iVBORw==" alt="Map 1">',
    '[Picture: Map 2]',
  ]);
});
