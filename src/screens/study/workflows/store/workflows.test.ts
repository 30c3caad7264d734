/*
 * Exercises the workflow store through its public functions: import and export, saving and
 * copying, and the builder's edits. Most cases build small workflows from words, where each word
 * is a step title and each string a phase, and compare the resulting names or titles. Cases that
 * store something share one key-value store, which is why the listed workflows are deleted before
 * each test. Two cases write to kvStore directly, to stand for a change that did not pass through
 * this module.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { findTemplate, WORKFLOW_TEMPLATES } from '../templates/templates';
import {
  countSteps,
  deletePhase,
  insertStep,
  moveStepBy,
  updateStep,
  validateWorkflow,
} from './editing';
import { exportFileName, exportWorkflows, importWorkflowFile, importWorkflows } from './exportFile';
import { newWorkflow, normaliseWorkflow, type StudyWorkflow } from './workflow';
import {
  deleteWorkflow,
  duplicateWorkflow,
  getWorkflow,
  listWorkflows,
  saveEdited,
  saveWorkflow,
  workflowFromTemplate,
} from './workflows';

beforeEach(() => {
  for (const { id } of listWorkflows()) deleteWorkflow(id);
});

const step = (title: string, more = {}) => ({ title, instruction: '', placeholder: '', ...more });
const record = (name: string, steps: object[] = [step('Read')]) => ({
  name,
  phases: [{ title: '', steps }],
});
/**
 * `more` is spread last, so a case can override the envelope, as with version '1'.
 */
const file = (workflows: unknown, more = {}) =>
  JSON.stringify({ type: 'qm-workflows', version: 1, workflows, ...more });
const names = () => listWorkflows().map(({ name }) => name);
const titles = ({ phases }: StudyWorkflow) =>
  phases.map(({ steps }) => steps.map(({ title }) => title).join(' '));

/**
 * One string makes one phase: workflowOf('a b', '', 'c') has phases of 2, 0 and 1 steps. The ids
 * are new on every call.
 */
function workflowOf(...phases: string[]): StudyWorkflow {
  const value = {
    name: 'Own',
    phases: phases.map((words) => ({
      steps: words
        .split(' ')
        .filter(Boolean)
        .map((it) => step(it)),
    })),
  };
  return normaliseWorkflow(value, false) as StudyWorkflow;
}

// Each row fails at a later check than the one before, except the last. Its 4,194,304 spaces fill
// the limit exactly and are valid JSON whitespace, so length alone is what refuses it.
test.each([
  ['\uFEFF  ', 'The file is empty.'],
  [file([record('A')]).slice(0, -5), 'The file is not a workflow export (it is not JSON).'],
  ['[]', 'The file is not a Quillmeridian workflow export.'],
  [file([record('A')], { version: '1' }), /newer version of Quillmeridian/],
  [file({ 0: record('A') }), 'The file has no workflows in it.'],
  [file([null, 7, record(' '), record('No steps', [])]), /^None of the workflows/],
  [' '.repeat(4_194_304) + file([record('A')]), /too large/],
])('a file that is no export is refused, and nothing changes (%#)', (text, message) => {
  // A workflow stored beforehand shows that a refused import neither adds nor removes anything.
  saveWorkflow(workflowOf('Mine'));
  expect(() => importWorkflows(text)).toThrow(message);
  expect(names()).toEqual(['Own']);
});

test('a file of 50 MB is refused without being read', async () => {
  // The size of 50,000,000 exceeds 3 × 4,194,304 = 12,582,912 bytes, so the mock must stay
  // uncalled.
  const text = vi.fn();
  await expect(importWorkflowFile({ size: 50_000_000, text })).rejects.toThrow('too large');
  expect(text).not.toHaveBeenCalled();
});

test('an import stands in the order of the file, above what was there, and replaces nothing', () => {
  saveWorkflow(workflowOf('Mine'));
  // The byte order mark must be tolerated, and the entry without phases is the one skipped.
  const text = `\uFEFF${file([record('A'), record('B'), record('A'), { name: 'No phases' }])}`;
  expect(importWorkflows(text)).toEqual({ imported: 3, skipped: 1 });
  expect(names()).toEqual(['A (imported)', 'B', 'A', 'Own']);
  // On the second import A and B are already taken, so all three get the suffix.
  importWorkflows(text);
  expect(names().slice(0, 3)).toEqual(['A (imported)', 'B (imported)', 'A (imported)']);
});

