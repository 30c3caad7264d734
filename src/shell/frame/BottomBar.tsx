/*
 * Shows the main screens as tabs and makes a tap feel immediate. A tap first moves the highlight,
 * and after the paint the screen itself is switched. The same tapped state times the switch:
 * setting it starts a performance phase, and clearing it ends the phase and the measurement.
 */
import { marks } from '@contract/marks';
import type { ModuleKey } from '@contract/navigation';
import { useEffect, useState } from 'react';
import { afterPaint } from '@/utils/afterPaint';
import { measureTabTap, setPerfPhase } from '@/utils/performanceLog';
import { BOTTOM_BAR_TABS } from '../menus';
import { canOpenModule } from '../moduleRegistry';
import styles from './BottomBar.module.css';
import { publishHeight } from './publishHeight';

interface Props {
  current: ModuleKey | null;
  inert: boolean;
  showModule: (key: ModuleKey) => void;
}

const measure = publishHeight('--qm-bottom-h');

export function BottomBar({ current, inert, showModule }: Props) {
  const [tapped, setTapped] = useState<{ key: ModuleKey; done: () => void } | null>(null);
  // A tap in progress outranks the current screen, so the highlight doesn't wait for navigation.
  const active = tapped?.key ?? current;
  const tabs = BOTTOM_BAR_TABS.filter(({ key }) => canOpenModule(key));

  // The measurement ends with the render that shows the tapped screen.
  useEffect(() => {
    if (!tapped) return;
    setPerfPhase(`tab:${tapped.key}`);
    return () => {
      setPerfPhase('idle');
      tapped.done();
    };
  }, [tapped]);

  // For a tab that isn't highlighted yet. A tap on the active one calls showModule directly,
  // unmeasured.
  function switchTo(key: ModuleKey) {
    const { highlighted, done } = measureTabTap(key);
    highlighted();
    setTapped({ key, done });
    // The highlight shows before the new screen is built.
    afterPaint(() => {
      showModule(key);
      // Cleared after showModule, as the highlight then falls back to current.
      setTapped(null);
    });
  }

  if (tabs.length === 0) return null;
  return (
    <nav
      ref={measure}
      aria-label="Main screens"
      className={`qm-bottom-bar ${styles.bar}`}
      inert={inert}
    >
      {tabs.map(({ key, label, icon }) => (
        <button
          key={key}
          type="button"
          {...{ [marks.bottomBarItem]: key }}
          aria-current={key === active ? 'page' : undefined}
          onClick={() => (key === active ? showModule(key) : switchTo(key))}
        >
          {icon}
          {label}
        </button>
      ))}
    </nav>
  );
}
