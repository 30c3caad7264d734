/*
 * Draws a chapter as interlinear text: a headed section for each verse, with the words set over
 * their glosses. GreekWords holds the picks, the selection and the highlight of the whole chapter,
 * and hands each Verse just the part that falls within it, so that memo can skip verses where
 * nothing changed. How many verses are drawn at a time comes from useVersesInStages, which is
 * given an estimated height for each verse. Each word then gets one mark at most, chosen in markOf
 * and put out as a data attribute.
 */
import type { InterlinearVerse, InterlinearWord } from '@contract/interlinear';
import { dictionaryForm } from '@core/morphology/greekForms';
import { posColor } from '@core/morphology/posColor';
import { memo, type RefObject, useState } from 'react';
import { GlossLabel } from '@/shared/words/GlossLabel';
import { splitGloss } from '@/shared/words/glosses';
import { PericopeMark, PericopeNote, pericopeEdge } from '@/shared/words/pericope';
import { wordKey, wordProps } from '@/shared/words/wordElements';
import { useVersesInStages } from '../../interlinear/useVersesInStages';
import type { ShownChapter } from '../greekChapter';
import type { WordHighlight } from '../state';
import styles from './GreekWords.module.css';
import type { ReaderOptions } from './options';
import { type PickedKeys, verseOfKey } from './picking';

interface Props {
  pane: RefObject<HTMLElement | null>;
  chapter: ShownChapter;
  /** Drawn among the first, to be scrolled to. */
  wanted?: number;
  options: ReaderOptions;
  selected: string | null;
  picked: PickedKeys;
  highlight?: WordHighlight;
}

/** What a verse takes at least: its heading, and a line for so many words. */
const HEADING_PX = 42;
const LINE_PX = 46;
const LINE_WITH_GLOSSES_PX = 61;
const WORD_PX = 44;

/** Every word over its gloss. The words are plain elements: their reader has the listeners. */
export function GreekWords(props: Props) {
  const { pane, chapter, wanted, options, selected, picked, highlight } = props;
  const { book, chapter: number, verses, glosses } = chapter;
  // Read once, on the first render, so a later resize does not change the estimates. The window's
  // width steps in when the pane is not mounted yet, and also when it measures 0, which would make
  // the division below infinite.
  const [width] = useState(() => pane.current?.clientWidth || innerWidth);
  const lineHeight = options.hasGlosses ? LINE_WITH_GLOSSES_PX : LINE_PX;
  const drawn = useVersesInStages(verses.length, wanted, (index) => {
    // For example, 20 words need 880 px; in a pane of 400 px that is 2.2, so 3 lines, and with
    // glosses 42 + 3 × 61 = 225 px. An index without a verse counts as no words and leaves the
    // heading alone.
    const lines = Math.ceil(((verses[index]?.words.length ?? 0) * WORD_PX) / width);
    return HEADING_PX + lines * lineHeight;
  });
  // Joined into a string because memo compares props by identity: filter returns a new array on
  // each render, while equal strings compare as equal. Of '3.2', '4.0' and '3.1', verse 3 gets
  // '3.2 3.1'.
  const ofVerse = (keys: PickedKeys, verse: number) =>
    keys.filter((key) => verseOfKey(key) === verse).join(' ');

  // The highlight object goes to its own verse and the others get undefined, so moving it redraws
  // the verse it leaves and the verse it enters.
  return verses
    .slice(0, drawn)
    .map((verse) => (
      <Verse
        key={verse.v}
        verse={verse}
        book={book}
        chapter={number}
        glosses={glosses?.[verse.v]}
        hasGlosses={options.hasGlosses}
        isColored={options.isColored}
        selected={ofVerse(selected ? [selected] : [], verse.v)}
        picked={ofVerse(picked, verse.v)}
        highlight={highlight?.verse === verse.v ? highlight : undefined}
      />
    ));
}

interface VerseProps {
  verse: InterlinearVerse;
  book: string;
  chapter: number;
  /** Those that fit the place of each word. */
  glosses?: (string | null)[];
  hasGlosses: boolean;
  isColored: boolean;
  selected: string;
  /** Keys with spaces between them: the verse is drawn again only when its own change. */
  picked: string;
  highlight?: WordHighlight;
}

const Verse = memo(function Verse(props: VerseProps) {
  const { verse, book, chapter, glosses, hasGlosses, isColored, selected, picked, highlight } =
    props;
  const edge = pericopeEdge(book, chapter, verse.v);
  // With nothing picked this is [''], not an empty list; that does no harm, as no word's key is
  // empty.
  const pickedKeys = picked.split(' ');

  // The order of the tests is the order of precedence: a highlighted word that is also picked
  // shows as highlighted, and a picked word that is also selected shows as picked. The selection
  // is still announced then, because aria-current below compares the key by itself.
  function markOf(key: string, word: InterlinearWord): string | undefined {
    if (highlight && isHighlighted(word, highlight)) return 'highlighted';
    if (pickedKeys.includes(key)) return 'picked';
    return key === selected ? 'selected' : undefined;
  }

  return (
    <>
      {edge === 'start' && <PericopeNote />}
      <section id={`greek-verse-${verse.v}`} className={styles.verse}>
        <h3>
          {book} {chapter}:{verse.v}
        </h3>
        <div className={styles.words}>
          {edge === 'start' && <PericopeMark edge="start" />}
          {verse.words.map((word, index) => {
            // The index serves both the key and the lookup in glosses, so the words must not be
            // filtered or sorted before this point, or the glosses would shift to other words.
            const key = wordKey(verse.v, index);
            const mark = markOf(key, word);
            return (
              <span
                key={key}
                className={styles.word}
                data-testid="ol-word"
                data-qm-morph={word.m}
                data-qm-hl={mark === 'highlighted' ? '1' : undefined}
                data-mark={mark}
                data-key={key}
                aria-current={key === selected || undefined}
              >
                <span
                  {...wordProps(key)}
                  lang="grc"
                  style={isColored ? { color: posColor(word.m) } : undefined}
                >
                  {word.t}
                </span>
                {hasGlosses && <GlossLabel {...splitGloss(glosses?.[index], word.g)} />}
              </span>
            );
          })}
          {edge === 'end' && <PericopeMark edge="end" />}
        </div>
      </section>
    </>
  );
});

/**
 * A Strong's number decides alone when there is one, in either case of letters: 'g3056' matches
 * 'G3056'. Otherwise both forms are reduced to a dictionary form with this word's own l before
 * they are compared. A highlight with neither matches nothing.
 */
function isHighlighted({ s, t, l }: InterlinearWord, { strong, form }: WordHighlight): boolean {
  if (strong) return s.toUpperCase() === strong.toUpperCase();
  return form !== undefined && dictionaryForm(t, l) === dictionaryForm(form, l);
}
