/*
 * Runs the making of a sermon as one screen with three views: planner, home and editor. The sermon
 * itself lives in the shared `sermonDocument`; the screen holds only the step, the planner switch,
 * the open help and the sheets panel. Buttons, navigation data and a pending workflow all end in
 * the same few functions, which change the document first and then the view. The toolbar, the
 * helps and the sheets panel share one scope and one insert target, so a text chosen beside the
 * editor can be put into it.
 */
import { on } from '@contract/events';
import { marks } from '@contract/marks';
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
import { SermonPhoneToolbar } from './phone/SermonPhoneToolbar';
import { matchSermonsAndPlan, settlePlannedTitles } from './planner/matchSermons';
import { SermonPlanner } from './planner/SermonPlanner';
import styles from './SermonCreatorScreen.module.css';
import { SermonHead, type SermonView, viewTitle } from './SermonHead';
import { SermonHome } from './SermonHome';
import { SermonToolbar } from './SermonToolbar';
import { SermonTopBar } from './SermonTopBar';
import { SermonUndo } from './SermonUndo';

/** Choosing the approach of a new sermon, or another for the one in progress, or writing. */
type Step = 'begin' | 'change approach' | 'write';

/** From an approach to a written sermon. It edits the one sermon that the page holds. */
export default function SermonCreatorScreen(props: ScreenProps<'SERMON CREATOR'>) {
  const { navigationData, panelTabId } = props;
  const isPhone = usePhoneWidth();
  const approaches = useApproaches();
  const type = useSelected(sermonDocument, ({ sermon }) => sermon.sermonType);
  // A change of this value means another sermon is on the page: it closes the help, renews the
  // insert target and, as a key, mounts the editor afresh.
  const opened = useSelected(sermonDocument, (state) => state.opened);
  const hasWork = useSelected(sermonDocument, ({ sermon }) => sermonHasWork(sermon));
  // Read once, when the screen is mounted: with work in progress it starts in the editor. Later
  // changes of `hasWork` do not move the step.
  const [step, setStep] = useState<Step>(hasWork ? 'write' : 'begin');
  /** The planner covers the step, and leads back to it. */
  const [isPlanning, setPlanning] = useState(false);
  const view = viewOf(step, isPlanning);
  /** The user has put the sermon's approach aside, and none guides the editor. */
  const [isWithoutApproach, setWithoutApproach] = useState(false);
  // The document keeps its `sermonType` while the approach is put aside; only this flag hides it
  // from the editor and the head.
  const approach = isWithoutApproach ? undefined : approachOf(type);
  const [help, setHelp] = useState<Help | null>(null);
  /** The sermon that the help is for. */
  const [helped, setHelped] = useState(opened);
  // Set while rendering, so React draws again at once and the old sermon's help never stands
  // beside the new one. Taking over `opened` makes the condition false and ends the repetition.
  if (helped !== opened) {
    setHelped(opened);
    setHelp(null);
  }
  // Leaving the editor hides the help but does not forget it, so it is there again on the way
  // back.
  const shownHelp = view === 'editor' ? help : null;
  const [showsSheets, setShowsSheets] = useState(false);
  /** In a narrow window two panels would leave nothing of the sermon. */
  function showHelp(next: Help | null): void {
    setHelp(next);
    setShowsSheets(false);
  }
  function toggleSheets(): void {
    setHelp(null);
    setShowsSheets(!showsSheets);
  }
  // The ref goes to a span in whichever of the two toolbars is drawn.
  const inToolbar = useRef<HTMLElement>(null);
  const scope = moduleScopeRef(inToolbar);
  const target = useInsertTarget(scope, opened);
  // Saves by itself only while the editor is on view; the phone's toolbar and action bar get the
  // same object.
  const saving = useSermonAutosave(view === 'editor');

  // Any step closes the planner too, since it would otherwise go on covering the step that was
  // asked for.
  function goTo(next: Step): void {
    setPlanning(false);
    setStep(next);
  }
  const goHome = () => goTo('begin');
  const showEditor = () => goTo('write');

  function toggleHelp(next: Help): void {
    // Compared with the help on view, not the one remembered: if hymns were left open and the user
    // is at home, a press on hymns shows them again and does not close them.
    showHelp(next === shownHelp ? null : next);
    showEditor();
  }

  // Gives the approach to the sermon that the document holds now. The flag must be taken back
  // here, or an approach picked after 'change approach' would not reach the editor.
  function pick(next: SermonApproach): void {
    applyApproach(next);
    setWithoutApproach(false);
    showEditor();
  }

  function changeApproach(): void {
    // The document is not touched: going on without a pick leads to the editor with no approach to
    // guide it.
    setWithoutApproach(true);
    goTo('change approach');
  }

  /** Its approach is picked next, unless it is known already. */
  async function startNew(next?: SermonApproach): Promise<void> {
    // If it does not go through, the user stays where he was, with the view unchanged. The
    // approach may be applied only after this, or it would change the sermon that is being left.
    if (!(await startNewSermon())) return;
    if (next) pick(next);
    else goHome();
  }

  async function openDraft(id: string): Promise<void> {
    // The view changes only once the draft is there. Its own approach then guides the editor, even
    // if that of the sermon before was put aside.
    if (!(await reopenSermon(id))) return;
    setWithoutApproach(false);
    showEditor();
  }

  const pending = useSelected(sermonDocument, ({ pendingWorkflow }) => pendingWorkflow);
  // An effect event, so that it uses the current `pick` without making the effect run at every
  // draw.
  const applyPending = useEffectEvent((id: string) => {
    const next = approachOf(id);
    if (next) pick(next);
    // Cleared even if no approach has this id. That makes the value change when the same id is set
    // again, and the effect runs again.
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

  // On the way into the planner, and out of it.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above.
  useEffect(() => {
    // Runs on mounting as well, and at each change of `isPlanning`. The titles are settled first,
    // and the matching follows only if that succeeded.
    settlePlannedTitles().then((isSettled) => isSettled && matchSermonsAndPlan());
  }, [isPlanning]);

  const planDay = textOf(navigationData?.openPlanDay);
  const findIllustration = textOf(navigationData?.findIllustration);
  // It asks for the help with `showHelp`, not with the toggle: a second request for an
  // illustration must not close the panel that the first one opened.
  const showRequested = useEffectEvent(() => {
    const id = textOf(navigationData?.openSermonId);
    if (id) openDraft(id);
    if (planDay) setPlanning(true);
    if (findIllustration) {
      showHelp('illustrations');
      showEditor();
    }
  });
  // Depends on the object itself, so a new one with the same fields counts as a new request.
  useEffect(() => {
    if (navigationData) showRequested();
  }, [navigationData]);

  // Only the editor has a choice of approach here. Its value falls back on the sermon's type, so
  // the choice still names an approach that was put aside.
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
  // `onNew` is wrapped, for otherwise the click event could arrive as the approach. On a phone
  // both buttons are missing, and at home there is no way home.
  const topBar = (
    <SermonTopBar
      isPlanning={isPlanning}
      onPlan={setPlanning}
      onNew={isPhone ? undefined : () => startNew()}
      onHome={isPhone || view === 'home' ? undefined : goHome}
    />
  );

  // At home a card means one of two things. With work in progress and the step 'begin' it starts a
  // new sermon; otherwise, as in 'change approach', it is applied to the present one. The keys
  // decide what starts afresh: the planner with another day, the editor with another sermon, the
  // aside with another kind of help.
  return (
    <ModuleShell
      moduleName="SERMON CREATOR"
      contentSx={{ p: 0, height: '100%' }}
      head={
        !isPhone && <SermonHead view={view} approach={approach} onChooseWorkflow={changeApproach} />
      }
      toolbarControls={isPhone ? phoneToolbar : toolbar}
    >
      <div className={styles.screen} {...{ [marks.noAutolink]: '' }}>
        <TabTitle tabId={panelTabId} view={view} />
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
              <SermonHome
                approach={approach}
                hasWork={hasWork}
                beginsNew={hasWork && step === 'begin'}
                onPick={hasWork && step === 'begin' ? startNew : pick}
                onNew={startNew}
                onContinue={showEditor}
                onOpenDraft={openDraft}
              />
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
                onOpenHelp={showHelp}
                onToggleSheets={toggleSheets}
              />
            )}
          </div>
        )}
        {shownHelp && (
          <aside
            // Each begins at its top.
            key={shownHelp}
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

/**
 * The planner wins over every step. Without it, both 'begin' and 'change approach' are drawn as
 * home.
 */
function viewOf(step: Step, isPlanning: boolean): SermonView {
  if (isPlanning) return 'planner';
  return step === 'write' ? 'editor' : 'home';
}

/** What a screen is opened with may have been stored by another version. */
function textOf(field: unknown): string | undefined {
  // An empty text counts as none, so callers can test the result for truth.
  return typeof field === 'string' && field ? field : undefined;
}

/** By itself, or each letter of the title would draw the screen. */
function TabTitle({ tabId, view }: { tabId: string; view: SermonView }) {
  // Trimmed within the selector, so a space typed at the end gives the same value.
  const title = useSelected(sermonDocument, ({ sermon }) => sermon.sermonTitle.trim());
  // An untitled sermon, and any view but the editor, falls back on the view's own title.
  useTabTitle(tabId, (view === 'editor' && title) || viewTitle(view));
  return null;
}
