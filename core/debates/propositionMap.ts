/*
 * Builds the map of a debate: its propositions with the place of their wording, and a table of
 * marked passages by sitting and speaker. Propositions come from the catalogue, or from tab
 * headings if it has none, and those without a place are then looked up in the text. Passages are
 * counted separately from the tag index, and sittings, speakers and total are derived from that
 * one count. Speaker keys join the parts, so differently written names must reduce to the same
 * key.
 */
import type { Debate, DebateTab, DebateTagIndex } from '@contract/debates';
import { oneLine } from '../text/oneLine';
import { participantNames, plainTabTitle } from './catalogText';
import { perParagraph } from './perParagraph';
import { resolveSpeaker, shownName, speakerKey } from './speakers';
import { placedTags } from './tagPlaces';

export interface MappedProposition {
  number: number;
  text: string;
  affirmative: string;
  negative: string;
  /** What the other debater says to it, where he does not plainly deny it. */
  answer?: string;
  source: 'catalog' | 'heading';
  /** Only of a heading. */
  tab?: number;
  /** Where its wording stands. */
  at: { si: number; idx: number } | null;
}

/** What the debate is about, and how many marked passages each debater has in each sitting. */
export interface PropositionMap {
  propositions: MappedProposition[];
  sittings: { si: number; title: string }[];
  /** By tab and speaker key; `first` is the first paragraph with a passage. */
  cells: Record<number, Record<string, { n: number; first: number }>>;
  total: number;
  speakers: { key: string; name: string }[];
  note: string;
}

type Tabs = readonly DebateTab[];
/** `at` as far as the catalogue knows it. */
type Proposition = Omit<MappedProposition, 'at'> & Partial<Pick<MappedProposition, 'at'>>;

/**
 * "Baptism saves (A affirms, B denies)." gives the wording and both names. The bracket must close
 * the text, and the wording may run over line breaks.
 */
const AFFIRMS_AND_DENIES =
  /^(.*?)\s*\(\s*([^()]+?)\s+affirms?\s*,\s*([^()]+?)\s+den(?:y|ies)\s*\)\s*\.?$/is;
/**
 * Such a heading names only the affirming side, so the negative stays empty.
 */
const HEADING = /proposition.*\(([^()]+?) affirms?\)$/i;
const NONE = 'The catalog gives no proposition for this debate, and its headings do not state one.';

export function propositionMap(
  debate: Debate,
  tabs: Tabs | null | undefined,
  index: DebateTagIndex,
): PropositionMap {
  const given = tabs ?? [];
  const fromCatalog = catalogPropositions(debate);
  const propositions = fromCatalog.length ? fromCatalog : headingPropositions(debate, given);
  const { cells, speakers } = countPassages(debate, given, index);
  // A place that the proposition already carries is kept; the text is searched only without one.
  return {
    propositions: propositions.map((proposition) => ({
      ...proposition,
      at: proposition.at ?? findWording(proposition.text, given),
    })),
    sittings: Object.keys(cells).map((key) => {
      // Object keys are strings, and whole-number keys come in ascending order, so sittings follow
      // the tabs. A tab without a counted passage has no entry.
      const si = Number(key);
      return { si, title: plainTabTitle(given[si], si) };
    }),
    cells,
    total: Object.values(cells)
      .flatMap((speakerCells) => Object.values(speakerCells))
      .reduce((sum, { n }) => sum + n, 0),
    speakers: [...speakers].map(([key, name]) => ({ key, name })),
    note: propositions.length ? '' : NONE,
  };
}

function catalogPropositions(debate: Debate): Proposition[] {
  const { propositions } = debate;
  // The catalogue may hold one string, a list of strings and objects, or nothing.
  const members = typeof propositions === 'string' ? [propositions] : (propositions ?? []);
  return members.map((member, index) => {
    if (typeof member === 'string') return readProposition(debate, member, index + 1);
    return {
      number: member.number ?? index + 1,
      text: oneLine(member.text),
      affirmative: member.affirmative ?? '',
      negative: member.negative ?? '',
      answer: member.answer,
      source: 'catalog',
      at: member.at,
    };
  });
}

