import { marks } from '@contract/marks';
import { Button } from '@mui/material';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ModuleShell } from '@/kit/ModuleShell';
import { usePhoneWidth } from '@/kit/phoneWidth';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabTitle } from '@/kit/useTabTitle';
import type { SermonApproach } from '@/shared/documents/sermon/approaches';
import { moduleScopeRef, useInsertTarget } from '@/shared/sheets/insertTarget';
import { SheetInsertPanel } from '@/shared/sheets/SheetInsertPanel';
import { sheetItemCitation } from '@/store/study/sheetText';
import { useSelected } from '@/utils/observable';
import { ApproachBuilderDialog } from './approaches/ApproachBuilderDialog';
import { ApproachPicker } from './approaches/ApproachPicker';
import { applyApproach } from './approaches/applyApproach';
import { approachOf, useApproaches } from './approaches/ownApproaches';
import { UndoNotice } from './approaches/UndoNotice';
import { keepSermonInProgress, openSermon, startBlankSermon } from './document/savedSermons';
import { sermonDocument, setPendingWorkflow } from './document/sermonDocument';
import { useSermonAutosave } from './document/useSermonAutosave';
import { SermonEditor } from './editor/SermonEditor';
import { type Help, SermonHelps } from './helps/SermonHelps';
import { SermonActionBar } from './phone/SermonActionBar';
import { SermonPhoneHome } from './phone/SermonPhoneHome';
import { SermonPhoneToolbar } from './phone/SermonPhoneToolbar';
import { SermonPlanner } from './planner/SermonPlanner';
import styles from './SermonCreatorScreen.module.css';
import { SermonToolbar } from './SermonToolbar';
import { SermonTopBar } from './SermonTopBar';

/** From an approach to a written sermon. It edits the one sermon that the page holds. */
export default function SermonCreatorScreen(props: ScreenProps<'SERMON CREATOR'>) {
  const { navigationData, panelTabId } = props;
  const isPhone = usePhoneWidth();
  const approaches = useApproaches();
  const type = useSelected(sermonDocument, ({ sermon }) => sermon.sermonType);
  const [approach, setApproach] = useState<SermonApproach>();
  const [isPlanning, setPlanning] = useState(false);
  /** Whether the approaches are on view, and not the editor. */
  const [isPicking, setPicking] = useState(true);
  const [isBuilding, setBuilding] = useState(false);
  const [undo, setUndo] = useState<{ run(): void } | null>(null);
  const [help, setHelp] = useState<Help | null>(null);
  const [showsSheets, setShowsSheets] = useState(false);
  const inToolbar = useRef<HTMLElement>(null);
  const scope = moduleScopeRef(inToolbar);
  const target = useInsertTarget(scope);
  const view = isPlanning ? 'planner' : isPicking ? 'home' : 'editor';
  const saving = useSermonAutosave(isPhone && view === 'editor');
  const shownHelp = view === 'editor' ? help : null;
  const toggleSheets = () => setShowsSheets(!showsSheets);

  function pick(next: SermonApproach): void {
    const restore = applyApproach(next);
    setUndo(
      restore && {
        run() {
          restore();
          setApproach(approach);
        },
      },
    );
    setApproach(next);
    setPicking(false);
  }

  function goHome(): void {
    setPlanning(false);
    setPicking(true);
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
    setApproach(undefined);
    setPicking(true);
  }

  async function startNew(next: SermonApproach): Promise<void> {
    if (!(await keepSermonInProgress())) return;
    startBlankSermon();
    pick(next);
  }

  async function openDraft(id: string): Promise<void> {
    if (!(await keepSermonInProgress())) return;
    openSermon(id);
    setUndo(null);
    setApproach(approachOf(sermonDocument.get().sermon.sermonType));
    setPicking(false);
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

  const openAsked = useEffectEvent((id: string) => {
    setPlanning(false);
    openDraft(id);
  });
  useEffect(() => {
    const id = navigationData?.openSermonId;
    if (typeof id === 'string' && id) openAsked(id);
  }, [navigationData]);

  const phoneToolbar = (
    <SermonPhoneToolbar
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
  const workflowButton = (
    <Button color="inherit" size="small" data-testid="sc-choose-workflow" onClick={goHome}>
      {approach ? `Workflow: ${approach.name} · change` : 'Choose Workflow'}
    </Button>
  );
  const topBar = (
    <SermonTopBar
      isPlanning={isPlanning}
      onPlan={setPlanning}
      onHome={isPhone || view === 'home' ? undefined : goHome}
    />
  );

  return (
    <ModuleShell
      moduleName="SERMON CREATOR"
      contentSx={{ p: 0, height: '100%' }}
      subToolbar={view === 'editor' && !isPhone && workflowButton}
      toolbarControls={isPhone ? phoneToolbar : toolbar}
    >
      <div className={styles.screen} {...{ [marks.noAutolink]: '' }}>
        <TabTitle tabId={panelTabId} isOpen={view === 'editor'} />
        {view === 'planner' && (
          <div className={styles.main}>
            {topBar}
            <div data-testid="sc-planner">
              <SermonPlanner />
            </div>
          </div>
        )}
        {view === 'home' && (
          <div className={styles.main}>
            <div className={styles.home}>
              {topBar}
              {isPhone ? (
                <SermonPhoneHome
                  workflows={approaches}
                  selected={approach}
                  onNew={startNew}
                  onContinue={() => setPicking(false)}
                  onOpenDraft={openDraft}
                  onPick={pick}
                />
              ) : (
                <ApproachPicker approaches={approaches} onPick={pick} />
              )}
              <Button variant="outlined" onClick={() => setBuilding(true)}>
                Build your own structure
              </Button>
              <Button onClick={() => setPicking(false)}>
                {approach
                  ? `← Back to my ${approach.name} sermon`
                  : 'Skip — start with blank template'}
              </Button>
            </div>
          </div>
        )}
        {view === 'editor' && (
          <div className={styles.main}>
            <div className={styles.column}>
              {topBar}
              <SermonEditor
                approach={approach}
                onChangeWorkflow={isPhone ? undefined : changeWorkflow}
              />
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
          <aside className={styles.help}>
            <SermonHelps help={shownHelp} onClose={() => setHelp(null)} />
          </aside>
        )}
      </div>
      {isBuilding && <ApproachBuilderDialog onClose={() => setBuilding(false)} />}
      <UndoNotice undo={undo?.run} onClose={() => setUndo(null)} />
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

/** By itself, or each letter of the title would draw the screen. */
function TabTitle({ tabId, isOpen }: { tabId: string; isOpen: boolean }) {
  const title = useSelected(sermonDocument, ({ sermon }) => sermon.sermonTitle.trim());
  useTabTitle(tabId, (isOpen && title) || undefined);
  return null;
}
