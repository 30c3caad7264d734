/*
 * Checks what undo and redo do to text and documents: each text keeps its own history, also after
 * another was open, and one step takes back one phrase, one insertion or one change by the
 * program. The helpers insert text in one piece or stand still the page's clock, so the number of
 * steps does not hang on how fast the keys arrive. Most tests follow one pattern: write, spoil, go
 * elsewhere, come back and undo, then compare the full text.
 */
import type { Locator, Page } from 'playwright-core';
import { openBible } from './bibleScreen';
import { eventually, expect, test } from './fixture';

const noteText = (page: Page) => page.getByRole('textbox', { name: 'Edit (markdown)' });
const press = async (page: Page, ...keys: string[]) => {
  // Each key is awaited before the next, so the order of the presses is kept.
  for (const key of keys) await page.keyboard.press(key);
};
/** More often than there are steps. */
const undoAll = (page: Page) => press(page, ...Array(12).fill('ControlOrMeta+z'));

async function createNote(page: Page, title: string, text: string): Promise<void> {
  await page.getByTestId('nt-new').click();
  await page.getByLabel('Title', { exact: true }).fill(title);
  await page.keyboard.press('Enter');
  // In one step, however long it takes.
  await page.keyboard.insertText(text);
  // The text lands behind the heading made from the title: "Grace" and "By grace." give "# Grace",
  // an empty line and "By grace.". Waiting for it keeps later keys from reaching a note that is
  // not ready.
  await eventually(() => noteText(page).inputValue()).toBe(`# ${title}\n\n${text}`);
}

async function openNote(page: Page, title: string): Promise<void> {
  await page.keyboard.press('ControlOrMeta+k');
  await page.getByPlaceholder('Search notes...').fill(title);
  // Enter takes what the search offers, so it must wait until the wanted title is among the
  // results.
  await page.getByRole('dialog').getByRole('button', { name: title }).first().waitFor();
  await page.keyboard.press('Enter');
}

test('each note has its own undo, also for who comes back, and the first letters are its own', async ({
  page,
}) => {
  await page.locator('[data-qm-nav="NOTES"]').click();
  await createNote(page, 'Grace', 'By grace.');
  await createNote(page, 'Law', 'The law.');
  // Law is left empty on purpose. Its undo is tried at the end, after Grace has had its own undos
  // and a redo.
  await press(page, 'ControlOrMeta+a', 'Delete');
  await openNote(page, 'Grace');
  // Typed at once, without a click into the text. The letters must land at the start of Grace and
  // enter its history, not that of Law.
  await page.keyboard.type('Early. ');
  await eventually(() => noteText(page).inputValue()).toBe('Early. # Grace\n\nBy grace.');
  await undoAll(page);
  // However often undo is pressed, it stops at the heading with which the note was created, and
  // nothing of Law appears.
  expect(await noteText(page).inputValue()).toBe('# Grace\n\n');
  await press(page, 'ControlOrMeta+y');
  // One redo brings back the insertion as a whole, but not "Early. ", which was a later step.
  expect(await noteText(page).inputValue()).toBe('# Grace\n\nBy grace.');
  await openNote(page, 'Law');
  await eventually(() => noteText(page).inputValue()).toBe('');
  // The value can be right before the field has the focus, and a key pressed too soon would go
  // elsewhere.
  await noteText(page).and(page.locator(':focus')).waitFor();
  await press(page, 'ControlOrMeta+z');
  expect(await noteText(page).inputValue()).toBe('# Law\n\nThe law.');
});

test('a margin note keeps its keys, and what the program changes in it can be undone', async ({
  page,
}) => {
  await page.locator('[data-qm-nav="NOTES"]').click();
  // This note is there to be compared at the end: undos meant for the margin note must not have
  // reached it.
  await createNote(page, 'Hope', 'It abides.');
  const note = await openMarginNote(page);
  await note.waitFor();
  await page.keyboard.insertText('Made by God');
  // Three steps to the left select "God", the end of the inserted text, as the part to be
  // highlighted.
  await press(page, 'Shift+ArrowLeft', 'Shift+ArrowLeft', 'Shift+ArrowLeft');
  await page.getByRole('button', { name: 'Highlight yellow' }).click();
  await note.locator('span').click();
  await page.getByText('Delete highlight').click();
  await press(page, 'ControlOrMeta+z');
  // One undo takes back only the removal, so the coloured span around "God" is there again.
  expect(await note.locator('span').textContent()).toBe('God');
  await undoAll(page);
  expect(await note.textContent()).toBe('');
  await press(page, 'ControlOrMeta+y');
  // The first redo restores the inserted text, the oldest step. The highlight would need further
  // ones.
  expect(await note.textContent()).toBe('Made by God');
  await page.locator('[data-qm-nav="NOTES"]').click();
  expect(await noteText(page).inputValue()).toBe('# Hope\n\nIt abides.');
});