function readProposition(debate: Debate, text: string, number: number): Proposition {
  const [, wording, affirms, denies] = AFFIRMS_AND_DENIES.exec(text.trim()) ?? [];
  const source = 'catalog';
  // If the pattern fails or the wording before the bracket is empty, the whole text is kept and no
  // sides are named.
  if (!wording || !affirms || !denies) {
    return { number, text: oneLine(text), affirmative: '', negative: '', source };
  }
  const affirmative = participantNamed(affirms, debate);
  const negative = participantNamed(denies, debate);
  return { number, text: oneLine(wording), affirmative, negative, source };
}

function headingPropositions(debate: Debate, tabs: Tabs): Proposition[] {
  const found: Proposition[] = [];
  for (const [tab, { title, date }] of tabs.entries()) {
    const text = oneLine(title || date || '');
    const affirms = HEADING.exec(text)?.[1];
    if (!affirms) continue;
    const affirmative = participantNamed(affirms, debate);
    const number = found.length + 1;
    // The wording stands in the tab's title, not in a paragraph, so the place points to the tab's
    // first one.
    const at = { si: tab, idx: 0 };
    found.push({ number, text, affirmative, negative: '', source: 'heading', tab, at });
  }
  return found;
}

function participantNamed(name: string, debate: Debate): string {
  const key = speakerKey(name);
  // The catalogue's spelling is preferred; a name that matches no participant stays as written.
  return participantNames(debate).find((each) => speakerKey(each) === key) ?? name;
}

/**
 * Case, blanks and punctuation are dropped on both sides, so "Baptism, saves" and "BAPTISM SAVES"
 * compare as equal.
 */
const lettersOf = (text: string) => text.toLowerCase().replace(/[^a-z0-9]/g, '');
const paragraphLetters = perParagraph(lettersOf);

/** Editions differ in the later words, so the first ones decide. */
function findWording(wording: string, tabs: Tabs): MappedProposition['at'] {
  const letters = lettersOf(wording);
  // Fewer than 12 letters would match too easily by chance.
  if (letters.length < 12) return null;
  // The first 60 letters are tried in all tabs before the looser 32. For wordings of up to 32
  // letters both probes are the same, and the set drops one.
  for (const probe of new Set([letters.slice(0, 60), letters.slice(0, 32)])) {
    for (const [si, { content }] of tabs.entries()) {
      // The probe must lie within one paragraph, and the first hit in reading order wins.
      const idx = (content ?? []).findIndex((item) => paragraphLetters(item).includes(probe));
      if (idx >= 0) return { si, idx };
    }
  }
  return null;
}

function countPassages(debate: Debate, tabs: Tabs, index: DebateTagIndex) {
  const cells: PropositionMap['cells'] = {};
  const speakers = new Map<string, string>();
  const addSpeaker = (name: string): string => {
    const key = speakerKey(name);
    // The first spelling met for a key is the one shown.
    if (!speakers.has(key)) speakers.set(key, shownName(name));
    return key;
  };
  // Participants are entered before the count, so they lead the list even with no passages; other
  // speakers follow as they turn up.
  participantNames(debate).forEach(addSpeaker);
  for (const { sessionIndex: tab, paragraphIndex: para } of placedTags(index, debate.id)) {
    const speaker = resolveSpeaker(tabs[tab]?.content[para], debate);
    // Passages whose speaker can't be resolved are left out of the total as well.
    if (!speaker) continue;
    const key = addSpeaker(speaker);
    const { n, first } = cells[tab]?.[key] ?? { n: 0, first: para };
    // Passages at paragraphs 7 and then 3 give n 2 and first 3, so the order of the tags does not
    // matter.
    cells[tab] = { ...cells[tab], [key]: { n: n + 1, first: Math.min(first, para) } };
  }
  return { cells, speakers };
}
