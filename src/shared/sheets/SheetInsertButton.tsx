import { Button, type SxProps, type Theme } from '@mui/material';

/** Opens and closes the `SheetInsertPanel` of its screen. */
export function SheetInsertButton(props: { onClick(): void; sx?: SxProps<Theme> }) {
  return (
    <Button size="small" variant="outlined" data-tour="sheet-insert-button" {...props}>
      Insert from a study sheet
    </Button>
  );
}
