/*
 * Ties the Hebrew words inside a text to their hover highlight, tooltip and floating card.
 * WordText gets the callbacks and calls them with a word: hovering emits an event for the Bible,
 * and a click stores the word before the parent hears of it. The close function that WordText
 * supplies goes both to the floating frame and to the card inside, so either can dismiss it.
 */
import '@/scripture/originalFonts.css';

import { emit } from '@contract/events';
import type { HebrewInterlinearWord } from '@contract/interlinear';
import type { ReactNode } from 'react';
import { FloatingWordCard } from '../frame/FloatingWordCard';
import { indexHebrewGlosses } from '../glossIndex';
import { rememberLastWord } from '../lastWord';
import { WordText } from '../WordText';
import { type HebrewWord, HebrewWordCard } from './HebrewWordCard';
import styles from './HebrewWordCard.module.css';

interface Props {
  /** By the key that `wordProps` gives to the element of each. */
  words: ReadonlyMap<string, HebrewWord>;
  onViewEntry?: (strongs: string) => void;
  onWordClick?: (word: HebrewWord, key: string) => void;
  children: ReactNode;
}

/** Makes a tooltip and a word card for every element inside it that has `wordProps`. */
export function HebrewWordCardProvider({ words, onViewEntry, onWordClick, children }: Props) {
  // The text "הוֹ/צֵא" is stored as "הוֹצֵא", and as lemma and form alike, because no lexicon
  // headword is at hand here. A word without a Strong's number is not remembered, but the parent
  // is still told of the click.
  function choose(word: HebrewWord, key: string) {
    const { s: strongs, t, m: morph, g: gloss } = word;
    const form = t.replaceAll('/', '');
    rememberLastWord({ lang: 'hebrew', strongs, lemma: form, form, morph, gloss });
    onWordClick?.(word, key);
  }

  return (
    <WordText
      lang="hebrew"
      words={words}
      indexGlosses={indexHebrewGlosses}
      onHover={emitGloss}
      onWordClick={choose}
      drawTooltip={drawTooltip}
      drawCard={({ word, element }, close) => (
        <FloatingWordCard
          anchorEl={element}
          kind="hebrew"
          width={460}
          label={word.t.replaceAll('/', '')}
          onClose={close}
        >
          <HebrewWordCard word={word} onDone={close} onViewEntry={onViewEntry} />
        </FloatingWordCard>
      )}
    >
      {children}
    </WordText>
  );
}

/** Marks, in the Bible, the words that mean the same. */
function emitGloss(word: HebrewInterlinearWord | null): void {
  // A word without a gloss clears the highlight just as null does; otherwise the marks of the word
  // hovered before would stay.
  if (word?.g)
    emit('languageHoverHighlight', { glosses: [word.g], source: 'hebrew', strongs: word.s });
  else emit('languageHoverClear');
}

function drawTooltip({ t, g, s }: HebrewInterlinearWord): ReactNode {
  return (
    <div className={styles.tooltip}>
      <div lang="he" dir="rtl">
        {t}
      </div>
      {g && <i>{g}</i>}
      {s && <div>Strong’s {s}</div>}
    </div>
  );
}
