/*
 * Draws the information button of the toolbar, whose menu has one entry, the tour; the pressed
 * button is kept as the anchor, and null closes the menu.
 */
import InfoIcon from '@mui/icons-material/InfoOutlined';
import { IconButton, Menu, MenuItem } from '@mui/material';
import { useState } from 'react';
import { startTour } from '@/kit/tours/startTour';

export function SermonInfoButton() {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);

  function takeTour(): void {
    // Asked to close before the tour is started, so that the menu does not stay open over it.
    setAnchor(null);
    startTour('SERMON CREATOR');
  }

  return (
    <>
      <IconButton
        data-testid="sc-info"
        aria-label="Sermon Creator information"
        aria-haspopup="menu"
        sx={{ width: 44, height: 44, ml: 'auto' }}
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        <InfoIcon />
      </IconButton>
      <Menu open={!!anchor} anchorEl={anchor} onClose={() => setAnchor(null)}>
        <MenuItem data-testid="sc-info-tour" onClick={takeTour}>
          Tour
        </MenuItem>
      </Menu>
    </>
  );
}
