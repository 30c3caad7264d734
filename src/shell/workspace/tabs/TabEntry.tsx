import { marks } from '@contract/marks';
import CloseIcon from '@mui/icons-material/Close';
import PinnedIcon from '@mui/icons-material/PushPin';
import PinIcon from '@mui/icons-material/PushPinOutlined';
import { type HTMLAttributes, type SyntheticEvent, useEffect, useRef } from 'react';
import { findEntry } from '../../moduleRegistry';
import { useWorkbench } from '../context';
import { type Tab, togglePin } from '../list/panels';
import { closeTab } from '../list/workspace';
import { StripButton } from './StripButton';
import { tabLabel } from './tabLabel';
import styles from './tabs.module.css';

interface Props extends HTMLAttributes<HTMLDivElement> {
  tab: Tab;
  panelId: string;
  active: boolean;
}

/** A tab as every strip shows it: icon, name, pin and close button. */
export function TabEntry({ tab, panelId, active, className = '', ...attributes }: Props) {
  const { store } = useWorkbench();
  const element = useRef<HTMLDivElement>(null);
  useEffect(() => (active && panelId ? keepInView(element.current) : undefined), [active, panelId]);

  const entry = findEntry(tab.moduleKey);
  if (!entry) return null;
  const { pin } = entry;
  const label = tabLabel(tab);

  const button = (act: () => void) => ({
    tabIndex: active ? 0 : -1,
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
      {label}
      {pin?.isOffered(tab.initialNavData ?? {}) && (
        <StripButton
          data-testid={pin.testId}
          aria-pressed={!!tab.pinned}
          {...(tab.pinned ? pin.pinned : pin.unpinned)}
          {...button(() => store.changePanels((panels) => togglePin(panels, tab.id)))}
        >
          {tab.pinned ? <PinnedIcon /> : <PinIcon />}
        </StripButton>
      )}
      <StripButton
        label={`Close ${label}`}
        {...button(() => store.change((workspace) => closeTab(workspace, tab.id)))}
      >
        <CloseIcon />
      </StripButton>
    </div>
  );
}

/** A strip too short for its tabs shows the one in front, however its pane is resized. */
function keepInView(entry: HTMLElement | null): (() => void) | undefined {
  const strip = entry?.closest('[role=tablist]');
  if (!entry || !strip) return undefined;
  const observer = new ResizeObserver(() => {
    const [own, room] = [entry.getBoundingClientRect(), strip.getBoundingClientRect()];
    strip.scrollLeft += Math.min(own.left - room.left, Math.max(0, own.right - room.right));
  });
  observer.observe(strip);
  observer.observe(entry);
  return () => observer.disconnect();
}

function stopPropagation(event: SyntheticEvent): void {
  event.stopPropagation();
}
