/*
 * Draws the row of buttons in the pop-up's header and carries out what they ask. The two reader
 * buttons go through openAtVerse with the pop-up's own reference and highlight, while the sheet
 * button turns the loaded passage into a sheet item. A button that leads to a screen is drawn only
 * if that screen can be opened, and its handler calls onClose after the request has been made.
 */
import { marks } from '@contract/marks';
import { formatScriptureRef } from '@core/bible/references/scriptureRef';
import { canOpenScreen } from '@/kit/openable';
import { requestAddToSheet } from '@/store/study/sheetItems';
import { openAtVerse, READERS, type Reader } from '../navigation';
import styles from './card.module.css';
import { isNewTestament } from './originalVerse';
import type { PopupState } from './popupState';
import { verseSheetItem } from './verseSheetItem';
import type { PopupVerseText } from './verseText';

interface Props {
  popup: PopupState;
  passage: PopupVerseText | undefined;
  onClose: () => void;
}

/**
 * The reader is a key of READERS, which serves both to test whether the screen can be opened and
 * to open it. The caption is the button's face, and the name goes into its tooltip.
 */
const GREEK = { reader: 'greek', caption: 'Greek NT', name: 'Greek New Testament' } as const;
const HEBREW = { reader: 'hebrew', caption: 'Hebrew OT', name: 'Hebrew Old Testament' } as const;

/** The buttons that lead to other screens; each of them closes it. */
export function PopupActions({ popup, passage, onClose }: Props) {
  const { highlight } = popup;
  const label = formatScriptureRef(popup);
  const original = isNewTestament(popup.book) ? GREEK : HEBREW;

  // The answer of openAtVerse is not needed here: it reports a refused reference itself, and the
  // pop-up closes in either case. Without a highlight no extra is passed, so the request carries
  // just the place and its time stamp.
  function open(reader: Reader) {
    openAtVerse(reader, popup, highlight ? { highlight } : undefined);
    onClose();
  }

  function addToSheet() {
    // The passage is undefined while it loads. The button is disabled then, and this test also
    // narrows the type for verseSheetItem.
    if (passage) requestAddToSheet(verseSheetItem(popup, passage));
    onClose();
  }

  // The interlinear button needs a verse, so a pop-up on a whole chapter has none, though its
  // Bible button remains. That condition ends in null because a bare && would print a verse of 0
  // as text.
  return (
    <div className={styles.actions}>
      {canOpenScreen('STUDY SHEETS') && (
        <button
          type="button"
          title="Add this passage to a study sheet"
          disabled={!passage?.text}
          onClick={addToSheet}
        >
          + Sheet
        </button>
      )}
      {popup.verse && canOpenScreen(READERS[original.reader]) ? (
        <button
          type="button"
          data-testid="popup-open-original"
          aria-label="Open interlinear"
          title={`Open ${label} in the ${original.name}`}
          onClick={() => open(original.reader)}
        >
          {original.caption}
        </button>
      ) : null}
      {canOpenScreen(READERS.bible) && (
        <button
          type="button"
          data-testid="popup-open-bible"
          aria-label="Open in Bible"
          title={`Open ${label} in the Bible`}
          onClick={() => open('bible')}
        >
          Bible ↗
        </button>
      )}
      <button
        type="button"
        aria-label="Close the verse"
        {...{ [marks.tourClose]: '' }}
        className={styles.close}
        onClick={onClose}
      >
        ×
      </button>
    </div>
  );
}
