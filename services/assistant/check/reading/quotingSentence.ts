/** What the sentence around quoted words tells of them: some need be in no print. “” stands in their place. */
import { HAS_SAID, SAYS, TO_SAY } from '@core/text/sayingVerbs';
import { hasNot } from '../words/printedWords';
import { REFERENCE } from './hiddenReferences';
import type { Name } from './names';
import { isTrueOrFalse } from './quizzes';
import type { QuotedWords } from './surroundings';

/** The word “baptizo”, which means “to dip”; the parable of the “prodigal son” */
const IS_TERM =
  /\bwhat “” means?\b|(?:\b(?:word|terms?|(?:often|[Pp]eople|[Ss]ome|[Mm]any) call(?:ed)?(?: him| her| it| them)?|known as|difference between|means?(?: something like)?|literally|meaning|meant|(?:Greek|Hebrew|Latin)(?: (?:has|reads|says))?|so-called|(?:parable|story|doctrine|idea|image|theme) of(?: the)?)|\*\p{Ll}+(?: \p{Ll}+)?\*|[\p{Script=Greek}\p{Script=Hebrew}\p{M}]+)[^\p{L}“]*“”(?!\P{L}*as \p{Lu})/u;
/** "λόγος (*logos*, G3056) – “word”", "| ruach, H7307 | “spirit, wind” |" */
const IS_GLOSS =
  /(?:[\p{Script=Greek}\p{Script=Hebrew}]\p{M}*|\b[GH]\d{1,4})(?:\s*\([^()“]*\)|\b(?:also|as|i\.e|is|literally|means?|or|that is)\b|[^\p{L}\p{Co}“])*“”/u;
export const isGloss = (clause: string): boolean => IS_GLOSS.test(`${clause.split('“”')[0]}“”`);

const TELLS_MEANINGS = /\b(?:means?|meanings?|names)\b/i;
/** "**Peniel** – “the face of God” (Genesis 32:30)", "| Peniel | “the face of God” |" */
const NAME_BEFORE =
  /(?<!\p{L})(?<name>\p{Lu}[\p{L}’-]+(?: \p{L}+)?)[*_]*\s*(?:\([^()]*\)\s*)?(?:[|=,:–—-]|means?)\s*$/u;
/** "What does it mean? Peter says," */
const ENDS_WITH_SAYING = new RegExp(String.raw`${HAS_SAID}\W*$`, 'iu');
/** The name whose meaning is given, which need not stand in the verse that has it */
export function nameExplained({ ownClause, context, numbers }: QuotedWords): string {
  const [lead = ''] = ownClause.split('“”');
  const explains =
    numbers.length === 0 && TELLS_MEANINGS.test(context) && !ENDS_WITH_SAYING.test(lead);
  return (explains && NAME_BEFORE.exec(lead)?.groups?.name) || '';
}

const isTerm = (clause: string) => IS_TERM.test(clause);

/** "The seven “I am” sayings": so they are called, wherever the words may stand. */
const CALLS_TEXTS =
  /“” (?:chapter|clause|command|formula|passage|phrase|prayer|promise|psalm|saying|statement|text|verse)s?\b/;
export const callsTexts = (clause: string): boolean => CALLS_TEXTS.test(clause);

