/*
 * Turns the tags behind a counter-move into the records that a view lists, and tells whether all
 * of them were reviewed.
 */
import type { DebateTag } from '@contract/debates';
import type { Printed } from '@contract/printed';
import { cleanDebateText } from '@core/debates/text';

/**
 * Gaps are allowed, but not treated alike: outcomeSources drops them, while allOutcomesReviewed
 * counts a gap as not reviewed.
 */
type Tags = readonly (DebateTag | null | undefined)[] | null | undefined;

/** An exchange on which the outcome of a counter-move rests. */
export interface OutcomeSource
  extends Pick<
    DebateTag,
    'debateId' | 'sessionIndex' | 'paragraphIndex' | 'spanStart' | 'spanEnd'
  > {
  tagId: string;
  debateTitle: string;
  speaker: string;
  /**
   * As the tag has it; excerpt is the same text cleaned for display.
   */
  verbatimText: string;
  excerpt: Printed;
  evidenceQuote: Printed;
  evidenceBy?: string;
}

/** Whether a person has looked at the tag, and with it at its outcome. */
export function isOutcomeReviewed(tag: DebateTag | null | undefined): boolean {
  return tag?.reviewed === true;
}

/**
 * False for an empty or absent list, where every() alone would say true.
 */
export function allOutcomesReviewed(tags: Tags): boolean {
  return !!tags?.length && tags.every(isOutcomeReviewed);
}

/**
 * Gaps are removed before the cut, so they don't use up places. A withheld outcome loses its
 * evidence quote but keeps its excerpt, and evidenceBy stays filled.
 */
export function outcomeSources(tags: Tags, max = 6): OutcomeSource[] {
  return (tags ?? [])
    .filter((tag) => !!tag)
    .slice(0, max)
    .map((tag) => ({
      tagId: tag.id,
      debateId: tag.debateId,
      debateTitle: tag.debateTitle ?? '',
      speaker: tag.wordsBy ?? tag.speaker ?? '',
      sessionIndex: tag.sessionIndex,
      paragraphIndex: tag.paragraphIndex,
      spanStart: tag.spanStart,
      spanEnd: tag.spanEnd,
      verbatimText: tag.verbatimText ?? '',
      excerpt: cleanDebateText(tag.verbatimText),
      evidenceQuote: cleanDebateText(
        tag._outcomeWithheld ? undefined : tag.outcomeEvidence?.verbatimText,
      ),
      evidenceBy: tag.outcomeEvidence?.wordsBy,
    }));
}
