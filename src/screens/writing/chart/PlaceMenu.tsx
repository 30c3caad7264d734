/*
 * Offers the kinds of box that can be placed at a chosen spot. It is open for as long as it is
 * given a spot, and leaves it to its parent to clear that.
 */
import { Menu, MenuItem } from '@mui/material';
import type { Point } from '../drawing/useDrawing';
import type { BoxKind } from './chartItems';

/** Where something is to be placed. */
export interface Spot {
  /** On the sheet. */
  at: Point;
  /** On the screen. */
  top: number;
  /**
   * Material UI reads top and left from the spot itself, so these two names must stay.
   */
  left: number;
}

interface PlaceMenuProps {
  spot: Spot | null;
  onPlace(kind: BoxKind): void;
  /**
   * Separate from onPlace, because a tag must be asked for before there are notes to place.
   */
  onPlaceNotes(): void;
  onClose(): void;
}

export function PlaceMenu({ spot, onPlace, onPlaceNotes, onClose }: PlaceMenuProps) {
  const item = (kind: BoxKind, label: string) => (
    <MenuItem key={kind} dense onClick={() => onPlace(kind)}>
      {label}
    </MenuItem>
  );
  return (
    <Menu
      open={!!spot}
      anchorReference="anchorPosition"
      anchorPosition={spot ?? undefined}
      disableRestoreFocus
      onClose={onClose}
    >
      {item('heading', 'Heading')}
      {item('point', 'Point')}
      {item('scripture', 'Scripture')}
      <MenuItem dense onClick={onPlaceNotes}>
        Note by tag…
      </MenuItem>
      {item('picture', 'Picture (paste here)')}
      {item('text', 'Plain text')}
    </Menu>
  );
}
