import { escapeHtml } from '@core/text/escapeHtml';
import { askIfAnother } from '@/shared/documents/askIfAnother';
import {
  keepWork,
  type NewDocument,
  retitledWork,
  workIsSaved,
} from '@/shared/documents/unsavedWork';
import type { Work } from '@/shared/documents/writtenOver/workStates';
import { getMyStudyItem, newMyStudyId, putMyStudyItem } from '@/store/study/myStudy';
import { newRecordId } from '@/utils/ids';
import type { RunnableStep, RunnableWorkflow } from './runnable';

/** What the user writes while following a workflow. */
export interface Worksheet {
  id: string;
  workflowId: string;
  /** The workflow is the user's own. */
  custom: boolean;
  /** The passage or topic. */
  passage: string;
  /** By `answerKey`. */
  answers: Record<string, string>;
  /** As it was when the user last wrote: it may be changed or deleted elsewhere. */
  workflow?: RunnableWorkflow;
  /** Its document in My Study, and the text that was saved there. */
  saved?: { id: string; body: string };
  /** Of the document that it will be, where that is not its own id. */
  documentId?: string;
}

/** Of the document that it is saved in, or will be. */
export const documentIdOf = ({ saved, documentId, id }: Worksheet) => saved?.id ?? documentId ?? id;

export const NOT_FILLED = '(not yet filled)';

/** Under which an answer keeps its undo. */
export const answerRecord = ({ id }: Worksheet, key: string): string => `${id} ${key}`;

export function newWorksheet({ id, custom }: Pick<RunnableWorkflow, 'id' | 'custom'>): Worksheet {
  return { id: newRecordId('ws'), workflowId: id, custom, passage: '', answers: {} };
}

export function isFilled({ passage, answers }: Worksheet): boolean {
  return [passage, ...Object.values(answers)].some((text) => text.trim());
}

export function answerKey({ id }: RunnableStep, phaseIndex: number, stepIndex: number): string {
  return id ?? `${phaseIndex}_${stepIndex}`;
}

/** The phases with their titles, where there are several, and each step with its answer. */
function filledPhases({ phases }: RunnableWorkflow, { answers }: Worksheet) {
  return phases.map(({ title, steps }, phaseIndex) => ({
    title: phases.length > 1 ? title : '',
    steps: steps
      .map((step, index) => ({
        ...step,
        answer: answers[answerKey(step, phaseIndex, index)] ?? '',
      }))
      .filter(({ isDeleted, answer }) => answer || !isDeleted),
  }));
}

export function worksheetText(workflow: RunnableWorkflow, worksheet: Worksheet): string {
  const { name, author } = workflow;
  const { passage } = worksheet;
  const lines = [
    name,
    ...(author ? [`Method: ${author}`] : []),
    ...(passage ? [`Passage / Topic: ${passage}`] : []),
    '',
    ...filledPhases(workflow, worksheet).flatMap(({ title, steps }) => [
      ...(title ? [`== ${title} ==`, ''] : []),
      ...steps.flatMap(({ title, answer }) => [title, answer || NOT_FILLED, '']),
    ]),
  ];
  return lines.join('\n');
}

export function worksheetTitle({ name }: RunnableWorkflow, { passage }: Worksheet): string {
  return passage ? `${name} — ${passage}` : name;
}

function myStudyWorksheet(workflow: RunnableWorkflow, worksheet: Worksheet): NewDocument {
  const { workflowId, custom, passage, answers } = worksheet;
  return {
    id: documentIdOf(worksheet),
    category: 'notes',
    title: worksheetTitle(workflow, worksheet),
    body: worksheetText(workflow, worksheet),
    tags: ['workflow', workflow.author || 'method'],
    // An own workflow may be changed or deleted meanwhile.
    worksheet: { workflowId, custom, passage, answers, ...(custom && { workflow }) },
  };
}

/**
 * Notes the answers for the earlier versions. What was written over another worksheet, which is then left in
 * My Study, goes on without a document.
 */
