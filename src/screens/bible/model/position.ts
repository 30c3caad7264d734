import type { NavData, VerseNavData } from '@contract/navigation';
import { isVersionId } from '@core/bible/versions';
import { isSamePassage, type Passage, type Place, requestedPlace } from './place';
import { storedPassage, storedTopVerse, storedVersion } from './settings';

/** A verse to bring to the top. Each new object is a new wish. */
export interface ScrollTarget {
  verse: number;
  /** It was asked for, and so shows itself; otherwise the reader only keeps their place. */
  flash: boolean;
}

/** Where the screen stands, and how it came there. */
export interface Position {
  place: Place;
  version: string;
  target?: ScrollTarget;
  /** A Greek word of the chapter, whose English words are marked. */
  studied?: { verse: number; strong: string };
  /** The time of the newest request so far. */
  requestedAt: number;
}

export function startPosition(request: NavData | null | undefined, preferred: string): Position {
  const version = storedVersion() ?? preferred;
  const stored = { place: { ...storedPassage(), verse: null }, version, requestedAt: 0 };
  const position: Position = request ? afterRequest(stored, request) : stored;
  return position.target ? position : keeping(position, storedTopVerse(position.place));
}

export function afterRequest(position: Position, request: NavData): Position {
  const at = Number(request._ts) || position.requestedAt;
  if (at < position.requestedAt) return position;

  const { verse, ...passage } = requestedPlace(request, position.place);
  const { translation, highlight } = request as Partial<VerseNavData>;
  const staysHere = !verse && isSamePassage(passage, position.place);
  return {
    ...(staysHere ? position : movedTo(position, passage, verse)),
    ...(isVersionId(translation) && { version: translation }),
    ...(verse && highlight?.strong && { studied: { verse, strong: highlight.strong } }),
    requestedAt: at,
  };
}

export function movedTo(
  position: Position,
  { book, chapter }: Passage,
  verse: number | null = null,
): Position {
  const { version, requestedAt } = position;
  const target = verse ? { verse, flash: true } : undefined;
  return { place: { book, chapter, verse }, version, requestedAt, target };
}

/** Holds the verse at the top while the text around it is set anew. */
export function keeping(position: Position, verse: number | null): Position {
  if (!verse) return position;
  return { ...position, target: verse > 1 ? { verse, flash: false } : undefined };
}
