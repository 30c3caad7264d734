/*
 * Checks the debate data as the build has written it, not the functions that made it. The tests
 * read the built JSON, work out tabs, speeches and parties again from the debate texts, and
 * compare what the files claim with that. Paragraph numbers in tags and summaries count within the
 * normalized tabs, so a text goes through normalizeDebateContent before a place in it is looked
 * up. Speakers are compared by the debater whom participantOf finds for them, so that an ally
 * counts for his side. The tests share no state but these files, and are skipped where the needed
 * ones were not built.
 */
import { existsSync } from 'node:fs';
import {
  CURATED_VERSES_FILE,
  DEBATE_CATALOG_FILE,
  DEBATE_GRAPH_FILE,
  DEBATE_TAGS_FILE,
  type Debate,
  type DebateGraph,
  type DebateProposition,
  type DebateSummaries,
  type DebateTagIndex,
  type DebateText,
  type DebateVerseIndex,
  debateFile,
  debateVerseFile,
  TAG_CATEGORIES,
} from '@contract/debates';
import { findBook } from '@core/bible/books';
import { createVerseExists } from '@core/bible/verseCounts';
import { NOT_STATED, participantNames } from '@core/debates/catalogText';
import { tagProposition } from '@core/debates/dialecticModel';
import { normalizeDebateContent } from '@core/debates/readingText';
import { expandVerses, formatVerseKey, parseDebateRef } from '@core/debates/references';
import { isAddedInPrint } from '@core/debates/speakers';
import { debateSpeeches, speechesByParagraph } from '@core/debates/speeches';
import { expect, test } from 'vitest';
import { FOLDER, readBuilt } from '../../checks/built';
import { hasContent } from '../../checks/hasContent';
import { marksOf } from '../marks/allMarks';
import { wordsAt } from '../marks/places';
import { participantOf } from './analysedDebate';

/**
 * The condition is settled while the tests are being collected. A folder without built debates
 * therefore gives skipped tests and not failed ones.
 */
const withTags = test.runIf(hasContent(DEBATE_TAGS_FILE, debateVerseFile('Acts')));
/**
 * A function and not a constant, so that nothing is read while the file loads. Where the tests are
 * skipped, the missing index is never opened.
 */
const index = () => readBuilt<DebateTagIndex>(DEBATE_TAGS_FILE);

withTags('each tag marks exactly its words, and cites verses that exist', () => {
  const { tags, byDebate } = index();
  const verseExists = createVerseExists(() => readBuilt('/data/verseCounts.json'));
  for (const [debateId, ids] of Object.entries(byDebate)) {
    const tabs = normalizeDebateContent(readBuilt<DebateText>(debateFile('text', debateId)));
    for (const tag of ids.map((id) => tags[id])) {
      // A tag that is missing or lacks its place gets -1 below, which is no index in an array.
      // With 0 it would pass for a tag on the first paragraph.
      const { sessionIndex, paragraphIndex, spanStart, spanEnd } = tag ?? {};
      // The end paragraph is set for a tag that runs on into a later paragraph, so it is at least
      // 1 there. Both undefined and 0 mean that the tag ends where it began.
      const { endParagraphIndex, endSpanEnd = 0 } = tag ?? {};
      const place = {
        tab: sessionIndex ?? -1,
        para: paragraphIndex ?? -1,
        start: spanStart ?? -1,
        end: spanEnd ?? -1,
        last: endParagraphIndex ? { para: endParagraphIndex, end: endSpanEnd } : undefined,
      };
      expect(tag?.verbatimText, tag?.id).toContain(wordsAt(tabs, place).trim());
      // Any string contains the empty one, so the check above would let a tag through that has no
      // text and whose place gives no words. This one demands some text.
      expect(tag?.verbatimText?.trim(), tag?.id).toBeTruthy();
      // What its author has put in brackets was never said.
      const before = tabs[place.tab]?.content[place.para]?.text?.slice(0, spanStart) ?? '';
      // Matches when a bracket opens before the tag and has not closed where the tag begins. The
      // sign of an omission has to go first: in "[he adds […] that" its closing bracket would hide
      // the outer one that is still open, while "[he adds  that" matches.
      if (/\[[^\]]*$/.test(before.replaceAll('[…]', ''))) {
        expect(isAddedInPrint(tag?.speaker), tag?.id).toBe(true);
      }
      // The other debater asked it.
      if (tag?.role === 'answer') expect(tag.questionText, tag.id).toBeUndefined();
      for (const ref of (tag?.verseRefs ?? []).map(parseDebateRef)) {
        const { book = '', chapter = 0, verse, verseEnd } = ref ?? {};
        // Of a range the last verse is tested, since the earlier ones exist if it does: Acts
        // 2:38-39 asks for 39. A reference to a whole chapter asks for verse 1.
        expect(verseExists(book, chapter, verseEnd ?? verse ?? 1), `${tag?.id} ${book}`).toBe(true);
      }
    }
  }
});

