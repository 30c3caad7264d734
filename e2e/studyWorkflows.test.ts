/*
 * Drives the study workflows screen in a real page: it builds workflows in the editor, fills in
 * worksheets, restarts the app, imports files and works in two windows at once. Each test starts
 * from openWorkflows and then carries one workflow or worksheet through several views, so later
 * checks rest on what earlier steps typed. A plain expect looks at the page once, while eventually
 * looks again until the value fits, which suits changes that settle after a click.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { eventually, expect, test } from './fixture';

const openWorkflows = (page: Page) => page.locator('[data-qm-nav="STUDY WORKFLOWS"]').click();
/**
 * A row holds its number in a b element and its title in the span right after it. The list comes
 * in the order shown, without waiting for rows that are still to come.
 */
const titles = (page: Page) =>
  page.getByTestId('wfb-outline-step').locator('b + span').allTextContents();

test('a method of the user’s own is built by keyboard, and opens the Bible beside its worksheet', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1400, height: 900 });
  // The machine that runs the tests has no mouse, and steps are dragged by mouse only.
  await page.evaluate(() => {
    // The real function is kept, so that every query but the one about the pointer still gets its
    // true answer.
    const query = matchMedia;
    globalThis.matchMedia = (text) =>
      text.includes('pointer: fine') ? ({ matches: true } as MediaQueryList) : query(text);
  });
  await openWorkflows(page);
  await page.getByRole('button', { name: 'Blank workflow' }).press('Enter');
  await page.getByTestId('wfb-step-title').fill('Read');
  await page.getByTestId('wfb-add-after').press('Enter');
  await page.getByTestId('wfb-editor').getByText('STEP 2 OF 2').waitFor();
  // Combined with :focus, the locator waits until the field has the focus, so this fails if adding
  // a step leaves the focus on the button.
  await page.getByTestId('wfb-step-title').and(page.locator(':focus')).waitFor();
  await page.locator('[data-testid="wfb-outline-step"] > button').first().press('Enter');
  await page.getByLabel('Step title').and(page.locator(':focus')).waitFor();
  await page.getByTestId('wfb-save').click();
  // Step 1 has the title "Read", so the missing name and the untitled second step are the only
  // complaints, in that order.
  expect(await page.getByTestId('wfb-errors').locator('div > div').allTextContents()).toEqual([
    'Give the workflow a name.',
    'Step 2 needs a title.',
  ]);
  // Step 1 was open when saving was refused. The editor has gone to step 2, the one with the
  // error, so the next title typed lands there.
  expect(await page.locator('[data-selected="1"] b').textContent()).toBe('2');

  await page.getByTestId('wfb-name').fill('Three looks');
  await page.getByTestId('wfb-step-title').fill('Pray');
  await page.getByTestId('wfb-add-phase').press('Enter');
  await page.getByLabel('Title of phase 2').and(page.locator(':focus')).waitFor();
  await page.getByTestId('wfb-step-title').fill('Write');
  const row = page.locator('[data-selected="1"] > button').first();
  await row.focus();
  // Before this the order is Read, Pray and, in phase 2, Write. The first press takes Write to the
  // end of phase 1, which leaves the order of titles as it was; the second takes it past Pray.
  await page.keyboard.press('Alt+ArrowUp');
  await page.keyboard.press('Alt+ArrowUp');
  expect(await titles(page)).toEqual(['Read', 'Write', 'Pray']);
  // In another phase the row is a new element, and keeps the focus all the same.
  await page.keyboard.press('Tab');
  // Tab goes from the focused row to a control that moves the step up, so Write passes Read.
  // Without the focus on the row, Enter would press something else.
  await page.keyboard.press('Enter');
  expect(await titles(page)).toEqual(['Write', 'Read', 'Pray']);
  // Pray is third and is dropped on the first row, whose place it takes; the other two move down.
  await page
    .getByTestId('wfb-outline-step')
    .nth(2)
    .dragTo(page.getByTestId('wfb-outline-step').first());
  expect(await titles(page)).toEqual(['Pray', 'Write', 'Read']);
  await page.getByRole('button', { name: 'Delete phase' }).first().click();
  await page.getByText('Phase deleted').waitFor();
  await page.getByRole('button', { name: 'Undo' }).click();
  await eventually(() => titles(page)).toEqual(['Pray', 'Write', 'Read']);

  await page.getByTestId('wfb-step-tool').click();
  await page.getByTestId('wfb-tool-search').fill('any translation');
  // Playwright refuses to press when a locator matches several elements, so the search must have
  // left a single tool.
  await page.getByTestId('wfb-tool-option').press('Enter');
  await page.getByTestId('wfb-save').click();
  await page.getByText('3 steps in 2 phases · opens Bible').click();
  await page.getByTestId('wf-reference').fill('Rom 8:28');
  await page.getByTestId('wf-step-tool').click();
  // The reference typed into the worksheet has to reach the tool, which then shows verse 28. The
  // worksheet must stay visible next to it.
  await page.locator('[data-vn="28"]:visible').first().waitFor();
  expect(await page.getByTestId('wf-worksheet').isVisible()).toBe(true);
  await page.getByText(/^Rom(ans)? 8:28$/).waitFor();
});

