/*
 * Shows side panes in one of two frames: a drawer with a single pane, or a pinned column with
 * several. Both wrap the same `Pane`, which draws the heading and the buttons it is given and
 * leaves the content to `PaneBody`. The shared `panesPinned` setting is switched on from the
 * drawer and off from the column. The drawer also closes on Escape or on a press outside it,
 * whereas the column closes only through its buttons or its `api`.
 */
import { marks } from '@contract/marks';
import CloseIcon from '@mui/icons-material/Close';
import PinIcon from '@mui/icons-material/PushPin';
import UnpinIcon from '@mui/icons-material/PushPinOutlined';
import IconButton from '@mui/material/IconButton';
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { PaneBody } from './PaneBody';
import styles from './PaneStack.module.css';
import { PANE_KINDS, type PaneStackApi, type WordStudyPane } from './paneContext';
import { paneRefLabel } from './panes';
import { panesPinned } from './panesPinned';

const FIXED = { [marks.headerFixed]: '', [marks.noAutolink]: '' };

/** A press here, or while one of these is open, does not close the drawer. */
const KEEPS_OPEN = `[${marks.overlay}], [data-ws-keep-drawer], .MuiPopover-root, .MuiModal-root,
  .MuiPopper-root, [role="dialog"], [role="menu"]`;
const OPEN_POPUP = `[${marks.overlay}="verse-popup"], [${marks.overlay}="word-popup"]`;

/** One side pane over the study; it closes when the user goes on with that. */
export function PaneDrawer({ pane, onClose }: { pane: WordStudyPane; onClose(): void }) {
  const drawer = useRef<HTMLElement>(null);
  // Empty, not null, for a pane without a verse. The `label && …` parts of the aria labels rely on
  // that, as null would be printed as the word "null".
  const label = paneRefLabel(pane.ref);
  const kind = PANE_KINDS[pane.kind];
  // Calls the `onClose` of the latest render, so the effect can subscribe once per mount without
  // holding on to an old callback.
  const close = useEffectEvent(onClose);

  useEffect(() => {
    // One controller removes both listeners. It is passed whole as the options of the first, which
    // works because `addEventListener` reads just its `signal` property.
    const stop = new AbortController();
    const onKey = (event: KeyboardEvent) => {
      // An Escape that another handler has already used, and marked with `preventDefault`, leaves
      // the drawer open.
      if (event.key === 'Escape' && !event.defaultPrevented) close();
    };
    const onPress = ({ target }: Event) => {
      if (!(target instanceof Element) || drawer.current?.contains(target)) return;
      // The first test looks at the ancestors of the pressed element, the second at the whole
      // page: while a verse or word popup is open, a press anywhere keeps the drawer.
      if (!target.closest(KEEPS_OPEN) && !document.querySelector(OPEN_POPUP)) close();
    };
    window.addEventListener('keydown', onKey, stop);
    // The capture phase runs this before the handlers of the pressed element. A popup that those
    // would close is still in the page when `onPress` looks for it, and a `stopPropagation` there
    // can't hide the press.
    document.addEventListener('pointerdown', onPress, { capture: true, signal: stop.signal });
    return () => stop.abort();
  }, []);

  return (
    <aside
      ref={drawer}
      data-testid="ws-drawer"
      className={styles.drawer}
      aria-label={label ? `${kind} — ${label}` : kind}
      {...FIXED}
    >
      <Pane
        pane={pane}
        isAlone
        buttons={
          <>
            <IconButton
              size="small"
              data-testid="ws-drawer-pin"
              aria-pressed={false}
              aria-label="Pin as a column"
              title="Pin: keep it open as a column beside the study"
              onClick={() => panesPinned.set(true)}
            >
              <UnpinIcon fontSize="small" />
            </IconButton>
            <IconButton
              size="small"
              data-testid="ws-drawer-close"
              title="Close (Esc)"
              aria-label={`Close the ${kind}${label && ` for ${label}`}`}
              onClick={onClose}
            >
              <CloseIcon fontSize="small" />
            </IconButton>
          </>
        }
      />
    </aside>
  );
}

interface PinnedProps {
  panes: WordStudyPane[];
  api: PaneStackApi;
  /** There is room for the column beside the study; otherwise it stands below. */
  beside: boolean;
}

/** Several side panes that stay while the user goes on. */
export function PinnedPanes({ panes, api, beside }: PinnedProps) {
  // The drawer has room for one pane, so the stack is cut down with `keepTop` before the setting
  // changes.
  function unpin() {
    api.keepTop();
    panesPinned.set(false);
  }

  return (
    <aside
      data-testid="ws-panes"
      className={styles.column}
      data-beside={beside ? '1' : undefined}
      aria-label="Verse panes (pinned)"
      {...FIXED}
    >
      <header>
        <span>{panes.length > 1 ? `Pinned · ${panes.length} open` : 'Pinned'}</span>
        <IconButton
          size="small"
          data-testid="ws-drawer-pin"
          aria-pressed
          aria-label="Unpin"
          title="Unpin: open as a drawer over the study"
          onClick={unpin}
        >
          <PinIcon fontSize="small" />
        </IconButton>
        <IconButton
          size="small"
          data-testid="ws-drawer-close"
          title="Close all"
          aria-label="Close the pinned column"
          onClick={api.closeAll}
        >
          <CloseIcon fontSize="small" />
        </IconButton>
      </header>
      <div className={styles.panes}>
        {panes.map((pane) => {
          const label = paneRefLabel(pane.ref);
          return (
            <Pane
              key={pane.id}
              pane={pane}
              isAlone={panes.length === 1}
              buttons={
                <IconButton
                  size="small"
                  data-testid="ws-pane-close"
                  title="Close"
                  aria-label={`Close the ${PANE_KINDS[pane.kind]} pane${label && ` for ${label}`}`}
                  onClick={() => api.close(pane.id)}
                >
                  <CloseIcon fontSize="small" />
                </IconButton>
              }
            />
          );
        })}
      </div>
    </aside>
  );
}

interface PaneProps {
  pane: WordStudyPane;
  /** It has all the height there is. */
  isAlone: boolean;
  buttons: ReactNode;
}

function Pane({ pane, isAlone, buttons }: PaneProps) {
  const { kind, ref } = pane;
  // The lexicon puts its controls into an element of this header, which doesn't exist during the
  // first render. React passes the element to `setSlot` once it is mounted, and the second render
  // then draws the body with a real `headSlot`. Other kinds have no slot and draw their body at
  // once. Holding the element in a plain ref would cause no second render, and the lexicon would
  // stay blank.
  const [slot, setSlot] = useState<Element | null>(null);
  const label = paneRefLabel(ref);
  return (
    <section
      data-testid="ws-pane"
      data-kind={kind}
      data-ref={label}
      data-alone={isAlone ? '' : undefined}
      className={styles.pane}
    >
      <header data-ws-pane-head="">
        <h3>
          {label && <b>{label}</b>}
          {label && ' — '}
          {PANE_KINDS[kind]}
        </h3>
        {kind === 'lexicon' && (
          <div ref={setSlot} data-testid="ws-pane-head-slot" className={styles.slot} />
        )}
        {buttons}
      </header>
      {(kind !== 'lexicon' || slot) && <PaneBody pane={pane} isAlone={isAlone} headSlot={slot} />}
    </section>
  );
}
