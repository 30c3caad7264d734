import { Box, type SxProps, type Theme } from '@mui/material';
import type { ReactNode } from 'react';
import { THEME_COLORS } from './themeColors';

interface Props {
  toolbarControls?: ReactNode;
  /** A second row, above the toolbar. */
  subToolbar?: ReactNode;
  subToolbarHeight?: number;
  contentSx?: SxProps<Theme>;
  /** Names the page of the screen: another one is shown from its top. */
  contentKey?: string;
  children?: ReactNode;

  /** Screens hand these on, but the application's own header shows them. */
  moduleName?: string;
  moduleLabel?: string;
  moduleIcon?: ReactNode;
  onBack?: () => void;
  inSplitScreen?: boolean;
  hideSearch?: boolean;
}

/** The `contentSx` of a screen of cards or lists, which stand out from the page. Texts are read on white. */
export const PAGE_GROUND = { minHeight: '100%', bgcolor: THEME_COLORS.pageBackground };

const TEXT_CONTROLS = [
  '.MuiTypography-root',
  '.MuiButtonBase-root',
  '.MuiChip-root',
  '.MuiInputBase-root',
  '.MuiFormLabel-root',
];

const frame = {
  display: 'flex',
  flexDirection: 'column',
  height: '100%',
  overflow: 'hidden',
  [['&', ...TEXT_CONTROLS].join(', ')]: { fontFamily: 'Verdana, Geneva, sans-serif' },
};

const row = {
  display: 'flex',
  flexShrink: 0,
  alignItems: 'center',
  gap: 1,
  px: 2,
};

const wrappingRow = { ...row, flexWrap: 'wrap', py: 1 };

const subToolbarColors = {
  color: 'white',
  bgcolor: THEME_COLORS.deepPlum,
  borderBottom: '1px solid rgb(255 255 255 / 20%)',
};

const toolbarRow = {
  ...wrappingRow,
  minHeight: 48,
  bgcolor: THEME_COLORS.lavender,
  borderBottom: '1px solid #ddd',
};

/**
 * The frame of a screen: its toolbars, and its content scrolling below them. The toolbars' parent
 * is the whole screen, by which what stands in a toolbar finds the content it works on.
 */
export function ModuleShell(props: Props) {
  const { toolbarControls, subToolbar, subToolbarHeight, contentSx, contentKey, children } = props;
  const subToolbarRow = subToolbarHeight ? { ...row, height: subToolbarHeight } : wrappingRow;

  return (
    <Box sx={frame}>
      {subToolbar && (
        <Box
          className="qm-module-toolbar qm-noinvert"
          sx={{ ...subToolbarRow, ...subToolbarColors }}
        >
          {subToolbar}
        </Box>
      )}
      {toolbarControls && (
        <Box className="qm-module-toolbar" sx={toolbarRow}>
          {toolbarControls}
        </Box>
      )}
      <Box
        key={contentKey}
        sx={{ flex: 1, minHeight: 0, overflow: 'auto', bgcolor: THEME_COLORS.white }}
      >
        <Box sx={[{ p: '24px' }, contentSx ?? {}].flat()}>{children}</Box>
      </Box>
    </Box>
  );
}