/** "Contradicts himself" under a man's name would say it of him, and not of his opponent. */
const WHAT_HE_DOES =
  /^(?:Says (?:that|what)|Appeals to|Argues from|Asks to|Calls it|Cites|Demands|Denies|Disowns|Disputes|Draws|Faults|Gives|Limits|Names|Objects to|Puts|Refuses|Rejects|Turns) /;

withTags('the name of a counter-move says what its speaker does', () => {
  const names = Object.values(index().tags).flatMap((tag) => tag.counterMoveName ?? []);
  // Without any names the filter below would find nothing wrong and the test would prove nothing.
  expect(names.length).toBeGreaterThan(0);
  expect(names.filter((name) => !WHAT_HE_DOES.test(name))).toEqual([]);
});

withTags('nobody has a side on a question that nobody affirmed', () => {
  const debates = readBuilt<Debate[]>(DEBATE_CATALOG_FILE);
  // A debate counts when at least one of its propositions was both put and affirmed by somebody.
  // The marks are filed under the name of the source, which is the id without "deb-".
  const affirmed = debates.filter(({ id }) =>
    marksOf(id.replace('deb-', ''))?.propositions.some(
      ({ put, affirmative }) => put && affirmative,
    ),
  );
  const ids = new Set(affirmed.map(({ id }) => id));
  const { tags } = index();
  const sided = Object.values(tags).filter(({ side, debateId }) => side && !ids.has(debateId));
  // At least one debate must be left without an affirmed proposition. If all had one, no tag could
  // fail the check that follows.
  expect(ids.size).toBeLessThan(debates.length);
  expect(sided).toEqual([]);
});

withTags('the indexes agree with the tags, and no tag claims a review', () => {
  // What remains in "indexes" after the tags and the meta data must be nothing but maps from a key
  // to a list of tag ids, because the last loop flattens all of it.
  const { tags, meta, ...indexes } = index();
  expect(Object.keys(tags).length).toBe(meta.totalTags);
  // A category without tags still needs its key, and a key outside the known categories fails too.
  expect(Object.keys(indexes.byCategory).sort()).toEqual([...TAG_CATEGORIES].sort());
  for (const [id, tag] of Object.entries(tags)) {
    expect(tag.id).toBe(id);
    expect([tag.reviewed, tag.reviewStatus]).toEqual([undefined, undefined]);
    expect(indexes.byDebate[tag.debateId]).toContain(id);
    expect(indexes.bySpeaker[tag.speaker ?? '']).toContain(id);
    expect(indexes.byCategory[tag.category]).toContain(id);
    for (const ref of tag.verseRefs ?? []) expect(indexes.byVerseRef[ref]).toContain(id);
  }
  // The loop above goes from the tags to the indexes. This one goes back, and catches an id that
  // stayed in a list after its tag had gone.
  for (const id of Object.values(indexes).flatMap((lists) => Object.values(lists).flat())) {
    expect(tags[id], id).toBeDefined();
  }
});

