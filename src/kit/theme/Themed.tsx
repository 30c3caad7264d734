import SvgIcon from '@mui/material/SvgIcon';
import { StyledEngineProvider, ThemeProvider } from '@mui/material/styles';
import type { ReactNode } from 'react';
import { appTheme } from './appTheme';
import { MuiIconContext } from './muiIconContext';

/** The theme's style variables stand in the page's own style sheet already. */
const AS_BUILT = { disableStyleSheetGeneration: true, storageManager: null };

/**
 * Gives MUI's controls the application's look. MUI's styles come first in the page: after a restart
 * they would otherwise be loaded last, and win over those of the screen.
 */
export function Themed({ children }: { children: ReactNode }) {
  return (
    <StyledEngineProvider injectFirst>
      <ThemeProvider theme={appTheme} {...AS_BUILT}>
        <MuiIconContext value={SvgIcon}>{children}</MuiIconContext>
      </ThemeProvider>
    </StyledEngineProvider>
  );
}
