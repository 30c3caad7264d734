/*
 * Draws the section that the reader context holds, so it takes no props. A long section is drawn
 * in two passes: its first paragraphs at once, then the whole at a lower priority. The paragraphs
 * become blocks, the blocks are put in groups, and each group gets a guessed height for the time
 * before it is laid out. The open tag field, editor and book notes are state of this component,
 * handed to the paragraph concerned, while SectionContext carries what they share.
 */
import { sectionText } from '@core/books/readerSections';
import { type KeyboardEvent, type MouseEvent, useDeferredValue, useMemo, useState } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { closestTo } from '@/scripture/links/linkElement';
import { scriptureLinkClickHandler } from '@/scripture/links/linkScriptureHtml';
import { useVersePopup } from '@/scripture/popup/useVersePopup';
import { isPhoneApp } from '@/store/platform';
import { useStored } from '@/store/storedValue';
import { useReader } from '../context';
import { tagGutterShown } from '../model/settings';
import { groupBlocks } from './blockGroups';
import type { DrawnBlock } from './blockHtml';
import { BlockView } from './blocks';
import styles from './blocks.module.css';
import { markerAt, placePopup, toggleFootnote } from './footnotePopups';
import { SearchMarks } from './SearchMarks';
import { type OpenControls, SectionContext, type SectionShared } from './sectionContext';
import { useSectionBlocks } from './useSectionBlocks';
import { useSectionMarks } from './useSectionMarks';

/** Shorter sections are laid out whole, so that every position in them is exact. */
const LONG_SECTION = 300;
/**
 * How many paragraphs the first pass draws. A section of 400 shows paragraphs 0 to 49 first, then
 * all 400.
 */
const FIRST_PARAGRAPHS = 50;

