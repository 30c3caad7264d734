import { type Figure, figure, median } from './figures';
import { newFolder, openWorkbench } from './workbench';

const QUERIES = ['atonement', 'grace', 'Romans 8:29', 'foreknowledge of God', 'G4268', 'baptism'];

/** Runs in the page: the times from Enter to the frames with the first section and with all. */
const TIMES_TO_SECTIONS = `(async () => {
  const startedAt = await new Promise((pressed) => {
    addEventListener('keydown', () => pressed(performance.now()), { capture: true, once: true });
    window.isListening = true;
  });
  const sections = () => [...document.querySelectorAll('[data-testid^="section-"]')];
  const timeTo = async (isReached) => {
    do await new Promise(requestAnimationFrame);
    while (!isReached());
    await new Promise((drawn) => setTimeout(drawn));
    return performance.now() - startedAt;
  };
  const isLoading = (section) => section.dataset.status === 'loading';
  const first = await timeTo(() => !sections().every(isLoading));
  return [first, await timeTo(() => !sections().some(isLoading))];
})()`;

export async function benchResearch(): Promise<Figure[]> {
  const page = await openWorkbench(newFolder());
  await page.getByRole('button', { name: 'Research', exact: true }).click();
  const box = page.getByTestId('research-input');

  async function timesOf(query: string): Promise<[first: number, all: number]> {
    await box.fill(query);
    const times = page.evaluate(TIMES_TO_SECTIONS) as Promise<[number, number]>;
    await page.waitForFunction('window.isListening');
    await box.press('Enter');
    return times;
  }

  // The first queries load what the later ones find in memory.
  for (const query of ['faith', 'John 3:16']) await timesOf(query);
  const times: [number, number][] = [];
  for (const query of QUERIES) {
    times.push(await timesOf(query));
    console.log(query, times.at(-1)?.map(Math.round));
  }
  return [
    figure('Research to its first section', median(times.map(([first]) => first)), 150, 'ms'),
    figure('Research to all sections', median(times.map(([, all]) => all)), 800, 'ms'),
  ];
}
