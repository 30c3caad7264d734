/*
 * Checks the analyses of a debate against one small fixture: speeches, speakers, outline,
 * proposition map, replies, dialectic model and links to tags. The debate, its tabs, the tag
 * index, the audit, the scripture citations and the reply links describe the same few paragraphs
 * and point at them by tab and paragraph number. Moving or rewording a paragraph therefore shifts
 * the expected values of many tests at once. The tests share these constants, so one that needs
 * other data builds a copy.
 */
import type {
  Debate,
  DebateContentItem,
  DebateTab,
  DebateTag,
  DebateTagIndex,
  RebuttalsFile,
  ScriptureUsageShard,
} from '@contract/debates';
import { asPrinted } from '@core/printed';
import { expect, test } from 'vitest';
import { dialecticMap } from './dialecticMap';
import { dialecticModel, propositionName } from './dialecticModel';
import { debateVerseCounts, verseBySpeaker } from './dialecticVerses';
import { debateOutline } from './outline';
import { practiceExchanges } from './practice';
import { propositionMap } from './propositionMap';
import { verifiedReplies } from './replies';
import { asAddedInPrint, resolveSpeaker } from './speakers';
import { debateSpeeches } from './speeches';
import { debateDeepLink, debateTagCounts, tagsForParagraph } from './tagPlaces';

/**
 * The names carry a role, a suffix or a title that differs from place to place, so "Ross affirms"
 * has to be matched with "Samuel Ross, Jr." by the surname.
 */
const DEBATE: Debate = {
  id: 'deb-test',
  title: 'A Test',
  participants: [{ name: 'John Walker (affirmative)' }, { name: 'Samuel Ross, Jr.' }],
  propositions: ['Infants are fit subjects of baptism (Ross affirms, Mr. Walker denies).'],
};

const says = (speaker: string, text: string, more: DebateContentItem = {}): DebateContentItem => ({
  speaker,
  text: asPrinted(text),
  ...more,
});

/**
 * Paragraphs are addressed by their position: in the second tab 0 to 3 lie in Walker's turn, 4 and
 * 5 are Ross's, 6 is the moderator's and 7 is Ross's again. The front matter yields no speech.
 */
const TABS: DebateTab[] = [
  { title: 'Title', kind: 'front', content: [says('Mr. Walker', 'To the reader.')] },
  {
    title: 'First day',
    content: [
      says('Mr. Walker', 'Repent, and be baptized, Acts 2:38: none but believers — says Peter.'),
      says('Mr. Walker', 'Hear!', { interjection: { speaker: 'The crowd', kind: 'audience' } }),
      says('Mr. Walker', 'No.', { interjection: { speaker: 'Ross' } }),
      says('Mr. Walker', 'I go on: infants are fit subjects of baptism, he says.'),
      says('Elder Ross', '-----'),
      says('Elder Ross', 'The promise is to you, and to your children; Acts 2:39 says’ it.'),
      says('Moderator Hill', 'Time, gentlemen.'),
      says('Elder Ross', 'I have done.'),
    ],
  },
  {
    content: [
      says('Mr. Walker', 'A word more.'),
      says('Mr. Walker', 'Again.', { speechStart: true }),
    ],
  },
];

/**
 * The place is session, paragraph, start and end of the span. What is passed in "more" comes last
 * and so overrides the default category.
 */
const tag = (id: string, place: [number, number, number, number], more: Partial<DebateTag>) => {
  const [sessionIndex, paragraphIndex, spanStart, spanEnd] = place;
  const at = { sessionIndex, paragraphIndex, spanStart, spanEnd };
  return { id, category: 'premise', debateId: DEBATE.id, ...at, ...more } as DebateTag;
};

function indexOf(...tags: DebateTag[]): DebateTagIndex {
  // Each id is listed twice under the debate, so a reader that does not drop duplicates gets its
  // counts doubled.
  return {
    meta: { totalTags: tags.length, totalDebates: 1, apocrypha: {} },
    tags: Object.fromEntries(tags.map((each) => [each.id, each])),
    byDebate: { [DEBATE.id]: [...tags, ...tags].map(({ id }) => id) },
    byVerseRef: {},
    byProposition: {},
    bySpeaker: {},
    byCategory: {},
  };
}

