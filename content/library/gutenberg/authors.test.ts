/*
 * Runs `withAuthors` over sections made by hand and compares the author that each section, or each
 * block in it, ends up with. The row decides which rules apply: its slug selects the sermon,
 * source book or hymnal handling, and its file number the lists of known authors. In the results,
 * undefined means that the book's own author stands, and an empty string that the words are
 * someone else's, without a name.
 */
import { expect, test } from 'vitest';
import type { Block, Section } from '../book';
import { withAuthors } from './authors';
import type { GutenbergRow } from './rows/row';

/**
 * File 0 has no entry in the lists of known authors, so titles, bylines and the row's own names
 * decide.
 */
const ROW = { file: 0, slug: 'oil', title: 'Oil', author: 'Ann Lee', editors: 'Al Ames' };

function authorsOf(sections: [title: string, ...lines: string[]][], row = {}) {
  const given = sections.map(([title, ...lines]): Section => {
    return { title, blocks: lines.map((text) => ({ type: 'p', text })) };
  });
  const found = withAuthors(given, { ...ROW, ...row } as GutenbergRow);
  return found.map(({ title, author }) => [title, author]);
}

test('a piece is by whom its byline names', () => {
  // "By the Wayside" is no byline, because a capital must follow "By". Flames is signed by the
  // book's own author, so its section is left as it was. The row names an editor but no
  // translator, hence the empty string for the last piece.
  const sections: Parameters<typeof authorsOf>[0] = [
    ['Front Matter', 'By Ann Lee'],
    ['Wicks', 'By Rev. A. J. GORDON, D. D.', 'Trim them.'],
    ['Lamps, by Rev. S. L. Tyrrell', 'Fill them.'],
    ['Reaping', 'By the Wayside'],
    ['Flames', 'By Ann Lee'],
    ['The Editor’s Preface', 'For all.'],
    ['Translator’s Note', 'For some.'],
  ];
  expect(authorsOf(sections)).toEqual([
    ['Front Matter', undefined],
    ['Wicks', 'A. J. Gordon'],
    ['Lamps', 'S. L. Tyrrell'],
    ['Reaping', undefined],
    ['Flames', undefined],
    ['The Editor’s Preface', 'Al Ames'],
    ['Translator’s Note', ''],
  ]);
});

const p = (text: string): Block => ({ type: 'p', text });
const h2 = (text: string): Block => ({ type: 'h2', text });

test('what has a byline amid a chapter is by whom it names, up to the next heading', () => {
  // A byline within a chapter counts from the third block on; the first two blocks are where the
  // byline of a whole piece is sought.
  const blocks = [
    p('He died.'),
    h2('Poems'),
    h2('By Rev. Al Ames'),
    p('Oil!'),
    h2('Letters'),
    p('We met.'),
    p('BY HIS WIDOW.'),
    p('I lit it.'),
  ];
  const [section] = withAuthors([{ title: 'Chapter I', blocks }], ROW as GutenbergRow);
  const authors = section?.blocks.map(({ author }) => author);
  // "Letters" is a heading without a name and so ends what Al Ames wrote. "BY HIS WIDOW." gives an
  // empty string, which then holds for the paragraph after it too.
  expect(authors).toEqual([
    ...[undefined, undefined, 'Al Ames', 'Al Ames', undefined, undefined],
    ...['', ''],
  ]);
});

test('in a life that consists of a man’s papers, what stands in marks is his', () => {
  // The second paragraph has a short date before its opening quotation mark and says "my", so it
  // counts as his. The third is in marks too, but has no "I", "me" or "my".
  const blocks = [p('He went north.'), p('Oct. 21.—“Lit my lamp.'), p('“He was ill.”')];
  const [section] = withAuthors([{ title: 'Chapter I', blocks }], {
    ...ROW,
    file: 65066,
  } as GutenbergRow);
  expect(section?.blocks.map(({ author }) => author)).toEqual([
    ...[undefined, 'David Brainerd', undefined],
  ]);
});

test('in a book of sources, texts are by those whom their headings name', () => {
  // The empty author says that these blocks are already known to be another's; the test is about
  // which of them then get a name.
  const texts = ['Ch. 1. Oil burns.', 'Ep. 2 (Trajan to Celsus). It does.', 'It smells.'].map(
    (text): Block => ({ ...p(text), author: '' }),
  );
  const letter = { ...p('To Eusebius: you have oil.'), author: '' };
  const blocks = [
    ...[p('On lamps.'), h2('(a) Celsus, The True Word'), p('He wrote in 178.'), ...texts],
    ...[h2('(b) Arius, Ep. ad Eusebium, in Theodoret, Hist. Ec., I, 4.'), letter],
  ];
  const row = { ...ROW, slug: 'source-book' } as GutenbergRow;
  const [section] = withAuthors([{ title: '§ 1', blocks }], row);
  // The letter from Trajan stays unnamed although it stands below the heading of Celsus, and the
  // text after it is by Celsus again. Arius is named as the writer, not Theodoret, in whose work
  // his letter is found.
  expect(section?.blocks.map(({ author }) => author)).toEqual([
    ...[undefined, undefined, undefined, 'Celsus', '', 'Celsus', undefined, 'Arius'],
  ]);
});

