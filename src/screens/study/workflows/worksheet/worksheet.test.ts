/*
 * Checks how a worksheet is turned into text and HTML, how its answers outlive edits to the
 * workflow, and which My Study document each text ends up in. Most tests play a user at work: they
 * change the passage or answers, pass the sheet through `keepAnswers` or `saveWorksheet`, and go
 * on with the sheet that comes back, since its document may have changed. Then they compare what
 * My Study lists. My Study and the unfinished worksheets are shared by the tests, so a test that
 * counts documents empties My Study first.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { bringBack, earlierVersions } from '@/shared/documents/versions';
import {
  getMyStudyItem,
  listMyStudy,
  MY_STUDY_PREFIX,
  putMyStudyItem,
  removeMyStudyItem,
} from '@/store/study/myStudy';
import { normaliseWorkflow, type StudyWorkflow } from '../store/workflow';
import { toRunnableWorkflow } from './runnable';
import { savedWorksheet } from './savedWorksheet';
import { shownWorkflow } from './shownWorkflow';
import { continueWorksheet, keepWorksheet, unfinishedWorksheets } from './unfinished';
import {
  documentIdOf,
  isSaved,
  keepAnswers,
  newWorksheet,
  saveWorksheet,
  settlePassage,
  type Worksheet,
  worksheetHtml,
  worksheetText,
} from './worksheet';

// Without this, a worksheet left here would be found by `savedWorksheet` before the document in My
// Study, and would add to the counts of a later test.
afterEach(() => unfinishedWorksheets.remove());

/**
 * The `author` field makes `toRunnableWorkflow` treat this as built in, so `custom` is false. Its
 * steps have no ids, so answers go by place: `1_0` is the first step of the second phase, "Do".
 */
const template = {
  id: 't',
  name: 'Three & four',
  author: 'A. Teacher',
  category: 'topical' as const,
  intro: '',
  phases: [
    { title: 'First', steps: [{ title: 'Look', instruction: 'Read <it>', placeholder: '' }] },
    { title: 'Then', steps: [{ title: 'Do', instruction: '', placeholder: '' }] },
  ],
};
const workflow = toRunnableWorkflow(template);
/**
 * Only the second step is answered, so that both an empty and a filled step are covered. The
 * markup in the answer matters to the HTML test. Tests spread this object and leave it unchanged.
 */
const worksheet: Worksheet = {
  ...newWorksheet(workflow),
  passage: 'Rom 8:28',
  answers: { '1_0': '<b>Wait</b>' },
};

test('the text of a worksheet has its phases, and tells what is not filled', () => {
  expect(worksheetText(workflow, worksheet)).toBe(
    `Three & four
Method: A. Teacher
Passage / Topic: Rom 8:28

== First ==

Look
(not yet filled)

== Then ==

Do
<b>Wait</b>
`,
  );
});

// `toRunnableWorkflow` drops the phase without steps. One phase is then left, and `filledPhases`
// blanks the title of a lone phase, so "Only" is missing from the expected text too.
test('an empty phase is no part of the worksheet, and a single one has no heading', () => {
  const phases = [
    { title: 'Only', steps: [{ title: 'Look' }] },
    { title: 'Empty', steps: [] },
  ];
  const own = normaliseWorkflow({ name: 'Own', phases }, false) as StudyWorkflow;
  const text = worksheetText(toRunnableWorkflow(own), newWorksheet({ id: own.id, custom: true }));
  expect(text).toBe('Own\nMethod: My workflow\n\nLook\n(not yet filled)\n');
});

