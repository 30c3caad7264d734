/** What the sentence around a speech says of it: "Then the king said to his servants, “…”" */
import { SAYS } from '@core/text/sayingVerbs';

export interface Report {
  /** Names, or what they are: "Moses", "serpent"; HE is God or Jesus. None where it isn't plain. */
  speakers: string[];
  hearers: string[];
  isReply: boolean;
}

export const HE = 'He';

// These expect a text in which only names have a capital.
const NAME = '(?!(?:He|Himself|His|Your|And|Let|People)\\b)\\p{Lu}[\\p{L}-]*';
const NAMES = `${NAME}(?: ${NAME})*`;
const OWNER = `(?:the|an?|his|her|their|all|some|(?:one|two|some) of|another|two|${NAME}’s?)`;
const QUALITY = `(?:(?:chief|high|young|old|older|younger|other|rich|evil|unclean|whole|first|second|third|${NAME}) )`;
/** Not "the LORD and said" */
const NOUN = String.raw`(?!(?:and|or|had|has|have|was|were|will|can|who|to|of|in|also|then|so|the|his|her|him|them|their|my|time|day|next|kept|anger|first|second|third|louder|stern|himself|your|let|table|door|side|head|promise)\b)\p{L}+`;
/** "Moses", "Eliphaz the Temanite", "the king of Egypt", "one of his servants", "Job’s wife" */
const ACTOR = `(?:(?:${OWNER} )+${QUALITY}*${NOUN}|${NAMES})(?: (?:the|of|son of|king of|from) (?:the )?${NAMES}| (?:the|of the) ${NOUN})*`;
const ACTORS = `(?:(?:[Hh]e|she|they|I|we|you|who|it)(?!\\p{L})|${ACTOR}(?:(?:(?:, ${ACTOR})+,)? and ${ACTOR})?)`;

const SPOKE = String.raw`(?:${SAYS}|\bspoken\b|\b(?:declar|urg|question|inquir|request|begg?|plead|demand|shout|order|instruct|mock|curs|vow|swor)(?:ed|e|ing)\b)`;
const DID = String.raw`(?:\p{Ll}+ed|awoke|went|came|took|rose|fell|stood|saw|ran|sent|got|heard|brought|built|made|gave|knelt|sat|set|left|drew|struck|met|bent|wept|began|spoke|told)\b`;
const ADVERBS = String.raw`(?:,? (?:also|again|then|once more|had|has|have|himself|in turn|(?:began|went on|continued) to|kept|\p{Ll}+ly))*`;

const BEFORE = new RegExp(String.raw`(?<lead>.*)(?<verb>${SPOKE})(?<rest>[^.!?,:;]*)[,:]\s*$`, 'u');
/** "The LORD spoke to Joshua son of Nun, Moses’ assistant, saying," */
const SAYING = new RegExp(
  String.raw`^(?<lead>.*?)(?<verb>${SPOKE})(?<rest> to [^.!?:;]*),? saying[,:]\s*$`,
  'u',
);
/** Right before the verb: "the LORD, the God of Israel,", "Caiaphas, who was high priest that year," */
const SUBJECT = new RegExp(
  String.raw`(?:^|[\s,;—])(?<actors>${ACTORS})(?:, (?:the [^,]* of ${NAMES}|who [^,]*),)?${ADVERBS}\s*$`,
  'u',
);
/** "Moses went to Pharaoh and said": whoever begins the last clause. */
const BEGINS = new RegExp(
  String.raw`(?:^|, |; )(?:(?:then|so|and|but|now|again|therefore|however|at this|just then|at that time),? )*(?<actors>${ACTORS}) (?:\p{Ll}+ly )?${DID}`,
  'gu',
);
/** "When Noah awoke, he said", though not "when the governor motioned for Paul to speak, he began" */
const WHEN = new RegExp(
  String.raw`^(?:(?:so|and|but|now) )*(?:when|after) (?<actors>${ACTORS})(?: had)? ${DID}(?!.* to speak,)[^.;]*, (?<same>he|she|they)\b[^,]*$`,
  'u',
);
/** "The messengers", "the men of Ashdod", though not "Moses" */
const IS_SEVERAL = /(?<!\p{L})\p{Ll}*(?:s|men|people)(?= of |$)| and /u;
/** “…,” the serpent told her, or “…,” said the king. */
const AFTER = new RegExp(
  String.raw`^\s*(?:(?<actors>${ACTORS})${ADVERBS} (?<verb>${SPOKE})|(?<before>${SPOKE}) (?<others>${ACTORS}))(?<rest>[^.!?“”]*)`,
  'u',
);
const HEARERS = new RegExp(`^(?: out| back)?(?: to)? (?<actors>${ACTORS})`, 'u');
const REPLIES = /^(?:answer|repl|respond)/;
const LEADS_ON = /^[^.!?]*[,:]\s*$/;
const ENDS_SENTENCE = /[.!?’”][’”]$/;

export const leadsToSpeech = (sentence: string): boolean => BEFORE.test(sentence);

export function reportBefore(sentence: string): Report | undefined {
  const text = sentence.trimStart();
  const {
    lead = '',
    verb = '',
    rest = '',
  } = (SAYING.exec(text) ?? BEFORE.exec(text))?.groups ?? {};
  if (!verb) return undefined;
  // "The people were told", "because they were saying"
  if (/\b(?:was|were) $/.test(lead) && /^(?:told|saying)$/.test(verb))
    return reportOf('', verb, rest);
  const { actors: subject } =
    (SUBJECT.exec(lead) ?? [...lead.matchAll(BEGINS)].at(-1))?.groups ?? {};
  const { actors = '', same } = (isUnnamed(subject) && WHEN.exec(lead)?.groups) || {};
  const isSame = same && IS_SEVERAL.test(actors) === (same === 'they');
  return reportOf((isSame ? actors : subject) ?? '', verb, rest);
}

const isUnnamed = (actors?: string) => !actors || /^(?:he|she|they)$/.test(actors);

/** What leads up to the next speech says nothing of this one. */
export function reportAfter(speech: string, text: string): Report | undefined {
  if (ENDS_SENTENCE.test(speech) && LEADS_ON.test(text)) return undefined;
  const { actors, others, verb, before, rest = '' } = AFTER.exec(text)?.groups ?? {};
  return verb || before ? reportOf(actors ?? others ?? '', verb ?? before ?? '', rest) : undefined;
}

const reportOf = (actors: string, verb: string, rest: string): Report => ({
  // "It is written"
  speakers: verb === 'written' ? ['Scripture'] : actorsIn(actors),
  hearers: actorsIn(HEARERS.exec(rest)?.groups?.actors ?? ''),
  isReply: REPLIES.test(verb),
});

/** "the king of Egypt" is "king", "Job’s wife" "wife", and "the word of the LORD" "LORD". */
function actorsIn(actors: string): string[] {
  return actors.split(/, and | and |, /).flatMap((actor) => {
    const [head = ''] = actor
      .replace(/^(?:(?:one|two|some|all|another)(?: other)?|the word) of /i, '')
      .split(/ (?:of|from)\b|(?<=\p{Lu}\S*) (?:the|king|son)\b/u);
    // "The Lord GOD" has the same name there.
    return head.replace(/GOD$/, 'LORD').split(' ').slice(-1).filter(Boolean);
  });
}
