/*
 * Decides what stands around the words of the verses and where. `VERSE_PARTS` ties each component
 * to a slot and to a test on the reader's state; `useVerseParts` runs the tests and returns the
 * parts that pass, and `VerseRow` places them by slot. The tests hold for the whole chapter, not
 * for one verse, so a listed component still has to decide what to draw at its own verse. To add a
 * part, add an entry at the place where it should stand within its slot.
 */
import { findBook } from '@core/bible/books';
import { getVersionInfo } from '@core/bible/versions';
import { type ComponentType, useMemo } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { isPhoneWidth } from '@/kit/phoneWidth';
import type { VerseText } from '@/scripture/bibleService';
import { isPhoneApp } from '@/store/platform';
import { CeniBadges } from '../ceni/CeniBadges';
import { VerseCeniCard } from '../ceni/CeniCard';
import { ClaimsButton, hasClaims } from '../claims/ClaimsButton';
import { DebateRefsCard } from '../debates/DebateRefsCard';
import { ManuscriptBadge } from '../manuscripts/ManuscriptBadge';
import { ManuscriptsLine, OpenManuscripts } from '../manuscripts/OpenManuscripts';
import { MarginNotesColumn } from '../marginNotes/MarginNotesColumn';
import { MarginStar } from '../marginNotes/MarginStar';
import { OpenPaulineParallels } from '../parallels/OpenPaulineParallels';
import { OtInNtPanel } from '../parallels/OtInNtPanel';
import { PaulineDot } from '../parallels/PaulineDot';
import { PointsBelowVerse } from '../points/VersePointsRows';
import { type Reader, useReader } from '../reader';
import { VerseNoteClip } from '../verseNotes/NoteClip';
import { CrossRefMargin } from './CrossRefMargin';
import { Headings, NotesAndInserts, StudyBolt } from './verseParts';

/**
 *     above
 *     ¹ badges  The words of the verse.  afterText  │ margin │ notes
 *     panels                                        │        │
 *     below
 */
export type Slot = 'above' | 'badges' | 'afterText' | 'panels' | 'margin' | 'notes' | 'below';

export interface VersePart {
  /**
   * Serves as the React key in a row, so no two parts may share it.
   */
  name: string;
  slot: Slot;
  /** May read the screen's context: it is then drawn again by itself, without its row. */
  Part: ComponentType<{ verse: VerseText }>;
  /**
   * Runs for each part whenever `useVerseParts` is called, so it should stay cheap. It must return
   * a real boolean, as the result becomes one digit of a string there.
   */
  isShown(reader: Reader): boolean;
}

const always = () => true;
/**
 * The places of the two books in the usual order of the Bible. Both ends count, so the range 45 to
 * 57 holds 13 books.
 */
const [ROMANS, PHILEMON] = [45, 57];
const isPauls = ({ reference }: Reader) => {
  // A book that is not found gets id 0, which lies below the range, so it has no Pauline parts.
  const { id = 0 } = findBook(reference.book) ?? {};
  return id >= ROMANS && id <= PHILEMON;
};
const hasManuscripts = ({ layers }: Reader) => layers.manuscripts;
export const isAnnotated = ({ version }: Reader) =>
  getVersionInfo(version).translatorNotes === true;

/**
 * One note anywhere in `byVerse` is enough to list the clip for all the rows.
 */
const citesVerses = ({ layers, verseNotes }: Reader) =>
  layers.notes && Object.keys(verseNotes.byVerse).length > 0;

/** All that stands at a verse beside its words; within a slot, in this order. */
const VERSE_PARTS: readonly VersePart[] = [
  { name: 'headings', slot: 'above', Part: Headings, isShown: isAnnotated },
  { name: 'ceni', slot: 'afterText', Part: CeniBadges, isShown: ({ layers }) => layers.ceni },
  { name: 'ceniCard', slot: 'panels', Part: VerseCeniCard, isShown: ({ layers }) => layers.ceni },
  {
    name: 'debates',
    slot: 'panels',
    Part: DebateRefsCard,
    isShown: ({ layers }) => layers.debates,
  },
  { name: 'pauline', slot: 'badges', Part: PaulineDot, isShown: isPauls },
  { name: 'study', slot: 'badges', Part: StudyBolt, isShown: always },
  {
    name: 'claims',
    slot: 'badges',
    Part: ClaimsButton,
    isShown: ({ reference }) => hasClaims(reference) && canOpenScreen('CHAPTER_AND_VERSE'),
  },
  {
    name: 'manuscriptBadge',
    slot: 'badges',
    Part: ManuscriptBadge,
    isShown: (reader) => hasManuscripts(reader) && !isPhoneApp(),
  },
  { name: 'otInNt', slot: 'panels', Part: OtInNtPanel, isShown: ({ layers }) => layers.otInNt },
  { name: 'paulineParallels', slot: 'panels', Part: OpenPaulineParallels, isShown: isPauls },
  {
    name: 'star',
    slot: 'badges',
    Part: MarginStar,
    // Left out only when the screen is wide and both the margins and the points are on.
    isShown: ({ layers }) => isPhoneWidth() || !layers.margins || !layers.points,
  },
  { name: 'clip', slot: 'afterText', Part: VerseNoteClip, isShown: citesVerses },
  { name: 'xrefs', slot: 'margin', Part: CrossRefMargin, isShown: ({ crossRefs }) => !!crossRefs },
  {
    name: 'margins',
    slot: 'notes',
    Part: MarginNotesColumn,
    isShown: ({ layers }) => layers.margins && !isPhoneApp(),
  },
  { name: 'notes', slot: 'below', Part: NotesAndInserts, isShown: isAnnotated },
  {
    name: 'manuscripts',
    slot: 'below',
    Part: isPhoneApp() ? ManuscriptsLine : OpenManuscripts,
    isShown: hasManuscripts,
  },
  {
    name: 'points',
    slot: 'below',
    Part: PointsBelowVerse,
    // With the layer off, the part is still listed while a verse has its points open.
    isShown: ({ layers, points }) => layers.points || points.openVerse !== undefined,
  },
];

/** The same list for as long as the same parts are shown. */
export function useVerseParts(): readonly VersePart[] {
  const reader = useReader();
  // One digit for each part, in list order: if only the first and third are shown, it begins
  // "101". Strings are compared by value, so the memo returns the same array until a digit
  // changes, although the reader's state may be new. A new array would make each memoised row draw
  // again.
  const shown = VERSE_PARTS.map(({ isShown }) => Number(isShown(reader))).join('');
  return useMemo(() => VERSE_PARTS.filter((_, index) => shown[index] === '1'), [shown]);
}
