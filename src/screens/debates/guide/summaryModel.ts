/*
 * Gives each speech of a debate the best short form on record and gathers the speeches into days.
 * The outline supplies the speeches with their points, and the stored summaries, which may be
 * null, add sentences for speeches and days. A speech without usable sentences falls back to a
 * point or an excerpt, so it still appears.
 */
import type {
  Debate,
  DebateSummaries,
  DebateTab,
  DebateTagIndex,
  OutlineAudit,
  ScriptureUsageShard,
  SummarySentence,
} from '@contract/debates';
import { debateOutline, type OutlineSpeech, type SpeechPoint } from '@core/debates/outline';
import { groupBy } from '@core/groupBy';
import { summaryItems } from '@/shared/debates/guideRecords';

/** The best that is known of a speech in short. */
type ShortForm =
  | { kind: 'summary'; sentences: SummarySentence[]; isFull: boolean }
  | { kind: 'point'; point: SpeechPoint }
  | { kind: 'excerpt'; excerpt: OutlineSpeech['opening'] };

export interface SummarizedSpeech {
  speech: OutlineSpeech;
  short: ShortForm;
}

export interface SummarizedDay {
  tab: number;
  title: string;
  sentences: SummarySentence[];
  speeches: SummarizedSpeech[];
}

/**
 * `days` holds the same speech objects as `speeches`, grouped by tab.
 */
export interface SummaryModel {
  speeches: SummarizedSpeech[];
  days: SummarizedDay[];
}

export function summaryModel(
  debate: Debate,
  content: readonly DebateTab[],
  index: DebateTagIndex,
  scripture: ScriptureUsageShard | null,
  audit: OutlineAudit | null,
  summaries: DebateSummaries | null,
): SummaryModel {
  const outline = debateOutline(debate, content, index, scripture, audit);
  const speeches = outline.speeches.map((speech) => ({
    speech,
    short: shortForm(speech, content, summaries),
  }));
  // Days arise from the speeches, so a tab without any gets no day even if sentences are stored
  // for it.
  const days = [...groupBy(speeches, ({ speech }) => speech.tab)].map(([tab, own]) => ({
    tab,
    title: own[0]?.speech.tabTitle ?? '',
    sentences: summaryItems(summaries?.days?.[tab], content, tab),
    speeches: own,
  }));
  return { speeches, days };
}

function shortForm(
  speech: OutlineSpeech,
  content: readonly DebateTab[],
  summaries: DebateSummaries | null,
): ShortForm {
  const { id, tab, first, last, points, opening } = speech;
  const summary = summaries?.speeches?.[id];
  // The bounds of the speech go along here, while the sentences of a day are looked up for the
  // whole tab.
  const sentences = summaryItems(summary?.s, content, tab, first, last);
  // Stored sentences that all prove unusable count as no summary, and the search goes on. `isFull`
  // needs a literal true, so a missing mark means not full.
  if (sentences.length > 0) return { kind: 'summary', sentences, isFull: summary?.full === true };
  const point = points.find(({ kind }) => kind === 'summary');
  if (point) return { kind: 'point', point };
  // No point of kind 'summary' is left by now, so the first point lends the words that it marks; a
  // speech without points shows its opening.
  const [marked] = points;
  return {
    kind: 'excerpt',
    excerpt: marked
      ? { para: marked.para, text: marked.excerpt, wordsBy: marked.wordsBy }
      : opening,
  };
}
