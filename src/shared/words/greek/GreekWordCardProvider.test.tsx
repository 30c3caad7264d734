/*
 * Drives the Greek and Hebrew providers with DOM events and reads the result from the page: open
 * cards by the labels of their dialogs, marked words by `data-glossed`. Both providers stand in
 * one page because their cards must close each other, and hover events must reach the words of
 * both. The stubbed `fetch` never settles, so the cards are tested without loaded data.
 */
import { emit, on } from '@contract/events';
import type { InterlinearWord } from '@contract/interlinear';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { HebrewWordCardProvider } from '../hebrew/HebrewWordCardProvider';
import { chapterWords, wordProps } from '../wordElements';
import { GreekWordCardProvider } from './GreekWordCardProvider';

/**
 * The text doubles as the lemma, and the default code is no verb, so only a word given a verb code
 * asks for principal parts.
 */
const word = (t: string, g: string, m = 'CONJ'): InterlinearWord => ({ t, g, m, l: t, s: 'G1' });

/**
 * Keys are verse and position counted from zero: the second word of verse 1 is "1.1". The Hebrew
 * map uses "1.0" as well, and each provider must look only in its own map.
 */
const words = chapterWords([
  { v: 1, words: [word('ἀπέστειλεν', 'he sent, dispatched', 'V-AAI-3S'), word('λόγος', 'word')] },
  { v: 2, words: [word('κρίμα', 'sentence')] },
]);
const hebrewWords = chapterWords([
  { v: 1, words: [{ t: 'בְּ/רֵאשִׁ֖ית', g: 'in the beginning', m: 'HR/Ncfsa', s: 'H7225' }] },
]);

function showText(onWordClick = vi.fn()) {
  render(
    <>
      <GreekWordCardProvider words={words} onWordClick={onWordClick}>
        {[...words].map(([key, { t }]) => (
          <span key={key} {...wordProps(key)}>
            {t}
          </span>
        ))}
      </GreekWordCardProvider>
      <HebrewWordCardProvider words={hebrewWords}>
        <span {...wordProps('1.0')}>בראשית</span>
      </HebrewWordCardProvider>
      <button type="button" data-qm-owns-click="">
        View
      </button>
      <p>Elsewhere</p>
    </>,
  );
  return onWordClick;
}

const cards = () => screen.queryAllByRole('dialog').map((card) => card.getAttribute('aria-label'));
const glossed = () => [...document.querySelectorAll('[data-glossed]')].map((it) => it.textContent);

// A card opens without its lexicon, too.
beforeEach(() => vi.stubGlobal('fetch', () => new Promise(() => {})));
// The place of a docked card outlasts the card, so storage is emptied or the next test would start
// docked.
afterEach(() => {
  cleanup();
  vi.unstubAllGlobals();
  localStorage.clear();
});

test('one card is open in the page, and a press elsewhere closes it', () => {
  const onWordClick = showText();
  fireEvent.click(screen.getByText('λόγος'));
  expect(cards()).toEqual(['λόγος']);
  expect(onWordClick).toHaveBeenCalledWith(words.get('1.1'), '1.1');

  fireEvent.click(screen.getByText('ἀπέστειλεν'));
  expect(cards()).toEqual(['ἀπέστειλεν']);
  // The Greek card closes although another provider opened the new one: each card announces itself
  // to the page and the older ones give way.
  fireEvent.click(screen.getByText('בראשית'));
  expect(cards()).toEqual(['בְּרֵאשִׁ֖ית']);

  fireEvent.mouseDown(screen.getByTestId('word-card-header'));
  // The button carries `data-qm-owns-click`, which spares the card; the plain paragraph below does
  // not.
  fireEvent.mouseDown(screen.getByText('View'));
  expect(cards()).toHaveLength(1);
  fireEvent.mouseDown(screen.getByText('Elsewhere'));
  expect(cards()).toEqual([]);
});