export function SectionText() {
  const reader = useReader();
  const { book, section, sectionIdx, flash, isFoldOpen } = reader;
  const { areNotesOn: showsNotes, openTagOutline: onOpenTag } = reader;
  // Keeps one identity until the book or section changes. The shared context value depends on it,
  // so a fresh object on each render would redraw the context's readers.
  const open = useMemo(() => ({ book, section, sectionIdx }), [book, section, sectionIdx]);
  // Measured on the reader's full list and not on the slice below, so it does not flip between the
  // two passes.
  const isLong = reader.paragraphs.length > LONG_SECTION;
  // On turning to a long section its beginning shows at once, and the rest is drawn behind it.
  const isDrawing = useDeferredValue(sectionIdx) !== sectionIdx && isLong;
  // Outside the first pass this is the reader's own array, so nothing that depends on it is
  // redone.
  const paragraphs = useMemo(
    () => (isDrawing ? reader.paragraphs.slice(0, FIRST_PARAGRAPHS) : reader.paragraphs),
    [reader.paragraphs, isDrawing],
  );
  // The paragraphs come after the spread, so that they replace the reader's full list during the
  // first pass.
  const { blocks, foldIndex } = useSectionBlocks({ ...reader, paragraphs });
  const groups = useMemo(() => groupBlocks(blocks), [blocks]);
  const marksOf = useSectionMarks(open);
  const [tagField, setTagField] = useState<OpenControls['tagField']>();
  const [editor, setEditor] = useState<OpenControls['editor']>();
  // It stores the text as it goes, and would take the focus if it came back.
  if (editor && (editor.sectionIdx !== sectionIdx || !showsNotes)) setEditor(null);
  // Paragraph indexes whose book notes are unfolded.
  const [openBookNotes, setOpenBookNotes] = useState<readonly number[]>([]);
  const onActivate = useTextActions(reader.openPerson);
  const showsTags = useStored(tagGutterShown) && !isPhoneApp();

  const shared = useMemo<SectionShared>(
    () => ({
      open,
      showsTags,
      showsNotes,
      setTagField,
      setEditor,
      onOpenTag,
      offersSheet: canOpenScreen('STUDY SHEETS'),
      // Adds the index, or takes it out if it is there. The updater form sees the latest list even
      // though this function is memoized.
      toggleBookNotes: (index) =>
        setOpenBookNotes((all) =>
          all.includes(index) ? all.filter((other) => other !== index) : [...all, index],
        ),
    }),
    [open, showsTags, showsNotes, onOpenTag],
  );

  // An early return has to follow the last hook, or the order of hooks would change between
  // sections.
  if (section.paragraphs.length === 0 && !sectionText(section)) {
    return <p className={styles.empty}>No text content found for this section.</p>;
  }

  // A search hit is known by its element id, such as qm-para-2-14 for paragraph 14 of section 2; a
  // flash is a pair of section and paragraph.
  const viewOf = (drawn: DrawnBlock) => {
    const { index } = drawn.block;
    return (
      <BlockView
        key={index}
        {...drawn}
        {...marksOf(drawn.block)}
        tagField={tagField?.paraIdx === index ? tagField : null}
        editor={editor?.paraIdx === index ? editor : null}
        isHit={reader.currentHitId === `qm-para-${sectionIdx}-${index}`}
        isFlashed={flash?.[0] === sectionIdx && flash[1] === index}
        showsBookNotes={openBookNotes.includes(index)}
      />
    );
  };
  // Without a fold this is false, which React draws as nothing.
  const foldToggle = foldIndex !== undefined && (
    <FoldToggle key="fold" isOpen={isFoldOpen} onClick={() => reader.setFoldOpen(!isFoldOpen)} />
  );
  // The first block at or past the fold: for blocks 0, 1 and 4 and a fold at 2, block 4. Infinity
  // makes the search fail when there is no fold. The button is drawn inside that block's group,
  // just ahead of it, or after the groups if no block follows.
  const afterToggle = blocks.find(({ block }) => block.index >= (foldIndex ?? Infinity));

  // Inside the loop, blocks means those of one group, while SearchMarks gets the full list. Groups
  // hold the same block objects, so afterToggle can be found by identity.
  return (
    <SectionContext value={shared}>
      {/* biome-ignore lint/a11y: the links and markers inside take the focus; their events end here. */}
      <div
        key={sectionIdx}
        className={styles.section}
        data-long={isLong ? '' : undefined}
        data-drawing={isDrawing ? '' : undefined}
        onClick={onActivate}
        onKeyDown={onActivate}
        onMouseOver={placeHoveredPopup}
      >
        {groups.map(({ number, blocks, guessedLines }) => (
          <div
            key={number}
            className={styles.group}
            style={{ containIntrinsicBlockSize: `auto ${guessedLines}lh` }}
            data-block-group=""
          >
            {blocks.flatMap((it) => (it === afterToggle ? [foldToggle, viewOf(it)] : viewOf(it)))}
          </div>
        ))}
        {!afterToggle && foldToggle}
      </div>
      <SearchMarks blocks={blocks} />
    </SectionContext>
  );
}

/**
 * An undefined isOpen reads as closed.
 */
function FoldToggle({ isOpen, onClick }: { isOpen?: boolean; onClick(): void }) {
  return (
    <button type="button" className={styles.foldToggle} data-testid="fold-toggle" onClick={onClick}>
      {isOpen ? 'Hide' : 'Show'} the scanned text of the title page
    </button>
  );
}

function placeHoveredPopup(event: MouseEvent): void {
  // Mouseover bubbles, so one listener on the container serves the markers inside it.
  const marker = markerAt(event);
  if (marker) placePopup(marker);
}

/** One handler for the footnote markers, persons and references in all of the text. */
function useTextActions(onOpenPerson: (id: string) => void) {
  const popup = useVersePopup();
  return (event: MouseEvent | KeyboardEvent): void => {
    // Tells the two kinds of event apart: mouse events have no key.
    const key = 'key' in event ? event.key : undefined;
    if (key === 'Escape') closestTo(event, '.fn-open')?.classList.remove('fn-open');
    // Other keys, Escape included, go on untouched to whoever else listens.
    if (key !== undefined && key !== 'Enter' && key !== ' ') return;

    const marker = markerAt(event);
    const person = closestTo(event, '.qm-person')?.getAttribute('data-person');
    // Done for markers and persons alone; events on a reference are left to its own handler.
    if (marker || person) {
      event.preventDefault();
      event.stopPropagation();
    }
    // At most one of the three acts. Without a verse popup, a click on a reference is left to the
    // browser.
    if (marker) toggleFootnote(marker);
    else if (person) onOpenPerson(person);
    else if (popup && !key) scriptureLinkClickHandler(popup.showPopup)(event);
  };
}
