/*
 * Draws the editor's row of actions: save, preview, teleprompter, and a menu for the rest. Saving,
 * helps and study sheets go out through the props, while preview, printing and earlier versions
 * are dealt with from here. The open document, read from the store, decides whether earlier
 * versions can be offered. Two pieces of local state say where the menu hangs and whether the
 * versions dialog is shown.
 */
import CheckIcon from '@mui/icons-material/Check';
import PreviewIcon from '@mui/icons-material/Description';
import MoreIcon from '@mui/icons-material/MoreVert';
import SaveIcon from '@mui/icons-material/Save';
import TeleprompterIcon from '@mui/icons-material/Slideshow';
import { Button, IconButton, Menu, MenuItem } from '@mui/material';
import { useState } from 'react';
import { closeThen } from '@/kit/closeThen';
import { canPrint } from '@/kit/printing/printHtml';
import { openPanel, sidePanel } from '@/kit/sidePanel';
import { EarlierVersionsDialog } from '@/shared/documents/EarlierVersions';
import { hasEarlierVersions } from '@/shared/documents/versions';
import { useStored } from '@/store/storedValue';
import { MY_STUDY_PREFIX } from '@/store/study/myStudy';
import { useSelected } from '@/utils/observable';
import { openDocument } from '../document/openDocument';
import type { SermonSaving } from '../document/useSermonAutosave';
import type { Help } from '../helps/SermonHelps';
import { printOrTell } from '../printOrTell';
import styles from './phone.module.css';

/**
 * Needs a label for every status, as the button looks its text up here. After an error it reads
 * 'Save' again, as when idle, so that the press can be repeated.
 */
const SAVE_LABELS = { saved: 'Saved', saving: 'Saving…', idle: 'Save', error: 'Save' };

interface Props {
  status: SermonSaving['status'];
  onSave(): void;
  onOpenHelp(help: Help): void;
  onToggleSheets(): void;
}

/** Stays at the bottom of the editor. */
export function SermonActionBar({ status, onSave, onOpenHelp, onToggleSheets }: Props) {
  // The button the menu hangs on, and at the same time whether it is open: null means closed.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  // Kept apart from the anchor, since the dialog has to stay when the menu that opened it closes.
  const [showsVersions, setVersionsOpen] = useState(false);
  const open = useStored(openDocument);
  // The key under which the versions of this document are looked up. Without an open document it
  // stays falsy, and both the menu entry and the dialog are left out.
  const record = open && MY_STUDY_PREFIX + open.id;
  const close = () => setAnchor(null);
  const isPreviewOpen = useSelected(sidePanel, ({ isPanelOpen }) => isPanelOpen);
  // Builds a menu entry that gives closeThen both the closing of the menu and its own act, so no
  // caller has to close the menu itself.
  const item = (label: string, testId: string, act: () => void) => (
    <MenuItem data-testid={testId} onClick={() => closeThen(close, act)}>
      {label}
    </MenuItem>
  );
  // The dialog is drawn beside the menu, not inside it, for closing the menu would take its
  // contents away.
  return (
    <div className={styles.actionBar} data-testid="sc-action-bar">
      <Button
        variant="contained"
        data-testid="sc-bar-save"
        startIcon={status === 'saved' ? <CheckIcon /> : <SaveIcon />}
        onClick={onSave}
      >
        {SAVE_LABELS[status]}
      </Button>
      <IconButton
        data-testid="sc-bar-preview"
        aria-label="Preview Doc"
        title="Preview Doc"
        color={isPreviewOpen ? 'primary' : 'default'}
        onClick={() => openPanel('right')}
      >
        <PreviewIcon />
      </IconButton>
      <IconButton
        data-testid="sc-bar-teleprompter"
        aria-label="Teleprompter"
        title="Teleprompter"
        onClick={() => onOpenHelp('teleprompter')}
      >
        <TeleprompterIcon />
      </IconButton>
      <IconButton
        data-testid="sc-plus"
        aria-label="More"
        title="More"
        aria-haspopup="menu"
        aria-keyshortcuts="Control+P"
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        <MoreIcon />
      </IconButton>
      <Menu
        open={!!anchor}
        anchorEl={anchor}
        onClose={close}
        anchorOrigin={{ vertical: 'top', horizontal: 'right' }}
        transformOrigin={{ vertical: 'bottom', horizontal: 'right' }}
      >
        {item('Insert from a study sheet', 'sc-plus-insert', onToggleSheets)}
        {item('Illustrations', 'sc-plus-illustrations', () => onOpenHelp('illustrations'))}
        {item('Suggest hymns', 'sc-plus-hymns', () => onOpenHelp('hymns'))}
        {item('Print', 'sc-plus-print', () => printOrTell('print'))}
        {canPrint() && item('Save as PDF', 'sc-plus-pdf', () => printOrTell('pdf'))}
        {record && hasEarlierVersions(record) && (
          <MenuItem onClick={() => closeThen(close, () => setVersionsOpen(true))}>
            Earlier versions
          </MenuItem>
        )}
      </Menu>
      {record && showsVersions && (
        <EarlierVersionsDialog of={record} onClose={() => setVersionsOpen(false)} />
      )}
    </div>
  );
}
