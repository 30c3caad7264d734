/**
 * Finds a quotation in a text that may differ from it: in punctuation, in page numbers between the
 * words, in a word left out. Where it doesn't stand as it is, runs of its words ("probes") are
 * looked for, the longest first, with ever wider gaps between the words.
 */
interface Match {
  start: number;
  end: number;
}

interface Gap {
  longest: number;
  /** Only white space and punctuation may stand between the words. */
  isTight?: boolean;
}

const TIGHT: Gap = { longest: 12, isTight: true };
const LOOSE: Gap = { longest: 40 };
const WIDE: Gap = { longest: 80 };

const LONGEST_PROBE = 15;
const LEAST_WORDS = 4;
/** A match shorter than this part of the quotation is carried on to the quotation's last word. */
const FULL_LENGTH = 0.7;

const COMMON_WORDS = new Set(
  'the and that this with have from were they their them will would could should been your said what when where which about there here then than some also these those into more most such only very just like well make many much over through before after'.split(
    ' ',
  ),
);
const NO_KEY_WORDS = new Set([...COMMON_WORDS, 'says', 'say', 'word', 'idea', 'for']);

/** `whole` gives the text of the speech around the paragraph, for a quotation that runs on. */
export function findQuotation(
  paragraph: string,
  whole: () => string,
  quotation: string,
): (Match & { isInWhole: boolean }) | null {
  const exact = findExactly(paragraph, quotation);
  if (exact) return { ...exact, isInWhole: false };
  const words = quotationWords(quotation);
  if (words.length < LEAST_WORDS) return null;
  const probes = probesOf(words);
  const inParagraph = findProbe(paragraph, probes, TIGHT);
  if (inParagraph) {
    return { ...extend(paragraph, inParagraph, words, quotation.length), isInWhole: false };
  }
  const loose = findProbe(paragraph, probes, LOOSE);
  if (loose) return { ...loose, isInWhole: false };
  const around = whole();
  const inWhole = findProbe(around, probes, TIGHT) ?? findProbe(around, probes, LOOSE);
  if (inWhole) return { ...inWhole, isInWhole: true };
  const keyWords = words.filter((word) => word.length >= 5 && !NO_KEY_WORDS.has(word)).slice(0, 5);
  const byKeyWords = keyWords.length >= 3 ? findProbe(paragraph, [keyWords], WIDE) : null;
  return byKeyWords && { ...byKeyWords, isInWhole: false };
}

/** Any blank stands for any other. */
function findExactly(text: string, quotation: string): Match | null {
  const words = quotation.trim().replace(/\s/g, ' ');
  const start = text.replace(/\s/g, ' ').indexOf(words);
  return words && start >= 0 ? { start, end: start + words.length } : null;
}

function quotationWords(quotation: string): string[] {
  return quotation
    .toLowerCase()
    .split(/[\s‘’“”–—]+/)
    .map((word) => word.replace(/^\W+|\W+$/g, ''))
    .filter((word) => word.length > 1);
}

function probesOf(words: string[]): string[][] {
  const { length } = words;
  const shortest = Math.max(6, Math.min(8, length));
  const probes: string[][] = [];
  for (let size = Math.min(LONGEST_PROBE, length); size >= shortest; size--) {
    const last = length - size;
    const starts = new Set(last > 0 ? [0, 1, 2, Math.floor(last / 2), last] : [0]);
    for (const start of starts) {
      if (start <= last) probes.push(words.slice(start, start + size));
    }
  }
  return probes;
}

function findProbe(text: string, probes: string[][], gap: Gap): Match | null {
  const lower = text.toLowerCase();
  const starts = new Map<string, number[]>();
  for (const word of new Set(probes.flat())) starts.set(word, startsOf(word, lower));
  for (const probe of probes) {
    const match = findWords(lower, probe, gap, starts);
    if (match) return match;
  }
  return null;
}

function startsOf(word: string, text: string): number[] {
  const starts: number[] = [];
  for (let at = text.indexOf(word); at >= 0; at = text.indexOf(word, at + 1)) starts.push(at);
  return starts;
}

/** The first place where the words follow each other with such gaps, each as soon as it can. */
function findWords(
  text: string,
  words: string[],
  gap: Gap,
  starts: Map<string, number[]>,
): Match | null {
  /** Where the words from the present one on can begin, and where they then end. */
  let rest: Match[] | undefined;
  for (const word of words.toReversed()) {
    const later = rest;
    let next = 0;
    rest = [];
    for (const start of starts.get(word) ?? []) {
      const end = start + word.length;
      if (!later) {
        rest.push({ start, end });
        continue;
      }
      while ((later[next]?.start ?? Infinity) <= end) next += 1;
      const follower = later[next];
      if (!follower) break;
      if (follower.start - end > gap.longest) continue;
      if (gap.isTight && /\w/.test(text.slice(end, follower.start))) continue;
      rest.push({ start, end: follower.end });
    }
    if (!rest.length) return null;
  }
  return rest?.[0] ?? null;
}

/** A short match goes on to the quotation's last telling word, if that follows soon enough. */
function extend(text: string, match: Match, words: string[], length: number): Match {
  if (match.end - match.start >= FULL_LENGTH * length) return match;
  const last = words.findLast((word) => word.length >= 4 && !COMMON_WORDS.has(word));
  if (!last) return match;
  const reach = text.slice(match.start, match.start + 2 * length).toLowerCase();
  for (let at = reach.indexOf(last); at >= 0; at = reach.indexOf(last, at + 1)) {
    const end = at + last.length;
    if (/\w/.test(reach[at - 1] ?? '') || /\w/.test(reach[end] ?? '')) continue;
    return { start: match.start, end: Math.max(match.end, match.start + end) };
  }
  return match;
}
