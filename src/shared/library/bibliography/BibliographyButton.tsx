/*
 * Shows a floating button with the number of works in the bibliography, and opens the full list in
 * a dialog. The count and the setting that shows or hides the button come from one useBibliography
 * snapshot, while the open state is local. The panel inside the dialog reads the bibliography
 * itself, so nothing is passed down to it but the compact layout.
 */
import CloseIcon from '@mui/icons-material/Close';
import QuoteIcon from '@mui/icons-material/FormatQuote';
import Dialog from '@mui/material/Dialog';
import DialogTitle from '@mui/material/DialogTitle';
import Fab from '@mui/material/Fab';
import IconButton from '@mui/material/IconButton';
import { useState } from 'react';
import styles from './Bibliography.module.css';
import { BibliographyPanel } from './BibliographyPanel';
import { useBibliography } from './useBibliography';

/**
 * Kept outside the component, so the same object serves each render. The position is absolute and
 * therefore depends on the nearest positioned ancestor.
 */
const FLOATING = {
  position: 'absolute',
  right: 16,
  bottom: 24,
  zIndex: 8,
  height: 36,
  gap: 0.5,
  px: 1.5,
  bgcolor: 'var(--qm-header-background)',
  boxShadow: '0 3px 10px rgb(from var(--qm-shadow) r g b / 0.3)',
  color: 'white',
  fontWeight: 700,
  textTransform: 'none',
  '&:hover': { bgcolor: '#3A006B' },
  // Clear of the button that brings the menu back.
  '.qm-immersive &': { bottom: 40 },
};

/** Floats in the lower right corner of the positioned element that holds it. */
export function BibliographyButton() {
  const { settings, entries } = useBibliography();
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  // This return has to stay below the hooks: React needs them called in the same order on each
  // render, also when the setting changes while the button is mounted.
  if (!settings.showButton) return null;

  return (
    <>
      <Fab
        variant="extended"
        size="small"
        className="qm-noinvert"
        sx={FLOATING}
        aria-label={`Bibliography, ${entries.length} works`}
        title="Bibliography"
        data-testid="cm-button"
        onClick={() => setIsOpen(true)}
      >
        <QuoteIcon fontSize="small" />
        {entries.length}
      </Fab>
      <Dialog
        open={isOpen}
        onClose={close}
        fullWidth
        maxWidth="sm"
        data-testid="cm-popup"
        slotProps={{ paper: { sx: { maxHeight: 'calc(100% - 16px)', m: 1 } } }}
      >
        <div className={styles.dialogHeader}>
          <DialogTitle sx={{ fontWeight: 700, px: 2, py: 1.5 }}>Bibliography</DialogTitle>
          <IconButton aria-label="Close" data-testid="cm-close" onClick={close}>
            <CloseIcon />
          </IconButton>
        </div>
        <BibliographyPanel compact />
      </Dialog>
    </>
  );
}
