/**
 * Fuzzy search of the notes. Matching every letter of thousands of notes would take seconds, so a list
 * of all their words finds those that have what is typed, and only the best of them are compared.
 */
import { createPlaceFinder } from '@core/search/typedPlace';
import { editDistance } from '@core/text/fuzzy/fuzzyRanker';
import { markdownExcerpt } from '@core/text/markdownExcerpt';
import { textOf } from '@core/text/spans';
import Fuse from 'fuse.js';
import type { NoteWithText } from '@/store/notes/noteTexts';
import type { Steps } from '@/utils/slices';
import { lineAt } from '../model/noteIndex';

const MOST_RESULTS = 30;
/**
 * Only this many of the best candidates go through Fuse, whose comparison letter by letter is the
 * costly step.
 */
const MOST_COMPARED = 60;
const LONGEST_SNIPPET = 160;
const LETTERS_AROUND = 80;
/**
 * Whatever is neither letter, mark nor digit parts words: "Eph. 3:14" gives "Eph", "3" and "14".
 */
const WORD = /[\p{L}\p{M}\p{N}]+/gu;

/**
 * The match may lie anywhere in the passage, which begins up to 80 letters before it, and the
 * length of a field does not change its score.
 */
const MATCHING = {
  keys: [
    { name: 'title', weight: 0.6 },
    { name: 'passage', weight: 0.4 },
  ],
  threshold: 0.4,
  ignoreLocation: true,
  ignoreFieldNorm: true,
  minMatchCharLength: 2,
};

/** The notes that hold each word. */
export type SearchIndex = Map<string, NoteWithText[]>;

export interface SearchResult {
  note: NoteWithText;
  line: number;
  snippet: string;
}

export interface FoundNotes {
  /** The best of them. */
  results: SearchResult[];
  /** How many notes have as many of the words, as they were typed or nearly so. */
  total: number;
}

export const NONE_FOUND: FoundNotes = { results: [], total: 0 };

interface Candidate {
  note: NoteWithText;
  score: number;
  /** How many words of the query it holds, and how it writes them. */
  count: number;
  /**
   * In the note's spelling, lower-cased, so that they can be looked up in its content; what was
   * typed may not occur there.
   */
  words: string[];
}

/**
 * Kept by note object, so a new object for an edited note is read afresh, and the entry of a
 * dropped one can be collected. A note changed in place would keep its old text.
 */
const texts = new WeakMap<NoteWithText, { title: string; content: string; words: Set<string> }>();

function lowerCased(note: NoteWithText) {
  let text = texts.get(note);
  if (!text) {
    // A title may have "∶" for a colon; without the exchange "romans: law" would not be found in
    // it as a phrase.
    const title = note.title.replaceAll('∶', ':').toLowerCase();
    const content = note.content.toLowerCase();
    text = { title, content, words: new Set(`${title} ${content}`.match(WORD)) };
    texts.set(note, text);
  }
  return text;
}

/**
 * Pauses after each note, so that a runner can spread the work or drop it; the index is handed
 * over only at the end.
 */
export function* buildSearchIndex(notes: readonly NoteWithText[]): Steps<SearchIndex> {
  const index: SearchIndex = new Map();
  for (const note of notes) {
    for (const word of lowerCased(note).words) {
      // `push` returns the new length, at least 1, so a new list is made only for a word not met
      // before.
      if (!index.get(word)?.push(note)) index.set(word, [note]);
    }
    yield;
  }
  return index;
}

export function searchNotes(index: SearchIndex, typed: string): FoundNotes {
  const query = typed.trim().toLowerCase();
  const found = findCandidates(index, query);
  const compared = found.slice(0, MOST_COMPARED).map((candidate) => {
    const { title, content } = lowerCased(candidate.note);
    const offset = placeOf(query, candidate.words, content);
    // A phrase of 10 letters at 100 gives the passage from 20 to 190. At 30 the start would be
    // -50, which `slice` would count from the end, hence the 0 below.
    const [start, end] = [offset - LETTERS_AROUND, offset + query.length + LETTERS_AROUND];
    return { candidate, title, passage: offset < 0 ? '' : content.slice(Math.max(0, start), end) };
  });
  const nearest = new Fuse(compared, MATCHING).search(query).map(({ item }) => item.candidate);
  // Those Fuse accepts come first in its order; the rest follow by score, and the Set keeps a note
  // from appearing twice. For 70 candidates 60 are compared and 30 listed, while the total stays
  // 70.
  const results = [...new Set([...nearest, ...found])]
    .slice(0, MOST_RESULTS)
    .map(({ note, words }) => toResult(note, query, words));
  return { results, total: found.length };
}

