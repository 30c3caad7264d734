/**
 * There are more ways to set a saying than anybody can list. So whatever an answer may give as somebody's words is
 * looked for in print, and where none of his stand there, it says so: of an invention, and of a summary too.
 */
import { lookedUp } from '@contract/assistantService';
import { FUZZY_STOP_WORDS } from '@core/text/fuzzy/tokens';
import { HAS_SAID, SAYS } from '@core/text/sayingVerbs';
import { looksLikeTitle } from '../books/sourceNames';
import type { PrintedTexts } from '../printedTexts';
import {
  cellsOf,
  IS_OLD,
  isHeading,
  isItem,
  isRow,
  LEAD,
  partsOf,
} from '../reading/answerSentences';
import type { KnownMen } from '../reading/madeUp';
import { NAME, type Name, withoutMentioned } from '../reading/names';
import { insertNote } from '../reading/sourceMarks';
import { countWords } from '../words/printedWords';

/** "Luther taught that", "Wesley said the hills", "as Calvin has it", "a line from Ryle", "So begins the Creed" */
const GIVES_WORDS = new RegExp(
  [
    String.raw`(?<!\bwho )\b(?:said(?! so\b| nothing\b)|says|saying(?= that|[,:])|replied|replies|quipped|joked|answered|remarked|remarks|admitted|confessed|(?:liked|loved|used) to (?:say|tell)|(?:had|has) (?:it|this to say)|(?:lays?|laid|puts?) it)\b`,
    String.raw`(?<!\bwho )(?:${HAS_SAID}|\b(?:agrees|believe[ds]|thinks|thought)\b)(?: (?!about\b|an?\b|his\b|of\b|on\b|the\b|who\b)\p{L}+){0,5}(?: that| how|,[\s*_]*$)`,
    String.raw`\bIn [^,:]{2,40} words[,:]`,
    String.raw`\b(?:telling|tells|told)\b[^.]{0,40}\bthat\b`,
    String.raw`\b(?:begins|opens|reads) (?:so|thus|with)\b|^\W*So (?:begins|says)\b`,
  ].join('|'),
  'iu',
);
const HAS_VERB = new RegExp(SAYS, 'iu');
/** "A line from Spurgeon", but not where that stands beside it */
const TELLS_OF_WORDS = /\b(?:lines?|mottos?|quot\w+|remarks?|sayings?|words) (?:by|from|was)\b/i;
/** "Mercy is a ladder, writes Ames" */
const IS_SAID_BEHIND = new RegExp(String.raw`\p{L}[,?!*_]+\s+${HAS_SAID}\s+(?=${NAME})`, 'u');
/** "(Richard Hurd)", "— Luther, 1520", "**Ryle:**", a cell or a line with nothing but the name */
const BEFORE_LABEL = /(?:^|[(—–|:>~·]|[.!?…]["”’)*_]*\s)(?:\P{L}|also |from |by |a sermon of )*$/u;
const BEHIND_LABEL = /^[\s*_]*(?:$|[)|:—–·\n])/u;
const IS_SIGNED = /[(—–~](?:\P{L}|also |from |by |a sermon of )*$/u;
const INITIALS = /(?<!\p{L})(?:\p{Lu}\.)+$/u;
const IS_PLACE = /\b(?:Chapel|Church|College|Hall|Road|School|Street)$/;
/** "Luther’s", "Shorter Catechism. What" */
const ENDING = /[’']s?$|(?<=\p{L}{3})\.(?:\s.*)?$/u;
/** With no more words beside it, and a title, a line is only a name. */
const LONGEST_LABEL = 4;
/** In italics, as titles are */
const IN_ITALICS = /(?<!\*)\*(?!\*)[^*]+\*(?!\*)|_[^_]+_/g;
const FEWEST_SAID = 4;
const HE = /\b(?:he|she)\b/i;
/** "His rule for them was simple: …" */
const HIS_WORD =
  /\b(?:his|her) (?:\p{Ll}+ )?(?:advice|answer|counsel|motto|prayer|reply|rule|saying|word|words)\b/iu;
const LAST_WORDS = /\b(?:dying|final|last) words\b[^.]{0,30}\b(?:are|were)\b/i;
/** What speaks of him is not said by him. */
const TELLS_OF_HIM = /\b(?:he(?! (?:that|who)\b)|him(?! (?:that|who)\b)|his|she|her|hers)\b/i;
const LEADS_ON = /:[\s*_]*$/;
const LEADS_TO_WORDS =
  /\b(?:favou?rites|gems?|(?:one-?)?liners?|lines?|prayed|prayers?|prays|puts? it|quot\w+|said|says|sayings?|thoughts?|words|writes|wrote)\b/i;
const IS_ITALIC = /^[^\p{L}*_]*[*_][^*_]+[*_][^\p{L}*_]*$/u;
const IS_QUESTION = /\?[\s*_|]*$/;
/** Who is named in the Bible is mostly told of, and speaks like this. */
const IS_SPEECH = /\b(?:I|me|my|thou|thee|thy|thine|ye|you|your)\b/iu;
/** No prayer of today has these words: they give a sentence as Scripture. */
const IS_TOLD_OF_OLD = /\b(?:unto|doth|saith|spake|shalt|\p{Ll}{3,}(?<!t)eth)\b/u;
const IS_WORK = /\p{L} (?:Catechism|Confession|Creed)$|^Didache$/u;
/** A source's number behind the words would say that it has them. */
const END = /(?:\s*\[\d+\])+[.,;]?[\s*_|]*$|[\s|]*$/;
/** "What does he say?", "Sayings on prayer" */
const ASKS_FOR_WORDS = /\b(?:quot\w+|said|say|says|sayings?|words|wrote)\b/i;
/** What is in print, and notes: they may have stops and lines of their own. */
const PRINTED = /["“‘][^“”‹›]*["”’][\s*_.]*‹[^‹›]*›|“[^“”]*”|‹[^‹›]*›/g;

const hasLetter = (text: string) => /\p{L}/u.test(text);

/** "When Polycarp", "All of Wesley" */
const LITTLE_WORD = [
  ...FUZZY_STOP_WORDS,
  'after',
  'all',
  'ask',
  'both',
  'hear',
  'like',
  'quote',
  'read',
  'since',
  'though',
  'while',
  'yet',
].join('|');
const BEHIND_LITTLE_WORDS = new RegExp(
  String.raw`(?<=^(?:(?:${LITTLE_WORD})\s+)*)(?!(?:${LITTLE_WORD})\s)`,
  'iu',
);
/** "*Key quote:*" */
const IS_QUOTATION = /\b(?:(?:best|famous|key) \p{L}+|motto|quot\w+|saying)\b/iu;

const CLOSES_LETTER = /(?:^|\n)(?:[^\s.]+\s){0,4}[^\s.]+,\s*$/;
const IS_SUPPOSED = /\b(?:could|might|would) have\b/i;
/** "A creed, he warned in that book, is a fence" */
const IS_INTERRUPTED = new RegExp(
  String.raw`[,.?!]\s(?:he|she|${NAME})\s(?:\p{Ll}+\s)?${HAS_SAID}(?:\s(?:in|to)\s[^,.]{1,30})?,\s`,
  'u',
);
const IS_SAID = new RegExp(HAS_SAID, 'iu');
const HAST_SAID = /\b(?:thou|you)(?: hast| have|[’']ve)? (?:said|saidst|promised)\b/i;
const IS_SENTENCE = /(?:\s\S+){4}[.!]["”’*_\s]*$/;
/** ‘When a man stops believing in God, he believes in anything.’ */
const HAS_OWN_QUOTATION = /‘\p{Lu}(?:[^’]|’(?=\p{L})){25,}[.!,]’/u;

interface Named {
  name: string;
  index: number;
  /** "Allen’s translation": it says nothing of Allen himself. */
  isOwner: boolean;
}

interface Tools extends KnownMen, Pick<PrintedTexts['library'], 'isProperName'> {
  /** Whether a verse has it in other words, or is named */
  isRetold(text: string): boolean;
  /** Whether it stands in print, whoever has it there */
  isKnown(text: string): boolean;
}

export function createUnquotedMen(
  { personsIn, isWriter, isOfBible, isProperName, isRetold, isKnown }: Tools,
  asked: string,
) {
  /** Those who lead up to what follows */
  let above: string[] = [];
  /** Or who may: "Moule has a picture for that:" */
  let aboveItalics = '';
  /** Whom "he" may be */
  let last = '';
  /** Those of a table's columns */
  let heads: string[] = [];
  /** What stands before, if it may be somebody's words */
  let before: 'print' | 'question' | 'saying' | 'words' | '' = '';

  const asksForWords = ASKS_FOR_WORDS.test(asked);
  // "The Christian System" is nobody.
  const hasSurname = (name: Name) => isProperName(name.at(-1) ?? '') || isWriter(name.slice(-1));
  const isMan = ({ name }: Named) =>
    IS_WORK.test(name) || personsIn(name).some((it) => isWriter(it) && hasSurname(it));
  const isNamedInBible = ({ name }: Named) =>
    personsIn(name).some((it) => isOfBible(it) && hasSurname(it));

  return function withUnquotedMen(text: string, isPrintNext: boolean): string {
    const pieces = piecesOf(text);
    const shown = [...pieces];
    for (let at = 0; at < pieces.length; at += 1) {
      const name = speakerOf(pieces, at, isPrintNext);
      if (name === undefined || isKnown(pieces[at] ?? '')) continue;
      at = endOfSaying(pieces, at);
      const piece = pieces[at] ?? '';
      shown[at] = insertNote(piece, piece.search(END), lookedUp(`in no text here${whose(name)}`));
    }
    return shown.join('');
  };

  /** Whose words a piece may have, that has none in print; the name is empty if the answer has none. */
  function speakerOf(
    pieces: readonly string[],
    at: number,
    isPrintNext: boolean,
  ): string | undefined {
    const piece = pieces[at] ?? '';
    if (!hasLetter(piece)) return undefined;
    const own = piece.replace(PRINTED, '');
    const earlier = last;
    const he = [HE, LAST_WORDS, HIS_WORD].some((it) => it.test(own)) ? earlier : '';
    // "Calvin trusted in Christ": he is still Calvin.
    const isSubject = ({ index }: Named) => !/\p{L}{4}/u.test(own.slice(0, index));
    const named = namesIn(own).findLast(
      (it) => !it.isOwner && (isMan(it) || (isNamedInBible(it) && isSubject(it))),
    );
    if (named) last = isMan(named) ? named.name : '';
    const behind = before;
    // What an answer says behind a list is its own.
    const isLed = (isItem(piece) || behind === '') && menIn(own).length === 0;
    const led = isLed ? above : [];
    if (!isItem(piece)) above = [];
    if (own !== piece) {
      before = 'print';
      return undefined;
    }
    if (isRow(piece) && !isRow(pieces[at - 1] ?? '')) heads = cellsOf(piece);
    const labels = labelsIn(piece);
    const isLabel = isOnlyLabel(piece, labels);
    if (isHeading(piece) || LEADS_ON.test(piece)) {
      // On a slide the saying may be the heading.
      if (isLabel && behind === 'saying') return labels[0];
      // "Ryle gives five reasons:"
      const men = LEADS_TO_WORDS.test(piece) ? [...menIn(piece), he].filter(Boolean) : [];
      above = isHeading(piece) && labels.length > 0 ? labels : men;
      aboveItalics = menIn(piece)[0] ?? he;
      before = isHeading(piece) && IS_SENTENCE.test(piece) ? 'saying' : '';
      return undefined;
    }
    const ledItalics = IS_ITALIC.test(piece) && behind === '' ? aboveItalics : '';
    const following = pieces.slice(at + 1).find(hasLetter);
    const isBesidePrint =
      behind === 'print' || (following ? following.search(PRINTED) >= 0 : isPrintNext);
    if (isLabel) {
      before = '';
      // "2. R. A. Torrey", in a key; "Yours in Christ," and below it who writes the letter
      const isOthers = isItem(piece) || CLOSES_LETTER.test(pieces.slice(0, at).join(''));
      if (behind === 'words' && !isBesidePrint && !isOthers) return labels[0];
      above = behind ? [] : labels;
      return undefined;
    }
    if (labels.length === 0 && countWords(piece) < FEWEST_SAID) return undefined;
    const isQuoted = !/[‘"?]/.test(piece) || HAS_OWN_QUOTATION.test(piece);
    if (isQuoted && isAmongQuotations(pieces, at)) return '';
    before = IS_QUESTION.test(piece) ? 'question' : 'words';
    return (
      speakerIn(piece, he, isBesidePrint) ??
      (isRow(piece) ||
      (TELLS_OF_HIM.test(piece) && !IS_WORK.test(led[0] ?? '')) ||
      before === 'question'
        ? undefined
        : led[0]) ??
      (ledItalics || undefined) ??
      (isRow(piece) ? headOf(piece) : undefined) ??
      // “Son, thy sins are forgiven thee,” said the father
      (HAS_OWN_QUOTATION.test(piece) &&
      IS_OLD.test(piece) &&
      IS_SAID.test(piece) &&
      !isRetold(piece)
        ? ''
        : undefined) ??
      // “Two favourites:”, after he was named, or by whom the question asks for
      (HAS_OWN_QUOTATION.test(piece) ? earlier || menIn(asked)[0] : undefined)
    );
  }

  function speakerIn(piece: string, he: string, isBesidePrint: boolean): string | undefined {
    // "Hood’s book is *Isaac Watts: His Life*."
    const text = piece.replace(IN_ITALICS, (it) => (looksLikeTitle(it.slice(1, -1)) ? '' : it));
    const men = menIn(text);
    if (IS_TOLD_OF_OLD.test(text) && men.length === 0 && !isRetold(text)) return '';
    const [lead = ''] = LEAD.exec(text) ?? [];
    const words = text.slice(lead.length);
    // "To Ellen I would say: …"
    if (lead && !/\bI\b/.test(lead) && countWords(words) >= FEWEST_SAID) {
      const speaker = namesIn(withoutMentioned(lead)).at(-1) ?? namesIn(lead)[0];
      if (speaker && (isMan(speaker) || (isSpoken(speaker, lead, words) && !isRetold(text))))
        return speaker.name;
      // "Thou hast said, …", in a prayer
      if (!speaker && HAST_SAID.test(lead)) return isRetold(words) ? undefined : '';
      if (!speaker && IS_QUOTATION.test(lead)) return last;
      const isHis = HIS_WORD.test(lead) || (HE.test(lead) && IS_SAID.test(lead));
      // Whom the answer means by "he" isn't certain.
      if (!speaker && isHis) return he || /\[\d/.test(text) ? '' : undefined;
    }
    if (isSaidInItalics(text) && !isRetold(text)) return men[0] ?? he;
    // "He would have said"
    if (IS_SUPPOSED.test(text)) return undefined;
    const isGiven =
      IS_INTERRUPTED.test(text) ||
      LAST_WORDS.test(text) ||
      GIVES_WORDS.test(text) ||
      IS_SAID_BEHIND.test(text) ||
      (TELLS_OF_WORDS.test(text) && !isBesidePrint);
    // "Organist: Mary Wells"
    if (men.length > 0)
      return isGiven ? reported(text, men[0]) : LEADS_ON.test(lead) ? undefined : labelsIn(text)[0];
    return isGiven && he && !isRetold(text) ? reported(text) : undefined;
  }

  /** "— C. H. Spurgeon, *Around the Wicket Gate*" */
  function isOnlyLabel(piece: string, [label = '']: readonly string[]): boolean {
    const [lead = '', ...others] = label ? piece.split(label) : [];
    const rest = `${lead} ${others.join(' ').replace(IN_ITALICS, '')}`;
    return (
      label !== '' && countWords(rest) <= LONGEST_LABEL && !hasLetter(LEAD.exec(piece)?.[0] ?? '')
    );
  }

  /** Of Paul an answer mostly tells: "**Paul:** A tentmaker from Tarsus" */
  function isSpoken({ name }: Named, lead: string, words: string): boolean {
    const mayBeLabel = personsIn(name).some(isOfBible) && (IS_SPEECH.test(words) || asksForWords);
    return !TELLS_OF_HIM.test(words) && (HAS_VERB.test(lead) || mayBeLabel);
  }

  /** "I have sold him", in the column of Judas */
  function headOf(row: string): string | undefined {
    const head = heads[cellsOf(row).findIndex((it) => /\b(?:I|me|my)\b/.test(it))] ?? '';
    return namesIn(head).length > 0 ? '' : undefined;
  }

  function namesIn(text: string): Named[] {
    return (
      [...text.matchAll(new RegExp(NAME, 'gu'))]
        .map(({ 0: written, index }) => {
          const start = written.search(BEHIND_LITTLE_WORDS);
          // "G.K. Chesterton"
          const [initials = ''] = (start === 0 && INITIALS.exec(text.slice(0, index))) || [];
          const name = initials + written.slice(start).replace(ENDING, '');
          return { name, index: index + start - initials.length, isOwner: /[’']s?$/.test(written) };
        })
        .filter(({ name }) => name && !IS_PLACE.test(name))
        // "He taught at St Andrews"
        .filter((it) => it.isOwner || !/\b(?:at|in) $/i.test(text.slice(0, it.index)))
        .filter((it) => isMan(it) || personsIn(it.name).length > 0)
    );
  }

  function menIn(text: string): string[] {
    return namesIn(text)
      .filter(isMan)
      .map(({ name }) => name);
  }

  function labelsIn(text: string): string[] {
    const isLabel = ({ name, index }: Named) => {
      const lead = text.slice(0, index);
      const isBounded =
        BEFORE_LABEL.test(lead) && BEHIND_LABEL.test(text.slice(index + name.length));
      return isBounded || IS_SIGNED.test(lead) || (IS_WORK.test(name) && isHeading(text));
    };
    return namesIn(text)
      .filter((it) => isMan(it) && isLabel(it))
      .map(({ name }) => name);
  }
}

/** What somebody is only reported to have said need not be his to the letter. */
const REPORTED = 'word for word';
function whose(name: string): string {
  if (name === REPORTED) return ` ${REPORTED}`;
  return name && ` as ${name}’s words`;
}

/** "Luther taught that", but not "as Luther has it, …" */
const IS_REPORTED = /\b(?:he|how|she|that|they|why)\b/i;
const reported = (text: string, name = '') => (IS_REPORTED.test(text) ? REPORTED : name);

/** Each sentence, or a whole heading or row of a table */
function piecesOf(text: string): string[] {
  const hidden = text.replace(
    PRINTED,
    (it) => `‹${'_'.repeat(it.length - 2)}${/[.!?][”’]/.test(it) ? '.' : '_'}`,
  );
  const parts = hidden
    .split(/(?<=\n)/)
    .flatMap((line) =>
      isRow(line) || isHeading(line) ? line : partsOf(line).map((it) => it.text),
    );
  let at = 0;
  return parts.map((part) => {
    at += part.length;
    return text.slice(at - part.length, at);
  });
}

/** "1. ", "**People:** " */
const ENTRY = /^\s*(?:[-+•*]\s|\d+[.)]\s|[*_]*\p{Lu}[^:“”.!?\n]{0,30}:)/u;
/**
 * "2. Honour the king’s chariot.", where others beside it are nothing but verses, or a line of a reading that has more
 * of these than of others
 */
function isAmongQuotations(pieces: readonly string[], at: number): boolean {
  const isQuotation = (piece: string) =>
    piece.search(PRINTED) >= 0 && !hasLetter(piece.replace(ENTRY, '').replace(PRINTED, ''));
  const isEntry = (piece: string) => ENTRY.test(piece);
  const quotations = pieces.filter(isQuotation);
  const isAlone =
    !isRow(pieces[at] ?? '') && (at === 0 || /\n\s*$/.test(pieces.slice(0, at).join('')));
  return isEntry(pieces[at] ?? '')
    ? quotations.filter(isEntry).length > 1
    : isAlone && quotations.length > 1 && quotations.length >= pieces.filter(hasLetter).length / 2;
}

/** "*Weep not for them,* he told the crowd" */
function isSaidInItalics(text: string): boolean {
  const [all = ''] = text.match(IN_ITALICS) ?? [];
  const words = all.slice(1, -1);
  return (
    countWords(words) > FEWEST_SAID && !looksLikeTitle(words) && IS_SAID.test(text.replace(all, ''))
  );
}

/** What follows on its line, and speaks of nobody, may still be a part of it. */
function endOfSaying(pieces: readonly string[], at: number): number {
  const isOver = (piece: string, index: number) =>
    index > at &&
    (/\n/.test(pieces[index - 1] ?? '') ||
      LEADS_ON.test(piece) ||
      /[‹“‘]/.test(piece) ||
      TELLS_OF_HIM.test(piece));
  const end = pieces.findIndex(isOver);
  return pieces.slice(0, end < 0 ? pieces.length : end).findLastIndex(hasLetter);
}