withTags('each sentence of a summary rests on the speech that it stands under', () => {
  for (const debate of readBuilt<Debate[]>(DEBATE_CATALOG_FILE)) {
    const file = debateFile('summaries', debate.id);
    // Not every debate has been read whole.
    if (!existsSync(FOLDER + file)) continue;
    const tabs = normalizeDebateContent(readBuilt<DebateText>(debateFile('text', debate.id)));
    const speeches = new Map(debateSpeeches(debate, tabs).map((speech) => [speech.id, speech]));
    for (const [id, { s }] of Object.entries(readBuilt<DebateSummaries>(file).speeches)) {
      // For an id that no speech has, the range from 0 to -1 is empty. No paragraph lies inside
      // it, so a sentence that cites one fails and is not measured against the wrong speech.
      const { first = 0, last = -1 } = speeches.get(id) ?? {};
      const isInside = (para: number) => para >= first && para <= last;
      for (const { t, p } of s) expect(p.every(isInside), `${id}: ${t}`).toBe(true);
    }
  }
});

withTags(
  'what was put to a debate is printed there, and a claim of ours leads to a passage',
  () => {
    for (const debate of readBuilt<Debate[]>(DEBATE_CATALOG_FILE)) {
      const tabs = normalizeDebateContent(readBuilt<DebateText>(debateFile('text', debate.id)));
      const { proposition, propositions = [], claims = [] } = debate;
      // Holds in both directions: a debate with propositions may not carry the placeholder, and
      // one without them must.
      expect(proposition === NOT_STATED, debate.id).toBe(!propositions.length);
      for (const { text, at } of propositions as DebateProposition[]) {
        // Old printers set a W as two Vs, so "VVhether" becomes "Whether" before the comparison.
        // An absent place gives undefined, which fails below.
        const printed = tabs[at?.si ?? -1]?.content[at?.idx ?? -1]?.text?.replaceAll('VV', 'W');
        // The first letters may have another size there.
        expect(printed, debate.id).toContain(text.slice(2));
      }
      for (const { text, at } of claims) {
        expect(tabs[at?.si ?? -1]?.content[at?.idx ?? -1], text).toBeDefined();
      }
    }
  },
);

withTags('whoever is said to deny a claim says something against it', () => {
  const { tags } = index();
  for (const debate of readBuilt<Debate[]>(DEBATE_CATALOG_FILE)) {
    const tabs = normalizeDebateContent(readBuilt<DebateText>(debateFile('text', debate.id)));
    const { propositions = [] } = marksOf(debate.id.replace('deb-', '')) ?? {};
    for (const { id, put, negative, denied } of propositions) {
      // Left out are the propositions that were put to the debate, and those for which the marks
      // name nobody as denying them.
      if (put || !negative) continue;
      // A concession on the proposition is no evidence of denial, so it does not count. Tags of
      // another category on the same proposition do.
      const tagged = Object.values(tags).filter(
        (tag) =>
          tag.debateId === debate.id && tagProposition(tag) === id && tag.category !== 'concession',
      );
      // The marks may also point straight at the paragraph of the denial. Its speaker then counts
      // even if no tag stands there.
      const said = denied && tabs[denied.tab]?.content[denied.para]?.speaker;
      const speakers = [...tagged.map(({ speaker }) => speaker), said];
      // An ally's words count for the debater whom he helps, so the denier need not have spoken
      // himself.
      const parties = speakers.map((speaker) => participantOf(debate, speaker)?.name);
      expect(parties, `${debate.id} ${id}`).toContain(participantOf(debate, negative)?.name);
    }
  }
});

