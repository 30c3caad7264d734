/*
 * Copies passages out of books open in the library reader and checks the citation that the page
 * adds to them. openBeside puts a book next to what is already open and returns a locator for its
 * root. copyWords or copyLetters then runs inside the page: it selects text, dispatches a copy
 * event of its own making and returns what the page's handlers wrote into it. Both tests need the
 * whole library and are skipped without it.
 */
import { hasWholeLibrary } from '@content/checks/hasContent';
import type { Page } from 'playwright-core';
import { openBible } from './bibleScreen';
import { eventually, expect, test } from './fixture';

async function openBeside(page: Page, openBookId: number, sectionIdx: number) {
  const detail = { module: 'LIBRARY', direction: 'right', data: { openBookId, sectionIdx } };
  await page.evaluate(
    (detail) => dispatchEvent(new CustomEvent('qm-open-in-quadrant', { detail })),
    detail,
  );
  // A locator waits for nothing by itself, so the callers retry the first read with eventually or
  // call waitFor.
  return page.locator(`[data-citation-root="${openBookId}"]`);
}

/**
 * Matches 40 or more characters between curly quotation marks, where the opening mark follows a
 * letter, an optional comma or colon and an optional space, as in: he said, “. The marks stay
 * outside the match, so they are not copied.
 */
const LONG_QUOTATION = /(?<=\p{L}[,:]? “)[^“”]{40,}(?=”)/u;

/** Copies the first words that are so. */
function copyWords(root: Element, wanted: RegExp): string {
  // evaluate sends this function to the page as source, so it can use nothing from the module
  // around it.
  for (const paragraph of root.querySelectorAll('[data-pn]')) {
    const walker = document.createTreeWalker(paragraph, NodeFilter.SHOW_TEXT);
    while (walker.nextNode()) {
      const text = walker.currentNode as Text;
      // exec gives null when nothing matches, and found is then undefined. The match has to lie
      // within one text node; words divided by inline markup are passed over.
      const [found] = wanted.exec(text.data) ?? [];
      if (!found) continue;
      const start = text.data.indexOf(found);
      getSelection()?.setBaseAndExtent(text, start, text, start + found.length);
      const clipboardData = new DataTransfer();
      // The system clipboard is not involved. The result is what a handler put into clipboardData,
      // and an empty string if none did.
      root.dispatchEvent(new ClipboardEvent('copy', { clipboardData, bubbles: true }));
      return clipboardData.getData('text/plain');
    }
  }
  return '';
}

/** Copies the start of the first long text, and gives what was added to the clipboard. */
function copyLetters(root: Element, length: number): string {
  const paragraphs = [...root.querySelectorAll('[id^="qm-para-"] *')];
  const texts = paragraphs.flatMap(({ childNodes }) => [...childNodes]);
  // More than 40 characters, so that the longest length asked for below, 30, still lies within the
  // node.
  const text = texts.find((node) => node instanceof Text && node.length > 40) as Text;
  getSelection()?.setBaseAndExtent(text, 0, text, length);
  const clipboardData = new DataTransfer();
  root.dispatchEvent(new ClipboardEvent('copy', { clipboardData, bubbles: true }));
  return clipboardData.getData('text/plain');
}

test.runIf(hasWholeLibrary)(
  'two readers each cite their own book and piece, by the pages of the paragraph',
  async ({ page }) => {
    await openBible(page);
    const baird = await openBeside(page, 27, 6);
    await eventually(() => baird.evaluate(copyLetters, 10)).toMatch(
      /^.{10}\n\n\[Samuel J\. Baird, .* 1882\), 21-22\.\]$/,
    );
    await page.getByText('Copied with SBL citation').waitFor();
    // Ten letters brought a citation just above and nine bring nothing, which fixes the shortest
    // selection that is cited.
    expect(await baird.evaluate(copyLetters, 9)).toBe('');

    expect(await baird.evaluate(copyWords, LONG_QUOTATION)).toMatch(/\n\n\["/);

    const journal = await openBeside(page, 10, 2);
    await journal.waitFor();
    // After this key both books are on view, so the two copies that follow show whether each root
    // cites its own book.
    await page
      .getByRole('tab', { name: /^The Christian Foundation/, selected: true })
      .press('Shift+ArrowLeft');
    await baird.waitFor();
    await eventually(() => journal.evaluate(copyLetters, 30)).toContain('1, no. 2 (February 1880)');
    await eventually(() => baird.evaluate(copyLetters, 30)).toContain('Baird');

    // The first text is the sermon's verse, which the preacher has not written.
    const sermons = await openBeside(page, 71, 21);
    await eventually(() => sermons.evaluate(copyLetters, 30)).toMatch(
      /\["God's Will the End of Life," in The World's Great Sermons, .*, 209\.\]$/,
    );

    // This one stands without quotation marks in what the commentator says himself.
    const commentary = await openBeside(page, 205, 51);
    await commentary.locator('[data-pn]').first().dblclick();
    // The citation must begin with the title and name nobody before it.
    await eventually(() => commentary.evaluate(copyWords, /Come unto me, all ye.*rest/)).toMatch(
      /give you rest\n\n\["Exodus 2," in /,
    );
    expect(await commentary.evaluate(copyWords, /God heard their groaning[^.]+/)).toContain(
      '[Abridger of Matthew Henry, "Exodus 2," in ',
    );
  },
);

test.runIf(hasWholeLibrary)(
  'a sermon is cited with its own year, and an editor’s remark without the man whom he quotes',
  async ({ page }) => {
    await openBible(page);
    const sermons = await openBeside(page, 44, 7);
    await eventually(() => sermons.evaluate(copyLetters, 30)).toContain('1904; orig. 1741), ');

    const sources = await openBeside(page, 94, 115);
    await eventually(() => sources.evaluate(copyWords, /In this Apollinaris[^.]+/)).toContain(
      '\n\n["§ 88',
    );
    // Same section as the copy above, but these words are signed with a name ahead of the title.
    expect(await sources.evaluate(copyWords, /but the flesh was not without a soul/)).toContain(
      '\n\n[Apollinaris, "§ 88',
    );
  },
);
