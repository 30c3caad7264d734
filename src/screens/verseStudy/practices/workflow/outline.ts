/*
 * Writes a verse's study data as a plain text outline for a sermon, a class or an argument. A
 * common frame puts the title, reference and verse text on top and the source at the foot, and the
 * body between them comes from a table with one function per kind. Each body returns a list of
 * lines, and small helpers return empty lists when they have nothing to add, so that they can be
 * spread in place. Fixed sentences or notes in brackets fill some of the gaps left by missing
 * data.
 */
import type { Advocate, PrimaryWord } from '@contract/verseStudy';
import { quotation } from '@core/printed';
import { plural } from '@core/text/plural';
import type { StudiedVerse } from './loadVerse';

const OUTLINE_TITLES = {
  sermon: 'Sermon Outline',
  class: 'Bible Class Outline',
  argument: 'Argument Outline',
};
/**
 * Taken from the titles, so a new title adds a kind, and the table of bodies then fails to compile
 * until it has one as well.
 */
export type OutlineKind = keyof typeof OUTLINE_TITLES;

const TRADITION = 'Restoration';
/**
 * Limits the sermon alone. The class and argument outlines list the claims in full.
 */
const CLAIMS_OF_SERMON = 5;
/**
 * Shared by the sermon and the argument, which mix supporting and opposing claims in one list and
 * so must mark the latter.
 */
const COUNTER_EVIDENCE = 'this verse speaks against it';

/** A plain text to be completed elsewhere. */
export function buildOutline(kind: OutlineKind, verse: StudiedVerse): string {
  const { verseRef, topic, claims } = verse;
  // The curated text wins over the one that came with the verse, and an empty one counts as
  // missing.
  const verseText = topic?.verseText || verse.verseText;
  // A topic names the outline. Without one, 2 claims give "2 claims", and with no claims either
  // the reference itself is used.
  const label = topic?.topic || (claims.length > 0 ? plural(claims.length, 'claim') : verseRef);
  // Looks at the advocates' words and not at the finished text, since the outline uses the same
  // sign for its own bullets.
  const hasGaps = topic?.lineage?.primaryAdvocates?.some(({ words }) => words.includes('•'));
  // Put in capitals before it is measured, because capitals can change the length of a text and
  // the underline is to match what is printed.
  const title = `${OUTLINE_TITLES[kind]}: ${label}`.toUpperCase();
  return [
    title,
    '='.repeat(title.length),
    '',
    `Text: ${verseRef}`,
    verseText ? quotation(verseText) : '(verse text unavailable)',
    '',
    ...BODIES[kind](verse),
    '',
    '---',
    ...(hasGaps ? ['In the quotations, • is an unread letter.'] : []),
    `Generated from Quillmeridian Darezov & Uvure · ${verseRef}`,
  ].join('\n');
}

const BODIES: Record<OutlineKind, (verse: StudiedVerse) => string[]> = {
  // The exposition takes the claims when the list of words is missing, but stays blank when that
  // list is there and empty. The witnesses are tested by length instead, so an empty list does get
  // its placeholder.
  sermon: ({ topic, debate, claims }) => [
    'I. INTRODUCTION',
    `   ${topic?.summary?.fullSummary || 'This passage anchors a key teaching of Scripture.'}`,
    '',
    'II. THE CENTRAL QUESTION',
    `   ${centralQuestion(debate?.views.length)}`,
    '',
    'III. EXPOSITION',
    ...(topic?.wordStudy?.primaryWords?.flatMap((word) => [
      `   Greek: ${named(word)}`,
      ...definitionOf(word, (_, text) => `     ${text}`),
    ]) ?? claimsOfSermon(claims)),
    '',
    'IV. THE WITNESSES',
    ...(topic?.lineage?.primaryAdvocates?.length
      ? witnesses({ topic, debate }, '   ', (advocate) => [
          `   ${quotation(advocate.words, dated(advocate))}`,
        ])
      : ['   (Add historical witnesses as appropriate.)']),
    '',
    'V. APPLICATION',
    '   1. Examine our beliefs against the text.',
    '   2. Respond in obedient faith.',
    '   3. Speak truthfully and humbly with those who differ.',
    '',
    'VI. INVITATION',
    '   The door of faith is open today.',
  ],

  // Claims are split under two headings by whether the verse supports or opposes them, so a
  // teacher doesn't present a counter-example as proof. The witness heading is tested apart from
  // the witnesses, which add no lines when there are none.
  class: ({ verseRef, topic, debate, claims }) => {
    // Missing words leave out the "Word Study:" heading, while an empty list keeps it with nothing
    // below.
    const words = topic?.wordStudy?.primaryWords;
    return [
      'LESSON AIM',
      `  Students will articulate the meaning of ${verseRef},`,
      '  examine the textual evidence, and reason biblically.',
      '',
      'OPENING',
      `  Read aloud: ${verseRef}`,
      '  Discuss: What is the central question this passage raises?',
      '',
      'DISCUSSION',
      ...(words ? ['  Word Study:', ...words.map((word) => `    ${named(word)}`)] : []),
      ...claimsOfClass('Claims supported by this verse:', claims, false),
      ...claimsOfClass('Claims that this verse speaks against:', claims, true),
      '',
      ...(topic?.lineage?.primaryAdvocates?.length ? ['  Historical Witnesses:'] : []),
      ...witnesses({ topic, debate }, '    ', (advocate) => [
        `    ${dated(advocate)}`,
        `      ${quotation(advocate.words)}`,
      ]),
      '',
      'CLOSING DISCUSSION',
      '  - What do we now understand?',
      '  - Where do thoughtful Christians still differ, and why?',
    ];
  },

  // Lists every claim and marks those that the verse opposes. Headings stay even when nothing
  // stands below them, as the author is to complete the text.
  argument: ({ topic, debate, claims }) => [
    'THESIS',
    '  (To be completed by author.)',
    '',
    'STRUCTURED ARGUMENT',
    ...(topic?.wordStudy?.primaryWords ?? []).flatMap((word) => [
      `  - Greek anchor: ${named(word)}`,
      ...definitionOf(word, (lexicon, text) => `    ${lexicon}: ${text}`),
    ]),
    ...(claims.length > 0 ? [`  - ${TRADITION} assertions citing this verse:`] : []),
    ...claims.flatMap(({ claim, evidenceNote, isCounter }) => [
      `    • ${claim}${isCounter ? ` (${COUNTER_EVIDENCE})` : ''}`,
      ...(evidenceNote ? [`        ${evidenceNote}`] : []),
    ]),
    '',
    'AUTHORITIES CITED',
    ...witnesses({ topic, debate }, '  ', (advocate) => [
      `  - ${dated(advocate)}${advocate.keyWork ? `, ${advocate.keyWork}` : ''}`,
      `    ${quotation(advocate.words)}`,
    ]),
    '',
    'CONCLUSION',
    '  (To be completed by author.)',
  ],
};

