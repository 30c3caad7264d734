/*
 * Draws the verses of a chapter word by word, each word with its gloss beneath the switch's
 * control, and leaves hover, tooltip and card to one WordText around them all. Each word's span
 * carries a key made from its verse and position, which ties the element to its entry in the
 * chapter's words. Clicks that reach the outer element select a verse, and hovering a word tells
 * the Bible which gloss to mark.
 */
import { emit } from '@contract/events';
import { type MouseEvent, memo, useEffect, useMemo } from 'react';
import { FloatingWordCard } from '@/shared/words/frame/FloatingWordCard';
import { GlossLabel } from '@/shared/words/GlossLabel';
import { indexPlainGlosses } from '@/shared/words/glossIndex';
import { loadPronunciations } from '@/shared/words/pronunciation';
import { WordText } from '@/shared/words/WordText';
import { chapterWords, wordKey, wordProps } from '@/shared/words/wordElements';
import { runWhenIdle } from '@/utils/slices';
import { useVersesInStages } from '../interlinear/useVersesInStages';
import type { TranslationChapter } from './loadBook';
import styles from './TranslationText.module.css';
import { TranslationWordCard } from './TranslationWordCard';
import type { Translation, TranslationWord } from './translation';

interface Props {
  translation: Translation;
  verses: TranslationChapter['verses'];
  hasGlosses: boolean;
  /** Drawn among the first, to be scrolled to. */
  wanted?: number;
  /**
   * Null marks no verse, as while another chapter is still loading.
   */
  selected: number | null;
  onSelect(verse: number): void;
}

export function TranslationText(props: Props) {
  const { translation, verses, hasGlosses, wanted, selected, onSelect } = props;
  const { lang } = translation;
  // Built from the whole chapter, not just from the verses drawn so far, and kept until the verses
  // change.
  const words = useMemo(() => chapterWords(verses), [verses]);
  // The number of verses drawn so far. A long chapter comes in stages, and the wanted verse is
  // passed so that its element exists when the reader scrolls to it.
  const drawn = useVersesInStages(verses.length, wanted);
  // The pronunciations wait for an idle moment so that they do not hold up the text. What
  // runWhenIdle returns becomes the cleanup of the effect.
  useEffect(() => runWhenIdle(() => void loadPronunciations(lang)), [lang]);

  // One handler serves the whole text: it climbs from the clicked element to the nearest section
  // with a verse number. The number buttons need no handler of their own, since their clicks
  // bubble up to here. A click outside every section finds none and does nothing.
  function selectVerse({ target }: MouseEvent): void {
    const verse = target instanceof Element && target.closest<HTMLElement>('[data-verse]');
    if (verse) onSelect(Number(verse.dataset.verse));
  }

  return (
    // A click on a word does not come so far.
    // biome-ignore lint/a11y: the verse numbers are the buttons.
    <div className={styles.text} lang={lang === 'latin' ? 'la' : 'de'} onClick={selectVerse}>
      <WordText<TranslationWord>
        lang={lang}
        words={words}
        indexGlosses={indexPlainGlosses}
        onHover={emitGloss}
        drawTooltip={translation.drawTooltip}
        drawCard={({ word, element }, close) => (
          <FloatingWordCard
            anchorEl={element}
            kind={lang}
            width={360}
            label={word.t}
            onClose={close}
          >
            <TranslationWordCard translation={translation} word={word} />
          </FloatingWordCard>
        )}
      >
        {verses.slice(0, drawn).map(({ v, words }) => (
          <Verse
            key={v}
            verse={v}
            words={words}
            translation={translation}
            hasGlosses={hasGlosses}
            isSelected={v === selected}
          />
        ))}
      </WordText>
    </div>
  );
}

interface VerseProps {
  verse: number;
  words: TranslationWord[];
  translation: Translation;
  hasGlosses: boolean;
  isSelected: boolean;
}

/**
 * Thanks to memo, moving the mark from verse 3 to verse 16 redraws just those two. This holds as
 * long as the word arrays and the translation keep their identity between renderings.
 */
const Verse = memo(function Verse(props: VerseProps) {
  const { verse, words, translation, hasGlosses, isSelected } = props;
  return (
    <section
      id={`${translation.lang}-verse-${verse}`}
      data-verse={verse}
      className={styles.verse}
      aria-current={isSelected || undefined}
    >
      <button type="button" aria-label={`Select verse ${verse}`}>
        {verse}
      </button>
      <div>
        {words.map((word, index) => {
          // The index is the word's position in its verse, so a word that occurs twice there still
          // has two keys. The parts b and p stand outside the keyed span and do not take its
          // colour.
          const key = wordKey(verse, index);
          return (
            <span key={key} className={styles.word}>
              <span>
                {word.b}
                <span {...wordProps(key)} style={{ color: translation.colorOf?.(word) }}>
                  {word.t}
                </span>
                {word.p}
              </span>
              {hasGlosses && word.g && <GlossLabel short={word.g} full={word.g} />}
            </span>
          );
        })}
      </div>
    </section>
  );
});

/** Marks, in the Bible, the words that mean the same. */
function emitGloss(word: TranslationWord | null): void {
  // A word without a gloss clears the marks just as leaving a word does; otherwise those of the
  // word before would stay.
  if (word?.g) emit('languageHoverHighlight', { glosses: [word.g] });
  else emit('languageHoverClear');
}
