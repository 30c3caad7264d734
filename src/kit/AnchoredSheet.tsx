import { marks } from '@contract/marks';
import { Z_INDEX } from '@contract/zIndex';
import { Box, Drawer, type PaperProps, Portal, type SxProps, type Theme } from '@mui/material';
import FocusTrap from '@mui/material/Unstable_TrapFocus';
import {
  type KeyboardEvent,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useId,
  useState,
} from 'react';
import { usePhoneWidth } from './phoneWidth';
import { MARGIN, sheetExtent, useSheetAnchor } from './sheetAnchor';
import { useTabVisible } from './tabVisible';

interface Props {
  open: boolean;
  onClose(event: object, reason: 'backdropClick' | 'escapeKeyDown'): void;
  /** The sheet's accessible name. */
  label: string;
  testId?: string;
  maxWidth?: number;
  maxHeight?: number;
  paperSx?: SxProps<Theme>;
  phoneSx?: SxProps<Theme>;
  /** Given, a narrow window shows a bottom drawer with this surface, not a full-screen layer. */
  phoneDrawer?: PaperProps;
  /** At the pane's lower edge, which leaves what is at the top in sight. */
  atBottom?: boolean;
  /** A press outside does not close the sheet. */
  stay?: boolean;
  children?: ReactNode;
}

const column = { position: 'fixed', display: 'flex', flexDirection: 'column', outline: 'none' };

const fullScreen = {
  ...column,
  inset: 0,
  zIndex: Z_INDEX.fullScreen,
  bgcolor: '#fff',
  pt: 'env(safe-area-inset-top)',
  pb: 'env(safe-area-inset-bottom)',
};

const surface = {
  ...column,
  overflow: 'hidden',
  borderRadius: '10px',
  bgcolor: 'background.paper',
  boxShadow: 8,
  pointerEvents: 'auto',
};

/** Content over the pane of the screen that opens it: sized to that pane, and hidden with its tab. */
export function AnchoredSheet(props: Props) {
  const [marker, setMarker] = useState<HTMLElement | null>(null);
  const isPhone = usePhoneWidth();
  return (
    <>
      <span hidden ref={setMarker} />
      {props.open && isPhone && <PhoneSheet {...props} />}
      {props.open && !isPhone && marker && <PaneSheet {...props} marker={marker} />}
    </>
  );
}

function PhoneSheet(props: Props) {
  useFocusReturn();
  const { onClose, phoneDrawer, phoneSx, children } = props;
  const visibility = useTabVisible() ? undefined : 'hidden';
  if (phoneDrawer) {
    const paper = { ...named(props), ...phoneDrawer };
    return (
      <Drawer open anchor="bottom" onClose={onClose} style={{ visibility }} slotProps={{ paper }}>
        {children}
      </Drawer>
    );
  }
  return (
    <Portal>
      <FocusTrap open={!visibility} isEnabled={isOnTop} disableRestoreFocus>
        <Box {...asDialog(props)} style={{ visibility }} sx={[fullScreen, phoneSx ?? {}].flat()}>
          {children}
        </Box>
      </FocusTrap>
    </Portal>
  );
}

function PaneSheet(props: Props & { marker: HTMLElement }) {
  const { marker, onClose, maxWidth = 440, maxHeight = 640, paperSx, atBottom, stay } = props;
  const id = useId();
  const anchor = useSheetAnchor(marker);
  useFocusReturn();
  const isShown = useTabVisible() && !!anchor?.hasSize;

  const press = useEffectEvent((event: PointerEvent) => {
    if (isInPage(event.target, id)) onClose(event, 'backdropClick');
  });
  useEffect(() => {
    if (stay || !isShown) return;
    document.addEventListener('pointerdown', press, true);
    return () => document.removeEventListener('pointerdown', press, true);
  }, [stay, isShown]);

  if (!anchor) return null;
  const width = sheetExtent(anchor.width, maxWidth);
  const height = sheetExtent(anchor.height, maxHeight);
  // Chromium keeps the sheet at its pane, wherever the pane is dragged.
  const edge = (side: string, extent: number, offset = MARGIN) =>
    `clamp(${MARGIN}px, anchor(${side}, 0px) + ${offset}px, 100% - ${extent + MARGIN}px)`;
  const position = {
    positionAnchor: anchor.name,
    left: edge('left', width),
    top: atBottom ? edge('bottom', height, -height - MARGIN) : edge('top', height),
  };

  return (
    <Portal>
      <Box
        {...{ [marks.sheetShown]: isShown ? '1' : '0' }}
        style={{ visibility: isShown ? undefined : 'hidden' }}
        sx={{ position: 'fixed', inset: 0, zIndex: 'modal', pointerEvents: 'none' }}
      >
        <Box
          {...asDialog(props)}
          {...{ [marks.sheet]: id }}
          style={position}
          sx={[{ ...surface, width, height }, paperSx ?? {}].flat()}
        >
          {props.children}
        </Box>
      </Box>
    </Portal>
  );
}

/** A menu or dialog that it opened holds the focus itself. */
const isOnTop = () => !document.querySelector('.MuiModal-root:not(.MuiModal-hidden)');

function named({ label, testId }: Props) {
  return { role: 'dialog', 'aria-label': label, 'data-testid': testId };
}

function asDialog(props: Props) {
  return {
    ...named(props),
    tabIndex: -1,
    ref: takeFocus,
    onKeyDown(event: KeyboardEvent) {
      if (event.key !== 'Escape') return;
      event.stopPropagation();
      props.onClose(event, 'escapeKeyDown');
    },
  };
}

/** Who opened the sheet goes on from there. */
function useFocusReturn(): void {
  const [opener] = useState(() => document.activeElement);
  useEffect(
    () => () => {
      if (document.activeElement === document.body && opener instanceof HTMLElement)
        opener.focus({ preventScroll: true });
    },
    [opener],
  );
}

/** The sheet stands at the page's end, where the Tab key would be long in coming. */
function takeFocus(sheet: HTMLElement | null): void {
  if (sheet && !sheet.contains(document.activeElement)) sheet.focus({ preventScroll: true });
}

/** Menus, dialogs and other sheets stand outside the page's root: a press in them closes nothing. */
function isInPage(target: EventTarget | null, sheetId: string): boolean {
  if (!(target instanceof Element) || target.closest(`[${marks.sheet}="${sheetId}"]`)) return false;
  const root = document.getElementById('root');
  return root ? root.contains(target) : !target.closest('.MuiModal-root, .MuiPopper-root');
}
