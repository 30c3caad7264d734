/*
 * Turns the tags and citations of a debate into an outline of its speeches, with points, verses
 * and, where there are no points, opening words. Each tag or citation finds its speech by
 * paragraph key and is added to that speech's own lists; the lists are then sorted and counted. A
 * point shows a verified summary if the audit supports one, and otherwise the marked words.
 * `outlinePoint` and `speechOf` can be used alone and hold the rules on which tags count and whose
 * they are.
 */
import type {
  Debate,
  DebateContentItem,
  DebateTab,
  DebateTag,
  DebateTagIndex,
  OutlineAudit,
  ScriptureUsageShard,
  TagCategory,
} from '@contract/debates';
import type { Printed } from '@contract/printed';
import { asPrinted, sentencesAround } from '../printed';
import { isRuleLine } from './paragraphs';
import { formatVerseRange } from './references';
import { decodeScriptureCites, type ScriptureCite } from './scriptureUsage';
import { asAddedInPrint, isAddedInPrint, isNamed, wordsBy } from './speakers';
import { type DebateSpeech, debateSpeeches, speechesByParagraph } from './speeches';
import { isAnchored, type PlacedTag, paragraphKey, placedTags } from './tagPlaces';
import { cleanDebateText } from './text';

/** The field that can stand as a verified summary of a tag, and its label. */
export const POINT_FIELDS: Partial<
  Record<TagCategory, { field: keyof DebateTag & string; label: string }>
> = {
  premise: { field: 'premiseText', label: 'Premise' },
  conclusion: { field: 'conclusionText', label: 'Conclusion' },
  proposition: { field: 'propositionText', label: 'Proposition' },
  'cross-exam': { field: 'questionText', label: 'Question' },
  'hermeneutical-stance': { field: 'stance', label: 'Stance' },
  'counter-move': { field: 'counterMoveName', label: 'Counter-move' },
};

/**
 * Labels for categories that have no summary field, so their points are shown as excerpts.
 */
const EXCERPT_LABELS: Partial<Record<TagCategory, string>> = {
  concession: 'Concession',
  'lexical-pivot': 'Word study',
  'proposition-genealogy': 'Proposition history',
};

const OPENING_LENGTH = 260;

/** A point of a speech: a tag's verified summary, or the words that it marks. */
export interface SpeechPoint {
  id: string;
  tab: number;
  para: number;
  kind: 'summary' | 'excerpt';
  label: string;
  text: string;
  excerpt: Printed;
  /** Only where the excerpt is not the speaker's own words. */
  wordsBy?: string;
}

export interface SpeechScripture {
  ref: string;
  book: string;
  chapter: number;
  verse: number | null;
  /** Where the speech first cites it. */
  para: number;
  count: number;
}

export interface OutlineSpeech extends Omit<DebateSpeech, 'items'> {
  points: SpeechPoint[];
  scriptures: SpeechScripture[];
  /** Its first words, when it has no point. */
  opening: { para: number; text: Printed; wordsBy?: string } | null;
}

export interface OutlineCoverage {
  speeches: number;
  withVerified: number;
  withAnyPoint: number;
  /**
   * Counts the speeches without a point, including any whose `opening` is null.
   */
  openingOnly: number;
  points: number;
  verifiedPoints: number;
}

type Audit = OutlineAudit | null | undefined;

export function outlinePoint(
  tag: DebateTag | null | undefined,
  item: DebateContentItem | null | undefined,
  audit: Audit,
): SpeechPoint | null {
  // A rejected tag gives no point, even if the audit supports its summary.
  if (!isAnchored(tag) || tag.reviewStatus === 'rejected') return null;
  const excerpt = excerptOf(tag, item);
  const summary = verifiedSummary(tag, audit);
  // Either one is enough. The excerpt is kept beside a summary, so a reader of the point can have
  // both.
  if (!summary && !excerpt) return null;
  return {
    id: tag.id,
    tab: tag.sessionIndex,
    para: tag.paragraphIndex,
    kind: summary ? 'summary' : 'excerpt',
    label: labelOf(tag),
    text: summary || excerpt,
    excerpt,
    wordsBy: tag.wordsBy,
  };
}

function labelOf({ category, role }: DebateTag): string {
  // Tested before the category, as an answer in a cross-examination would otherwise be labelled
  // 'Question'.
  if (role === 'answer') return 'Answer';
  return POINT_FIELDS[category]?.label ?? EXCERPT_LABELS[category] ?? 'Point';
}

function excerptOf(tag: DebateTag, item: DebateContentItem | null | undefined): Printed {
  const { spanStart = 0, spanEnd = 0 } = tag;
  const text = typeof item?.text === 'string' ? item.text : asPrinted('');
  // A span is trusted only within one paragraph and within its text. In a text of 100 characters a
  // span from 90 to 110 fails, as does a tag with no span (0 to 0), and the tag's own
  // `verbatimText` is used.
  const isInside = tag.endParagraphIndex == null && spanEnd > spanStart && spanEnd <= text.length;
  const words = isInside ? sentencesAround(text, spanStart, spanEnd) : tag.verbatimText;
  return cleanDebateText(words);
}

