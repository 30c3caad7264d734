/*
 * Spells a Greek word in Latin letters. The text is decomposed so that its accents can be dropped,
 * a gamma before γ, κ, χ or ξ becomes n, and the rest goes through `toLatin` by diphthongs and
 * single letters. The breathing is looked for in the decomposed text, since the Latin no longer
 * has it.
 */
import { capitalize } from '../text/capitalize';

const DIGRAPHS: Record<string, string> = {
  ου: 'ou',
  ΟΥ: 'Ou',
  αι: 'ai',
  ει: 'ei',
  οι: 'oi',
  υι: 'ui',
  αυ: 'au',
  ευ: 'eu',
  ηυ: 'ēu',
};

/**
 * σ and ς share the capital Σ, and both give it S, so the repeated key changes nothing.
 */
const LETTERS = new Map<string, string>(
  Object.entries({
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
  }).flatMap(([greek, latin]) => [
    [greek.toUpperCase(), capitalize(latin)],
    [greek, latin],
  ]),
);

const ROUGH_BREATHING = '\u0314';

/** "ἄγγελος" as "angelos", and "ἁμαρτία" as "hamartia". */
export function transliterateGreek(text: string): string {
  const decomposed = text.normalize('NFD');
  const latin = decomposed
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/γ(?=[γκχξ])/g, 'n')
    .replace(/Γ(?=[γκχξ])/g, 'N')
    .replace(/ου|ΟΥ|[αεου]ι|[αεη]υ|./gsu, toLatin);
  return decomposed.includes(ROUGH_BREATHING) ? breathe(latin) : latin;
}

/** A letter or a diphthong, without accents. */
export function toLatin(part: string): string {
  return DIGRAPHS[part] ?? LETTERS.get(part) ?? part;
}

/**
 * An h goes behind r but before a vowel, where it takes over the capital: "Rōmē" gives "Rhōmē",
 * and "O" gives "Ho".
 */
function breathe(latin: string): string {
  const [first = ''] = latin;
  if (/r/i.test(first)) return `${first}h${latin.slice(1)}`;
  if (!/[aeiouyēō]/i.test(first)) return latin;
  const isCapital = first !== first.toLowerCase();
  return isCapital ? `H${first.toLowerCase()}${latin.slice(1)}` : `h${latin}`;
}