test('a letter in a church history is not by the historian', () => {
  const texts = ['Oil was dear.', 'But you, my brother, shall burn it.', 'Farewell.'];
  const blocks = [h2('Bede, Hist. Ec., I, 29.'), ...texts.map((it) => ({ ...p(it), author: '' }))];
  const row = { ...ROW, slug: 'source-book' } as GutenbergRow;
  const [section] = withAuthors([{ title: '§ 1', blocks }], row);
  // The second text speaks to "you, my brother". From there on the name is withheld, so
  // "Farewell." is not Bede's either.
  expect(section?.blocks.map(({ author }) => author)).toEqual([undefined, 'Bede', '', '']);
});

/**
 * The count of blocks shows where a section was split, and that no block was lost.
 */
const signedIn = (slug: string, title: string, ...blocks: Block[]) =>
  withAuthors([{ title, blocks }], { ...ROW, slug } as GutenbergRow).map((it) => [
    it.title,
    it.author,
    it.blocks.length,
  ]);

test('a great sermon is by its preacher, and the note on him is not', () => {
  const note = p('John Henry Newman was born in London in 1801.');
  // The split falls at the second heading, at index 2: the first one is skipped, since it opens
  // the note. The preacher's full name is what stands before "was born" in the block at index 1.
  const blocks = [h2('Biographical Note'), note, h2('Newman, 1801-1890'), p('Oil burns.')];
  expect(signedIn('worlds-great-sermons-vol-4', 'Newman: Oil: A Sermon', ...blocks)).toEqual([
    ['Biographical Note: John Henry Newman', '', 2],
    ['Oil: A Sermon', 'John Henry Newman', 2],
  ]);
});

// The signatures without a poet name just a translator, nobody, or a collection; the last one is a
// stanza that begins with its number.
test.each([
  ['William Cowper, 1772.', 'William Cowper'],
  ['P.P. Bliss', 'P. P. Bliss'],
  ['Rev. C. Wesley, 1745.', 'C. Wesley'],
  ['Bernard of Clairvaux, 1140. Tr. F. Caswall, 1848.', 'Bernard of Clairvaux'],
  ['Lat. Robert II. of France, 996. Tr., Ray Palmer, 1858.', 'Robert II. of France'],
  ['Lat., Bernard, of Clairvaux, 1140.', 'Bernard of Clairvaux'],
  ['Benjamin Schmolke. Tr. by Jane Borthwick, 1853.', 'Benjamin Schmolke'],
  ['Bernard of Clairvaux,', 'Bernard of Clairvaux'],
  ['John Newton, 1779. a.', 'John Newton'],
  ['Reginald Heber—alt.', 'Reginald Heber'],
  ['J.E. Rankin, D.D.', 'J. E. Rankin'],
  ['Mrs. Steele.', 'Mrs. Steele'],
  ['Tate & Brady.', 'Tate & Brady'],
  ['J.M. Neale, tr., 1751.', undefined],
  ['Anon. 1795.', undefined],
  ['Rippon’s Coll.', undefined],
  ['3 He fills my heart with joy,\nMy lips attunes for praise', undefined],
])('a hymn that is signed "%s" is by %s', (signature, poet) => {
  const blocks = [
    p('(848) God’s Ways.'),
    p('God moves in a mysterious way,\nHis wonders to perform'),
    p(signature),
  ];
  // The hymn's name is the italic run. Its number comes from the section's title, 81, and not from
  // the 848 beside the name.
  blocks[0] = { type: 'p', text: [{ text: '(848) ' }, { text: 'God’s Ways.', em: true }] };
  expect(signedIn('the-hymnal', '81 Dundee. C.M', ...blocks)).toEqual([
    ['Hymn 81. God’s Ways', poet, 3],
  ]);
});

test.each([
  'CHO.—Rock of Ages,\nLet me hide',
  'Tr. by J.C. Jacobi, 1725. Alt.',
  'J.M. Neale, tr. 1757',
  'As the tree falls so must it lie;\nAs the man lives so will he die.',
])('a hymn is by the poet who is named above "%s"', (below) => {
  // The signature is not the last block here: a chorus, a translator or more verses follow it and
  // must not hide the poet.
  const blocks = [p('Rock of Ages,\nCleft for me'), p('Augustus M. Toplady, 1776.'), p(below)];
  expect(signedIn('the-hymnal', '129 Toplady. 7s', ...blocks)[0]?.[1]).toBe('Augustus M. Toplady');
});
