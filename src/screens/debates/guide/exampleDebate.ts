/*
 * Builds one small debate in memory, with the records that go with it: tabs of text, tags,
 * scripture cites, an audit, rebuttals and summaries. Tags, links and summaries point into
 * `content` by tab and paragraph, both counted from 0, so an inserted or moved paragraph there
 * shifts what they point at. The tags read their text out of `content` while the module loads, so
 * `debate` and `content` must be declared before them. `files` then puts four of the records under
 * paths that end in the debate's id.
 */
import type { Debate, DebateTab, DebateTag, DebateTagIndex } from '@contract/debates';
import { asPrinted } from '@core/printed';

/**
 * The same strings serve as participants, as sides of the claims and as speakers, so names that
 * are compared match to the letter.
 */
const [GRAY, HALE] = ['Anna Gray', 'Ben Hale'];

/** A short debate for tests, with tags, citations and a reply in the places that its text has. */
export const debate: Debate = {
  id: 'deb-gray-hale',
  title: 'Gray & Hale: On Baptism, 1841',
  participants: [{ name: GRAY }, { name: HALE }],
  propositions: ['Baptism is for the remission of sins. (Gray affirms, Hale denies)'],
  claims: [
    {
      text: 'Cornelius was an exception.',
      affirmative: GRAY,
      negative: HALE,
      at: { si: 2, idx: 0 },
    },
    {
      text: 'Cornelius was saved.',
      affirmative: GRAY,
      answer: 'Ben Hale does not say.',
      at: { si: 0, idx: 0 },
    },
  ],
};

/**
 * Paragraph 0 of the second tab has a printed page and the others have none, so places with and
 * without a page both occur. The Moderator speaks but is not a participant.
 */
export const content: DebateTab[] = [
  {
    title: 'Preface',
    kind: 'front',
    content: [{ speaker: GRAY, text: asPrinted('To the reader.') }],
  },
  {
    title: 'Day 1, Monday',
    content: [
      { speaker: GRAY, text: asPrinted('Baptism is for the remission of sins.'), pageStart: 7 },
      { speaker: GRAY, text: asPrinted('Peter says so in Acts 2:38, and Paul in Romans 6:3-5.') },
      { speaker: 'Moderator', text: asPrinted('The time has expired.') },
      { speaker: HALE, text: asPrinted('Cornelius had the Spirit before he was baptized.') },
    ],
  },
  {
    title: 'Day 2',
    content: [{ speaker: GRAY, text: asPrinted('Cornelius was a special case.') }],
  },
];

/**
 * Makes a tag on the second tab that spans its whole paragraph. `fields` is spread last and so
 * overrides the defaults, such as the category 'premise'. A paragraph that does not exist gives
 * empty text and a span from 0 to 0 instead of an error.
 */
function tag(id: string, paragraphIndex: number, fields: Partial<DebateTag>): DebateTag {
  const verbatimText = content[1]?.content[paragraphIndex]?.text ?? '';
  const place = { sessionIndex: 1, paragraphIndex, spanStart: 0, spanEnd: verbatimText.length };
  return {
    id,
    category: 'premise',
    debateId: debate.id,
    verbatimText: asPrinted(verbatimText),
    ...place,
    ...fields,
  };
}

/**
 * The angle brackets in the first conclusion show whether a page escapes its text.
 */
const tags = [
  tag('claim', 0, {
    category: 'conclusion',
    conclusionText: 'Sins are remitted <in> baptism.',
    propositionId: 'p_remission_of_sins',
    verifierVerdictId: 'v1',
  }),
  tag('edited', 1, {
    premiseText: 'Two apostles agree.',
    propositionId: 'p_remission_of_sins',
    reviewStatus: 'edited',
    verifierVerdictId: 'v1',
    verifierFields: { premiseText: 'doubtful' },
  }),
  tag('objection', 3, {
    category: 'counter-move',
    counterMoveName: 'Counter-example',
    targetPropositionId: 'p_remission_of_sins',
  }),
  tag('rejected', 3, { reviewStatus: 'rejected', premiseText: 'Nothing.' }),
];

/**
 * `byDebate` and `tags` both come from the one list, so they agree as long as the ids are unique;
 * a repeated id would be listed twice but stored once.
 */
export const index = {
  meta: { totalTags: tags.length, totalDebates: 1, apocrypha: {} },
  tags: Object.fromEntries(tags.map((it) => [it.id, it])),
  byDebate: { [debate.id]: tags.map(({ id }) => id) },
  byVerseRef: {},
  byProposition: {},
  bySpeaker: {},
  byCategory: {},
} satisfies DebateTagIndex;

/**
 * In paragraph 1 of Day 1, characters 17 to 26 are "Acts 2:38" and 40 to 52 are "Romans 6:3-5",
 * which are the last two numbers of the first two rows. Rewording that paragraph means counting
 * them again.
 */
export const scripture = {
  cites: [
    [43, 2, 38, 0, 1, 1, 0, 17, 26],
    [44, 6, 3, 5, 1, 1, 0, 40, 52],
    [43, 2, 38, 0, 1, 3, 1, 0, 9],
  ],
  speakers: [GRAY, HALE, 'A Silent Man'],
};

/**
 * Keyed by tag id, with the names of the tag's fields as values.
 */
export const audit = { supported: { claim: ['conclusionText'], edited: ['premiseText'] } };

const provenance = { generator: 'One', proposer: 'One', verifier: 'Two', run: '3', date: '1900' };

/**
 * Either end is given twice, as a key and as numbers: '1:3' is tab 1, paragraph 3. Each quote is
 * found word for word in its paragraph.
 */
export const rebuttals = {
  v: 1,
  provenance,
  links: [
    {
      aSpeech: '1:3',
      aTab: 1,
      aPara: 3,
      aQuote: 'Cornelius had the Spirit',
      rSpeech: '2:0',
      rTab: 2,
      rPara: 0,
      rQuote: 'a special case',
    },
  ],
};

/**
 * Holds awkward sentences beside a good one: the speech at '1:0' has a sentence that points to
 * paragraph 3, where Hale speaks, and the one at '1:3' has only a space for its text. The key in
 * `days` is the tab index.
 */
export const summaries = {
  v: 1,
  provenance,
  speeches: {
    '1:0': {
      s: [
        { t: 'Gray rests on Peter and Paul.', p: [0, 1] },
        { t: 'This names a paragraph of another speech.', p: [3] },
      ],
    },
    '1:3': { s: [{ t: ' ', p: [3] }] },
  },
  days: { 1: [{ t: 'They begin.', p: [0, 3] }] },
};

/** By path, as the content store has them. */
export const files: Record<string, unknown> = {
  [`/data/debates/scripture-usage/${debate.id}.json`]: scripture,
  [`/data/debates/outline-audit/${debate.id}.json`]: audit,
  [`/data/debates/summaries/${debate.id}.json`]: summaries,
  [`/data/debates/rebuttals/${debate.id}.json`]: rebuttals,
};
