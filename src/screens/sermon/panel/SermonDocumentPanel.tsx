/*
 * Shows the sermon document in a panel that is docked at one side, floats, or fills the window.
 * Whether it is open and at which side is kept in the shared sidePanel store; the floating place,
 * the drag and the full-screen flag are local. A drag starts on the title bar, floats the panel at
 * once, and docks it if it ends near an edge of the window.
 */
import { marks } from '@contract/marks';
import FocusTrap from '@mui/material/Unstable_TrapFocus';
import { type KeyboardEvent, type PointerEvent, useRef, useState } from 'react';
import { usePhoneWidth } from '@/kit/phoneWidth';
import { closePanel, type PanelSide, setPanelSide, sidePanel } from '@/kit/sidePanel';
import { useSelected } from '@/utils/observable';
import { sermonDocument } from '../document/sermonDocument';
import { DOC_FONTS, LINE_SPACINGS, labelOf } from './choices';
import { FormatSettings } from './FormatSettings';
import { PanelTitleBar } from './PanelTitleBar';
import { PanelToolRow } from './PanelToolRow';
import styles from './SermonDocumentPanel.module.css';
import { SermonPagePreview } from './SermonPagePreview';

/**
 * The top left corner in pixels, at first and whenever the Float button is used.
 */
const FLOATING_AT = { x: 100, y: 80 };
/** The share of the window at either edge where a dragged panel docks. */
const DOCK_ZONE = 0.15;

const WHERE: Record<PanelSide, string> = {
  left: '◀ Docked Left 50%',
  right: 'Docked Right 50% ▶',
  float: '◇ Floating',
};

/** The pages of the sermon, beside or above the workspace while the user writes. */
export default function SermonDocumentPanel() {
  const isOpen = useSelected(sidePanel, ({ isPanelOpen }) => isPanelOpen);
  const side = useSelected(sidePanel, ({ panelSide }) => panelSide);
  const [place, setPlace] = useState(FLOATING_AT);
  /** Where the pointer took hold, from the panel's corner. */
  const [grab, setGrab] = useState<typeof FLOATING_AT | null>(null);
  const [isFullScreen, setFullScreen] = useState(false);
  const [showsSettings, setShowsSettings] = useState(false);
  // Half of a narrow window would hold nothing.
  const isPhone = usePhoneWidth();
  // A phone always gets the full panel, whatever side is stored.
  const isFull = isPhone || isFullScreen;
  const panel = useRef<HTMLElement>(null);
  // Must come after the hooks, since React needs the same hooks in the same order at each render.
  if (!isOpen) return null;

  function startDrag(event: PointerEvent<HTMLElement>): void {
    // The press may land on an icon inside a button, so the ancestors are searched too. A drag
    // started there would capture the pointer and could rob the button of its click.
    const isOnControl = (event.target as Element).closest('button, input, [role="combobox"]');
    if (event.button !== 0 || isOnControl || !panel.current) return;
    // Measured while the panel is still where the user sees it, so that a docked panel begins to
    // float from that same place.
    const { left, top } = panel.current.getBoundingClientRect();
    // Keeps the moves coming to the title bar when the pointer runs ahead of it.
    event.currentTarget.setPointerCapture(event.pointerId);
    // With the corner at (100, 80) and a press at (130, 95) the grab is (30, 15). A move to (200,
    // 300) then puts the corner at (170, 285).
    setGrab({ x: event.clientX - left, y: event.clientY - top });
    setPlace({ x: left, y: top });
    setPanelSide('float');
  }

  function drag({ clientX, clientY }: PointerEvent): void {
    // Moves also arrive when the pointer merely passes over the bar; without a grab they do
    // nothing.
    if (grab) setPlace({ x: clientX - grab.x, y: clientY - grab.y });
  }

  function endDrag({ clientX }: PointerEvent): void {
    if (!grab) return;
    setGrab(null);
    // In a window 1200 wide, a release left of 180 docks left and one right of 1020 docks right.
    // Between them the panel stays floating, as startDrag has set it.
    if (clientX < innerWidth * DOCK_ZONE) setPanelSide('left');
    else if (clientX > innerWidth * (1 - DOCK_ZONE)) setPanelSide('right');
  }

  function chooseSide(next: PanelSide): void {
    // Only the button returns the panel to its starting place. A drag sets its own place and
    // doesn't pass through here.
    if (next === 'float') setPlace(FLOATING_AT);
    setPanelSide(next);
  }

  function press({ key }: KeyboardEvent): void {
    if (key !== 'Escape') return;
    // The first Escape leaves the full screen, and the next one closes the panel.
    if (isFullScreen) setFullScreen(false);
    else closePanel();
  }

  // The stored side is kept while the panel is full, so leaving the full screen brings it back
  // there.
  const isFloating = side === 'float' && !isFull;
  // The dock zones are drawn only during a drag. A cancelled pointer clears the grab without
  // docking, so the panel floats where the last move left it.
  return (
    <>
      {isFloating && (
        // biome-ignore lint/a11y/useKeyWithClickEvents: the panel has a button to close it.
        // biome-ignore lint/a11y/noStaticElementInteractions: as above.
        <div className={`${styles.backdrop} qm-backdrop`} onClick={closePanel} />
      )}
      {grab && (
        <>
          <div className={styles.zone}>DOCK LEFT</div>
          <div className={styles.zone}>DOCK RIGHT</div>
        </>
      )}
      {/* Who writes beside it goes on there; from a screen that it covers, the keys can't lead. */}
      <FocusTrap open disableEnforceFocus={!isFull && !isFloating}>
        <section
          ref={panel}
          tabIndex={-1}
          aria-label="Sermon Document"
          className={styles.panel}
          data-side={isFull ? 'full' : side}
          data-dragged={!!grab || undefined}
          style={isFloating ? { left: place.x, top: place.y } : undefined}
          onKeyDown={press}
          {...{ [marks.overlay]: 'sermon-document', [marks.noAutolink]: '' }}
        >
          <PanelTitleBar
            side={side}
            isPhone={isPhone}
            isFullScreen={isFullScreen}
            onSide={chooseSide}
            onToggleFullScreen={() => setFullScreen(!isFullScreen)}
            onPointerDown={startDrag}
            onPointerMove={drag}
            onPointerUp={endDrag}
            onPointerCancel={() => setGrab(null)}
          />
          <PanelToolRow
            showsSettings={showsSettings}
            onToggleSettings={() => setShowsSettings(!showsSettings)}
          />
          {showsSettings && <FormatSettings />}
          <div className={styles.ground}>
            <SermonPagePreview isFullSize={isFullScreen && !isPhone} />
          </div>
          <StatusRow where={WHERE[side]} />
        </section>
      </FocusTrap>
    </>
  );
}

function StatusRow({ where }: { where: string }) {
  const { fontFamily, fontSize, lineSpacing } = useSelected(
    sermonDocument,
    ({ docFormat }) => docFormat,
  );
  // The stored values are turned into the names that the menus show, from the same lists of
  // choices.
  const format = [
    labelOf(DOC_FONTS, fontFamily),
    `${fontSize}pt`,
    labelOf(LINE_SPACINGS, lineSpacing),
  ];
  return (
    <footer className={styles.status}>
      <span>{format.join(' · ')}</span>
      <span>{where} · Drag to reposition</span>
    </footer>
  );
}