/** "He never said", "as if Jesus said", "Paul might have said", "“…” isn't in the Bible" */
const IS_SUPPOSED = new RegExp(
  [
    String.raw`(?:\bnever|\bnot|n[’']t|\b[Nn]or \p{Ll}+ \S+)\s(?:${SAYS}|${TO_SAY})[^“.]*“`,
    String.raw`(?:\b(?:as (?:if|though)|imagine|plays?|perhaps (?:he|she|they|you|some\p{L}+))|(?:^|[.!?]\s)\W*picture)\b[^.,“]{0,40}(?:${SAYS}|${TO_SAY}|thinking|wondering|:)`,
    String.raw`(?<!\b(?:I|we|you) )\b(?:could have|might|may|would) (?:have )?(?:${SAYS}|${TO_SAY}|think|feel|imagine|expect)\b[^.,“]*“`,
    // "A Calvinist would say, “”"
    String.raw`\b(?:an?|some|the) \p{L}+ (?:could|might|may|would) (?:${SAYS}|${TO_SAY}),?\s*“`,
    String.raw`“”[^.“]{0,30}\b(?:may|might|could|must) have (?:${SAYS}|${TO_SAY}|thought|wondered)`,
    String.raw`\b(?:when|if) (?:he|she|they|some\p{L}+) (?:says?|asks?|tells?|thinks?)\b`,
    String.raw`\b(?:in effect|as it were|so to speak|in (?:everyday|modern|plain|simple) (?:English|words))\b[^“]*“`,
    String.raw`“”\s\p{Ll}+(?:n[’']t| not)\b`,
    String.raw`\b(?:complete|finish) (?:the|this) sentence\b`,
    // Somebody whom the answer has made up
    String.raw`\b(?:he|she) (?:told|asked) (?:me|us)\b`,
  ].join('|'),
  'iu',
);
export const isSupposed = (clause: string) =>
  // "Why are some prayers not answered?", "You might expect a rebuke, but he said", "If she says so, tell her what he wrote"
  IS_SUPPOSED.test(
    clause.replace(
      /^[^“]*(?:\?|[,;]\s+(?:and|but|yet)|[,;](?=\s+(?:you (?:can|could|may) )?(?:read|remind|tell)\b))\s/,
      '',
    ),
  );

/** "Discussion questions on Jonah", which name nobody who asks them */
const ASKS_CLASS =
  /\bquestions? (?:for|on|about)\b|\b(?:questions?|ice-?breakers?|openers?|warm-?ups?|think about)[\s*_]*:[\s*_]*“|\bask (?:the|your|them|each)\b/i;

/** "John 3:16 says that God loved “”", "The verse calls him “”" */
const VERSE_SAYS = new RegExp(
  String.raw`(?:${REFERENCE}|\b[Tt](?:he|his) (?:verse|text|passage))[^“.]*(?<!\b(?:is|are|was|be|been)(?: \p{Ll}+)? )${HAS_SAID}[^“]*“”`,
  'u',
);
const SAYS_NO = /\b(?:not?|[Nn]ever|nothing|nowhere)\b|n[’']t\b/;
/** "He warns them not to", "whoever would": the words are denied there, as in print, but not in "He warns that". */
const DENIES =
  /\b(?:against|avoid\w*|den(?:y|ie[sd])|forb[ia]d\w*|if|instead|lest|neither|rather|refus\w*|stop\w*|those who|warn\w*(?! \w+ to “)|whoever|without)\b(?![^“]*(?:,| that) “)/i;
/** "Jesus warned, “”", "To those who worry he says: “”": only who never said it denies it then. */
const QUOTES = new RegExp(String.raw`(?:${SAYS}|${TO_SAY})[^“”.?!]*[,:]\s*“`, 'u');
const NEVER_SAID = new RegExp(
  String.raw`(?:\bnever|\bnot|\bnowhere|n[’']t|\bnor \S+)\s(?:\S+\s)?(?:${SAYS}|${TO_SAY})`,
  'iu',
);
/** Whether a clause denies the words that it quotes: these may do so themselves. */
export function saysNo(clause: string, words = ''): boolean {
  // Nobody says of “he will not flee” that it isn't so, but with "never said".
  if (QUOTES.test(clause) || hasNot(words))
    return NEVER_SAID.test(clause) || SAYS_NO.test(clause.split('“”')[1] ?? '');
  // "He does not condemn her: “Go, and sin”"
  const own = clause.replace(/^[^“]*:\s*(?=“)/, '');
  return SAYS_NO.test(own) || DENIES.test(own);
}
export const saysVerseHas = (clause: string) => VERSE_SAYS.test(clause);

/** "Which prophet said, “”?", "Finish the verse: “”", but neither "What does “” mean?" nor "…, who said, “”" */
const ASKS_WHO = new RegExp(
  String.raw`^(?!\P{L}*,\s*who)\P{L}*(?:(?:(?:(?:To|In|Of) )?(?:[Ww]ho|[Ww]hom|[Ww]hich)|What \p{Ll}+)\b[^“?]*(?:${SAYS}|${TO_SAY})[^“?]*“”[^.“]*$|(?:Whose|Where)\b[^“]*“”|(?:Finish|Complete|Name)\b)`,
  'u',
);
/** Over a numbered list */
const ASKS_WHO_OF_ALL =
  /\bwho said (?:it|these|this|that)\b[^“]*\d[.)]\s*“”[\W_]*(?:$|answers?\b)/i;
