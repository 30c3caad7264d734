/*
 * Shows a workflow as a form with one answer field for each step, and looks after saving, printing
 * and opening tools from it. The worksheet itself belongs to the parent: edits go up through
 * onChange as functions of the latest worksheet, and the result comes back as a prop. Two kinds of
 * saving run side by side. Autosave keeps unfinished work as the user types, while the button
 * writes a document to My Study, after which autosave drops the unfinished copy.
 */
import { marks } from '@contract/marks';
import type { ModuleKey } from '@contract/navigation';
import { fileNameOf } from '@core/text/fileName';
import BackIcon from '@mui/icons-material/ArrowBack';
import CustomizeIcon from '@mui/icons-material/ContentCopy';
import EditIcon from '@mui/icons-material/Edit';
import OpenIcon from '@mui/icons-material/OpenInNew';
import PrintIcon from '@mui/icons-material/Print';
import SaveIcon from '@mui/icons-material/Save';
import { Button, TextField, Tooltip } from '@mui/material';
import { memo, useCallback, useEffect, useState } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { printHtml } from '@/kit/printing/printHtml';
import { showAlert } from '@/kit/showAlert';
import { TEXT_OF } from '@/kit/textUndo';
import { useRevision } from '@/kit/useRevision';
import { EarlierVersions } from '@/shared/documents/EarlierVersions';
import { MY_STUDY_PREFIX, subscribeMyStudy } from '@/store/study/myStudy';
import { useIsOnDisk } from '@/store/useIsOnDisk';
import { messageOf } from '@/utils/errorReports';
import { useAutosave } from '@/utils/useAutosave';
import type { StepTool } from '../store/workflow';
import { toolName } from '../tools';
import { openTool } from './openTool';
import type { RunnableStep, RunnableWorkflow } from './runnable';
import { dropWorksheet, keepWorksheet } from './unfinished';
import styles from './WorksheetView.module.css';
import {
  answerKey,
  answerRecord,
  documentIdOf,
  isFilled,
  isSaved,
  keepAnswers,
  saveWorksheet,
  settlePassage,
  type Worksheet,
  worksheetHtml,
} from './worksheet';

interface Props {
  workflow: RunnableWorkflow;
  worksheet: Worksheet;
  /** Stays the same from one drawing to the next. */
  onChange(change: (now: Worksheet) => Worksheet): void;
  onBack(): void;
  onEdit(): void;
  onNotice(text: string): void;
}

