/*
 * Draws the column in which a document is written: a hint while it is empty, a banner for repeated
 * text, notes to the writer, the title and the rows of blocks. Each part picks just the piece of
 * the document it needs, and changes go back through the session or the editor. The list itself
 * works with ids only; a row gets its id and finds its own block. Long lists are drawn in steps,
 * and their rows are grouped so that the browser can skip what is out of sight.
 */
import { Alert, Button } from '@mui/material';
import { startTransition, useEffect, useState } from 'react';
import { WRITING_BLOCK_KINDS, WRITING_VIEWS } from '@/shared/documents/writing/choices';
import { headingSizes, type WritingBlock } from '@/shared/documents/writing/document';
import { isEmptyWritingDoc } from '@/shared/documents/writing/entries';
import { hasRepeatedText, removeRepeatedText } from '@/shared/documents/writing/repeatedText';
import { useSelected } from '@/utils/observable';
import { BlockRow, type RowQuestion } from '../editor/BlockRow';
import { claimsOf, isUnsupported, kindToAdd, shownBlocks } from '../editor/blocks';
import { useDoc, useDocAfterPause, useEditor } from '../editor/EditorContext';
import { RowMenus } from '../editor/RowMenus';
import { readPaste } from '../paste/pastedParts';
import styles from './DocumentColumn.module.css';

/**
 * The search for repeated text goes through the document, so it waits until the typing rests.
 */
const PAUSE_MS = 600;
/** More than fit into the window. */
const FIRST_ROWS = 30;
/** Of a row that was never laid out, in pixels. */
const GUESSED_HEIGHT = 104;

/** The document as it is written: its title and its blocks. */
export function DocumentColumn({ onOpenExample }: { onOpenExample(): void }) {
  const editor = useEditor();
  const view = useSelected(editor.display, (display) => display.view);
  const isEmpty = useDoc(isEmptyWritingDoc);
  return (
    <>
      {view === 'manuscript' && isEmpty && (
        <section className={styles.empty} data-testid="writing-empty">
          <p>Start Writing is for drafting an article, a lesson or a sermon manuscript.</p>
          <p>
            Each paragraph is a block. Mark a point as a Claim and the passages behind it as
            Evidence.
          </p>
          <p>
            Gather sources on a study sheet first, then bring them in with “Insert from a study
            sheet”.
          </p>
          <Button size="small" variant="outlined" onClick={onOpenExample}>
            Open an example
          </Button>
        </section>
      )}
      <RepeatedText />
      <WriterNotes />
      <Title />
      <Blocks />
    </>
  );
}

/**
 * The banner may lag behind the text by the pause. The removal is handed over as a function, so it
 * does not work on the delayed document seen here.
 */
function RepeatedText() {
  const { session } = useEditor();
  const doc = useDocAfterPause(PAUSE_MS);
  if (!hasRepeatedText(doc)) return null;
  return (
    <Alert
      severity="info"
      data-testid="sw-dup-banner"
      action={
        <Button
          size="small"
          data-testid="sw-remove-dup"
          onClick={() => session.edit(removeRepeatedText)}
        >
          Remove duplicate
        </Button>
      }
    >
      This document holds the same text twice.
    </Alert>
  );
}

/**
 * Dismissing stores the document without its writerNotes field, and with that gone the section is
 * no longer drawn.
 */
function WriterNotes() {
  const { session } = useEditor();
  const notes = useDoc(({ writerNotes }) => writerNotes);
  if (!notes) return null;
  return (
    <section className={styles.writerNotes} data-testid="sw-writer-notes">
      <Button
        size="small"
        data-testid="sw-writer-notes-dismiss"
        onClick={() => session.edit(({ writerNotes, ...doc }) => doc)}
      >
        Dismiss
      </Button>
      <h3>Note to the writer</h3>
      {notes.map(({ text }) => (
        <p key={text}>• {text}</p>
      ))}
    </section>
  );
}

/**
 * One line of text in a textarea, so line breaks have to be kept out: Enter moves on to the text,
 * and pasted breaks become spaces.
 */
function Title() {
  const { session, pasteAtTop, goToText } = useEditor();
  const title = useDoc((doc) => doc.title);
  const fontSize = useDoc((doc) => headingSizes(doc).title);
  return (
    <textarea
      rows={1}
      className={styles.title}
      style={{ fontSize }}
      aria-label="Title"
      placeholder="Untitled document"
      data-testid="doc-title"
      value={title}
      onKeyDown={(event) => {
        const { key, shiftKey, currentTarget, nativeEvent } = event;
        // The down arrow leaves the title only from its very end; with Shift it extends the
        // selection and stays here.
        const isAtEnd = currentTarget.selectionStart === title.length;
        const leads = key === 'Enter' || (key === 'ArrowDown' && !shiftKey && isAtEnd);
        // While an input method is composing, Enter confirms the characters and must not leave the
        // title.
        if (!leads || nativeEvent.isComposing) return;
        event.preventDefault();
        goToText();
      }}
      onPaste={(event) => {
        const pasted = readPaste(event.clipboardData);
        // A paste of fewer than two parts is left to the browser and arrives through onChange. A
        // longer one goes into the document instead, and without preventDefault its text would
        // also land in the title.
        if (pasted.parts.length < 2) return;
        event.preventDefault();
        pasteAtTop(pasted);
      }}
      onChange={({ target }) => {
        // A break and the blanks around it become one space: "Grace ", two breaks and " Faith"
        // give "Grace Faith".
        const line = target.value.replace(/\s*[\r\n]+\s*/g, ' ');
        session.edit((doc) => ({ ...doc, title: line }), 'title');
      }}
    />
  );
}

