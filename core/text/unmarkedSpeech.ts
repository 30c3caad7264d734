/**
 * Many an old book lets others speak without quotation marks: "Bishop Pearce says, I am of opinion".
 * Where a man ends can't be told: what follows may still be his, but mostly the author goes on. Those
 * of the Bible are quoted by the sentence.
 */
import { sentenceStarts } from './sentences';
import { endOf, type Span } from './spans';

const SAYS =
  /\b(?:says|saith|said|saying|quoth|writes|wrote|speaks|tells us|answers|answered|replies|replied|asks|asked|(?:adds|added)(?! to\b)|continued|cries|cried(?: out)?|exclaims|exclaimed|observes|observed|remarks|remarked)\b/g;
const HEARER =
  '(?: (?:in|of|to(?! be | have | make )|unto|upon|with) [^.,;:“”]{1,40}| h[ei]m?| she| her| them| they| me| us| thus)?(?: \\p{Ll}+ly)?';
const PLACE = '(?:(?:Cap|Chap|Ep|Hom|Lib|Serm|Tom)\\. ?[\\divxlc]+[.,:]* )*';
/** In "he answered, That he would" and "she said, He had left", the book itself tells it. */
const INDIRECT =
  '(?:That|Whether|If|Who|Which|Mr|Dr|St)\\b|(?:He|She|They) (?:could|did|had|might|should|was|were|would)\\b';
/** "Seneca says in his treatises: They worship", "He answered him calmly, They worship" */
const SPEECH_BELOW = new RegExp(
  `^(?!, (?:${INDIRECT}))(?:${HEARER}[,;](?! (?:${INDIRECT}))|[^.;:?!“”]{0,50}:) ${PLACE}(?=\\p{Lu})`,
  'u',
);
/** "Many, says he, have tried it." */
const SPEECH_AROUND =
  /^ ((?:the )?(?:\p{Ll}+|(?:(?:Bp|Dr|Mrs?|St)\. )?(?:(?!I\b)\p{Lu}[\p{L}’]*\.? ?)+))\)?[,;:!?—]/u;
const LONGEST_LEAD = 120;

/** "Seneca, therefore, rightly" says */
const NAME =
  /(?:^(?!(?:Again|Also|And|But|He|Hence|It|Just|Now|One|Others?|She|So|Some|That|The|Then|Therefore|They|This|Thus|We|What|Which|Who|Yet|You)\b)|\s)\p{Lu}\p{Ll}{2,}(?<!’s)(?: \p{Lu}\p{L}*)*(?:,? (?!(?:and|he|it|she|that|they|we|which|who)\b)\p{Ll}+){0,3},?$/u;
const NO_NAME = /\b(?:he|she|they|one|another|others|some|the \p{Ll}+)\b/iu;
/** Not "I said", "some may say", "it is said", nor within another sentence, "when he said". */
const NOBODY =
  /\bas if\b|\b(?:I|we|you|it|as|are|be|been|being|for|have|is|may|might|must|can|could|not|shall|should|to|was|were|will|would)(?: \p{Ll}+)?,?$/iu;
const BY_THE_WAY = /\b(?:as|because|if|when)\b/i;
/** "David", but not "David Brainerd" */
const OF_BIBLE =
  /\d:\d|\b(?:Aaron|Abner|Abraham|Abram|Achish|Adam|Agrippa|Ahaz|Amos|[Aa]ngels?|[Aa]postles?|Balaam|Baptist|Barak|Boaz|Cain|Christ|Christians?|Church|Daniel|David|Devil|Elihu|Elijah|Elisha|Elias|Ephraim|Esaias|Esau|[Ee]vangelists?|Eve|Ezekiel|Father|Festus|Gentiles|Ghost|Gideon|God|Gospel|Habakkuk|Herod|Hezekiah|Hosea|Isaac|Isaiah|Israel|Jacob|James|Jehovah|Jehu|Jeremiah|Jesus|Jews?|Jezebel|Job|John|Jonathan|Joseph|Joshua|Judah|Jude|Leah|Lord|Lot|Luke|Mark|Martha|Mary|Master|Matthew|Messiah|Micah|Moses|Naomi|Nathan|Nathanael|Noah|Paul|Peter|Pharaoh|Pharisees?|Philip|Pilate|[Pp]rophets?|[Pp]salm(?:ist)?|Redeemer|Samuel|Satan|Saul|Savio(?:u)?r|[Ss]criptures?|Solomon|Son|Spirit|Stephen|Testament|Thomas|[Tt]hou|Word|Yahweh|Zacharias|Zechariah)\b(?! \p{Lu}\p{Ll})/u;

