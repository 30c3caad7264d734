/*
 * Offers the ways to take a document out of the editor: to My Study, to paper or PDF, as a chart,
 * or as a file. Files and ordinary printing use what the screen displays, while My Study and the
 * chart take the whole open document. The document is read when an item is chosen, not when the
 * menu is drawn. Failures are told through the session's messages.
 */
import { Button, Divider, Menu, MenuItem } from '@mui/material';
import { useState } from 'react';
import { closeThen } from '@/kit/closeThen';
import { canPrint, type PrintOptions, printHtml } from '@/kit/printing/printHtml';
import { downloadOrCopy } from '@/kit/saveFile';
import { exportBlocks, hasPicture } from '@/shared/documents/writing/blockText';
import type { WritingBlock, WritingDoc } from '@/shared/documents/writing/document';
import {
  chartPrintHtml,
  exportFileName,
  writingDocExportHtml,
  writingDocMarkdown,
  writingDocText,
} from '@/shared/documents/writing/exports';
import { writingDocHtml, writingDocPdfName } from '@/shared/documents/writing/printPage';
import { saveWritingToMyStudy } from '@/shared/documents/writing/saveToMyStudy';
import { withCommonPictures } from '@/shared/editor/pictures';
import { kvStore } from '@/store/kvStore';
import { useEditor } from '../editor/EditorContext';
import { displayedDoc } from '../views/DisplayView';
import type { WritingSession } from './writingSession';

/**
 * Given along with messages of failure; the others leave the time to session.say.
 */
const FAILURE_MS = 2800;

/**
 * Each write turns a document into the text of the file. The extension is also the key of the menu
 * item, so it must be unique.
 */
const FILES = [
  { label: 'HTML (.html)', extension: 'html', type: 'text/html', write: writingDocExportHtml },
  { label: 'Markdown (.md)', extension: 'md', type: 'text/markdown', write: writingDocMarkdown },
  { label: 'Plain text (.txt)', extension: 'txt', type: 'text/plain', write: writingDocText },
];

export function SaveAsMenu({ session }: { session: WritingSession }) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const { displayed } = useEditor();
  /** What is on the screen. */
  function document(): WritingDoc {
    const { doc } = session.state.get().open;
    // If a display is set, the document is reduced to what that shows; otherwise it is taken
    // whole.
    return displayed.current ? displayedDoc(displayed.current, doc) : doc;
  }

  const close = () => setAnchor(null);
  const choose = (action: () => unknown) => () => closeThen(close, action);

  function saveToMyStudy(): void {
    const { id, doc } = session.state.get().open;
    // Saving counts only if the store also reaches the disk; a write held in memory alone is
    // reported as a failure.
    const isSaved = saveWritingToMyStudy(id, doc) && kvStore.isOnDisk();
    if (isSaved) session.say('Saved to My Study');
    else session.say('Could not save to My Study', FAILURE_MS);
  }

  async function saveFile({ extension, type, write }: (typeof FILES)[0]): Promise<void> {
    const doc = document();
    // Works on copies of the blocks, so the open document keeps its pictures as they are.
    // Promise.all keeps the blocks in order, whichever is ready first.
    const blocks = await Promise.all(doc.blocks.map(withPicturesForAll));
    const text = write({ ...doc, blocks });
    const result = await downloadOrCopy(`${exportFileName(doc)}.${extension}`, text, type);
    // A copy to the clipboard stands in for a download and is mentioned; results that begin with
    // "not-" are failures, and any other passes without a message.
    if (result === 'copied') session.say('Copied');
    if (result.startsWith('not-')) session.say('Could not save the file', FAILURE_MS);
  }

  // Called with a mode while the menu is drawn, it gives back the action that runs on the click.
  const printDocument = (mode: PrintOptions['mode']) => () => {
    const doc = document();
    const html = writingDocHtml(doc, { blocks: exportBlocks(doc) });
    return print(session, html, { mode, suggestedName: writingDocPdfName(doc) });
  };

  // Only the PDF item depends on canPrint; plain printing is offered regardless. The
  // aria-keyshortcuts attribute announces the shortcut but does not bind it.
  return (
    <>
      <Button
        size="small"
        aria-haspopup="menu"
        aria-keyshortcuts="Control+P"
        onClick={(event) => setAnchor(event.currentTarget)}
      >
        Save as
      </Button>
      <Menu open={anchor !== null} anchorEl={anchor} onClose={close}>
        <MenuItem onClick={choose(saveToMyStudy)}>Save to My Study</MenuItem>
        <Divider />
        <MenuItem data-testid="sw-print" onClick={choose(printDocument('print'))}>
          Print…
        </MenuItem>
        {canPrint() && (
          <MenuItem data-testid="sw-save-pdf" onClick={choose(printDocument('pdf'))}>
            Save as PDF…
          </MenuItem>
        )}
        <Divider />
        <MenuItem onClick={choose(() => printChart(session))}>Chart sermon (print)…</MenuItem>
        {FILES.map((file) => (
          <MenuItem key={file.extension} onClick={choose(() => saveFile(file))}>
            {file.label}
          </MenuItem>
        ))}
      </Menu>
    </>
  );
}

/**
 * A block without a picture is passed on as the same object, with no waiting for pictures.
 */
async function withPicturesForAll(block: WritingBlock): Promise<WritingBlock> {
  return hasPicture(block) ? { ...block, html: await withCommonPictures(block.html) } : block;
}

/**
 * Takes the session as an argument and uses no hook, so it can also be called from outside the
 * menu.
 */
export function printChart(session: WritingSession): Promise<void> {
  return print(session, chartPrintHtml(session.state.get().open.doc), { mode: 'print' });
}

async function print(session: WritingSession, html: string, options: PrintOptions): Promise<void> {
  const { ok, canceled, channel = 'print', error } = await printHtml(html, options);
  // A user who cancels has not met a failure, so nothing is said or logged.
  if (ok || canceled) return;
  console.error(`${channel} error`, error);
  const isPrint = options.mode === 'print';
  session.say(isPrint ? 'Printing did not start' : 'Could not save the PDF', FAILURE_MS);
}
