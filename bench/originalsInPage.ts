// Each function here is sent into the page by itself, and so may name only the page's globals.

/** For each click the time until the first verses of another chapter are painted. */
export async function timesToChapter([verses = '', ...clicks]: string[]): Promise<number[]> {
  const times: number[] = [];
  for (const click of clicks) {
    await settled();
    const last = document.querySelector(verses);
    await new Promise(requestAnimationFrame);
    const startedAt = performance.now();
    (document.querySelector(click) as HTMLElement).click();
    while (document.querySelector(verses) === last) await new Promise(requestAnimationFrame);
    const painted = new MessageChannel();
    await new Promise((resolve) => {
      painted.port1.onmessage = resolve;
      painted.port2.postMessage(null);
    });
    times.push(performance.now() - startedAt);
  }
  return times;
}

/** The words of the verses with their glosses, as plain HTML. */
export function plainWords(verses: string): string {
  const texts = [...document.querySelectorAll(verses)].map((verse) => {
    const words = [...verse.querySelectorAll('[data-qm-word]')].map(
      (word) => `<span>${word.textContent}<br>${word.parentElement?.lastChild?.textContent}</span>`,
    );
    return `<p>${words.join(' ')}</p>`;
  });
  return texts.join('');
}

/** A page with the face of the words, and nothing else but that each stands over its gloss. */
export function bareWordsPage(verses: string): string {
  const rules = [...document.styleSheets].flatMap((sheet) => [...sheet.cssRules]);
  const faces = rules.filter((rule) => rule instanceof CSSFontFaceRule).map((it) => it.cssText);
  const verse = document.querySelector(verses) as Element;
  const { font } = getComputedStyle(verse.querySelector('[data-qm-word]') as Element);
  return `<!doctype html><meta charset="utf-8"><style>${faces.join('')}
    main { width: ${verse.clientWidth}px; font: ${font} }
    span { display: inline-block; text-align: center }</style><main>Bare</main>`;
}

/** Scrolls the Bible to the end of each chapter as a hand at the wheel would. */
export async function longestFrameThroughBook(chapters: number): Promise<number> {
  let scroller = document.querySelector('[data-vrow]') as Element;
  while (getComputedStyle(scroller).overflowY !== 'auto')
    scroller = scroller.parentElement as Element;
  let longest = 0;
  for (let chapter = 1; chapter <= chapters; chapter += 1) {
    let last = await new Promise(requestAnimationFrame);
    while (scroller.scrollTop + scroller.clientHeight < scroller.scrollHeight - 1) {
      scroller.dispatchEvent(new WheelEvent('wheel', { bubbles: true }));
      scroller.scrollTop += 60;
      const now = await new Promise(requestAnimationFrame);
      [longest, last] = [Math.max(longest, now - last), now];
    }
    const next = scroller.querySelector('nav[aria-label="Chapters"] > :last-child');
    (next as HTMLElement).click();
    for (let frame = 0; frame < 30; frame += 1) {
      const now = await new Promise(requestAnimationFrame);
      [longest, last] = [Math.max(longest, now - last), now];
    }
  }
  return longest;
}