withTags('an objection is ignored only by somebody who speaks again', () => {
  const { tags } = index();
  const wrong = readBuilt<Debate[]>(DEBATE_CATALOG_FILE).flatMap((debate) => {
    const tabs = normalizeDebateContent(readBuilt<DebateText>(debateFile('text', debate.id)));
    const partyOf = (speaker?: string) => participantOf(debate, speaker)?.name;
    const said = tabs.flatMap(({ content }, tab) =>
      content.map(({ speaker }, para) => ({ party: partyOf(speaker), tab, para })),
    );
    return Object.values(tags).filter(({ debateId, outcome, speaker, ...place }) => {
      const { sessionIndex = 0, paragraphIndex = 0 } = place;
      // Printed order: first the tab, then the paragraph. For a tag at tab 1, paragraph 4,
      // paragraph 5 of that tab is later, and paragraph 9 of tab 0 is not.
      const isLater = ({ tab, para }: { tab: number; para: number }) =>
        tab > sessionIndex || (tab === sessionIndex && para > paragraphIndex);
      // Paragraphs of moderators and strangers have no party. They don't show that the opponent
      // had another chance to answer.
      const isAnother = (party?: string) => party && party !== partyOf(speaker);
      if (debateId !== debate.id || outcome !== 'ignored') return false;
      return !said.some((each) => isLater(each) && isAnother(each.party));
    });
  });
  expect(wrong.map(({ id, debateId }) => `${debateId} ${id}`)).toEqual([]);
});

withTags('a commentary is called on at a verse', () => {
  const { debatesByBook } = readBuilt<DebateGraph>(DEBATE_GRAPH_FILE);
  const debate = ['deb-littlejohn-statesman'];
  // The key is the name of the commentary, a space and the verse. The whole list is compared, so a
  // second debate under this key would fail as well.
  expect(debatesByBook['barnes_matthew_to_acts Matthew 28:1']).toEqual(debate);
  expect(debatesByBook['clarke_mark_to_revelation Colossians 2:16']).toEqual(debate);
});

withTags('an overview of an oral sitting rests on the words of both sides', () => {
  for (const debate of readBuilt<Debate[]>(DEBATE_CATALOG_FILE)) {
    const file = debateFile('summaries', debate.id);
    if (debate.contentKind === 'letters' || !existsSync(FOLDER + file)) continue;
    const tabs = normalizeDebateContent(readBuilt<DebateText>(debateFile('text', debate.id)));
    const speeches = speechesByParagraph(debateSpeeches(debate, tabs));
    const { days } = readBuilt<DebateSummaries>(file);
    // Prefaces and appendices have a kind, the sittings have none. There must be as many overviews
    // as sittings.
    expect(Object.keys(days).length, debate.id).toBe(tabs.filter(({ kind }) => !kind).length);
    for (const [tab, sentences] of Object.entries(days)) {
      // Counts cited paragraphs and not sentences. Two sentences that cite [4, 5] and [5], all
      // spoken by one side, give that side three, which is just enough to pass below.
      const sides = sentences.flatMap(({ p }) =>
        p.map((para) => participantOf(debate, speeches.get(`${tab}:${para}`)?.speaker)?.name),
      );
      for (const side of participantNames(debate)) {
        const rests = sides.filter((each) => each === side).length;
        expect(rests, `${debate.id}, tab ${tab}, ${side}`).toBeGreaterThan(2);
      }
    }
  }
});

withTags('several debates fight over the verses on baptism', () => {
  const { tags, byVerseRef } = index();
  for (const [book, verse] of [
    ['Acts', '2:38'],
    ['Matthew', '28:19'],
  ]) {
    const key = `${book} ${verse}`;
    const citations = readBuilt<DebateVerseIndex>(debateVerseFile(book ?? ''))[key] ?? [];
    // The set counts a debate once however often it cites the verse, so at least three different
    // debates are needed. The tags are held to the same number below.
    expect(new Set(citations.map(({ debateId }) => debateId)).size, key).toBeGreaterThan(2);
    const tagged = (byVerseRef[key] ?? []).map((id) => tags[id]?.debateId);
    expect(new Set(tagged).size, key).toBeGreaterThan(2);
  }
  const catalog = readBuilt<Debate[]>(DEBATE_CATALOG_FILE).map(({ id }) => id);
  // Every debate of the catalog has an entry in the index, and the index knows no debate besides.
  // Both lists are sorted because their order doesn't matter here.
  expect(Object.keys(index().byDebate).sort()).toEqual(catalog.sort());
});

