/*
 * Checks when the author of a text may be cited for words taken from it, and when not, because the
 * words are somebody else's. Each passage carries its full text, the place of the words in it and
 * its author, so the answer can depend on what stands before and behind the words. The tables vary
 * the text around one short phrase, then take whole paragraphs; the later tests move the bounds of
 * the passage or join several passages in one list.
 */
import { expect, test } from 'vitest';
import { writerOf } from './quotations';

/**
 * Ends before any stop or closing mark, so those lie outside the passage unless other words are
 * given.
 */
const QUOTED = 'The oil burns';
const marked = (text: string, author = 'Ann Lee', words = QUOTED) => {
  // The first occurrence counts, so a text that repeats the words is marked at the earlier place.
  return { text, index: text.indexOf(words), length: words.length, author };
};

// Many rows are pairs that differ in one trait. "He answered, The oil burns." takes the words from
// the author, but with "Amos is out." between them they are the author's again: unmarked speech
// reaches to the end of its sentence. After "Bishop Ray justly says," it reaches further, into the
// next sentence.
test.each([
  ['He said, “The oil burns,” and left.', ''],
  ['He said, ‘The oil burns,’ and left.', ''],
  ['He said, ‘The oil burns in Amos’s lamp.’', ''],
  ['He said, ‘In the apostles’ lamp the light is good. The oil burns.’', ''],
  ['He says; ‘Amos is out. The oil burns in that house’.', ''],
  ['‘If Amos,’ says Ray, ‘is out, it is dark. The oil burns. He cried, “Hear!”’', ''],
  ['‘Lamps’ are many. The oil burns.', 'Ann Lee'],
  ['The oil burns in his lamp.” So he ended.', ''],
  ['“Amos’ lamp is lit.” The oil burns, and it’s late.', 'Ann Lee'],
  ['The apostles’ oil was good: The oil burns.', 'Ann Lee'],
  // Hebrew has letters that look like single marks.
  ['Oil (‘emunah) is Amos’s good. The oil burns. So does Amos’ lamp.', 'Ann Lee'],
  ['It stood near ‘Ajlun. The oil burns in the nasi’, or lamp.', 'Ann Lee'],
  ['It burnt ‘till morning. The oil burns.', 'Ann Lee'],
  ['He felt that ‘now it was lit. The oil burns in the lamp.’ So he left.', ''],
  ['He wrote: ‘Amos is out. The oil burns.', ''],
  // One mark was forgotten, and two ends together show that the first quotation still goes on.
  [
    'He says, “Hear! Moses wrote, “Be lit. But also, “Be low.” The oil burns, “for all.” Amen.”',
    '',
  ],
  ['He has the word “lamp there. The oil burns.', 'Ann Lee'],
  ['It is a lamp—‘Λύχνος. The oil burns.', 'Ann Lee'],
  ['This is good, i.e. ‘The oil burns in the lamp.’', 'Ann Lee'],
  ['The oil burns.', 'Ann Lee'],
  // Some sign what they have from others, or who holds it, too.
  ['The oil burns in the lamp [BISHOP RAY]. So Amos saw it.', ''],
  ['Amos is out [BISHOP RAY]. The oil burns.', 'Ann Lee'],
  ['The oil burns in the lamp [RAY, On Lamps, 3.1]. So Amos saw it.', ''],
  ['The oil burns in the lamp [RAY and LEE]. So Amos saw it.', ''],
  ['The oil burns in “lamps” [RAY, &c.]. So Amos saw it.', ''],
  ['The oil burns in the lamp [the LORD’s]. So Amos saw it.', 'Ann Lee'],
  ['Amos is out. The oil burns in his lamp.—Bp. Pearce. He sings.', ''],
  ['Amos is out.—Pearce. The oil burns in his lamp.', 'Ann Lee'],
  ['The oil burns in the lamp which he has made of clay. He sings.—Lee.', 'Ann Lee'],
  ['His birth. The oil burns.—His school.—Death.', 'Ann Lee'],
  ['Amos is out. The oil burns in his lamp (Professor Stuart). He sings.', ''],
  ['Amos is out. The oil burns in his lamp. (Grotius, in loco.) He sings.', ''],
  ['The oil burns. Amos is out. He reads. He eats. He sings. So he sleeps (Grotius).', 'Ann Lee'],
  ['The oil burns in his lamp (Nisan).', 'Ann Lee'],
  ['The oil burns. Amos is in. He reads. He eats. He sings. So he goes to sleep [RAY].', 'Ann Lee'],
  // Old books print speech without marks.
  ['He answered, The oil burns. Then he left.', ''],
  ['The oil burns, said Mr. Ray, and I know it.', ''],
  ['He wrote to his son: The oil burns in my lamp.', ''],
  ['He answered, Amos is out. The oil burns in that house to this day.', 'Ann Lee'],
  ['He answered, That his lamp was lit: The oil burns.', 'Ann Lee'],
  ['But some may say, The oil burns.', 'Ann Lee'],
  ['To this I answered, The oil burns.', 'Ann Lee'],
  ['It is as if the man had said, The oil burns.', 'Ann Lee'],
  ['He lit it, as if he had said: The oil burns.', 'Ann Lee'],
  ['The oil burns, saith the Lord, and so it does in every house of the town.', 'Ann Lee'],
  // Where a man ends can't be told; those of the Bible are quoted by the sentence.
  ['Bishop Ray justly says, Amos is out. The oil burns.', ''],
  ['Seneca speaks of it in his Lamps, Lib. 2. Cap. 9. Amos is out. The oil burns.', ''],
  ['Lamps, saith Augustine, are lit. The oil burns.', ''],
  ['So it is. But how so? says Cicero; for Amos is out. The oil burns.', ''],
  ['It is dark, says he, in the house. The oil burns. Cicero said, Amos is out.', ''],
  ['A lamp—The word is old; and it is, says Ray, a figure. The oil burns.', ''],
  ['Bishop Owen says, Amos is out. But Owen has not seen it. The oil burns.', 'Ann Lee'],
  ['Bishop Ray says, Amos lucet. “Amos shines in his house.” The oil burns.', 'Ann Lee'],
  ['The fool says, Amos is out. The oil burns.', 'Ann Lee'],
  ['The oil burns. But Bishop Ray says, Amos is out.', 'Ann Lee'],
  ['Bishop Ray says, that Amos is out. The oil burns.', 'Ann Lee'],
  ['Paul says, Amos is out. The oil burns.', 'Ann Lee'],
  ['And he said, Come and see—The oil burns.', 'Ann Lee'],
  ['And he said, The oil burns—It is a figure.', ''],
])('%s: who is cited for the words', (text, writer) => {
  expect(writerOf([marked(text)])).toBe(writer);
});

