import type { ComponentType } from 'react';
import type { VerseText } from '@/scripture/bibleService';
import type { Reader } from '../reader';
import { isAnnotated } from '../verses/slots';
import { Headings, NotesAndInserts } from '../verses/verseParts';
import { PrintedCeni } from './PrintedCeni';
import { hasOpenDebates, PrintedDebate } from './PrintedDebate';
import { hasInk, PrintedInk } from './PrintedInk';
import { hasMarginNotes, PrintedMarginNotes } from './PrintedMarginNotes';
import { PrintedMarks } from './PrintedMarks';
import { hasPoints, PrintedPoints } from './PrintedPoints';

/**
 *     above
 *     ¹ The words of the verse,  │ margin
 *     with what is drawn over    │
 *     below
 */
export type PrintSlot = 'above' | 'over' | 'margin' | 'below';

/** What a layer adds to the printed chapter: a row below, and its rules in `print.css`. */
interface PrintedPart {
  name: string;
  slot: PrintSlot;
  /** Drawn once, with the screen's context; nothing where the verse has nothing. */
  Part: ComponentType<{ verse: VerseText }>;
  /** Whether the sheet keeps room for it. */
  isPrinted(reader: Reader, verses: readonly VerseText[]): boolean;
}

/** Within a slot, in this order. */
export const PRINTED_PARTS: readonly PrintedPart[] = [
  { name: 'headings', slot: 'above', Part: Headings, isPrinted: isAnnotated },
  { name: 'marks', slot: 'over', Part: PrintedMarks, isPrinted: ({ layers }) => layers.marks },
  { name: 'ink', slot: 'over', Part: PrintedInk, isPrinted: hasInk },
  { name: 'notes', slot: 'margin', Part: PrintedMarginNotes, isPrinted: hasMarginNotes },
  { name: 'ceni', slot: 'margin', Part: PrintedCeni, isPrinted: ({ layers }) => layers.ceni },
  { name: 'debates', slot: 'margin', Part: PrintedDebate, isPrinted: hasOpenDebates },
  { name: 'inserts', slot: 'below', Part: NotesAndInserts, isPrinted: isAnnotated },
  { name: 'points', slot: 'below', Part: PrintedPoints, isPrinted: hasPoints },
];
