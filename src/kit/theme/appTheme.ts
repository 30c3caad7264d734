import { createTheme } from '@mui/material/styles';

const READING = '"Source Serif 4", Georgia, serif';
const HEADINGS = 'Merriweather, Georgia, serif';
const CONTROLS = 'Inter, "Helvetica Neue", sans-serif';

const PRIMARY = '#4B0082';
const PALE_PRIMARY = '#F5F1FA';
const DIVIDER = '#E4E0D9';
const DARK_SURFACE = { backgroundColor: '#1E1830', color: '#C4BDD4' };

/** Text sizes follow the page's base size, so that one setting scales the whole interface. */
const BASE = 'var(--qm-font-base)';
const MEDIUM = 'var(--qm-font-md)';
const SMALL = 'var(--qm-font-sm)';
const EXTRA_SMALL = 'var(--qm-font-xs)';

const heading = (scale: number, fontWeight: number, fontFamily = HEADINGS) => ({
  fontFamily,
  fontWeight,
  fontSize: `calc(${scale} * ${BASE})`,
  lineHeight: 1.3,
});

export const appTheme = createTheme({
  cssVariables: true,
  spacing: 8,
  shape: { borderRadius: 8 },
  mixins: { toolbar: { minHeight: 54 } },
  transitions: {
    duration: { shortest: 120, shorter: 180, short: 220, standard: 280 },
    easing: { easeOut: 'cubic-bezier(0.16, 1, 0.3, 1)' },
  },

  palette: {
    primary: { main: PRIMARY, light: '#6B2FA0', dark: '#380062', contrastText: '#FFFFFF' },
    secondary: { main: '#DC143C', light: '#E84A6A', dark: '#B01030', contrastText: '#FFFFFF' },
    info: { main: '#3B6B8A', light: '#5A8BAA', dark: '#2A4D66', contrastText: '#FFFFFF' },
    success: { main: '#4A7A5B', light: '#6B9B7C', dark: '#345A42' },
    warning: { main: '#C9A84C', light: '#E2D5A0', dark: '#9E8339' },
    error: { main: '#DC143C', light: '#E84A6A', dark: '#B01030' },
    background: { default: '#F7F6F3', paper: '#FFFFFF' },
    text: { primary: '#1C1917', secondary: '#6B6560', disabled: '#9C9590' },
    divider: DIVIDER,
  },

  typography: {
    fontFamily: READING,
    h1: heading(2.25, 700),
    h2: heading(1.85, 700),
    h3: heading(1.55, 700),
    h4: heading(1.3, 600),
    h5: heading(1.2, 700, CONTROLS),
    h6: heading(1.1, 700, CONTROLS),
    subtitle1: { fontFamily: CONTROLS, fontSize: `calc(1.0625 * ${BASE})` },
    subtitle2: { fontFamily: CONTROLS, fontSize: MEDIUM, fontWeight: 600 },
    body1: { fontSize: BASE, lineHeight: 1.7 },
    body2: { fontSize: BASE, lineHeight: 1.6 },
    button: { fontFamily: CONTROLS, fontSize: MEDIUM, fontWeight: 600, textTransform: 'none' },
    caption: { fontFamily: CONTROLS, fontSize: SMALL },
    overline: { fontFamily: CONTROLS, fontSize: EXTRA_SMALL, letterSpacing: '0.1em' },
  },

  components: {
    MuiButton: {
      defaultProps: { disableElevation: true },
      styleOverrides: {
        root: { borderRadius: 8 },
        contained: {
          '&:hover': {
            transform: 'translateY(-1px)',
            boxShadow: '0 4px 12px rgb(75 0 130 / 0.25)',
          },
        },
        outlined: {
          borderWidth: 1.5,
          '&:hover': { borderWidth: 1.5, backgroundColor: PALE_PRIMARY },
        },
        sizeSmall: { fontSize: SMALL },
      },
    },
    MuiToggleButton: {
      styleOverrides: {
        root: {
          '&.Mui-selected, &.Mui-selected:hover': { backgroundColor: PRIMARY, color: '#FFFFFF' },
        },
      },
    },

    MuiPaper: {
      defaultProps: { elevation: 0 },
      styleOverrides: { root: { border: `1px solid ${DIVIDER}`, borderRadius: 10 } },
    },
    MuiCard: {
      styleOverrides: {
        root: {
          transition: 'transform 180ms',
          '&:hover': { transform: 'translateY(-2px)' },
        },
      },
    },
    MuiAppBar: {
      defaultProps: { elevation: 0 },
      styleOverrides: {
        root: {
          border: 0,
          borderBottom: `1px solid ${DIVIDER}`,
          borderRadius: 0,
          backgroundColor: '#FFFFFF',
          color: '#1C1917',
        },
      },
    },
    MuiDrawer: { styleOverrides: { paper: { ...DARK_SURFACE, border: 0, borderRadius: 0 } } },
    MuiTooltip: {
      styleOverrides: {
        tooltip: { ...DARK_SURFACE, fontSize: SMALL },
        arrow: { color: DARK_SURFACE.backgroundColor },
      },
    },
    MuiCollapse: { defaultProps: { timeout: 200 } },

    MuiChip: {
      styleOverrides: {
        root: { borderRadius: 6, fontFamily: CONTROLS, fontSize: SMALL },
        sizeSmall: { fontSize: EXTRA_SMALL },
      },
    },
    MuiBadge: { styleOverrides: { badge: { fontFamily: CONTROLS, fontSize: EXTRA_SMALL } } },
    MuiMenuItem: {
      styleOverrides: {
        root: {
          fontFamily: CONTROLS,
          fontSize: BASE,
          '&:hover': { backgroundColor: PALE_PRIMARY },
        },
      },
    },
    MuiTableCell: { styleOverrides: { root: { fontSize: BASE } } },

    MuiInputBase: { styleOverrides: { root: { fontFamily: CONTROLS, fontSize: BASE } } },
    MuiFormHelperText: { styleOverrides: { root: { fontSize: EXTRA_SMALL } } },
    MuiOutlinedInput: {
      styleOverrides: {
        root: {
          borderRadius: 8,
          '&.Mui-focused .MuiOutlinedInput-notchedOutline': {
            borderWidth: 2,
            borderColor: PRIMARY,
          },
        },
        notchedOutline: { borderWidth: 1.5, borderColor: DIVIDER },
      },
    },
  },
});