/**
 * The counter-move is stored first though it stands last in the text, so the order expected of the
 * model cannot come from the order of storage. Spans fit the fixture: 0 to 23 in paragraph 0 is
 * "Repent, and be baptized", and 25 to 34 is "Acts 2:38".
 */
const INDEX = indexOf(
  tag('counter', [1, 5, 0, 21], { category: 'counter-move', targetPropositionId: 'p_infants' }),
  tag('claim', [1, 0, 0, 23], {
    premiseText: 'Only believers are baptised.',
    propositionId: 'p_infants',
    verseRefs: ['Acts 2:38-39', 'Acts 2:38-39', 'Mark 16:16'],
    verifierRefs: { 'Mark 16:16': 'doubtful' },
  }),
  tag('wording', [1, 3, 9, 47], {
    category: 'proposition',
    propositionText: 'Infants may be baptised.',
    propositionId: 'p_infants',
  }),
  tag('rejected', [1, 0, 0, 5], { reviewStatus: 'rejected' }),
  tag('pending', [1, 0, 0, 5], {
    anchor: 'pending',
    verbatimText: asPrinted('Repent -- 3 of 9 --\n and'),
  }),
  tag('granted', [1, 0, 25, 34], { category: 'concession' }),
);

/**
 * Names the fields that passed the audit for each tag. The concession and the counter-move have
 * none, so the outline quotes their paragraphs instead of a summary.
 */
const AUDIT = { supported: { claim: ['premiseText'], wording: ['propositionText'] } };

/**
 * The first two rows are the same and both count, which gives Acts 2:38 its count of 2 in the
 * outline. The last two numbers of a row are the span of the reference in its paragraph.
 */
const SHARD: ScriptureUsageShard = {
  speakers: ['John Walker', 'Samuel Ross'],
  cites: [
    [43, 2, 38, 0, 1, 0, 0, 25, 34],
    [43, 2, 38, 0, 1, 0, 0, 25, 34],
    [43, 2, 39, 0, 1, 5, 1, 45, 54],
  ],
};

/**
 * Both quotes differ from the printed text only in punctuation: one lacks the colon-like dash
 * before "says", the other has a straight apostrophe for a curly one. The link must still fit.
 */
const LINK = {
  aSpeech: '1:0',
  aTab: 1,
  aPara: 0,
  aQuote: asPrinted('none but believers says Peter'),
  rSpeech: '1:4',
  rTab: 1,
  rPara: 5,
  rQuote: asPrinted("Acts 2:39 says' it"),
};
/**
 * Only the first two links are to be kept. The others have a quote one letter too short, words
 * that are not in the reply, a paragraph outside the answered speech, an interjection as the
 * reply, or a reply that is Walker's own.
 */
const REBUTTALS: RebuttalsFile = {
  v: 1,
  links: [
    LINK,
    { ...LINK, aQuote: asPrinted('none but bel') },
    { ...LINK, aQuote: asPrinted('none but be') },
    { ...LINK, rQuote: asPrinted('words that nobody said') },
    { ...LINK, aPara: 4 },
    { ...LINK, rSpeech: '1:2', rPara: 2, rQuote: asPrinted('No.') },
    { ...LINK, rSpeech: '2:0', rTab: 2, rPara: 0, rQuote: asPrinted('A word more.') },
  ],
  provenance: { proposer: '', verifier: '', run: '', date: '' },
};

