/** What the sentence around a speech says of it: "Then the king said to his servants, “…”" */
import { SAYS } from '@core/text/sayingVerbs';

export interface Report {
  /** Names, what they are, or a pronoun: "Moses", "serpent", "they". HE is God or Jesus. */
  speakers: string[];
  hearers: string[];
  isReply: boolean;
  /** "Tell the Israelites, ‘…’": the words are those of whoever commands it. */
  isCommand: boolean;
}

export const HE = 'He';
/** "The people were told" */
export const SOMEBODY = 'somebody';

// These expect a text in which only names have a capital.
const NAME = '(?!(?:He|Himself|His|Your|And|Let|People)\\b)\\p{Lu}[\\p{L}-]*';
const NAMES = `${NAME}(?: ${NAME})*`;
const OWNER = `(?:the|an?|my|your|[Hh]is|her|our|their|all|some|(?:one|two|some) of|another|two|${NAME}’s?)`;
const ADJECTIVE =
  'chief|high|young|old|older|younger|other|loud|rich|royal|synagogue|blind|evil|unclean|whole|wise|first|second|third';
const QUALITY = `(?:(?:${ADJECTIVE}|${NAME}) )`;
/** Not "the LORD and said", nor "a third time" */
const NOUN = String.raw`(?!(?:and|or|had|has|have|was|were|will|can|who|to|of|in|also|then|so|the|his|her|him|them|their|my|your|time|day|next|kept|anger|said|asked|first|second|third|others?|stern|louder|original|pass|ask|would|should|himself|let|conduct|cry|decree|door|faith|head|life|outcry|promise|report|side|song|table|thoughts?|\p{L}+(?:ed|less))\b)\p{L}[\p{L}-]*`;
/** "Moses", "Eliphaz the Temanite", "the king of Egypt", "a man in the crowd", "Job’s wife" */
const ACTOR = `(?:(?:${OWNER} )+${QUALITY}*${NOUN}|${NAMES})(?: (?:the|of|son of|king of|from) (?:the )?${NAMES}| (?:the|(?:at|from|in|of) the) ${NOUN})*`;
const ACTORS = `(?:(?:[Hh]e|she|they|I|we|[Yy]ou|who|it)(?!\\p{L})|${ACTOR}(?:(?:(?:, ${ACTOR})+,)? and ${ACTOR})?)`;

const SPOKE = String.raw`(?:${SAYS}|\bspoken\b|\b(?:declar|urg|question|inquir|request|begg?|plead|demand|shout|order|instruct|mock|curs|vow|swor)(?:ed|e|ing)\b)`;
const DID = String.raw`(?:\p{Ll}+ed|awoke|went|came|took|rose|fell|stood|saw|ran|sent|got|heard|brought|built|made|gave|knelt|sat|set|left|drew|struck|met|bent|wept|began|spoke|told)\b`;
const ADVERBS = String.raw`(?:,? (?:also|again|then|once more|had|has|have|[Hh]imself|in turn|(?:began|went on|continued) to|kept|\p{Ll}+ly))*`;

