// Each function here is sent into the page by itself, and so may name only the page's globals.

export interface Step {
  /** What is clicked; in the bare page, the text that takes the place of the last. */
  click?: string;
  html?: string;
}

/** For each step the time from its start, at the head of a frame, until that frame is painted. */
export async function timesToPaint(steps: Step[]): Promise<number[]> {
  const times: number[] = [];
  for (const { click, html } of steps) {
    await settled();
    const painted = new MessageChannel();
    await new Promise(requestAnimationFrame);
    const startedAt = performance.now();
    if (click) (document.querySelector(click) as HTMLElement).click();
    else (document.querySelector('main') as HTMLElement).innerHTML = html ?? '';
    await new Promise((resolve) => {
      painted.port1.onmessage = resolve;
      painted.port2.postMessage(null);
    });
    times.push(performance.now() - startedAt);
  }
  return times;
}

/** The verses on view, as plain HTML. */
export function plainVerses(): string {
  const rows = [...document.querySelectorAll('[data-vrow]')].map((row) => {
    const cells = [...row.querySelectorAll('p:not(aside p)')].map(
      (cell) => `<p>${cell.textContent}</p>`,
    );
    return cells.length > 1 ? `<div>${cells.join('')}</div>` : cells.join('');
  });
  return rows.join('');
}

/** A page with the reading face and the measure of the screen, and nothing else. */
export function barePage(): string {
  const rules = [...document.styleSheets].flatMap((sheet) => [...sheet.cssRules]);
  const faces = rules.filter((rule) => rule instanceof CSSFontFaceRule).map((it) => it.cssText);
  return `<!doctype html><meta charset="utf-8"><style>${faces.join('')}
    main { font: 16px/1.45 "Libre Baskerville" }
    main > p { width: 660px; text-align: justify }
    div { display: flex; width: 1070px } div > p { flex: 1 }</style><main>Bare</main>`;
}

export async function longestFrameToEnd(): Promise<number> {
  let scroller = document.querySelector('[data-vrow]') as Element;
  while (getComputedStyle(scroller).overflowY !== 'auto')
    scroller = scroller.parentElement as Element;
  let [longest, last] = [0, await new Promise(requestAnimationFrame)];
  while (scroller.scrollTop + scroller.clientHeight < scroller.scrollHeight - 1) {
    scroller.scrollTop += 60;
    const now = await new Promise(requestAnimationFrame);
    [longest, last] = [Math.max(longest, now - last), now];
  }
  return longest;
}

/** From the next press of the pointer until its stroke is kept and drawn. */
export async function longestFrameOfStroke(): Promise<number> {
  const heard = (type: string) =>
    new Promise((resolve) => addEventListener(type, resolve, { capture: true, once: true }));
  let framesLeft = Number.POSITIVE_INFINITY;
  heard('pointerup').then(() => {
    framesLeft = 10;
  });
  await heard('pointerdown');
  let [longest, last] = [0, performance.now()];
  for (; framesLeft > 0; framesLeft -= 1) {
    const now = await new Promise(requestAnimationFrame);
    [longest, last] = [Math.max(longest, now - last), now];
  }
  return longest;
}

export async function turnChapters({ next, count }: { next: string; count: number }) {
  for (let turn = 0; turn < count; turn += 1) {
    (document.querySelector(next) as HTMLElement).click();
    await settled();
  }
}