test('an answer stays in sight when its step, its phase or the whole workflow is deleted', () => {
  const own = normaliseWorkflow(
    {
      name: 'Own',
      phases: [{ steps: [{ title: 'Look' }, { title: 'Ask' }] }, { steps: [{ title: 'Pray' }] }],
    },
    false,
  ) as StudyWorkflow;
  const [first, second] = own.phases;
  const [look, ask] = first?.steps ?? [];
  // Own steps have ids, and the answers go by them. "Look" gets no answer, so it shows up only as
  // long as a workflow or the sheet's copy still holds it.
  const answers = { [ask?.id ?? '']: 'Why?', [second?.steps[0]?.id ?? '']: 'Amen' };
  const blank = newWorksheet({ id: own.id, custom: true });
  // The copy of the workflow in the sheet is what deleted steps are restored from. `blank` has no
  // such copy, which the last two cases rely on.
  const sheet = { ...blank, answers, workflow: toRunnableWorkflow(own) };
  const text = (sheet: Worksheet, workflows: object[]) => {
    // The slice cuts the name, the method line and the empty string after the last line break.
    // There is no passage line, as the passage is empty.
    const shown = shownWorkflow(sheet, workflows as StudyWorkflow[]);
    return shown && worksheetText(shown, sheet).split(/\n+/).slice(2, -1);
  };
  const all = ['Look', '(not yet filled)', 'Ask', 'Why?', 'Pray', 'Amen'];
  expect(text(sheet, [own])).toEqual(all);
  // "Ask" is gone from its phase, and the phase of "Pray" is gone altogether. Both return to their
  // old index, so even the order is the same.
  expect(text(sheet, [{ ...own, phases: [{ ...first, steps: [look] }] }])).toEqual(all);
  // The old phase id is not found, so "Ask" comes back in a phase of its own ahead of "Look". The
  // order differs, hence the sorting. `sort` also reorders `all` itself, so comparisons that
  // depend on order must stand above this one.
  expect(text(sheet, [{ ...own, phases: [{ id: 'new', steps: [look] }] }])?.sort()).toEqual(
    all.sort(),
  );
  // With no workflow found, the sheet's copy is shown as it is, with the unanswered "Look" as
  // well.
  expect(text(sheet, [])?.sort()).toEqual(all.sort());
  // Without a copy, a workflow is made up from the answers alone. It has no method line, so the
  // slice cuts a step title too, and only the presence of an answer is checked.
  expect(text({ ...blank, answers }, [])).toContain('Amen');
  expect(text(blank, [])).toBeNull();
});

// Unescaped, `<b>Wait</b>` would be parsed as an element and its text would read just "Wait". The
// unanswered step has an empty box here, not the "not yet filled" note.
test('a printed worksheet shows markup as it was typed', () => {
  const { body } = new DOMParser().parseFromString(worksheetHtml(workflow, worksheet), 'text/html');
  expect(body.querySelector('h1')?.textContent).toBe('Three & four');
  expect(body.querySelector('.instr')?.textContent).toBe('Read <it>');
  expect([...body.querySelectorAll('.ans')].map((it) => it.textContent)).toEqual([
    '',
    '<b>Wait</b>',
  ]);
});

test('two tabs that go on with one unfinished worksheet keep both texts', () => {
  keepWorksheet(worksheet);
  // The entry in the list gets a new id here, while `worksheet` keeps the old one. The later write
  // under the old id therefore adds an entry instead of replacing the other tab's.
  const other = continueWorksheet(worksheet);
  keepWorksheet({ ...other, passage: 'Other tab' });
  keepWorksheet({ ...worksheet, passage: 'This tab' });
  expect(unfinishedWorksheets.get().map(({ passage }) => passage)).toEqual([
    'This tab',
    'Other tab',
  ]);
  // A passage and answers of nothing but blanks count as not filled, so this takes the entry out
  // of the list. The other tab's remains.
  keepWorksheet({ ...worksheet, passage: '', answers: { '1_0': ' ' } });
  expect(unfinishedWorksheets.get()).toHaveLength(1);
});

test('a worksheet whose document was deleted is not saved any more', () => {
  const sheet = saveWorksheet(workflow, { ...newWorksheet(workflow), passage: 'Ruth 1' });
  expect(isSaved(workflow, sheet)).toBe(true);
  // The text is still the one that was saved. Only the missing document turns the result to false.
  removeMyStudyItem(documentIdOf(sheet));
  expect(isSaved(workflow, sheet)).toBe(false);
});

const LUKE = { look: 'A father ran. He kissed him.', pray: 'Let me come home.' };
const MARK = { look: 'A storm rose. He slept.', pray: 'Carest thou not?' };

