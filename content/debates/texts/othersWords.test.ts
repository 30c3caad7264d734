/*
 * Checks how words that a speaker has from others are marked: `quoted` on a whole paragraph,
 * `writer` on the paragraphs of a collection, and `others` for spans within a paragraph. The mark
 * functions change the items they are given, so the tests look at the same objects afterwards.
 * Where only a part of a paragraph is another's, wordsBy is asked about that part.
 */
import type { DebateContentItem } from '@contract/debates';
import { wordsBy } from '@core/debates/speakers';
import { asPrinted } from '@core/printed';
import { textOf } from '@core/text/spans';
import { expect, test } from 'vitest';
import { markQuoted, markRepeated, markWriters } from './othersWords';
import { ITALICS, paragraph } from './paragraph';

/**
 * Leaves `quoted` out unless it is given, because an absent mark and false are different input:
 * false is passed where the print sets everything in quotation marks.
 */
const said = (speaker: string, text: string, quoted?: boolean): DebateContentItem => {
  return { speaker, text: asPrinted(text), ...(quoted !== undefined && { quoted }) };
};

test('whole paragraphs of others are found by marks that open above them, and by who announces them', () => {
  const sitting = [
    said(
      'Ann Ames',
      'Of the ladder there is a book that all of us have read: "The rungs are made of gold, as anybody may see who looks.',
    ),
    said('Ann Ames', 'They bear a man to the roof, and never break under him.'),
    said('Ann Ames', 'Nobody has fallen from them yet." (Ladders, p. 9.)'),
    said('Ann Ames', 'On the rungs, he says:'),
    said('Ann Ames', 'I think that they are of silver.'),
    said('Ann Ames', 'You say that they are of silver; which I disprove thus:'),
    said('Ann Ames', 'No silver is yellow.'),
    said('Bob Bell', 'She wrote, "It is of gold." I deny it.'),
  ];
  markQuoted(sitting);
  expect(sitting.map(({ quoted = false }) => quoted)).toEqual([
    false,
    true,
    true,
    false,
    true,
    false,
    false,
    false,
  ]);
});

test('in a collection, what the headings name is told from what the collector says between', () => {
  const heading = (text: string): DebateContentItem => {
    return { type: 'heading', text: asPrinted(text) };
  };
  const items = [
    heading('The learned Ames.'),
    { text: asPrinted('Ladders are old.') },
    { text: asPrinted('And in his Rungs, p. 9. They are of gold.') },
    { text: asPrinted('Here you may see that he likes them.') },
    heading('A Ladder is Three fold.'),
    { text: asPrinted('First, it has rungs.') },
  ];
  markWriters(items);
  const ames = 'The learned Ames';
  // The name is taken from the heading without its full stop and holds for two paragraphs, until
  // "Here you may see" brings the collector back. "A Ladder is Three fold." names nobody, so what
  // follows it has no writer.
  expect(items.map(({ writer }) => writer)).toEqual([
    undefined,
    ames,
    ames,
    undefined,
    undefined,
    undefined,
  ]);
});

test('what a man answers in his next paragraph is another’s', () => {
  const sitting = [
    said('Ann Ames', 'That the rungs are of silver.'),
    said('Ann Ames', 'Reply. I never said so.'),
    said('Ann Ames', 'Ans. 2. They are of gold.'),
    said('Ann Ames', 'Object. But gold is soft.'),
    said('Ann Ames', 'To this I answer, that it bears a man.'),
    said('Ann Ames', 'He asks me.'),
    said('Ann Ames', 'I answer him.'),
  ];
  markQuoted(sitting);
  expect(sitting.flatMap(({ quoted }, at) => (quoted ? [at] : []))).toEqual([0, 3]);
});

test('where all is printed as a quotation, only what has marks within it is another’s', () => {
  const sitting = [
    said('Ann Ames', '"I thank you for your letter. You say,', false),
    said('Ann Ames', "\"'The rungs of this ladder are made of gold, and bear a man.'", false),
    said('Ann Ames', '"I do not believe it."', false),
  ];
  markQuoted(sitting);
  // All three came in as false; only the middle one, with single marks inside the double ones, is
  // turned to true.
  expect(sitting.map(({ quoted }) => quoted)).toEqual([false, true, false]);

  // The apostrophe in "ladder's" must not close the quotation, nor the one in "don't" below open
  // one.
  const doubts = "'Do you not doubt that a ladder's rungs are of gold?'";
  const letter = said('Ann Ames', `"You don't know me. You ask, ${doubts} I do.`, false);
  const signed = (part: string) => wordsBy('Ann Ames', letter, asPrinted(part));
  // Asked with its marks, without them, and for a few words from its middle, the quotation has to
  // be found each time.
  expect([doubts, doubts.slice(1, -1), 'that a ladder'].map(signed)).toEqual(
    Array(3).fill('quoted by Ann Ames'),
  );
  // The letter as a whole is still hers, though it contains a quotation.
  expect([letter.text ?? '', "You don't know me.", 'I do.'].map(signed)).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

test('what the opponent has said before is not the speaker’s, though it has no marks', () => {
  const words =
    'the rungs of a ladder are made of gold because whoever climbs it has to be worthy of the roof and of all that he may find when he stands upon it';
  const answer = `You told us so: ${words}. I say that they are of wood.`;
  const items = [said('Bob Bell', `I hold that ${words}.`), said('Ann Ames', answer)];
  markRepeated(items);
  const [own, other] = items;
  // Bell says the words first, so he gets no spans at all, not even an empty list.
  expect(own?.others).toBeUndefined();
  expect(other?.others?.map((span) => textOf(answer, span))).toEqual([words]);
  const signed = (part: string) => wordsBy('Ann Ames', other ?? {}, asPrinted(part));
  // The span ends before the full stop, yet the words asked about together with it still count as
  // quoted.
  expect(signed(`${words}.`)).toBe('quoted by Ann Ames');
  expect(signed('I say that they are of wood.')).toBeUndefined();
});

test('a quotation in italics goes on behind an upright name, and a few words in them are none', () => {
  // The sign stands at both ends of each italic stretch, so " Peter " is upright between two of
  // them and must not break the quotation in two.
  const quotation = `${ITALICS}If the rungs be of gold, then did${ITALICS} Peter ${ITALICS}climb a ladder of gold.${ITALICS}`;
  const { text, others = [] } = paragraph(
    `S. ${ITALICS}Ierom${ITALICS} saith,  ${quotation} I deny ${ITALICS}the gold${ITALICS}.`,
  );
  // The positions refer to the text that paragraph returns, which no longer has the signs. "Ierom"
  // and "the gold" are italic too, but too short to be quotations.
  expect(others.map((span) => textOf(text, span))).toEqual([
    'If the rungs be of gold, then did Peter climb a ladder of gold',
  ]);
});

test('an objection that the speaker answers is quoted, without marks, too', () => {
  const text = asPrinted(
    'It is the objection of the Lees; where was your lamp? It was always here.',
  );
  // No mark function runs here and the item has neither `quoted` nor `others`, so wordsBy has to
  // find the objection from the text itself.
  const signed = (part: string) =>
    wordsBy('Ann Ames', { speaker: 'Ann Ames', text }, asPrinted(part));
  expect(signed('where was your lamp?')).toBe('quoted by Ann Ames');
  expect(signed('It was always here.')).toBeUndefined();
});
