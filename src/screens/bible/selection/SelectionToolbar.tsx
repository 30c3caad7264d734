/*
 * Offers what can be done with selected words: copy, memorize, highlight or mark them. The reader
 * supplies the verses, version and layers, and the selection says which words are meant and in
 * which column. Highlights and marks are saved through withUndo and then share one closing step,
 * while copying and memorizing close the card first. Which buttons appear depends on the column,
 * the view and the verses in the selection.
 */
import { HIGHLIGHT_COLORS } from '@contract/colors';
import { emit } from '@contract/events';
import CopyIcon from '@mui/icons-material/ContentCopy';
import { useMemo } from 'react';
import { withUndo } from '@/kit/withUndo';
import { refLabel } from '@/scripture/verseRef';
import { addHighlights } from '@/store/highlights';
import {
  addWordMark,
  WORD_MARK_COLORS,
  type WordMarkColor,
  type WordMarkType,
} from '@/store/wordMarks';
import { COPY_FAILED, copyToClipboard } from '@/utils/clipboard';
import { closestElement } from '@/utils/closestElement';
import { useReader } from '../reader';
import { addToMemory } from '../verseMenu/addToMemory';
import { shownText } from '../verses/tokens';
import { firstArrowHead, markAnchor } from './anchors';
import styles from './cards.module.css';
import { copyTextWithReference, selectedVerses } from './copyText';
import { FloatingCard } from './FloatingCard';
import type { ReaderSelection } from './readSelection';

interface Props {
  selected: ReaderSelection;
  /**
   * The parent keeps the ink, so picking a color only reports it through onInk.
   */
  ink: WordMarkColor;
  onInk(ink: WordMarkColor): void;
  onClose(): void;
}

/**
 * The title is the tooltip and also the accessible name, since the icon is only a sign.
 */
const MARK_BUTTONS: [type: WordMarkType, icon: string, title: string][] = [
  ['underline', 'U', 'Underline'],
  ['double-underline', '‗', 'Double underline'],
  ['box', '□', 'Box'],
  ['circle', '○', 'Circle'],
  ['arrow', '→', 'Arrow (pick start, then end)'],
];

export function SelectionToolbar({ selected, ink, onInk, onClose }: Props) {
  const reader = useReader();
  const { scope, version, text, view, layers, actions } = reader;
  // If this is empty, there is no Memorize button.
  const wholeVerses = selectedVerses(selected, reader);
  // A column is set only for a selection in texts side by side.
  const isMarkable = selected.column === undefined;
  // Picking an ink renders the toolbar again with the same selection. The memo then gives the card
  // the same anchor instead of a new one.
  const anchor = useMemo(() => anchorAt(selected.range), [selected]);

  async function copy(): Promise<void> {
    // The card goes at once, without waiting for the clipboard. A failure is therefore told by a
    // toast and not in the card.
    onClose();
    const isCopied = await copyToClipboard(copyTextWithReference(selected, reader));
    if (!isCopied) emit('qm-link-toast', { message: COPY_FAILED });
  }

  function memorize(): void {
    onClose();
    const { book, chapter } = reader.reference;
    // In texts side by side the words belong to the version of their column, and otherwise to the
    // one being read.
    const learned = wholeVerses.map(({ num, text }) => ({
      ref: refLabel({ book, chapter, verse: num }),
      text: shownText(text),
      version: selected.column ?? version,
    }));
    addToMemory(learned);
  }

  function highlight(color: string): void {
    // The color is a name from HIGHLIGHT_COLORS, and not the CSS value that the button shows.
    withUndo('Highlighted', () => addHighlights(scope, selected.words, color, text.verses));
    finish('highlights');
  }

  function mark(type: WordMarkType): void {
    const words = markAnchor(selected, text.verses);
    // An arrow has two ends. It starts at the selected words, and firstArrowHead gives it a first
    // end; the other types have a single anchor.
    const shape =
      type === 'arrow'
        ? { type, from: words, to: firstArrowHead(words, text.verses) }
        : { type, anchor: words };
    // The ink is stored with the mark, so a later choice of color leaves this mark as it is. The
    // phrase and the version in lower case go with it.
    const made = { ...shape, color: ink, phrase: selected.text, madeIn: version.toLowerCase() };
    withUndo('Marked', () => addWordMark(scope, made));
    finish('marks');
  }

  /** What was just made is to be seen, even if its layer was off. */
  function finish(layer: 'highlights' | 'marks'): void {
    // The layer is switched on only if it is off, and never off.
    if (!layers[layer]) actions.setLayer(layer, true);
    // Clears the browser's own selection, so that it does not cover the new highlight or mark.
    getSelection()?.removeAllRanges();
    onClose();
  }

  return (
    <FloatingCard anchor={anchor} label="Selected words" onClose={onClose}>
      <button type="button" className={styles.action} onClick={copy}>
        <CopyIcon fontSize="inherit" /> Copy
      </button>
      {wholeVerses.length > 0 && (
        <button type="button" className={styles.action} onClick={memorize}>
          Memorize
        </button>
      )}
      {/* Texts side by side have neither highlights nor marks. */}
      {isMarkable && (
        <span className={styles.group}>
          {Object.entries(HIGHLIGHT_COLORS).map(([name, background]) => (
            <button
              key={name}
              type="button"
              className={`${styles.disc} qm-noinvert`}
              style={{ background }}
              title={`Highlight ${name}`}
              onClick={() => highlight(name)}
            />
          ))}
        </span>
      )}
      {/* Only the single page draws marks. */}
      {isMarkable && view === 'single' && (
        <span className={styles.group} style={{ color: WORD_MARK_COLORS[ink] }}>
          {MARK_BUTTONS.map(([type, icon, title]) => (
            <button
              key={type}
              type="button"
              className={styles.icon}
              title={title}
              aria-label={title}
              onClick={() => mark(type)}
            >
              {icon}
            </button>
          ))}
          {Object.entries(WORD_MARK_COLORS).map(([name, background]) => (
            <button
              key={name}
              type="button"
              className={styles.ink}
              style={{ background }}
              title={`Ink: ${name}`}
              aria-pressed={name === ink}
              onClick={() => onInk(name as WordMarkColor)}
            />
          ))}
        </span>
      )}
    </FloatingCard>
  );
}

/**
 * The range is measured anew at each call, so the card finds the words again after scrolling or a
 * new layout. A range often starts in a text node, which cannot be a context element, so the
 * closest element is passed instead.
 */
function anchorAt(range: Range) {
  return {
    getBoundingClientRect: () => range.getBoundingClientRect(),
    contextElement: closestElement(range.startContainer) ?? undefined,
  };
}
