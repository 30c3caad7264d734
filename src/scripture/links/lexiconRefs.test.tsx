/*
 * Checks how a reference written in a lexicon reaches the pop-up: at which place it opens and with
 * which word marked. The tables call `openLexiconRef` and `toWordHighlight` directly, and the last
 * two tests render `ScriptureText` and act on its links. A mocked `showPopup` stands for the
 * pop-up, and its whole list of calls is compared, so a call too many fails as well.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { VersePopupContext } from '../popup/useVersePopup';
import { autolinkScripture } from './autolink';
import { LexiconRefContext, openLexiconRef, toWordHighlight } from './lexiconRefs';
import { ScriptureText } from './ScriptureText';

const showPopup = vi.fn();
const popup = { showPopup, hidePopup() {} };
const hebrew = { hebrewNumbering: true };

afterEach(() => {
  cleanup();
  // The mock is shared by the tests, so calls left over from one would spoil the next one's list.
  showPopup.mockClear();
});

// Malachi 3:19-21 in Hebrew numbering is 4:1-3 in English, so the end moves with the start. In
// 3:18-19 the end would fall into the next English chapter, and it is dropped. John is not in the
// Old Testament, so the option leaves it alone; its end, 12, lies before 16 and is dropped too.
test.each([
  [' Malachi 3:19-21 ', hebrew, ['Malachi', 4, 1, 3], { chapter: 3, verse: 19 }],
  ['Malachi 3:18-19', hebrew, ['Malachi', 3, 18, null], { chapter: 3, verse: 18 }],
  ['ψ 3:1', { ...hebrew, bdb: true }, ['Psalms', 3, 1, null], { chapter: 3, verse: 1 }],
  ['John 3:16-12', hebrew, ['John', 3, 16, null], null],
  ['Ju 5:3', {}, ['Judges', 5, 3, null], null],
  ['cf. Rom. 5:8–9', { bdb: true }, ['Romans', 5, 8, 9], null],
])('"%s" with %j opens %j', (text, options, [book, chapter, verse, last], heb) => {
  expect(openLexiconRef(popup, text, null, null, options)).toBe(true);
  expect(showPopup.mock.calls).toEqual([
    [book, chapter, verse, null, last, null, { highlight: null, heb }],
  ]);
});

// "John 3" has no verse, and "constructor" is a name that plain objects inherit, which must not
// pass for a book.
test.each(['', 'xyz', 'John 3', 'constructor 1:1'])('"%s" opens nothing', (text) => {
  expect(openLexiconRef(popup, text, null, null)).toBe(false);
  expect(showPopup).not.toHaveBeenCalled();
});

test.each([
  [
    { strongs: 'h0430', lemma: 'אל' },
    { strong: 'H430', lemma: 'אל', lang: 'hebrew' },
  ],
  [{ strong: 'G0026' }, { strong: 'G26', lemma: null, lang: 'greek' }],
  [{ lemma: 'ἀγάπη' }, null],
])('the word %j is marked as %j', (word, highlight) => {
  expect(toWordHighlight(word)).toEqual(highlight);
});

// The chapter is opened by `ScriptureText` itself, hence `laterEnd` in its last argument where the
// verse has `highlight` and `heb`.
test('inside an entry a verse opens with the word marked, and a chapter without', () => {
  const highlight = { strong: 'G26', lemma: 'ἀγάπη', lang: 'greek' } as const;
  render(
    <VersePopupContext value={popup}>
      <LexiconRefContext value={highlight}>
        <ScriptureText text="In John 3:16-18 and 1 Cor 13." />
      </LexiconRefContext>
    </VersePopupContext>,
  );
  fireEvent.click(screen.getByRole('link', { name: 'John 3:16-18' }));
  fireEvent.keyDown(screen.getByRole('link', { name: '1 Cor 13' }), { key: 'Enter' });
  expect(showPopup.mock.calls).toEqual([
    ['John', 3, 16, expect.anything(), 18, null, { highlight, heb: null }],
    ['1 Corinthians', 13, null, expect.anything(), null, null, { laterEnd: null }],
  ]);
});

test('what a scheme leaves plain, the autolinker leaves plain too', () => {
  const { container } = render(<ScriptureText text="Mt 5:3 with Ps 22:1" scheme="abbott-smith" />);
  autolinkScripture(container);
  expect(screen.getAllByRole('link').map((link) => link.textContent)).toEqual(['Mt 5:3']);
});