test('answers and unsaved workflows outlive a restart', async ({ app, page }) => {
  await openWorkflows(page);
  const parable = '[data-testid="wf-card"][data-wf-id="parable-exegesis"]';
  await page.locator(parable).click();
  await page.getByTestId('wf-reference').fill('Luke 15');
  await page.getByLabel('The one main point').fill('Rejoice with me');
  await page.getByTestId('wf-customize').click();
  // This workflow is not saved before the restart, so it can come back only as an unfinished one.
  await page.getByTestId('wfb-name').fill('Parables for children');
  await app.restart();

  // The page is read from the app anew, because the restart replaces the one that the test was
  // given.
  const again = app.page;
  await openWorkflows(again);
  await again.getByTestId('wf-unfinished').getByText('Parables for children').click();
  await again.getByTestId('wfb-save').click();
  const saved = again.getByTestId('wf-my-card').getByRole('button', { name: /^Parables for/ });
  await eventually(() => saved.evaluate((it) => it === document.activeElement)).toBe(true);
  // Saving takes the workflow off the unfinished list. The one entry left is the worksheet on Luke
  // 15.
  expect(await again.getByTestId('wf-unfinished').count()).toBe(1);
  await again.locator(parable).click();
  // The card starts an empty worksheet and does not reopen the unfinished one, whose answers are
  // reached through its own entry.
  expect(await again.getByLabel('The one main point').inputValue()).toBe('');
  await again.getByRole('button', { name: 'All workflows' }).click();
  await again.getByText('Parable Exegesis — Luke 15').click();
  expect(await again.getByLabel('The one main point').inputValue()).toBe('Rejoice with me');
  await again.getByRole('button', { name: 'Save to My Study' }).click();
  await again.getByRole('button', { name: 'Saved!' }).waitFor();
  await again.getByRole('button', { name: 'All workflows' }).click();
  // Zero also means that the empty worksheet opened from the card a moment ago has left no entry.
  await eventually(() => again.getByTestId('wf-unfinished').count()).toBe(0);

  await again.locator('[data-qm-nav="MY_STUDY"]').click();
  await again.getByText('Parable Exegesis — Luke 15').click();
  expect(await again.getByLabel('Text', { exact: true }).inputValue()).toContain(
    'The one main point\nRejoice with me\n',
  );
  await again.getByRole('button', { name: 'Open it there' }).click();
  await again.getByRole('button', { name: 'Saved!' }).waitFor();
  expect(await again.getByLabel('The one main point').inputValue()).toBe('Rejoice with me');
});

