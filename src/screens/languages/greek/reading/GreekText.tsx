/*
 * Sets a chapter as continuous Greek, with a raised number before each verse and the marks of a
 * pericope at its edges. Words have the same kind of key as in the interlinear view, built from
 * verse and index, and carry it in data-key, so a selection can be matched to them in the same
 * way. There are no click handlers here; a parent that wants to react to words has to listen for
 * itself.
 */
import { useRef } from 'react';
import { useTextAlign } from '@/kit/useTextAlign';
import { PericopeMark, PericopeNote, pericopeEdge } from '@/shared/words/pericope';
import { wordKey } from '@/shared/words/wordElements';
import type { ShownChapter } from '../greekChapter';
import styles from './GreekText.module.css';

/**
 * Kept outside the component so that the hook gets the same object on every render.
 */
const FONT = { fontFamily: '"Gentium Plus", serif', script: 'greek' } as const;

interface Props {
  chapter: ShownChapter;
  /** "John 1:5" in place of "5". */
  hasFullLabels?: boolean;
  /**
   * The key of a word, not its text, so one occurrence is marked even where the form is repeated.
   */
  selected?: string | null;
}

/** The chapter as running text, with the gloss of each word as its tooltip. */
export function GreekText({ chapter, hasFullLabels, selected }: Props) {
  const text = useRef<HTMLDivElement>(null);
  const { align } = useTextAlign(text, FONT);
  const { book, chapter: number, verses } = chapter;

  return (
    <div ref={text} lang="grc" className={styles.text} style={{ textAlign: align }}>
      {verses.map(({ v, words }) => {
        const edge = pericopeEdge(book, number, v);
        return (
          <span key={v} id={`greek-verse-${v}`}>
            {edge === 'start' && <PericopeNote />}
            <sup>{hasFullLabels ? `${book} ${number}:${v}` : v}</sup>{' '}
            {edge === 'start' && <PericopeMark edge="start" />}
            {words.map(({ t, g }, index) => {
              // The space after the word stays outside the element with the tooltip and the key,
              // so it belongs to no word. For words that are not selected, the undefined leaves
              // aria-current out altogether.
              const key = wordKey(v, index);
              return (
                <span key={key}>
                  <span title={g} data-key={key} aria-current={key === selected || undefined}>
                    {t}
                  </span>{' '}
                </span>
              );
            })}
            {edge === 'end' && <PericopeMark edge="end" />}
          </span>
        );
      })}
    </div>
  );
}
