/*
 * Works the account screen as a user would: preferences, backup, the update check, an
 * administrator's list of sites, and deletion. Results are checked where they take effect, not on
 * the screen alone: in the Bible's computed style, in the saved backup file, and in the policy
 * that the service gives a member. The tests share one temporary home folder, which the
 * application gets through its environment and which is removed at the end.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { hasContent } from '@content/checks/hasContent';
import { sendToService } from '@contract/account';
import { startTestService } from '@services/account/testService';
import type { Page } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { openBible, word } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { injectStore } from './pageStore';
import { makeProfile, removeProfile } from './profile';
import { TEST_ACCOUNT } from './signedIn';
import { openPreferences } from './sync';

const ANNA = 'anna@example.org';

/** The save dialog starts in the user's own folder. */
const home = makeProfile();
// Unix takes the home folder from HOME and Windows from USERPROFILE, so both are set.
test.override({ environment: { HOME: home, USERPROFILE: home } });
test.afterAll(() => removeProfile(home));

async function choose(page: Page, setting: string, option: string): Promise<void> {
  await page.getByRole('combobox', { name: setting }).click();
  await page.getByRole('option', { name: option }).click();
}

/** How the Bible shows its first word. */
async function look(page: Page): Promise<string> {
  // Gives for example `KJV 16px "Libre Baskerville"`: the version, the size and the first font of
  // the list. The browser keeps the quotes around a name with a space, but `Inter` has none.
  await openBible(page);
  const style = await word(page, 1, 0).evaluate((it) => {
    const { fontSize, fontFamily } = getComputedStyle(it);
    return `${fontSize} ${fontFamily.split(',')[0]}`;
  });
  return `${await page.getByTestId('bible-version').textContent()} ${style}`;
}

// Needs the ASV text, so it is skipped where that content is not installed.
test.runIf(hasContent('/data/bibles/ASV/'))(
  'preferences change the Bible at once, and hold after a restart',
  async ({ launch }) => {
    const app = await launch();
    expect(await look(app.page)).toBe('KJV 16px "Libre Baskerville"');

    await openPreferences(app.page);
    await choose(app.page, 'Default translation', 'ASV — American Standard Version');
    await choose(app.page, 'Font size', 'Large');
    await choose(app.page, 'Font family', 'Sans-serif');
    await app.page.getByRole('switch', { name: 'Dark mode' }).click();
    await app.page.locator('html.qm-dark').waitFor();
    expect(await look(app.page)).toBe('ASV 19px Inter');

    // The first look shows that the change works at once, the second that it was stored. The dark
    // class is awaited again, as the restart brings a new page.
    await app.restart();
    await app.page.locator('html.qm-dark').waitFor();
    expect(await look(app.page)).toBe('ASV 19px Inter');
  },
);

test('a backup holds every record, also what was set aside; the version is checked', async ({
  page,
}) => {
  await injectStore(page);
  await page.evaluate(() => pageStore.setItem('qm_set_aside:x:y', 'aside'));
  // After the reload, the backup has to find the record in storage and not merely in the page's
  // memory.
  await page.reload();
  await openPreferences(page);
  const root = page.getByTestId('account-root');
  await root.getByRole('button', { name: 'Data & backup' }).click();
  // The wait is set up before the click, or the response could come before anyone listens.
  const dialogIsReady = page.waitForResponse('**/host/folder-list', { timeout: 0 });
  await root.getByRole('button', { name: 'Back up now' }).click();
  await dialogIsReady;
  // The dialog is closed to the page, and so to the test: it is answered until it gives way.
  await eventually(async () => {
    const isSaved = await root.getByText(`Saved to ${home}`).isVisible();
    // Enter is pressed only while the message is missing, so that once the save is reported no
    // stray key reaches the page.
    if (!isSaved) await page.keyboard.press('Enter');
    return isSaved;
  }).toBe(true);
  const [file = ''] = readdirSync(home).filter((name) => name.startsWith('quillmeridian-backup'));
  expect(JSON.parse(readFileSync(join(home, file), 'utf8'))).toMatchObject({
    type: 'notes-export',
    records: { 'qm_set_aside:x:y': 'aside' },
  });

  await root.getByRole('button', { name: 'Help & about' }).click();
  await root.getByRole('button', { name: 'Check for updates' }).click();
  await root.getByText('dev build — no update feed').waitFor();
});

