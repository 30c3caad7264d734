import '@/scripture/originalFonts.css';

import { emit } from '@contract/events';
import type { InterlinearWord } from '@contract/interlinear';
import { withoutPunctuation } from '@core/morphology/greekForms';
import { type ReactNode, useEffect } from 'react';
import { loadGreekLexicon } from '@/data/greekLexicon/files';
import { runWhenIdle } from '@/utils/slices';
import { FloatingWordCard } from '../frame/FloatingWordCard';
import { indexGreekGlosses } from '../glossIndex';
import { rememberLastWord } from '../lastWord';
import { loadPronunciations } from '../pronunciation';
import { WordText } from '../WordText';
import { GreekWordCard } from './GreekWordCard';
import styles from './GreekWordCard.module.css';
import { loadAllSenses } from './senses';

interface Props {
  /** By the key that `wordProps` gives to the element of each. */
  words: ReadonlyMap<string, InterlinearWord>;
  onViewEntry?: (lemma: string) => void;
  onWordClick?: (word: InterlinearWord, key: string) => void;
  children: ReactNode;
}

/** Makes a tooltip and a word card for every element inside it that has `wordProps`. */
export function GreekWordCardProvider({ words, onViewEntry, onWordClick, children }: Props) {
  useEffect(() => runWhenIdle(loadCardData), []);

  function choose(word: InterlinearWord, key: string) {
    const { s: strongs, l: lemma, m: morph, g: gloss } = word;
    const form = withoutPunctuation(word.t);
    rememberLastWord({ lang: 'greek', strongs, lemma, form, morph, gloss });
    onWordClick?.(word, key);
  }

  return (
    <WordText
      lang="greek"
      words={words}
      indexGlosses={indexGreekGlosses}
      onHover={emitGloss}
      onWordClick={choose}
      drawTooltip={drawTooltip}
      drawCard={({ word, element }, close) => (
        <FloatingWordCard
          anchorEl={element}
          kind="greek"
          label={withoutPunctuation(word.t)}
          onClose={close}
        >
          <GreekWordCard word={word} onDone={close} onViewEntry={onViewEntry} />
        </FloatingWordCard>
      )}
    >
      {children}
    </WordText>
  );
}

/** So that the first card opens as fast as the others. What fails is loaded when a card needs it. */
function loadCardData(): void {
  Promise.allSettled([loadGreekLexicon(), loadPronunciations('greek'), loadAllSenses()]);
}

/** Marks, in the other panes, the words that mean the same. */
function emitGloss(word: InterlinearWord | null): void {
  const [gloss = ''] = word?.g.split(/[,;]/) ?? [];
  if (gloss.trim().length > 2) emit('bibleHoverHighlight', { word: gloss.trim() });
  else emit('bibleHoverClear');
}

function drawTooltip({ t, m, g }: InterlinearWord): ReactNode {
  return (
    <div className={styles.tooltip}>
      <div lang="grc">{withoutPunctuation(t)}</div>
      {m && <div>{m}</div>}
      {g && <i>{g}</i>}
    </div>
  );
}