// The title takes the first three values of a row. The fourth must occur in the printed words. The
// last tells whose words they are, and is undefined where the side must carry no such note.
withTags.each([
  ['Acts 23:31', 'littlejohn-statesman', 'Littlejohn', 'Antipatris', undefined],
  ['Romans 10:14', 'russel-chandler', 'Williams', 'incapable of believing', undefined],
  ['Romans 8:9', 'porter-haggar', 'Porter', 'Spirit of Christ', undefined],
  ['Ezekiel 1:9', 'pratt-newman', 'Newman', 'Dwight', 'quoted by J. P. Newman'],
  ['Zechariah 8:5', 'cragge-tombes', 'Tombes', 'Mr: T. said', 'told of John Tombes'],
  [
    'John 3:23',
    'russel-chandler',
    'Russel',
    'Aenon',
    /^The continuators .* quoted by William Russel$/,
  ],
])(
  'at %s, %s shows what %s says of the verse, and whose words they are',
  (key, id, name, part, by) => {
    const book = parseDebateRef(key)?.book ?? '';
    const citations = readBuilt<DebateVerseIndex>(debateVerseFile(book))[key] ?? [];
    const { sides = [] } = citations.find(({ debateId }) => debateId === `deb-${id}`) ?? {};
    // The rows give only the end of a name, so "Russel" finds "William Russel".
    const side = sides.find((each) => each.name.endsWith(name));
    expect(side?.printed).toContain(part);
    if (by) expect(side?.wordsBy).toMatch(by);
    else expect(side?.wordsBy).toBeUndefined();
  },
);

withTags('each curated citation has both sides of a debate, and words of its speakers', () => {
  const tags = Object.values(index().tags);
  const catalog = readBuilt<Debate[]>(DEBATE_CATALOG_FILE);
  const curated = Object.entries(readBuilt<DebateVerseIndex>(CURATED_VERSES_FILE));
  expect(curated.length).toBeGreaterThan(40);
  for (const [verse, citations] of curated) {
    for (const { debateId, topic, sides } of citations) {
      const debate = catalog.find(({ id }) => id === debateId);
      const propositions = [debate?.propositions as DebateProposition[], debate?.claims ?? []];
      const proposition = propositions.flat().find(({ text }) => text === topic);
      expect(proposition, `${verse}: ${topic}`).toBeDefined();
      const parties = sides.map(({ name }) => debate && participantOf(debate, name)?.name);
      // Compared by party, because two different names may belong to one side. A debater and his
      // own ally would give 1 and fail.
      expect(new Set(parties).size, `${verse}: ${topic}`).toBe(2);
      for (const { name, summary = '' } of sides) {
        const said = tags.filter(
          (tag) =>
            tag.debateId === debateId && tag.premiseText && summary.includes(tag.premiseText),
        );
        const own = said.filter(({ speaker }) => speaker === name);
        // Both sides may have a tag with the same premise. It counts as foreign only if none of
        // this speaker's own tags found in the summary has that very text.
        const others = said.filter((tag) => own.every((it) => it.premiseText !== tag.premiseText));
        expect(others, `${verse}: ${name}`).toEqual([]);
      }
    }
  }
});

const withStrongs = test.runIf(hasContent(DEBATE_TAGS_FILE, '/data/verse-strongs-index.json'));
withStrongs('a disputed word stands in each verse where it is shown', () => {
  const numbers = readBuilt<Record<string, string[]>>('/data/verse-strongs-index.json');
  const { tags, byCategory } = index();
  for (const id of byCategory['lexical-pivot'] ?? []) {
    const { strongs = '', verseRefs = [] } = tags[id] ?? {};
    // A reference that can't be parsed adds nothing, and a range is taken apart, so that the word
    // must stand in all its verses and not just in one.
    const verses = verseRefs
      .flatMap((ref) => parseDebateRef(ref) ?? [])
      .flatMap((at) => expandVerses(at));
    for (const at of verses) {
      // A Greek word of the Old Testament is the Septuagint's, which has no numbers.
      if (!at.verse || (strongs.startsWith('G') && findBook(at.book)?.testament === 'OT')) continue;
      const key = formatVerseKey(at);
      // The entry is a list, so the number must equal one of its members: "G90" would not be found
      // in a list that has only "G907".
      expect(numbers[key], `${id} in ${key}`).toContain(strongs);
    }
  }
});