const BEFORE = new RegExp(String.raw`(?<lead>.*)(?<verb>${SPOKE})(?<rest>[^.!?,:;]*)[,:]\s*$`, 'u');
/** "The LORD spoke to Joshua son of Nun, Moses’ assistant, saying," */
const SAYING = new RegExp(
  String.raw`^(?<lead>.*?)(?<verb>${SPOKE})(?<rest> to [^.!?:;]*),? saying[,:]\s*$`,
  'u',
);
const MODAL = '(?: (?:are|is|may|might|must|shall|should|used to|was|were|will|would))?';
/** Right before the verb: "the LORD, the God of Israel,", "Caiaphas, who was high priest that year," */
const SUBJECT = new RegExp(
  String.raw`(?:^|[\s,;—])(?<!\b(?:at|from|in|near|of|on|to|with|called|who \p{L}+ed) )(?<actors>${ACTORS})(?:, (?:the [^,]* of ${NAMES}|who [^,]*),)?${MODAL}${ADVERBS}\s*$`,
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
/** "Jacob came to Isaac, who touched him and said" */
const WHO = new RegExp(`(?<actors>${ACTOR}), who(?: \\p{Ll}+ly)? (?:${DID}[^,]*)?$`, 'u');
/** "The messengers", "the men of Ashdod", though not "Moses" */
const IS_SEVERAL = /(?<!\p{L})\p{Ll}*(?:s|men|people)(?= of |$)| and /u;
/** “…,” the serpent told her, or “…,” said the king. */
const AFTER = new RegExp(
  String.raw`^\s*(?:(?<actors>${ACTORS})${ADVERBS} (?<verb>${SPOKE})|(?<before>${SPOKE}) (?<others>${ACTORS}))(?<rest>[^.!?“”]*)`,
  'u',
);
/** "the older daughter", "a Pharisee named Gamaliel", "one of the Twelve, the one called Judas" */
const NAMED_AT = new RegExp(
  `${NAMES}|(?:an? |(?:one|some|two|word) of (?:the|his|their) |(?<=(?:${OWNER}|${ADJECTIVE}|some|many|this|these) (?:[\\p{L}’-]+ ){0,2})|(?=\\p{Ll}+(?:s|men|people)(?!\\p{L})))(?:(?:${ADJECTIVE}) )*${NOUN}(?:,?(?: the one)? (?:named|called) ${NAME})?`,
  'uy',
);
const HEARERS = new RegExp(`^(?: out| back)?(?: to)? (?<actors>${ACTORS})`, 'u');
const REPLIES = /^(?:answer|repl|respond)/;
const COMMANDS = /^(?:announce|ask|call|command|declare|proclaim|say|speak|tell)$/;
/** "Go and", "you are to", though not "they will come and" */
const COMMANDED =
  /^(?!.*\b(?:did|does|if|lest|let|may|might|people|they|when|who|why|will|would)\b)(?:.*(?:[“‘,;:] |\b(?:also|and|are to|go|must|shall|should|so|then|therefore) )|\P{L}*)$/iu;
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
  if (/\b(?:been|was|were) $/.test(lead) && /^(?:informed|reported|said|told)$/.test(verb))
    return reportOf(SOMEBODY, verb, rest);
  const { actors: subject } =
    (SUBJECT.exec(lead) ?? [...lead.matchAll(BEGINS)].at(-1))?.groups ?? {};
  const { actors = '', same } = (isUnnamed(subject) && WHEN.exec(lead)?.groups) || {};
  const isSame = same && IS_SEVERAL.test(actors) === (same === 'they');
  // "I heard the whispering of many"
  const isHeard = subject === 'I' && /\bheard\b/.test(lead);
  const speaker = isHeard
    ? ''
    : isSame
      ? actors
      : (!/^says?$/.test(verb) && WHO.exec(lead)?.groups?.actors) || subject;
  const isCommand = !speaker && COMMANDS.test(verb) && COMMANDED.test(lead);
  return { ...reportOf(speaker ?? '', verb, rest), isCommand };
}

const isUnnamed = (actors?: string) => !actors || /^(?:he|she|they)$/.test(actors);

/** Reads a name, or what somebody is, where it begins. */
export function actorsAt(text: string, place: number): string[] {
  NAMED_AT.lastIndex = place;
  return actorsIn(NAMED_AT.exec(text)?.[0] ?? '');
}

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
  isCommand: false,
});

/** "the king of Egypt" is "king", "Job’s wife" "wife", and "the word of the LORD" "LORD". */
function actorsIn(actors: string): string[] {
  const named = / (?:named|called) (\S+)$/.exec(actors)?.[1];
  if (named && /^\p{Ll}/u.test(actors)) return [named];
  return actors.split(/, and | and |, /).flatMap((actor) => {
    const [head = ''] = actor
      .replace(/^(?:(?:one|two|some|all|another)(?: other)?|the (?:voice|word)|word) of /i, '')
      .split(/ (?:at|from|in|of)\b|(?<=\p{Lu}\S*) (?:the|king|son)\b/u);
    // "The Lord GOD" has the same name there.
    return head
      .replace(/GOD$/, 'LORD')
      .replace(/ (?:Iscariot|Magdalene)$/, '')
      .split(' ')
      .slice(-1)
      .filter(Boolean);
  });
}