/** Not each verse that has an outline is disputed. */
function centralQuestion(views = 0): string {
  // A missing debate arrives as undefined and becomes 0 by the default, so it is treated like a
  // debate without views.
  if (views === 0) return '(State the question that this passage answers.)';
  // With 2 views the sentence begins "Both views deserve", with 3 "Each view deserves".
  const hearing = views > 2 ? 'Each view deserves' : 'Both views deserve';
  return `Christians have read this verse in differing ways. ${hearing} our hearing.`;
}

function named({ greek = '', transliteration = '' }: PrimaryWord): string {
  return `${greek} (${transliteration})`;
}

/** Those who are quoted, below the view that they hold. */
function witnesses(
  { topic, debate }: Pick<StudiedVerse, 'topic' | 'debate'>,
  indent: string,
  write: (advocate: Advocate) => string[],
): string[] {
  // Advocates keep the order of the list and are not sorted by view. The caller's write function
  // decides how one is laid out, while the indent applies to the view labels.
  return (topic?.lineage?.primaryAdvocates ?? []).flatMap((advocate, at, all) => {
    // A label is due when the position differs from that of the advocate before. For positions A,
    // A, B it is printed before the first and the third, but A, B, A would print A twice, so the
    // grouping rests on the order of the data. At index 0 there is no one before, so a first
    // advocate without a position gets no label.
    const isNext = advocate.position !== all[at - 1]?.position;
    // A position that matches no view gives no label either, yet the advocate is still printed.
    const view = isNext && debate?.views.find(({ id }) => id === advocate.position);
    return [...(view ? [`${indent}${view.label}:`] : []), ...write(advocate)];
  });
}

function dated({ author, year }: Advocate): string {
  return year ? `${author} (${year})` : author;
}

function definitionOf(
  { lexiconDefs }: PrimaryWord,
  write: (lexicon: string, text: string) => string,
): string[] {
  // Takes the first definition and ignores the others. The default object keeps this from failing
  // when the list is missing or empty.
  const { lexicon, def } = lexiconDefs?.[0] ?? {};
  // Returns a list and not a string, so a word without a definition adds no blank line.
  return def ? [write(lexicon ?? '', def)] : [];
}

function claimsOfSermon(claims: StudiedVerse['claims']): string[] {
  // Without this, the sentence that introduces the claims would stand with nothing below it.
  if (claims.length === 0) return [];
  return [
    `   This verse is referenced by the following claims in the ${TRADITION} corpus:`,
    ...claims.slice(0, CLAIMS_OF_SERMON).map(({ claim, rating, isCounter }) => {
      // Goes in front of the confidence inside the same brackets, so a countered claim reads
      // "(this verse speaks against it; confidence: …)". Underscores in the rating become spaces.
      const use = isCounter ? `${COUNTER_EVIDENCE}; ` : '';
      return `     • ${claim} (${use}confidence: ${rating.replaceAll('_', ' ')})`;
    }),
  ];
}

function claimsOfClass(
  title: string,
  claims: StudiedVerse['claims'],
  areCountered: boolean,
): string[] {
  // The flag is compared strictly, so a claim is listed under one of the two headings and never
  // under both.
  const own = claims.filter(({ isCounter }) => isCounter === areCountered);
  // Drops the heading together with its claims, so a class outline doesn't announce support that
  // isn't there.
  if (own.length === 0) return [];
  // A verse may be only a part of what a claim rests on, which its note says.
  const lines = own.flatMap(({ claim, evidenceNote }) => [
    `    • ${claim}`,
    `      ${evidenceNote}`,
  ]);
  // The empty line in front belongs to the section, so a section that is left out leaves no gap.
  return ['', `  ${title}`, ...lines];
}
