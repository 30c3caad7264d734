/*
 * The menu for colouring words by part of speech, and the legend that explains the colours.
 * Whether words are coloured is the caller's state and is reported through onColor, while the wish
 * to keep the legend in view is a stored value that this menu reads and sets itself. PosLegend
 * takes its entries from the shared colour table and serves both inside the menu and as a row
 * elsewhere.
 */
import { PART_OF_SPEECH_COLORS } from '@core/morphology/posColor';
import PaletteIcon from '@mui/icons-material/Palette';
import Checkbox from '@mui/material/Checkbox';
import Divider from '@mui/material/Divider';
import IconButton from '@mui/material/IconButton';
import Menu from '@mui/material/Menu';
import MenuItem from '@mui/material/MenuItem';
import { useState } from 'react';
import { storedValue, useStored } from '@/store/storedValue';
import styles from './WordColours.module.css';

/**
 * Exported so that whoever draws the legend outside the menu can follow the same value. It counts
 * as off until it has been set.
 */
export const legendPin = storedValue('qm_ol_pos_legend', { fallback: false });

interface MenuProps {
  isColored: boolean;
  onColor(on: boolean): void;
}

export function WordColourMenu({ isColored, onColor }: MenuProps) {
  // The button that was clicked, which doubles as the open state: null means closed, so the menu
  // cannot be open without an element to hang from.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const isPinned = useStored(legendPin);

  // With colouring off, the legend item is disabled but keeps its tick, so the choice is back in
  // force when colouring returns. The divider and the legend are tested separately instead of
  // being wrapped in one fragment, because a MUI Menu does not accept a fragment as a child.
  return (
    <>
      <IconButton
        size="small"
        title="Word colours"
        aria-label="Interlinear options: word colours"
        aria-haspopup="menu"
        aria-expanded={anchor !== null}
        data-testid="ol-more"
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        <PaletteIcon fontSize="small" />
      </IconButton>
      <Menu
        open={anchor !== null}
        anchorEl={anchor}
        onClose={() => setAnchor(null)}
        disableScrollLock
        slotProps={{ list: { dense: true, 'aria-label': 'Interlinear options' } }}
      >
        <CheckItem
          testId="ol-menu-color-pos"
          checked={isColored}
          label="Colour words by part of speech"
          onClick={() => onColor(!isColored)}
        />
        <CheckItem
          testId="ol-menu-legend"
          checked={isPinned}
          disabled={!isColored}
          label="Show the legend under the toolbar"
          onClick={() => legendPin.set(!isPinned)}
        />
        {isColored && <Divider component="li" />}
        {isColored && (
          <li>
            <PosLegend form="grid" />
          </li>
        )}
      </Menu>
    </>
  );
}

interface ItemProps {
  testId: string;
  checked: boolean;
  disabled?: boolean;
  label: string;
  onClick(): void;
}

/**
 * The menu item is the real control: it carries the role, the checked state and, through the
 * remaining props, onClick and disabled. The checkbox is just its picture, kept out of the tab
 * order and without a handler; a click on it bubbles up to the item.
 */
function CheckItem({ testId, checked, label, ...props }: ItemProps) {
  return (
    <MenuItem role="menuitemcheckbox" aria-checked={checked} data-testid={testId} {...props}>
      <Checkbox
        component="span"
        size="small"
        checked={checked}
        tabIndex={-1}
        disableRipple
        sx={{ p: 0, mr: 1 }}
      />
      {label}
    </MenuItem>
  );
}

/**
 * The form is also the name of the class in the stylesheet, so a new form needs a class there. It
 * sets the test id too, which lets tests tell the two legends apart when both are on the page.
 */
export function PosLegend({ form }: { form: 'grid' | 'row' }) {
  return (
    <ul
      aria-label="Word colours: parts of speech"
      data-testid={form === 'grid' ? 'ol-pos-legend' : 'ol-pos-legend-row'}
      className={styles[form]}
    >
      {PART_OF_SPEECH_COLORS.map(({ key, label, color }) => (
        <li key={key} data-testid="ol-pos-legend-item" data-pos={key} data-color={color}>
          <span style={{ background: color }} />
          {label}
        </li>
      ))}
    </ul>
  );
}
