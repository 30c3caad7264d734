/**
 * Spells a Greek lemma in Latin letters by splitting off its marks, settling what depends on
 * neighbouring letters, and mapping the rest one by one.
 */
const LETTERS: Record<string, string> = {
  α: 'a',
  β: 'b',
  γ: 'g',
  δ: 'd',
  ε: 'e',
  ζ: 'z',
  η: 'ē',
  θ: 'th',
  ι: 'i',
  κ: 'k',
  λ: 'l',
  μ: 'm',
  ν: 'n',
  ξ: 'x',
  ο: 'o',
  π: 'p',
  ρ: 'r',
  σ: 's',
  ς: 's',
  τ: 't',
  υ: 'y',
  φ: 'ph',
  χ: 'ch',
  ψ: 'ps',
  ω: 'ō',
};

/** Reads a lemma in Latin letters as reference works do: ἀγάπη is agapē, εὑρίσκω heuriskō. */
export function transliterate(lemma: string): string {
  const marked = lemma.normalize('NFD').toLowerCase();
  const isRough = /^[αεηιουω]{1,2}\u0314/.test(marked);
  // Breathings and diaereses must be read before the marks are removed. Then γ before γ, κ, ξ or χ
  // sounds as n: ἄγγελος is angelos.
  const letters = marked
    .replace(/ρ\u0314/g, 'ρh')
    .replace(/υ\u0308/g, 'y')
    .replace(/\p{M}/gu, '')
    .replace(/γ(?=[γκξχ])/g, 'ν')
    .replace(/(?<=[αεοη])υ|υ(?=ι)/g, 'u');
  const latin = [...letters].map((letter) => LETTERS[letter] ?? letter).join('');
  const text = (isRough ? 'h' : '') + latin;
  // The capital is restored last, so that it falls on an added "h".
  return lemma[0] === lemma[0]?.toLowerCase()
    ? text
    : (text[0] ?? '').toUpperCase() + text.slice(1);
}
