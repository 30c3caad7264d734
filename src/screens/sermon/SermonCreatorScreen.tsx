import { on } from '@contract/events';
import { marks } from '@contract/marks';
import { Button } from '@mui/material';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ModuleShell } from '@/kit/ModuleShell';
import { usePhoneWidth } from '@/kit/phoneWidth';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabTitle } from '@/kit/useTabTitle';
import type { SermonApproach } from '@/shared/documents/sermon/approaches';
import { INSERTS, moduleScopeRef, useInsertTarget } from '@/shared/sheets/insertTarget';
import { SheetInsertPanel } from '@/shared/sheets/SheetInsertPanel';
import { sheetItemCitation } from '@/store/study/sheetText';
import { useSelected } from '@/utils/observable';
import { ApproachBuilderDialog } from './approaches/ApproachBuilderDialog';
import { ApproachPicker } from './approaches/ApproachPicker';
import { applyApproach } from './approaches/applyApproach';
import { approachOf, useApproaches } from './approaches/ownApproaches';
import {
  offerToBringBack,
  reopenSermon,
  sermonHasWork,
  startNewSermon,
} from './document/savedSermons';
import { sermonDocument, setPendingWorkflow } from './document/sermonDocument';
import { useSermonAutosave } from './document/useSermonAutosave';
import { SermonEditor } from './editor/SermonEditor';
import { type Help, SermonHelps } from './helps/SermonHelps';
import { SermonActionBar } from './phone/SermonActionBar';
import { SermonPhoneHome } from './phone/SermonPhoneHome';
import { SermonPhoneToolbar } from './phone/SermonPhoneToolbar';
import { SermonPlanner } from './planner/SermonPlanner';
import styles from './SermonCreatorScreen.module.css';
import { SermonHead, viewTitle } from './SermonHead';
import { SermonToolbar } from './SermonToolbar';
import { SermonTopBar } from './SermonTopBar';
import { SermonUndo } from './SermonUndo';