/** Whether the place of the words, or who says them, is the answer to a question. */
export const isQuiz = (
  { ownClause, fullClause, refsBeside }: QuotedWords,
  namesSomebody: boolean,
): boolean =>
  isTrueOrFalse(ownClause) ||
  ((ASKS_WHO.test(ownClause) || ASKS_WHO_OF_ALL.test(fullClause)) &&
    !namesSomebody &&
    refsBeside.length === 0);

/** "Paul urges us to “”", "It is plain that “”", but not "It is a sin to “”" */
const SAYS_IT = new RegExp(String.raw`${HAS_SAID}[^“]*“|(?::|\bthat)\W*“`, 'u');
export const saysIt = (clause: string) => SAYS_IT.test(clause);

const NAMES_BIBLE =
  /\b(?:Bible(?! (?:[Cc]lass|[Cc]omm|[Dd]ict|[Ee]ncyc|[Ss]t))|Scriptures?|[Pp]salms?|[Pp]salmist|[Aa]postle|[Tt]he [Ll]aw|[Cc]ommandments?|Proverbs|Gospels?|(?:God[’']s|[Tt]hy|[Yy]our) [Ww]ord|[Ww]ord of God|[Gg]ood [Bb]ook|[Ii]t is written)\b/;
export const namesBible = (clause: string) => NAMES_BIBLE.test(clause);

const NAMES_SONG = /\b(?:hymn|song|poem|creed|catechism|proverb)s?\b/i;
export const namesSong = (clause: string) => NAMES_SONG.test(clause);
/** What is sung need not have the words of its psalm, and has a place in some book. */
const TELLS_OF_SONGS =
  /\b(?:hymns?|hymnals?|carols?|lyrics|songs?|sing|sings|singing|sung|tunes?)\b/i;
export const tellsOfSongs = (context: string) => TELLS_OF_SONGS.test(context);

/** "Strong's defines it as “”", "(Brown-Driver-Briggs)", but not "Strong faith" */
const LEXICON =
  /\b(?:Strong(?! (?!and |on )\p{Ll}+(?<!s)(?!\p{L}))|Thayer|Gesenius|Briggs|BDB|Abbott-Smith|Dodson|UBS|Liddell|LSJ|Vine|Louw|Bauer|BDAG|HALOT)\b/gu;
/** "## Agape, Strong’s G26" only names a word. */
const HEADING_WITH_NUMBER = /^#[^“]*?\bStrong\S* [GH]\d+/;
/** "*Agape* (ἀγάπη, Strong’s G26) means “self-giving love”": nobody says that he has it so. */
const NUMBER = /\bStrong\S* [GH]\d+(?=\s*[),;])/g;
export const quotesLexicon = (clause: string): boolean => namesLexicon(clause.replace(NUMBER, ''));
export const lexiconsIn = (clause: string): string[] =>
  clause.replace(HEADING_WITH_NUMBER, '').match(LEXICON) ?? [];
/** "Flash cards with Strong's definitions" */
const ASKS_FOR_MEANINGS =
  /\b(?:Strong|Thayer|Gesenius|BDB)\S* (?:\p{L}+ )?(?:definition|meaning)s?\b/u;
export const asksForMeanings = (context: string) => ASKS_FOR_MEANINGS.test(context);
export const namesLexicon = (clause: string) =>
  lexiconsIn(clause).length > 0 || /\blexicons?\b/i.test(clause);

/** "In his words", "An old hymn says", "A preacher once said", "The Heidelberg Catechism opens" */
const NAMES_ORIGIN =
  /\b(?:(?:his|her|their)(?: own)? words|with the words|(?:did|really|actually) (?:say|write)\b|(?:genuine|authentic)\b(?=[^“.]*: “)|(?:Genuine|Authentic)\b(?=[^“.]*: “)|famous|best-known|(?:lines?|sentences?|quot\w+)\b(?=[^“.]*: “)|[Ii]ts [^“]{0,30}(?=: “)|[Ii]t (?:says|reads|teaches|states)|(?:[Tt]he|[Ii]ts) answer(?: is)?(?=: “)|(?:words|sayings) (?:from|of|on)|once (?=said|told|asked)|wrote|reads|rule|motto|hymn|creed|catechism|proverb|saying(?= \p{L})|verse|promise|writers?|poets?|preachers?|commentators?)\b|[\p{Ll},]\s\*?(?!Greek|Hebrew|Latin)\p{Lu}\p{Ll}/u;

const IS_SPOKEN =
  /\b(?:sa(?:ys|id|ying)|answer(?:s|ed)|ask(?:s|ed)|exclaim(?:s|ed)|shout(?:s|ed)|preach(?:es|ed)|cried|cries|prayed|prays|told|tells|put it|puts it)\b/;

/** "Said old Mr. Johnson": he has a writer's name. */
const IS_NEIGHBOUR = /\b(?:Mr|Mrs|Miss|Dr|Pastor|Uncle|Aunt|[Oo]ld|[Ll]ittle)\b/;

const HE_SAID = new RegExp(String.raw`\b(?:he|she) ${HAS_SAID}[^“]{0,20}“”`, 'iu');

/** A term, a title, a question for the class and what is made up need be in no print. */
export function needsNoPrint(
  quotation: QuotedWords,
  isTitle: boolean,
  isWriter: (name: Name) => boolean,
): boolean {
  const { words, ownClause, fullClause, names, refsBeside, numbers, isMadeUp } = quotation;
  if (numbers.length > 0) return false;
  if (quotation.isUnnamed) return true;
  const isOfWriter = names.some(isWriter);
  if (isTerm(fullClause) && !isOfWriter) return true;
  // "Ryle’s “A Call to Prayer”", but not "Luther said, “Here I Stand”"
  if (isTitle && !IS_SPOKEN.test(ownClause)) return true;
  const isHisStory = isMadeUp && refsBeside.length === 0;
  if (isSupposed(fullClause) || (isHisStory && (!isOfWriter || IS_NEIGHBOUR.test(fullClause))))
    return true;
  // "1. “What did Jonah do?”"
  return words.endsWith('?') && (ASKS_CLASS.test(fullClause) || !/\p{L}/u.test(ownClause));
}

const THE_MAN_SAID = new RegExp(
  String.raw`\b[Tt]he (?:\p{Ll}+ ){1,8}${HAS_SAID}|“”[^“]{0,9}${HAS_SAID} the \p{Ll}+|\b(?:[Tt]hou|[Yy]ou) (?:hast |have )?(?:said|promised|taught|told)\b`,
  'u',
);
/** "The publican said", and "Thou hast said" in a prayer, but not "an old farmer said" */
export const theManSaid = (clause: string): boolean => THE_MAN_SAID.test(clause);

/** Whether words are given to no man, book or verse */
export function isNobodys(
  { ownClause, fullClause, names, namesNear, refs, numbers, isToldOfBible }: QuotedWords,
  isWriter: (name: Name) => boolean,
): boolean {
  // "On property he said: “”"
  const isHis = HE_SAID.test(ownClause) && namesNear.some(isWriter);
  return (
    numbers.length === 0 &&
    names.length + refs.length === 0 &&
    !isHis &&
    !isToldOfBible &&
    !namesBible(ownClause) &&
    !NAMES_ORIGIN.test(fullClause.replaceAll('**', ''))
  );
}
