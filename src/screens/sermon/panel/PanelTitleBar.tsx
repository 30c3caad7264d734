/*
 * Draws the bar at the top of the sermon panel, with its name and the buttons to dock, float,
 * enlarge and close it. It keeps no state: the side and the full-screen flag come in as props, and
 * clicks go back through callbacks, except for closing, which calls closePanel directly.
 */
import CloseIcon from '@mui/icons-material/Close';
import DocumentIcon from '@mui/icons-material/Description';
import HandleIcon from '@mui/icons-material/DragIndicator';
import FullScreenIcon from '@mui/icons-material/Fullscreen';
import ExitFullScreenIcon from '@mui/icons-material/FullscreenExit';
import FloatIcon from '@mui/icons-material/OpenInNew';
import DockLeftIcon from '@mui/icons-material/VerticalSplit';
import { Chip, IconButton, Tooltip } from '@mui/material';
import type { ComponentProps, ReactNode } from 'react';
import { closePanel, type PanelSide } from '@/kit/sidePanel';
import styles from './SermonDocumentPanel.module.css';

/**
 * Takes the props of a header element too, so that the panel can attach its pointer handlers for
 * dragging.
 */
interface Props extends ComponentProps<'header'> {
  side: PanelSide;
  isPhone: boolean;
  isFullScreen: boolean;
  onSide(side: PanelSide): void;
  onToggleFullScreen(): void;
}

export function PanelTitleBar(props: Props) {
  // What remains after the bar's own props is spread on the header, which makes the whole bar the
  // handle.
  const { side, isPhone, isFullScreen, onSide, onToggleFullScreen, ...dragging } = props;
  const sideButton = (value: PanelSide, title: string, icon: ReactNode) => (
    <BarButton title={title} isPressed={side === value} onClick={() => onSide(value)}>
      {icon}
    </BarButton>
  );
  // A phone gets neither the side buttons nor the full-screen one, as the panel fills its screen
  // anyway. The left dock button reuses the right one's icon with a mirroring style.
  return (
    <header {...dragging} className={`${styles.titleBar} qm-noinvert`}>
      <HandleIcon fontSize="small" />
      <DocumentIcon fontSize="small" />
      <h2>SERMON DOCUMENT</h2>
      {side !== 'float' && (
        <Tooltip title="This panel stays open while you switch modules">
          <Chip size="small" label="PERSISTENT" className={styles.badge} />
        </Tooltip>
      )}
      <span className={styles.space} />
      {!isPhone && (
        <span className={styles.sides}>
          {sideButton('left', 'Dock Left (50%)', <DockLeftIcon className={styles.mirrored} />)}
          {sideButton('float', 'Float', <FloatIcon />)}
          {sideButton('right', 'Dock Right (50%)', <DockLeftIcon />)}
          <BarButton
            title={isFullScreen ? 'Exit Fullscreen' : 'Fullscreen'}
            onClick={onToggleFullScreen}
          >
            {isFullScreen ? <ExitFullScreenIcon /> : <FullScreenIcon />}
          </BarButton>
        </span>
      )}
      <BarButton title="Close Document Panel" onClick={closePanel}>
        <CloseIcon />
      </BarButton>
    </header>
  );
}

interface BarButtonProps {
  title: string;
  /**
   * Left out for buttons that aren't toggles: undefined omits aria-pressed, while false would
   * announce a toggle that is off.
   */
  isPressed?: boolean;
  onClick(): void;
  children: ReactNode;
}

function BarButton({ title, isPressed, onClick, children }: BarButtonProps) {
  return (
    <Tooltip title={title}>
      <IconButton size="small" color="inherit" aria-pressed={isPressed} onClick={onClick}>
        {children}
      </IconButton>
    </Tooltip>
  );
}
