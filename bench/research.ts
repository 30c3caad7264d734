/*
 * Measures the time from Enter to the results on screen, for questions to the library and for
 * queries in Research. `timeQuery` fills the box, starts a script in the page and presses Enter
 * once that script listens, so the clock starts at the key press in the page itself. The library
 * comes first, and there a question is answered when the first passage is another one than before.
 */
import { EXAMPLE_QUESTIONS } from '@/screens/search/library/exampleQuestions';
import { type Figure, figure, median } from './figures';
import { newFolder, openWorkbench } from './workbench';

const QUERIES = ['atonement', 'grace', 'Romans 8:29', 'foreknowledge of God', 'G4268', 'baptism'];

/** For the scripts below, which run in the page: the time from Enter to a frame. */
const TIME_TO = `
  const startedAt = await new Promise((pressed) => {
    addEventListener('keydown', () => pressed(performance.now()), { capture: true, once: true });
    window.isListening = true;
  });
  window.isListening = false;
  const timeTo = async (isReached) => {
    do await new Promise(requestAnimationFrame);
    while (!isReached());
    await new Promise((drawn) => setTimeout(drawn));
    return performance.now() - startedAt;
  };`;

/** To the first section, and to all. */
const TIMES_TO_SECTIONS = `(async () => {
  ${TIME_TO}
  const sections = () => [...document.querySelectorAll('[data-testid^="section-"]')];
  const isLoading = (section) => section.dataset.status === 'loading';
  const first = await timeTo(() => !sections().every(isLoading));
  return [first, await timeTo(() => !sections().some(isLoading))];
})()`;

/** To the passages of another question. */
const TIME_TO_PASSAGES = `(async () => {
  const passage = () => document.querySelector('[aria-label="Open source at this passage"]');
  const before = passage();
  ${TIME_TO}
  return timeTo(() => passage() && passage() !== before);
})()`;

export async function benchResearch(): Promise<Figure[]> {
  const page = await openWorkbench(newFolder());

  async function timeQuery<Times>(label: string, query: string, script: string): Promise<Times> {
    const box = page.getByLabel(label, { exact: true }).and(page.getByRole('textbox'));
    await box.fill(query);
    // Not awaited yet: the script ends only after the Enter that is pressed below, so waiting here
    // would never end.
    const times = page.evaluate(script) as Promise<Times>;
    // A key pressed before the listener is there would be missed. The script clears the flag once
    // the key has come, so the next query cannot pass on the flag of this one.
    await page.waitForFunction('window.isListening');
    await box.press('Enter');
    return times;
  }

  const header = page.getByTestId('top-search');
  await header.fill('grace');
  await header.press('Enter');
  // This first question is not timed. Its passages must be there so that the next question has
  // something to differ from.
  await page.getByText('Source Passages').waitFor();
  const toPassages: number[] = [];
  for (const question of EXAMPLE_QUESTIONS)
    toPassages.push(await timeQuery('Question for the library', question, TIME_TO_PASSAGES));

  await page.getByRole('button', { name: 'Research', exact: true }).first().click();
  // One key press gives both times, to the first section that no longer loads and to the last.
  const timesOf = (query: string) =>
    timeQuery<[first: number, all: number]>('Research', query, TIMES_TO_SECTIONS);
  // The first queries load what the later ones find in memory.
  for (const query of ['faith', 'John 3:16']) await timesOf(query);
  const times: [number, number][] = [];
  for (const query of QUERIES) times.push(await timesOf(query));

  // The medians for the first section and for all sections are taken apart, so they may come from
  // different queries.
  return [
    figure('a library question to its passages on screen', median(toPassages), 'ms', 300),
    figure('Research to its first section', median(times.map(([first]) => first)), 'ms'),
    figure('Research to all sections', median(times.map(([, all]) => all)), 'ms'),
  ];
}
