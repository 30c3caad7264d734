/*
 * Shows one of three views: the builder, a worksheet, or the list of workflows. The states
 * building and worksheet decide, the builder first. The stored workflows come from useWorkflows,
 * and each worksheet that is opened or changed takes along a copy of its workflow. On mounting,
 * the saved place of the tab is restored before any navigation request is looked at, and such a
 * place keeps the request from opening anything.
 */
import { isPlainObject } from '@core/isPlainObject';
import { useCallback, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { ModuleShell, PAGE_GROUND } from '@/kit/ModuleShell';
import { Notice } from '@/kit/Notice';
import { paneWidthClass, usePaneWidth } from '@/kit/paneWidth';
import { ScreenHead } from '@/kit/ScreenHead';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabPlace } from '@/kit/useTabPlace';
import { withUndo } from '@/kit/withUndo';
import { kvStore } from '@/store/kvStore';
import { WorkflowBuilder } from './builder/WorkflowBuilder';
import { WorkflowList } from './list/WorkflowList';
import styles from './StudyWorkflowsScreen.module.css';
import { findDraft } from './store/drafts';
import { normaliseWorkflow, type StudyWorkflow } from './store/workflow';
import {
  deleteWorkflow,
  listWorkflows,
  saveEdited,
  subscribeWorkflows,
  workflowFromTemplate,
} from './store/workflows';
import { findTemplate } from './templates/templates';
import type { RunnableWorkflow } from './worksheet/runnable';
import { savedWorksheet } from './worksheet/savedWorksheet';
import { shownWorkflow } from './worksheet/shownWorkflow';
import { WorksheetView } from './worksheet/WorksheetView';
import { documentIdOf, isFilled, newWorksheet, type Worksheet } from './worksheet/worksheet';

const HEAD = <ScreenHead title="Study Workflows" tour="STUDY WORKFLOWS" />;

