/** The debates on each verse, and what either side makes of it. */
import type {
  DebateContentItem,
  DebateParticipant,
  DebateTab,
  DebateTag,
  DebateVerseCitation,
  DebateVerseIndex,
} from '@contract/debates';
import type { Printed } from '@contract/printed';
import { participantNames } from '@core/debates/catalogText';
import { type DebateRef, tagVerses, verseKeyOrder, verseKeysOf } from '@core/debates/references';
import { decodeScriptureCites, type ScriptureCite } from '@core/debates/scriptureUsage';
import type { SignWords } from '@core/debates/signWords';
import { cleanDebateText } from '@core/debates/text';
import { groupBy } from '@core/groupBy';
import { asPrinted, sentencesAround } from '@core/printed';
import { type AnalysedDebate, debateProperFirst, participantOf } from './analysedDebate';
import { CHECKED_FIELDS } from './tags';

const ROOM = 280;
/** A footnote or an answer that is little more than the reference. */
const SHORT = 90;
/** What fills a card by itself. */
const LONG = 900;

interface Use {
  key: string;
  side: DebateParticipant;
  speaker: string;
  tab: number;
  printed: Printed;
  wordsBy?: string;
  refScheme?: DebateContentItem['refScheme'];
  searchSnippet: string;
  /**
   * The point that he makes of the verse says more than the text around a citation, and that says more
   * than what a margin note only compares with it.
   */
  kind: 'point' | 'text' | 'note';
}

/** By "Acts 2:38", the debates in the order of the catalogue. */
export function debateVerseIndex(
  debates: readonly AnalysedDebate[],
  signWords: SignWords,
): DebateVerseIndex {
  const citations = debates.flatMap((analysed) => {
    const uses = debateProperFirst(analysed, [
      ...usesInTags(analysed, signWords),
      ...usesInText(analysed, signWords),
    ]);
    return [...groupBy(uses, ({ key }) => key)].map(
      ([key, own]) => [key, citationOf(analysed, own)] as const,
    );
  });
  const byVerse = [...groupBy(citations, ([key]) => key)];
  return Object.fromEntries(
    byVerse
      .sort(([a], [b]) => verseKeyOrder(a) - verseKeyOrder(b))
      .map(([key, own]) => [key, own.map(([, citation]) => citation)]),
  );
}

/** A whole chapter is no verse. */
const keysOf = (refs: DebateRef[]) => verseKeysOf(refs.filter(({ verse }) => verse));

function usesInTags({ debate, tags, tabs }: AnalysedDebate, signWords: SignWords): Use[] {
  return tags.flatMap((tag) => {
    const side = participantOf(debate, tag.speaker);
    if (!side || !checkedSentence(tag)) return [];
    const { speaker = '', sessionIndex = 0, paragraphIndex = -1 } = tag;
    const item = tabs[sessionIndex]?.content[paragraphIndex] ?? {};
    const printed = printedPoint(tag, tabs);
    const isLonger = printed.length > (tag.verbatimText?.length ?? 0);
    const use = {
      side,
      speaker,
      tab: sessionIndex,
      printed,
      // With the sentences around it, a quotation may be a part of what he says himself.
      wordsBy: isLonger ? signWords(speaker, item, printed) : tag.wordsBy,
      searchSnippet: tag.verbatimText ?? '',
      kind: 'point' as const,
    };
    return keysOf(tagVerses(tag)).map((key) => ({ ...use, key }));
  });
}

/** A short point comes with the sentences around it. */
function printedPoint(tag: DebateTag, tabs: readonly DebateTab[]): Printed {
  const { verbatimText = asPrinted(''), sessionIndex = -1, paragraphIndex = -1 } = tag;
  const content = tabs[sessionIndex]?.content ?? [];
  const text = content[paragraphIndex]?.text;
  const words =
    verbatimText.length > SHORT || !text
      ? cleanDebateText(verbatimText)
      : sentencesAround(text, tag.spanStart ?? 0, tag.spanEnd ?? 0, ROOM);
  return withAnnounced(words, content, paragraphIndex);
}

/** "He quotes Genesis 2:" says nothing without the paragraph below. */
function withAnnounced(
  words: Printed,
  content: readonly DebateContentItem[],
  paragraph: number,
): Printed {
  const { speaker, text = '', quoted } = content[paragraph] ?? {};
  const below = content[paragraph + 1];
  if (!/[:,]—?$/.test(words) || !text.endsWith(words.slice(-SHORT / 3))) return words;
  if (!below?.text || below.speaker !== speaker || !below.quoted !== !quoted) return words;
  // The next argument is another matter.
  if (/^Arg\b/.test(below.text)) return words;
  return asPrinted(`${words} ${sentencesAround(below.text, 0, 0, ROOM)}`);
}

