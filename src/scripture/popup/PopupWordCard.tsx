/*
 * Draws a small dialog beside a clicked Greek word, with its gloss, a full rendering, its grammar
 * part by part and a definition. The definition comes from the lemma lookup and the rest of the
 * explanation from explainWord; either may have nothing, and its sections are then left out. The
 * card keeps no state of its own: the parent shows it by passing a clicked word and takes it away
 * when onClose is called.
 */
import { marks } from '@contract/marks';
import { FEATURE_COLORS } from '@core/morphology/posColor';
import { useRef } from 'react';
import { lookupLemma } from '@/data/greekLexicon/entries';
import { explainWord } from '@/data/greekLexicon/explainWord';
import { useLemmaShard } from '@/data/greekLexicon/lemmaIndex';
import { MiniMarkdown } from '@/kit/MiniMarkdown';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import cardStyles from './card.module.css';
import type { ClickedWord } from './PopupBody';
import styles from './PopupWordCard.module.css';
import { useWordCardPlacement } from './usePlacement';

/**
 * Adds to the clicked word the label of the verse it stands in, such as "John 11:35", which goes
 * along when the word is pinned.
 */
interface Props extends ClickedWord {
  currentRef: string;
  onClose: () => void;
}

/** A Greek word explained part by part, for a reader who knows no Greek grammar. */
export function PopupWordCard({ word, element, currentRef, onClose }: Props) {
  useLemmaShard(word.l);
  // The lookup runs again on each render and takes both the lemma and the Strong's number. The
  // empty object stands in for a missing entry, so that the definition is simply undefined.
  const { definition } = lookupLemma(word.l, word.s) ?? {};
  // With no explanation the list of elements is empty and the rendering undefined, which drops
  // both headings along with their content.
  const { elements = [], fullRendering } = explainWord(word) ?? {};
  const card = useRef<HTMLDivElement>(null);
  // Takes the card's ref and the clicked button, since the card is placed in relation to that
  // word.
  useWordCardPlacement(card, element);

  // Opens Word Study in a new tab with the whole word object, not just its lemma. onClose removes
  // this card alone; the verse pop-up beneath stays open.
  function pin() {
    openScreen('WORD STUDY', { word, currentRef }, 'newTab');
    onClose();
  }

  // The category serves as the React key and picks the colour, so a word's elements must not
  // repeat a category. Gloss, Strong's number, significance and example are optional, and an empty
  // one leaves no empty box behind.
  return (
    <div
      ref={card}
      role="dialog"
      aria-label={word.t}
      {...{ [marks.overlay]: 'word-popup', [marks.noAutolink]: '' }}
      className={styles.card}
    >
      <header className={styles.header}>
        <div>
          <h2 lang="grc">{word.t}</h2>
          <p>
            <span lang="grc">{word.l}</span>
            {word.s && <span className={styles.strongs}>{word.s}</span>}
          </p>
        </div>
        <div className={cardStyles.actions}>
          {canOpenScreen('WORD STUDY') && (
            <button type="button" title="Pin this word as a tab" onClick={pin}>
              PIN
            </button>
          )}
          <button
            type="button"
            aria-label="Close the word"
            className={cardStyles.close}
            onClick={onClose}
          >
            ×
          </button>
        </div>
      </header>

      {word.g && <p className={styles.gloss}>"{word.g}"</p>}
      {fullRendering && (
        <div className={styles.rendering}>
          <h3>Full Rendering</h3>
          <p>{fullRendering}</p>
        </div>
      )}
      <div data-testid="word-popup-body" className={styles.body}>
        {elements.length > 0 && <h3>Morphological Breakdown</h3>}
        {elements.map(({ category, name, significance, example }) => (
          <div
            key={category}
            className={styles.element}
            style={{ color: FEATURE_COLORS[category] }}
          >
            <h4>
              <span>{category}</span> <b>{name}</b>
            </h4>
            {significance && <p>{significance}</p>}
            {example && <p className={styles.example}>→ {example}</p>}
          </div>
        ))}
        {definition && (
          <section className={styles.definition}>
            <h3>Definition</h3>
            <MiniMarkdown text={definition} />
          </section>
        )}
      </div>
    </div>
  );
}