test.each([true, false])(
  'a worksheet stays whole when the next passage is written over it (saved: %s)',
  (wasSaved) => {
    for (const { id } of listMyStudy()) removeMyStudyItem(id);
    const texts = () => listMyStudy().map(({ title, body }) => [title, body]);
    let sheet: Worksheet = { ...newWorksheet(workflow), workflow };
    // The returned sheet must replace the old one: when `keepAnswers` moves it to another
    // document, the new `documentId` is found only there.
    const write = (changes: Partial<Worksheet>) => {
      sheet = keepAnswers(workflow, { ...sheet, ...changes });
    };
    write({ passage: 'Luke', answers: { '0_0': LUKE.look } });
    if (wasSaved) sheet = saveWorksheet(workflow, sheet);
    write({ passage: 'Luke 15', answers: { '0_0': LUKE.look, '1_0': LUKE.pray } });
    if (wasSaved) sheet = saveWorksheet(workflow, sheet);
    const added = `${LUKE.look} The elder did not.`;
    write({ answers: { '0_0': added, '1_0': LUKE.pray } });
    // The Luke text at its fullest, with the last addition that was not saved in either case. This
    // is what must remain once Mark is written over it.
    const whole = worksheetText(workflow, sheet);

    // The passage changes first, then one answer at a time, so for two steps the sheet mixes
    // Mark's passage with Luke's answers. None of these mixtures may end up in Luke's document.
    write({ passage: 'Mark 4' });
    write({ answers: { '0_0': MARK.look, '1_0': LUKE.pray } });
    write({ answers: { '0_0': MARK.look, '1_0': MARK.pray } });
    sheet = saveWorksheet(workflow, sheet);
    const kept = ['Three & four — Luke 15', whole];
    const next = ['Three & four — Mark 4', worksheetText(workflow, sheet)];
    expect(texts().sort()).toEqual([kept, next]);
  },
);

test('of worksheets that are saved each day, each has its document', () => {
  for (const { id } of listMyStudy()) removeMyStudyItem(id);
  let sheet: Worksheet = { ...newWorksheet(workflow), workflow };
  const write = (changes: Partial<Worksheet>) => {
    sheet = saveWorksheet(workflow, { ...sheet, ...changes });
  };
  // Unlike the test above, this one saves after each change, so even the passage "Mark 4" with
  // Luke's answers still under it is saved once.
  for (const [passage, { look, pray }] of Object.entries({ 'Luke 15': LUKE, 'Mark 4': MARK })) {
    write({ passage });
    write({ answers: { ...sheet.answers, '0_0': look } });
    write({ answers: { '0_0': look, '1_0': pray } });
  }
  expect(listMyStudy().map(({ title, body }) => [title, body])).toEqual([
    ['Three & four — Mark 4', expect.stringContaining(MARK.look)],
    ['Three & four — Luke 15', expect.stringContaining(LUKE.look)],
  ]);
});

test('what somebody has changed in a saved worksheet’s document stays there', () => {
  const saved = saveWorksheet(workflow, worksheet);
  const item = getMyStudyItem(saved.saved?.id ?? '');
  if (!item) throw new Error('not saved');
  // The body now differs from the one remembered in `saved`, so `saveWorksheet` no longer takes
  // the document for its own and writes to a new id.
  putMyStudyItem({ ...item, body: 'Written in My Study' });
  const again = saveWorksheet(workflow, { ...saved, passage: 'Rom 8' });
  expect(again.saved?.id).not.toBe(item.id);
  expect(getMyStudyItem(item.id)?.body).toBe('Written in My Study');
});

const STEPS = ['See', 'Hear', 'Ask', 'Learn', 'Do'];
const method = toRunnableWorkflow({
  ...template,
  phases: [
    { title: '', steps: STEPS.map((title) => ({ title, instruction: '', placeholder: '' })) },
  ],
});
const answersOn = (theme: string) =>
  Object.fromEntries(STEPS.map((step, at) => [`0_${at}`, `${step} what ${theme} tells.`]));

