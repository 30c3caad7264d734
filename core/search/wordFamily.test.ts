/*
 * Checks `wordFamily` from both sides, by rows of words parted by blanks. The first table holds
 * forms and spellings that must meet in one family, the second words that look alike but must stay
 * apart. A change to the endings or word lists can mend one table and break the other, so both
 * matter together.
 */
import { expect, test } from 'vitest';
import { wordFamily } from './wordFamily';

test.each([
  'armor armour armour’s',
  'savior saviour saviours',
  'neighbor neighbour neighbors',
  'honor honour honoured honoureth honors',
  'center centre',
  'sepulcher sepulchre sepulchres',
  'baptize baptise baptised baptizing baptizeth',
  'judgment judgement judgments',
  'plow plough plowed ploughing',
  'show shew shewed sheweth shewing shown showed',
  'love loves loved loveth lovest lovedst loving',
  'walk walketh walkest walked walking',
  'sit sat sitteth sitting',
  'come came cometh comest coming',
  'speak spake spoken speaketh',
  'have hath hast had',
  'you thou thee ye',
  'worship worshipped worshiped worshippeth worshipping',
  'travel travelled traveled travelling',
  'counselor counsellor counsellors',
  'marvelous marvellous',
  'judea judaea',
  'elijah elias',
  'music musick',
  'run ran runneth',
  'give gave giveth given',
  'forgive forgave forgiven forgiveth forgiving',
  'believe believeth believest believed',
  'die died dieth',
  'drunk drunken drunkards drunkenness',
  'what whatever whatsoever',
  'seek sought seeketh',
  'marry marriage marriages',
  'justify justification justifications',
  'authority authorities authorised',
])('one family: %s', (row) => {
  const families = row.split(' ').map(wordFamily);
  // A set keeps equal families once, so a single entry means that all words of the row agree. The
  // second argument shows the families when they do not.
  expect(new Set(families), families.join(' ')).toHaveLength(1);
});

// "Forest" and "attest" end as old verbs do: were they not listed as exceptions, they would become
// "fored" and "atted" before the stem is cut.
test.each([
  'for four',
  'bel bell',
  'her here hour',
  'priest price',
  'forest for',
  'life live',
  'word world',
  'israel isle',
  'file fill',
  'son sun',
  'right righteous',
  'judah judas',
  'general generation generous',
  'organ organization',
  'author authority',
  'use us',
  'one on',
  'attest at',
  'grateful grate',
  'habit habitation',
  'parade paradise',
  'literal litter',
  'dishonest dishon',
  'divine divination',
])('families of their own: %s', (row) => {
  const families = row.split(' ').map(wordFamily);
  expect(new Set(families), families.join(' ')).toHaveLength(families.length);
});
