import { Box, type SxProps, type Theme } from '@mui/material';
import type { ReactNode } from 'react';
import { ToolRow } from './ToolRow';
import { THEME_COLORS } from './themeColors';

interface Props {
  /** A `ScreenHead`, above the toolbars. */
  head?: ReactNode;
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
export const PAGE_GROUND = { minHeight: '100%', bgcolor: 'var(--qm-page-background)' };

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
  overflow: 'hidden auto',
  [['&', ...TEXT_CONTROLS].join(', ')]: { fontFamily: 'var(--qm-font-controls)' },
};

/** In a pane that the toolbars would fill, they scroll away. */
const CONTENT_HEIGHT = 'min(240px, 100%)';

const row = { flexShrink: 0, gap: 1, px: 2, py: 1 };

const subToolbarColors = {
  color: 'white',
  bgcolor: 'var(--qm-fill)',
  borderBottom: '1px solid rgb(255 255 255 / 20%)',
};

const toolbarRow = {
  ...row,
  minHeight: 48,
  bgcolor: THEME_COLORS.lavender,
  borderBottom: '1px solid #ddd',
};

/**
 * The frame of a screen: its toolbars, and its content scrolling below them. The toolbars' parent
 * is the whole screen, by which what stands in a toolbar finds the content it works on.
 */
export function ModuleShell(props: Props) {
  const { head, toolbarControls, subToolbar, subToolbarHeight, contentSx, contentKey, children } =
    props;
  const subToolbarRow = subToolbarHeight ? { ...row, py: 0, height: subToolbarHeight } : row;

  return (
    <Box sx={frame}>
      {head}
      {subToolbar && (
        <Box
          component={ToolRow}
          className="qm-module-toolbar qm-noinvert"
          sx={{ ...subToolbarRow, ...subToolbarColors }}
        >
          {subToolbar}
        </Box>
      )}
      {toolbarControls && (
        <Box component={ToolRow} className="qm-module-toolbar" sx={toolbarRow}>
          {toolbarControls}
        </Box>
      )}
      <Box
        key={contentKey}
        sx={{
          flex: 1,
          minHeight: CONTENT_HEIGHT,
          overflow: 'auto',
          bgcolor: THEME_COLORS.white,
        }}
      >
        <Box sx={[{ p: '24px' }, contentSx ?? {}].flat()}>{children}</Box>
      </Box>
    </Box>
  );
}