/** A letter typed in a block leaves the list alone. */
function Blocks() {
  const editor = useEditor();
  const display = useSelected(editor.display, (it) => it);
  const [question, setQuestion] = useState<RowQuestion | null>(null);
  const count = useDoc((doc) => doc.blocks.length);
  // The ids are joined by spaces and split again below, so an id may not contain a space.
  const shownIds = useDoc(({ blocks }) => idsOf(shownBlocks(blocks, display)));
  // With no block shown the joined text is empty, and splitting that would give one empty id
  // instead of none.
  const ids = shownIds ? shownIds.split(' ') : [];
  const groups = groupRows(ids);
  // Looks at the claims of the whole document, whether or not the view shows them.
  const unsupported = useDoc((doc) =>
    idsOf(claimsOf(doc.blocks).filter((claim) => isUnsupported(doc, claim))),
  ).split(' ');
  // How many rows, counted from the top of the list, are drawn in full; the others follow in later
  // passes.
  const [wholeRows, setWholeRows] = useState(FIRST_ROWS);
  const { label, kinds } = WRITING_VIEWS[display.view];
  const names = kinds?.join(', ');
  const addedKind = kindToAdd(display);

  // The text is there at once; what stands around it follows while the page has nothing else to do.
  useEffect(() => {
    // Doubles until all rows are covered: 100 rows take 30, 60, then 120. As a transition it gives
    // way to typing. It runs again if the list outgrows the number, which never shrinks.
    if (wholeRows < ids.length) startTransition(() => setWholeRows(wholeRows * 2));
  }, [wholeRows, ids.length]);

  // A group reserves 104 pixels for each row, so ten rows count as 1040 until the browser has laid
  // them out; "auto" then makes it remember the real size. A row's place in the whole list is
  // start plus its place in the group, and that is what wholeRows is compared with. The button
  // adds after the last block shown, or passes null when the view shows none.
  return (
    <>
      {ids.length < count && (
        <p className={styles.note}>
          {`${label} shows ${ids.length} of ${count} blocks`}
          {names && ` — ${names} only`}
        </p>
      )}
      {ids.length === 0 && (
        <p className={styles.note}>
          {'Nothing in this view yet. '}
          {names
            ? `It shows ${names} blocks — set a block to one of those with the icon on its left.`
            : 'Add a block below.'}
        </p>
      )}
      {groups.map(({ start, ids }) => (
        <div
          key={ids[0]}
          className={styles.group}
          style={{ containIntrinsicBlockSize: `auto ${ids.length * GUESSED_HEIGHT}px` }}
          data-block-group=""
        >
          {ids.map((id, at) => (
            <BlockRow
              key={id}
              id={id}
              isWhole={start + at < wholeRows}
              lacksEvidence={unsupported.includes(id)}
              onAsk={setQuestion}
            />
          ))}
        </div>
      ))}
      <Button
        size="small"
        sx={{ alignSelf: 'flex-start' }}
        onClick={() => editor.write(addedKind, ids.at(-1) ?? null)}
      >
        {`Add ${addedKind === 'paragraph' ? 'block' : WRITING_BLOCK_KINDS[addedKind].label.toLowerCase()}`}
      </Button>
      <RowMenus question={question} onClose={() => setQuestion(null)} />
    </>
  );
}

/**
 * Rows stand in groups, so that Chromium can pass over those out of sight together: to watch thousands
 * would slow every letter. Ids choose where a group begins, so that a new block moves few others.
 */
function groupRows(ids: string[]): { start: number; ids: string[] }[] {
  // Each start is the index of the group's first id in the whole list. The ids a1, b2, c0, d3 give
  // a group at 0 with a1 and b2, and one at 2 with c0 and d3.
  const groups: { start: number; ids: string[] }[] = [];
  for (const [at, id] of ids.entries()) {
    // The first row opens a group whatever its id, so the line below always finds one to add to.
    if (at === 0 || /[0i]$/.test(id)) groups.push({ start: at, ids: [] });
    groups.at(-1)?.ids.push(id);
  }
  return groups;
}

/** As one text, which is the same as long as the blocks are. */
function idsOf(blocks: WritingBlock[]): string {
  return blocks.map(({ id }) => id).join(' ');
}