function verifiedSummary(tag: DebateTag, audit: Audit): string {
  const field = POINT_FIELDS[tag.category]?.field;
  // Support is given field by field, so the audit must list the very field that would be shown.
  // The empty results here and below send `outlinePoint` back to the excerpt.
  if (!field || !audit?.supported?.[tag.id]?.includes(field)) return '';
  if (tag.verifier === 'unparsed' || tag.verifierFields?.[field]) return '';
  return tag.reviewStatus === 'edited' ? '' : cleanDebateText(tag[field] as string | undefined);
}

/** The points, verses and opening words of every speech. */
export function debateOutline(
  debate: Debate,
  tabs: readonly DebateTab[] | null | undefined,
  index: DebateTagIndex,
  scriptureShard: ScriptureUsageShard | null | undefined,
  audit: Audit,
): { speeches: OutlineSpeech[]; coverage: OutlineCoverage } {
  const speeches = debateSpeeches(debate, tabs).map((speech) => ({
    ...speech,
    points: [] as SpeechPoint[],
    scriptures: [] as SpeechScripture[],
  }));
  // Must map to the same objects as `speeches`: the loops below add to the lists through this map,
  // and the result is read from the array.
  const byParagraph = speechesByParagraph(speeches);
  for (const tag of placedTags(index, debate.id)) {
    const speech = speechOf(tag, byParagraph);
    const item = tabs?.[tag.sessionIndex]?.content[tag.paragraphIndex];
    const point = speech && outlinePoint(tag, item, audit);
    if (!point) continue;
    // Marks a printed addition inside a debater's speech. The point is copied with a new label; in
    // a speech that is itself added in print the label stays plain.
    const isRemark = isAddedInPrint(tag.speaker) && !isAddedInPrint(speech.speaker);
    speech.points.push(isRemark ? { ...point, label: asAddedInPrint(point.label) } : point);
  }
  for (const cite of decodeScriptureCites(scriptureShard)) {
    const speech = byParagraph.get(paragraphKey(cite.tab, cite.para));
    // Names are compared by their last words in lower case, so "Elder Hill" and "J. Hill" match. A
    // citation by somebody else in the paragraph is left out.
    if (speech && lastWord(speech.speaker) === lastWord(cite.speaker)) {
      addScripture(speech.scriptures, cite);
    }
  }
  const outlined = speeches.map(({ items, ...speech }) => {
    // The sort is stable, so points of one paragraph keep the order in which the tags came.
    const points = speech.points.sort((a, b) => a.para - b.para);
    return { ...speech, points, opening: points.length ? null : openingOf(speech, items) };
  });
  return { speeches: outlined, coverage: coverageOf(outlined) };
}

/** Of a man whom somebody else's speech tells of, the tag belongs to none. */
export function speechOf<Speech extends DebateSpeech>(
  { sessionIndex, paragraphIndex, speaker }: PlacedTag,
  byParagraph: ReadonlyMap<string, Speech>,
): Speech | undefined {
  const speech = byParagraph.get(paragraphKey(sessionIndex, paragraphIndex));
  // A tag that names no speaker goes with the paragraph's speech; one that names a speaker must
  // fit the speech's name.
  return speech && speaker && !isNamed(speech.speaker, speaker) ? undefined : speech;
}

function lastWord(name: string): string | undefined {
  return name.toLowerCase().split(' ').at(-1);
}

function addScripture(scriptures: SpeechScripture[], cite: ScriptureCite): void {
  const ref = formatVerseRange(cite);
  // Sameness goes by the formatted reference, so a verse and a range that holds it stay separate
  // entries. `para` keeps the place met first.
  const known = scriptures.find((scripture) => scripture.ref === ref);
  if (known) {
    known.count++;
    return;
  }
  const { book, chapter, verse, para } = cite;
  scriptures.push({ ref, book, chapter, verse, para, count: 1 });
}

function openingOf(
  { speaker }: Pick<DebateSpeech, 'speaker'>,
  items: DebateSpeech['items'],
): OutlineSpeech['opening'] {
  // Looks for the first paragraph with at least 12 letters that is no rule line. "Mr. President:"
  // has 11 and is passed over. If none qualifies, the first paragraph is taken as it is.
  const telling = items.find(({ item }) => {
    const text = cleanDebateText(item.text);
    return !isRuleLine(text) && text.replace(/[^A-Za-z]/g, '').length >= 12;
  });
  const opening = telling ?? items[0];
  if (!opening) return null;
  const { idx, item } = opening;
  const text = sentencesAround(item.text ?? asPrinted(''), 0, 0, OPENING_LENGTH);
  return { para: idx, text, wordsBy: wordsBy(speaker, item, text) };
}

/**
 * Speeches and points are counted apart: one speech with two summaries and an excerpt adds 1 to
 * `withVerified`, 3 to `points` and 2 to `verifiedPoints`.
 */
function coverageOf(speeches: readonly OutlineSpeech[]): OutlineCoverage {
  const points = speeches.flatMap((speech) => speech.points);
  const withAnyPoint = speeches.filter((speech) => speech.points.length).length;
  const isVerified = (point: SpeechPoint) => point.kind === 'summary';
  return {
    speeches: speeches.length,
    withVerified: speeches.filter((speech) => speech.points.some(isVerified)).length,
    withAnyPoint,
    openingOnly: speeches.length - withAnyPoint,
    points: points.length,
    verifiedPoints: points.filter(isVerified).length,
  };
}
