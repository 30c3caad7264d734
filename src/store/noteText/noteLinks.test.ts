/*
 * Checks how the text of links and hashtags is read: as Bible passages, books of the library,
 * notes or headings inside a note. Most tests pass typed text through one reader, and the order of
 * the candidates often decides the outcome. The heading tests first look up the note, because its
 * title tells where the heading begins.
 */
import { books } from '@core/bible/books';
import { expect, test } from 'vitest';
import { findNoteByTitle, headingInLink } from './findNote';
import { resolveNoteBookName } from './noteBookNames';
import { findNoteTags, findWikiLinks, matchLibraryLink } from './noteLinks';
import { formatNoteRef, looksLikeBibleRef, parseBibleLinkRefs } from './noteRefs';

const catalogue = [
  { id: 'old-hymns', title: 'Old Hymns', author: 'A. Singer' },
  { id: 'hymns-2', title: 'Hymns of Praise', author: 'B. James' },
  { id: 'hymns-3', title: 'Hymns', author: 'C. Writer' },
];

// A null stands for a part that names no passage, such as "Kings 2" without the book's number. In
// a book of one chapter a number is a verse, so "Jude 3" gives 1:3, yet "Jude 1" stays a chapter.
test.each([
  ['John 3:16; Rom 8:28', ['John 3:16', 'Romans 8:28']],
  ['John 3:16, 18,', ['John 3:16', null]],
  ['Bible: Ps 23', ['Psalms 23']],
  ['Jn.3:16', ['John 3:16']],
  ['1 Cor. 13:4–7', ['1 Corinthians 13:4-7']],
  ['John 3-4; John 3:16-4:2; John 3-4:2', ['John 3-4', 'John 3:16-4:2', 'John 3-4:2']],
  ['John; 1 John', ['John 1', '1 John 1']],
  ['Isaiah 53; Is 53:5; isa 1', ['Isaiah 53', 'Isaiah 53:5', 'Isaiah 1']],
  ['II Kings 2; iikings 2; 1 pe 2', ['2 Kings 2', '2 Kings 2', '1 Peter 2']],
  ['Song of Songs 8:6; first John 4:8', ['Song of Solomon 8:6', '1 John 4:8']],
  ['Jude 3; Jude 1-4; 3 John 1:4; Jude 1', ['Jude 1:3', 'Jude 1:1-4', '3 John 1:4', 'Jude 1']],
  ['Sermon ideas; constructor 1; Kings 2; John 3 : 16', [null, null, null, null]],
])('[[%s]] reads as %j', (inner, passages) => {
  const { segments } = parseBibleLinkRefs(inner);
  expect(segments.map(({ ref }) => ref && formatNoteRef(ref))).toEqual(passages);
});

test('every book is known by its own name', () => {
  const names = books.map(({ name }) => name);
  expect(names.map(resolveNoteBookName)).toEqual(names);
});

test('brackets inside brackets are no link', () => {
  // The last group starts at 13, but its outermost bracket can't open a link, so the match begins
  // at 14. Its length counts the blanks that inner loses.
  expect(findWikiLinks('[[a]b]] [[]] [[[ x ]]]')).toEqual([
    { match: '[[ x ]]', inner: 'x', index: 14, length: 7 },
  ]);
});

test('a hashtag begins a word, outside code', () => {
  const text = '#a-1 x#b /#c #2024 `#d` \n```\n#e\n```\n(#faith)';
  // Code is replaced by as many blanks, so the index of "#faith" still holds in the original text.
  expect(findNoteTags(text)).toMatchObject([
    { tag: 'a-1', index: 0, length: 4 },
    { tag: 'faith', index: text.indexOf('#faith') },
  ]);
});

// A whole title beats a beginning: "Hymns / 12" is cut to "hymns" and finds hymns-3, though
// hymns-2 comes earlier. With an unknown author, the full text "hymns, nobody" would have to
// match, and it doesn't.
test.each([
  ['hymns, the new, james', 'hymns-2'],
  ['OLD-HYMNS#p3', 'old-hymns'],
  ['Hymns / 12', 'hymns-3'],
  ['hymn', 'hymns-2'],
  ['praise', 'hymns-2'],
  ['Hymns, Nobody', undefined],
  ['#p3', undefined],
])('the library link "%s" names %s', (text, id) => {
  expect(matchLibraryLink(text, catalogue)?.id).toBe(id);
});

