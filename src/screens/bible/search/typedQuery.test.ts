/*
 * Pins how typed text is told apart as a place to go to, passages to read or words to find. Each
 * result is put into a short phrase, so that a row of the table reads as a sentence.
 */
import { expect, test } from 'vitest';
import { refLabel } from '@/scripture/verseRef';
import { readTypedQuery } from './typedQuery';

/**
 * The first word names the kind: "go to" for a chapter, "read" for passages, "find" for words with
 * their testament behind them.
 */
function describe(typed: string): string {
  const asked = readTypedQuery(typed);
  if (asked.kind === 'chapter')
    return `go to ${refLabel({ ...asked.passage, verse: asked.verse })}`;
  if (asked.kind === 'words')
    return `find ${asked.query}${asked.testament ? ` ${asked.testament}` : ''}`;
  // The end of a range is added by hand, as in "1 John 1:9-10".
  const labels = asked.passages.map(
    (ref) => refLabel(ref) + (ref.rangeEnd ? `-${ref.rangeEnd}` : ''),
  );
  return `read ${labels.join(', ')}`;
}

// Near pairs show the borders. "Jude 3" goes to a verse, but "Jude 26" is past the end of the book
// and stays a passage to read. "Romans" opens a book, while "song" is searched for as a word.
test.each([
  ['John 3', 'go to John 3'],
  ['Jo 1', 'go to Joshua 1'],
  ['Ps 23', 'go to Psalms 23'],
  ['Jn 3', 'go to John 3'],
  ['1 Cor 13', 'go to 1 Corinthians 13'],
  ['Gen. 1', 'go to Genesis 1'],
  ['Song of Solomon 2', 'go to Song of Solomon 2'],
  ['Jude 3', 'go to Jude 1:3'],
  ['Jude 26', 'read Jude 1:26'],
  ['John 30', 'read John 30'],
  ['Jude 2:4', 'read Jude 2:4'],
  ['Revelation 666', 'find Revelation 666'],
  ['Romans', 'go to Romans 1'],
  ['1 cor', 'go to 1 Corinthians 1'],
  ['song', 'find song'],
  ['John 3:16', 'read John 3:16'],
  ['jn 3 16', 'read John 3:16'],
  ['Rom. viii. 28', 'read Romans 8:28'],
  ['1 John 1:9-10', 'read 1 John 1:9-10'],
  ['Rom 8:28,29;31', 'read Romans 8:28, Romans 8:29, Romans 8:31'],
  ['Rom 8:28, 12:1', 'read Romans 8:28, Romans 12:1'],
  ['Ps 23, 24', 'read Psalms 23, Psalms 24'],
  ['Jude 3, 5-7', 'read Jude 1:3, Jude 1:5-7'],
  ['faith, hope, charity', 'find faith, hope, charity'],
  ['H430', 'find H430'],
  ['G26', 'find G26'],
  ['love  in the new testament', 'find love NT'],
  ['love NT', 'find love NT'],
  ['ot sacrifice', 'find sacrifice OT'],
  ['in the NT', 'find in the NT'],
  ['hot coals', 'find hot coals'],
  ['the lord is my shepherd kjv', 'find the lord is my shepherd'],
  ['the spider’s web', 'find the spider’s web'],
])('"%s": %s', (typed, expected) => {
  expect(describe(typed)).toBe(expected);
});
