/**
 * Runs in the page, times searches for words across the library, and leaves the figures in a
 * variable that stays undefined until the whole measurement is over. One word is traced first and
 * kept apart from the five whose times are listed. Then two words are searched together, while an
 * observer notes the longest blocking task. The timing sends Enter to whatever has the focus, so
 * typing into a field must come right before it.
 */
const WORDS = ['baptism', 'repentance', 'covenant', 'kingdom', 'worship'];

let figures: object | undefined;

export const measured = () => figures;

export async function measure(): Promise<void> {
  const detail = { module: 'THREADS' };
  dispatchEvent(new CustomEvent('qm-navigate-module', { detail }));
  await until(() => fieldOf('Word'));
  await settled();
  const first = await timeToChart('grace');
  const toChart: number[] = [];
  for (const word of WORDS) toChart.push(await timeToChart(word));

  type('Word', '');
  buttonOf('Together')?.click();
  await until(() => fieldOf('And this word'));
  type('Word', 'grace');
  type('And this word', 'faith');
  await settled();
  // Browsers report only tasks of 50 ms or more here, so 0 means that none was that long.
  let longest = 0;
  const observer = new PerformanceObserver((list) => {
    longest = Math.max(longest, ...list.getEntries().map(({ duration }) => duration));
  });
  observer.observe({ type: 'longtask' });
  const toCard = await timeUntil(() => document.querySelector('[data-testid="threads-passage"]'));
  await until(() => !buttonOf('Trace')?.disabled);
  // Entries reach the observer some time after their task, so it is kept until the page is at
  // rest.
  await settled();
  observer.disconnect();
  figures = { first, toChart, toCard, longest };
}

async function timeToChart(word: string): Promise<number> {
  type('Word', word);
  await settled();
  const headings = () => [...document.querySelectorAll('figure th')];
  // The chart of the previous word may still be there, so a heading must equal the new one.
  return timeUntil(() => headings().some(({ textContent }) => textContent === word));
}

/** From pressing Enter until the picture that shows it. */
async function timeUntil(isShown: () => unknown): Promise<number> {
  const startedAt = performance.now();
  const enter = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true });
  document.activeElement?.dispatchEvent(enter);
  await until(isShown);
  await new Promise((drawn) => setTimeout(drawn));
  return performance.now() - startedAt;
}

async function until(isTrue: () => unknown): Promise<void> {
  do await new Promise(requestAnimationFrame);
  while (!isTrue());
}

function fieldOf(label: string): HTMLInputElement | undefined {
  const fields = [...document.querySelectorAll('input')];
  return fields.find(({ labels }) => labels?.[0]?.textContent === label);
}

function buttonOf(name: string): HTMLButtonElement | undefined {
  return [...document.querySelectorAll('button')].find(({ textContent }) => textContent === name);
}

function type(label: string, text: string): void {
  const field = fieldOf(label);
  field?.focus();
  field?.select();
  // The old text is selected and thus replaced; an empty text has to delete it instead.
  document.execCommand(text ? 'insertText' : 'delete', false, text);
}
