import type { Hymn } from '@contract/hymnal';
import { HYMN_THEMES } from '@core/hymnThemes';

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

/** The hymns that fit a text, the best first: by the themes it touches and the words it shares. */
export function suggestHymns(hymns: Hymn[], text: string, limit = 10): HymnSuggestion[] {
  const hits = themeHits(text);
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

  return hymns
    .filter(({ needsReview, title }) => !needsReview && title)
    .map(rate)
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score)
    .slice(0, limit);
}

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