test('speeches outlast calls from the audience, and end at a moderator', () => {
  const speeches = debateSpeeches(DEBATE, TABS);
  // Walker's speech runs from paragraph 0 to 3 but holds only 2 items: the crowd's call is left
  // out, and Ross's "No." becomes a speech of its own, marked as an interjection. The moderator
  // ends Ross's speech at 5, so 7 opens a new one, and "speechStart" does the same for Walker in
  // the last tab.
  expect(
    speeches.map(({ id, last, speaker, interjection, items }) => [
      id,
      last,
      speaker,
      interjection,
      items.length,
    ]),
  ).toEqual([
    ['1:0', 3, 'Mr. Walker', false, 2],
    ['1:2', 2, 'Ross', true, 1],
    ['1:4', 5, 'Elder Ross', false, 2],
    ['1:7', 7, 'Elder Ross', false, 1],
    ['2:0', 0, 'Mr. Walker', false, 1],
    ['2:1', 1, 'Mr. Walker', false, 1],
  ]);
  // A tab without title or date is named by its position, counted from 1.
  expect(speeches.at(-1)?.tabTitle).toBe('Part 3');
});

// A title, capitals or a remark in brackets do not hide a surname, but a shared first name is not
// enough, and a moderator is no debater even under a debater's surname. A match returns the name
// as it was written.
test.each([
  ['Mr. Walker', true],
  ['WALKER (rising)', true],
  ['John Brown', false],
  ['Ross', true],
  ['Moderator Ross', false],
  ['Editors’ note', false],
  ['(unattributed)', false],
  ['', false],
])('"%s" is a debater: %s', (speaker, expected) => {
  expect(resolveSpeaker({ speaker }, DEBATE)).toBe(expected ? speaker : null);
});

test('a short surname matches only as a whole', () => {
  const debate: Debate = { id: 'deb-x', title: '', participants: ['Thomas Lilly', 'Wu Li'] };
  // "Il" stands inside "Lilly", so a search for parts of names would wrongly accept it. A debate
  // that lists no participants accepts the name it is given.
  expect(resolveSpeaker({ speaker: 'Li' }, debate)).toBe('Li');
  expect(resolveSpeaker({ speaker: 'Il' }, debate)).toBeNull();
  expect(resolveSpeaker({ speaker: 'Anyone' }, { id: 'deb-y', title: '' })).toBe('Anyone');
});

test('the outline shows checked summaries, excerpts and opening words', () => {
  const { speeches, coverage } = debateOutline(DEBATE, TABS, INDEX, SHARD, AUDIT);
  const [walker, call, ross, end] = speeches;
  // An excerpt is the whole paragraph, although the concession's span covers only the reference in
  // it. The rejected and the pending tag give no point.
  expect(walker?.points.map(({ kind, label, text }) => [kind, label, text])).toEqual([
    ['summary', 'Premise', 'Only believers are baptised.'],
    [
      'excerpt',
      'Concession',
      'Repent, and be baptized, Acts 2:38: none but believers — says Peter.',
    ],
    ['summary', 'Proposition', 'Infants may be baptised.'],
  ]);
  expect(walker?.scriptures).toMatchObject([{ ref: 'Acts 2:38', count: 2, para: 0 }]);
  expect(ross?.points).toMatchObject([
    { kind: 'excerpt', text: 'The promise is to you, and to your children; Acts 2:39 says’ it.' },
  ]);
  expect([call?.opening, end?.opening]).toEqual([
    { para: 2, text: 'No.' },
    { para: 7, text: 'I have done.' },
  ]);
  // The 6 speeches are 2 with points and 4 with opening words only. Walker's 3 points and Ross's 1
  // make 4, and the 2 summaries are the verified ones.
  expect(coverage).toEqual({
    speeches: 6,
    withVerified: 1,
    withAnyPoint: 2,
    openingOnly: 4,
    points: 4,
    verifiedPoints: 2,
  });
  const plain = debateOutline(DEBATE, TABS, INDEX, null, null);
  expect(plain.coverage.verifiedPoints).toBe(0);
});

