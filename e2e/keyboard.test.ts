/*
 * Works the app by key presses and checks where the focus lands, what scrolls and what gets
 * pressed. A key goes to whatever has the focus at that moment, so the tests first bring up a
 * screen and wait for the focus to arrive before they press anything. Since the app may move the
 * focus or scroll a little later, most results are polled with eventually or awaited through a
 * locator joined with ":focus". Tests that need the debate texts run only where that content is
 * present.
 */
import { hasContent } from '@content/checks/hasContent';
import type { Page } from 'playwright-core';
import { addColumn, closeVerseMenu } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';
import { scrollWith } from './scrollWith';

/** How far the screen in front is scrolled. */
function scrolled(page: Page): Promise<number> {
  // Takes the largest scrollTop of all elements in the visible tab, so it need not know which of
  // them scrolls: 0, 340 and 0 give 340. The leading 0 is the answer when nothing matches.
  return page
    .locator('[aria-hidden=false] > [data-qm-tab-host] *')
    .evaluateAll((all) => Math.max(0, ...all.map((it) => it.scrollTop)));
}

/**
 * The key is pressed once and the position is polled, as scrolling may be gradual. The screen has
 * to be at its top beforehand, or the check would pass without the key.
 */
async function expectScrolling(page: Page, key: string): Promise<void> {
  await page.keyboard.press(key);
  await eventually(() => scrolled(page)).toBeGreaterThan(0);
}

/**
 * Handed to evaluate, it runs inside the page, where it may use nothing else from this module.
 */
const hasFocus = (element: Element) => element === document.activeElement;

async function focusIsInScreen(page: Page): Promise<void> {
  // The closest call starts at the element itself, so focus on the tab host counts as well as
  // focus on something within it.
  await page.waitForFunction(() => document.activeElement?.closest('[data-qm-tab-host]'));
}

async function openBible(page: Page): Promise<void> {
  await page.locator('[data-qm-nav="BIBLE TEXTS"]').click();
  // Waits for a verse far down, so that there is enough text to scroll. It need only be in the
  // document, not in view.
  await page.locator('#verse-51').waitFor({ state: 'attached' });
  await focusIsInScreen(page);
}

async function clickVerse(page: Page): Promise<void> {
  await page.locator('#verse-2').click();
  await closeVerseMenu(page);
}

test.for(['PageDown', 'ArrowDown', 'Space', 'End'])(
  '%s scrolls the Bible once it is open',
  async (key, { page }) => {
    await openBible(page);
    await expectScrolling(page, key);
  },
);

// The type argument makes each row a pair of a title and an action; inferred, the rows would be
// arrays that mix the two. The test skips the title, which serves for its name.
test.for<[string, (page: Page) => Promise<void>]>([
  ['a click in the text', clickVerse],
  ['a loss of the focus', (page) => page.locator(':focus').blur()],
  ['a click on its tab', (page) => page.getByRole('tab', { name: 'Bible' }).click()],
  ['a button of its header', (page) => page.getByRole('button', { name: /^Next/ }).first().focus()],
  [
    'F6 and Enter',
    async (page) => {
      await page.keyboard.press('F6');
      await page.keyboard.press('Enter');
    },
  ],
])('the keys scroll the Bible after %s', async ([, act], { page }) => {
  await openBible(page);
  await act(page);
  await expectScrolling(page, 'PageDown');
});

test('the keys scroll in a narrow window', async ({ launch }) => {
  const { page } = await launch();
  await openBible(page);
  await page.setViewportSize({ width: 600, height: 700 });
  // The menu button is the sign that the narrow layout has taken over; before that, the click
  // might meet a page that is still being rearranged.
  await page.getByRole('button', { name: 'Open menu' }).waitFor();
  await clickVerse(page);
  await expectScrolling(page, 'PageDown');
});

