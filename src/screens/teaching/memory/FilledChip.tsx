import { Chip, type ChipProps } from '@mui/material';

interface Props extends Omit<ChipProps, 'color'> {
  /** Without one it is only outlined. */
  color?: string;
}

/** Its text is black or white, whichever can be read on the colour. */
export function FilledChip({ color, ...chip }: Props) {
  if (!color) return <Chip {...chip} variant="outlined" />;
  return (
    <Chip
      {...chip}
      className="qm-noinvert"
      sx={({ palette }) => ({
        '&&, &&:hover': { bgcolor: color, color: palette.getContrastText(color) },
      })}
    />
  );
}