test('an administrator limits a member to approved sites, and is warned before deleting', async ({
  launch,
}) => {
  const service = await startTestService({ administrators: [TEST_ACCOUNT] });
  onTestFinished(service.stop);
  // Signing in makes this member known to the service, so that she appears in the administrator's
  // list.
  const member = await service.signIn(ANNA);
  const { page } = await launch({ service });
  await page.getByRole('button', { name: 'Account', exact: true }).click();
  await page.getByRole('switch', { name: 'Limit marked members to approved sites' }).click();
  // Commas, line breaks and an empty line all separate; the service must end up with three sites
  // and no empty one.
  await page
    .getByRole('textbox', { name: 'Approved sites' })
    .fill('a.example, b.example\n\nc.example');
  await page.getByRole('button', { name: 'Save approved sites' }).click();
  const ofAnna = page.getByRole('listitem').filter({ hasText: ANNA });
  const isLimited = ofAnna.getByRole('switch', { name: 'Approved sites only' });
  await isLimited.click();
  // Asks with the member's own token, so it sees the policy as it reaches her, not as the
  // administrator's page shows it.
  const allowed = async () => {
    const headers = { Authorization: `Bearer ${member}` };
    const reply = await fetch(`${service.address}/web-policy?client_platform=web`, { headers });
    return (await reply.json()).allowlist;
  };
  await eventually(allowed).toEqual(['a.example', 'b.example', 'c.example']);
  // The switch must be usable again before the next change begins.
  await eventually(() => isLimited.isEnabled()).toBe(true);

  // Another administrator changes the list while this one has it open.
  const token = await service.signIn(TEST_ACCOUNT);
  // Against the a, b, c that this page has loaded, the other administrator drops a and adds d.
  const allowlist = ['b.example', 'c.example', 'd.example'];
  const fields = { enabled: true, allowlist };
  const reply = await sendToService(service.address, 'POST /org/web-policy', fields, token);
  expect((await reply.json()).allowlist).toEqual(allowlist);
  await page
    .getByRole('textbox', { name: 'Approved sites' })
    .fill('a.example\nb.example\ne.example');
  // What was typed outlives a look at another page, and the service is away for a moment.
  await page.route('**/org/web-policy', (route) => route.abort());
  // The detour makes the page ask for the policy while the requests for it are cut off, hence the
  // message.
  const menu = page.getByTestId('account-root');
  await menu.getByRole('button', { name: 'Preferences' }).click();
  await menu.getByRole('button', { name: 'Account' }).click();
  await page.getByText(`The account service cannot be reached at ${service.address}`).waitFor();
  await page.unroute('**/org/web-policy');
  await page.getByRole('button', { name: 'Try again' }).click();
  await page.getByRole('button', { name: 'Save approved sites' }).click();
  // Both changes are merged instead of the later one winning. From a, b, c the other took a and
  // added d, while this page took c and added e: b, d and e remain. Sorted, as the order does not
  // matter here.
  await eventually(async () => (await allowed()).sort()).toEqual([
    'b.example',
    'd.example',
    'e.example',
  ]);

  await page.getByRole('button', { name: 'Delete', exact: true }).click();
  await page.getByLabel('Type DELETE to confirm').fill('DELETE');
  // Enter in the field stands for the button. An administrator gets a warning first, and the
  // account goes only after a second confirmation.
  await page.keyboard.press('Enter');
  await page.getByTestId('congregation-warning').waitFor();
  await page.getByRole('button', { name: 'Delete anyway' }).click();
  await page.getByLabel('Email address').waitFor();
});