test.for([
  // A low window has no bar at its foot.
  { width: 700, height: 450, bar: [] },
  { width: 390, height: 800, bar: ['Library', 'Bible'] },
])(
  'by keys to the search and the other screens, and back, at $width px',
  async ({ bar, ...size }, { page }) => {
    // A missing name falls back to the menu button. For the low window the bar is empty, so bar[0]
    // and bar[1] are undefined and both checks below look for "Open menu".
    const buttonHasFocus = (name = 'Open menu') =>
      page.getByRole('button', { name }).and(page.locator(':focus')).waitFor();
    await openScreen(page, 'SERMON CREATOR');
    await page.getByRole('button', { name: /^Skip/ }).click();
    await page.setViewportSize(size);
    await page.getByRole('button', { name: 'Open menu' }).waitFor();
    const text = page.getByPlaceholder(/^Hook, context/);
    await text.press('F6');
    await buttonHasFocus(bar[0]);
    // F6 goes round in a circle. At 390 px it leads from the text to "Library", to "Open menu" and
    // back to the text; at 700 px there is no bar, and the circle is one stop shorter.
    if (bar.length > 0) await page.keyboard.press('F6');
    await buttonHasFocus();
    await page.keyboard.press('F6');
    await text.and(page.locator(':focus')).waitFor();

    await page.keyboard.press('Control+Shift+F');
    await page.keyboard.press('Escape');
    await text.and(page.locator(':focus')).waitFor();
    await page.keyboard.press('Control+Shift+F');
    await page.keyboard.type('Psalm 119');
    await page.keyboard.press('Enter');
    // The last verse of Psalm 119, so the whole chapter is there before the keys go on.
    await page.locator('#verse-176').waitFor({ state: 'attached' });
    // The reference was typed right after the shortcut; an empty field shows that none of it went
    // into the sermon.
    expect(await text.inputValue()).toBe('');

    // Also once the text has the window for itself.
    await focusIsInScreen(page);
    // Each poll presses PageDown again, so the page gets as many presses as it needs until the
    // text takes over the window.
    await eventually(async () => {
      await page.keyboard.press('PageDown');
      return page.locator('.qm-immersive').count();
    }).toBe(1);
    await page.keyboard.press('F6');
    await buttonHasFocus(bar[1]);

    // The screen before it goes on where it was.
    await page.keyboard.press('Shift+F6');
    await page.keyboard.press('Control+w');
    await text.waitFor();
    await focusIsInScreen(page);
  },
);

test('a verse opens its menu, and its words are marked', async ({ app, page }) => {
  await openBible(page);
  const bolt = page.getByRole('button', { name: 'Study verse 3', exact: true });
  await bolt.press('Shift+F10');
  await closeVerseMenu(page);
  // The third word alone, and then the next two.
  for (const key of ['Shift+ArrowRight', 'ArrowRight', 'ArrowRight'])
    await page.keyboard.press(key);
  // Words are counted from 0: the third is word 2, and two more steps with Shift carry the end to
  // word 4, which is what the stored highlight must say.
  for (let word = 0; word < 2; word += 1) await page.keyboard.press('Shift+ArrowRight');
  await page.getByRole('toolbar', { name: 'Selected words' }).waitFor();
  const highlight = page.getByTitle('Highlight yellow');
  // Goes by Tab until the yellow button has the focus, nine times at most. If it is not reached,
  // Enter presses something else and the check of the stored highlight fails.
  for (let stop = 0; stop < 9 && !(await highlight.evaluate(hasFocus)); stop += 1)
    await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await eventually(() => app.stored('qm_highlights')).toContain('"startWord":2,"endWord":4');
  await eventually(() => bolt.evaluate(hasFocus)).toBe(true);
});

test('Tab goes on from the verse that was asked for', async ({ page }) => {
  // The verse itself has the focus first, and a single Tab must lead to its own button. The exact
  // name matters: "Study verse 4" is also part of "Study verse 49".
  const goesOnFrom = async (verse: number) => {
    await page.locator(`#verse-${verse}:focus`).waitFor();
    await page.keyboard.press('Tab');
    const study = page.getByRole('button', { name: `Study verse ${verse}`, exact: true });
    await study.and(page.locator(':focus')).waitFor();
  };
  await openBible(page);
  await page.getByTestId('bible-search').fill('unstable as water');
  await page.keyboard.press('Enter');
  await page
    .getByRole('button', { name: /Genesis 49:4/ })
    .first()
    .press('Enter');
  await goesOnFrom(4);

  // The second place is in the chapter that is already open, so the focus has to move although no
  // other chapter is loaded.
  await page.getByTestId('top-search').fill('Genesis 49:6');
  await page.keyboard.press('Enter');
  await goesOnFrom(6);

  await page.getByTestId('top-search').fill('maps');
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter'])
    await page.keyboard.press(key);
  await page.getByRole('tab', { name: 'Bible Maps' }).waitFor();
});

