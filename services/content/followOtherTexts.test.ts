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
  'words of a debate are found with who said them, those of a lexicon, and what a word means',
  () => {
    const { findElsewhere: find, meaningsOf } = followOtherTexts(CONTENT);
    const { speaker, text } = readJson(DEBATE).letters[0].content[3];
    expect(find(wordsOf(text)).map(({ author }) => author)).toEqual([speaker]);
    const { article } = readJson(GREEK).G0907;
    expect(find(wordsOf(article)).map((it) => it.text)).toEqual([article]);
    expect(find('a golden bridge needs no toll')).toEqual([]);
    for (const [word, ...meanings] of [
      ['hupomone', 'patience', 'perseverance', 'steadfastness', 'constancy'],
      ['ὑπομονή', 'endurance'],
      ['chesed', 'lovingkindness', 'loving devotion', 'reproof'],
      ['nephesh', 'soul', 'breathing creature'],
    ] as const)
      for (const meaning of meanings) expect(meaningsOf(word).join('\n'), word).toContain(meaning);
    expect(meaningsOf('Thayer')).toEqual([]);
  },
);
