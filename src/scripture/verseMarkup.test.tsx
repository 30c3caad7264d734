/*
 * Checks what becomes of the markup in verse text: its conversion to plain or italic text, its
 * division into styled tokens, and the elements drawn from it. Drawn results are compared as
 * static HTML without class names, so a change of styles does not break them.
 */
import {
  bracesToItalics,
  markupTokens,
  plainVerseText,
  translatorNoteText,
} from '@core/bible/verseMarkup';
import { isWord, verseWords } from '@core/bible/words';
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { InsertedPassages, MarkedText, SectionHeadings, TranslatorNotes } from './MarkedText';

const html = (element: React.ReactNode) =>
  renderToStaticMarkup(element).replace(/ class="[^"]*"/g, '');

// Edge cases among the rows: null gives an empty string, nested braces leave a note as it was, and
// braces around blanks or without a partner vanish without making italics.
test.each([
  [plainVerseText, 'And {he} said ˎ <i>Lo</i> ‖ I come .', 'And he said, Lo I come.'],
  [plainVerseText, ' ‹a›´\n|b| ', 'a b'],
  [plainVerseText, null, ''],
  [translatorNoteText, ' {ruled:Heb. judged: or, led} ', 'ruled: Heb. judged: or, led'],
  [translatorNoteText, '{: or, the rest}', 'or, the rest'],
  [translatorNoteText, '{a{b}: c}', '{a{b}: c}'],
  [translatorNoteText, 'plain: note', 'plain: note'],
  [bracesToItalics, 'it {was} {  } good}', 'it <i>was</i>    good'],
])('%o of %j', (change, text, expected) => {
  expect(change(text)).toBe(expected);
});

test('tags nest, overlap and end inside words without changing the words', () => {
  const text = '</i>x <i>a <b>b</i>c</b><b>d</b>, <I>e';
  const styles = markupTokens(text).map(({ runs }) =>
    runs.map(({ t, i, b }) => `${t}${i ? '/i' : ''}${b ? '/b' : ''}`).join('+'),
  );
  // The stray `</i>` is gone, the capital `<I>` stays as text, and "cd" is one run, since both
  // letters are bold though two tags make them so.
  expect(styles).toEqual(['x', ' ', 'a/i', ' /i', 'b/i/b+cd/b+,', ' ', '<I>e']);
  expect(
    markupTokens(text)
      .map(({ token }) => token)
      .filter(isWord),
  ).toEqual(verseWords(text));
});

test('marked text is drawn with its styles and line breaks, and never as HTML', () => {
  expect(html(<MarkedText text={'<i><b>a</b></i>\n\n<b>b</b> <img>'} />)).toBe(
    '<i><b>a</b></i><br/><b>b</b> &lt;img&gt;',
  );
});

test('an inserted passage has its heading, its verses with their notes, then its own notes', () => {
  const verses = [{ num: 9, text: 'a', notes: ['{a: one}'] }, { text: 'b' }];
  const drawn = html(<InsertedPassages inserts={[{ heading: 'Head', verses, notes: ['two'] }]} />);
  // Each run of tags becomes one bar, which leaves the texts in their order. The second verse has
  // no number, so none stands before "b".
  expect(drawn.split(/(?:<[^>]*>)+/).join('|')).toBe('|Head|9|a|Note.| a: one|b|Note.| two|');
  expect(html([<TranslatorNotes key={1} notes={[]} />, <SectionHeadings key={2} />])).toBe('');
});
