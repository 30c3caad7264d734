/**
 * Who speaks in the Greek and the Hebrew. Where English has "he" or "they", the Greek text is
 * tagged with whom that means, and a Hebrew verb agrees with whoever acts in the clause before.
 */
import type {
  MorphDomainTable,
  MorphFeats,
  MorphSyntaxTable,
  MorphWordTable,
} from '@contract/morphology';

export interface OriginalText {
  table: MorphWordTable;
  syntax: MorphSyntaxTable;
  meanings: MorphDomainTable;
}

/** λέγω, φημί, אמר, דבר and others that lead to speech */
const SAYS = new Set(
  `G310 G349 G611 G994 G1260 G1905 G2019 G2036 G2065 G2896 G2905 G2980 G3004 G3853 G3870 G4336 G4377
  G4441 G5346 G5455 H559 H560 H1288 H1696 H2199 H5046 H5087 H6030 H6032 H6419 H6680 H6817 H7121 H7592
  H7650`.split(/\s+/),
);
const WHO = 'H834';
const DAY = 'H3117';
const TO_BE = 'G1510';
/** The domains of places, plants, animals and things: "the sun beat down on Jonah, and he said" */
const THINGS = { 'greek-nt': /^00[1-8]/, 'hebrew-ot': /^00(?:1(?!001001|001002003)|2)/ };
const MOST_WORDS_BETWEEN = 22;
const LONGEST_CLAUSE = 30;

/**
 * Takes the word with which a speech begins, and the last one of the speech before it. Gives the
 * words that name whoever speaks.
 */
export type FindSpeakers = (start: number, before: number) => number[];

export function createOriginalSpeakers({ table, syntax, meanings }: OriginalText): FindSpeakers {
  const { A0: actors = {}, rf: referents = {}, sr: subjects = {} } = syntax.links;
  const isGreek = table.corpus === 'greek-nt';
  const featsOf = (word: number): MorphFeats =>
    [table.words[word]?.[2] ?? []]
      .flat()
      .map((feats) => table.feats[feats] ?? {})
      .find(({ pos = '' }) => /^(?:noun|verb|adj|pron)/.test(pos)) ?? {};
  const strongsOf = (word: number) => table.strongs[table.words[word]?.[1] ?? -1] ?? '';
  const isVerb = (word: number) => featsOf(word).pos === 'verb';
  const isName = (word: number) => /^(?:noun|adj)/.test(featsOf(word).pos ?? '');

  return (start, before) => {
    for (let word = start - 1; word > start - MOST_WORDS_BETWEEN; word--) {
      if (SAYS.has(strongsOf(word)) && isVerb(word))
        return (isGreek ? meantBy(word) : subjectOf(word, before)).filter((it) => !isThing(it));
      if (acts(word) && strongsOf(word) !== TO_BE) return [];
    }
    return [];
  };

  function meantBy(word: number, known = new Set<number>()): number[] {
    if (isName(word)) return [word];
    if (known.has(word)) return [];
    known.add(word);
    const meant = referents[word] ?? actors[word] ?? subjects[word] ?? [];
    // "One of them, a Pharisee named Gamaliel"
    if (meant.length === 0 && featsOf(word).type === 'indefinite') return [word];
    return meant.flatMap((it) => meantBy(it, known));
  }

  function subjectOf(verb: number, before: number): number[] {
    const feats = featsOf(verb);
    if (
      /^(?:first|second)$/.test(feats.person ?? '') ||
      /^(?:niphal|pual|hophal)$/.test(feats.stem ?? '')
    )
      return [];
    const own = wordsOfClause(verb).find(isSubject);
    if (own !== undefined) return [own];
    for (let word = verb - 1; word > before; word--) {
      if (isAlsoActing(word)) return [];
      if (!acts(word) || isSubordinate(word)) continue;
      const isSame = feats.person === undefined || doAgree(featsOf(word), feats);
      return isSame ? subjectOf(word, before) : [];
    }
    return [];
  }

  /** "As the prophets were sitting there, he said": it can't be told whether "he" is one of them. */
  function isAlsoActing(word: number): boolean {
    const role = syntax.roles[syntax.role[word] ?? 0] ?? '';
    const isParticiple = featsOf(word).conjugation === 'participle active';
    return isParticiple && /^[vp]$/.test(role) && wordsOfClause(word).some(isSubject);
  }

  /** "Whom the LORD had made", "on the day the LORD delivered him" */
  function isSubordinate(verb: number): boolean {
    const isOfDay = strongsOf(verb - 1) === DAY && featsOf(verb).conjugation === 'perfect';
    return isOfDay || wordsOfClause(verb).some((word) => strongsOf(word) === WHO);
  }

  function wordsOfClause(verb: number): number[] {
    const near = Array.from({ length: 2 * LONGEST_CLAUSE }, (_, at) => verb - LONGEST_CLAUSE + at);
    return near.filter((word) => syntax.clause[word] === syntax.clause[verb]);
  }

  function acts(word: number): boolean {
    const { pos, person, mood, conjugation } = featsOf(word);
    return pos === 'verb' && person !== undefined && ![mood, conjugation].includes('imperative');
  }

  function isSubject(word: number): boolean {
    return syntax.roles[syntax.role[word] ?? 0] === 's' && (isName(word) || isVerb(word));
  }

  function isThing(word: number): boolean {
    const entries = [meanings.ln[word] ?? []].flat().filter((entry) => entry >= 0);
    const domains = entries.flatMap((entry) => meanings.entries[entry]?.[1] ?? []);
    return domains.length > 0 && domains.every((domain) => THINGS[table.corpus].test(domain));
  }
}

const doAgree = (one: MorphFeats, other: MorphFeats) =>
  one.person === other.person &&
  one.number === other.number &&
  (one.gender === other.gender || [one.gender, other.gender].includes('common'));
