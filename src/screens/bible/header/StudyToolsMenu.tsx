/*
 * Gathers the study tools of the reader: panels, layers over the text, and the way it is
 * displayed. The sections read the reader's state for themselves and change it through its
 * actions, so they share no state here. Rows that leave the menu, ask a question or choose a view
 * are given close; switching a layer or the text size leaves the menu open, so several can be set
 * in one visit.
 */
import { COLORS } from '@contract/colors';
import { emit } from '@contract/events';
import type { ReaderKey } from '@contract/navigation';
import { findBook } from '@core/bible/books';
import Divider from '@mui/material/Divider';
import MenuItem from '@mui/material/MenuItem';
import type { KeyboardEvent, ReactNode } from 'react';
import { versionContent } from '@/data/installed';
import { askToConfirm } from '@/kit/askToConfirm';
import { useContentStatus } from '@/kit/ContentGate';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { withUndo } from '@/kit/withUndo';
import { CROSS_REFS } from '@/scripture/crossRefs';
import { refHeading } from '@/scripture/verseRef';
import { DEBATE_VERSES } from '@/shared/debates/ofVerse/debateVerseIndex';
import type { Content } from '@/store/contentStatus';
import { removeHighlights } from '@/store/highlights';
import { isPhoneApp } from '@/store/platform';
import { clearWordMarks } from '@/store/wordMarks';
import { MANUSCRIPTS } from '../manuscripts/ManuscriptsProvider';
import { TEXT_SIZES } from '../model/settings';
import { LAYER_NAMES, type Layer } from '../model/useLayers';
import { useSecondVersion } from '../model/useSecondVersion';
import { OT_IN_NT } from '../parallels/ParallelsProvider';
import { showsTwoTexts, useReader, type View } from '../reader';
import { HistoryRows } from '../search/HistoryRows';
import { firstPassage } from '../search/passages';
import type { MenuControls } from './Menus';
import styles from './Menus.module.css';
import { Caption, CheckRow, Heading, RadioRow, Row } from './menuRows';

/**
 * By testament, the screens that can open beside the text, in the order of their rows. Each key is
 * handed to openScreen as it stands.
 */
const INTERLINEARS = {
  NT: [
    ['SIDE BY SIDE', 'English and Greek, side by side'],
    ['ORIGINAL LANGUAGES', 'Greek NT'],
    ['LATIN NT', 'Latin NT'],
    ['GERMAN NT', 'German NT'],
  ],
  OT: [
    ['SIDE BY SIDE', 'English and Hebrew, side by side'],
    ['HEBREW OT', 'Hebrew OT'],
  ],
} as const;

const VIEWS: [View, string][] = [
  ['single', 'Single Page'],
  ['twopage', 'Two Pages'],
  ['parallel', 'Side-by-Side'],
];

/**
 * On the phone app the differences layer and the choice of view are left out, while the text size
 * stays.
 */
export function StudyToolsMenu({ close }: MenuControls) {
  const reader = useReader();
  return (
    <>
      {showsTwoTexts(reader) && (
        <Caption>Beside another text, only the text basis and the differences show.</Caption>
      )}
      <Heading>PANELS</Heading>
      <Interlinears close={close} />
      <LayerRow layer="xrefs" testId="bible-xrefs" needs={CROSS_REFS} />
      {canOpenScreen('NOTES') && <NotesRow />}
      <LayerRow layer="margins" testId="bible-margins-layer" />
      <LayerRow layer="points" />
      <HistoryRows close={close} />
      <Divider component="li" />
      <Heading>LAYERS</Heading>
      <LayerRow layer="ceni" />
      <DebatesRow />
      <LayerRow layer="otInNt" needs={OT_IN_NT} />
      <LayerRow layer="highlights" testId="bible-highlights-layer" />
      <LayerRow layer="marks" testId="bible-marks-layer" />
      <LayerRow layer="manuscripts" needs={MANUSCRIPTS} />
      <LayerRow layer="basis" />
      {!isPhoneApp() && <LayerRow layer="differences" />}
      <ClearingRows close={close} />
      <Divider component="li" />
      <Heading>DISPLAY</Heading>
      {!isPhoneApp() && <ViewRows close={close} />}
      <TextSizeRow />
    </>
  );
}

