import { findSpeaker, type Speaker } from './speakers';
import { subjectOf } from './subjectOf';

const ASKING = 'what|where|how|when|which|does|do|did|has|is|are|was|were';
const ABOUT = '(?:about|concerning|regarding|of)';
/** What he said on the cross or wrote on the ground is no subject; what he taught on prayer is. */
const SAYS = `(?:says?|said|talks?|talked|speaks?|spoke|thinks?|thought|writes?|wrote|preach(?:es|ed)?)(?: anything)? ${ABOUT}`;
const TEACHES = `(?:teach(?:es|ings?)?|taught|views?) (?:${ABOUT}|on)`;
/** "What does Peter say to husbands?" asks for a letter's words, and what Ruth says to Naomi for a story. */
const SAYS_TO =
  '(?<=\\b(?:does|has) .+ )(?:say|write|tell)(?: to)?(?= (?:the |.*(?:s|men|women|children)$))';
const SPEAKER_ABOUT = new RegExp(
  `^(?:.*\\b(?:${ASKING}) )?(.+?)(?:['’]s?)?(?: have to| has to)? (?:${SAYS}|${TEACHES}|${SAYS_TO}) (.+)$`,
  'i',
);
const CHAPTER_ABOUT =
  /^(?:\S+ ){0,3}chapters?(?: (?:of|in) the bible)?(?: (?:is|are|that|which))?(?: (?:talks?|speaks?|deals?|tells?))? (?:about|on|of|with|concerning|regarding|where|when|in which) (.+)$/i;

export interface About {
  subject: string;
  /** Whose own words are asked for. */
  speaker?: Speaker;
}

/** "What did Paul say about love?" and "chapter about love" ask where the most is said of it. */
export function readAbout(question: string): About | undefined {
  const asked = question.trim().replace(/\s+/g, ' ');
  const [, name = '', said = ''] = SPEAKER_ABOUT.exec(asked) ?? [];
  const speaker = findSpeaker(name);
  if (speaker) return { subject: subjectOf(said), speaker };
  const [, ofChapter] = CHAPTER_ABOUT.exec(asked) ?? [];
  return ofChapter ? { subject: subjectOf(ofChapter) } : undefined;
}
