/** Without the signs of editors and the stop that follows the word. */
export function cleanGreekWord(word: string): string {
  return word.replace(/[\u2e00-\u2e7f\u0387\u00b7]/g, '').replace(/[,.;:]+$/, '');
}

const PAIRS: Record<string, string> = {
  ου: 'ou',
  ευ: 'eu',
  αυ: 'au',
  οι: 'oi',
  αι: 'ai',
  ει: 'ei',
  υι: 'ui',
};

const LETTERS: Record<string, string> = {
  α: 'a',
  β: 'b',
  γ: 'g',
  δ: 'd',
  ε: 'e',
  ζ: 'z',
  η: 'e',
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
  ω: 'o',
};

/** Letter for letter, so that a reader without Greek can tell two words apart. */
export function transliterateGreek(word: string): string {
  return cleanGreekWord(word)
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase()
    .replace(/[οεα]υ|[οαευ]ι|./gu, (part) => PAIRS[part] ?? LETTERS[part] ?? part);
}
