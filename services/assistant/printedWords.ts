/** Whether words stand in a printed text as somebody quotes them. */
import { wordFamily } from '@core/search/wordFamily';
import { commonWordMask } from '@core/text/commonWords';
import { FUZZY_STOP_WORDS } from '@core/text/fuzzy/tokens';
import { plainWords, wordsAndStops } from '@core/text/plainWords';
import { spelledAlike } from '../content/spelledAlike';

const OMISSION = /…|\.{3,}|\.(?:\s\.){2,}|\[[^\]]*\]/;
const NO = `(?:not|no|nor|neither|never|none|nothing|nobody|cannot|without)`;
/** A "not" that reaches up to what follows it: no stop and no "but" ends it. */
const REACHING_NO = new RegExp(`(?:^| )${NO} (?:(?!but )[^,])*$`);
/** "ye have not, because …" */
const CLOSING_NO = new RegExp(`^ ${NO} ,`);
/** Or "don’t", without its apostrophe. */
const IS_NO = new RegExp(
  `^(?:${NO}|(?:do|does|did|is|are|was|ca|wo|would|should|could|have|has)nt)$`,
);
/** "Paul says that"; any other beginning may turn the sense by itself. */
const LEADS_UP = /\b(?:that|says?|said|saith|reads)$/;
const SAYS_NO = new RegExp(
  String.raw`\b(?:${NO}|rather than|instead of|far from|den(?:y|ies|ied)|reject\w*|against|unless|except)\b|n[’']t\b`,
  'i',
);
/** "He shall [not] die" */
const NO_ADDED = new RegExp(String.raw`\[[^\]]*\b${NO}\b[^\]]*\]`, 'i');
/** A "not" further off belongs to something else. */
const WORDS_BEFORE = 4;
/** "[F]or God so loved" */
const CAPITAL_ADDED = /\[(\p{L})\](?=\p{L})/gu;
/** Single words from here and there make any sentence. */
const FEWEST_IN_PART = 3;

/**
 * With words left out at "…", but never a "not" that they would then lack. `beside` is the sentence
 * that quotes them: it may have the "not" itself.
 */
export function isQuotedFrom(text: string, quoted: string, beside = ''): boolean {
  const parts = withoutOmissions(quoted).map((part) => spelledAlike(plainWords(part)).trim());
  const short = parts.filter((part) => part.split(' ').length < FEWEST_IN_PART);
  if (NO_ADDED.test(quoted) || (parts.length > 1 && short.length > 1)) return false;
  const words = parts.map((part) => part.replaceAll(' ', '(?: ,)* '));
  const pattern = new RegExp(
    `(?<=((?: \\S+){1,${WORDS_BEFORE}})) ${words.join('( (?:.*? )?)')}(?= )`,
    'g',
  );
  const mayLackNo = SAYS_NO.test(beside);
  const isLost = (between: string) => REACHING_NO.test(between) || CLOSING_NO.test(between);
  return [...` ,${spelledAlike(wordsAndStops(text))}`.matchAll(pattern)].some(
    ([, before = '', ...omitted]) =>
      (mayLackNo || !REACHING_NO.test(`${before} `)) && !omitted.some(isLost),
  );
}

export function withoutOmissions(quoted: string): string[] {
  return quoted
    .replace(CAPITAL_ADDED, '$1')
    .split(OMISSION)
    .filter((part) => /[\p{L}\p{N}]/u.test(part));
}

/** Fewer words may be alike by chance. */
const FEWEST_ALIKE = 5;
const MOST_CHANGED = 0.2;
/** "Overcome good with evil" */
const FEWEST_EXCHANGED = 4;
/** A clause with fewer of them says in its own words what the text says. */
const FEWEST_OF_TEXT = 0.75;

/** A text as `isMisquoted` reads it, which takes a while for a whole chapter. */
export interface ReadText {
  forms: ReadonlySet<string>;
  senses: string[];
  known: ReadonlySet<string>;
}

