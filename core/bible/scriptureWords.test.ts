/*
 * Checks, against the phrases of the built King James text, that `writerOf` names no author for a
 * quotation that is only Scripture and keeps the author for other words. Bars in each sample mark
 * the quoted part.
 */
import { readFileSync } from 'node:fs';
import { hasContent } from '@content/checks/hasContent';
import { expect, test } from 'vitest';
import { versionFile } from '../search/indexFiles';
import { readPhraseTest } from '../search/phraseTest';
import { runGeneratorSync } from '../steps';
import { writerOf } from '../text/quotations';
import { isOnlyScripture } from './scriptureWords';

// Runs only where `hasContent` reports the version file, which the body reads from disk.
test.runIf(hasContent(versionFile('kjv')))(
  'who quotes a verse without quotation marks is not cited for its words',
  () => {
    const file = new Uint8Array(readFileSync(`build/content${versionFile('kjv')}`));
    const isInBible = runGeneratorSync(readPhraseTest(file));
    const isScripture = (words: string) => isOnlyScripture(words, isInBible);
    const writerOfPart = (text: string) => {
      const [before = '', words = ''] = text.split('|');
      // What stands before the first bar holds no bar itself, so its length is still the right
      // index once the bars are gone.
      const marked = { text: text.replaceAll('|', ''), index: before.length, length: words.length };
      return writerOf([{ ...marked, author: 'Ann Lee' }], isScripture);
    };
    // "the wages of sin is death" has six words, the fewest allowed, and below twelve each run of
    // four must be found.
    const ofScripture = [
      'Remember that |the wages of sin is death|, my friends.',
      'He says, |And it is the Spirit that beareth Witness, because the Spirit is Truth.|',
      'It is written, |God so loued the world, that he gaue his onely begotten Sonne|, and so on.',
      '|Blessed are the meek: for they shall inherit the earth. Matt. v. 5.| So be it.',
      'He cries, |Awake thou that sleepest; arise from the dead, and Christ shall give thee light|.',
      'We read: |The LORD’s hand is not shortened|.',
    ];
    // "the wages of the miner" has five words, too few whatever phrases are found in it.
    const own = [
      '|Remember that the wages of sin is death, my friends, and that none of us escapes it.|',
      'So |the wages of the miner| are low.',
      '|He is gone up with a shout, and has taken our redeemed nature with him: he is the head of the church, and her friend.|',
      '|The church must go back to the old paths of the apostles, and leave the creeds of men.|',
    ];
    expect(ofScripture.map(writerOfPart)).toEqual(ofScripture.map(() => ''));
    expect(own.map(writerOfPart)).toEqual(own.map(() => 'Ann Lee'));
  },
);