test('the proposition map finds the wording and counts passages by speaker', () => {
  const map = propositionMap(DEBATE, TABS, INDEX);
  // The names come from the participants, not from the brackets of the proposition, and "at" is
  // the paragraph where the wording was found in the speeches.
  expect(map.propositions).toEqual([
    {
      number: 1,
      text: 'Infants are fit subjects of baptism',
      affirmative: 'Samuel Ross, Jr.',
      negative: 'John Walker (affirmative)',
      source: 'catalog',
      at: { si: 1, idx: 3 },
    },
  ]);
  expect(map.cells).toEqual({ 1: { walker: { n: 3, first: 0 }, ross: { n: 1, first: 5 } } });
  expect(map.sittings).toEqual([{ si: 1, title: 'First day' }]);

  // Without propositions in the catalogue a tab's heading serves instead. This one names only who
  // affirms, so the other side stays empty; with neither source the map carries a note.
  const bare = { ...DEBATE, propositions: undefined };
  const headed = [{ title: 'Proposition I. Baptism saves (Ross affirms)', content: [] }];
  expect(propositionMap(bare, headed, INDEX).propositions).toMatchObject([
    { source: 'heading', affirmative: 'Samuel Ross, Jr.', negative: '', tab: 0 },
  ]);
  expect(propositionMap(bare, TABS, INDEX).note).toContain('no proposition');
});

test('only reply links that fit the text are kept', () => {
  const { speeches, coverage } = verifiedReplies(DEBATE, TABS, REBUTTALS);
  expect(speeches[0]?.links.map(({ aQuote, reply }) => [aQuote, reply.id])).toEqual([
    ['none but believers says Peter', '1:4'],
    ['none but bel', '1:4'],
  ]);
  // The interjection is not counted among the speeches, hence 5 and not 6. The 2 kept and 5
  // dropped links add up to the 7 stored.
  expect(coverage).toEqual({ speeches: 5, withLinks: 1, links: 2, stored: 7, dropped: 5 });
  expect(verifiedReplies(DEBATE, TABS, null).coverage.stored).toBe(0);
});

test('what a debater added in print is no reply, and stands apart from what he said', () => {
  // A deep copy, since the loop below changes speakers in place and the other tests read the same
  // tabs. The slice covers paragraphs 4 and 5, the whole of Ross's first speech.
  const added = structuredClone(TABS);
  for (const item of added[1]?.content.slice(4, 6) ?? []) {
    item.speaker = asAddedInPrint('Samuel Ross');
  }
  expect(verifiedReplies(DEBATE, added, REBUTTALS).coverage.links).toBe(0);
  expect(propositionMap(DEBATE, added, INDEX)).toMatchObject({
    cells: { 1: { walker: { n: 3 }, 'ross (added in print)': { n: 1 } } },
    speakers: [
      { name: 'John Walker' },
      { name: 'Samuel Ross, Jr.' },
      { name: 'Samuel Ross (added in print)' },
    ],
  });
  const { sides, items } = dialecticModel(DEBATE, added, INDEX, AUDIT, SHARD, REBUTTALS);
  expect(sides.map(({ key }) => key)).toEqual(['walker', 'ross', 'ross (added in print)']);
  // The counter-move lies in paragraph 5, so it passes to the speaker who was added in print.
  expect(items.at(-1)?.skey).toBe('ross (added in print)');
});