test('Tab goes on where one has read to, and a chapter that is turned to begins at its first verse', async ({
  page,
}) => {
  // Presses Tab as well as reading, so each call moves the focus on. "Study verse 12" gives 12;
  // any other label gives NaN, which fails the comparisons below. The check of y rules out a verse
  // that has gone off the top.
  const verseInView = async () => {
    await page.keyboard.press('Tab');
    const { name, y } = await page.locator(':focus').evaluate((it) => ({
      name: it.ariaLabel,
      y: it.getBoundingClientRect().y,
    }));
    expect(y).toBeGreaterThan(0);
    return Number(name?.replace('Study verse ', ''));
  };
  await openBible(page);
  await page.setViewportSize({ width: 700, height: 450 });
  // The focus stays up in the header while three pages go by, so the next Tab has to be led to the
  // verse in view and not merely to the next stop after this button.
  await page.getByTestId('bible-ref-button').focus();
  for (let pages = 0; pages < 3; pages += 1)
    await scrollWith(page, () => page.keyboard.press('PageDown'));
  const first = await verseInView();
  expect(first).toBeGreaterThan(5);
  await scrollWith(page, () => page.keyboard.press('End'));
  // If the first reading was verse 8, this one must be verse 19 or later.
  expect(await verseInView()).toBeGreaterThan(first + 10);

  // Pressed at once, "Next" has the focus still, and the text still scrolls.
  await page.getByRole('button', { name: 'Next', exact: true }).focus();
  // One stop back and one forward again, so that the focus comes to "Next" by the Tab key and not
  // by a call from the test.
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Tab');
  await scrollWith(page, async () => {
    await page.keyboard.press('PageUp');
    await page.keyboard.press('Enter');
  });
  await page.getByText(/ 2 of /).waitFor({ state: 'attached' });
  // The new chapter has to rest at its top, whatever was left of the scrolling in the old one.
  await eventually(() => scrolled(page)).toBe(0);
});

test('what was opened from a list leads back to its row there', async ({ page }) => {
  await openBible(page);
  await page.getByTestId('bible-search').fill('unstable as water');
  await page.keyboard.press('Enter');
  // Looked up again after the way back, so it finds the row even if the list has been built anew.
  const found = page.getByRole('button', { name: /^Genesis 49:4/ });
  await found.press('Enter');
  await page.locator('#verse-4:focus').waitFor();
  // One stop before the verse is the control that leads back to the results.
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Enter');
  await found.and(page.locator(':focus')).waitFor();

  await openScreen(page, 'LIBRARY');
  // The tenth book rather than the first, so a list that simply gives the focus to its first row
  // would not pass.
  const book = page.getByTestId('library-book').nth(9);
  await book.press('Enter');
  await page.getByRole('button', { name: '← Library' }).press('Enter');
  await book.and(page.locator(':focus')).waitFor();

  await openScreen(page, 'CURRICULUM_STUDIO');
  const lesson = page.getByRole('button', { name: /Socratic Bible Class/ });
  await lesson.press('Enter');
  await page.getByRole('button', { name: '← Back' }).press('Enter');
  await lesson.and(page.locator(':focus')).waitFor();
});

test.runIf(hasContent('/data/debates/text/'))(
  'Enter or the arrow down leads from a search to its first match, however late that comes',
  async ({ page }) => {
    await openScreen(page, 'LIBRARY');
    const library = page.getByLabel('Search the library');
    for (const [words, first] of [
      ['commentary', 'library-book'],
      ['whosoever believeth on him', ''],
    ] as const) {
      await library.fill(words);
      // A busy page shows the last list for a while.
      if (!first) await page.getByTestId('library-book').first().waitFor({ state: 'hidden' });
      // Enter need not wait for the results: the focus is polled for, and has to come to the first
      // match once that is there.
      await library.press('Enter');
      const match = first ? page.getByTestId(first) : page.getByRole('button', { name: /^Open / });
      await eventually(() => match.first().evaluate(hasFocus)).toBe(true);
    }

    await openScreen(page, 'DEBATES');
    const debates = page.getByPlaceholder(/^Search debates/);
    await debates.fill('Acts 2:38');
    await debates.press('ArrowDown');
    await eventually(() => page.getByTestId('debate-result').first().evaluate(hasFocus)).toBe(true);

    await openScreen(page, 'BIBLE TEXTS');
    const bible = page.getByTestId('bible-search');
    await bible.fill('unstable as water');
    // Enter asks for the search, and the arrow follows at once, possibly ahead of the results.
    await bible.press('Enter');
    await bible.press('ArrowDown');
    // The selector wants a heading inside the element with the focus, so it is a result that has
    // it and not the list around them.
    await page.locator('[data-testid="bible-search-results"] :focus h3').waitFor();
  },
);

