import type { Page } from 'playwright-core';
import { accessibleText } from './accessibleText';
import { eventually } from './eventually';

/** Goes through the sign-in screen as a user does, with the code that the host shows. */
export async function signInByHand(page: Page, email: string): Promise<void> {
  await page.getByLabel('Email address').fill(email);
  await page.keyboard.press('Enter');
  await eventually(() => shownCode(page)).toBeTruthy();
  const code = await shownCode(page);
  await page.getByLabel('6-digit code').waitFor();
  await page.keyboard.press('Escape');
  await page.getByLabel('6-digit code').fill(code);
  await page.getByRole('button', { name: 'Sign in' }).click();
}

/** The host's message is closed to the page and its locators, but not to a screen reader. */
export async function shownCode(page: Page): Promise<string> {
  const session = await page.context().newCDPSession(page);
  const { nodes } = await session.send('Accessibility.getFullAXTree');
  await session.detach();
  const texts = nodes.map(({ name }) => name?.value).join('\n');
  return /sign-in code is (\d{6})/.exec(texts)?.[1] ?? '';
}

export async function signOut(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'Sign out' }).click();
  if (await page.evaluate(() => quillmeridianHost?.settings.accountService)) {
    await eventually(() => accessibleText(page)).toContain('Make a backup first');
    await page.keyboard.press('Enter');
  }
  await Promise.all(page.context().pages().map(signInScreen));
}

/** The one of the page that has loaded without any account's data. */
export async function signInScreen(page: Page): Promise<void> {
  const owner = () =>
    page.evaluate(async () => (await quillmeridianHost?.storeAtStart)?.owner).catch(() => null);
  await eventually(owner).toBe('');
  await page.getByLabel('Email address').waitFor();
}