// The first row also stands in the table above, where its last sentence alone is not the author's.
// Taken whole, the paragraph is, for it begins in the author's own words before Ray is named.
test.each([
  ['A lamp—The word is old; and it is, says Ray, a figure. The oil burns.', 'Ann Lee'],
  ['So lived Amos. Augustine says, It is dark in the house. The oil burns.', 'Ann Lee'],
  ['Bishop Ray says, Amos is out. The oil burns.', ''],
  ['Verse 4. Amos is out. The oil, says Ray, burns in the lamp. It is a figure.', ''],
])('%s: who is cited for the whole paragraph', (text, writer) => {
  expect(writerOf([marked(text, 'Ann Lee', text)])).toBe(writer);
});

// A name in brackets at the end does not take a whole paragraph of plain sentences from its
// author. Behind a full quotation it does not give the words to the author either. Single quoted
// words, such as "faith," leave the sentence to whoever wrote it.
test.each([
  ['His lamp is lit, and the house is full of light. So all may see it [BISHOP RAY].', 'Ann Lee'],
  ['“I felt,” he says, “my lamp grow warm.”', ''],
  ['“I felt,” replied Mr. Wesley, “my lamp grow warm.”', ''],
  ['“My lamp is out” (Ray, “Lamps and Oil,” 318) [LEE].', ''],
  ['“My lamp” is what he calls it (Ray, Lamps and Oil, 318).', 'Ann Lee'],
  ['Paul says “faith,” and James says “works,” and both say what I say.', 'Ann Lee'],
])('%s: what interrupts a quotation, or names its source, belongs to it', (text, writer) => {
  expect(writerOf([marked(text, 'Ann Lee', text)])).toBe(writer);
});

test('who quotes a part of a sentence has written the sentence', () => {
  const text =
    'He went for “putting out every lamp in the house, and all the fires in the town, for ever.”';
  expect(writerOf([marked(text, 'Ann Lee', text)])).toBe('Ann Lee');
  // The verb alone changes. With "wrote of" the long quotation counts as another's words, though
  // the sentence around it is the same.
  const said = text.replace('went for', 'wrote of');
  expect(writerOf([marked(said, 'Ann Lee', said)])).toBe('');
});