// The number is how many documents are expected. Another book, topic or separate verses make a
// second one; a passage that lies within the other, such as 4:26-29 in 4:21-34, stays in the same
// one.
test.each([
  ['Mark 4:26-29', 'Matthew 13:44', 2],
  ['Mark 4:26-29', 'Mark 4:30-34', 2],
  ['Prayer', 'Fasting', 2],
  // It was only named better.
  ['Mark 4', 'Mark 4:26-29', 1],
  ['Mark 4:26-29', 'Mark 4:21-34', 1],
])(
  'a saved worksheet on %s, begun anew on %s, is in so many documents: %i',
  (first, next, count) => {
    for (const { id } of listMyStudy()) removeMyStudyItem(id);
    const answers = answersOn('the seed');
    let sheet = saveWorksheet(method, { ...newWorksheet(method), passage: first, answers });
    const whole = listMyStudy()[0]?.body;
    const { '0_0': see = '', '0_1': hear = '' } = answersOn('the treasure in the field');
    // The empty first change types the passage alone. Then two of the five answers are replaced,
    // and the other three still speak of the seed.
    for (const change of [[], ['0_0', see], ['0_1', hear]]) {
      const [key, answer = ''] = change;
      const answers = key ? { ...sheet.answers, [key]: answer } : sheet.answers;
      sheet = keepAnswers(method, { ...sheet, passage: next, answers });
    }
    saveWorksheet(method, sheet);
    const bodies = listMyStudy().map(({ body }) => body);
    expect(bodies).toHaveLength(count);
    if (count > 1) expect(bodies).toContain(whole);
  },
);

test('an answer that was thought over stays so when the next passage is written over it', () => {
  for (const { id } of listMyStudy()) removeMyStudyItem(id);
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 2, 1, 20) });
  const answers = answersOn('the son');
  let sheet = { ...newWorksheet(method), passage: 'Luke 15:11-32', answers };
  // The second step is answered anew on two days, a day apart, under the same passage. That is a
  // revision, so both saves belong to one document.
  for (const answer of ['See what he left.', 'See who ran to meet him.']) {
    sheet = saveWorksheet(method, { ...sheet, answers: { ...answers, '0_1': answer } });
    vi.setSystemTime(Date.now() + 86_400_000);
  }
  const [whole] = listMyStudy();
  sheet = keepAnswers(method, { ...sheet, passage: 'Mark 4:26-29' });
  for (const [key, answer] of Object.entries(answersOn('the seed')))
    sheet = keepAnswers(method, { ...sheet, answers: { ...sheet.answers, [key]: answer } });
  vi.useRealTimers();
  // Nothing was saved after the passage changed, so the list must hold just the Luke document, as
  // it was after its last save.
  expect(listMyStudy()).toMatchObject([whole ?? {}]);
});

test.each([
  ['a lone new passage', []],
  ['a new passage, typed after the first answer,', ['0_0']],
])('who has typed %s over a saved worksheet is asked before it is saved', async (_, typed) => {
  for (const { id } of listMyStudy()) removeMyStudyItem(id);
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 2, 1, 20) });
  vi.stubGlobal('confirm', () => true);
  const luke = saveWorksheet(method, {
    ...newWorksheet(method),
    passage: 'Luke 15',
    answers: answersOn('the son'),
  });
  vi.setSystemTime(Date.now() + 86_400_000);
  const next = Object.entries(answersOn('the seed')).filter(([key]) => typed.includes(key));
  // Only the steps named in `typed` get new answers; the others keep Luke's. In the first case the
  // answers are therefore unchanged.
  const answers = { ...luke.answers, ...Object.fromEntries(next) };
  const begun = keepAnswers(method, { ...luke, answers });
  vi.setSystemTime(Date.now() + 3_600_000);
  const mark = keepAnswers(method, { ...begun, passage: 'Mark 4' });
  // The question has to come before the save, because `saveWorksheet` writes to whichever document
  // the sheet points to. `settlePassage` gives null when the user wants to wait; the test then
  // goes on with the sheet as typed.
  const saved = saveWorksheet(method, (await settlePassage(method, mark)) ?? mark);
  vi.useRealTimers();
  expect(listMyStudy()).toMatchObject([
    { id: documentIdOf(saved), worksheet: { passage: 'Mark 4', answers } },
    { id: documentIdOf(luke), worksheet: { passage: 'Luke 15', answers: luke.answers } },
  ]);
});

