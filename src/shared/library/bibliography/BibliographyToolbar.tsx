/*
 * Shows the number of works and the citation style, and offers to copy, export or clear the
 * bibliography. Copy and export build their text from the snapshot given by the parent and report
 * the outcome through onNotice. Clearing is asked about in a dialog first, and the removal itself
 * is left to the parent through onClear.
 */
import { plural } from '@core/text/plural';
import Button from '@mui/material/Button';
import Dialog from '@mui/material/Dialog';
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';
import Menu from '@mui/material/Menu';
import MenuItem from '@mui/material/MenuItem';
import { useState } from 'react';
import { type DownloadResult, downloadOrCopy } from '@/kit/saveFile';
import { COPY_FAILED, copyToClipboard } from '@/utils/clipboard';
import styles from './Bibliography.module.css';
import {
  bibliographyToBibTeX,
  bibliographyToHtml,
  bibliographyToRis,
  bibliographyToRtf,
  bibliographyToText,
} from './exports';
import { bibliographyStyle } from './settings';
import type { BibliographySnapshot } from './useBibliography';

/**
 * Leaves the body open; the web page export adds the closing tag after the list. The charset is
 * declared because names and titles can hold letters beyond ASCII.
 */
const PAGE_HEAD =
  '<!doctype html><meta charset="utf-8"><title>Bibliography</title><body style="font-family:Times New Roman,serif">';

/**
 * One entry of the export menu. The extension also ends the file name and the test id, so it has
 * to be unique within the list.
 */
interface Export {
  label: string;
  extension: string;
  type: string;
  /**
   * Takes the whole snapshot, since some formats need the formatted items and others the raw
   * entries.
   */
  write(snapshot: BibliographySnapshot): string;
}

const EXPORTS: Export[] = [
  {
    label: 'Plain text',
    extension: 'txt',
    type: 'text/plain',
    // The formatted items follow the chosen style, and the style is passed again for what
    // surrounds them, such as the heading 'Works Cited' in MLA.
    write: ({ items, settings }) => bibliographyToText(items, settings.style),
  },
  {
    label: 'Word / Pages',
    extension: 'rtf',
    type: 'application/rtf',
    write: ({ items, settings }) => bibliographyToRtf(items, settings.style),
  },
  {
    label: 'Web page',
    extension: 'html',
    type: 'text/html',
    write: ({ items, settings }) =>
      `${PAGE_HEAD}${bibliographyToHtml(items, settings.style)}</body>`,
  },
  {
    label: 'BibTeX',
    extension: 'bib',
    type: 'application/x-bibtex',
    // Works from the fields of the entries, not from formatted text, so the chosen style makes no
    // difference here or in the RIS export.
    write: ({ entries }) => bibliographyToBibTeX(entries),
  },
  {
    label: 'Zotero / EndNote',
    extension: 'ris',
    type: 'application/x-research-info-systems',
    write: ({ entries }) => bibliographyToRis(entries),
  },
];

/**
 * Typed as a full record, so a new download result without a message fails to compile. The empty
 * text for a canceled save makes the panel show no notice, since the user knows of it already.
 */
const EXPORT_NOTICES: Record<DownloadResult, string> = {
  downloaded: 'Saved',
  copied: 'Copied to the clipboard (this device cannot save files)',
  canceled: '',
  'not-saved': 'Could not save',
  'not-copied': COPY_FAILED,
};

interface Props {
  snapshot: BibliographySnapshot;
  onNotice(message: string): void;
  onClear(): void;
}

export function BibliographyToolbar({ snapshot, onNotice, onClear }: Props) {
  const { items, settings } = snapshot;
  // Both the place of the menu and its open state: null means closed.
  const [menuAnchor, setMenuAnchor] = useState<Element | null>(null);
  const [isConfirming, setIsConfirming] = useState(false);
  // Shared by the three buttons, which are disabled while the list is empty. The const assertion
  // keeps 'small' a literal, as the button's size prop requires.
  const button = { size: 'small', disabled: items.length === 0 } as const;

  async function copy(): Promise<void> {
    const text = bibliographyToText(items, settings.style);
    // Both forms go to the clipboard, so a word processor can keep the italics while a plain text
    // field gets the text alone.
    const isCopied = await copyToClipboard(text, bibliographyToHtml(items, settings.style));
    onNotice(isCopied ? 'Copied' : COPY_FAILED);
  }

  async function save({ extension, type, write }: Export): Promise<void> {
    // Closes the menu before the save is awaited, so it does not stay open while the file is being
    // saved.
    setMenuAnchor(null);
    const name = `quillmeridian-bibliography.${extension}`;
    // The device may copy the text instead of saving it, so the message depends on the result that
    // comes back.
    onNotice(EXPORT_NOTICES[await downloadOrCopy(name, write(snapshot), type)]);
  }

  function clear(): void {
    // The confirmation closes first; the parent then removes the entries and offers the undo.
    setIsConfirming(false);
    onClear();
  }

  return (
    <div className={styles.toolbar}>
      <span data-testid="cm-style">
        {plural(items.length, 'work')} · {bibliographyStyle(settings.style).label}
      </span>
      <Button {...button} data-testid="cm-copy" onClick={copy}>
        Copy
      </Button>
      <Button {...button} data-testid="cm-export" onClick={(it) => setMenuAnchor(it.currentTarget)}>
        Export
      </Button>
      <Button
        {...button}
        color="error"
        data-testid="cm-clear"
        onClick={() => setIsConfirming(true)}
      >
        Clear
      </Button>

      <Menu open={menuAnchor !== null} anchorEl={menuAnchor} onClose={() => setMenuAnchor(null)}>
        {EXPORTS.map((it) => (
          <MenuItem
            key={it.label}
            data-testid={`cm-export-${it.extension}`}
            onClick={() => save(it)}
          >
            {it.label} (.{it.extension})
          </MenuItem>
        ))}
      </Menu>
      <Dialog
        open={isConfirming}
        onClose={() => setIsConfirming(false)}
        data-testid="cm-clear-dialog"
      >
        <DialogTitle>Clear the bibliography?</DialogTitle>
        <DialogContent>
          All {items.length} entries are removed. You can undo this right after. Books you open
          later are added again.
        </DialogContent>
        <DialogActions>
          <Button onClick={() => setIsConfirming(false)}>Cancel</Button>
          <Button color="error" data-testid="cm-clear-confirm" onClick={clear}>
            Clear
          </Button>
        </DialogActions>
      </Dialog>
    </div>
  );
}
