/*
 * Links one item of a study sheet to another by a kind of link from a fixed list. Both choices
 * stay in local state until "Link" is pressed, which writes the link and closes the dialog. It is
 * open for as long as it is rendered, so the parent has to take it away in onClose.
 */
import { marks } from '@contract/marks';
import { SHEET_LINK_TYPES, type SheetItem, type StudySheet } from '@contract/studySheet';
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogContentText,
  DialogTitle,
  MenuItem,
  TextField,
} from '@mui/material';
import { useId, useState } from 'react';
import { addSheetLink } from '@/store/study/sheetChanges';
import { sheetItemLabel } from '@/store/study/sheetText';

interface Props {
  sheet: StudySheet;
  from: SheetItem;
  onClose(): void;
}

export function LinkItemsDialog({ sheet, from, onClose }: Props) {
  // Starts on a valid kind, so only the other item has to be picked.
  const [type, setType] = useState<(typeof SHEET_LINK_TYPES)[number]>('supports');
  // Empty until an item is chosen, and "Link" is disabled for that long, so link() gets a real id.
  const [to, setTo] = useState('');
  const titleId = useId();

  function link(): void {
    addSheetLink(sheet, from.id, type, to);
    onClose();
  }

  // Options are numbered by their place in the whole sheet, and the item itself is skipped without
  // closing the gap: from the second of three items, the choices are 1 and 3.
  return (
    <Dialog
      open
      fullWidth
      maxWidth="xs"
      onClose={onClose}
      aria-labelledby={titleId}
      slotProps={{ paper: { 'data-tour': 'link-dialog' } as object }}
    >
      <DialogTitle id={titleId}>Link items</DialogTitle>
      <DialogContent sx={{ display: 'grid', gap: 2 }}>
        <DialogContentText sx={{ overflowWrap: 'anywhere' }}>
          {sheetItemLabel(from)}
        </DialogContentText>
        <TextField
          select
          size="small"
          label="How"
          value={type}
          onChange={(event) => setType(event.target.value as typeof type)}
        >
          {SHEET_LINK_TYPES.map((name) => (
            <MenuItem key={name} value={name}>
              {name}
            </MenuItem>
          ))}
        </TextField>
        <TextField
          select
          size="small"
          label="Which item"
          value={to}
          onChange={(event) => setTo(event.target.value)}
        >
          {sheet.items.map((item, index) =>
            item.id === from.id ? null : (
              <MenuItem key={item.id} value={item.id}>
                {index + 1}. {sheetItemLabel(item)}
              </MenuItem>
            ),
          )}
        </TextField>
      </DialogContent>
      <DialogActions>
        <Button {...{ [marks.tourClose]: '' }} onClick={onClose}>
          Cancel
        </Button>
        <Button variant="contained" disabled={!to} onClick={link}>
          Link
        </Button>
      </DialogActions>
    </Dialog>
  );
}