test.runIf(hasContent('/data/debates/text/'))(
  'Tab goes on from the paragraph that was chosen in the hits, and stepping through them goes on too',
  async ({ page }) => {
    await openScreen(page, 'DEBATES', { debateId: 'deb-coppin-rosewell' });
    await page.getByPlaceholder(/^Search this debate/).fill('the law');
    // The second hit, to tell a paragraph that was chosen from one that merely comes first.
    await page.getByTestId('debate-hit').nth(1).press('Enter');
    await page.locator('[data-debate-para]:focus').waitFor();

    const next = page.getByTestId('debate-hit-next');
    // Stepping on must leave the focus on this button, or the second Enter would press something
    // else. Only the mark moves to another paragraph.
    await next.press('Enter');
    await next.press('Enter');
    await page.locator('[data-debate-para][data-glowing]').waitFor();
    expect(await next.evaluate(hasFocus)).toBe(true);
    // Other stops may lie between the button and the text, so Tab is pressed at every poll until
    // the focus is inside the marked paragraph.
    await eventually(async () => {
      await page.keyboard.press('Tab');
      return page.locator('[data-debate-para][data-glowing] :focus').count();
    }).toBe(1);
  },
);

test('a Greek pane that is asked for another verse gives it the focus, wherever it was before', async ({
  page,
}) => {
  // The first wait in each round is for the verse itself, the second, after Tab, for something
  // within it. The round ends with the focus in the navigation, so for verse 20 the pane has to
  // fetch it from outside.
  for (const verse of [6, 20]) {
    await openScreen(page, 'ORIGINAL LANGUAGES', { book: 'Philemon', chapter: 1, verse });
    await page.locator(`#greek-verse-${verse}:focus`).waitFor();
    await page.keyboard.press('Tab');
    await page.locator(`#greek-verse-${verse} :focus`).waitFor();
    await page.locator('[data-qm-nav="LIBRARY"]').focus();
  }
});

test.runIf(hasContent('/data/debates/text/'))(
  'the recent searches close when the keys go on to what was found',
  async ({ page }) => {
    await openScreen(page, 'SEARCH', { query: 'grace' });
    const results = page.getByRole('region', { name: 'Results' });
    await results.waitFor();
    await page.getByLabel('Question for the library').focus();
    const recent = page.getByRole('region', { name: 'Recent Searches' });
    // Focusing needs a single match, so this also relies on one recent search being listed: the
    // one for "grace".
    await recent.getByRole('button').focus();
    await page.keyboard.press('Tab');
    await results.locator(':focus').waitFor();
    // Read once, without polling: by the time the focus is in the results, the list of recent
    // searches must be gone.
    expect(await recent.count()).toBe(0);
  },
);

test('the focus goes on beside what is removed or disabled, or to the view that takes its place', async ({
  page,
}) => {
  const screen = page.locator('[aria-hidden=false] > [data-qm-tab-host]');
  for (const verse of [1, 2, 3]) {
    // Three passages, so that the one removed has a neighbour on either side. Waiting for each
    // heading lets one passage finish before the next is asked for.
    await openScreen(page, 'VERSE STUDY', { book: 'Acts', chapter: 2, verse });
    await screen.getByRole('heading', { level: 1, name: `Acts 2:${verse}` }).waitFor();
  }
  await screen.getByRole('button', { name: 'Remove Acts 2:2' }).press('Enter');
  // Either neighbour will do, as both begin with "Acts 2:". A text that begins with "Remove" would
  // not match.
  await eventually(() => screen.locator('button:focus').textContent()).toMatch(/^Acts 2:/);

  await openScreen(page, 'LATIN NT', { book: 'Acts', chapter: 2 });
  // From chapter 2 one step leads to the first chapter, where this button can go no further back
  // and its counterpart has to take over the focus.
  await screen.getByRole('button', { name: 'Previous chapter' }).press('Enter');
  await eventually(() =>
    screen.getByRole('button', { name: 'Next chapter' }).evaluate(hasFocus),
  ).toBe(true);

  await openScreen(page, 'HEBREW LEXICON', {});
  await screen.getByRole('button', { name: 'H3068' }).press('Enter');
  await screen.getByRole('button', { name: 'Back to list' }).waitFor();
  // The entry replaces the whole list, so no neighbour is left, and the tab host itself is to have
  // the focus.
  await eventually(() => screen.evaluate(hasFocus)).toBe(true);
});