export function readText(text: string): ReadText {
  const senses = sensesOf(wordsAndStops(text));
  return { forms: new Set(formsOf(text)), senses, known: new Set(senses) };
}

/**
 * Whether words repeat a text but for one that changes its sense: "God so loved the church", "Thou
 * shalt commit adultery", "He that believeth or is baptized". `isElsewhere` tells whether they are
 * another text's.
 */
export function isMisquoted(
  words: string,
  texts: readonly ReadText[],
  isElsewhere: (clause: string) => boolean,
): boolean {
  const said = sensesOf(plainWords(words));
  if (isExchanged(said, texts) || isCutAtOf(said, texts)) return true;
  const written = formsOf(words);
  const ofText = texts.map(({ forms }) => written.filter((word) => forms.has(word)).length);
  const isRepeated = Math.max(...ofText) >= written.length * FEWEST_OF_TEXT;
  if (written.length >= FEWEST_ALIKE && !isRepeated) return false;
  return [words, ...words.split(',')].some((clause) =>
    isChanged(sensesOf(plainWords(clause)), texts, () => isElsewhere(clause)),
  );
}

function isChanged(
  words: string[],
  texts: readonly ReadText[],
  isElsewhere: () => boolean,
): boolean {
  const isKnown = (word: string) => texts.some(({ known }) => known.has(word));
  // What leads up to the quotation is the clause's own.
  const start = words.findIndex(isKnown);
  const isOther = words.some((_, from) => {
    const lead = words.slice(0, from).join(' ');
    if (from !== start && !(LEADS_UP.test(lead) && !SAYS_NO.test(lead))) return false;
    const quoted = words.slice(from);
    const most = quoted.length * MOST_CHANGED;
    const alike = texts.flatMap(({ senses }) => findAlike(quoted, senses, most, isKnown));
    const fewest = Math.min(...alike.map(({ changed }) => changed));
    const nearest = alike.filter(({ changed }) => changed === fewest);
    // In other words, the same may need a "not" that the text lacks.
    const isRepeated = fewest === 0 && from === 0 && quoted.length >= FEWEST_ALIKE;
    const isTurned = ({ addedNo }: Alike) => addedNo < 0 || (addedNo > 0 && isRepeated);
    const isSummary = () =>
      alike.some(({ isSame }) => isSame) || texts.some(({ senses }) => isInOrder(quoted, senses));
    return (
      nearest.length > 0 &&
      (nearest.every(isTurned) ||
        (nearest.every((it) => it.isOther) && !isSummary() && !isElsewhere()))
    );
  });
  const isNew = (word: string) => isTold(word) && !isKnown(word);
  return (
    isOther || (texts.some(({ senses }) => isOneWordOff(words, senses, isNew)) && !isElsewhere())
  );
}

interface Alike {
  changed: number;
  /** How many "not" the words have more than the text. */
  addedNo: number;
  /** Nothing that tells is added. */
  isSame: boolean;
  /** Another word stands where the text has one that tells. */
  isOther: boolean;
}

