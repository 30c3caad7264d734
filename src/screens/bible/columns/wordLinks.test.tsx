/*
 * Renders spans with the link props, points at one of them and checks which get the mark. The
 * first test covers links by gloss and by number within one verse; the second lets two Hebrew
 * words compete for two English ones.
 */
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { WordLinks } from '@/shared/words/wordLinksFile';
import { englishLinkProps, markLinks, originalLinkProps } from './wordLinks';

/**
 * `loud` has the digits of κόσμον but as a Hebrew number, and the class qm-gk makes that word
 * count as Greek, so they do not match.
 */
const links: WordLinks = { world: [['G2889', 100]], loud: [['H2889', 1]], the: [['G3588', 9]] };
/**
 * The gloss gives the stems "world" and "bless". "blessing" is cut to "bless" as well, so it is
 * linked without an entry in `links`.
 */
const kosmos = { t: 'κόσμον', l: 'κόσμος', s: 'G2889', m: '', g: 'the world, blessings' };
const article = { t: 'τὸν', l: 'ὁ', s: 'G3588', m: '', g: 'the' };

// A Greek word is marked even when nothing answers to it, as τὸν shows; an English word without a
// partner leaves no mark at all.
test.each([
  ['κόσμον', ['κόσμον', 'world', 'blessing']],
  ['τὸν', ['τὸν']],
  ['world', ['κόσμον', 'world']],
  ['the', []],
  ['loud', []],
])('with the pointer on "%s", %j are marked', (pointed, expected) => {
  const { container } = render(
    <>
      {[article, kosmos].map((word) => (
        <span key={word.t} className="qm-gk" {...originalLinkProps(16, word)}>
          {word.t}
        </span>
      ))}
      {['the', 'world', 'loud', 'blessing'].map((word) => (
        <span key={word} {...englishLinkProps(16, word)}>
          {word}
        </span>
      ))}
      <span {...englishLinkProps(17, 'world')}>another verse</span>
    </>,
  );
  const word = [...container.querySelectorAll('span')].find((it) => it.textContent === pointed);
  markLinks(container, word as HTMLElement, links);
  const marked = [...container.querySelectorAll('.qm-lk-on')].map((it) => it.textContent);
  expect(marked).toEqual(expected);
});

test('a word that only rarely has the meaning gives way to the one that mostly has it', () => {
  // A link holds if ten times its count exceeds the highest rival count. For evil and H1100, 10
  // does not exceed 437; for wicked and H1100, 50 exceeds 26. For wicked and H7451, 260 falls
  // short of the 437 that evil has with that number.
  const counts: WordLinks = {
    evil: [
      ['H7451', 437],
      ['H1100', 1],
    ],
    wicked: [
      ['H7451', 26],
      ['H1100', 5],
    ],
  };
  const { container } = render(
    <>
      <p data-translation="HEB">
        {['H7451', 'H1100'].map((s) => (
          <span key={s} {...originalLinkProps(11, { t: s, l: '', s, m: '', g: '' })}>
            {s}
          </span>
        ))}
      </p>
      <p data-translation="KJV">
        {['evil', 'wicked'].map((word) => (
          <span key={word} {...englishLinkProps(11, word)}>
            {word}
          </span>
        ))}
      </p>
    </>,
  );
  const words = [...container.querySelectorAll('span')];
  const marked = words.map((word) => {
    markLinks(container, word, counts);
    return [...container.querySelectorAll('.qm-lk-on')].map((it) => it.textContent).join(' ');
  });
  expect(marked).toEqual(['H7451 evil', 'H1100 wicked', 'H7451 evil', 'H1100 wicked']);
});