/** "Verse 1. The Lord is my light." stands over a comment. */
const VERSE_HEAD = /^Verses? [\d, –-]+\. [^.?!]*[.?!] /;

/** The author goes on below words that have marks, or a translation that has them. */
const QUOTATION = /[“‘](?:[^ ”’]+ ){3}/;
const LONGEST_START = 30;

/** The sentence that somebody speaks, or the whole paragraph where a man opens it. */
export interface Speech extends Span {
  /** Where it is said who speaks. */
  said: number;
  /** Up to there he may go on. */
  mayEnd: number;
}

export function unmarkedSpeech(text: string): Speech[] {
  const speeches = [...text.matchAll(SAYS)].flatMap(({ 0: says, index: said }) => {
    const speech = speechAt(text, text.slice(0, said).trimEnd(), said + says.length);
    return speech ? [{ ...speech, said }] : [];
  });
  if (speeches.length === 0) return [];
  const starts = sentenceStarts(text);
  const headEnd = VERSE_HEAD.exec(text)?.[0].length ?? 0;
  // "He" may be the man whom the paragraph names elsewhere.
  const isManQuoted = speeches.some(({ speaker }) => isMan(speaker));
  const spans: Speech[] = [];
  for (const { said, index, speaker } of speeches) {
    const last = spans.at(-1);
    if (last && index < endOf(last)) continue;
    const next = starts.find((start) => start > index) ?? text.length;
    const mayGoOn =
      isManQuoted &&
      !OF_BIBLE.test(speaker) &&
      !QUOTATION.test(text.slice(index, next + LONGEST_START));
    const sentenceEnd = endOfVerse(text, index, next);
    const mayEnd = mayGoOn ? endOfMan(text, starts, next, speaker) : sentenceEnd;
    const sentence = starts.findLast((start) => start <= said) ?? 0;
    const opens = isMan(speaker) && sentence <= headEnd && !/[;:]/.test(text.slice(sentence, said));
    const [start, end] = opens ? [0, mayEnd] : [index, sentenceEnd];
    spans.push({ index: start, length: text.slice(start, end).trimEnd().length, said, mayEnd });
  }
  return spans;
}

/** Nobody speaks of himself by name: from there on it is the author again. */
function endOfMan(text: string, starts: number[], next: number, speaker: string): number {
  const name = speaker.match(/(?!The)\p{Lu}\p{Ll}{3,}/gu)?.at(-1);
  const names = (start: number, at: number) =>
    !!name && text.slice(start, starts[at + 1]).includes(name);
  return starts.find((start, at) => start >= next && names(start, at)) ?? text.length;
}

/** "And he said, Come—He calls them all.": behind the dash stands the comment. */
function endOfVerse(text: string, start: number, next: number): number {
  const dash = text.indexOf('—', start);
  return dash < 0 ? next : Math.min(next, dash);
}

/** Of the words before and behind "says". */
function speechAt(text: string, before: string, end: number) {
  if (before.lastIndexOf('“') > before.lastIndexOf('”')) return undefined;
  const after = text.slice(end, end + LONGEST_LEAD);
  const clause =
    before
      .split(/[.;:?!—“”]/)
      .at(-1)
      ?.trim() ?? '';
  const lead = NOBODY.test(clause) ? undefined : SPEECH_BELOW.exec(after)?.[0];
  if (lead && isSomebody(clause) && !(lead.includes(',') && BY_THE_WAY.test(clause)))
    return { index: end + lead.length, speaker: clause };
  const speaker = /[,;:!?—)] ?\(?$/.test(before) ? SPEECH_AROUND.exec(after)?.[1] : undefined;
  if (!speaker || !isSomebody(speaker)) return undefined;
  // "True religion is, saith the Lord, at hand": the author has begun the sentence.
  const start = isMan(speaker) ? sentenceStarts(text).findLast((it) => it < end) : end;
  return { index: start ?? 0, speaker };
}

const isSomebody = (speaker: string) =>
  [NAME, NO_NAME, OF_BIBLE].some((somebody) => somebody.test(speaker));

const isMan = (speaker: string) => NAME.test(speaker) && !OF_BIBLE.test(speaker);