test('a note that is renamed, and a column that gets another text, have the focus as before', async ({
  page,
}) => {
  await openScreen(page, 'NOTES');
  for (const title of ['Gilgal', 'Rahab']) {
    await page.getByTestId('nt-new').click();
    await page.getByLabel('Title', { exact: true }).fill(title);
    await page.keyboard.press('Enter');
    await page.getByRole('button', { name: 'Back to notes' }).click();
  }
  await page.getByRole('button', { name: 'Rename Gilgal' }).press('Enter');
  // Typed at once with no click in between, so the field for the new title has to take the focus
  // by itself when it opens.
  await page.keyboard.type('Ai');
  await page.keyboard.press('Enter');
  const focus = page.locator(':focus');
  await page.getByRole('button', { name: 'Rename Ai' }).and(focus).waitFor();

  await openBible(page);
  await addColumn(page, 'ASV');
  await page.getByRole('button', { name: /^ASV .*change this column/ }).press('Enter');
  // The choice changes the name of the column's button from ASV to YLT, which is why it is looked
  // up by the new name afterwards.
  await page.getByRole('menuitemradio', { name: /^YLT/ }).press('Enter');
  await page
    .getByRole('button', { name: /^YLT .*change this column/ })
    .and(focus)
    .waitFor();
});

test('a button that is disabled while it works has the focus again afterwards', async ({
  page,
}) => {
  await openScreen(page, 'ACCOUNT');
  await page.getByRole('button', { name: 'Preferences' }).click();
  const button = page.getByRole('button', { name: 'Sync now' });
  await button.press('Enter');
  // Polled, because the button cannot hold the focus while it is disabled and gets it back only
  // when the work is over.
  await eventually(() => button.evaluate(hasFocus)).toBe(true);
});

test('who writes on in a text that was deleted elsewhere presses no button', async ({ page }) => {
  await openScreen(page, 'SERMON CREATOR');
  await page.getByRole('button', { name: /^Skip/ }).click();
  const fields = page.locator('main textarea:visible');
  // In every round the first remaining field gets a key and is then taken out of the page, which
  // stands for a deletion from elsewhere. The focus must come back into the screen, but not to a
  // button, where the next space or Enter would press it. Four keys need at least four visible
  // fields.
  for (const key of ['a', 'Backspace', 'Control+End', 'Enter']) {
    await fields.first().press(key);
    await fields.first().evaluate((field) => field.remove());
    await focusIsInScreen(page);
    expect(await page.locator('button:focus').count()).toBe(0);
  }
});

test('a sentence that is typed on a button presses nothing, but a space by itself does', async ({
  page,
}) => {
  await openScreen(page, 'SERMON CREATOR');
  await page.getByRole('button', { name: /^Skip/ }).click();
  const bins = page.getByRole('button', { name: /^Delete point/ });
  // A lone space does press: one point goes and two bins are left, the count that the typed
  // sentence must not change.
  await bins.first().press('Space');
  await eventually(() => bins.count()).toBe(2);
  for (const button of [page.getByRole('button', { name: 'Add Point' }), bins.first()]) {
    await button.focus();
    // The text holds spaces, two of them in a row, a line break that is sent as Enter, and a space
    // at the end. On a button each of these could count as a press, adding a point or deleting
    // one.
    await page.keyboard.type('Trouble is no sin.  It is the\nlot of man. ');
    expect(await button.evaluate(hasFocus)).toBe(true);
    expect(await bins.count()).toBe(2);
  }

  await openScreen(page, 'CURRICULUM_STUDIO');
  await page.getByRole('button', { name: /^Weekly course/ }).click();
  await page.getByRole('button', { name: /^1 Lesson/ }).click();
  const completed = page.getByRole('checkbox', { name: 'Completed' });
  await completed.focus();
  await page.keyboard.type('And you? ');
  expect(await completed.isChecked()).toBe(false);
  const ages = page.getByRole('combobox', { name: 'Target Age Group' });
  await ages.focus();
  await page.keyboard.type('And you? ');
  expect(await ages.getAttribute('aria-expanded')).toBe('false');
  const topic = page.getByRole('combobox', { name: 'Topic' });
  // Once the list has been opened on purpose, typing does count: "grace" finds the entry and Enter
  // takes it.
  await topic.press('Enter');
  await page.keyboard.type('grace');
  await page.keyboard.press('Enter');
  await eventually(() => topic.textContent()).toBe('Grace');
});

