import { marks } from '@contract/marks';
import CloseIcon from '@mui/icons-material/Close';
import PinnedIcon from '@mui/icons-material/PushPin';
import PinIcon from '@mui/icons-material/PushPinOutlined';
import { type HTMLAttributes, type SyntheticEvent, useEffect, useRef } from 'react';
import { findEntry } from '../../moduleRegistry';
import { useWorkbench } from '../context';
import { type Tab, togglePin } from '../list/panels';
import { closeTab } from '../list/workspace';
import { useTabLabel } from './tabLabel';
import styles from './tabs.module.css';

interface Props extends HTMLAttributes<HTMLDivElement> {
  tab: Tab;
  panelId: string;
  active: boolean;
}

/** A tab as every strip shows it: icon, name, pin and close button. */
export function TabEntry({ tab, panelId, active, className = '', ...attributes }: Props) {
  const { store } = useWorkbench();
  const label = useTabLabel(tab);
  const element = useRef<HTMLDivElement>(null);
  useEffect(() => (active && panelId ? keepInView(element.current) : undefined), [active, panelId]);

  const entry = findEntry(tab.moduleKey);
  if (!entry) return null;
  const { pin } = entry;

  const button = (act: () => void) => ({
    // Capturing, for the dock's own listeners stand on the way up.
    onPointerDownCapture: stopPropagation,
    onMouseDownCapture(event: SyntheticEvent) {
      stopPropagation(event);
      event.preventDefault();
    },
    onDoubleClickCapture: stopPropagation,
    onClickCapture(event: SyntheticEvent) {
      stopPropagation(event);
      act();
    },
  });

  return (
    <div
      ref={element}
      className={`${styles.entry} ${className} ${active ? 'qm-active' : ''}`}
      {...{ [marks.tabPanel]: panelId }}
      {...attributes}
    >
      <span className="qm-dock-tab-icon">{entry.icon}</span>
      <span className={styles.name}>{label}</span>
      {pin?.isOffered(tab.initialNavData ?? {}) && (
        <TabButton
          data-testid={pin.testId}
          aria-pressed={!!tab.pinned}
          {...(tab.pinned ? pin.pinned : pin.unpinned)}
          {...button(() => store.changePanels((panels) => togglePin(panels, tab.id)))}
        >
          {tab.pinned ? <PinnedIcon /> : <PinIcon />}
        </TabButton>
      )}
      <TabButton
        label={`Close ${label}`}
        {...button(() => store.change((workspace) => closeTab(workspace, tab.id)))}
      >
        <CloseIcon />
      </TabButton>
    </div>
  );
}

function TabButton({ label, ...attributes }: HTMLAttributes<HTMLSpanElement> & { label: string }) {
  return (
    // biome-ignore lint/a11y: a tab holds nothing else that takes the focus; Delete and P do the same.
    <span
      role="button"
      className={styles.button}
      aria-label={label}
      title={label}
      {...attributes}
    />
  );
}

/** For a tab that has the focus. */
export function pressPin(tab: EventTarget): void {
  (tab as Element).querySelector<HTMLElement>('[aria-pressed]')?.click();
}

/**
 * A strip too short for its tabs shows the one in front, however its pane is resized. One that the
 * user has scrolled stays there: the dock makes it a little longer or shorter on the way.
 */
function keepInView(entry: HTMLElement | null): (() => void) | undefined {
  const strip = entry?.closest('[role=tablist]');
  if (!entry || !strip) return undefined;
  let isScrolledAway = false;
  let placedAt = 0;
  const distance = () => {
    const [own, room] = [entry.getBoundingClientRect(), strip.getBoundingClientRect()];
    return Math.min(own.left - room.left, Math.max(0, own.right - room.right));
  };
  const observer = new ResizeObserver(() => {
    if (!isScrolledAway) {
      strip.scrollLeft += distance();
      placedAt = strip.scrollLeft;
    }
    // Not before: the dock scrolls to a new tab while that is still empty, which is no one's wish.
    strip.addEventListener('scroll', onScroll);
  });
  const onScroll = () => {
    // The event of its own scrolling comes when the strip may have been resized again.
    isScrolledAway = strip.scrollLeft !== placedAt && Math.abs(distance()) > 1;
  };
  observer.observe(strip);
  observer.observe(entry);
  return () => {
    observer.disconnect();
    strip.removeEventListener('scroll', onScroll);
  };
}

function stopPropagation(event: SyntheticEvent): void {
  event.stopPropagation();
}