test('an import takes 300 workflows, and says how many it left', () => {
  const many = Array.from({ length: 301 }, (_, index) => record(`W${index}`));
  expect(importWorkflows(file(many))).toEqual({ imported: 300, skipped: 1 });
});

test('what a file holds is cut to size, and scripts stay plain text', () => {
  const script = '<img src=x onerror=alert(1)>';
  const tools = [
    { module: ' NOTES ', label: script, data: { book: 'John', chapter: 200, verse: 3 } },
    { module: ' ' },
    { module: 'BIBLE TEXTS', data: { chapter: 3 } },
  ];
  // All 130 steps carry the same id, and only the first three have a tool; past the end, tools[i]
  // is undefined.
  const steps = Array.from({ length: 130 }, (_, i) => step(script, { id: 'x', tool: tools[i] }));
  const phases = [7, ...Array.from({ length: 45 }, () => ({ steps }))];
  importWorkflows(file([{ id: '../../x', name: 'n'.repeat(200), phases, onload: script }]));
  const [stored] = listWorkflows();
  expect(stored?.id).toMatch(/^w\w+$/);
  expect(stored?.name).toHaveLength(160);
  expect(stored).not.toHaveProperty('onload');
  // Of the 46 entries the first 40 are kept, and then the 7 among them is filtered out, which
  // leaves 39.
  expect(stored?.phases).toHaveLength(39);
  const read = stored?.phases[0]?.steps ?? [];
  // 120 distinct ids prove both the cut from 130 steps and that the shared 'x' was replaced.
  expect(new Set(read.map(({ id }) => id)).size).toBe(120);
  // Chapter 200 is not below the bound, so it is dropped and the verse goes with it. A blank
  // module gives no tool, and a target with neither book nor ref gives no data.
  expect(read.slice(0, 3).map(({ tool }) => tool)).toEqual([
    { module: 'NOTES', label: script, data: { book: 'John' } },
    undefined,
    { module: 'BIBLE TEXTS', label: '' },
  ]);
});

test('an export comes back as it was, but for ids and times', () => {
  const own = updateStep(
    workflowFromTemplate(findTemplate('expository')),
    { phase: 0, step: 1 },
    {
      tool: { module: 'BIBLE TEXTS', label: 'Read', data: { book: 'Rom', chapter: 8, verse: 28 } },
    },
  );
  const text = exportWorkflows([own]);
  expect(text).not.toContain(own.id);
  importWorkflows(text);
  // The export is indented with one field to a line, so `.*` removes just the rest of the
  // exportedAt line, the one value that depends on the clock.
  expect(exportWorkflows(listWorkflows()).replace(/"exportedAt".*/, '')).toBe(
    text.replace(/"exportedAt".*/, ''),
  );
  expect(listWorkflows()[0]?.templateOf).toBe('expository');
});

test.each([
  [['Ruth: a study/draft'], 'Ruth a studydraft'],
  [['Ὁ λόγος'], 'Ὁ λόγος'],
  [['A', 'B'], 'My study workflows'],
])('the file of %j is named', (some, name) => {
  const workflows = some.map((name) => ({ ...newWorkflow(), name }));
  expect(exportFileName(workflows)).toBe(`${name}.qm-workflows.json`);
});

test('a copy has ids of its own, and a long name stays within its limit', () => {
  const own = saveWorkflow({ ...workflowOf('a b'), name: 'n'.repeat(160) }) as StudyWorkflow;
  const copy = duplicateWorkflow(own.id) as StudyWorkflow;
  // The name already fills all 160 characters, so the suffix for copies is cut off.
  expect(copy.name).toBe(own.name);
  // Each workflow contributes one phase and two steps, so six distinct ids mean that the copy
  // shares none of them.
  const ids = [own, copy].flatMap(({ phases }) => phases.flatMap((it) => [it, ...it.steps]));
  expect(new Set(ids.map(({ id }) => id)).size).toBe(6);
});

