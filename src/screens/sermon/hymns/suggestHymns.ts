import type { Hymn } from '@contract/hymnal';
import { HYMN_OCCASIONS, HYMN_THEMES, type HymnTheme } from '@core/hymnThemes';
import { countWords } from '@core/text/countWords';
import { escapeRegExp } from '@core/text/escapeRegExp';

export interface HymnSuggestion extends Hymn {
  score: number;
  /** Theme ids, "title match" or "first line match", and "lyric match". */
  why: string[];
}

const HYMN_STOP_WORDS = new Set(
  `the a an and or but of to in on for with is are was were be been we you they he she it this that
  these those our your his her their my me i as at by from not so if then than will shall can may god
  lord jesus christ holy spirit`.split(/\s+/),
);
const SHORTEST_WORD = 4;
const FEWEST_SHARED_WORDS = 3;
/** A sermon that is held for an occasion names it so often, also among a thousand words. */
const TWICE = 2;
const IN_A_THOUSAND = 3;

/**
 * The hymns that fit a text, the best first: by the themes it touches and the words it shares. Those for its
 * occasion come before all others, and are half of them at most.
 */
export function suggestHymns(hymns: Hymn[], text: string, limit = 10): HymnSuggestion[] {
  const hits = themeHits(text);
  const occasion = occasionOf(text);
  if (occasion) hits.set(occasion, Math.max(1, hits.get(occasion) ?? 0));
  const words = queryWords(text);
  const shared = (other: string | null) => {
    const lowerCase = other?.toLowerCase() ?? '';
    return words.filter((word) => lowerCase.includes(word)).length;
  };

  function rate(hymn: Hymn): HymnSuggestion {
    const themes = hymn.themes.filter((id) => hits.has(id));
    const hitCount = themes.reduce((sum, id) => sum + (hits.get(id) ?? 0), 0);
    // Most people know a hymn by its first line.
    const inNames = shared([hymn.title, hymn.firstLine].filter(Boolean).join('\n'));
    const inLyrics = shared(hymn.lyrics);
    const why = [...themes];
    if (inNames > 0) why.push(shared(hymn.title) > 0 ? 'title match' : 'first line match');
    if (inLyrics >= FEWEST_SHARED_WORDS) why.push('lyric match');
    return { ...hymn, score: 12 * hitCount + 8 * inNames + 2 * inLyrics, why };
  }

  const rated = hymns
    .filter(({ needsReview, title }) => !needsReview && title)
    .map(rate)
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score);
  const first = rated.filter(({ themes }) => themes.includes(occasion)).slice(0, limit / 2);
  return [...new Set([...first, ...rated])].slice(0, limit);
}

/** What the sermon is held for, such as a burial. Empty for most. */
export function occasionOf(text: string): string {
  const plain = text.toLowerCase().replaceAll('’', "'");
  const least = Math.max(TWICE, (countWords(text) * IN_A_THOUSAND) / 1000);
  const [most] = HYMN_OCCASIONS.map((occasion) => ({
    id: occasion.id,
    count: plain.match(wholeWords(occasion))?.length ?? 0,
  }))
    .filter(({ count }) => count >= least)
    .sort((a, b) => b.count - a.count);
  return most?.id ?? '';
}

const wholeWords = ({ keywords }: HymnTheme) =>
  new RegExp(String.raw`\b(?:${keywords.map(escapeRegExp).join('|')})\b`, 'g');

/** How many keywords of each theme the text has, also inside other words. */
export function themeHits(text: string): Map<string, number> {
  const lowerCase = text.toLowerCase();
  // The keywords have no apostrophes: "lord supper", "gods word".
  const forms = [lowerCase, lowerCase.replace(/['’]s\b/g, ''), lowerCase.replace(/['’]/g, '')];
  const counts = HYMN_THEMES.map(({ id, keywords }): [string, number] => [
    id,
    keywords.filter((keyword) => forms.some((form) => form.includes(keyword))).length,
  ]);
  return new Map(counts.filter(([, count]) => count > 0));
}

/** The words that say something, each once. */
export function queryWords(text: string): string[] {
  const words = text
    .toLowerCase()
    .replace(/[^a-z\s]/g, ' ')
    .split(/\s+/);
  return [...new Set(words)].filter(
    (word) => word.length >= SHORTEST_WORD && !HYMN_STOP_WORDS.has(word),
  );
}