test('a name with a space is found in a list, open or closed', async ({ page }) => {
  await openScreen(page, 'CURRICULUM_STUDIO');
  await page.getByRole('button', { name: /^Weekly course/ }).click();
  const book = page.getByRole('combobox', { name: 'Bible Book' });
  await page.clock.install();
  // A list forgets in half a second what was typed, and a busy page may take that long for one key.
  const typeAtOnce = async (text: string) => {
    // The jump of a second is longer than the half second of memory, so letters from an earlier
    // round are forgotten. Then the page's clock stands still, and all keys fall within one moment
    // however slow the page is.
    await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000);
    // All presses are sent without waiting for one another, and they go out in the order of the
    // text. A line break stands for Enter.
    await Promise.all([...text].map((key) => page.keyboard.press(key === '\n' ? 'Enter' : key)));
    await page.clock.resume();
  };
  // In "1 samuel" the space belongs to the name, as there are names that go on after "1 "; it must
  // not choose the entry reached so far. No name goes on after "neh ", so there the same key
  // chooses Nehemiah.
  for (const [typed, name] of [
    ['1 samuel\n', '1 Samuel'],
    ['song of solomon\n', 'Song of Solomon'],
    // Where no name goes on with it, the space chooses.
    ['neh ', 'Nehemiah'],
  ] as const) {
    await book.press('Enter');
    // Until an option has the focus, the keys would go to the closed box instead of the list.
    await page.locator('[role="option"]:focus').waitFor();
    await typeAtOnce(typed);
    await eventually(() => book.textContent()).toBe(name);
    await page.getByRole('listbox').waitFor({ state: 'hidden' });
  }
  // Now the list is closed and still has the focus, so typing sets the value directly, with no
  // Enter.
  await typeAtOnce('2 kings');
  await eventually(() => book.textContent()).toBe('2 Kings');

  await openBible(page);
  await page.getByRole('button', { name: 'Study verse 3', exact: true }).press('Shift+F10');
  await page.locator('[role="menuitem"]:focus').waitFor();
  // In a menu the typed words move the focus to the entry, space included, and do not press it.
  await typeAtOnce('add to mem');
  await page.getByTestId('verse-add-memory').and(page.locator(':focus')).waitFor();
});

test('Tab leads from field to field, then to the bin of the row, and what is added has the focus', async ({
  page,
}) => {
  const focused = () =>
    page.evaluate(() => {
      const field = document.activeElement as HTMLInputElement | null;
      // Prefers the aria-label and falls back to the text of the first label. An element with
      // neither gives undefined, which then shows up in the list of stops.
      return field?.ariaLabel ?? field?.labels?.[0]?.textContent;
    });
  const tabTo = async (last: string) => {
    const passed: unknown[] = [];
    // Ends at the wanted stop or after ten presses, so a wrong order gives a list that can be
    // compared and not an endless loop.
    while (passed.at(-1) !== last && passed.length < 10) {
      await page.keyboard.press('Tab');
      passed.push(await focused());
    }
    return passed;
  };
  await openScreen(page, 'SERMON CREATOR');
  await page.getByRole('button', { name: /^Skip/ }).click();
  await page.getByLabel('Introduction').focus();
  expect(await tabTo('Point 2')).toEqual([
    'Point 1',
    'Details of point 1',
    'Delete point 1',
    'Point 2',
  ]);
  await page.getByRole('button', { name: 'Add Point' }).click();
  // Read without polling, so the focus must be in the new field as soon as the click is done.
  expect(await focused()).toBe('Point 4');

  await openScreen(page, 'CURRICULUM_STUDIO');
  await page.getByRole('button', { name: /^Socratic/ }).click();
  await page.getByRole('button', { name: 'Add Opening Question' }).click();
  expect(await focused()).toBe('Question');
  // Compares the last two stops alone: from the question just added, the way to its bin ends with
  // the private note, whatever fields come before.
  expect((await tabTo('Delete question 3')).slice(-2)).toEqual([
    'Teacher note (private)',
    'Delete question 3',
  ]);
});