/** The stretches of a text that the words repeat. `isKnown` tells whether any version has a word. */
function findAlike(
  words: string[],
  text: string[],
  most: number,
  isKnown: (word: string) => boolean,
): Alike[] {
  if (words.length < FEWEST_IN_PART) return [];
  const starts = words
    .slice(0, FEWEST_IN_PART)
    .flatMap((word, i) => text.flatMap((it, at) => (it === word && at >= i ? [at - i] : [])));
  return [...new Set(starts)].flatMap((at) => {
    const stretch = text.slice(at, at + words.length * 2 + FEWEST_ALIKE);
    // Nearly all stretches of a chapter are ruled out so, and fast.
    if (words.filter((word) => !ADDS.test(word) && !stretch.includes(word)).length > most)
      return [];
    const gaps = findGaps(words, stretch);
    const said = gaps.flatMap((gap) => gap.said);
    const changed = said.filter((word) => word !== 'but' && !ADDS.test(word)).length;
    if (changed > most) return [];
    const before = text.slice(Math.max(0, at - WORDS_BEFORE), at);
    const lost = gaps.filter(({ printed }, i) => {
      const near = i === 0 ? before.slice(before.findLastIndex(isTold) + 1) : [];
      const omitted = ` ${[...near, ...printed].join(' ')} `;
      const isLast = i === gaps.length - 1;
      const isDenied = gaps.slice(0, i + 1).some((gap) => gap.printed.includes('not'));
      if (i > 0 && !isLast && !isDenied && hasOtherSide(printed)) return true;
      return (
        (CLOSING_NO.test(omitted) || (!isLast && REACHING_NO.test(omitted))) &&
        // "Not to be ministered unto, but to minister" may be left out up to its "but".
        !gaps.slice(i, -1).some((later) => later.printed.includes('but'))
      );
    });
    // What only another version has says the same.
    const told = said.filter((word) => isTold(word) && (text.includes(word) || !isKnown(word)));
    const shared = words.length - said.length;
    const sharedTold = words.filter(isTold).length - said.filter(isTold).length;
    const isOther = gaps.some((gap) => {
      const replaced = gap.printed.filter((word) => word !== ',').slice(0, gap.said.length + 1);
      const isReplaced = (word: string) =>
        told.includes(word) && replaced.some((it) => TELLS.test(word) || isTold(it));
      // "God chose us in Christ" says whom "he" and "him" mean.
      return gap.said.some(isReplaced) && !replaced.some((word) => PRONOUNS.has(word));
    });
    return [
      {
        changed,
        addedNo: said.filter((word) => ADDS.test(word)).length - lost.length,
        isSame: told.length === 0,
        isOther: isOther && (shared >= FEWEST_ALIKE || sharedTold > 1),
      },
    ];
  });
}

/** "A soft answer [turneth away wrath: but grievous words] stir up anger" */
function hasOtherSide(omitted: string[]): boolean {
  const at = omitted.indexOf('but');
  return at > 0 && omitted.slice(0, at).some(isTold) && omitted.slice(at + 1).some(isTold);
}

/** "I must increase, but he must decrease": a text's own words, of which two have changed places. */
function isExchanged(words: string[], texts: readonly ReadText[]): boolean {
  const said = withoutStops(words);
  if (said.length < FEWEST_EXCHANGED) return false;
  const same = alphabetical(said);
  const stretches = texts
    .filter(({ known }) => said.every((word) => known.has(word)))
    .map(({ senses }) => withoutStops(senses))
    .flatMap((text) => text.map((_, from) => text.slice(from, from + said.length)))
    .filter((stretch) => alphabetical(stretch) === same);
  return stretches.length > 0 && stretches.every((stretch) => isTurnedRound(said, stretch));
}

/**
 * Whether two words stand on the other side of a third. Where only one does, a part has moved, and
 * the sense is the same: "faith is dead without works".
 */
function isTurnedRound(said: string[], printed: string[]): boolean {
  if (halvesOf(said) === halvesOf(printed)) return false;
  return said.some((middle) => {
    const [before, after] = sidesOf(said, middle);
    const [printedBefore, printedAfter] = sidesOf(printed, middle);
    return (
      !JOINS.test(middle) &&
      before.some((word) => printedAfter.includes(word)) &&
      after.some((word) => printedBefore.includes(word))
    );
  });
}

/** The words that stand only before, and only after, another. */
function sidesOf(words: string[], middle: string): [string[], string[]] {
  const at = words.indexOf(middle);
  const [before, after] = [words.slice(0, at), words.slice(at + 1)];
  return [
    before.filter((word) => !after.includes(word)),
    after.filter((word) => !before.includes(word)),
  ];
}

/** Around these words what is said may stand either way. */
const JOINS = /^(?:and|be|have|do|will|shall|may)$/;
const withoutStops = (words: string[]) => words.filter((word) => !/^(?:,|to)$/.test(word));
const alphabetical = (words: string[]) => words.toSorted().join(' ');
const halvesOf = (words: string[]) => alphabetical(words.join(' ').split(/ (?:and|be) /));