test('a text that was emptied by mistake comes back, after another one was open or written in', async ({
  page,
}) => {
  await page.locator('[data-qm-nav="MY_STUDY"]').click();
  await page.getByRole('button', { name: 'New Document' }).click();
  const body = page.getByRole('textbox', { name: 'Text', exact: true });
  await body.click();
  await page.keyboard.insertText('On prayer.');
  await press(page, 'ControlOrMeta+a', 'Delete');
  await page.getByRole('button', { name: 'All Documents', exact: true }).click();
  await page.getByRole('button', { name: 'New Document' }).click();
  await body.click();
  await undoAll(page);
  // The second document was never written in, so even many undos must leave it empty and not bring
  // in the text of the first.
  expect(await body.inputValue()).toBe('');
  await page.getByRole('button', { name: 'All Documents', exact: true }).click();
  // Both documents are untitled, and the last in the list is taken as the one that was emptied.
  await page.getByText('Untitled').last().click();
  await body.click();
  await press(page, 'ControlOrMeta+z');
  expect(await body.inputValue()).toBe('On prayer.');

  await page.locator('[data-qm-nav="SERMON CREATOR"]').click();
  await page.getByTestId('sc-approaches').getByText('Expository', { exact: true }).click();
  const details = (point: number) => page.getByLabel(`Details of point ${point}`);
  await details(1).click();
  await page.keyboard.insertText('He came.');
  await press(page, 'ControlOrMeta+a', 'Delete');
  await details(2).click();
  await undoAll(page);
  // The points of one sermon are held apart in the same way as two documents: the undos in point 2
  // do not fill it with the text of point 1.
  expect(await details(2).inputValue()).toBe('');
  await details(1).click();
  await press(page, 'ControlOrMeta+z');
  expect(await details(1).inputValue()).toBe('He came.');
});

/** The program sees no other time pass, however long the keys take. */
function pause(page: Page, ms = 0): Promise<void> {
  return page.evaluate((ms) => {
    // Reads the clock that an earlier call may have replaced, so the calls add up: after a call
    // with 0 at time T, a call with 2000 sets it to exactly T + 2000. Between calls the time
    // stands still, and a reload of the page would bring the real clock back.
    const time = Date.now() + ms;
    Date.now = () => time;
  }, ms);
}

async function openMarginNote(page: Page): Promise<Locator> {
  await openBible(page);
  // The event is sent straight to the element, without Playwright's checks that it is visible and
  // free to be clicked.
  await page.getByTestId('bible-study-tools').dispatchEvent('click');
  await page.getByTestId('bible-margins-layer').click();
  await page.keyboard.press('Escape');
  await page.getByTestId('mn-add-inline').first().click();
  return page.getByRole('textbox', { name: 'Note', exact: true });
}

async function openParagraph(page: Page): Promise<Locator> {
  await page.locator('[data-qm-nav="START_WRITING"]').click();
  return page.locator('[data-block-id]').nth(1);
}

async function openSermonPoint(page: Page): Promise<Locator> {
  await page.locator('[data-qm-nav="SERMON CREATOR"]').click();
  await page.getByTestId('sc-approaches').getByText('Expository', { exact: true }).click();
  return page.getByLabel('Details of point 1');
}

/**
 * The change is a key that alters a selected word. The first two editors take bold, while the
 * point of a sermon is a plain text area, so there the word is deleted.
 */
