import { emit } from '@contract/events';
import type { InterlinearWord } from '@contract/interlinear';
import type { ReactNode } from 'react';
import { FloatingWordCard } from '../frame/FloatingWordCard';
import { indexGreekGlosses } from '../glossIndex';
import { WordText } from '../WordText';
import '@/scripture/originalFonts.css';
import { GreekWordCard } from './GreekWordCard';
import styles from './GreekWordCard.module.css';

interface Props {
  /** By the key that `wordProps` gives to the element of each. */
  words: ReadonlyMap<string, InterlinearWord>;
  onViewEntry?: (lemma: string) => void;
  onWordClick?: (word: InterlinearWord, key: string) => void;
  children: ReactNode;
}

/** Makes a tooltip and a word card for every element inside it that has `wordProps`. */
export function GreekWordCardProvider({ words, onViewEntry, onWordClick, children }: Props) {
  return (
    <WordText
      lang="greek"
      words={words}
      indexGlosses={indexGreekGlosses}
      onHover={emitGloss}
      onWordClick={onWordClick}
      drawTooltip={drawTooltip}
      drawCard={({ word, key, element }, close) => (
        <FloatingWordCard key={key} anchorEl={element} kind="greek" label={word.t} onClose={close}>
          <GreekWordCard
            word={word}
            onDone={close}
            onViewEntry={
              onViewEntry &&
              (() => {
                close();
                onViewEntry(word.l);
              })
            }
          />
        </FloatingWordCard>
      )}
    >
      {children}
    </WordText>
  );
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
      <div lang="grc">{t}</div>
      {m && <div>{m}</div>}
      {g && <i>{g}</i>}
    </div>
  );
}
