/**
 * Reads a verse as the transcriptions write it: "ο =ισ ειπε¯ /α^υ^τ%οισ ~οτι x{επ} {εισ}*". After a
 * letter "%" says that it is damaged, and "^" that it is lost; before a word "~" and "+" say that
 * the editor supplied it, "=" that it is a sacred name and "$" that it is a number, both shortened.
 * "x{}" has what the scribe wrote first, "{}" what stands there now, "a{}" and "b{}" later changes,
 * and "*" stands where the verse goes on in a hole.
 */
export interface WitnessWord {
  /** Lower case without accents, with σ at the end too; empty for a hole. */
  text: string;
  /** The same with "." for each letter that is lost. */
  seen: string;
  isLost: boolean;
  short?: 'name' | 'number';
}

const CORRECTION =
  /(?=[xab]?\{)(?:x\{([^}]*)\}\s*)?(?<![xab])(?:\{([^}]*)\})?(?:\s*a\{([^}]*)\})?(?:\s*b\{([^}]*)\})?/g;
/** Breaks with the numbers of pages, and signs of order and doubt. */
const NO_TEXT = /[\\/|&_[\]⋄\d]/g;

/** What the first hand wrote, and then each text that a correction made. */
export function readWitness(verse: string): WitnessWord[][] {
  const text = verse.replace(NO_TEXT, '').replaceAll('*', ' * ');
  const hands = [0, 1, 2, 3].map((hand) =>
    text.replace(CORRECTION, (_, ...texts: (string | undefined)[]) => {
      const [first, now] = texts;
      // What only a later hand has is an addition.
      if (hand === 0) return first ?? now ?? '';
      return texts.slice(0, hand + 1).findLast((found) => found !== undefined) ?? '';
    }),
  );
  return [...new Set(hands)].map((hand) => hand.split(/\s+/).flatMap(readWord));
}

function readWord(source: string): WitnessWord[] {
  if (source === '*') return [{ text: '', seen: '', isLost: true }];
  const [, signs = '', body = ''] = /^([~+=$]*)(.*)$/.exec(source) ?? [];
  const written = body
    .replaceAll('¯', 'ν')
    .replaceAll('ϗ', 'και')
    .replaceAll('⳨', 'τρ')
    .replace(/[^α-ωϛϟ%^]/g, '');
  const text = written.replace(/[%^]/g, '');
  if (!text) return [];
  const seen = written.replace(/.\^/g, '.').replaceAll('%', '');
  const word = { text, seen, isLost: /[~+]/.test(signs) || /^\.+$/.test(seen) };
  if (signs.includes('=')) return [{ ...word, short: 'name' }];
  return [signs.includes('$') ? { ...word, short: 'number' } : word];
}
