/*
 * Draws one matched verse with its reference, its marked words and optional buttons. `MorphHitRow`
 * asks for the words when the row comes near the view and shows "…" until they are there.
 * `VerseText` then has runs of plain words joined into single strings, so that only words with a
 * mark or note get elements. `hit.positions` are indexes into the full list of words, so each word
 * keeps its index even when others are hidden.
 */
import '@/scripture/originalFonts.css';

import type { HebrewInterlinearWord } from '@contract/interlinear';
import type { MorphHit } from '@contract/morphologySearch';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { hitReference } from '@core/morphology/corpus/runQuery';
import { Fragment, type ReactNode, useEffect, useRef, useState } from 'react';
import {
  KetivMark,
  ketivDimStyle,
  ketivNote,
  visibleHebrewWords,
} from '@/shared/words/hebrew/ketiv';
import { isInPericope, PericopeMark } from '@/shared/words/pericope';
import { whenNear } from '@/utils/whenNear';
import type { GetVerseWords, VerseWord } from '../../verseWords';
import styles from './MorphHitRow.module.css';

interface Props {
  corpus: MorphCorpus;
  hit: MorphHit;
  getWords: GetVerseWords;
  onOpen(hit: MorphHit): void;
  /** Shows the written forms that were searched too. */
  includeKetiv?: boolean;
  /** Buttons for the verse, once its words are there. */
  actions?(words: VerseWord[]): ReactNode;
  /** Makes the matched words buttons. */
  onWord?(word: VerseWord): void;
}

/** A verse with its matched words marked. Its words are fetched when it comes into view. */
export function MorphHitRow(props: Props) {
  const { corpus, hit, getWords, onOpen, actions } = props;
  const [words, setWords] = useState<VerseWord[] | null>(null);
  const row = useRef<HTMLLIElement>(null);

  // `getWords` is a dependency, so callers should pass the same function between renders; a new
  // one each time would start the loading over.
  useEffect(() => {
    // Words that arrive after the row has moved on to another hit, or has gone, are dropped
    // instead of being shown under the wrong reference.
    let isCurrent = true;
    const load = () => getWords(corpus, hit).then((found) => isCurrent && setWords(found));
    // Kept for the cleanup, so that a row that goes before it comes near stops waiting.
    const cancel = row.current ? whenNear(row.current, load) : undefined;
    return () => {
      isCurrent = false;
      cancel?.();
    };
  }, [corpus, hit, getWords]);

  return (
    <li ref={row} data-testid={actions && 'morph-hit'} className={styles.row}>
      <button type="button" className={styles.reference} onClick={() => onOpen(hit)}>
        {hitReference(corpus, hit)}
        {hit.occurrences > 1 && ` (${hit.occurrences})`}
      </button>
      <p
        className={corpus.hebrew ? styles.hebrew : styles.greek}
        dir={corpus.hebrew ? 'rtl' : undefined}
        lang={corpus.hebrew ? 'he' : 'grc'}
      >
        {words ? <VerseText {...props} words={words} /> : '…'}
      </p>
      {actions && words && (
        <div data-testid="morph-hit-actions" className={styles.actions}>
          {actions(words)}
        </div>
      )}
    </li>
  );
}

function VerseText({ corpus, hit, words, includeKetiv, onWord }: Props & { words: VerseWord[] }) {
  // Tested for the verse as a whole, so the marks stand before its first word and after its last.
  const isDoubtful = isInPericope(corpus.books[hit.book]?.name ?? '', hit.chapter, hit.v);
  return (
    <>
      {isDoubtful && <PericopeMark edge="start" />}
      {joinPlainWords(words, hit.positions, includeKetiv).map((part) => {
        // Joined text already contains its spaces and goes in as a bare string.
        if ('text' in part) return part.text;
        const { word, index } = part;
        const isMarked = hit.positions.includes(index);
        // When written forms were searched, a word with `k` is dimmed in its own place and needs
        // no `KetivMark` beside it. A word with `nq` is dimmed in either case.
        const isDimmed = 'nq' in word || (includeKetiv && 'k' in word);
        return (
          <Fragment key={index}>
            <span style={isDimmed ? ketivDimStyle : undefined}>
              {isMarked ? <MarkedWord word={word} onWord={onWord} /> : plainText(word)}
            </span>
            {!(includeKetiv && 'k' in word) && <KetivMark word={word} />}
            {spaceAfter(word)}
          </Fragment>
        );
      })}
      {isDoubtful && <PericopeMark edge="end" />}
    </>
  );
}

function MarkedWord({ word, onWord }: { word: VerseWord; onWord?: Props['onWord'] }) {
  // A word without `s` has no number to study, so it is marked but is not a button, even when
  // `onWord` is given.
  if (!onWord || !word.s) return <mark className={styles.marked}>{plainText(word)}</mark>;
  return (
    <button
      type="button"
      data-testid="morph-hit-word"
      title={`Study ${'l' in word ? word.l : word.s}`}
      className={styles.marked}
      onClick={() => onWord(word)}
    >
      {plainText(word)}
    </button>
  );
}

/**
 * Either a run of plain words with their spaces, or one word with its index in the verse.
 */
type Part = { text: string } | { word: VerseWord; index: number };

/** Only words that are marked, or have a note, need elements of their own. */
function joinPlainWords(words: VerseWord[], marked: number[], includeKetiv?: boolean): Part[] {
  // Both branches give pairs of word and index, because after hiding words the place in the list
  // no longer matches `marked`.
  const shown = includeKetiv
    ? words.map((w, i) => ({ w, i }))
    : visibleHebrewWords(words as HebrewInterlinearWord[]);
  const parts: Part[] = [];
  for (const { w: word, i: index } of shown) {
    // Only a text part directly before can be extended. For words A B C D with C marked, the parts
    // are "A B ", the word C and "D ".
    const last = parts.at(-1);
    if (marked.includes(index) || ketivNote(word) || 'k' in word) parts.push({ word, index });
    else if (last && 'text' in last) last.text += plainText(word) + spaceAfter(word);
    else parts.push({ text: plainText(word) + spaceAfter(word) });
  }
  return parts;
}

/**
 * Every slash is dropped, so "a/b" is shown as "ab".
 */
export const plainText = ({ t }: Pick<VerseWord, 't'>) => t.replaceAll('/', '');

/** A Hebrew hyphen joins its word to the next. */
const spaceAfter = ({ t }: VerseWord) => (t.endsWith('־') ? '' : ' ');
