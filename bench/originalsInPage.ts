// Each function here is sent into the page by itself, and so may name only the page's globals.

/** The words on view with their glosses, as plain HTML. */
export function plainWords(): string {
  const verses = [...document.querySelectorAll('[id^="greek-verse-"]')].map((verse) => {
    const words = [...verse.querySelectorAll('[data-testid="ol-word"]')].map(
      ({ firstChild, lastChild }) =>
        `<span>${firstChild?.textContent}<br>${lastChild?.textContent}</span>`,
    );
    return `<p>${words.join(' ')}</p>`;
  });
  return verses.join('');
}

/** A page with the reading face, and nothing else but that each word stands over its gloss. */
export function bareWordsPage(): string {
  const rules = [...document.styleSheets].flatMap((sheet) => [...sheet.cssRules]);
  const faces = rules.filter((rule) => rule instanceof CSSFontFaceRule).map((it) => it.cssText);
  const width = document.querySelector('[id^="greek-verse-"]')?.clientWidth;
  return `<!doctype html><meta charset="utf-8"><style>${faces.join('')}
    main { width: ${width}px; font: 22px/1.4 "Gentium Plus" }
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