test('an earlier version that is brought back has its answers in their places', () => {
  let sheet = saveWorksheet(workflow, { ...worksheet, answers: { '0_0': LUKE.look } });
  sheet = saveWorksheet(workflow, { ...sheet, answers: { '0_0': 'He ran.', '1_0': 'Amen.' } });
  const [version] = earlierVersions(MY_STUDY_PREFIX + documentIdOf(sheet));
  if (!version) throw new Error('not kept');
  bringBack(version);
  // The answers come from the `worksheet` data kept with the document, not from its text, so they
  // return under their step keys.
  expect(savedWorksheet(version.id, [])).toMatchObject({
    workflowId: workflow.id,
    passage: worksheet.passage,
    answers: { '0_0': LUKE.look },
  });
});

test('of worksheets that were never saved, one a week, each has its document as it stood', () => {
  for (const { id } of listMyStudy()) removeMyStudyItem(id);
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 5, 1, 9) });
  let sheet = newWorksheet(method);
  const bodies: string[] = [];
  // "Ruth 12" begins with the letters of "Ruth 1" but is another chapter, so comparing the
  // passages as plain text would not do.
  for (const [passage, theme] of Object.entries({
    'Ruth 1': 'Naomi',
    'Ruth 12': 'Obed',
    'Ruth 3': 'Boaz',
  })) {
    // The next is shorter, and keeps what it doesn't fill.
    const answers = Object.entries(answersOn(theme)).slice(bodies.length);
    for (const [key, answer] of [[], ...answers]) {
      const written = key ? { [key]: answer ?? '' } : {};
      sheet = keepAnswers(method, { ...sheet, passage, answers: { ...sheet.answers, ...written } });
      vi.setSystemTime(Date.now() + 90_000);
    }
    bodies.push(worksheetText(method, sheet));
    vi.setSystemTime(Date.now() + 7 * 86_400_000);
  }
  vi.useRealTimers();
  // `saveWorksheet` is not called here, so the third text is still only in the sheet. The first
  // two must be in My Study as they stood at the end of their week.
  expect(
    listMyStudy()
      .map(({ body }) => body)
      .sort(),
  ).toEqual(bodies.slice(0, 2).sort());
});

test('a saved worksheet is gone on with in its document, unless that was changed in My Study', () => {
  for (const { id } of listMyStudy()) removeMyStudyItem(id);
  const own = normaliseWorkflow({ name: 'Own', phases: [{ steps: [{ title: 'Look' }] }] }, false);
  const ownMethod = toRunnableWorkflow(own as StudyWorkflow);
  const key = ownMethod.phases[0]?.steps[0]?.id ?? '';
  const first = { ...newWorksheet(ownMethod), passage: 'Luke 15', answers: { [key]: LUKE.look } };
  const id = saveWorksheet(ownMethod, first).saved?.id ?? '';
  const goOn = (text: string) => {
    // The own workflow was deleted meanwhile.
    const sheet = savedWorksheet(id, []);
    if (!sheet) throw new Error('not found');
    expect(sheet).toMatchObject({ passage: 'Luke 15' });
    return saveWorksheet(ownMethod, { ...sheet, answers: { [key]: sheet.answers[key] + text } });
  };
  // The workflow list is empty, so the text is rebuilt from the copy stored with the document. It
  // matches the body, so `saved` is set and the same document is used.
  expect(goOn(' He wept.').saved?.id).toBe(id);
  const item = getMyStudyItem(id);
  expect(item?.body).toContain(`${LUKE.look} He wept.`);
  if (item) putMyStudyItem({ ...item, body: `${item.body} By hand.` });
  // The body now ends in "By hand." and no longer matches, so the sheet comes back without
  // `saved`, and saving it picks a new id.
  expect(goOn(' Amen.').saved?.id).not.toBe(id);
  expect(getMyStudyItem(id)?.body).toContain('By hand.');
});