export function keepAnswers(
  workflow: RunnableWorkflow,
  worksheet: Worksheet,
  isAnother = false,
): Worksheet {
  const item = myStudyWorksheet(workflow, worksheet);
  // To fill a step writes over nothing.
  const body = item.body.replaceAll(NOT_FILLED, '');
  const documentId = keepWork({ ...item, body }, workOfAnswers, isAnother);
  if (documentId === documentIdOf(worksheet)) return worksheet;
  return { ...worksheet, documentId, saved: undefined };
}

function workOfAnswers(item: { worksheet?: unknown }): Work {
  const { passage, answers } = (item.worksheet ?? {}) as Partial<Worksheet>;
  const text = Object.values(answers ?? {}).join('\n');
  return { title: passage ?? '', passage, text };
}

/** Its document may have been deleted since. */
export function isSaved(workflow: RunnableWorkflow, worksheet: Worksheet): boolean {
  const { saved } = worksheet;
  return saved?.body === worksheetText(workflow, worksheet) && getMyStudyItem(saved.id) !== null;
}

/**
 * Before it is saved: where only another passage was typed over it, that may be meant for the next one. Null
 * when it is not to be saved yet.
 */
export async function settlePassage(
  workflow: RunnableWorkflow,
  worksheet: Worksheet,
): Promise<Worksheet | null> {
  const now = myStudyWorksheet(workflow, worksheet);
  const old = retitledWork(now, workOfAnswers);
  if (!old) return worksheet;
  const isAnother = await askIfAnother('Study Workflows', 'worksheet', old.title, now.title);
  if (isAnother === null) return null;
  return isAnother ? keepAnswers(workflow, worksheet, true) : worksheet;
}

/** Saves it in its document, or in a new one where somebody has written in that in My Study. */
export function saveWorksheet(workflow: RunnableWorkflow, given: Worksheet): Worksheet {
  const worksheet = keepAnswers(workflow, given);
  const item = myStudyWorksheet(workflow, worksheet);
  const former = getMyStudyItem(item.id);
  const isOwn = !former || former.body === worksheet.saved?.body;
  const id = isOwn ? item.id : newMyStudyId();
  const now = new Date().toISOString();
  putMyStudyItem({ createdAt: now, ...(isOwn && former), ...item, id, updatedAt: now });
  workIsSaved(item.id, id);
  return { ...worksheet, saved: { id, body: item.body } };
}

const STYLES = `
  body { max-width: 760px; margin: 0 auto; font: 12pt/1.5 Georgia, "Times New Roman", serif }
  h1 { padding-bottom: 6pt; border-bottom: 1.5pt solid #4B0082; font-size: 20pt }
  h1, h2 { color: #4B0082; line-height: 1.25; overflow-wrap: anywhere }
  h2 { margin: 20pt 0 8pt; font-size: 15pt; break-after: avoid }
  .meta { color: #666; font-size: 10pt }
  .step { margin: 0 0 14pt }
  .t { font-weight: bold; break-after: avoid }
  .instr { color: #666; font-size: 10pt; font-style: italic; white-space: pre-wrap; break-after: avoid }
  .ans {
    min-height: 36pt; margin-top: 4pt; padding-left: 10pt; border-left: 2pt solid #d4c8e8;
    white-space: pre-wrap; overflow-wrap: anywhere
  }
  .ans:empty { break-inside: avoid }`;

/** A page to print. An empty answer leaves room to write by hand. */
export function worksheetHtml(workflow: RunnableWorkflow, worksheet: Worksheet): string {
  const name = escapeHtml(workflow.name);
  const facts = [workflow.author, worksheet.passage].filter(Boolean).map(escapeHtml);
  const phases = filledPhases(workflow, worksheet).map(({ title, steps }) => {
    const heading = title && `<h2>${escapeHtml(title)}</h2>\n`;
    return heading + steps.map(stepHtml).join('\n');
  });
  return `<!doctype html>
<html><head><meta charset="utf-8"><title>${name}</title><style>${STYLES}</style></head>
<body><h1>${name}</h1>
<p class="meta">${facts.join(' &bull; ')}</p>
${phases.join('\n')}</body></html>`;
}

function stepHtml({ title, instruction, answer }: RunnableStep & { answer: string }): string {
  return `<div class="step"><div class="t">${escapeHtml(title)}</div>
<div class="instr">${escapeHtml(instruction)}</div>
<div class="ans">${escapeHtml(answer)}</div></div>`;
}
