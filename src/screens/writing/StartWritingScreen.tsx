/*
 * Puts together the writing screen around one session, which holds the open document, and one
 * editor built on it. The document bar, save menu and conflict dialog take the session as a prop,
 * while the toolbar, column, chart and side panel work under a context that carries the editor.
 * The root element ties the rest together: the session, the editor, the width check and the sheet
 * panel get its ref, and undo keys, menu undo and pastes are heard on it.
 */
import { marks } from '@contract/marks';
import {
  type CSSProperties,
  type KeyboardEvent,
  type MouseEvent,
  useEffect,
  useRef,
  useState,
} from 'react';
import { askToConfirm } from '@/kit/askToConfirm';
import { DeletedNotice } from '@/kit/DeletedNotice';
import { ModuleShell } from '@/kit/ModuleShell';
import { onDemand } from '@/kit/onDemand';
import { paneWidthClass, usePaneWidth } from '@/kit/paneWidth';
import { ScreenHead } from '@/kit/ScreenHead';
import type { ScreenProps } from '@/kit/screenProps';
import { moveOfKeys, OWN_UNDO } from '@/kit/textUndo';
import { HowToGuide, HowToLink } from '@/kit/tours/HowToGuide';
import { useTabTitle } from '@/kit/useTabTitle';
import { exampleWritingDocument } from '@/shared/documents/exampleDocuments';
import { openExampleSheet } from '@/shared/documents/exampleSheet';
import type { InkStroke } from '@/shared/documents/writing/document';
import { headingSizes } from '@/shared/documents/writing/document';
import { isEmptyWritingDoc } from '@/shared/documents/writing/entries';
import { openSourceLink } from '@/shared/documents/writing/sourceLinks';
import { SheetInsertPanel } from '@/shared/sheets/SheetInsertPanel';
import { isPhoneApp } from '@/store/platform';
import { useSelected } from '@/utils/observable';
import { BlockStyleCard } from './chart/BlockStyleCard';
import { ChartSheet } from './chart/ChartSheet';
import { DocumentColumn } from './column/DocumentColumn';
import { SidePanel } from './column/SidePanel';
import { ConflictDialog } from './documents/ConflictDialog';
import { DocumentsBar } from './documents/DocumentsBar';
import { SaveAsMenu } from './documents/SaveAsMenu';
import { useWritingSession } from './documents/useWritingSession';
import { createEditor } from './editor/createEditor';
import { EditorContext, useDoc, useEditor } from './editor/EditorContext';
import { insertSheetItem } from './editor/insertSheetItem';
import { InkOverlay } from './ink/InkOverlay';
import { readPaste } from './paste/pastedParts';
import styles from './StartWritingScreen.module.css';
import { WritingToolbar } from './toolbar/WritingToolbar';
import { DisplayView, isDisplayed } from './views/DisplayView';

const SermonDrawer = onDemand(() => import('./sermonDrawer/SermonDrawer'));

/**
 * Shared by all documents without strokes: a new [] in the selector would be a different value at
 * each call, though nothing had changed.
 */
const NO_STROKES: InkStroke[] = [];

