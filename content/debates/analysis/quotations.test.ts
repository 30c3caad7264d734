/*
 * Checks the built debate files against the text of the debates themselves. For each debate in the
 * catalogue the first test gathers the quoted words of citations, entries across debates, tags,
 * outline and replies into one list. It then asks two things of each: that the words stand in what
 * the named man says, and that they begin and end with a sentence. Both lookups are made anew for
 * each debate from the same normalised tabs, and words and text alike go through cleanDebateText,
 * or they could not be compared. The second test looks at one known citation.
 */
import { existsSync, readdirSync } from 'node:fs';
import {
  DEBATE_CATALOG_FILE,
  DEBATE_TAGS_FILE,
  DEBATE_VERSES_FOLDER,
  DEBATES_FOLDER,
  type Debate,
  type DebateContentItem,
  type DebateTab,
  type DebateTagIndex,
  type DebateText,
  type DebateVerseIndex,
  debateFile,
  type EvolutionEntry,
  type OutlineAudit,
  type RebuttalsFile,
  type ScriptureUsageShard,
} from '@contract/debates';
import { debateOutline } from '@core/debates/outline';
import { normalizeDebateContent } from '@core/debates/readingText';
import { isNamed } from '@core/debates/speakers';
import { cleanDebateText } from '@core/debates/text';
import { asPrinted } from '@core/printed';
import { sentenceStarts } from '@core/text/sentences';
import { expect, test } from 'vitest';
import { FOLDER, readBuilt } from '../../checks/built';
import { hasContent } from '../../checks/hasContent';

/** Words in quotation marks, and the man under whose name they stand as his own. */
interface Quoted {
  words: string;
  /**
   * Left out when the words are signed as another's; then they are looked for in all that is
   * printed, not under one name.
   */
  by?: string;
  where: string;
}

function readIfThere<File>(path: string): File | null {
  // Null stands for a file that was not built, so that a debate without usage, audit or replies is
  // still checked for the rest.
  return existsSync(FOLDER + path) ? readBuilt<File>(path) : null;
}

/** All files of a folder, each a record of lists. */
function listsIn<Entry>(folder: string): [key: string, entry: Entry][] {
  // A key comes back once for each entry of its list, so keys repeat. The folder must end in a
  // slash, since the file name is put straight behind it.
  return readdirSync(FOLDER + folder).flatMap((file) =>
    Object.entries(readBuilt<Record<string, Entry[]>>(folder + file)).flatMap(([key, entries]) =>
      entries.map((entry): [string, Entry] => [key, entry]),
    ),
  );
}

test.runIf(hasContent(DEBATE_TAGS_FILE, DEBATE_VERSES_FOLDER))(
  'what stands in quotation marks are whole sentences of the man under whose name they stand',
  () => {
    const index = readBuilt<DebateTagIndex>(DEBATE_TAGS_FILE);
    const citations = listsIn<DebateVerseIndex[string][number]>(DEBATE_VERSES_FOLDER);
    const entries = ['verse/', 'topic/'].flatMap((folder) =>
      listsIn<EvolutionEntry>(`${DEBATES_FOLDER}evolution/${folder}`),
    );
    for (const debate of readBuilt<Debate[]>(DEBATE_CATALOG_FILE)) {
      const { id } = debate;
      const tabs = normalizeDebateContent(readBuilt<DebateText>(debateFile('text', id)));
      const quoted: Quoted[] = [
        ...citations
          .filter(([, { debateId }]) => debateId === id)
          .flatMap(([where, { sides }]) =>
            sides.map(({ name, printed = '', wordsBy }) => ({
              words: printed,
              by: wordsBy ? undefined : name,
              where,
            })),
          ),
        ...entries
          .filter(([, { d }]) => d === id)
          .flatMap(([key, entry]) => {
            // Summaries are left out, as only the other kinds of entry are held to the printed
            // words.
            if (entry.k === 'summary') return [];
            const by = entry.by ? undefined : entry.sp;
            return [{ words: entry.t, by, where: `across debates, ${key}` }];
          }),
        ...Object.values(index.tags)
          .filter(({ debateId }) => debateId === id)
          .map(({ verbatimText = '', wordsBy, speaker, ...tag }) => ({
            // In further paragraphs he may read from others, in quotation marks of their own.
            words: tag.endParagraphIndex ? (verbatimText.split('\n')[0] ?? '') : verbatimText,
            by: wordsBy ? undefined : speaker,
            where: `tag ${tag.id}`,
          })),
        ...Object.values(index.tags)
          .filter(({ debateId, outcomeEvidence }) => debateId === id && outcomeEvidence?.wordsBy)
          .map(({ outcomeEvidence: { verbatimText = '', wordsBy = '' } = {}, ...tag }) => ({
            words: verbatimText,
            by: /^(told of|quoted by|the reporter)/.test(wordsBy) ? undefined : wordsBy,
            where: `the outcome of tag ${tag.id}`,
          })),
        ...outlineQuotations(debate, tabs, index),
        ...replyQuotations(debate, tabs),
      ];
      const textOf = createSpokenText(tabs, debate.author);
      const wrong = quoted.filter(({ words, by }) => !textOf(by).includes(cleanDebateText(words)));
      // A soft expectation lets the loop go on, so one run reports the wrong quotations of all
      // debates, each under its id.
      expect.soft(wrong, id).toEqual([]);
      // Whose words they are plays no part in this second check, which runs over the whole print.
      const isWhole = createSentenceCheck(tabs);
      expect
        .soft(
          quoted.filter(({ words }) => !isWhole(cleanDebateText(words))),
          id,
        )
        .toEqual([]);
    }
  },
);