const EDITORS = [
  { name: 'a margin note', open: openMarginNote, change: 'ControlOrMeta+b' },
  { name: 'a paragraph', open: openParagraph, change: 'ControlOrMeta+b' },
  { name: 'a point of a sermon', open: openSermonPoint, change: 'Delete' },
];
test.for(EDITORS)(
  '$name is undone by the phrase, and the caret stands where it was',
  async ({ open, change }, { page }) => {
    const editor = await open(page);
    // Gives the same kind of string for a text area and for an editable element. Non-breaking
    // spaces become ordinary ones and the end is trimmed, so a space typed last does not matter to
    // the comparison.
    const text = () =>
      editor.evaluate((element) =>
        (element instanceof HTMLTextAreaElement ? element.value : element.textContent)
          .replaceAll('\u00a0', ' ')
          .trimEnd(),
      );
    await editor.click();
    await pause(page);
    await page.keyboard.type('Grace be with you. ');
    // The jump of two seconds in the page's clock parts the two phrases. The one undo below may
    // therefore take back "Peace be with you. " but not the phrase before it.
    await pause(page, 2000);
    await page.keyboard.type('Peace be with you. ');
    await press(page, 'ControlOrMeta+z');
    await page.keyboard.type('And hope.');
    expect(await text()).toBe('Grace be with you. And hope.');

    // From the start of the text, five steps select "Grace".
    await press(page, 'ControlOrMeta+Home', ...Array(5).fill('Shift+ArrowRight'));
    await press(page, change, 'ControlOrMeta+z');
    // The words must follow "Grace" and not replace it, which shows that after the undo the caret
    // stands behind the word with nothing selected.
    await page.keyboard.type(' and peace');
    expect(await text()).toBe('Grace and peace be with you. And hope.');

    const { x = 0, y = 0 } = (await editor.boundingBox()) ?? {};
    // The double click selects the word near the start of the first line. Pressing on that
    // selection and moving 70 pixels to the right then drags the word to another place.
    await page.mouse.dblclick(x + 20, y + 18);
    await page.mouse.down();
    await page.mouse.move(x + 90, y + 18, { steps: 5 });
    await page.mouse.up();
    // Makes sure that the drag has changed the text. Without this, the undo below would be tried
    // on nothing.
    expect(await text()).not.toMatch(/^Grace and/);
    await press(page, 'ControlOrMeta+z');
    expect(await text()).toBe('Grace and peace be with you. And hope.');
  },
);

test('who comes back to an answer, a step or a question can still undo', async ({ page }) => {
  // Spoils a text by typing over all of it, leaves the field by the given way and undoes after the
  // return. The locator is looked up anew at each use, so it also finds a field that was built
  // again in the meantime. One undo has to be enough.
  const slipAndUndo = async (field: Locator, leaveAndComeBack: () => Promise<void>) => {
    await field.fill('By grace.');
    await press(page, 'ControlOrMeta+a');
    await page.keyboard.type('x');
    await leaveAndComeBack();
    await field.press('ControlOrMeta+z');
    await eventually(() => field.inputValue()).toBe('By grace.');
  };

  await page.locator('[data-qm-nav="STUDY WORKFLOWS"]').click();
  await page.locator('[data-wf-id="parable-exegesis"]').first().click();
  await slipAndUndo(page.getByTestId('wf-step').getByRole('textbox').first(), async () => {
    await page.getByRole('button', { name: 'All workflows' }).click();
    await page.getByTestId('wf-unfinished').getByRole('button').first().click();
  });

  await page.getByRole('button', { name: 'All workflows' }).click();
  await page.getByRole('button', { name: 'Blank workflow' }).click();
  await page.getByTestId('wfb-add-after').click();
  // The new step is the open one from here on. Both steps use the same field id, so the waits for
  // the step's number tell which of them the field belongs to.
  await page.getByTestId('wfb-editor').getByText('STEP 2 OF 2').waitFor();
  const steps = page.getByTestId('wfb-outline-step');
  await slipAndUndo(page.getByTestId('wfb-step-instruction'), async () => {
    await steps.first().getByRole('button').first().click();
    await page.getByText('STEP 1 OF 2').waitFor();
    await steps.last().getByRole('button').first().click();
    await page.getByText('STEP 2 OF 2').waitFor();
  });

  await page.locator('[data-qm-nav="CURRICULUM_STUDIO"]').click();
  await page.getByRole('button', { name: /^Socratic/ }).click();
  await slipAndUndo(page.getByLabel('Anticipated Answer').first(), async () => {
    await page.getByRole('button', { name: '← Back' }).click();
    await page.getByRole('button', { name: /^Socratic/ }).click();
  });
});

