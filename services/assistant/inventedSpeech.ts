/** Words in quotation marks that no print need have, as the sentence around them tells. */
import { HAS_SAID, SAYS, TO_SAY } from '@core/text/sayingVerbs';

/** "You might reply", "Ask the class:", "Finish by saying" */
const IS_OFFERED = new RegExp(
  [
    String.raw`\b(?:I|you|us)\b[^.“]{0,30}(?:${TO_SAY}|\bmention\b)`,
    String.raw`^\P{L}*For (?:the|your|an?) [^“]*:\s*“|\b(?:prayers?\b[^\p{L}“]*|(?:titles?|phrases)\b[^“]*)“`,
    String.raw`\b(?:could|might|may|would)\b[^.“]{0,30}(?:${TO_SAY}|${SAYS}|\bbe\b)`,
    String.raw`\b(?:sermon|lesson|talk|class) (?:can|could|might|may|should|will)\b[^.,“]*“`,
    String.raw`(?:^|[.,:;]|\band|\bthen)\P{L}*(?:${TO_SAY}|try|avoid|begin|start|finish|(?:open|clos|end)(?:e|ing)?)\b[^.“]*“`,
  ].join('|'),
  'iu',
);
/** "He never said", "as if Jesus said", "he might have said" */
const IS_SUPPOSED = new RegExp(
  [
    String.raw`(?:\bnever|\bnot|n[’']t)\s(?:${SAYS}|${TO_SAY})`,
    String.raw`\b(?:as (?:if|though)|imagine|(?<!the )picture|perhaps|plays?)\b[^.,“]{0,40}(?:${SAYS}|${TO_SAY}|:)`,
    String.raw`\b(?:could|might|would)\b[^.“]{0,20}\bhave ${SAYS}`,
    String.raw`\b(?:could|might|may|would) (?:think|feel|imagine|expect)\b[^.,“]*“`,
    String.raw`\b(?:when|if) (?:he|she|they|some\p{L}+) (?:says?|asks?|tells?|thinks?)\b`,
    String.raw`\bcomes? down to\b`,
  ].join('|'),
  'iu',
);
/** “She fed everybody” says more than a sermon; “…” says the preacher. */
const IS_SUBJECT = new RegExp(
  String.raw`“” ${HAS_SAID} (?!(?:the|an?|my|our|his|her|s?he|they)\b)\p{Ll}`,
  'u',
);
/** The word “baptizo”, which means “to dip”; the parable of the “prodigal son” */
const IS_TERM =
  /(?:\b(?:word|terms?|(?:often|[Pp]eople|[Ss]ome|[Mm]any) call(?:ed)?(?: him| her| it| them)?|known as|difference between|means?(?: something like)?|meaning|meant|Greek|Hebrew|Latin|so-called|(?:parable|story|doctrine|idea|image|theme) of(?: the)?)|\*\p{Ll}+\*|[\p{Script=Greek}\p{Script=Hebrew}\p{M}]+)[^\p{L}“]*“”(?!\P{L}*as \p{Lu})/u;

/** "Many people say", "My neighbour asked", "The devil whispers", "FATHER:": nobody whose words are in print */
const IS_NOBODYS = new RegExp(
  [
    String.raw`\b(?:an?|my|our|your|his|her|one|many|people|some\p{Ll}*|you|the (?:devil|world|crowd|congregation|other))\b.*\b(?:says?|said|asks?|asked|answers?|answered|tells?|told|repl(?:y|ies|ied)|whispers?|thinks?|ever thought|hears?|object)\b`,
    String.raw`\b(?:father|mother|brother|sister|son|child|pupil|teacher):\P{L}*“`,
  ].join('|'),
  'isu',
);
/** "An old hymn says", "A preacher once said" */
const IS_OF_PRINT =
  /\b(?:once|it said|rule|book|text|passage|line|verse|chapter|psalm|gospel|epistle|hymn|creed|confession|proverb|saying|commandments?|scriptures?|writers?|authors?|poets?|preachers?|commentators?|fathers)\b/iu;

/** "Say the verse “…” together" */
const IS_OF_SCRIPTURE = /\b[Tt]he (?:promise|verse|psalm|proverb|commandment)\P{L}*“/u;

/** "You might expect a rebuke, but he said" */
const withoutContrast = (clause: string) => clause.replace(/^[^“]*[,;]\s+(?:but|yet)\s/, '');

/** Each takes the clause around the words, with “” in their place. */
export const isOffered = (clause: string) =>
  IS_OFFERED.test(withoutContrast(clause)) && !IS_OF_SCRIPTURE.test(clause);
export const isSupposed = (clause: string) =>
  IS_SUPPOSED.test(withoutContrast(clause)) || IS_SUBJECT.test(clause);
export const isTerm = (clause: string) => IS_TERM.test(clause);
/** Takes the sentence, and who speaks before it, too. */
export const isNobodys = (story: string, clause: string) =>
  IS_NOBODYS.test(story) && !IS_OF_PRINT.test(clause);
