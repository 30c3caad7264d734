import type { Locator, Page } from 'playwright-core';

/** Puts a line of prose into the window, where the CSS says, and gives the links made in it. */
export async function placeProse(
  page: Page,
  text: string,
  where = 'left: 300px; top: 90px',
): Promise<Locator> {
  await page.locator('.qm-main').evaluate(
    (main, { text, where }) => {
      main.querySelector('#prose')?.remove();
      const prose = Object.assign(main.ownerDocument.createElement('p'), {
        id: 'prose',
        textContent: text,
      });
      prose.style.cssText = `position: fixed; z-index: 9000; margin: 0; background: white; ${where}`;
      main.append(prose);
    },
    { text, where },
  );
  const links = page.locator('#prose .scripture-link');
  await links.first().waitFor();
  return links;
}
