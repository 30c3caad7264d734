/**
 * Which paragraphs a reporter tells: "MR. THOMPSON said he would prove it." Such a speech may pass
 * into the speaker's own words, and back.
 */
import type { DebateContentItem } from '@contract/debates';
import { speakerKey } from '@core/debates/speakers';
import { withoutQuotations } from '@core/text/quotations';

/** "REV. DR. WARDLAW took the Chair." */
const OPENING = /^(?:(?:MR|REV|DR)\. )+[^.:;,]{0,30}/i;
/** Of whom a paragraph speaks first, tells who speaks. */
const PERSON = /(?<!\p{L})(?:(he|him|his)|I|me|my|our|us|we|you)(?![\p{L}.])/iu;

export function markReported(sitting: DebateContentItem[]): void {
  const areReported = new Map<string, boolean>();
  for (const item of sitting) {
    const { speaker, text = '' } = item;
    if (!speaker || item.type || item.quoted) continue;
    const person = PERSON.exec(withoutQuotations(text));
    const opening = OPENING.exec(text)?.[0].toLowerCase().split(' ');
    if (opening?.includes(speakerKey(speaker))) areReported.set(speaker, true);
    else if (areReported.has(speaker) && person) areReported.set(speaker, !!person[1]);
    if (areReported.get(speaker)) item.reported = true;
  }
}