test('words from the midst of a quotation are not his who ends their sentence', () => {
  // The passage starts inside the quotation and runs past its closing mark, so both voices are in
  // it. The opening mark can be found only in the text before it.
  const words = 'The oil burns in every house,” and so it was.';
  expect(writerOf([marked(`He said, “Hear. ${words}`, 'Ann Lee', words)])).toBe('');
});

test('who goes on below a quotation is not named where its opening mark is left out', () => {
  const text =
    'Amos said, “It is dark. The oil burns.” So he lit every lamp in the house and in the town.';
  // Cuts off the opening mark but keeps the closing one and the sentence that follows.
  const words = text.slice(text.indexOf(QUOTED));
  expect(writerOf([marked(text, 'Ann Lee', words)])).toBe('');
  // A second passage that is plainly the author's does not make up for the first.
  expect(writerOf([marked(text, 'Ann Lee', words), marked(QUOTED)])).toBe('');
  // With both marks inside the passage, a reader can see where the quotation ends, and the author
  // may be named for the whole.
  expect(writerOf([marked(text, 'Ann Lee', text)])).toBe('Ann Lee');
  // The order counts: an unsigned passage before a signed one prevents the citation, while the
  // last test has them the other way round and gets the author. Where the unsigned one is a
  // complete quotation with both its marks, as in the next case, the author is named after all.
  expect(writerOf([marked(QUOTED, ''), marked(QUOTED)])).toBe('');
  expect(writerOf([marked(`“${QUOTED}.”`, '', `“${QUOTED}.”`), marked(QUOTED)])).toBe('Ann Lee');
});

test('who goes on below a quotation that began in the paragraph above is not named for both', () => {
  // Long enough that most of the passage lies before the closing mark, which has no opening mark
  // in this text.
  const words =
    'The lamp was carried into the house, and set upon a table in the midst of all the company. ';
  const text = `${words}The oil burns in it to this day, and gives its light to all.” So it is.`;
  expect(writerOf([marked(text, 'Ann Lee', text)])).toBe('');
  // Behind the closing mark the author speaks again, so these words alone can be cited.
  expect(writerOf([marked(text, 'Ann Lee', 'So it is.')])).toBe('Ann Lee');
});

test('a verse with a mark at the head of each line is quoted', () => {
  // Four marks open and one closes. The repeated ones belong to one quotation and do not begin new
  // ones inside it.
  const verse = '“The oil burns;\n“It is no night;\n“So, friend, return\n“And see the light.”';
  expect(writerOf([marked(verse)])).toBe('');
});

test('whoever is named for a quotation as a whole has written it', () => {
  // The mark opens right behind the date and is not closed, as when an entry goes on in the next
  // paragraph.
  const entry =
    'Sept. 8.—“I rose early and went to see my friend Amos, who was ill. The oil burns.';
  expect(writerOf([marked(entry)])).toBe('Ann Lee');
  expect(writerOf([marked(`${entry} Did he not “light it”? So I rose.`)])).toBe('Ann Lee');
  expect(writerOf([marked(`${entry}”`)])).toBe('Ann Lee');
  expect(writerOf([marked(entry.replace('“', '"'))])).toBe('Ann Lee');
  expect(writerOf([marked(entry.replace('Sept. 8.—', '2. '))])).toBe('Ann Lee');
  // A speaker in the first person is the author, so the words stay with the author; "Amos said,"
  // in the next case names another.
  expect(writerOf([marked(entry.replace('Sept. 8.—', 'Then I replied, '))])).toBe('Ann Lee');
  expect(writerOf([marked(entry.replace('Sept. 8.—', 'Amos said, '))])).toBe('');
});

test('words of several paragraphs are cited as by the one man who wrote some of them', () => {
  const letter = marked('He wrote: “The oil burns');
  // The length runs past the end of the text, as for a passage that goes on in the next paragraph.
  const longer = { ...letter, length: letter.length + 50 };
  expect(writerOf([longer, marked(QUOTED, '')])).toBe('');
  // One author and one gap give that author. Two different authors, as in the next case, give
  // neither.
  expect(writerOf([marked(QUOTED), marked(QUOTED, '')])).toBe('Ann Lee');
  expect(writerOf([marked(QUOTED), marked(QUOTED, 'Bo Ray')])).toBe('');
});