/** A workflow with room for an answer under each step. */
export function WorksheetView(props: Props) {
  const { workflow, worksheet, onChange, onBack, onEdit, onNotice } = props;
  const { name, author, intro, phases, custom } = workflow;
  const { passage, answers } = worksheet;
  // The worksheet as it was on the first drawing. The effect below compares by identity, so merely
  // opening a worksheet does not schedule a save.
  const [opened] = useState(worksheet);
  // Redraws when My Study changes, so that hasDocument is worked out again, for instance after the
  // document was deleted.
  useRevision(subscribeMyStudy);
  const hasDocument = isSaved(workflow, worksheet);
  // The hook stands on the left on purpose: behind the && it would be skipped whenever hasDocument
  // is false, and React needs the same hooks in every drawing.
  const isKept = useIsOnDisk() && hasDocument;
  const autosave = useAutosave({
    id: `worksheet:${worksheet.id}`,
    save: (now: Worksheet) => {
      // A worksheet that stands in My Study as it is needs no unfinished copy. Otherwise one is
      // kept, and if something has been filled in, keepAnswers runs first and may hand back a
      // changed worksheet.
      if (isSaved(workflow, now)) return dropWorksheet(now);
      const kept = isFilled(now) ? keepAnswers(workflow, now) : now;
      keepWorksheet(kept);
      const { documentId, saved } = kept;
      // Only these two fields are merged into the latest worksheet, so text typed since the save
      // was scheduled is not overwritten. Without the check, each save would make a new worksheet
      // object and so schedule the next save.
      if (kept !== now) onChange((it) => ({ ...it, documentId, saved }));
    },
  });
  // Where its document was deleted, the worksheet is unfinished work again.
  const isLeft = Boolean(worksheet.saved) && !hasDocument;
  // Runs after an edit, or at once for an untouched worksheet whose document is gone.
  useEffect(() => {
    if (worksheet !== opened || isLeft) autosave.schedule(worksheet);
  }, [worksheet, opened, isLeft, autosave.schedule]);

  // Builds on the worksheet it is handed, not on the one drawn, so it needs no answers among its
  // dependencies and keeps its identity while the user types. The memoized steps rely on that.
  const write = useCallback(
    (key: string, answer: string) =>
      onChange((now) => ({ ...now, answers: { ...now.answers, [key]: answer } })),
    [onChange],
  );
  // Changes with the passage, so that a tool opens at what is typed now; editing the passage
  // therefore redraws all steps.
  const open = useCallback((tool: StepTool) => openTool(tool, passage), [passage]);

  async function print(): Promise<void> {
    const html = worksheetHtml(workflow, worksheet);
    const result = await printHtml(html, {
      mode: 'pdf',
      suggestedName: `${fileNameOf(name, 'Workflow')}.pdf`,
    });
    // Cancelling is the user's choice and passes silently; a real failure is logged and reported.
    if (result.ok || result.canceled) return;
    console.error('workflow PDF error', result.error);
    onNotice('The worksheet could not be saved as a PDF');
  }

  async function saveToMyStudy(): Promise<void> {
    try {
      // Who saves it again as it stands gets a copy.
      const next = isKept
        ? { ...worksheet, saved: undefined }
        : await settlePassage(workflow, worksheet);
      // settlePassage can end without a worksheet; then nothing is saved and no message appears.
      if (!next) return;
      const { saved } = saveWorksheet(workflow, next);
      // The await above leaves time for more typing, so just the saved mark is merged into
      // whatever the worksheet is by now.
      onChange((now) => ({ ...now, saved }));
    } catch (error) {
      // Catches a failure of settlePassage as well as of the save; the worksheet on screen is left
      // as it was.
      await showAlert('Study Workflows', `Could not save: ${messageOf(error)}`);
    }
  }

  return (
    <div className={styles.column} {...{ [marks.form]: '' }}>
      <div className={styles.bar}>
        <Button startIcon={<BackIcon />} onClick={onBack}>
          All workflows
        </Button>
        <div className={styles.actions} data-testid="wf-actions">
          <EarlierVersions of={MY_STUDY_PREFIX + documentIdOf(worksheet)} />
          {custom ? (
            <Button startIcon={<EditIcon />} data-testid="wf-edit" onClick={onEdit}>
              Edit
            </Button>
          ) : (
            <Tooltip title="Copy this method into My Workflows and change it" describeChild>
              <Button startIcon={<CustomizeIcon />} data-testid="wf-customize" onClick={onEdit}>
                Customize
              </Button>
            </Tooltip>
          )}
          <Button startIcon={<PrintIcon />} onClick={print}>
            Print
          </Button>
          <Button
            variant="contained"
            color={isKept ? 'success' : 'primary'}
            startIcon={<SaveIcon />}
            onClick={saveToMyStudy}
          >
            {isKept ? 'Saved!' : 'Save to My Study'}
          </Button>
        </div>
      </div>

      <header className={styles.head} data-testid="wf-worksheet" data-custom={custom ? '1' : '0'}>
        <h2>{name}</h2>
        {author && <p className={styles.author}>{author}</p>}
        {intro && <p className={styles.intro}>{intro}</p>}
        <TextField
          autoFocus
          fullWidth
          size="small"
          label="Passage / Topic being studied"
          value={passage}
          onChange={({ target }) => onChange((now) => ({ ...now, passage: target.value }))}
          slotProps={{ htmlInput: { 'data-testid': 'wf-reference' } }}
        />
      </header>

      {phases.map(({ id, title, steps }, phaseIndex) => (
        <section key={id ?? phaseIndex} className={styles.phase}>
          {phases.length > 1 && title && <h3>{title}</h3>}
          {steps.map((step, index) => {
            // One key does three jobs: it identifies the step to React, finds its answer in the
            // worksheet, and comes back through onAnswer to say which answer to replace. It must
            // be unique within the worksheet, or two steps would share one text.
            const key = answerKey(step, phaseIndex, index);
            return (
              <Step
                key={key}
                id={key}
                record={answerRecord(worksheet, key)}
                step={step}
                answer={answers[key] ?? ''}
                onAnswer={write}
                onOpenTool={open}
              />
            );
          })}
        </section>
      ))}
    </div>
  );
}

interface StepProps {
  /** The key of its answer. */
  id: string;
  /** Under which it keeps its undo. */
  record: string;
  step: RunnableStep;
  answer: string;
  onAnswer(id: string, answer: string): void;
  onOpenTool(tool: StepTool): void;
}

/**
 * Memoized because every keystroke redraws the whole worksheet. Typing in one step changes only
 * that step's answer, so the others are skipped as long as their step objects and callbacks stay
 * the same.
 */
const Step = memo(function Step(props: StepProps) {
  const { id, record, step, answer, onAnswer, onOpenTool } = props;
  // The tool button appears only where its screen can be opened here. A blank label falls back to
  // the tool's name: for 'BIBLE TEXTS' the button reads 'Open Bible'.
  const { title, instruction, placeholder, tool, isDeleted } = step;
  return (
    <article className={styles.step} data-testid="wf-step">
      <div className={styles.stepHead}>
        <h4>{title}</h4>
        {tool && canOpenScreen(tool.module as ModuleKey) && (
          <Button
            size="small"
            variant="outlined"
            startIcon={<OpenIcon />}
            data-testid="wf-step-tool"
            data-module={tool.module}
            onClick={() => onOpenTool(tool)}
          >
            {tool.label.trim() || `Open ${toolName(tool.module)}`}
          </Button>
        )}
      </div>
      {isDeleted && <p className={styles.author}>This step was deleted. Your answer is kept.</p>}
      {instruction && <p className={styles.instruction}>{instruction}</p>}
      <textarea
        rows={2}
        aria-label={title}
        placeholder={placeholder || 'Your notes…'}
        value={answer}
        {...{ [TEXT_OF]: record }}
        onChange={({ target }) => onAnswer(id, target.value)}
      />
    </article>
  );
});
