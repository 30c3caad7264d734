/*
 * Checks which names and closing initials become links. A linker for the book "life" runs over
 * short pieces of HTML, and its links are shown as square brackets. The same persons built for the
 * book "other" show what depends on the book, and findSignature is tried alone, without persons.
 */
import type { PersonRecord } from '@contract/people';
import { expect, test } from 'vitest';
import { buildPersonLinker } from './personLinker';
import { findSignature } from './signature';

/**
 * The two held persons differ: Al Lee has only a form and is not linked, while A. B. is still
 * linked by his signature.
 */
const PEOPLE: PersonRecord[] = [
  { id: 'doe', name: 'John Doe', forms: ['John Doe', 'J. W. Doe'] },
  {
    id: 'roe',
    name: 'W. Roe',
    forms: ['W. Roe', 'Ben Roe, Jr.', 'René Duché'],
    namesakes_in: ['other'],
  },
  { id: 'poe', name: 'Poe', scoped_forms: [{ form: 'Mr. Poe', books: ['life'] }] },
  { id: 'held', name: 'Al Lee', held: true, forms: ['Al Lee'] },
  { id: 'signer', name: 'A. B.', held: true, signatures: [{ book: 'life', key: 'AB' }] },
];
const linker = buildPersonLinker(PEOPLE, 'life');
const linked = (html: string) =>
  linker.linkHTML(html).replace(/<span class="qm-person[^>]*>(.*?)<\/span>/g, '[$1]');

test.each([
  '[John Doe] met [J.W. Doe], not J.  W. Doe or john doe',
  'John Doe, Jr. and [Ben Roe jr.] and Ben Roe',
  'JOHN DOE COLLEGE; JOHN DOE SMITH, and [JOHN DOE] AND SONS',
  'J. W. Doe Said so',
  'J. W. Roe, John W. Roe, Brother [W. Roe], Bro. [W. Roe]',
  '[René Duché]’s and [Mr. Poe], but Al Lee',
  '<a href="#">John<br> John Doe</a> <sup class="x fn-marker"><i>John Doe</i></sup> [John Doe]',
  'John <i>Doe</i>',
  'So says [John Doe].—<i>[A. B.]</i> ',
  'The end. A. B.',
  '— A. <i>B.</i>',
])('links %s', (marked) => {
  // The input is the expected text without its brackets, so a missing link, an extra one or a
  // changed character all fail.
  expect(linked(marked.replace(/[[\]]/g, ''))).toBe(marked);
});

test('another book has neither his scoped forms and initials, nor a link on a namesake', () => {
  const text = 'Mr. Poe and W. Roe wrote. —A. B.';
  expect(buildPersonLinker(PEOPLE, 'other').linkHTML(text)).toBe(text);
});

// At most four initials count, so of five the first belongs to the text before, and its full stop
// makes the rest an "end".
test.each([
  ['so it is — J. W. McK. ', 'JWM dash'],
  ['J. W. D.', 'JWD alone'],
  ['the end.&rdquo; J.W.', 'JW end'],
  ['A. B. C. D. E.', 'BCDE end'],
  ['the end J. W. D.', null],
])('the signature of "%s"', (text, expected) => {
  const found = findSignature(text);
  expect(found && `${found.key} ${found.kind}`).toBe(expected);
});
