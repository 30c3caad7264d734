/*
 * Builds and checks the list of side panes, newest first. `withPane` adds a pane and returns a new
 * list, and `sanitizePanes` validates a list of unknown shape that was stored earlier. Both
 * require a verse or, for the lexicon, at least a word, and both cut the list to the same length.
 */
import { isPlainObject } from '@core/isPlainObject';
import * as v from 'valibot';
import { refLabel } from '@/scripture/verseRef';
import {
  PANE_KINDS,
  type PaneKind,
  type PaneRef,
  type PaneWord,
  type WordStudyPane,
} from './paneContext';

const MOST_PANES = 8;

const hebrewRef = v.object({ chapter: v.number(), verse: v.nullable(v.number()) });

const storedPane = v.object({
  id: v.string(),
  key: v.string(),
  kind: v.picklist(Object.keys(PANE_KINDS) as PaneKind[]),
  ref: v.nullable(
    v.object({
      book: v.pipe(v.string(), v.nonEmpty()),
      chapter: v.number(),
      verse: v.nullable(v.number()),
      title: v.optional(v.boolean()),
      heb: v.optional(hebrewRef),
    }),
  ),
  word: v.nullish(
    v.object({
      strong: v.nullish(v.string()),
      lemma: v.nullish(v.string()),
      lang: v.nullish(v.picklist(['greek', 'hebrew'])),
    }),
    null,
  ),
  ts: v.number(),
});

/** The panes of a stored list that can still be shown. */
export function sanitizePanes(stored: unknown): WordStudyPane[] {
  if (!Array.isArray(stored)) return [];
  return stored
    .flatMap((it) => {
      // Entries are checked one by one, so a bad one is dropped without losing the rest.
      const { success, output } = v.safeParse(storedPane, it);
      return success && (output.ref || isLexiconWord(output.kind, output.word)) ? [output] : [];
    })
    .slice(0, MOST_PANES);
}

/** With a new pane first. A drawer holds one pane, and a pinned column several. */
export function withPane(
  panes: WordStudyPane[],
  { kind, ref, word }: Pick<WordStudyPane, 'kind' | 'ref' | 'word'>,
  isPinned: boolean,
): WordStudyPane[] {
  // Nothing to show: the caller gets back the very same array.
  if (!ref?.book && !isLexiconWord(kind, word)) return panes;
  const key = ref?.book ? verseKey(kind, ref, word) : `lexicon||${word?.strong || word?.lemma}`;
  const now = Date.now();
  const tidy = ref?.book ? tidyRef(ref) : null;
  // The time makes the id differ when the same content is opened again later, though the key stays
  // the same.
  const pane = { id: `${key}|${now}`, key, kind, ref: tidy, word, ts: now };
  // A pane with the same key is replaced by the new one and not shown twice. When the list is
  // full, the last pane falls off.
  const others = isPinned ? panes.filter((other) => other.key !== key) : [];
  return [pane, ...others].slice(0, MOST_PANES);
}

/** "John 3:16", or nothing for a word without a verse. */
export function paneRefLabel(ref: PaneRef | null): string {
  return ref?.book ? refLabel(ref) : '';
}

/**
 * Only the lexicon's key includes the word. G25 and G2316 at John 3:16 give two lexicon panes,
 * "lexicon|John 3:16|G25" and "lexicon|John 3:16|G2316", but a single "breakdown|John 3:16|".
 */
function verseKey(kind: PaneKind, ref: PaneRef, word: PaneWord | null): string {
  const title = ref.title ? '|title' : '';
  const number = kind === 'lexicon' ? (word?.strong ?? '') : '';
  return `${kind}|${paneRefLabel(ref)}${title}|${number}`;
}

function tidyRef({ book, chapter, verse, title, heb }: PaneRef): PaneRef {
  // A null, zero or non-numeric verse becomes null, meaning the whole chapter.
  const place = { book, chapter: Number(chapter), verse: Number(verse) || null };
  return title && heb ? { ...place, title, heb } : place;
}

function isLexiconWord(kind: PaneKind, word: PaneWord | null): boolean {
  return kind === 'lexicon' && isPlainObject(word) && !!(word.strong || word.lemma);
}
