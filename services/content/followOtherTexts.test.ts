import { readFileSync } from 'node:fs';
import { hasContent } from '@content/checks/hasContent';
import { debateFile } from '@contract/debates';
import { expect, test } from 'vitest';
import { followOtherTexts } from './followOtherTexts';

const CONTENT = 'build/content';
const DEBATE = debateFile('text', 'deb-field-ingersoll');
const GREEK = '/data/lexicon-greek.json';

const readJson = (file: string) => JSON.parse(readFileSync(`${CONTENT}${file}`, 'utf8'));
const wordsOf = (text: string) => text.split(/\s+/).slice(0, 12).join(' ');

test.runIf(hasContent(DEBATE, GREEK))(
  'words of a debate are found with who said them, and those of a lexicon',
  () => {
    const { findElsewhere: find, articlesOn } = followOtherTexts(CONTENT);
    const { speaker, text } = readJson(DEBATE).letters[0].content[3];
    expect(find(wordsOf(text)).map(({ author }) => author)).toEqual([speaker]);
    const { article } = readJson(GREEK).G0907;
    expect(find(wordsOf(article)).map((it) => it.text)).toEqual([article]);
    expect(find('a golden bridge needs no toll')).toEqual([]);
    expect(articlesOn('The word baptizo')).toContain(article);
    expect(articlesOn('It means to dip')).toEqual([]);
  },
);
