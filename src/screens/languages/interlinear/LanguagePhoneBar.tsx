/*
 * Draws the narrow reader's top bar: the way back to the English Bible, the chapter with its step
 * buttons, and a menu of versions. The caller owns the place and the moves, and the bar's one
 * piece of state is whether the menu is open. Three controls lead back to English, and all go
 * through `backToEnglish`.
 */
import BackIcon from '@mui/icons-material/ArrowBack';
import PreviousIcon from '@mui/icons-material/ChevronLeft';
import NextIcon from '@mui/icons-material/ChevronRight';
import Button from '@mui/material/Button';
import Chip from '@mui/material/Chip';
import IconButton from '@mui/material/IconButton';
import Menu from '@mui/material/Menu';
import MenuItem from '@mui/material/MenuItem';
import { useState } from 'react';
import styles from './LanguagePhoneBar.module.css';

interface Props {
  /** "greek" gives its parts test ids such as "greek-back". */
  idPrefix: string;
  /** The short name of the chapter, such as "1 Cor 13". */
  refLabel: string;
  /**
   * Called by the back arrow, the "Word by Word" chip and the English item of the menu.
   */
  onBackToEnglish(): void;
  onPrev(): void;
  onNext(): void;
  /**
   * The bar does not know the limits of the text, so the caller must say when there is no chapter
   * to step to.
   */
  prevDisabled: boolean;
  nextDisabled: boolean;
  versionLabel: string;
  versionItemLabel: string;
}

/** The top bar of a reader in a narrow window: the Bible's, with the reader as one of its versions. */
export function LanguagePhoneBar(props: Props) {
  const { idPrefix, refLabel, versionLabel, versionItemLabel } = props;
  // Serves as both the menu's anchor and its open flag: null is closed, and the button that was
  // clicked is open.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);

  // Closes the menu first, so that it is not left open should the bar stay mounted after the call.
  function backToEnglish() {
    setAnchor(null);
    props.onBackToEnglish();
  }

  // The chip is always pressed, because this bar belongs to the word-by-word view; a click turns
  // that view off by going back to English. The reader's own item in the menu is the selected one,
  // so choosing it only closes the menu.
  return (
    <div className={`${styles.bar} qm-module-toolbar`} data-testid={`${idPrefix}-phone-bar`}>
      <IconButton
        aria-label="Back to the English Bible"
        data-testid={`${idPrefix}-back`}
        onClick={backToEnglish}
      >
        <BackIcon />
      </IconButton>
      <b data-testid={`${idPrefix}-ref`}>{refLabel}</b>
      <IconButton
        aria-label="Previous chapter"
        disabled={props.prevDisabled}
        onClick={props.onPrev}
      >
        <PreviousIcon />
      </IconButton>
      <IconButton aria-label="Next chapter" disabled={props.nextDisabled} onClick={props.onNext}>
        <NextIcon />
      </IconButton>
      <span className={styles.gap} />
      <Chip
        label="Word by Word"
        size="small"
        color="primary"
        aria-pressed
        data-testid={`${idPrefix}-wbw-toggle`}
        onClick={backToEnglish}
      />
      <Button
        size="small"
        aria-haspopup="menu"
        aria-expanded={anchor !== null}
        data-testid={`${idPrefix}-version`}
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        {versionLabel} ▾
      </Button>
      <Menu open={anchor !== null} anchorEl={anchor} onClose={() => setAnchor(null)}>
        <MenuItem selected onClick={() => setAnchor(null)}>
          {versionItemLabel}
        </MenuItem>
        <MenuItem data-testid={`${idPrefix}-version-english`} onClick={backToEnglish}>
          English (KJV)
        </MenuItem>
      </Menu>
    </div>
  );
}