export default function StudyWorkflowsScreen(props: ScreenProps<'STUDY WORKFLOWS'>) {
  const root = useRef<HTMLDivElement>(null);
  const isNarrow = paneWidthClass(usePaneWidth(root)) === 'narrow';
  const workflows = useWorkflows();
  const [worksheet, setWorksheet] = useState<Worksheet | null>(null);
  const [building, setBuilding] = useState<StudyWorkflow | null>(null);
  const [lastOpened, setLastOpened] = useState<string>();
  const [notice, setNotice] = useState('');
  const reopen = useEffectEvent(() => {
    const saved = worksheetAt(props.savedPlace?.(), workflows);
    if (saved) setWorksheet(withWorkflow(saved, workflows));
  });
  // A layout effect runs before the browser paints, so the list does not flash up ahead of the
  // worksheet.
  useLayoutEffect(() => reopen(), []);
  const { navigationData } = props;
  const openAsked = useEffectEvent((asked: NonNullable<typeof navigationData>) => {
    // With a place, the user has been elsewhere in this tab since.
    if (props.savedPlace?.()) return;
    // If a request names both, the stored worksheet is opened last and wins.
    const { openWorkflowId: id, openWorksheetId } = asked;
    if (typeof id === 'string') open(newWorksheet({ id, custom: true }));
    const saved = typeof openWorksheetId === 'string' && savedWorksheet(openWorksheetId, workflows);
    if (saved) open(saved);
  });
  // Stands after the effect that restores the place, and effects run in the order they are
  // written.
  useLayoutEffect(() => {
    if (navigationData) openAsked(navigationData);
  }, [navigationData]);
  // An unsaved workflow is continued from the list: the editor can only be left by giving it up.
  useTabPlace(props, worksheet && !building ? placeOf(worksheet) : {});
  const shown = worksheet && shownWorkflow(worksheet, workflows);

  // Takes a function instead of a worksheet, so that two edits in a row build on each other. An
  // edit that arrives after the worksheet was closed is dropped.
  const change = useCallback(
    (edit: (now: Worksheet) => Worksheet) =>
      setWorksheet((now) => now && withWorkflow(edit(now), workflows)),
    [workflows],
  );

  function open(next: Worksheet): void {
    setWorksheet(withWorkflow(next, workflows));
    // Remembered for the list, and kept when the worksheet is closed.
    setLastOpened(next.workflowId);
  }

  // Also true of an own workflow that was deleted elsewhere while it is being edited.
  const isNew = !workflows.some(({ id }) => id === building?.id);

  /** What was changed and not saved is edited on. */
  function build(workflow: StudyWorkflow): void {
    setBuilding(findDraft(workflow.id) ?? workflow);
  }

  /** An own workflow that is gone comes back with what is edited. */
  function editOrCopy(workflow: RunnableWorkflow): void {
    // The stored workflow comes first; the copy that the worksheet carries serves only when there
    // is none.
    const own = workflows.find(({ id }) => id === workflow.id) ?? normaliseWorkflow(workflow, true);
    // A built-in workflow is never edited itself: the builder gets a new one made from its
    // template.
    build(workflow.custom && own ? own : workflowFromTemplate(findTemplate(workflow.id)));
  }

  /** False when the workflow could not be stored. */
  function save(edited: StudyWorkflow): boolean {
    const saved = saveEdited(edited);
    // The builder stays open, so nothing that was written is lost.
    if (!saved) return false;
    setBuilding(null);
    setLastOpened(saved.id);
    // Back to the worksheet if it belongs to the workflow just saved, otherwise to the list.
    if (worksheet?.workflowId !== saved.id) setWorksheet(null);
    // Another id means that the edit was stored as a workflow of its own. Otherwise isNew still
    // has its value from before saving, so a first save reads "Workflow saved". When the store is
    // not on disk, no success is claimed.
    if (saved.id !== edited.id) setNotice(`It was changed elsewhere too: yours is “${saved.name}”`);
    else if (kvStore.isOnDisk()) setNotice(isNew ? 'Workflow saved' : 'Changes saved');
    return true;
  }

  function remove(id: string): void {
    withUndo('Workflow deleted', () => deleteWorkflow(id));
    setBuilding(null);
    // A worksheet of another workflow stays open.
    if (worksheet?.workflowId === id) setWorksheet(null);
  }

  function view() {
    // The worksheet stays in the state behind the builder, so cancelling leads back to it.
    if (building)
      return (
        <WorkflowBuilder
          initial={building}
          isNew={isNew}
          onSave={save}
          onCancel={() => setBuilding(null)}
          onDelete={remove}
        />
      );
    // A worksheet whose workflow cannot be found falls through to the list.
    if (worksheet && shown)
      return (
        <WorksheetView
          workflow={shown}
          worksheet={worksheet}
          onChange={change}
          onBack={() => setWorksheet(null)}
          onEdit={() => editOrCopy(shown)}
          onNotice={setNotice}
        />
      );
    return (
      <WorkflowList
        workflows={workflows}
        isNarrow={isNarrow}
        lastOpened={lastOpened}
        onOpen={(workflow) => open(newWorksheet(workflow))}
        onContinue={open}
        onBuild={build}
        onDelete={remove}
        onNotice={setNotice}
      />
    );
  }

  return (
    <div ref={root} data-testid="wf-root" className={styles.screen}>
      {/* Each view begins at its top. */}
      <ModuleShell
        key={building?.id ?? (shown && worksheet?.id)}
        moduleName="STUDY WORKFLOWS"
        head={!building && !shown && HEAD}
        contentSx={{ ...PAGE_GROUND, p: isNarrow ? '12px' : '24px' }}
      >
        {view()}
      </ModuleShell>
      {notice && (
        <Notice key={notice} message={notice} testid="wf-toast" onClose={() => setNotice('')} />
      )}
    </div>
  );
}

function useWorkflows(): StudyWorkflow[] {
  // The function itself is passed, so the list is read once at the start and after that only when
  // the store tells of a change.
  const [workflows, setWorkflows] = useState(listWorkflows);
  useEffect(() => subscribeWorkflows(() => setWorkflows(listWorkflows())), []);
  return workflows;
}

/** It goes on when the workflow is deleted elsewhere. */
function withWorkflow(worksheet: Worksheet, workflows: StudyWorkflow[]): Worksheet {
  // The copy is renewed at each opening and each edit, while the workflow can still be found.
  return { ...worksheet, workflow: shownWorkflow(worksheet, workflows) ?? undefined };
}

/** With its answers or, where none are stored yet, anew. */
function worksheetAt(place: unknown, workflows: StudyWorkflow[]): Worksheet | null {
  // The place may be anything that was stored. What is not a plain object counts as empty and
  // leads to null.
  const { documentId, workflowId, custom } = isPlainObject(place) ? place : {};
  const saved = typeof documentId === 'string' ? savedWorksheet(documentId, workflows) : null;
  // Stored answers win; with neither answers nor a workflowId there is nothing to open.
  if (saved || typeof workflowId !== 'string') return saved;
  return newWorksheet({ id: workflowId, custom: custom === true });
}

/**
 * The documentId is added only once something is filled in. An empty worksheet is known by its
 * workflow alone, and worksheetAt begins it anew.
 */
function placeOf(worksheet: Worksheet): object {
  const { workflowId, custom } = worksheet;
  return {
    workflowId,
    custom,
    ...(isFilled(worksheet) && { documentId: documentIdOf(worksheet) }),
  };
}