/**
 * Words found only in the title have no place in the content, so the first line that is not blank
 * is shown, or the very start if there is none.
 */
function toResult(note: NoteWithText, query: string, words: string[]): SearchResult {
  const offset = placeOf(query, words, lowerCased(note).content);
  const { line, text } = lineAt(
    note.content,
    offset < 0 ? Math.max(0, note.content.search(/\S/)) : offset,
  );
  const excerpt = markdownExcerpt(text);
  const snippet =
    excerpt.length > LONGEST_SNIPPET ? `${excerpt.slice(0, LONGEST_SNIPPET)}…` : excerpt;
  return { note, line, snippet };
}

/** Where no note has every word, those that have the most of them. The best first. */
function findCandidates(index: SearchIndex, query: string): Candidate[] {
  const found = new Map<NoteWithText, Candidate>();
  for (const wanted of new Set(query.match(WORD))) {
    // Similar words come closest first, so a note is credited with its closest one only, and its
    // count grows by at most 1 for each word typed.
    const counted = new Set<NoteWithText>();
    for (const { word, closeness } of similarWords(index, wanted)) {
      for (const note of index.get(word) ?? []) {
        if (counted.has(note)) continue;
        counted.add(note);
        const candidate = found.get(note) ?? {
          note,
          score: phraseBonus(note, query),
          count: 0,
          words: [],
        };
        candidate.score += closeness + (lowerCased(note).title.includes(word) ? 0.5 : 0);
        candidate.words.push(word);
        candidate.count += 1;
        found.set(note, candidate);
      }
    }
  }
  const candidates = [...found.values()];
  markCitations(candidates, query);
  // Must follow the marking of citations, which raises counts. If one note has four of the words
  // and the others three, only that one remains.
  const most = candidates.reduce((most, { count }) => Math.max(most, count), 0);
  return candidates.filter(({ count }) => count === most).sort((a, b) => b.score - a.score);
}

/** "Eph 3:14" has all words of "Ephesians 3". */
function markCitations(candidates: Candidate[], query: string): void {
  const findPlace = createPlaceFinder(query);
  const count = new Set(query.match(WORD)).size;
  for (const candidate of candidates) {
    const { title, content } = lowerCased(candidate.note);
    const place = findPlace(content);
    // For "Ephesians 3" a note with "Eph. 3:14" was found by the "3" alone; its count becomes 2,
    // and the citation itself replaces its words, so that the snippet shows it.
    if (place) Object.assign(candidate, { count, words: [textOf(content, place)] });
    else if (findPlace(title)) candidate.count = count;
  }
}

function phraseBonus(note: NoteWithText, query: string): number {
  const { title, content } = lowerCased(note);
  return (title.includes(query) ? 2 : 0) + (content.includes(query) ? 2 : 0);
}

/** The closest first. */
function similarWords(index: SearchIndex, wanted: string) {
  // Words of one or two letters allow no slip, three to five allow one, longer ones two. One slip
  // gives a closeness of 0.6, two give 0.4.
  const slips = Math.min(2, Math.floor(wanted.length / 3));
  const similar: { word: string; closeness: number }[] = [];
  for (const word of index.keys()) {
    if (word.includes(wanted)) similar.push({ word, closeness: word === wanted ? 1 : 0.9 });
    else if (slips > 0) {
      const distance = editDistance(word, wanted, slips);
      if (distance <= slips) similar.push({ word, closeness: 0.8 - 0.2 * distance });
    }
  }
  return similar.sort((a, b) => b.closeness - a.closeness);
}

/** The phrase itself; else where the longest word has most of the others near it. */
function placeOf(query: string, words: string[], content: string): number {
  const exact = content.indexOf(query);
  if (exact >= 0) return exact;
  const [longest] = words
    .filter((word) => content.includes(word))
    .sort((a, b) => b.length - a.length);
  // Stays at -1 when no word is in the content.
  let best = { offset: -1, count: 0 };
  if (!longest) return -1;
  for (
    let at = content.indexOf(longest);
    at >= 0 && best.count < words.length;
    at = content.indexOf(longest, at + 1)
  ) {
    // For "works of the lew" the first "works" has "of" and "the" near it but no "law", so it
    // counts 3; the second counts all 4 and wins. Among equals the earliest stays.
    const near = content.slice(Math.max(0, at - query.length), at + longest.length + query.length);
    const count = words.filter((word) => near.includes(word)).length;
    if (count > best.count) best = { offset: at, count };
  }
  return best.offset;
}
