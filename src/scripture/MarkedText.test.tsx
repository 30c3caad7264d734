/*
 * Draws the components to a plain string of markup, so the tests compare text and need no page to
 * put them in.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { InsertedPassages, MarkedText, SectionHeadings, TranslatorNotes } from './MarkedText';

/**
 * Class names are cut out, so the expected strings hold whatever names the style module gives.
 */
const html = (element: React.ReactNode) =>
  renderToStaticMarkup(element).replace(/ class="[^"]*"/g, '');

test('marked text is drawn with its styles and line breaks, and never as HTML', () => {
  expect(html(<MarkedText text={'<i><b>a</b></i>\n\n<b>b</b> <img>'} />)).toBe(
    '<i><b>a</b></i><br/><b>b</b> &lt;img&gt;',
  );
});

test('an inserted passage has its heading, its verses with their notes, then its own notes', () => {
  const verses = [{ num: 9, text: 'a', notes: ['{a: one}'] }, { text: 'b' }];
  const drawn = html(<InsertedPassages inserts={[{ heading: 'Head', verses, notes: ['two'] }]} />);
  // A run of adjacent tags becomes one bar, which checks the order of the words without fixing the
  // elements around them.
  expect(drawn.split(/(?:<[^>]*>)+/).join('|')).toBe('|Head|9|a|Note.| a: one|b|Note.| two|');
  expect(html([<TranslatorNotes key={1} notes={[]} />, <SectionHeadings key={2} />])).toBe('');
});