test('a file that is no export says so, and a good one adds its workflows', async ({
  page,
  newFolder,
}) => {
  await openWorkflows(page);
  await page.getByTestId('wf-import').click();
  const path = join(newFolder(), 'shared.qm-workflows.json');
  const choose = (content: string) => {
    writeFileSync(path, content);
    return page.getByTestId('wf-import-file').setInputFiles(path);
  };
  const error = page.getByTestId('wf-import-error');
  // Name, title and instruction all carry markup, which must appear as plain text wherever the
  // workflow is shown.
  const workflow = {
    name: '<script>alert(1)</script>',
    phases: [{ steps: [{ title: '<img src=x onerror=alert(1)>', instruction: '<b>Read</b>' }] }],
  };
  const good = JSON.stringify({ type: 'qm-workflows', version: 1, workflows: [workflow] });
  // The last nine characters are the end of the instruction, its closing quote and seven brackets,
  // so the JSON breaks off inside a string.
  await choose(good.slice(0, -9));
  await eventually(() => error.textContent()).toMatch('it is not JSON');
  await page.getByTestId('wf-import-file').evaluate((input: HTMLInputElement) => {
    // The large file is made inside the page. Setting the files of an input from a script fires no
    // event, so the change event is sent by hand.
    const chosen = new DataTransfer();
    chosen.items.add(new File([new Uint8Array(50_000_000)], 'large.json'));
    input.files = chosen.files;
    input.dispatchEvent(new Event('change', { bubbles: true }));
  });
  await eventually(() => error.textContent()).toMatch('too large');
  expect(await page.getByTestId('wf-my-card').count()).toBe(0);

  await choose(good);
  await page.getByText('1 workflow imported').waitFor();
  await page.getByTestId('wf-my-card').getByText('<script>alert(1)</script>').click();
  await page.getByText('<b>Read</b>').waitFor();
  // The title would have become an image if it had been taken as HTML.
  expect(await page.getByTestId('wf-step').locator('img').count()).toBe(0);
});

test('a worksheet stays open with its answers when another window deletes a step, and then the workflow', async ({
  app,
  page,
}) => {
  await openWorkflows(page);
  await page.getByRole('button', { name: 'Blank workflow' }).click();
  await page.getByTestId('wfb-name').fill('Three looks');
  await page.getByTestId('wfb-step-title').fill('Read');
  await page.getByTestId('wfb-add-after').click();
  await page.getByTestId('wfb-step-title').fill('Pray');
  await page.getByTestId('wfb-save').click();
  await page.getByRole('button', { name: /^Three looks/ }).click();
  const answer = page.getByRole('textbox', { name: 'Pray' });
  // This leaves the focus in the field. The later keyboard.type calls go to whatever has the
  // focus, so they reach this answer only if the field survives both deletions.
  await answer.pressSequentially('Thy will ');

  // It shows the same worksheet, once the workspace has stored that.
  await eventually(() => app.stored('qm_dock_layout_v1')).toContain('"workflowId"');
  const other = await app.openWindow();
  await other.getByTestId('wf-edit').click();
  // The second step is "Pray", the very one that is being answered in the first window.
  await other.getByTestId('wfb-outline-step').nth(1).locator('button').first().click();
  await other.getByTestId('wfb-editor-delete').click();
  await other.getByTestId('wfb-save').click();
  await page.getByText('This step was deleted.').waitFor();
  await page.keyboard.type('be done ');
  await other.getByTestId('wf-edit').click();
  await other.getByTestId('wfb-delete').click();
  await other.getByTestId('wfb-confirm-yes').click();
  await page.keyboard.type('on earth');
  // The three pieces were typed before the deletions, between them and after them, without a click
  // in between.
  expect(await answer.inputValue()).toBe('Thy will be done on earth');

  await page.getByRole('button', { name: 'All workflows' }).click();
  // The workflow is gone by now, yet its worksheet can still be opened from the unfinished list.
  await page.getByTestId('wf-unfinished').first().getByText('Three looks').click();
  expect(await answer.inputValue()).toBe('Thy will be done on earth');
});
