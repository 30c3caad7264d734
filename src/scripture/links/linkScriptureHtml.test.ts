// @vitest-environment jsdom
// The links must outlive the sanitiser, which needs a parser that reads HTML as browsers do.

import { formatScriptureRef } from '@core/bible/references/scriptureRef';
import { expect, test, vi } from 'vitest';
import { sanitizeHtml } from '@/utils/sanitizeHtml';
import { linkScriptureHtml, scriptureLinkClickHandler } from './linkScriptureHtml';

/** What a reader sees of the HTML, and where a click on each element in it leads. */
function clickThrough(html: string) {
  const open = vi.fn();
  // This paragraph never enters the document; clicks on the elements inside it still bubble up to
  // its handler.
  const container = document.createElement('p');
  container.innerHTML = sanitizeHtml(html);
  container.addEventListener('click', scriptureLinkClickHandler(open));
  // Clicks every element and not just the links, so one linked by mistake shows up as an extra
  // place.
  for (const element of container.querySelectorAll<HTMLElement>('*')) element.click();
  const opened = open.mock.calls.map(
    ([book, chapter, verse, , rangeEnd, commaVerse, { laterEnd }]) =>
      formatScriptureRef({ book, chapter, verse, rangeEnd, commaVerse, laterEnd }),
  );
  return { text: container.textContent, opened };
}

// Each row has the text, the book of the page and the places that must open, in the order of the
// text. A bare "3:16" takes the book under discussion or else the page's, and stays plain when
// there is neither. Numbers that the book lacks, such as 151:2 on Psalms, stay plain. A name may
// also mean people: "The Romans came (3:6)" on Mark opens Mark 3:6. Other works, as in "2 Macc.
// 7:9, 14; 12:3", must not leave their numbers to the page's book.
test.each([
  ['See John 3:16 and 3:18.', null, ['John 3:16', 'John 3:18']],
  ['see 3:16', null, []],
  ['see 3:16-18, 20 and Gen 1:1', 'Romans', ['Romans 3:16-18', 'Romans 3:20', 'Genesis 1:1']],
  ['151:2 or 3:177 or 2003:16 or A13:1', 'Psalms', []],
  ['Jude 40:1', 'Psalms', []],
  ['Luke, then Mark, has it. Ch. iv. 5 in John', null, ['Mark 4:5']],
  ['Ch. iv. 5', null, []],
  ['the church. I. 5 things', 'Acts', []],
  ['5:1-6:3', 'Matthew', ['Matthew 5:1-6:3']],
  [
    'As in Isaiah 2:4; 4:1 and 5:3. So ch. i. 9 says',
    'John',
    ['Isaiah 2:4', 'Isaiah 4:1', 'Isaiah 5:3', 'John 1:9'],
  ],
  ['2 Macc. 7:9, 14; 12:3 and Wisd. 5:1', 'John', []],
  ['from Luke, 5:3 and by Matthew (8:28), at 4:30 P. M.', 'Acts', ['Luke 5:3', 'Matthew 8:28']],
  ['<b>"John 3:16" & more</b>', null, ['John 3:16']],
  [
    'See Ps 51:11. Hosea says (11:2) so, and again (11:8)',
    null,
    ['Psalms 51:11', 'Hosea 11:2', 'Hosea 11:8'],
  ],
  ['As in Luke 4:18. Joel’s great vision (chap. 2:28)', null, ['Luke 4:18', 'Joel 2:28']],
  ['In Romans it is otherwise (3:28). The Romans came (3:6)', 'Mark', ['Romans 3:28', 'Mark 3:6']],
  ['He took Peter, James and John (5:37), and John saw (9:2)', 'Mark', ['Mark 5:37', 'Mark 9:2']],
  ['In Mark 5:35 he took James and John (5:37)', null, ['Mark 5:35', 'Mark 5:37']],
  ['Job 1:1, and in the book of Enoch (1:9)', null, ['Job 1:1']],
  ['Job says (26:7) so, and the prophet Nahum (chap. 1:6)', 'Psalms', ['Job 26:7', 'Nahum 1:6']],
  ['His epistle to the Romans says: “It is joy.” Chap. xiv. 17.', 'Mark', ['Romans 14:17']],
  [
    'In 2 Tim. i. 18, and in the same Epistle (ch. iv. 20)',
    'Acts',
    ['2 Timothy 1:18', '2 Timothy 4:20'],
  ],
  [
    'As Luke has it, “They came to the house. They knocked at the door. He opened it to them,” 11:9',
    'Psalms',
    ['Luke 11:9'],
  ],
  ['Jeremiah knew it when he wrote (chapter 3:2)', 'Psalms', ['Jeremiah 3:2']],
  ['Acts, chap. 15. So ch. v. 2', 'Galatians', ['Acts 15', 'Galatians 5:2']],
  ['It has Rom., 1 Cor. to ch. xv. 38', 'Acts', ['1 Corinthians 15:38']],
  ['It is not that of the book of Genesis, but that of ch. iv. 3', 'Mark', ['Mark 4:3']],
  ['He heard from Titus of it (2:12)', '2 Corinthians', ['2 Corinthians 2:12']],
  ['Like what John saw in ch. v. 8', 'Revelation', ['Revelation 5:8']],
  ['STRABO (16:1), PLINY (Natural History, 33:3), and Jos. Ant. b. xv. chap. viii. 5', 'Acts', []],
  ['St. Mark i. 45 [x], 13-3/8 × 10, or 11-½', null, ['Mark 1:45']],
])('"%s", on the book %s, links %j', (text, book, opened) => {
  // The text must come back as it was given, whatever was linked. In the row with a b tag, the tag
  // is escaped and so read as letters.
  expect(clickThrough(linkScriptureHtml(text, book))).toEqual({ text, opened });
});

// "4:1" follows the John of "Jo 3:16", while "Ps 22:1" stays plain because the scheme does not
// link it.
test('in a lexicon only its own references are linked', () => {
  const html = linkScriptureHtml('Jo 3:16, and 4:1 but Ps 22:1', 'John', {
    scheme: 'abbott-smith',
  });
  expect(clickThrough(html).opened).toEqual(['John 3:16', 'John 4:1']);
});

// Neither anchor has the class of the links made here, so both are found by their attribute. The
// "?" of the second names no place, and its click opens nothing.
test('a container also opens the links that carry their reference as text', () => {
  const html = '<a href="#" data-scripture-ref="1 John 4:7-8">a</a><a data-scripture-ref="?">b</a>';
  expect(clickThrough(html).opened).toEqual(['1 John 4:7-8']);
});