test('the screen that was left for the home dashboard has the focus when it is opened again', async ({
  page,
}) => {
  const library = page.locator('[data-qm-nav="LIBRARY"]');
  await library.press('Enter');
  await focusIsInScreen(page);
  await page.getByRole('button', { name: 'Home', exact: true }).press('Enter');
  // Pressing a key on the navigation button first puts the focus there, so the screen has to take
  // it back although it had been opened before.
  await library.press('Enter');
  await focusIsInScreen(page);
});

test('a tab is pinned and closed', async ({ page }) => {
  await page.locator('[data-qm-nav="WORD STUDY"]').click();
  const tab = page.getByRole('tab', { name: /^Word Study/ });
  await tab.press('p');
  await page.getByRole('button', { name: 'Unpin this Word Study tab' }).waitFor();
  // The tab is still pinned at this point, and Delete has to close it all the same.
  await tab.press('Delete');
  await tab.waitFor({ state: 'detached' });
});

test('the Credits scroll as well', async ({ page }) => {
  await page.getByRole('button', { name: 'Credits & Sources' }).click();
  // A heading of the page has to be there first, so that there is something to scroll when End is
  // pressed.
  await page.getByRole('heading', { name: 'Material Icons' }).waitFor();
  await focusIsInScreen(page);
  await expectScrolling(page, 'End');

  // Going back by Shift+Tab, what has the focus is not under the head.
  const links = page.locator('.qm-page a');
  await links.last().focus();
  for (let step = 0; step < 60; step++) {
    await page.keyboard.press('Shift+Tab');
    const isSeen = await page.locator(':focus').evaluate((it) => {
      const { x, y } = it.getBoundingClientRect();
      // Asks what is painted on top 3 px inside the corner of the focused element. If that is the
      // element or something within it, it can be seen; a head lying over it would be found
      // instead. Outside the window nothing is found, and that counts as not seen.
      return it.contains(document.elementFromPoint(x + 3, y + 3));
    });
    expect(isSeen).toBe(true);
  }
});

test('what is deleted leaves the focus beside it, and Ctrl+Z brings it back', async ({ page }) => {
  await page.locator('[data-qm-nav="MY_STUDY"]').click();
  for (const title of ['Faith', 'Grace', 'Mercy']) {
    await page.getByRole('button', { name: 'New Document' }).press('Enter');
    // The title is typed blindly into whatever has the focus, so the new document must have given
    // it to its title field first.
    await page.getByRole('textbox', { name: 'Title' }).and(page.locator(':focus')).waitFor();
    await page.keyboard.type(title);
    await page.getByRole('button', { name: 'All Documents' }).press('Enter');
  }
  // Grace was made between the two others, so a row is left for the focus to go to.
  await page.getByRole('button', { name: 'Delete Grace' }).press('Enter');
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).press('Enter');
  await page.locator(':focus', { hasText: 'Faith' }).waitFor();
  await page.keyboard.press('Control+z');
  await page.locator(':focus', { hasText: 'Grace' }).waitFor();

  // In a long text it comes into view, and no key deletes the next thing unseen.
  await openScreen(page, 'SERMON CREATOR');
  await page.getByRole('button', { name: /^Skip/ }).click();
  await page.setViewportSize({ width: 700, height: 450 });
  await page.getByLabel('Point 2', { exact: true }).fill('Mercy');
  await page.getByRole('button', { name: 'Delete point 2' }).press('Enter');
  await page.keyboard.press('Control+z');
  // The exact label keeps out "Details of point 2" and "Delete point 2", which contain the same
  // words. Joined with the focus, it matches once the restored point has both its place and the
  // focus.
  const point = page.getByLabel('Point 2', { exact: true }).and(page.locator(':focus'));
  await eventually(() => point.inputValue()).toBe('Mercy');
});