test('a docked card stays until it is closed, and the next one is docked too', () => {
  showText();
  fireEvent.click(screen.getByText('λόγος'));
  fireEvent.click(screen.getByText('DOCK'));
  fireEvent.mouseDown(screen.getByText('Elsewhere'));
  // A docked card heeds Escape only when the key is pressed inside it, and here it comes from the
  // body.
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect(cards()).toEqual(['λόγος']);

  fireEvent.click(screen.getByText('κρίμα'));
  expect(screen.getByRole('dialog').dataset.qmDocked).toBe('1');
  // This event closes docked cards too. It is sent outside React's own handlers, hence `act`.
  act(() => emit('qm-close-word-popup'));
  expect(cards()).toEqual([]);
});

test('a docked card outlives its chapter, and the next chapter has words of its own', () => {
  const chapter = (text: string) => (
    <GreekWordCardProvider words={chapterWords([{ v: 1, words: [word(text, '')] }])}>
      <span {...wordProps('1.0')}>{text}</span>
    </GreekWordCardProvider>
  );
  const { rerender } = render(chapter('Βίβλος'));
  fireEvent.click(screen.getByText('Βίβλος'));
  fireEvent.click(screen.getByText('DOCK'));
  // The key "1.0" now belongs to another word. The open card must keep the old one, and the new
  // element must not be shown as expanded.
  rerender(chapter('Τοῦ'));
  expect(cards()).toEqual(['Βίβλος']);
  expect(screen.getByText('Τοῦ').hasAttribute('aria-expanded')).toBe(false);
  fireEvent.click(screen.getByText('Τοῦ'));
  expect(cards()).toEqual(['Τοῦ']);
});

test('a click to which the reader gave a meaning of its own opens nothing', () => {
  showText();
  const element = screen.getByText('λόγος');
  // A listener on the element runs before React's, which sits on the root, so the provider sees
  // the click already prevented.
  element.addEventListener('click', (event) => event.preventDefault());
  fireEvent.click(element);
  expect(cards()).toEqual([]);
});

test('the words are one tab stop; arrows lead through them and Enter opens one', () => {
  showText();
  const [first, second] = [screen.getByText('ἀπέστειλεν'), screen.getByText('λόγος')];
  // A single word is in the tab order at a time, and the arrow moves that place along with the
  // focus.
  expect([first.tabIndex, second.tabIndex]).toEqual([0, -1]);
  first.focus();
  fireEvent.keyDown(first, { key: 'ArrowRight' });
  expect(document.activeElement).toBe(second);
  expect([first.tabIndex, second.tabIndex]).toEqual([-1, 0]);

  fireEvent.keyDown(second, { key: 'Enter' });
  expect(cards()).toEqual(['λόγος']);
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect(cards()).toEqual([]);
});

test('an English word marks the words that it renders', () => {
  showText();
  // "he sent, dispatched" also answers to the last word of each meaning, so "sent" finds it.
  emit('bibleHoverHighlight', { word: 'sent' });
  expect(glossed()).toEqual(['ἀπέστειλεν']);
  // The capital is ignored, and the earlier Greek mark must go, as no Greek gloss here matches.
  emit('bibleHoverHighlight', { word: 'Beginning' });
  expect(glossed()).toEqual(['בראשית']);
  emit('bibleHoverClear');
  expect(glossed()).toEqual([]);
});

test('a word under the mouse sends its first meaning, and one under a finger nothing', () => {
  showText();
  const sent: string[] = [];
  const stop = on('bibleHoverHighlight', ({ word }) => void sent.push(word));
  // Had the touch counted, "word" would be in the list before "he sent".
  fireEvent.pointerOver(screen.getByText('λόγος'), { pointerType: 'touch' });
  fireEvent.pointerOver(screen.getByText('ἀπέστειλεν'), { pointerType: 'mouse' });
  stop();
  expect(sent).toEqual(['he sent']);
});
