/*
 * Draws the frame of the workspace and ties its parts to one navigation object. Header, sidebar,
 * bottom bar, dashboard and library search ask that object for a screen. Its state comes back as
 * `current`, which goes to the parts that mark the active screen and, when empty, brings up the
 * home dashboard. PanelManager gets the same store and state for the open screens. Reading in a
 * transcript hides this frame for a time without unmounting it.
 */
import { useEffect, useLayoutEffect, useState } from 'react';
import { setLifecycleScreen } from '@/kit/appLifecycle';
import { enterNextField } from '@/kit/enterNextField';
import { leadToMatches } from '@/kit/leadToMatches';
import { onDemand } from '@/kit/onDemand';
import { sidePanel } from '@/kit/sidePanel';
import { runningTour } from '@/kit/tours/runningTour';
import { UndoOffer } from '@/kit/UndoOffer';
import { watchLinkErrors } from '@/scripture/linkFailures';
import { isPhoneApp } from '@/store/platform';
import { useSelected } from '@/utils/observable';
import { AddToSheet } from './AddToSheet';
import styles from './AppShell.module.css';
import { focusNextPart } from './focusNextPart';
import { AppHeader } from './frame/AppHeader';
import { BottomBar } from './frame/BottomBar';
import { CrashNotice } from './frame/CrashNotice';
import { ImmersiveMode } from './frame/ImmersiveMode';
import { SidebarDrawer } from './frame/SidebarDrawer';
import { usePhoneLayout } from './frame/usePhoneLayout';
import { useSidebar } from './frame/useSidebar';
import { HomeDashboard } from './home/HomeDashboard';
import { ignoreTyping } from './ignoreTyping';
import { keepFocusNear } from './keepFocusNear';
import { keepSelectionInScreen } from './keepSelectionInScreen';
import { LinkToast } from './LinkToast';
import { lazyScreen } from './lazyScreen';
import { openableSections } from './menus';
import { preloadScreen } from './moduleRegistry';
import { useNavigation } from './navigation/useNavigation';
import { keepFrameStill } from './pageScroll';
import { SidePanel } from './SidePanel';
import { scrollRowsByWheel } from './scrollRowsByWheel';
import { showChosenInRow } from './showChosenInRow';
import { showFocus } from './showFocus';
import { startWorkspace } from './startSteps';
import { usePeopleAvailable } from './usePeopleAvailable';
import { PanelManager } from './workspace/PanelManager';

const IngestionPage = lazyScreen(() => import('@/screens/transcript/IngestionPage'));
const DesktopOnlyDialog = onDemand(() => import('./frame/DesktopOnlyDialog'));
const TourLayer = onDemand(() => import('./tours/TourLayer'));

