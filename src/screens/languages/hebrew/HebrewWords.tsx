/*
 * Draws the verses of a chapter from right to left, each word over its gloss, and adds them in
 * stages rather than all at once. HebrewWords works out for each verse whether it is selected and
 * which word is studied in it. Verse is memoized and gets these as plain values, so it is drawn
 * again only where one of them, or the verse itself, changes.
 */
import type { InterlinearVerse } from '@contract/interlinear';
import { hebrewToEnglishRef } from '@core/bible/versification';
import { strongsKey } from '@core/text/wordLanguage';
import { memo } from 'react';
import { GlossLabel } from '@/shared/words/GlossLabel';
import { joinMaculaEnglish, splitGloss } from '@/shared/words/glosses';
import type { HebrewWord } from '@/shared/words/hebrew/HebrewWordCard';
import { KetivMark, ketivDimStyle, visibleHebrewWords } from '@/shared/words/hebrew/ketiv';
import { wordKey, wordProps } from '@/shared/words/wordElements';
import { useVersesInStages } from '../interlinear/useVersesInStages';
import styles from './HebrewWords.module.css';
import type { ShownChapter } from './hebrewChapter';
import type { HebrewState } from './state';

interface Props {
  chapter: ShownChapter;
  /** Drawn among the first, to be scrolled to. */
  wanted?: number;
  /**
   * With null or undefined no verse is marked.
   */
  selected?: number | null;
  /**
   * Names a verse along with the word, so the same word in other verses stays unmarked.
   */
  highlight: HebrewState['highlight'];
}

/** Every word over its gloss. The words are plain elements: their provider has the listeners. */
export function HebrewWords({ chapter, wanted, selected, highlight }: Props) {
  const { verses } = chapter;
  const drawn = useVersesInStages(verses.length, wanted);
  return verses
    .slice(0, drawn)
    .map((verse) => (
      <Verse
        key={verse.v}
        verse={verse}
        psalm={chapter.book === 'Psalms' ? chapter.chapter : undefined}
        isSelected={verse.v === selected}
        studied={verse.v === highlight?.verse ? highlight.strong : undefined}
      />
    ));
}

interface VerseProps {
  verse: InterlinearVerse<HebrewWord>;
  /**
   * The chapter number, given only in Psalms, where a title can shift the verse numbers.
   */
  psalm?: number;
  /**
   * A boolean instead of the selected number, so that a new selection changes the props of two
   * verses at most.
   */
  isSelected: boolean;
  /** The Strong's number of the word to mark. */
  studied?: string;
}

const Verse = memo(function Verse(props: VerseProps) {
  // The studied number has been through strongsKey in markWord, so that of each word goes through
  // it too; 'H07307' and 'H7307' then count as the same. Without a studied number no word is
  // marked.
  const { psalm, isSelected, studied } = props;
  // The key of a word is built from the index that visibleHebrewWords gives with it, not from its
  // position among the words shown. Where a word is left out, counting the shown ones could lead
  // to a different word.
  const { v, words } = props.verse;
  return (
    <section
      id={`hebrew-verse-${v}`}
      data-hverse={v}
      dir="rtl"
      className={styles.verse}
      aria-current={isSelected || undefined}
    >
      <h3 dir="ltr">{psalm ? <PsalmVerseNumber psalm={psalm} verse={v} /> : v}</h3>
      <div>
        {visibleHebrewWords(words).map(({ w: word, i: index }) => (
          <span
            key={index}
            className={styles.word}
            data-testid="hebrew-word"
            data-qm-hl={studied && strongsKey(word.s) === studied ? '1' : undefined}
            style={word.nq ? ketivDimStyle : undefined}
          >
            <span {...wordProps(wordKey(v, index))} lang="he">
              {word.t}
            </span>
            <KetivMark word={word} />
            {word.g && (
              <GlossLabel dir="ltr" {...splitGloss(joinMaculaEnglish(word.macula), word.g)} />
            )}
          </span>
        ))}
      </div>
    </section>
  );
});

/**
 * Puts the English number beside the Hebrew one where the two differ: verse 12 of Psalm 51 is
 * verse 10 in English and reads "12 (Eng 10)".
 */
function PsalmVerseNumber({ psalm, verse }: { psalm: number; verse: number }) {
  const english = hebrewToEnglishRef('Psalms', psalm, verse);
  // Has to come before the numbers are compared, as a title has no English verse number to show.
  if (english.title) return <small className={styles.title}>TITLE</small>;
  if (english.verse === verse) return verse;
  return (
    <>
      {verse} <small>(Eng {english.verse})</small>
    </>
  );
}
