/*
 * Compares the app after a little work with the app after ten years of it. Each profile is filled
 * with generated highlights, margin notes, illustrations and linked notes, and the same walk
 * through the screens is timed in it. The two walks run one after the other, and the figures are
 * the later time divided by the earlier one, except for the graph, which is given in seconds. The
 * steps of a walk build on each other, as each starts from the screen that the last one left.
 */
import { join } from 'node:path';
import { books } from '@core/bible/books';
import { groupBy } from '@core/groupBy';
import type { Page } from 'playwright-core';
import { openBible, pickChapter, word } from '../e2e/bibleScreen';
import { type ProfileFile, storeFile, writeFiles } from '../e2e/largeProfile';
import { notesFolderOf } from '../e2e/profile';
import { type Figure, figure, median } from './figures';
import { timesToType, timeToShow } from './typing';
import { machineIsQuiet } from './waits';
import { newFolder, openWorkbench, stopAll } from './workbench';

/**
 * These words stand in the text of every generated illustration, so a search of that text that
 * ignores case keeps the whole list at each letter.
 */
const LETTERS = 'second sunday';
/**
 * Generated highlights lie in verses 1 and 2 only, so these verses start without a colour.
 */
const VERSES = [3, 5, 7, 9, 11];
const MOST_TIMES = 3;
const DAY = new Date(0).toISOString();

/** What ten years leave, or a part of it. */
function workOf(years: number): ProfileFile[] {
  // The counts are those of ten years: 30,000 highlights become 300 for 0.1 years, and 5,000 notes
  // become 50.
  const many = (count: number) => Array.from({ length: (count * years) / 10 }, (_, n) => n);
  const chapters = books.flatMap(({ name, chapters }) =>
    Array.from({ length: chapters }, (_, n) => `${name}:${n + 1}`),
  );
  const byChapter = (count: number, toRecord: (n: number) => object) => {
    const record = (n: number) => ({ id: `r${n}`, createdAt: DAY, updatedAt: DAY, ...toRecord(n) });
    // Records go round the chapters in turn, so they spread evenly; with fewer records than
    // chapters, the last chapters get none.
    const groups = groupBy(many(count), (n) => chapters[n % chapters.length] ?? '');
    return Object.fromEntries([...groups].map(([chapter, all]) => [chapter, all.map(record)]));
  };
  const highlights = byChapter(30_000, (n) => ({
    anchor: { verseNum: 1 + (n % 2), startWord: n % 7, endWord: n % 7 },
    color: 'yellow',
  }));
  const scopes = Object.entries(highlights).map(([chapter, all]) => [`bible:${chapter}`, all]);
  const text = 'A thought for the second Sunday of the month, with what it leads to. '.repeat(3);
  return [
    storeFile('qm_highlights', { enabled: true, scopes: Object.fromEntries(scopes) }),
    storeFile(
      'qm_margin_notes',
      byChapter(8000, (n) => ({ verse: 1 + (n % 2), text })),
    ),
    storeFile(
      'quillmeridian_illustrations',
      many(2000).map((n) => ({
        id: `i${n}`,
        title: `Rope ${n}`,
        content: text,
        category: 'object',
      })),
    ),
    ...many(5000).map((n): ProfileFile => {
      // The remainder is taken by the number of notes, 5,000 or 50, so each link to a sermon has a
      // target. Note 2 links to Sermon 31 and John 3:3. Without chance in it, each run gets the
      // same graph.
      const links = `[[Sermon ${(7 * n * n + 3) % (500 * years)}]] [[John ${1 + (n % 21)}:3]]`;
      return [join(notesFolderOf(''), `Sermon ${n}.md`), `${links}\n${text}`];
    }),
  ];
}

