import { normalizeWordKey, type WordKey } from '@core/text/wordLanguage';
import { useState } from 'react';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabPlace } from '@/kit/useTabPlace';
import { LexiconRefContext, toWordHighlight } from '@/scripture/links/lexiconRefs';
import { GreekWord } from './GreekWord';
import { HebrewWord } from './HebrewWord';
import { LexiconHeader } from './LexiconHeader';
import styles from './LexiconPane.module.css';
import { ShortEntry } from './ShortEntry';

interface Props extends Partial<Pick<ScreenProps<'LEXICON'>, 'navigationData' | 'panelTabId'>> {
  /** The table of forms takes all the height it needs. */
  fill?: boolean;
  /** Where a screen that holds the pane wants its controls, in place of a header. */
  headSlot?: Element | null;
}

/** The full entry of one word, and the way back to those read before. */
export default function LexiconPane({ navigationData, panelTabId, fill, headSlot }: Props) {
  const [request, setRequest] = useState(navigationData);
  const [words, setWords] = useState(() => withWord([], normalizeWordKey(navigationData)));
  if (request !== navigationData) {
    setRequest(navigationData);
    setWords(withWord(words, normalizeWordKey(navigationData)));
  }
  const word = words.at(-1);
  useTabPlace({ panelTabId, navigationData }, word);

  return (
    <LexiconRefContext value={toWordHighlight(word)}>
      <div className={styles.pane}>
        <LexiconHeader
          word={word}
          slot={headSlot}
          onBack={words.length > 1 ? () => setWords(words.slice(0, -1)) : undefined}
        />
        <div className={styles.body}>
          {word ? (
            <Entry key={JSON.stringify(word)} word={word} fill={fill} />
          ) : (
            <p className="qm-notice">
              <b>No word chosen</b> Click any original-language word in Verse Study and its full
              entry opens here.
            </p>
          )}
        </div>
      </div>
    </LexiconRefContext>
  );
}

function Entry({ word, fill }: { word: WordKey; fill?: boolean }) {
  if (word.lang === 'greek') return <GreekWord word={word} fill={fill} />;
  if (word.lang === 'hebrew') return <HebrewWord word={word} />;
  return (
    <ShortEntry word={word}>
      This word carries no H or G Strong’s number and no Hebrew or Greek lemma, so its language is
      not known: no lexicon is guessed.
    </ShortEntry>
  );
}

/** The words read so far with this one at their end, unless it is there already. */
function withWord(words: WordKey[], word: WordKey): WordKey[] {
  const last = words.at(-1);
  if ((!word.strongs && !word.lemma) || (last && isSameWord(last, word))) return words;
  return [...words, word];
}

function isSameWord(a: WordKey, b: WordKey): boolean {
  if (a.lang !== b.lang || a.strongs !== b.strongs) return false;
  return Boolean(a.strongs) || a.lemma === b.lemma;
}
