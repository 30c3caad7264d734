import type { NavData, VerseNavData } from '@contract/navigation';
import { type ChapterRef, isSameChapter } from '@core/bible/chapters';
import { isVersionId } from '@core/bible/versions';
import { type Reference, requestedReference } from './reference';
import { storedChapter, storedTopVerse, storedVersion } from './settings';

/** A verse to bring to the top. Each new object scrolls again. */
export interface ScrollTarget {
  verse: number;
  /** True for a verse that was asked for, false for one that only restores the scroll position. */
  flash: boolean;
}

/** What the screen shows, and where it is to scroll. */
export interface Position {
  reference: Reference;
  version: string;
  target?: ScrollTarget;
  /** The place that the screen was last sent to; a new object each time. */
  visit: { place: Reference; isBack?: boolean };
  /** A Greek word of the chapter, whose English words are marked. */
  studied?: { verse: number; strong: string };
  /** The request that asked for the margin notes. */
  marginNotesFor?: NavData;
  /** The request that asked for the text alone. */
  aloneFor?: NavData;
  /** The time of the newest request so far. */
  requestedAt: number;
}

/** `saved` is where this tab was before a restart; without it the last place of any tab counts. */
export function startPosition(
  request: NavData | null | undefined,
  preferred: string,
  saved?: NavData,
): Position {
  const version = storedVersion() ?? preferred;
  if (saved?.book) return savedPosition(saved, version, Number(request?._ts) || 0);
  const reference = { ...storedChapter(), verse: null };
  const stored = { reference, version, visit: { place: reference }, requestedAt: 0 };
  const position: Position = request ? applyRequest(stored, request) : stored;
  return position.target ? position : withTopVerse(position, storedTopVerse(position.reference));
}

function savedPosition(saved: NavData, version: string, requestedAt: number): Position {
  const { verse, ...passage } = requestedReference(saved, storedChapter());
  const reference = { ...passage, verse: null };
  const position = {
    reference,
    version: isVersionId(saved.version) ? saved.version : version,
    visit: { place: reference },
    requestedAt,
  };
  return withTopVerse(position, verse ?? storedTopVerse(reference));
}

export function applyRequest(position: Position, request: NavData): Position {
  const at = Number(request._ts) || position.requestedAt;
  if (at < position.requestedAt) return position;

  const { verse, ...passage } = requestedReference(request, position.reference);
  const { translation, highlight } = request as Partial<VerseNavData>;
  const isSamePosition = !verse && isSameChapter(passage, position.reference);
  return {
    ...(isSamePosition ? position : moveTo(position, passage, verse)),
    ...(isVersionId(translation) && { version: translation }),
    ...(verse && highlight?.strong && { studied: { verse, strong: highlight.strong } }),
    ...('openMarginNote' in request && { marginNotesFor: request, aloneFor: request }),
    ...(request.isAlone === true && { aloneFor: request }),
    requestedAt: at,
  };
}

export function moveTo(
  position: Position,
  { book, chapter }: ChapterRef,
  verse: number | null = null,
): Position {
  const { version, requestedAt } = position;
  const target = verse ? { verse, flash: true } : undefined;
  const reference = { book, chapter, verse };
  return { reference, version, requestedAt, target, visit: { place: reference } };
}

/** Keeps the verse at the top while the text is laid out again. */
export function withTopVerse(position: Position, verse: number | null): Position {
  if (!verse) return position;
  return { ...position, target: verse > 1 ? { verse, flash: false } : undefined };
}