/** Runs in the page: writes for some seconds, in which the text is saved more than once. */
async function longestFrameWhileWriting(): Promise<number> {
  let [longest, last] = [0, performance.now()];
  // One letter is typed per frame until three seconds have passed, so a save that holds up the
  // page shows as a long gap between two frames.
  for (const end = last + 3000; last < end; ) {
    document.execCommand('insertText', false, 'a');
    const now = await new Promise(requestAnimationFrame);
    longest = Math.max(longest, now - last);
    last = now;
  }
  return longest;
}

async function timesOf(years: number) {
  const profile = newFolder();
  writeFiles(profile, workOf(years));
  const page = await openWorkbench(profile);
  // Waits for the page and the machine to come to rest first, or work left by the step before
  // would count as part of this one.
  const show = async (control: string, shown: string) => {
    await page.evaluate(() => settled());
    await machineIsQuiet();
    return page.evaluate(timeToShow, [control, shown]);
  };
  await openBible(page);
  await pickChapter(page, 'John', 3);
  const highlight = median(await highlightVerses(page, show));

  // Verse 13 is none of those highlighted just before, and has no generated note.
  await word(page, 13, 2).click();
  await page.getByTestId('verse-add-margin-note').click();
  await page.getByLabel('Note', { exact: true }).waitFor();
  const marginNote = await page.evaluate(longestFrameWhileWriting);
  await page.getByRole('button', { name: 'Save', exact: true }).click();

  await page.locator('[data-qm-nav="SERMON CREATOR"]').click();
  await page.getByRole('button', { name: 'Illustrations', exact: true }).click();
  await page.getByTestId('illustration').first().waitFor();
  const own = '[aria-label="Illustration Library"] [role="tab"]:nth-of-type(2)';
  const illustrations = await show(own, `${own}[aria-selected="true"]`);
  await page.getByLabel('Search illustrations').focus();
  const letter = median(await page.evaluate(timesToType, LETTERS));

  await page.locator('[data-qm-nav="MY_STUDY"]').click();
  // The screen has to be there before the press is timed, so its own loading stays out of the
  // figure.
  await page.getByTestId('mys-everything').waitFor();
  const everything = await show('[data-testid="mys-everything"]', '[data-testid="mys-ev-item"]');

  await page.locator('[data-qm-nav="NOTES"]').click();
  await page.getByTestId('nt-graph').waitFor();
  const graph = await show('[data-testid="nt-graph"]', '[data-status="ready"]');
  // Ends this walk's app before the next profile is opened, so the two do not compete for the
  // machine.
  await stopAll();
  return { highlight, marginNote, illustrations, letter, everything, graph };
}

async function highlightVerses(
  page: Page,
  show: (control: string, shown: string) => Promise<number>,
): Promise<number[]> {
  const times: number[] = [];
  for (const verse of VERSES) {
    await word(page, verse, 2).click({ clickCount: 3 });
    await page.getByTitle('Highlight pink').waitFor();
    // The colour on the word itself ends the timing, not the press of the button.
    const colored = `[data-vn="${verse}"][data-wi="2"][class*="pink"]`;
    times.push(await show('[title="Highlight pink"]', colored));
    await page.keyboard.press('Escape');
  }
  return times;
}

/** What is as quick after ten years as after a month. */
export async function benchYears(): Promise<Figure[]> {
  // The awaits in the list run in order, the small profile first and never both at once.
  const [few, many] = [await timesOf(0.1), await timesOf(10)];
  // With 40 ms in the small profile and 60 ms in the large one the figure is 1.5.
  const grown = (name: string, of: keyof typeof few) =>
    figure(name, many[of] / few[of], 'times that of the first month', MOST_TIMES);
  return [
    grown('a highlight after ten years', 'highlight'),
    grown('the longest frame while a margin note is written', 'marginNote'),
    grown('"My Library" of illustrations', 'illustrations'),
    grown('a letter in its search', 'letter'),
    grown('"Everything" to its first rows', 'everything'),
    figure('the graph of 5,000 notes, arranged', many.graph / 1000, 's', 10),
  ];
}