test('the keys scroll a long word card, and Escape leaves it and the search of the header', async ({
  page,
}) => {
  await openScreen(page, 'SIDE BY SIDE', { book: 'Acts', chapter: 2 });
  // The pattern covers the whole text, so longer words that contain "day" do not match.
  const word = page.getByTestId('sbs-en').filter({ hasText: /^day$/ }).first();
  await word.focus();
  await page.keyboard.press('Control+Shift+F');
  await page.getByTestId('top-search').and(page.locator(':focus')).waitFor();
  await page.keyboard.press('Escape');
  await eventually(() => word.evaluate(hasFocus)).toBe(true);

  await page.setViewportSize({ width: 700, height: 450 });
  await page.getByRole('button', { name: 'Open menu' }).waitFor();
  await word.focus();
  // The arrow moves on to the next word, whose card is the one awaited here. Tab then goes into
  // the card, so that End scrolls it and not the text behind.
  await page.keyboard.press('ArrowRight');
  const card = page.getByTestId('sbs-card');
  await card.getByText('πεντηκοστῆς').waitFor();
  await page.keyboard.press('Tab');
  await page.keyboard.press('End');
  await eventually(() => card.evaluate((it) => it.scrollTop)).toBeGreaterThan(0);
  await page.keyboard.press('Escape');
  // When the card closes, the focus has to return to one of the English words, not to the page as
  // a whole.
  await page.getByTestId('sbs-en').and(page.locator(':focus')).waitFor();
});

test('Tab comes to the word of the Hebrew and Greek verse that was asked for', async ({ page }) => {
  const screen = page.locator('[aria-hidden=false] > [data-qm-tab-host]');
  const passages = [
    ['HEBREW OT', 'Isaiah', 53, 5],
    ['ORIGINAL LANGUAGES', 'Acts', 2, 14],
  ] as const;
  for (const [key, book, chapter, verse] of passages) {
    await openScreen(page, key, { book, chapter, verse });
    // Of all the words, one alone may be a stop for Tab. Its mark joins the verse and the place of
    // the word counted from 0, so for Isaiah 53:5 it must read "5.0", the first word of the verse.
    const stop = screen.locator('[data-qm-word][tabindex="0"]');
    await eventually(() => stop.getAttribute('data-qm-word')).toBe(`${verse}.0`);
  }
});

test('what Tab leads to in a word card stands below the head that stays', async ({ page }) => {
  await page.setViewportSize({ width: 700, height: 700 });
  await openScreen(page, 'ORIGINAL LANGUAGES', { book: 'Philippians', chapter: 2, verse: 5 });
  await page.getByText('φρονεῖτε').first().click();
  const card = page.getByRole('dialog');
  await card.getByTestId('word-card-close').waitFor();
  // Has three answers: null when the focus is outside the card or in its head, true when the
  // focused element begins above the lower edge of the head, and false when it stands clear. With
  // the head ending at 120 and the element beginning at 96, the answer is true.
  const isCovered = () =>
    card.evaluate(async (card) => {
      // Gives the page a frame to settle the scrolling that the change of focus brings about.
      await new Promise(requestAnimationFrame);
      const { activeElement: focused } = document;
      const head = card.querySelector('header');
      if (!focused || !head || !card.contains(focused) || head.contains(focused)) return null;
      return focused.getBoundingClientRect().top < head.getBoundingClientRect().bottom;
    });
  const seen: (boolean | null)[] = [];
  for (let stop = 0; stop < 25; stop += 1) {
    await page.keyboard.press('Tab');
    seen.push(await isCovered());
  }
  // At least one stop must have been measured below the head; if every answer were null, the next
  // check would pass without having tested anything.
  expect(seen).toContain(false);
  expect(seen).not.toContain(true);
});

test.for([700, 960])(
  'a word card has room for what it says in a low window, %s px wide',
  async (width, { page }) => {
    await page.setViewportSize({ width, height: 450 });
    await openScreen(page, 'HEBREW OT', { book: 'Psalms', chapter: 1, verse: 1 });
    await page.locator('[data-qm-word="1.0"]').press('Enter');
    const card = page.getByTestId('hebrew-word-card');
    // The card is measured after this section has appeared, so its height is that of a card with
    // content.
    await card.getByText('Lexicon', { exact: true }).waitFor();
    // The height left for the text is that of the card less its head: 400 with a head of 90 leaves
    // 310. Without a head nothing is taken off.
    const room = await card.evaluate(
      (it) => it.clientHeight - (it.querySelector('header')?.offsetHeight ?? 0),
    );
    expect(room).toBeGreaterThan(150);
  },
);