/**
 * The outline is made here from the tabs, the tags and the built usage and audit, not read from a
 * file. Only points of the kind "excerpt" and the opening are taken as quotations.
 */
function outlineQuotations(debate: Debate, tabs: DebateTab[], index: DebateTagIndex): Quoted[] {
  const usage = readIfThere<ScriptureUsageShard>(debateFile('scripture-usage', debate.id));
  const audit = readIfThere<OutlineAudit>(debateFile('outline-audit', debate.id));
  const { speeches } = debateOutline(debate, tabs, index, usage, audit);
  return speeches.flatMap(({ id, speaker, points, opening }) => {
    const quote = (words: string, wordsBy?: string) => ({
      words,
      by: wordsBy ? undefined : speaker,
      where: `outline, ${id}`,
    });
    return [
      ...points
        .filter(({ kind }) => kind === 'excerpt')
        .map(({ excerpt, wordsBy }) => quote(excerpt, wordsBy)),
      ...(opening ? [quote(opening.text, opening.wordsBy)] : []),
    ];
  });
}

function replyQuotations(debate: Debate, tabs: DebateTab[]): Quoted[] {
  // Without a file of replies the list is empty, and the debate adds nothing here.
  const { links = [] } = readIfThere<RebuttalsFile>(debateFile('rebuttals', debate.id)) ?? {};
  // The card says itself who is only quoted.
  const speakerAt = (tab: number, para: number) => {
    const { speaker, quoted } = tabs[tab]?.content[para] ?? {};
    return quoted ? undefined : speaker;
  };
  return links.flatMap(({ aTab, aPara, aQuote, rTab, rPara, rQuote }) => [
    { words: aQuote, by: speakerAt(aTab, aPara), where: `reply at ${aTab}:${aPara}` },
    { words: rQuote, by: speakerAt(rTab, rPara), where: `reply at ${rTab}:${rPara}` },
  ]);
}

/** All that one man says or, without a name, all that is printed. What nobody speaks is the author's. */
function createSpokenText(tabs: DebateTab[], author = ''): (by?: string) => string {
  // An interjection counts for the man who makes it, not for the speaker of the paragraph. A
  // quoted paragraph gets an empty speaker, so that no name finds it and only a search without a
  // name reaches it.
  const paragraphs = printedItems(tabs).map(({ text, speaker = author, interjection, quoted }) => ({
    speaker: quoted ? '' : (interjection?.speaker ?? speaker),
    text: cleanDebateText(text),
  }));
  const texts = new Map<string | undefined, string>();
  return (by) => {
    const known = texts.get(by);
    // Compared with undefined because a man without any paragraph has an empty text, and that is a
    // result worth keeping too.
    if (known !== undefined) return known;
    const own = paragraphs.filter(({ speaker }) => !by || (speaker && isNamed(speaker, by)));
    // Joined by one space, so that words which run on from one of his paragraphs into the next can
    // be found.
    const text = own.map((paragraph) => paragraph.text).join(' ');
    texts.set(by, text);
    return text;
  };
}

/** The paragraphs, and after them their footnotes. */
function printedItems(tabs: DebateTab[]): DebateContentItem[] {
  const items = tabs.flatMap(({ content }) => content);
  // A note takes over the speaker and the other fields of its paragraph, so its words are found
  // under the same name.
  const notes = items.flatMap(({ annotations = [], ...item }) =>
    annotations.map(({ note }) => ({ ...item, text: asPrinted(note) })),
  );
  // With the notes at the end, paragraphs that follow each other stay neighbours in the joined
  // text.
  return [...items, ...notes];
}

/** Whether words begin where a sentence begins, and end where one ends. */
function createSentenceCheck(tabs: DebateTab[]): (words: string) => boolean {
  const starts = new Set<number>();
  let all = '';
  for (const { text } of printedItems(tabs)) {
    const words = cleanDebateText(text);
    for (const at of sentenceStarts(words)) starts.add(all.length + at);
    all += `${words} `;
    // The space is already counted, so this is where the next paragraph begins. A paragraph thus
    // ends a sentence even when it closes without a full stop, as a heading does.
    starts.add(all.length);
  }
  return (words) => {
    let at = all.indexOf(words);
    // The one that is added is the space behind the words. In "One. Two. " the words "Two." stand
    // at 5 and are 4 long, so both 5 and 10 must be starts. The same words may stand earlier in
    // the middle of a sentence, so the search goes on until a place fits or none is left.
    while (at >= 0 && !(starts.has(at) && starts.has(at + words.length + 1))) {
      at = all.indexOf(words, at + 1);
    }
    return at >= 0;
  };
}

test.runIf(hasContent(DEBATE_VERSES_FOLDER))(
  'who only announces a verse is cited with the sentence in which he reads it',
  () => {
    const citations = listsIn<DebateVerseIndex[string][number]>(DEBATE_VERSES_FOLDER);
    const sides = citations.filter(([verse]) => verse === 'Leviticus 18:18');
    // The first side of that name among all citations of the verse; if there is none, both
    // expectations below fail.
    const pratt = sides.flatMap(([, it]) => it.sides).find(({ name }) => name === 'Orson Pratt');
    expect(pratt?.printed).toContain('we come to that passage');
    expect(pratt?.printed).toContain('"Neither shalt thou take a wife to her sister');
  },
);
