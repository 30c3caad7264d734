import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { WordLinks } from '@/shared/words/wordLinksFile';
import { englishLinkProps, markLinks, originalLinkProps } from './wordLinks';

const links: WordLinks = { world: [['G2889', 100]], loud: [['H2889', 1]], the: [['G3588', 9]] };
const kosmos = { t: 'κόσμον', l: 'κόσμος', s: 'G2889', m: '', g: 'the world, blessings' };
const article = { t: 'τὸν', l: 'ὁ', s: 'G3588', m: '', g: 'the' };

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
