/*
 * Turns workflows into a JSON text and back into stored workflows. Both directions pass through
 * normaliseWorkflow, so the size limits hold for what is written and for what is read. An import
 * checks size and envelope first, then filters the entries, and writes only once at least one is
 * accepted; a refusal therefore leaves the store as it was.
 */
import { isPlainObject } from '@core/isPlainObject';
import { fileNameOf } from '@core/text/fileName';
import { parseJSON } from '@/utils/parseJSON';
import { countSteps } from './editing';
import { normaliseWorkflow, type StudyWorkflow, workflowLimits } from './workflow';
import { listWorkflows, putWorkflows } from './workflows';

const TYPE = 'qm-workflows';
/**
 * An import accepts numbers up to this one and refuses higher ones.
 */
const VERSION = 1;
const TOO_LARGE = 'The file is too large to be a workflow export.';

export interface ImportCounts {
  imported: number;
  skipped: number;
}

export function exportWorkflows(workflows: StudyWorkflow[]): string {
  const file = {
    type: TYPE,
    version: VERSION,
    exportedAt: new Date().toISOString(),
    workflows: workflows.flatMap((workflow) => normaliseWorkflow(workflow, true) ?? []).map(toFile),
  };
  return JSON.stringify(file, null, 2);
}

/** Ids and times belong to this device. */
function toFile({ name, description, phases, templateOf }: StudyWorkflow) {
  // Phase ids go as well, because only title and steps are picked. An undefined `templateOf`
  // disappears in JSON.stringify.
  return {
    name,
    description,
    phases: phases.map(({ title, steps }) => ({
      title,
      steps: steps.map(({ id, ...step }) => step),
    })),
    templateOf,
  };
}

const LONGEST_NAME = 60;

export function exportFileName(workflows: StudyWorkflow[]): string {
  // `only` is set for exactly one workflow; none or several take the general name.
  const [only] = workflows.length === 1 ? workflows : [];
  const name = fileNameOf(only?.name.slice(0, LONGEST_NAME) ?? '', 'My study workflows', '');
  return `${name}.qm-workflows.json`;
}

/** A file that is far too large is refused before it is read. */
export async function importWorkflowFile(file: Pick<File, 'size' | 'text'>): Promise<ImportCounts> {
  // One character takes at most three bytes.
  if (file.size > 3 * workflowLimits.fileBytes) throw new Error(TOO_LARGE);
  const text = await file.text().catch((cause) => {
    throw new Error('The file could not be read.', { cause });
  });
  return importWorkflows(text);
}

/** Adds the workflows of an exported text. What it throws says to the user why it was refused. */
export function importWorkflows(text: string): ImportCounts {
  const entries = readFile(text);
  // The cap applies before any entry is examined, so a bad entry among the first 300 still uses up
  // a place. Passing false gives each workflow new ids, which keeps an import from replacing a
  // stored one.
  const accepted = entries
    .slice(0, workflowLimits.workflows)
    .flatMap((entry) => normaliseWorkflow(entry, false) ?? [])
    .filter((workflow) => workflow.name.trim() && countSteps(workflow) > 0);
  if (accepted.length === 0) throw new Error('None of the workflows in the file could be read.');

  // The list is newest first, so its first entry has the latest createdAt. With nothing stored,
  // Date.parse('') is NaN, `|| 0` makes it 0, and the clock decides.
  const earlier = listWorkflows();
  const taken = new Set(earlier.map(({ name }) => name));
  // Two imports may fall into one millisecond.
  const now = Math.max(Date.now(), Date.parse(earlier[0]?.createdAt ?? '') + 1 || 0);
  // The first of the file becomes the newest, and so stands first in the list.
  const named = accepted.reverse().map((workflow, index) => {
    // Names are given from the end of the file: for A, B, A with none taken, the last A keeps its
    // name and the first becomes "A (imported)".
    const suffix = taken.has(workflow.name) ? ' (imported)' : '';
    const name = (workflow.name + suffix).slice(0, workflowLimits.name);
    taken.add(name);
    const time = new Date(now + index).toISOString();
    return { ...workflow, name, createdAt: time, updatedAt: time };
  });
  putWorkflows(named.reverse());
  // Skipped covers entries over the cap as well as unreadable, nameless and stepless ones.
  return { imported: named.length, skipped: entries.length - named.length };
}

function readFile(text: string): unknown[] {
  if (!text.trim()) throw new Error('The file is empty.');
  if (text.length > workflowLimits.fileBytes) throw new Error(TOO_LARGE);
  // JSON.parse rejects a leading byte order mark, so it is removed first. The blank check above
  // needs no such step, as trim counts the mark as whitespace.
  const file = parseJSON(text.replace(/^\uFEFF/, ''));
  if (file === undefined) throw new Error('The file is not a workflow export (it is not JSON).');
  if (!isPlainObject(file) || file.type !== TYPE)
    throw new Error('The file is not a Quillmeridian workflow export.');
  if (typeof file.version !== 'number' || file.version > VERSION)
    throw new Error(
      'The file was made by a newer version of Quillmeridian. Update the app to import it.',
    );
  if (!Array.isArray(file.workflows)) throw new Error('The file has no workflows in it.');
  return file.workflows;
}
