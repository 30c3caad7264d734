import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { verseExists } from '@/scripture/verseCounts';

const PROSE =
  'The writer takes up the question once more, and answers it as he did before, with patience. ';

/** Of every five paragraphs three cite, one has numbers that are no reference, and one has none. */
const ENDINGS = [
  (n: number) => `See John 3:${(n % 30) + 1}, 34 and Rom. 5:8.`,
  (n: number) => `So Matt. v. ${(n % 40) + 1}; vii. 2, and compare Heb. 11:1, 6; 12:2.`,
  (n: number) => `It is the lesson of Ps. ${(n % 150) + 1}.`,
  (n: number) => `John C. Smith printed it in 1850, on page ${n}.`,
  () => 'Nothing more needs to be said.',
];

function paragraphs(count: number): string[] {
  return Array.from(
    { length: count },
    (_, n) => PROSE.repeat(4) + ENDINGS[n % ENDINGS.length]?.(n),
  );
}

const A_SECTION = 50;

const pane = document.createElement('article');
pane.style.cssText = 'height: 400px; overflow: auto';

const drawn = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

/**
 * With the visibility "auto" only the sections near the eye are laid out, as befits a long text.
 * Their first drawing is not the linker's work: the mark "shown" comes after it.
 */
export async function showUntilLinked(count: number, visibility: 'auto' | 'visible') {
  const texts = paragraphs(count);
  const style = `content-visibility: ${visibility}; contain-intrinsic-height: auto 300em`;
  pane.innerHTML = Array.from({ length: count / A_SECTION }, () => {
    return `<section style="${style}"><p>${texts.splice(0, A_SECTION).join('<p>')}</section>`;
  }).join('');
  const elements = [...pane.querySelectorAll('p')];
  document.querySelector('.qm-main')?.prepend(pane);
  for (let frame = 0; frame < 3; frame += 1) await drawn();
  performance.mark('shown');

  const lastToCite = elements.findLast((element) => element.textContent.includes('Ps.'));
  while (!lastToCite?.firstElementChild) await new Promise((resolve) => setTimeout(resolve, 50));
  await drawn();
}

export async function addLetters(count: number): Promise<void> {
  performance.mark('shown');
  for (let letter = 0; letter < count; letter += 1) {
    pane.querySelector('p')?.append('a');
    await drawn();
  }
}

export function megabytesASecond(count: number): number {
  const texts = paragraphs(count);
  const time = () => {
    const startedAt = performance.now();
    for (const text of texts) findScriptureRefs(text, { verseExists });
    return performance.now() - startedAt;
  };
  return texts.join('').length / 1000 / Math.min(time(), time(), time());
}
