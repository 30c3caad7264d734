import HomeIcon from '@mui/icons-material/Home';
import { useCallback, useEffect, useState } from 'react';
import { listen, raise } from '../../contract/events';
import type { NavData } from '../../contract/navigation';
import { ErrorBoundary } from '../kit/ErrorBoundary';
import type { ScreenProps } from '../kit/screenProps';
import { logHomeNav, printPreviousHomeNavLog } from '../utils/navigationLog';
import { printPreviousPerfLog, watchLongTasks } from '../utils/performanceLog';
import styles from './AppShell.module.css';
import { hidePhoneSplash, setLifecycleScreen, startLifecycle } from './appLifecycle';
import { HomeDashboard } from './HomeDashboard';
import { LinkToast } from './LinkToast';
import { canOpenModule, type ModuleKey, moduleRegistry } from './moduleRegistry';

interface OpenScreen {
  moduleKey: ModuleKey;
  navigationData: NavData | null;
}

/** The frame of the workspace: the header and, below it, one screen or the home dashboard. */
export function AppShell() {
  const [current, setCurrent] = useState<OpenScreen | null>(null);

  const navigateToModule = useCallback((key: string, data?: NavData | null) => {
    if (canOpenModule(key)) setCurrent({ moduleKey: key, navigationData: data ?? null });
    else reportUnknownModule(key);
  }, []);

  const goHome = (reason: string) => {
    logHomeNav(reason, current?.moduleKey, 'tap');
    setCurrent(null);
  };

  useEffect(startDiagnostics, []);
  useEffect(() => setLifecycleScreen(current?.moduleKey), [current?.moduleKey]);
  useEffect(
    () =>
      listen('qm-navigate-module', (detail) => {
        if (detail?.module) navigateToModule(detail.module, detail.data);
      }),
    [navigateToModule],
  );

  return (
    <div className={styles.shell}>
      <LinkToast />
      <header className={`qm-app-header ${styles.header}`}>
        {current && (
          <button type="button" aria-label="Home" onClick={() => goHome('header-home-button')}>
            <HomeIcon />
          </button>
        )}
        <button type="button" className={styles.logo} onClick={() => goHome('header-logo')}>
          <img src="/quillmeridian-logo.svg" alt="Quillmeridian" />
        </button>
        <button type="button" title="Credits & Sources" onClick={() => navigateToModule('CREDITS')}>
          {moduleRegistry.CREDITS.icon}
        </button>
      </header>
      <main className={`qm-main ${styles.main}`}>
        {current ? (
          <Screen key={current.moduleKey} {...current} />
        ) : (
          <HomeDashboard handleModuleClick={navigateToModule} />
        )}
      </main>
    </div>
  );
}

function Screen({ moduleKey, navigationData }: OpenScreen) {
  const { label, component: Component } = moduleRegistry[moduleKey];
  return (
    <ErrorBoundary label={label} moduleKey={moduleKey} info={{ navigationData }}>
      {Component && <Component {...({ navigationData } as ScreenProps)} />}
    </ErrorBoundary>
  );
}

function startDiagnostics(): void {
  printPreviousHomeNavLog();
  printPreviousPerfLog();
  watchLongTasks();
  startLifecycle('home');
  hidePhoneSplash();
}

function reportUnknownModule(key: string): void {
  logHomeNav('link-error-stayed', 'navigate', `link=${key} error=unknown-module`);
  raise('qm-link-toast', { message: 'That link could not be opened.' });
}
