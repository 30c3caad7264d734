/*
 * Draws one section of a book as block views in a single container, and holds what the user opens
 * in it: the tag field, the note editor and the unfolded book notes. Blocks come from
 * useSectionBlocks and their marks from useSectionMarks. Values shared by the whole section travel
 * down through SectionContext, while those of one paragraph are passed as props after comparing
 * its index. Clicks, keys and hovers are caught on the container, which looks up from the event to
 * the marker, person or reference concerned.
 */
import { sectionText } from '@core/books/readerSections';
import { type CSSProperties, type KeyboardEvent, type MouseEvent, useMemo, useState } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { closestTo } from '@/scripture/links/linkElement';
import { scriptureLinkClickHandler } from '@/scripture/links/linkScriptureHtml';
import { useVersePopup } from '@/scripture/popup/useVersePopup';
import { isPhoneApp } from '@/store/platform';
import { BlockView } from './blocks';
import styles from './blocks.module.css';
import { markerAt, placePopup, toggleFootnote } from './footnotePopups';
import { type OpenControls, SectionContext, type SectionShared } from './sectionContext';
import { type SectionInputs, useSectionBlocks } from './useSectionBlocks';
import { useSectionMarks } from './useSectionMarks';

/** Shorter sections are laid out whole, so that every position in them is exact. */
const LONG_SECTION = 300;

export interface SectionParagraphsProps
  extends SectionInputs,
    Pick<SectionShared, 'fontSize' | 'showsNotes' | 'showsTags' | 'onOpenTag' | 'onReadParagraph'> {
  theme: SectionShared['theme'];
  /** Paragraph indexes in this section. */
  hitIndex?: number | null;
  /**
   * Like hitIndex, it is compared with block.index by identity, so null or undefined matches no
   * block.
   */
  flashIndex?: number | null;
  activePara?: number | null;
  onToggleFold(): void;
  onOpenPerson(id: string): void;
}

/** The text of the section that the reader shows. Its callbacks should keep their identity. */
export function SectionParagraphs(props: SectionParagraphsProps) {
  // The whole props object also goes to useSectionBlocks and stands for its SectionInputs.
  const { open, theme, fontSize, showsNotes, onOpenTag, onReadParagraph } = props;
  const { blocks, foldIndex } = useSectionBlocks(props);
  const marksOf = useSectionMarks(open);
  const [tagField, setTagField] = useState<OpenControls['tagField']>();
  const [editor, setEditor] = useState<OpenControls['editor']>();
  const [openBookNotes, setOpenBookNotes] = useState<readonly number[]>([]);
  const onActivate = useTextActions(props.onOpenPerson);
  // The phone app goes without the tag column, whatever the caller asks for.
  const showsTags = props.showsTags && !isPhoneApp();
  // Counts blocks, of which one may show two joined paragraphs. With 300 the section still counts
  // as short, with 301 as long.
  const isLong = blocks.length > LONG_SECTION;

  // A new object here would redraw each component that reads the context, hence the memo. The
  // state setters keep their identity in React and so are left out of the dependencies.
  const shared = useMemo<SectionShared>(
    () => ({
      ...{ open, theme, fontSize, showsTags, showsNotes, isLong },
      ...{ setTagField, setEditor, onOpenTag, onReadParagraph },
      offersSheet: canOpenScreen('STUDY SHEETS'),
      // Works from the previous list, so this function stays right although it is created once for
      // many renders. With 3 and 5 unfolded, 3 leaves 5 alone, and 7 gives 3, 5, 7.
      toggleBookNotes: (index) =>
        setOpenBookNotes((all) =>
          all.includes(index) ? all.filter((other) => other !== index) : [...all, index],
        ),
    }),
    [open, theme, fontSize, showsTags, showsNotes, isLong, onOpenTag, onReadParagraph],
  );

  // Stands below the hooks, since React needs them to run in the same order on every render.
  if (open.section.paragraphs.length === 0 && !sectionText(open.section)) {
    return <p className={styles.empty}>No text content found for this section.</p>;
  }

  // Paragraph indexes start again in each section. Without this test, an editor on paragraph 3 of
  // one section would also open on paragraph 3 of the next.
  const editorHere = editor?.sectionIdx === open.sectionIdx ? editor : null;
  const views = blocks.map((drawn) => {
    const { index } = drawn.block;
    return (
      <BlockView
        key={index}
        {...drawn}
        {...marksOf(drawn.block)}
        tagField={tagField?.paraIdx === index ? tagField : null}
        editor={editorHere?.paraIdx === index ? editorHere : null}
        isHit={props.hitIndex === index}
        isFlashed={props.flashIndex === index}
        isBeingRead={props.activePara === index}
        showsBookNotes={openBookNotes.includes(index)}
      />
    );
  });
  // Zero is a valid fold index, so the test is against undefined. With blocks 0, 1 and 4 and a
  // fold at 2, two blocks come before it and the button goes in at position 2, ahead of block 4.
  // If no block follows the fold, it ends up last.
  if (foldIndex !== undefined) {
    const before = blocks.filter(({ block }) => block.index < foldIndex).length;
    const toggle = <FoldToggle key="fold" isOpen={props.isFoldOpen} onClick={props.onToggleFold} />;
    views.splice(before, 0, toggle);
  }

  return (
    <SectionContext value={shared}>
      {/* biome-ignore lint/a11y: the links and markers inside take the focus; their events end here. */}
      <div
        key={open.sectionIdx}
        className={styles.section}
        style={{ '--size': `${fontSize}px` } as CSSProperties}
        data-long={isLong ? '' : undefined}
        onClick={onActivate}
        onKeyDown={onActivate}
        onMouseOver={placeHoveredPopup}
      >
        {views}
      </div>
    </SectionContext>
  );
}

function FoldToggle({ isOpen, onClick }: { isOpen?: boolean; onClick(): void }) {
  return (
    <button type="button" className={styles.foldToggle} data-testid="fold-toggle" onClick={onClick}>
      {isOpen ? 'Hide' : 'Show'} the scanned text of the title page
    </button>
  );
}

function placeHoveredPopup(event: MouseEvent): void {
  // Most hovers in the text are not over a marker, and then nothing happens.
  const marker = markerAt(event);
  if (marker) placePopup(marker);
}

/** One handler for the footnote markers, persons and references in all of the text. */
function useTextActions(onOpenPerson: (id: string) => void) {
  const popup = useVersePopup();
  return (event: MouseEvent | KeyboardEvent): void => {
    // Stays undefined for mouse events, which lets them through the filter on keys below.
    const key = 'key' in event ? event.key : undefined;
    // Escape ends here: it closes the footnote around the focus, and the next line then returns.
    if (key === 'Escape') closestTo(event, '.fn-open')?.classList.remove('fn-open');
    if (key !== undefined && key !== 'Enter' && key !== ' ') return;

    const marker = markerAt(event);
    const person = closestTo(event, '.qm-person')?.getAttribute('data-person');
    if (marker || person) {
      // Keeps the space bar from scrolling the page, and handlers further up from acting on the
      // same event.
      event.preventDefault();
      event.stopPropagation();
    }
    // A marker wins over a person around it. References answer to the mouse alone, because a
    // browser turns Enter on a link into a click.
    if (marker) toggleFootnote(marker);
    else if (person) onOpenPerson(person);
    else if (popup && !key) scriptureLinkClickHandler(popup.showPopup)(event);
  };
}