type Closing = Pick<MenuControls, 'close'>;

function Interlinears({ close }: Closing) {
  const { search, ...reader } = useReader();
  // With a search panel open, the first passage of its query counts instead of the chapter behind
  // it. A query without a passage falls back to the reader's own place.
  const reference = firstPassage(search.panel?.query) ?? reader.reference;
  // A book that is not found is treated as one of the Old Testament. Screens that cannot be opened
  // here drop out, so a book of the New Testament has four rows at most and one of the Old has
  // two.
  const readers = INTERLINEARS[findBook(reference.book)?.testament ?? 'OT'].filter(([key]) =>
    canOpenScreen(key),
  );
  // Without this the caption would stand over an empty list.
  if (readers.length === 0) return null;

  function openReader(key: ReaderKey): void {
    close();
    const verse = reference.verse ?? 1;
    // Without a verse the passage opens at verse 1. The time stamp makes each request differ from
    // the last, even when the same passage is asked for twice.
    openScreen(key, { ...reference, verse, _ts: Date.now() }, 'beside');
  }

  return (
    <>
      <Caption>Interlinears</Caption>
      {readers.map(([key, text]) => (
        <Row
          key={key}
          data-testid={key === 'SIDE BY SIDE' ? 'open-side-by-side' : undefined}
          onClick={() => openReader(key)}
        >
          {text}
        </Row>
      ))}
    </>
  );
}

interface LayerRowProps {
  layer: Layer;
  testId?: string;
  needs?: Content;
  children?: ReactNode;
}

/**
 * One layer as a row with a check mark. Content that is missing only keeps a layer from being
 * switched on: while the layer is on no reason is looked up, so it can always be switched off
 * again.
 */
function LayerRow({ layer, testId, needs, children }: LayerRowProps) {
  const whyMissing = useContentStatus();
  const { layers, actions } = useReader();
  return (
    <CheckRow
      checked={layers[layer]}
      disabledReason={needs && !layers[layer] ? whyMissing(needs) : undefined}
      data-testid={testId}
      onClick={() => actions.setLayer(layer, !layers[layer])}
    >
      {LAYER_NAMES[layer]}
      {children}
    </CheckRow>
  );
}

/** Their list is drawn only where there is one. */
function NotesRow() {
  const { layers, actions, verseNotes, reference } = useReader();

  // Here layers.notes is still the value from before the click. The message therefore comes only
  // when the layer has just been switched on and no note cites the chapter; otherwise the click
  // would seem to do nothing.
  function toggle(): void {
    actions.setLayer('notes', !layers.notes);
    if (layers.notes || verseNotes.citations.length > 0) return;
    // The verse is blanked because the message speaks of the whole chapter.
    const chapter = refHeading({ ...reference, verse: null });
    const message = `No note cites ${chapter} yet. “Margins” has room to write one beside a verse.`;
    emit('qm-link-toast', { message });
  }

  return (
    <CheckRow checked={layers.notes} data-testid="bible-notes-layer" onClick={toggle}>
      {LAYER_NAMES.notes}
    </CheckRow>
  );
}

/** Marked with a dot where the chapter has debates that are not on view. */
function DebatesRow() {
  const { layers, debates } = useReader();
  // The dot goes away once the layer is on, since the debates are then on view.
  const isWaiting = !layers.debates && Object.keys(debates.ofChapter).length > 0;
  return (
    <LayerRow layer="debates" needs={DEBATE_VERSES}>
      {isWaiting && <span className={styles.dot} title="Debates cite this chapter" />}
    </LayerRow>
  );
}

const WARNING = { color: COLORS.red };

