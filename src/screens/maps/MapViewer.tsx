/*
 * Shows one map in a full-screen dialog with buttons to step through the list, to zoom and to
 * close. The screen owns the open map and is asked for another through onNavigate, while the zoom
 * is kept here. The zoom goes down to ZoomedPicture, which sizes the picture through CSS
 * variables. usePanning then notices the new size and scrolls so that the same point stays in the
 * middle.
 */
import { MAPS_FOLDER } from '@contract/maps';
import { marks } from '@contract/marks';
import CloseIcon from '@mui/icons-material/Close';
import MapIcon from '@mui/icons-material/Map';
import PreviousIcon from '@mui/icons-material/NavigateBefore';
import NextIcon from '@mui/icons-material/NavigateNext';
import ResetIcon from '@mui/icons-material/RestartAlt';
import ZoomInIcon from '@mui/icons-material/ZoomIn';
import ZoomOutIcon from '@mui/icons-material/ZoomOut';
import { Chip, Dialog, Divider, IconButton } from '@mui/material';
import {
  type CSSProperties,
  type KeyboardEvent,
  type PointerEvent,
  type ReactNode,
  type UIEvent,
  useEffect,
  useRef,
  useState,
} from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { Emoji } from '@/kit/Emoji';
import { THEME_COLORS } from '@/kit/themeColors';
import { contentUrl, logLostPicture, manifestHash } from '@/store/content';
import type { BibleMap } from './bibleMaps';
import styles from './MapViewer.module.css';

const DARK = { bgcolor: THEME_COLORS.darkSurface, color: THEME_COLORS.white };

/**
 * Quarters are exact in binary, so repeated steps do not drift, and the label shows whole
 * percentages: 1, 1.25 and 1.5 read 100%, 125% and 150%.
 */
const STEP = 0.25;
const LEAST = 0.5;
const MOST = 3;

interface Props {
  open: boolean;
  map: BibleMap | null;
  /** Those to step through; `map` is one of them. */
  maps: BibleMap[];
  onNavigate(map: BibleMap): void;
  onClose(): void;
  accent?: string;
}

export function MapViewer({ open, map, maps, onNavigate, onClose, accent }: Props) {
  // It stays between openings.
  const [zoom, setZoom] = useState(1);
  // This has to come after useState, because hooks must run in the same order on each render.
  if (!map) return null;
  // Found by id, so map may be another object than the one in the list. The third of ten reads "3
  // / 10".
  const index = maps.findIndex(({ id }) => id === map.id);

  // Past either end of the list the index gives undefined, and nothing happens. Otherwise the next
  // map starts at 100%. ZoomedPicture is keyed by the map's id and the picture's hash, so it
  // starts afresh too.
  function show(next?: BibleMap): void {
    if (!next) return;
    setZoom(1);
    onNavigate(next);
  }

  return (
    <Dialog
      fullScreen
      open={open}
      onClose={onClose}
      onKeyDown={moveMap}
      aria-labelledby="map-title"
      slotProps={{ paper: { className: `${styles.viewer} qm-noinvert`, sx: DARK } }}
    >
      <header className={styles.header}>
        <MapIcon sx={{ color: accent }} />
        <div className={styles.title}>
          <h2 id="map-title">{map.title}</h2>
          <p>{map.subtitle}</p>
        </div>
        <div className={styles.buttons}>
          <Tool label="Previous map" isDisabled={index <= 0} onClick={() => show(maps[index - 1])}>
            <PreviousIcon />
          </Tool>
          <span>
            {index + 1} / {maps.length}
          </span>
          <Tool
            label="Next map"
            isDisabled={index === maps.length - 1}
            onClick={() => show(maps[index + 1])}
          >
            <NextIcon />
          </Tool>
          <Divider orientation="vertical" flexItem />
          <Tool label="Zoom out" onClick={() => setZoom(Math.max(zoom - STEP, LEAST))}>
            <ZoomOutIcon />
          </Tool>
          <Chip size="small" label={`${Math.round(100 * zoom)}%`} />
          <Tool label="Zoom in" onClick={() => setZoom(Math.min(zoom + STEP, MOST))}>
            <ZoomInIcon />
          </Tool>
          <Tool label="Reset zoom" onClick={() => setZoom(1)}>
            <ResetIcon />
          </Tool>
          <Divider orientation="vertical" flexItem />
          <Tool label="Close" onClick={onClose}>
            <CloseIcon />
          </Tool>
        </div>
      </header>
      <ZoomedPicture key={`${map.id} ${manifestHash(map.image)}`} map={map} zoom={zoom} />
      <footer className={styles.footer}>
        <p>{map.description}</p>
        <Chip size="small" label={`Source: ${map.source}`} />
      </footer>
    </Dialog>
  );
}

/** The buttons have no use for the arrows, which scroll only what has the focus. */
function moveMap({ key, target, currentTarget }: KeyboardEvent): void {
  // After a click the focus stays on the button. Moving it to the section lets the arrows scroll
  // the picture, and preventScroll keeps the focusing itself from shifting anything. When the
  // picture has failed there is no section, and the focus stays.
  if (/^Arrow/.test(key) && target instanceof HTMLButtonElement)
    currentTarget.querySelector('section')?.focus({ preventScroll: true });
}