test('a ready-made question takes the place of one’s own only when it is chosen, and Ctrl+Z brings that back', async ({
  page,
}) => {
  await page.locator('[data-qm-nav="CURRICULUM_STUDIO"]').click();
  await page.getByRole('button', { name: /^Socratic/ }).click();
  const question = page.getByRole('combobox', { name: 'Question' }).first();
  await question.fill('What makes a man fit to lead?');
  // Leaves the question and returns to it, to show that a click alone does not unfold the list
  // over one's own words. The arrow key below does.
  await page.getByLabel('Anticipated Answer').first().click();
  await question.click();
  await eventually(() => question.getAttribute('aria-expanded')).toBe('false');

  await question.press('ArrowDown');
  await page.getByRole('listbox').getByRole('option').nth(1).click();
  // The undo must come after the chosen question has replaced the text, otherwise it would act on
  // one's own typing.
  await eventually(() => question.inputValue()).not.toContain('fit to lead');
  await page.keyboard.press('Control+z');
  await eventually(() => question.inputValue()).toBe('What makes a man fit to lead?');
});

test('Ctrl+Z brings back the document that was deleted last, and leaves the open one as it is', async ({
  page,
}) => {
  await page.locator('[data-qm-nav="START_WRITING"]').click();
  const title = page.getByRole('textbox', { name: 'Title', exact: true });
  await title.click();
  await page.keyboard.type('Grace');
  await page.getByTestId('sw-doc-new').click();
  // Until the title is empty the old document may still be open, and "Law" would be added to
  // "Grace".
  await eventually(() => title.textContent()).toBe('');
  await page.keyboard.type('Law');
  await page.getByTestId('sw-doc-list').click();
  await page.getByRole('button', { name: 'Delete Grace' }).click();
  // The exact name keeps the button that confirms apart from "Delete Grace" in the list.
  await page.getByRole('button', { name: 'Delete', exact: true }).click();
  await page.getByTestId('sw-doc-undo').waitFor();
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  // Who needs longer than its notice stands there has the keys.
  await page.getByRole('button', { name: 'Deleted “Grace”' }).click();
  await press(page, 'ControlOrMeta+z');
  // The undo has gone to the deleted document, so the typed title "Law" must not have been taken
  // back.
  expect(await title.textContent()).toBe('Law');
  await page.getByTestId('sw-doc-list').click();
  await page.getByTestId('sw-doc-item').filter({ hasText: 'Grace' }).waitFor();

  // Also once the notice is gone, and what was typed since is taken back.
  await page.getByRole('button', { name: 'Delete Grace' }).click();
  await page.getByRole('button', { name: 'Delete', exact: true }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();
  await page.getByTestId('sw-doc-undo').waitFor();
  // The notice must first appear and then vanish, since waiting only for its absence could succeed
  // before it was ever shown.
  await page.getByTestId('sw-doc-undo').waitFor({ state: 'detached' });
  await title.click();
  await page.keyboard.type('Hm');
  // Two undos with different tasks: the first takes back "Hm" in the open title, the second
  // reaches the deletion before it and brings the document back.
  await press(page, 'ControlOrMeta+z');
  await press(page, 'ControlOrMeta+z');
  await page.getByRole('button', { name: 'My documents (2)' }).waitFor();
  expect(await title.textContent()).toBe('Law');
});

test('after Ctrl+Z of a long insertion the field that has shrunk is in view', async ({ page }) => {
  const details = await openSermonPoint(page);
  // In this small window the long text grows to more than twice the visible height, so the field
  // can end up out of view when it shrinks.
  await page.setViewportSize({ width: 700, height: 450 });
  await details.click();
  await page.keyboard.insertText('He came. ');
  // Parts the two insertions in time, so that one undo removes the long one and leaves "He came.
  // ".
  await pause(page, 2000);
  // The sentence has 41 characters, which makes 4920 in all.
  await page.keyboard.insertText('And they came to him from every quarter. '.repeat(120));
  await eventually(async () => (await details.boundingBox())?.height).toBeGreaterThan(900);
  await press(page, 'ControlOrMeta+z');
  await eventually(() => details.inputValue()).toBe('He came. ');
  // The position is measured from the top of the visible area. A value between 0 and the window's
  // height of 450 means that the upper edge of the field can be seen.
  await eventually(async () => (await details.boundingBox())?.y).toBeGreaterThan(0);
  expect((await details.boundingBox())?.y).toBeLessThan(450);
});
