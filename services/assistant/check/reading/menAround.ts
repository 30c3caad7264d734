/** Whom an answer names for quoted words. */
import { HAS_SAID } from '@core/text/sayingVerbs';
import { isHeading, isItem, isLabel, SENTENCE_START } from './answerSentences';
import type { KnownMen } from './madeUp';
import { type Name, withoutMentioned } from './names';
import { namesBible, namesSong } from './quotingSentence';
import { BEGINS_SENTENCE, nearest, type SentenceAround } from './sentenceAround';
import { isUnnamed } from './unnamedSpeaker';

export interface NamedMen {
  /** The clause of the words, with what leads up to it or signs it */
  fullClause: string;
  /** Whoever the sentence names, or what leads up to it or signs it */
  names: Name[];
  /** Those of them who may be said to speak */
  speakers: Name[];
  /** Or else whoever was named last */
  namesNear: Name[];
  /** Whether none of them says the words, but somebody without a name */
  isUnnamed: boolean;
}

/** `isOfVerse`: a verse is named for the words, and nobody else. */
export function readMen(
  sentence: SentenceAround,
  heading: string,
  isOfVerse: boolean,
  { personsIn, isOfBible }: KnownMen,
): NamedMen {
  const { lead, ownClause, beside, isBare, isAlone, isInList, column, sentencesAbove } = sentence;
  const isKnown = (text: string) =>
    personsIn(text).length > 0 || namesBible(text) || namesSong(text);
  if (isUnnamed(beside[0], isKnown, personsIn(beside[0]).some(isOfBible)))
    return { fullClause: ownClause, names: [], speakers: [], namesNear: [], isUnnamed: true };
  const needsLead = isBare || GOES_ON.test(beside[0]) || HE.test(`${lead} ${ownClause}`);
  const leadIn = column || leadInOf(sentencesAbove, isInList, needsLead);
  const { lineBelow } = sentence;
  const isSigned = isAlone && maySign(lineBelow, isInList) && personsIn(lineBelow).length > 0;
  const signature = isSigned ? lineBelow : '';
  const leads = isBare && isOfVerse ? [] : [leadIn];
  const names = nearest(
    [ownClause, lead, signature, ...leads, isBare ? heading : ''].map(personsIn),
  );
  /** "Edwards preached. Wesley wrote in his journal. He also said": whom the last sentence names first */
  const lastNamed = () =>
    nearest(
      leads
        .flatMap((it) => it.split(SENTENCE_START))
        .toReversed()
        .map((it) => it.replace(TITLE, '').replace(OWNER, '').replace(EARLIER, ''))
        .map((it) => personsIn(it.split(HE)[0] ?? '')),
    ).slice(0, 1);
  // "He calls it “…”, and thinks of Liverpool"
  const [before = ''] = beside[0].replace(TITLE, '').split(HE_SPEAKS);
  // "God called Samuel. “Here I am,” he answered", "They said": not whoever was named first
  const isOthers =
    THEY_SAY.test(beside[0]) || (HE_ANSWERS.test(beside.join('“”')) && HAS_SPOKEN.test(lead));
  const addressing = (it: string) => personsIn(withoutAddressed(it));
  const isHis = heSays(beside[0]) && personsIn(before).length === 0;
  return {
    fullClause: `${isBare || isInList ? leadIn : column} ${ownClause}${signature}`,
    names,
    speakers: isOthers
      ? []
      : isHis
        ? lastNamed()
        : nearest(
            [
              ...(BEGINS_SENTENCE.test(beside[0]) || BEGINS_LINE.test(beside[0])
                ? beside.toReversed()
                : beside),
              lead,
              signature,
              // "On the road the servants tell him": these say it, whoever was named before.
              ...(isBare ? leads : []),
            ]
              .map((it) => nearest([it.replace(EARLIER_CLAUSE, ''), it].map(addressing)))
              // "The Shunammite caught Elisha by the feet. She said"
              .concat(HE_SPEAKS.test(ownClause) ? [lastNamed()] : []),
          ),
    namesNear: nearest([names, ...sentencesAbove.toReversed().map(personsIn)]),
    isUnnamed: false,
  };
}

/** Below "Wednesday, 7 PM": whoever signs the words is named for them. */
const BEGINS_LINE = /[^\s:,]\s*\n\s*$/;
/** "*The Way to God*" */
const TITLE = /(?<!\*)\*(?!\*)[^*]+\*(?!\*)/g;
const HE_SAYS = new RegExp(String.raw`\b(?:[Hh]e|[Ss]he) ${HAS_SAID}[^“.]*$`, 'u');
/** "And again: “…”" */
const GOES_ON = /^\P{L}*(?:and(?: again| also)?|also|again|elsewhere|then)[:,]\P{L}*$/iu;
export const heSays = (before: string): boolean => HE_SAYS.test(before) || GOES_ON.test(before);
/** "After Moses died, the LORD spoke" */
const EARLIER = /^\W*(?:After|As|Before|Since|When|While)\b[^,]*,/;
/** "Wesley preached on trials, and | Whitefield said," */
const EARLIER_CLAUSE = new RegExp(
  String.raw`^.*[,;] (?:and|but|then|while|yet) (?=[^,;]*${HAS_SAID}[^,;]*[,:]?\s*$)`,
  'isu',
);
/** "Sennacherib’s officer" */
export const OWNER = /\p{Lu}\p{L}*[’']s? (?=\p{Ll})/gu;
const THEY_SAY = new RegExp(String.raw`\bthey ${HAS_SAID}[^“.]*$`, 'iu');
/** “…” Saul asked. */
const HAS_SPOKEN = new RegExp(String.raw`“|${HAS_SAID}[.!?]\s*$`, 'iu');
const HE_ANSWERS = /\b(?:he|she) (?:answer|repli)ed\b/i;
const HE_SPEAKS = /\b(?:he|she)\b/i;
/** “Why weepest thou?” asked Jesus; "God calls Samuel, and he says": who is spoken to may speak then. */
function withoutAddressed(text: string): string {
  const [own = ''] =
    /^.*(?=\b(?:he|she|they)\b)|^\W*(?:asked|told|answered) \S+/is.exec(text) ?? [];
  return own + withoutMentioned(text.slice(own.length));
}
const HE = /\b(?:he|him|his|she|her|they|them)\b/i;

/** The line above a list, or else the sentences since the last one that names whoever "he" is. */
function leadInOf(sentencesAbove: string[], isInList: boolean, needsLead: boolean): string {
  const aboveList = isInList && sentencesAbove.findLast((it) => !isItem(it));
  if (aboveList || !needsLead) return aboveList || '';
  return sentencesAbove.slice(sentencesAbove.findLastIndex((it) => !HE.test(it))).join(' ');
}

/** "Many Christians have disagreed with him.", but not "That is Luther, and he is right." */
const IS_PROSE =
  /^(?![\s*_]*[—–(]|\P{L}*(?:That|This|So (?!did\b))\b).*(?: \p{Ll}+){3}|^\P{L}*(?:He|She|They)\b/u;

/** "Martin Luther adds:" leads up to what follows. */
const LEADS_ON = /:[\s*_]*$/;
/** Whether a line below a quotation can be its signature. */
const maySign = (line: string, isInList: boolean) =>
  !isHeading(line) &&
  !LEADS_ON.test(line) &&
  !(isInList && isItem(line)) &&
  isLabel(line) &&
  !IS_PROSE.test(line);
