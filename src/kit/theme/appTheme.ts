// By its path: the build's configuration reads this file, and knows no aliases.

import { createTheme } from '@mui/material/styles';
import { COLORS } from '../../../contract/colors.ts';
import { TooltipPopper } from './tooltipPopper.ts';

const READING = '"Source Serif 4", Georgia, serif';
const HEADINGS = 'Merriweather, Georgia, serif';
const CONTROLS = 'var(--qm-font-controls)';

const DARK_SURFACE = {
  backgroundColor: 'var(--qm-dark-surface)',
  color: 'var(--qm-text-on-dark)',
};
/** Two heights, for all that is pressed: in a row of tools, and where it stands alone. */
const LOW = 32;
const HIGH = 40;
const FILLED = {
  borderColor: 'var(--qm-fill)',
  backgroundColor: 'var(--qm-fill)',
  color: 'var(--qm-on-fill)',
};
/** Around what is filled the ring would only make it larger. */
const RING_INSIDE = { outline: '2px solid currentcolor', outlineOffset: -4 };

/** MUI's grey is too faint to find, and too dark for what is written small in the row. */
const FOCUSED_ROW = {
  // MUI's own class comes too late for the first row of a menu that opens.
  '&:focus-visible, &.Mui-focusVisible, &.Mui-selected.Mui-focusVisible': {
    outline: '2px solid var(--qm-deep-plum)',
    outlineOffset: -2,
    backgroundColor: 'var(--qm-lavender)',
  },
};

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
    primary: {
      main: COLORS.deepPlum,
      light: '#6B2FA0',
      dark: '#380062',
      contrastText: COLORS.white,
    },
    secondary: {
      main: COLORS.crimson,
      light: '#E84A6A',
      dark: '#B01030',
      contrastText: COLORS.white,
    },
    info: { main: '#3B6B8A', light: '#5A8BAA', dark: '#2A4D66', contrastText: COLORS.white },
    success: { main: '#4A7A5B', light: '#6B9B7C', dark: '#345A42' },
    warning: { main: '#C9A84C', light: '#E2D5A0', dark: '#9E8339' },
    error: { main: COLORS.crimson, light: '#E84A6A', dark: '#B01030' },
    background: { default: COLORS.pageBackground, paper: COLORS.white },
    text: { primary: COLORS.textPrimary, secondary: COLORS.textSecondary, disabled: '#9C9590' },
    divider: COLORS.divider,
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
    // The focus has the page's own ring, also here, and no pulse.
    MuiButtonBase: {
      styleOverrides: {
        root: {
          '&.Mui-focusVisible': { outline: '2px auto var(--qm-deep-plum)' },
          '& .MuiTouchRipple-ripplePulsate': { display: 'none' },
        },
      },
    },
    MuiButton: {
      defaultProps: { disableElevation: true },
      styleOverrides: {
        root: { minHeight: HIGH, borderRadius: 8, lineHeight: 1.3 },
        contained: {
          '&.Mui-focusVisible': RING_INSIDE,
          // A disabled button keeps MUI's grey. `:where` leaves the screens' own colours their weight.
          '&.MuiButton-colorPrimary:where(:not(.Mui-disabled))': FILLED,
          '&:hover': {
            transform: 'translateY(-1px)',
            boxShadow: '0 4px 12px rgb(from var(--qm-shadow) r g b / 0.2)',
          },
          // The row of pixels that it has left still counts: a button that loses the mouse by
          // rising would go up and down for ever, and miss clicks.
          '&:hover::after': { content: '""', position: 'absolute', inset: '100% 0 -1px' },
        },
        outlined: {
          borderWidth: 1.5,
          // Some stand on a dark ground, with white letters.
          '&:hover': {
            borderWidth: 1.5,
            backgroundColor: 'rgb(from currentcolor r g b / 0.05)',
          },
        },
        sizeSmall: { minHeight: LOW, fontSize: SMALL },
      },
    },
    MuiIconButton: {
      styleOverrides: {
        root: { minWidth: HIGH, minHeight: HIGH },
        sizeSmall: { minWidth: LOW, minHeight: LOW },
      },
    },
    // Drawn like the `qm-choice` of page.css.
    MuiToggleButtonGroup: {
      styleOverrides: {
        root: {
          flexWrap: 'wrap',
          gap: 6,
          // MUI joins the buttons: those inside have no corners, and no edge between them.
          '&& .MuiToggleButtonGroup-grouped': {
            margin: 0,
            border: '1px solid var(--qm-lavender-mid)',
            borderRadius: 8,
          },
        },
      },
    },
    MuiToggleButton: {
      // They look like the buttons beside them, which Tab reaches one by one.
      defaultProps: { tabIndex: 0 },
      styleOverrides: {
        root: {
          minHeight: HIGH,
          padding: '4px 12px',
          backgroundColor: 'var(--qm-white)',
          color: 'var(--qm-deep-plum)',
          lineHeight: 1.3,
          '&&.Mui-selected, &&.Mui-selected:hover': FILLED,
          '&&.Mui-selected.Mui-focusVisible': RING_INSIDE,
        },
        sizeSmall: { minHeight: LOW, fontSize: SMALL },
      },
    },

    MuiSlider: {
      styleOverrides: {
        thumb: {
          '&.Mui-focusVisible': { outline: '2px solid var(--qm-deep-plum)', outlineOffset: 3 },
        },
      },
    },

    // By night its white knob would be as dark as the ground.
    MuiSwitch: {
      styleOverrides: { thumb: { border: '1px solid var(--qm-text-secondary)' } },
    },

    MuiPaper: {
      defaultProps: { elevation: 0 },
      styleOverrides: { root: { border: `1px solid var(--qm-divider)`, borderRadius: 10 } },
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
          borderBottom: `1px solid var(--qm-divider)`,
          borderRadius: 0,
          backgroundColor: 'var(--qm-white)',
          color: 'var(--qm-text-primary)',
        },
      },
    },
    MuiDrawer: { styleOverrides: { paper: { ...DARK_SURFACE, border: 0, borderRadius: 0 } } },
    MuiTooltip: {
      // It may lie over what one wants to click next.
      defaultProps: {
        disableInteractive: true,
        slotProps: { popper: { component: TooltipPopper } },
      },
      styleOverrides: {
        tooltip: { ...DARK_SURFACE, fontFamily: CONTROLS, fontSize: SMALL },
        arrow: { color: DARK_SURFACE.backgroundColor },
      },
    },
    MuiCircularProgress: { defaultProps: { 'aria-label': 'Loading' } },
    MuiLinearProgress: {
      defaultProps: { 'aria-label': 'Progress' },
      // Paler than the bar, or else nothing done looks like all.
      styleOverrides: { root: { backgroundColor: 'var(--qm-lavender-dark)' } },
    },
    MuiCollapse: { defaultProps: { timeout: 200 } },

    MuiChip: {
      styleOverrides: {
        root: { borderRadius: 6, fontFamily: CONTROLS, fontSize: SMALL },
        sizeSmall: { fontSize: EXTRA_SMALL },
        filled: {
          '&.MuiChip-colorPrimary': FILLED,
          '&.MuiChip-colorPrimary.Mui-focusVisible': RING_INSIDE,
          // Its own gold would be as light as the letters by night.
          '&.MuiChip-colorWarning': {
            backgroundColor: 'var(--qm-hashtag-fill)',
            color: 'var(--qm-hashtag-text)',
          },
        },
      },
    },
    MuiAlert: {
      styleOverrides: {
        root: { fontFamily: CONTROLS, fontSize: MEDIUM },
        // A message that fills its line to the last pixel could be scrolled, and Tab would stop there.
        message: { overflow: 'visible' },
      },
    },
    MuiBadge: { styleOverrides: { badge: { fontFamily: CONTROLS, fontSize: EXTRA_SMALL } } },
    MuiMenuItem: {
      styleOverrides: {
        root: {
          fontFamily: CONTROLS,
          fontSize: BASE,
          '&:hover': { backgroundColor: 'var(--qm-hover)' },
          ...FOCUSED_ROW,
        },
      },
    },
    MuiListSubheader: { styleOverrides: { root: { fontFamily: CONTROLS } } },
    MuiAutocomplete: {
      styleOverrides: {
        paper: {
          fontFamily: CONTROLS,
          // MUI leaves it white where there is a touch screen, and Enter takes it all the same.
          '& [role=option].Mui-focused.Mui-focused': { backgroundColor: 'var(--qm-lavender)' },
        },
      },
    },
    MuiListItemText: {
      styleOverrides: { primary: { fontFamily: CONTROLS }, secondary: { fontFamily: CONTROLS } },
    },
    MuiListItemButton: { styleOverrides: { root: FOCUSED_ROW } },
    MuiTableCell: { styleOverrides: { root: { fontSize: BASE } } },

    MuiInputBase: {
      styleOverrides: {
        root: { fontFamily: CONTROLS, fontSize: BASE },
        input: { '&&::placeholder': { color: 'var(--qm-text-secondary)', opacity: 1 } },
      },
    },
    MuiFormLabel: { styleOverrides: { root: { fontFamily: CONTROLS } } },
    // Its label would be drawn over a head that the field scrolls under.
    MuiFormControl: { styleOverrides: { root: { isolation: 'isolate' } } },
    MuiFormControlLabel: { styleOverrides: { label: { fontFamily: CONTROLS } } },
    MuiFormHelperText: { styleOverrides: { root: { fontSize: EXTRA_SMALL } } },
    MuiOutlinedInput: {
      styleOverrides: {
        root: {
          borderRadius: 8,
          '&.Mui-focused .MuiOutlinedInput-notchedOutline': {
            borderWidth: 2,
            borderColor: 'var(--qm-deep-plum)',
          },
        },
        notchedOutline: { borderWidth: 1.5, borderColor: 'var(--qm-divider)' },
      },
    },
  },
});