interface ToolProps {
  label: string;
  isDisabled?: boolean;
  onClick(): void;
  children: ReactNode;
}

/**
 * The button holds only an icon, so the label serves both as its tooltip and as its name for
 * screen readers.
 */
function Tool({ label, isDisabled, onClick, children }: ToolProps) {
  return (
    <IconButton title={label} aria-label={label} disabled={isDisabled} onClick={onClick}>
      {children}
    </IconButton>
  );
}

/** The picture has its zoomed size in the layout, so that every corner can be scrolled to. */
function ZoomedPicture({ map, zoom }: { map: BibleMap; zoom: number }) {
  // Undefined until the picture loads, then its width divided by its height, or 'failed'. Only the
  // key set in MapViewer resets it, by mounting a new component.
  const [shape, setShape] = useState<number | 'failed'>();
  const missing = useContentStatus()({ path: MAPS_FOLDER, name: 'The set of map pictures' });
  // At 100% or less there is nothing to drag. The ref is taken out, and what remains are the event
  // handlers for the section.
  const { body, ...panning } = usePanning(zoom > 1);

  // Both hooks stand above this early return so that their order holds. The zoom buttons still
  // scale the placeholder.
  if (shape === 'failed')
    return (
      <div className={styles.body}>
        <div className={styles.placeholder} style={{ scale: zoom }}>
          <Emoji>🗺️</Emoji>
          <strong>{map.title}</strong>
          <p>
            Place map image at: <code>{map.image}</code>
          </p>
          {missing && <p>{missing}</p>}
        </div>
      </div>
    );
  // A picture of 1600 by 1000 has the shape 1.6; until it has loaded, 1.5 stands in. The cast is
  // needed because CSSProperties does not know custom properties.
  const sizes = { '--zoom': zoom, '--shape': shape ?? 1.5 } as CSSProperties;
  return (
    <section
      ref={body}
      className={styles.body}
      style={{ ...sizes, cursor: zoom > 1 ? 'grab' : undefined }}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it.
      tabIndex={0}
      aria-label={map.title}
      {...{ [marks.sidewaysScroll]: '' }}
      {...panning}
    >
      <img
        src={encodeURI(contentUrl(map.image))}
        alt={map.title}
        draggable={false}
        onLoad={({ currentTarget: { naturalWidth, naturalHeight } }) =>
          setShape(naturalWidth / naturalHeight)
        }
        onError={() => {
          logLostPicture(map.image);
          setShape('failed');
        }}
      />
    </section>
  );
}

/** A drag moves the picture; while it grows or shrinks, its middle stays where it is. */
function usePanning(isZoomed: boolean) {
  const body = useRef<HTMLElement>(null);
  // The point in the middle of the view, as fractions of the whole scrollable size, which still
  // hold when that size changes. As a ref it can follow the scrolling without a render.
  const middle = useRef({ x: 0.5, y: 0.5 });

  // Runs once for each mounted picture, which is enough because another map mounts a new
  // ZoomedPicture.
  useEffect(() => {
    const box = body.current;
    const picture = box?.firstElementChild;
    if (!box || !picture) return;
    // The observer reports after layout, when scrollWidth and scrollHeight already have their new
    // values. It also reports once at the start, which centres a picture larger than the pane.
    const observer = new ResizeObserver(() => {
      const { x, y } = middle.current;
      // With x at 0.5, a pane 1000 wide and a picture grown to 2000, this gives 1000 - 500 = 500.
      // The browser limits values beyond the edges.
      const left = x * box.scrollWidth - box.clientWidth / 2;
      box.scrollTo(left, y * box.scrollHeight - box.clientHeight / 2);
    });
    observer.observe(picture);
    return () => observer.disconnect();
  }, []);

  function onPointerDown({ currentTarget, pointerId, pointerType }: PointerEvent): void {
    // Touch is left to the browser's own scrolling. The capture keeps a drag going outside the
    // section, and the browser ends it when the button is released.
    if (isZoomed && pointerType === 'mouse') currentTarget.setPointerCapture(pointerId);
  }

  function onPointerMove({ currentTarget, pointerId, movementX, movementY }: PointerEvent): void {
    // The capture itself tells that a drag is on, so no flag is needed. The signs are reversed so
    // that the picture follows the pointer: 10 to the right scrolls 10 to the left.
    if (currentTarget.hasPointerCapture(pointerId)) currentTarget.scrollBy(-movementX, -movementY);
  }

  function onScroll({ currentTarget: box }: UIEvent): void {
    // The reverse of the sum in the observer: (500 + 1000 / 2) / 2000 is 0.5. Both must change
    // together, or the picture would jump when zoomed.
    middle.current = {
      x: (box.scrollLeft + box.clientWidth / 2) / box.scrollWidth,
      y: (box.scrollTop + box.clientHeight / 2) / box.scrollHeight,
    };
  }

  return { body, onPointerDown, onPointerMove, onScroll };
}
