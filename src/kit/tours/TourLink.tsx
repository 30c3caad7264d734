/*
 * Draws a small pill button that starts the tour of the module it is given, coloured for a dark
 * ground unless `tone` is light. The caller's `sx` comes last, and so wins over both.
 */
import { Button, type SxProps, type Theme } from '@mui/material';
import type { ScreenTour } from './runningTour';
import { startTour } from './startTour';

interface Props {
  module: ScreenTour;
  /** The ground that it stands on; dark unless given. */
  tone?: 'light';
  /**
   * Stands in place of the word “Tour”, which the accessible name then keeps: “?” with the title
   * “Notes” is named “Notes — Tour”, and without a title just “Tour”.
   */
  label?: string;
  title?: string;
  sx?: SxProps<Theme>;
}

const pill = {
  flexShrink: 0,
  minWidth: 0,
  px: 1.25,
  py: 0.25,
  borderRadius: 99,
  fontWeight: 700,
  whiteSpace: 'nowrap',
};
const onDark = {
  color: 'white',
  borderColor: 'rgb(255 255 255 / 50%)',
  '&:hover': { borderColor: 'white', bgcolor: 'rgb(255 255 255 / 15%)' },
};
const onLight = { color: 'var(--qm-deep-plum)', borderColor: 'var(--qm-wisteria)' };

/** Starts the guided tour of the screen that it stands in. */
export function TourLink({ module, tone, label, title, sx }: Props) {
  return (
    <Button
      size="small"
      variant="outlined"
      data-testid="tour-link"
      title={title}
      aria-label={label && (title ? `${title} — Tour` : 'Tour')}
      sx={[pill, tone === 'light' ? onLight : onDark, sx ?? {}].flat()}
      onClick={() => startTour(module)}
    >
      {label ?? 'Tour'}
    </Button>
  );
}