test('colours, anchors and character numbers are no hashtags', () => {
  const text = `<span style="color: #b00020">#sin</span> <font color=#c62828>it&#x27;s</font>
    [up](#top) https://example.org/?a=#part where a <b and #grace > c`;
  // The "#" in "<b and #grace >" can't begin an attribute, so that is no HTML tag and the hashtag
  // counts.
  expect(findNoteTags(text).map(({ tag, index }) => [tag, index])).toEqual([
    ['sin', text.indexOf('#sin')],
    ['grace', text.indexOf('#grace')],
  ]);
});

test('a link finds the first note whose file name its title would give', () => {
  const notes = [{ title: 'Romans∶ Law' }, { title: 'romans∶ law' }, { title: 'Who is he' }];
  // Both titles give one key, and without a folder to start from the first note in the list wins.
  expect(findNoteByTitle(notes, 'ROMANS: LAW')).toBe(notes[0]);
  expect(findNoteByTitle(notes, 'Who is he?')).toBe(notes[2]);
  expect(findNoteByTitle(notes, 'Romans')).toBeNull();
});

// The deepest folder at or above the link wins. "Lukewarm/" doesn't start with "Luke/", so only
// the note at the top is left for it.
test.each([
  ['Luke', 'Luke'],
  ['Luke/Chapters', 'Luke'],
  ['Romans', 'Romans'],
  ['Lukewarm', ''],
])('of two notes with one title, a link in %j means that in %j', (from, folder) => {
  const notes = ['', 'Romans', 'Luke'].map((folder) => ({ title: 'Outline', folder }));
  expect(findNoteByTitle(notes, 'outline|see there', from)?.folder).toBe(folder);
});

test.each([
  'aliases: [Home, "Law, the", It\'s here]',
  "aliases:\n  - Home\n  - 'Law, the'\n  - It's here\ntags: [Other]",
  'title: a\r\nalias: Home, "Law, the", It\'s here\r\n',
])('a note is found by the names in its front matter: %j', (lines) => {
  const start = { title: 'Start', content: `---\n${lines}\n---\nalias: Body` };
  // Grace claims "Start" as an alias, but titles are indexed before aliases, so the link still
  // means the other note.
  const notes = [start, { title: 'Grace', content: '---\naliases: Start\n---\n' }];
  const found = ['home|see there', 'Law, the', "It's here#End", 'Start', 'Other', 'Body', ''];
  expect(found.map((link) => findNoteByTitle(notes, link)?.title)).toEqual([
    ...Array(4).fill('Start'),
    ...Array(3).fill(undefined),
  ]);
});

// Longer names are tried first: "Sermon #3#End" loses its last part, "Sermon #3" is a title, and
// "End" remains as the heading.
test.each([
  ['Grace#The Law', 'The Law'],
  ['Sermon #3#End|there', 'End'],
  ['Sermon #3', ''],
  ['Grace.md#One#Two', 'Two'],
  [String.raw`Grace#One\|two`, 'One'],
  ['Grace|#1', ''],
  ['#Own', 'Own'],
])('%s leads to the heading "%s"', (link, heading) => {
  const notes = [{ title: 'Grace' }, { title: 'Sermon #3' }];
  expect(headingInLink(link, findNoteByTitle(notes, link))).toBe(heading);
});

test('a half-typed reference is told from a title', () => {
  const references = ['John 3:', '1 Cor 13:4-', 'gen', 'Love, '];
  const titles = ['', ' ', 'Acts of kindness', 'Lesson 3'];
  expect([...references, ...titles].filter(looksLikeBibleRef)).toEqual(references);
});

test('a link with a whole title finds that volume, not the first of the work', () => {
  const volumes = [1, 2].map((id) => ({ id, title: `Acts, Vol. ${id}`, author: 'G. T. Stokes' }));
  // The text before the last comma, "acts, vol. 2", is compared with whole titles first; by "acts"
  // alone volume 1 would win.
  expect(matchLibraryLink('Acts, Vol. 2, Stokes', volumes)?.id).toBe(2);
  expect(matchLibraryLink('Acts, Stokes', volumes)?.id).toBe(1);
});