function ClearingRows({ close }: Closing) {
  const { reference, scope, highlights, wordMarks, search } = useReader();
  // An open search panel disables both rows, even where the chapter has something to clear.
  const isHidden = Boolean(search.panel);

  // The menu closes first, then the answer is awaited; a refusal changes nothing. The scope is the
  // one from the moment of the click, so the clearing still concerns the chapter that was asked
  // about if the reader has moved on meanwhile.
  async function clearMarks(): Promise<void> {
    close();
    const question = 'Clear all annotations on this chapter?';
    if (await askToConfirm('Clear annotations', question))
      withUndo('Annotations cleared', () => clearWordMarks(scope));
  }

  async function clearHighlights(): Promise<void> {
    close();
    // The ids are taken before the question is put. The number in the question and the highlights
    // removed are thus the same set, and one added while the question is open is not among them.
    const ids = highlights.map(({ id }) => id);
    const count = `${ids.length} ${ids.length === 1 ? 'highlight' : 'highlights'}`;
    const question = `Remove all ${count} in ${refHeading({ ...reference, verse: null })}?`;
    if (await askToConfirm('Clear highlights', question))
      withUndo('Highlights cleared', () => removeHighlights(scope, ids));
  }

  return (
    <>
      <Row style={WARNING} disabled={isHidden || wordMarks.length === 0} onClick={clearMarks}>
        Clear annotations (this chapter)
      </Row>
      <Row style={WARNING} disabled={isHidden || highlights.length === 0} onClick={clearHighlights}>
        Clear highlights (this chapter)
      </Row>
    </>
  );
}

function ViewRows({ close }: Closing) {
  const { view: current, actions } = useReader();
  const whyMissing = useContentStatus();
  // The reason stands only beneath the side-by-side view, as the other two need no second version.
  // It adds to the general sentence whatever is reported about the content of the ASV.
  const onlyOneVersion = useSecondVersion()
    ? undefined
    : `Needs a second version. ${whyMissing(versionContent('ASV'))}`;

  function choose(view: View): void {
    actions.setView(view);
    close();
  }

  return (
    <>
      <Caption>View</Caption>
      {VIEWS.map(([view, text]) => (
        <RadioRow
          key={view}
          checked={view === current}
          disabledReason={view === 'parallel' ? onlyOneVersion : undefined}
          data-testid={`bible-view-${view}`}
          onClick={() => choose(view)}
        >
          {text}
        </RadioRow>
      ))}
    </>
  );
}

function TextSizeRow() {
  const { textSize, actions } = useReader();
  // Both limits may be reached but not passed: if the maximum were 24, then 23 could still grow to
  // 24, and 24 could not grow.
  const canStep = (by: number) =>
    textSize + by >= TEXT_SIZES.min && textSize + by <= TEXT_SIZES.max;
  // The buttons are marked with aria-disabled only, so they still receive clicks at the limit. The
  // test here is what stops the size from leaving its range, for clicks and arrow keys alike.
  const step = (by: number) => canStep(by) && actions.setTextSize(textSize + by);

  /** A menu gives the keyboard only its rows, so the row takes the arrows for its two buttons. */
  function onKeyDown({ key }: KeyboardEvent): void {
    // Left and right only; up and down are not touched and go on moving between the rows of the
    // menu.
    if (key === 'ArrowLeft') step(-1);
    if (key === 'ArrowRight') step(1);
  }

  // The row itself has no click handler, so a click beside the buttons neither changes the size
  // nor closes the menu.
  return (
    <MenuItem data-testid="bible-text-size" disableRipple onKeyDown={onKeyDown}>
      <span className={styles.icon} />
      <span className={styles.size}>Text size (Aa)</span>
      <button
        type="button"
        className={styles.step}
        title="Smaller text"
        aria-disabled={!canStep(-1)}
        onClick={() => step(-1)}
      >
        <span aria-hidden="true">A−</span>
      </button>
      <output>{textSize}px</output>
      <button
        type="button"
        className={styles.step}
        title="Larger text"
        aria-disabled={!canStep(1)}
        onClick={() => step(1)}
      >
        <span aria-hidden="true">A+</span>
      </button>
    </MenuItem>
  );
}