test('the dialectic model, its map, its verses and its practice', () => {
  const model = dialecticModel(DEBATE, TABS, INDEX, AUDIT, SHARD, REBUTTALS);
  // Items follow the text and not the index, and the concession is not among them. Only the claim
  // is answered, because the kept links quote paragraph 0.
  expect(model.items.map(({ key, role, answered }) => [key, role, answered])).toEqual([
    ['claim', 'claim', true],
    ['wording', 'claim', false],
    ['counter', 'counter', false],
  ]);
  expect(model.threads).toMatchObject([
    {
      id: 'p_infants',
      label: 'infants',
      verified: 'Infants may be baptised.',
      links: 1,
      noLink: 2,
      counters: 1,
    },
  ]);
  expect(model.sides.map(({ name }) => name)).toEqual(['John Walker', 'Samuel Ross, Jr.']);
  expect(Object.keys(model.unanswered)).toEqual(['walker', 'ross']);
  expect(model.items[0]?.topics).toEqual(['baptism']);
  expect(model.items[0]).toMatchObject({ scripture: 2, scriptureRefs: ['Acts 2:38'] });

  const map = dialecticMap(DEBATE, TABS, model);
  // Five nodes for six speeches, as the interjection has none. Walker's first speech holds the
  // claim and the wording, Ross's first the counter-move.
  expect(map.nodes.map(({ lane, points }) => [lane, points])).toEqual([
    [0, 2],
    [1, 1],
    [1, 0],
    [0, 0],
    [0, 0],
  ]);
  // Two links join the same pair of speeches, so they make one edge with a count of 2.
  expect(map.edges).toMatchObject([{ from: '1:0', to: '1:4', n: 2 }]);
  expect(map.tree[0]?.speeches.map(({ id, replies }) => [id, replies.length])).toEqual([
    ['1:0', 1],
    ['1:4', 0],
  ]);

  // Citations and the claim's own references are added up: Acts 2:38 has 2 rows and the claim, so
  // 3, and Acts 2:39 has 1 row and the claim, so 2. The range "Acts 2:38-39" counts for both
  // verses, though only once for its duplicate, and the doubtful Mark 16:16 is left out.
  expect(debateVerseCounts(model, SHARD)).toEqual([
    { key: 'Acts 2:38', n: 3 },
    { key: 'Acts 2:39', n: 2 },
  ]);
  const { speakers } = verseBySpeaker(model, SHARD, TABS, 'Acts 2:38');
  expect(
    speakers.map(({ points, cites }) => [points.length, cites.map(({ count }) => count)]),
  ).toEqual([
    [1, [2]],
    [0, []],
  ]);
  // Both links answer the same paragraph.
  expect(practiceExchanges(model).map(({ id }) => id)).toEqual(['claim>1:5']);
});

test('a proposition is named by the catalogue, in our shortest words', () => {
  const printed = { ...DEBATE, propositions: [{ id: 'p_infants', text: 'Whether Infants?' }] };
  const ours = ['Infants of believers may be baptised.', 'Infants may be baptised.'].map(
    (text) => ({
      ...DEBATE,
      claims: [{ id: 'p_infants', text }],
    }),
  );
  // The three cases fall back in turn: the bare id without its prefix, the printed text, then the
  // shorter of our own claims. The last wins even though the printed text is shorter still.
  const named = [[DEBATE], [printed], [printed, ...ours]].map((debates) =>
    propositionName('p_infants', debates),
  );
  expect(named).toEqual(['infants', 'Whether Infants?', 'Infants may be baptised.']);
});

test('a tag that runs on is marked to its end in the later paragraph', () => {
  const long = tag('long', [1, 0, 4, 9], {
    endSessionIndex: 1,
    endParagraphIndex: 3,
    endSpanEnd: 12,
  });
  const index = indexOf(long);
  const spans = [0, 2, 3].map((para) =>
    tagsForParagraph(index, DEBATE.id, 1, para).map(({ spanStart, spanEnd }) => [
      spanStart,
      spanEnd,
    ]),
  );
  // The first paragraph keeps the tag's own span and the last is marked from 0 to the end span.
  // Paragraph 2, in between, gets no mark.
  expect(spans).toEqual([[[4, 9]], [], [[0, 12]]]);
  // Six tags are indexed and the rejected one is not counted, so 4 anchored and 1 pending make 5.
  expect(debateTagCounts(INDEX, DEBATE.id)).toEqual({ total: 5, anchored: 4, pending: 1 });
});

test('a link to a tag carries its place, or says that it has none', () => {
  const { claim, pending } = INDEX.tags;
  if (!claim || !pending) throw new Error('The fixture lacks a tag');
  // The tag's own paragraph 0 prevails over the 9 that was passed in.
  expect(debateDeepLink(claim, { paragraphIndex: 9, fromDialectical: true })).toMatchObject({
    paragraphIndex: 0,
    fromDialectical: true,
  });
  // A pending tag has no place to carry, so the link gives its words instead, rid of the page mark
  // and the line break.
  expect(debateDeepLink(pending)).toEqual({
    debateId: DEBATE.id,
    tagId: 'pending',
    verbatimText: 'Repent and',
    anchorPending: true,
  });
});