/** From an approach to a written sermon. It edits the one sermon that the page holds. */
export default function SermonCreatorScreen(props: ScreenProps<'SERMON CREATOR'>) {
  const { navigationData, panelTabId } = props;
  const isPhone = usePhoneWidth();
  const approaches = useApproaches();
  const type = useSelected(sermonDocument, ({ sermon }) => sermon.sermonType);
  const opened = useSelected(sermonDocument, (state) => state.opened);
  const hasWork = useSelected(sermonDocument, ({ sermon }) => sermonHasWork(sermon));
  /** The user has put the sermon's approach aside, and none guides the editor. */
  const [isWithoutApproach, setWithoutApproach] = useState(false);
  const approach = isWithoutApproach ? undefined : approachOf(type);
  const [isPlanning, setPlanning] = useState(false);
  /** Whether the approaches are on view, and not the editor. */
  const [isPicking, setPicking] = useState(!hasWork);
  /** The approach that is picked next is for the sermon in progress, and begins no new one. */
  const [isChanging, setChanging] = useState(false);
  const [isBuilding, setBuilding] = useState(false);
  const [help, setHelp] = useState<Help | null>(null);
  const [showsSheets, setShowsSheets] = useState(false);
  const inToolbar = useRef<HTMLElement>(null);
  const scope = moduleScopeRef(inToolbar);
  const target = useInsertTarget(scope);
  const view = isPlanning ? 'planner' : isPicking ? 'home' : 'editor';
  const saving = useSermonAutosave(view === 'editor');
  const shownHelp = view === 'editor' ? help : null;
  const toggleSheets = () => setShowsSheets(!showsSheets);

  function pick(next: SermonApproach): void {
    applyApproach(next);
    setWithoutApproach(false);
    setPicking(false);
  }

  function goHome(): void {
    setPlanning(false);
    setPicking(true);
    setChanging(false);
  }

  function showEditor(): void {
    setPlanning(false);
    setPicking(false);
  }

  function toggleHelp(next: Help): void {
    setHelp(next === shownHelp ? null : next);
    showEditor();
  }

  function changeWorkflow(): void {
    setWithoutApproach(true);
    setPicking(true);
    setChanging(true);
  }

  /** Its approach is picked next, unless it is known already. */
  async function startNew(next?: SermonApproach): Promise<void> {
    if (!(await startNewSermon())) return;
    if (next) pick(next);
    else goHome();
  }

  async function openDraft(id: string): Promise<void> {
    await reopenSermon(id);
    setWithoutApproach(false);
    showEditor();
  }

  const pending = useSelected(sermonDocument, ({ pendingWorkflow }) => pendingWorkflow);
  const applyPending = useEffectEvent((id: string) => {
    const next = approachOf(id);
    if (next) pick(next);
    setPendingWorkflow(null);
  });
  useEffect(() => {
    if (pending) applyPending(pending);
  }, [pending]);

  const replaced = useSelected(sermonDocument, (state) => state.replaced);
  useEffect(() => {
    if (replaced) offerToBringBack(replaced);
  }, [replaced]);

  // The planner would hide the sermon that was begun on a verse.
  useEffect(() => on('qm-start-sermon', () => setPlanning(false)), []);

  const openAsked = useEffectEvent(openDraft);
  useEffect(() => {
    const id = navigationData?.openSermonId;
    if (typeof id === 'string' && id) openAsked(id);
  }, [navigationData]);

  const askedDay = navigationData?.openPlanDay;
  const planDay = typeof askedDay === 'string' ? askedDay : undefined;
  useEffect(() => {
    if (navigationData?.openPlanDay) setPlanning(true);
  }, [navigationData]);

  const sought = navigationData?.findIllustration;
  const findIllustration = typeof sought === 'string' ? sought : undefined;
  const showIllustrations = useEffectEvent(() => {
    setHelp('illustrations');
    showEditor();
  });
  useEffect(() => {
    if (navigationData?.findIllustration) showIllustrations();
  }, [navigationData]);

  const phoneToolbar = (
    <SermonPhoneToolbar
      title={viewTitle(view)}
      editor={
        view === 'editor'
          ? {
              workflows: approaches,
              value: approach ?? approachOf(type),
              onChange: pick,
              onBack: goHome,
              saving,
            }
          : undefined
      }
    >
      <span ref={inToolbar} />
    </SermonPhoneToolbar>
  );
  const toolbar = (
    <SermonToolbar
      help={shownHelp}
      onToggleHelp={toggleHelp}
      onToggleSheets={toggleSheets}
      sheetsRef={inToolbar}
    />
  );
  const topBar = (
    <SermonTopBar
      isPlanning={isPlanning}
      onPlan={setPlanning}
      onNew={isPhone ? undefined : () => startNew()}
      onHome={isPhone || view === 'home' ? undefined : goHome}
    />
  );

  const isBegun = hasWork || approach !== undefined;
  const toEditor = (
    <ToEditorButton approach={approach} isBegun={isBegun} onClick={() => setPicking(false)} />
  );

  return (
    <ModuleShell
      moduleName="SERMON CREATOR"
      contentSx={{ p: 0, height: '100%' }}
      head={
        !isPhone && <SermonHead view={view} approach={approach} onChooseWorkflow={changeWorkflow} />
      }
      toolbarControls={isPhone ? phoneToolbar : toolbar}
    >
      <div className={styles.screen} {...{ [marks.noAutolink]: '' }}>
        <TabTitle tabId={panelTabId} isOpen={view === 'editor'} />
        {view === 'planner' && (
          <div className={styles.main}>
            {topBar}
            <div data-testid="sc-planner">
              <SermonPlanner key={planDay} day={planDay} onWrite={showEditor} />
            </div>
          </div>
        )}
        {view === 'home' && (
          <div className={styles.main}>
            <div className={styles.home}>
              {topBar}
              {isBegun && !isPhone && toEditor}
              {isPhone ? (
                <SermonPhoneHome
                  workflows={approaches}
                  selected={approach}
                  onNew={startNew}
                  onContinue={() => setPicking(false)}
                  onOpenDraft={openDraft}
                />
              ) : (
                <ApproachPicker
                  approaches={approaches}
                  onPick={hasWork && !isChanging ? startNew : pick}
                />
              )}
              <Button variant="outlined" onClick={() => setBuilding(true)}>
                Build your own structure
              </Button>
              {(!isBegun || isPhone) && toEditor}
            </div>
          </div>
        )}
        {view === 'editor' && (
          <div key={opened} className={styles.main}>
            <div className={styles.column}>
              {topBar}
              <SermonEditor approach={approach} />
            </div>
            {isPhone && (
              <SermonActionBar
                status={saving.status}
                onSave={saving.saveNow}
                onOpenHelp={setHelp}
                onToggleSheets={toggleSheets}
              />
            )}
          </div>
        )}
        {shownHelp && (
          <aside
            className={styles.help}
            onKeyDown={({ key, target, currentTarget }) => {
              // And not for a dialog that was opened from here.
              if (key === 'Escape' && currentTarget.contains(target as Node)) setHelp(null);
            }}
            {...{ [INSERTS]: '' }}
          >
            <SermonHelps
              help={shownHelp}
              target={target}
              findIllustration={findIllustration}
              onClose={() => setHelp(null)}
            />
          </aside>
        )}
      </div>
      {isBuilding && <ApproachBuilderDialog onClose={() => setBuilding(false)} />}
      <SermonUndo scope={scope} hasKeys={!isPlanning} onUndone={showEditor} />
      <SheetInsertPanel
        open={showsSheets}
        onClose={() => setShowsSheets(false)}
        scope={scope}
        targetName={target.name}
        onInsert={(item) => target.insert(sheetItemCitation(item))}
      />
    </ModuleShell>
  );
}

interface ToEditorProps {
  approach?: SermonApproach;
  isBegun: boolean;
  onClick(): void;
}

function ToEditorButton({ approach, isBegun, onClick }: ToEditorProps) {
  const title = useSelected(sermonDocument, ({ sermon }) => sermon.sermonTitle.trim());
  const sermon = approach ? `${approach.name} sermon` : 'sermon';
  const back = `← Back to my ${sermon}${title && `: ${title}`}`;
  return <Button onClick={onClick}>{isBegun ? back : 'Skip — start with blank template'}</Button>;
}

/** By itself, or each letter of the title would draw the screen. */
function TabTitle({ tabId, isOpen }: { tabId: string; isOpen: boolean }) {
  const title = useSelected(sermonDocument, ({ sermon }) => sermon.sermonTitle.trim());
  useTabTitle(tabId, (isOpen && title) || undefined);
  return null;
}
