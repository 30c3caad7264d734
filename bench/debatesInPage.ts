// Each function here is sent into the page by itself, and so may name only the page's globals.

/** From Enter in a search box to the answer on the screen. */
export async function answerTime(given: {
  box: string;
  words: string;
  answer: string;
}): Promise<number> {
  const box = document.querySelector(given.box) as HTMLElement;
  const field = box.querySelector('input') as HTMLInputElement;
  const form = field.form as HTMLFormElement;
  const shown = () =>
    [...document.querySelectorAll('[role="status"]')].some((it) =>
      it.textContent?.includes(given.answer),
    );
  field.focus();
  field.select();
  document.execCommand('delete');
  await settled();
  if (shown()) throw new Error(`"${given.answer}" is there before the search`);
  document.execCommand('insertText', false, given.words);
  await new Promise(requestAnimationFrame);
  const startedAt = performance.now();
  form.requestSubmit();
  while (!shown()) await new Promise(requestAnimationFrame);
  await new Promise((resolve) => setTimeout(resolve));
  return performance.now() - startedAt;
}

/** From the click on a tab of the reader until its whole text is there and painted. */
export async function timeToTab(index: number): Promise<number> {
  const tabs = '[aria-label="Parts of the debate"] [role="tab"]';
  await settled();
  await new Promise(requestAnimationFrame);
  const startedAt = performance.now();
  (document.querySelectorAll(tabs)[index] as HTMLElement).click();
  do await new Promise(requestAnimationFrame);
  while (document.querySelector('[data-drawing]'));
  await new Promise((resolve) => setTimeout(resolve));
  return performance.now() - startedAt;
}

/** From the request until the verse that most tags cite is painted. */
export async function timeToView(): Promise<number> {
  const detail = { module: 'DIALECTICAL VIEW', data: { verseRef: 'Matthew 28:19' } };
  const startedAt = performance.now();
  dispatchEvent(new CustomEvent('qm-navigate-module', { detail }));
  while (!document.querySelector('[data-testid="verse-version"]'))
    await new Promise(requestAnimationFrame);
  await new Promise((resolve) => setTimeout(resolve));
  return performance.now() - startedAt;
}

export function plainTab(): string {
  const paragraphs = [...document.querySelectorAll('[data-debate-para]')];
  return paragraphs.map((it) => `<p>${it.textContent}</p>`).join('');
}

/** A page with the reader's face and measure, and nothing else. */
export function bareTab(): string {
  const rules = [...document.styleSheets].flatMap((sheet) => [...sheet.cssRules]);
  const faces = rules.filter((rule) => rule instanceof CSSFontFaceRule).map((it) => it.cssText);
  const { width = 800 } =
    document.querySelector('[data-debate-para] p')?.getBoundingClientRect() ?? {};
  return `<!doctype html><meta charset="utf-8"><style>${faces.join('')}
    main { width: ${width}px; font: 1.05rem/1.7 "Source Serif 4" }</style><main>Bare</main>`;
}