test('a workflow that was changed elsewhere while it was edited is kept beside the edited one', () => {
  const opened = saveWorkflow(workflowOf('a')) as StudyWorkflow;
  const elsewhere = { ...opened, name: 'Theirs', updatedAt: '2999-01-01T00:00:00.000Z' };
  // Written past saveWorkflow, which would replace updatedAt with the current time.
  kvStore.setJSON(`qm_study_workflow:${opened.id}`, elsewhere);
  // The edited copy still has the updatedAt from when it was opened; it no longer matches the
  // stored one, so a second workflow is saved.
  saveEdited({ ...opened, name: 'Mine' });
  expect(names().sort()).toEqual(['Mine (from this device)', 'Theirs']);
  // Here updatedAt equals the stored value, so the record is overwritten under its own id.
  saveEdited({ ...elsewhere, name: 'Theirs, mended' });
  expect(getWorkflow(opened.id)?.name).toBe('Theirs, mended');
});

test('a record that is no workflow is left out of the list', () => {
  const own = saveWorkflow(workflowOf('a')) as StudyWorkflow;
  // `phases` is no array, so normaliseWorkflow gives null: the list drops the record and
  // getWorkflow passes the null on.
  kvStore.setJSON(`qm_study_workflow:${own.id}`, { id: own.id, name: 'Broken', phases: 3 });
  expect(listWorkflows()).toEqual([]);
  expect(getWorkflow(own.id)).toBeNull();
});

test('what is missing is named by the number of its step', () => {
  const workflow = { ...workflowOf('a', '', 'b c'), name: ' ' };
  // Step 0 of the third phase is number 2, because the empty phase between adds nothing to the
  // count.
  const untitled = updateStep(workflow, { phase: 2, step: 0 }, { title: ' ' });
  expect(validateWorkflow(untitled)).toEqual([
    'Give the workflow a name.',
    'Step 2 needs a title.',
  ]);
  expect(validateWorkflow({ ...workflowOf(''), name: 'x' })).toEqual(['Add at least one step.']);
});

// The first and last rows stay as they were, having no phase to move into; the second swaps within
// a phase, and the others enter the empty one.
test.each<[phase: number, step: number, by: -1 | 1, string[]]>([
  [0, 0, -1, ['a b', '', 'c']],
  [0, 0, 1, ['b a', '', 'c']],
  [0, 1, 1, ['a', 'b', 'c']],
  [2, 0, -1, ['a b', 'c', '']],
  [2, 0, 1, ['a b', '', 'c']],
])('the step %i.%i moved by %i passes the borders of phases', (phase, step, by, expected) => {
  const workflow = workflowOf('a b', '', 'c');
  expect(titles(moveStepBy(workflow, { phase, step }, by))).toEqual(expected);
});

test('the last phase stays, and a workflow without any gets one for its first step', () => {
  const one = workflowOf('a');
  // toBe asks for the very same object, not just an equal one.
  expect(deletePhase(one, 0)).toBe(one);
  // Both indexes point past what exists; the result must still name the place where the step
  // really landed.
  const { workflow, at } = insertStep({ ...one, phases: [] }, 5, 3);
  expect([titles(workflow), at]).toEqual([[''], { phase: 0, step: 0 }]);
});

test('the built-in methods have what their worksheets need', () => {
  expect(WORKFLOW_TEMPLATES.map(countSteps)).toEqual([8, 6, 14, 5, 5, 5, 5, 5]);
  expect(new Set(WORKFLOW_TEMPLATES.map(({ id }) => id)).size).toBe(8);
  const copies = WORKFLOW_TEMPLATES.map(workflowFromTemplate);
  // Nothing of them is too long to be copied whole.
  const texts = (all: unknown) => JSON.stringify(all, ['phases', 'steps', 'title', 'instruction']);
  // The key list given to JSON.stringify applies at every depth, so only titles and instructions
  // are compared and the new ids don't matter. A text cut by a limit would show up as a
  // difference.
  expect(texts(copies)).toBe(texts(WORKFLOW_TEMPLATES));
});