/** The frame of the workspace: header and sidebar around the open screens or the home dashboard. */
export function AppShell() {
  // The label of a screen that navigation reports through this setter; null means that no dialog
  // is shown.
  const [desktopOnly, setDesktopOnly] = useState<string | null>(null);
  const { navigation, store, state } = useNavigation(setDesktopOnly);
  const { current } = state;
  const [isIngesting, setIngesting] = useState(false);
  // False while the panel is closed, otherwise its side. Only `left` and `right` count as standing
  // beside the sidebar; the `data-panel-side` attribute below is left out when this is false.
  const besidePanel = useSelected(sidePanel, (panel) => panel.isPanelOpen && panel.panelSide);
  const isTouring = useSelected(runningTour, ({ tour }) => tour !== null);
  const sidebar = useSidebar(besidePanel === 'left' || besidePanel === 'right');
  // Only a drawer lies over the page. While it is open, the main part and the bottom bar are
  // inert, so focus and clicks cannot reach what is behind it; an open sidebar in a wide window
  // blocks nothing.
  const isBehindMenu = sidebar.narrow && sidebar.open;
  const isPhone = usePhoneLayout();
  // The comparison turns an answer that is not yet known into false, so the sections are built
  // without people until it is a definite yes.
  const hasPeople = usePeopleAvailable() === true;
  // A desktop window with large text is as narrow as a phone, and all screens work in it.
  const sections = openableSections({ isPhone: isPhoneApp(), hasPeople });

  // A screen is drawn once its pane stands; its code comes meanwhile, beside the layout's.
  useLayoutEffect(() => preloadScreen(current), [current]);
  // The screen is read from `navigation` and not from `current`, so the effect does not depend on
  // it and the start steps do not run again with each change of screen.
  useEffect(() => startWorkspace(navigation.state().current), [navigation]);
  // From here to `showFocus` the functions are themselves the effects: with empty dependencies
  // they run once after mounting, and a function they return is called on unmounting.
  useEffect(watchLinkErrors, []);
  useEffect(keepFrameStill, []);
  useEffect(keepSelectionInScreen, []);
  useEffect(ignoreTyping, []);
  useEffect(keepFocusNear, []);
  useEffect(focusNextPart, []);
  useEffect(enterNextField, []);
  useEffect(leadToMatches, []);
  useEffect(scrollRowsByWheel, []);
  useEffect(showChosenInRow, []);
  useEffect(showFocus, []);
  useEffect(() => setLifecycleScreen(current), [current]);

  // Blank text opens nothing. A further search while the Search screen is open takes the same path
  // and gives it the new query.
  function searchLibrary(text: string) {
    const query = text.trim();
    if (query) navigation.showModule('SEARCH', { query });
  }

  // The ingestion page is closed before the question is asked, so a no leads back to the workspace
  // as it was. If the import or the ingestion throws, that line is not reached and the page stays
  // open.
  async function readTranscript(text: string, fileName: string) {
    const { ingestTranscript } = await import('@/screens/transcript/lastTranscript');
    const { title } = ingestTranscript(text, fileName);
    setIngesting(false);
    if (confirm(`Ingested ${title}. Open viewer?`)) navigation.showModule('TRANSCRIPT_VIEWER');
  }

  // The shell is hidden, not removed, while a transcript is read in, so the open screens keep
  // their state. The key on ImmersiveMode does the opposite: it mounts that part afresh for each
  // screen.
  return (
    <>
      {isIngesting && (
        <IngestionPage
          onProcessingComplete={readTranscript}
          onOpenLast={() => {
            setIngesting(false);
            navigation.showModule('TRANSCRIPT_VIEWER');
          }}
          onClose={() => setIngesting(false)}
        />
      )}
      <div className={styles.shell} hidden={isIngesting} data-panel-side={besidePanel || undefined}>
        <SidePanel />
        <LinkToast />
        <UndoOffer />
        <AddToSheet />
        <CrashNotice onReopen={navigation.showModule} />
        {sidebar.narrow && <ImmersiveMode key={current} />}
        <AppHeader
          current={current}
          navigation={navigation}
          sidebar={sidebar}
          isPhone={isPhone}
          onLibrarySearch={searchLibrary}
        />
        <div className={styles.row}>
          <SidebarDrawer
            {...sidebar}
            sections={sections}
            activeKey={current}
            onPick={({ key }) => sidebar.closeAndRun(() => navigation.openFromSidebar(key))}
          />
          <main className={`qm-main ${styles.main}`} inert={isBehindMenu}>
            {!current && (
              <HomeDashboard
                sections={sections}
                handleModuleClick={navigation.openFromSidebar}
                onOpenIngestion={() => setIngesting(true)}
              />
            )}
            <PanelManager store={store} navigation={navigation} {...state} />
          </main>
        </div>
        {desktopOnly && (
          <DesktopOnlyDialog label={desktopOnly} onClose={() => setDesktopOnly(null)} />
        )}
        {isPhone && (
          <BottomBar current={current} inert={isBehindMenu} showModule={navigation.showModule} />
        )}
        {isTouring && <TourLayer />}
      </div>
    </>
  );
}