export default function StartWritingScreen(props: ScreenProps<'START_WRITING'>) {
  const { navigationData, inSplitScreen, panelTabId } = props;
  const root = useRef<HTMLDivElement>(null);
  const session = useWritingSession(root, navigationData);
  // The function form builds the editor on the first render and keeps it. It gets the session and
  // ref of that render, so a later session object would not reach it.
  const [editor] = useState(() => createEditor(session, root));
  const [showsSheets, setShowsSheets] = useState(false);
  const [showsSermon, setShowsSermon] = useState(false);
  const [showsGuide, setShowsGuide] = useState(false);
  // Single values are selected here, not the document, which changes with each letter and would
  // draw the whole screen again.
  const openId = useSelected(session.state, ({ open }) => open.id);
  const font = useSelected(session.state, ({ open }) => open.doc.font);
  const size = useSelected(session.state, ({ open }) => open.doc.size);
  // CSSProperties knows no custom properties, so the added Record type admits the names with two
  // dashes. A size of 18 becomes '18px', and the heading size is derived from the same number, so
  // both change together.
  const looks: CSSProperties & Record<`--${string}`, string> = {
    '--document-font': font,
    '--document-size': `${size}px`,
    '--heading-size': `${headingSizes({ size }).heading}px`,
  };
  const view = useSelected(editor.display, (display) => display.view);
  const isDeleted = useSelected(session.state, ({ open }) => open.base.isDeleted);
  const showsChart = view === 'chart' && !isPhoneApp();
  // Elsewhere the open card would cover the sheet.
  const isWide = paneWidthClass(usePaneWidth(root)) === 'wide';

  // Undo chosen from a browser menu presses no key, but comes as a native beforeinput event, which
  // React's onBeforeInput does not pass on with this inputType.
  useEffect(() => {
    const screen = root.current;
    const undoFromMenu = (event: InputEvent) => {
      // Typing, such as 'insertText', finds no entry and goes on as usual. The methods are called
      // without their editor here, so they must not depend on `this`.
      const move = { historyUndo: editor.undo, historyRedo: editor.redo }[event.inputType];
      // A falsy result leaves the event to the browser.
      if (move?.()) event.preventDefault();
    };
    screen?.addEventListener('beforeinput', undoFromMenu);
    return () => screen?.removeEventListener('beforeinput', undoFromMenu);
  }, [editor]);

  // React takes what followSelection returns as the cleanup. It runs on mounting only, which is
  // enough because the editor stays the same.
  useEffect(editor.formatting.followSelection, []);

  // React hands events up the component tree, so a key pressed in a dialog opened from within the
  // screen arrives here although its element lies outside the root. The contains test leaves that
  // key to the dialog's field.
  function undoByKeys(event: KeyboardEvent<HTMLElement>): void {
    const move = moveOfKeys(event);
    // The dialogs' own fields are drawn elsewhere in the page.
    if (!move || !event.currentTarget.contains(event.target as Node)) return;
    if (editor[move]()) event.preventDefault();
  }

  /** A deleted block takes the focus with it, and then nothing would hear the keys for undo. */
  function keepFocus(): void {
    // The delay lets the click's own changes reach the page first, as only then has a removed
    // block lost the focus.
    setTimeout(() => {
      const { activeElement: focused } = document;
      // When the focused element is removed, the focus falls to the body, which contains the root,
      // so the root takes it. A field inside the root or in a dialog does not contain the root and
      // keeps its focus.
      const isAround = focused !== root.current && focused?.contains(root.current);
      if (isAround) root.current?.focus({ preventScroll: true });
    });
  }

  async function openExample(): Promise<void> {
    const question =
      'Replace this document with the example? Save it first if you want to keep it.';
    // Read at the moment of the click, since the screen itself does not follow the document's
    // content.
    const isEmpty = isEmptyWritingDoc(session.state.get().open.doc);
    if (!isEmpty && !(await askToConfirm('Open an example', question))) return;
    // The document is replaced last, so it stays as it is when openExampleSheet gives a falsy
    // result.
    if (await openExampleSheet()) session.openExample(await exampleWritingDocument());
  }

  function followSource(event: MouseEvent): void {
    if (openSourceLink(event.target)) event.preventDefault();
  }

  // The scroller's key ends in 'false' for each view that isDisplayed rejects, so a change between
  // two of those keeps the element and its scroll position. The drawer, dialogs and sheet panel
  // stand beside the root, not in it, and their events do not reach its handlers.
  return (
    <EditorContext value={editor}>
      <ModuleShell moduleName="START_WRITING" contentSx={{ p: 0, height: '100%' }}>
        {/* biome-ignore lint/a11y/noStaticElementInteractions: it hears the keys of all that is in it. */}
        <div
          ref={root}
          className={styles.screen}
          style={looks}
          tabIndex={-1}
          onClick={keepFocus}
          onKeyDown={undoByKeys}
          onPaste={({ target, currentTarget, clipboardData }) => {
            // Only a paste aimed at the root itself, as after keepFocus has moved the focus there,
            // adds below. A paste within a block is left to that block.
            if (target === currentTarget) editor.pasteBelow(readPaste(clipboardData));
          }}
          {...{ [marks.noAutolink]: '', [marks.headerFixed]: '', [OWN_UNDO]: '' }}
        >
          <TabTitle tabId={panelTabId} />
          <ScreenHead title="Start Writing" tour="START_WRITING">
            <DocumentsBar session={session} />
            <SaveAsMenu session={session} />
            <HowToLink onClick={() => setShowsGuide(true)} />
          </ScreenHead>
          <WritingToolbar
            onOpenSermon={() => setShowsSermon(true)}
            onToggleSheets={() => setShowsSheets(!showsSheets)}
          />
          {isDeleted && <DeletedNotice if="save or write on" />}
          <div className={styles.body}>
            {showsChart && <ChartSheet />}
            <div
              // Another document, and another way to show it, begins at its top.
              key={`${openId} ${isDisplayed(view) && view}`}
              ref={editor.attachScroller}
              className={styles.scroller}
              hidden={showsChart}
              onClickCapture={followSource}
            >
              <div className={styles.column}>
                {showsChart && <HiddenInk />}
                {isDisplayed(view) ? (
                  <DisplayView view={view} />
                ) : (
                  <DocumentColumn onOpenExample={openExample} />
                )}
              </div>
            </div>
            {!inSplitScreen && <SidePanel />}
            {view === 'chart' && <BlockStyleCard isOpen={isWide && !inSplitScreen} />}
          </div>
        </div>
      </ModuleShell>
      {showsSermon && <SermonDrawer onClose={() => setShowsSermon(false)} />}
      <ConflictDialog session={session} />
      <HowToGuide
        guide="writing"
        open={showsGuide}
        onClose={() => setShowsGuide(false)}
        onExample={openExample}
      />
      <SheetInsertPanel
        open={showsSheets}
        onClose={() => setShowsSheets(false)}
        scope={root}
        hint="Adds a block after the one you are writing in."
        onInsert={(item, sheet) => insertSheetItem(editor, item, sheet)}
      />
    </EditorContext>
  );
}

/** By itself, or each letter of the title would draw the screen. */
function TabTitle({ tabId }: { tabId: string }) {
  // Trimming inside the selector means a space typed at the end gives the same title. A blank
  // title becomes undefined rather than ''.
  useTabTitle(tabId, useDoc(({ title }) => title.trim()) || undefined);
  return null;
}

/** Ink over the text is not offered yet: the chart hides the column that it is drawn in. */
function HiddenInk() {
  const { session } = useEditor();
  // The overlay hands back the full list of strokes, which replaces the old one while the spread
  // keeps the document's other fields.
  const strokes = useDoc((doc) => doc.strokes ?? NO_STROKES);
  return (
    <InkOverlay
      strokes={strokes}
      onChange={(changed) => session.edit((doc) => ({ ...doc, strokes: changed }))}
    />
  );
}
