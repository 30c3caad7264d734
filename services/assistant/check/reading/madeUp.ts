/** Whether quoted words are said in a story, or another piece, that an answer makes up: no print need have them. */
import { HAS_SAID } from '@core/text/sayingVerbs';
import { FEWEST_OF_STORY } from '../finding';
import { countWords } from '../words/printedWords';
import { SENTENCE_START } from './answerSentences';
import { isNamed, NAME, type Name } from './names';
import { namesBible, saysIt } from './quotingSentence';
import { type Context, QUOTATION, type SentenceAround, tellsOfSomebody } from './sentenceAround';

export interface KnownMen {
  personsIn(text: string): Name[];
  isWriter(name: Name): boolean;
  isOfBible(name: Name): boolean;
}

/** "An old farmer said", and whoever answers him, but not "He gave his mother a son:" */
const isOfSomebody = ({ lead, paragraphAbove }: SentenceAround) =>
  [lead, paragraphAbove]
    .flatMap((it) => it.replace(QUOTATION, '').split(SENTENCE_START))
    .some((it) => /^\P{L}*(?:An?|One|My|Our) /u.test(it) && tellsOfSomebody(it));

export function isMadeUp(
  { previous, heading, asked }: Context,
  sentence: SentenceAround,
  { personsIn, isWriter, isOfBible }: KnownMen,
): boolean {
  const { ownClause, paragraphAbove, lead } = sentence;
  const named = personsIn(ownClause);
  const isOfKnown = namesKnownMan(sentence);
  const isAsked =
    mayMakeUp(asked, ownClause, named, isOfBible, (it) => isWriter(it) || isOfBible(it)) &&
    !(isOfKnown && !mayHaveCharacters(asked)) &&
    !personsIn(asked).some(isWriter);
  const isKnown = named.some((it) => isWriter(it) || isOfBible(it));
  return (
    isAsked ||
    (isOfSomebody(sentence) && !isKnown) ||
    IS_STORY.test(lead) ||
    // A verse may have “my neighbour”, too, and Paul is nobody in a story that doesn't name him.
    (!isOfKnown &&
      [heading, previous, paragraphAbove]
        .filter((it) => IS_STORY.test(it.replace(QUOTATION, '')))
        .some((it) => named.filter(isOfBible).every((name) => isNamed(name.at(-1) ?? '', it))))
  );
}

const SPEAKER = new RegExp(
  String.raw`(?!(?:He|His|Her|It|She|The|They|You)\b)(${NAME})\s+${HAS_SAID}`,
  'u',
);
const IS_FAMILY =
  /^(?:Mr|Mrs|Miss|Dr|Pastor|Uncle|Aunt\w*|Grand\p{L}+|Gran|Granny|Mother|Father|Mum|Mom|Dad|Old|Little|Narrator)\b/u;
/** "Lincoln said", in a sermon's illustration, but not "Tom said", of whom it has told */
function namesKnownMan({ ownClause, paragraphAbove, lead }: SentenceAround): boolean {
  const [, who = ''] = SPEAKER.exec(ownClause) ?? [];
  const told = paragraphAbove + lead.slice(0, lead.indexOf(who));
  return who !== '' && !IS_FAMILY.test(who) && !told.includes(who);
}

/** In a prayer, "You promised, “”" */
const IS_BIBLES = /\b(?:parables?|prayers?)\b/i;
/**
 * Whether somebody speaks at length in a story of the Bible, though he may have no name there: "The stranger
 * replied, “”". That is in print, or else the answer's.
 */
export function isToldOfBible(
  { words, previous, asked }: Context,
  sentence: SentenceAround,
  { personsIn, isOfBible }: KnownMen,
): boolean {
  const { ownClause, paragraphAbove, lead } = sentence;
  // "Tom asked"
  const [, who = ''] = SPEAKER.exec(ownClause) ?? [];
  const isOfOther = who !== '' && personsIn(who).length === 0;
  const isSpeech = countWords(words) >= FEWEST_OF_STORY && saysIt(ownClause) && !isOfOther;
  const tellsOfBible = (text: string) => {
    const own = text.replace(QUOTATION, '');
    return namesBible(own) || personsIn(own).some(isOfBible);
  };
  const told = [asked, previous, paragraphAbove, lead, ownClause];
  return (
    isSpeech && (IS_BIBLES.test(asked) || (!isOfSomebody(sentence) && told.some(tellsOfBible)))
  );
}

const FOR_CHILDREN = String.raw`\bfor (?:\w+ )*(?:children|kids|toddlers)\b|\bchildren[’']s\b`;
const ASKS_FOR_CHILDREN = new RegExp(FOR_CHILDREN, 'i');
/** "Write a letter", "Tell it for children", but not "The story of Zacchaeus" */
const ASKS_TO_MAKE_UP = new RegExp(
  String.raw`\ban?(?: [\w’'-]+){0,2} (?:story|illustration|poem|letter|play|skit|drama|dialogue|conversation|parable|allegory)\b|^(?:poem|letter|skit|dialogue|conversation)\b|\brole[- ]play|\bretell\b|\b(?:story|tell)\b.* (?:${FOR_CHILDREN})`,
  'i',
);
const mayHaveCharacters = (asked: string) =>
  ASKS_TO_MAKE_UP.test(asked) || ASKS_FOR_CHILDREN.test(asked);
/** "What excuses do people make?", but not "The wedding at Cana" */
const ASKS_FOR_TALK =
  /\b(?:objections|excuses|illustrations|wedding(?! (?:at|feast|garment|guests))|funeral|eulogy|farewell|retirement|newsletter|bulletin|announcements?|notices?|e-?mail)\b/i;
const IS_SCRIPTURE = /\b(?:[Pp]salmist|Scriptures?|Spirit)\b/;
/** "He says in Haggai" */
const IN_BOOK = /\b(?:says?|said|tells|promises|promised)\b[^“]{0,20} in (?:the )?\p{Lu}/u;
const isGod = (name: Name) => /^(?:christ|god|jesus|lord)$/.test(name.at(-1) ?? '');

/** Whether what is asked for has people speak who are in no book */
function mayMakeUp(
  asked: string,
  ownClause: string,
  speakers: readonly Name[],
  isOfBible: (name: Name) => boolean,
  isKnown: (name: Name) => boolean,
): boolean {
  // "Ryle wrote", but not "One wrote on a card"
  const isWritten = speakers.some(isKnown) && /\b(?:writes|wrote)\b/.test(ownClause);
  if (isWritten || IS_SCRIPTURE.test(ownClause)) return false;
  // Peter may tell children more than the Gospels have, but Jesus doesn't.
  return mayHaveCharacters(asked)
    ? !speakers.some(isGod) && !IN_BOOK.test(ownClause)
    : ASKS_FOR_TALK.test(asked) && !speakers.some(isOfBible);
}

/** "**Illustration.** My neighbour had a cat.", "Think of an adoption." */
const IS_STORY =
  /^\P{L}*(?:\p{L}+ ){0,2}(?:illustration|story)\b|\b(?:think of|imagine|picture|suppose) (?:an?|you)\b|\b(?:my|our) (?:\p{L}+ )?(?:neighbou?r|friend|grand\p{L}+|uncle|aunt|teacher|nurse|doctor)\b/iu;