/** "[The love of] money is the root of all evil" */
function isCutAtOf(words: string[], texts: readonly ReadText[]): boolean {
  const said = withoutStops(words.slice(words.findIndex(isTold)));
  if (said.length < FEWEST_ALIKE || said[1] !== 'be') return false;
  const before = texts.flatMap(({ senses }) =>
    ` ${withoutStops(senses).join(' ')} `.split(` ${said.join(' ')} `).slice(0, -1),
  );
  return before.length > 0 && before.every((text) => text.endsWith(' of'));
}

/** Whether a text has all that the words tell, with other words between. */
function isInOrder(words: string[], text: string[]): boolean {
  let from = 0;
  return words.filter(isTold).every((word) => {
    from = text.indexOf(word, from) + 1;
    return from > 0;
  });
}

/** "God is wrath", "Jesus laughed": all of a short sentence but for one word. */
function isOneWordOff(words: string[], text: string[], isNew: (word: string) => boolean): boolean {
  const toldFrom = (sentence: string[]) => sentence.slice(sentence.findIndex(isTold));
  const said = toldFrom(words);
  return text
    .join(' ')
    .split(',')
    .map((sentence) => toldFrom(sentence.trim().split(' ')))
    .some((printed) => {
      const at = said.findIndex((word, i) => word !== printed[i]);
      const [word = '', meant = ''] = [said[at], printed[at]];
      return (
        at >= 0 &&
        printed.length === said.length &&
        // Two words are a whole verse, or chance.
        (said.length > 2 || text.length <= said.length + 1) &&
        isNew(word) &&
        // "Whoever believes in Jesus" says whom "me" means.
        (TELLS.test(word) || !PRONOUNS.has(meant)) &&
        said.every((it, i) => i === at || it === printed[i])
      );
    });
}

/** What words and a text have of their own before, between and after the words that both have. */
function findGaps(words: string[], text: string[]) {
  const isCommon = commonWordMask(words, text);
  const gaps: { said: string[]; printed: string[] }[] = [];
  let [said, from]: [string[], number] = [[], 0];
  for (const [i, word] of words.entries()) {
    if (isCommon[i]) {
      const at = text.indexOf(word, from);
      gaps.push({ said, printed: text.slice(from, at) });
      [said, from] = [[], at + 1];
    } else said.push(word);
  }
  return [...gaps, { said, printed: text.slice(from) }];
}

const familiesOf = (words: string) => words.split(' ').map(wordFamily);
const PRONOUNS = new Set(
  familiesOf(
    'i me he him his himself she her it its they them their themselves we us our this that these those who whom which',
  ),
);
/** Without them, or with others, a text still says the same. */
const LITTLE = new Set([
  ...familiesOf([...FUZZY_STOP_WORDS].join(' ')),
  ...familiesOf('have do come make himself themselves , not'),
]);
const TELLS = /^(?:or|my|your|only|own|all|some|every|none|more|most|few|many|never|always)$/;
/** "The Word was a God": added to a text, they alone change it. */
const ADDS = /^(?:not|an?)$/;
const isLittle = (word: string) => LITTLE.has(word) && !TELLS.test(word);
const isTold = (word: string) => !isLittle(word);

const formsOf = (text: string) => spelledAlike(plainWords(text)).trim().split(' ');

/** Only there does an article tell: "the Word was a God". */
const BEFORE_ARTICLE = /^(?:not|am|are|art|be|been|is|was|wast|were)$/;

/** Versions differ in how they say it: "none can", "nobody can". */
const sensesOf = (words: string) =>
  words
    .trim()
    .split(' ')
    .filter((word, i, all) => !/^an?$/.test(word) || BEFORE_ARTICLE.test(all[i - 1] ?? ''))
    .filter((word) => word !== 'the')
    .map((word) => (IS_NO.test(word) ? 'not' : word === ',' ? word : wordFamily(word)));