/** "The law reads thus: “Neither shalt thou …”" */
const READS_VERSE = /^[^"“]*\b(?:reads?|runs) (?:as follows|thus)\b[^"“]{0,3}["“]/;

const SENTENCES = ['proposition', 'premise', 'conclusion'];

/** What the tag says in a sentence of its own that a second reading supported. */
export function checkedSentence(tag: DebateTag): string | undefined {
  if (!SENTENCES.includes(tag.category)) return undefined;
  const [field = ''] = CHECKED_FIELDS[tag.category];
  return tag.verifierFields?.[field] ? undefined : (tag[field as keyof DebateTag] as string);
}

function usesInText({ debate, tabs, usage }: AnalysedDebate, signWords: SignWords): Use[] {
  return decodeScriptureCites(usage).flatMap((cite) => {
    const { speaker, tab } = cite;
    const side = participantOf(debate, speaker);
    const { words: around, item: from } = wordsAround(tabs[tab]?.content ?? [], cite);
    if (!side || !around) return [];
    const item = tabs[tab]?.content[cite.para] ?? {};
    const citing = noteCiting(item, cite);
    const note = tabs[tab]?.speaker === speaker ? tellingNote(citing) : undefined;
    const words = note ?? withAnnounced(around, tabs[tab]?.content ?? [], cite.para);
    const use = {
      side,
      speaker,
      tab,
      printed: words,
      wordsBy: signWords(speaker, note ? { ...item, text: note } : from, words),
      refScheme: item.refScheme,
      searchSnippet: around,
      kind: citing && !note ? ('note' as const) : ('text' as const),
    };
    return keysOf([cite]).map((key) => ({ ...use, key }));
  });
}

function noteCiting({ annotations = [] }: DebateContentItem, { start, end }: ScriptureCite) {
  return annotations.find(({ at, keyword }) => at === start && start + keyword.length === end)
    ?.note;
}

/** Who writes a letter may argue in its footnotes, which others add to what is said. */
function tellingNote(note = ''): Printed | undefined {
  return note.length > SHORT && note.length < LONG ? asPrinted(note) : undefined;
}

/**
 * Where the citation's own paragraph says too little, also what a longer one before it says. In place of
 * a footnote, the sentence that calls it. With the paragraph in which the words begin.
 */
function wordsAround(
  content: readonly DebateContentItem[],
  cite: ScriptureCite,
): { words: Printed; item: DebateContentItem } {
  const item = content[cite.para] ?? {};
  const { text = asPrinted(''), speaker, quoted } = item;
  const words = text && withVerseRead(text, sentencesAround(text, cite.start, cite.end, ROOM));
  if (words.length > SHORT) return { words, item };
  if (text.length > SHORT)
    return { words: sentencesAround(text, cite.start, cite.end, LONG), item };
  let before = cite.para - 1;
  while (content[before]?.speaker === speaker && (content[before]?.text ?? '').length <= SHORT) {
    before--;
  }
  const above = content[before] ?? {};
  const earlier = above.text;
  if (!earlier || above.speaker !== speaker || !above.quoted !== !quoted) return { words, item };
  const [sign] = noteSigns(text);
  if (sign?.index === 0) {
    const call = noteSigns(earlier).find(([it]) => it === sign[0]);
    // The call may be misprinted, and a bare reference says nothing.
    if (!call) return { words: asPrinted(''), item };
    return { words: sentencesAround(earlier, call.index, call.index, ROOM), item: above };
  }
  const between = content.slice(before + 1, cite.para).map(({ text = '' }) => text);
  const last = sentencesAround(earlier, earlier.length, earlier.length, ROOM);
  return { words: asPrinted([last, ...between, words].join(' ')), item: above };
}

/** "We come to that passage." says nothing without the next sentence, in which he reads it. */
function withVerseRead(text: Printed, words: Printed): Printed {
  const start = text.indexOf(words);
  const end = start + words.length + 1;
  const next = end < text.length ? sentencesAround(text, end) : asPrinted('');
  const isRead = !/["“]/.test(words) && READS_VERSE.test(next);
  return isRead ? asPrinted(text.slice(start, end + next.length)) : words;
}

/** With which a footnote begins, and where it is called. */
const noteSigns = (text: string) => [...text.matchAll(/\*+|\([ivx]+\)/g)];

/** Only the sides that use the verse are listed. */
function citationOf({ debate, tabs }: AnalysedDebate, uses: readonly Use[]): DebateVerseCitation {
  const best = (name: string) => {
    const own = uses.filter((use) => use.side.name === name);
    const isTelling = ({ printed, wordsBy }: Use) =>
      printed.length > SHORT && printed.length < LONG && !wordsBy;
    const telling = own.filter(isTelling);
    const isOf = (kind: Use['kind']) => (use: Use) => use.kind === kind;
    return telling.find(isOf('point')) ?? telling.find(isOf('text')) ?? telling[0] ?? own[0];
  };
  const sides = participantNames(debate)
    .map(best)
    .filter((use) => use !== undefined);
  return {
    debateId: debate.id,
    debateTitle: debate.title,
    debateDate: debate.date,
    sides: sides.map(({ side, speaker, tab, printed, wordsBy, refScheme, searchSnippet }) => ({
      name: speaker,
      position: side.position ?? '',
      session: tabs[tab]?.title ?? tabs[tab]?.date ?? '',
      sessionIndex: tab,
      printed,
      wordsBy,
      refScheme,
      searchSnippet,
    })),
  };
}
