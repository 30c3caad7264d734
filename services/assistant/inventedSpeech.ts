/** Words in quotation marks that no print need have, as the sentence around them tells. */
import { SAYS, TO_SAY } from '@core/text/sayingVerbs';

/** "He never said", "as if Jesus said", "Paul might have said", "“…” isn't in the Bible" */
const IS_SUPPOSED = new RegExp(
  [
    String.raw`(?:\bnever|\bnot|n[’']t)\s(?:${SAYS}|${TO_SAY})`,
    String.raw`\b(?:as (?:if|though)|imagine|(?<!the )picture|perhaps|plays?)\b[^.,“]{0,40}(?:${SAYS}|${TO_SAY}|:)`,
    String.raw`(?<!\b(?:I|we|you) )\b(?:could|might|may|would) (?:have )?(?:${SAYS}|${TO_SAY}|think|feel|imagine|expect)\b[^.,“]*“`,
    String.raw`\b(?:when|if) (?:he|she|they|some\p{L}+) (?:says?|asks?|tells?|thinks?)\b`,
    String.raw`“”\s\p{Ll}+(?:n[’']t| not)\b`,
  ].join('|'),
  'iu',
);
/** The word “baptizo”, which means “to dip”; the parable of the “prodigal son” */
const IS_TERM =
  /(?:\b(?:word|terms?|(?:often|[Pp]eople|[Ss]ome|[Mm]any) call(?:ed)?(?: him| her| it| them)?|known as|difference between|means?(?: something like)?|meaning|meant|Greek|Hebrew|Latin|so-called|(?:parable|story|doctrine|idea|image|theme) of(?: the)?)|\*\p{Ll}+\*|[\p{Script=Greek}\p{Script=Hebrew}\p{M}]+)[^\p{L}“]*“”(?!\P{L}*as \p{Lu})/u;

/** "In his words", "An old hymn says", "A preacher once said", "The Heidelberg Catechism opens" */
const NAMES_ORIGIN =
  /\b(?:(?:his|her|their)(?: own)? words|with the words|once (?=said|told|asked)|wrote|reads|rule|motto|hymn|creed|catechism|proverb|saying(?= \p{L})|verse|promise|writers?|poets?|preachers?|commentators?)\b|[\p{Ll},]\s\*?(?!Greek|Hebrew|Latin)\p{Lu}\p{Ll}/u;

/** Each takes the clause around the words, with “” in their place. */
export const isSupposed = (clause: string) =>
  // "Why are some prayers not answered?", "You might expect a rebuke, but he said"
  IS_SUPPOSED.test(clause.replace(/^[^“]*(?:\?|[,;]\s+(?:but|yet))\s/, ''));
export const isTerm = (clause: string) => IS_TERM.test(clause);
export const namesOrigin = (clause: string) => NAMES_ORIGIN.test(clause);
