/**
 * There are more ways to set a saying than anybody can list. So whatever an answer may give as somebody's words is
 * looked for in print, and where none of his stand there, it says so: of an invention, and of a summary too.
 */
import { lookedUp } from '@contract/assistantService';
import { HAS_SAID, SAYS } from '@core/text/sayingVerbs';
import { cellsOf, isHeading, isItem, isRow, LEAD, partsOf } from './answerSentences';
import type { KnownMen } from './madeUp';
import { NAME } from './names';
import { countWords } from './printedWords';
import { insertNote } from './sourceMarks';

/** "Luther taught that", "Wesley said the hills", "as Calvin has it", "a line from Ryle", "So begins the Creed" */
const GIVES_WORDS = new RegExp(
  [
    String.raw`\b(?:said(?! so\b)|says|saying|telling|replied|replies|quipped|joked|answered|remarked|remarks|admitted|confessed|(?:liked|loved|used) to (?:say|tell)|(?:had|has) (?:it|this to say)|(?:lays?|laid|puts?) it)\b`,
    String.raw`(?:${HAS_SAID}|\b(?:agrees?|agreed|believe[ds]?|thinks?|thought)\b)(?: (?!about\b|of\b|on\b)\p{L}+){0,5}(?: that| how|,[\s*_]*$)`,
    String.raw`\b(?:lines?|mottos?|quot\w+|remarks?|sayings?|words) (?:by|from|is|of|on|was)\b`,
    String.raw`\b(?:begins|opens|reads) (?:so|thus|with)\b|^\W*So (?:begins|says)\b`,
  ].join('|'),
  'iu',
);
const HAS_VERB = new RegExp(SAYS, 'iu');
/** "Mercy is a ladder, writes Ames" */
const IS_SAID_BEHIND = new RegExp(String.raw`\p{L}[,?!*_]+\s+${HAS_SAID}\s+(?=${NAME})`, 'u');
/** "(Richard Hurd)", "— Luther, 1520", "**Ryle:**", a cell or a line with nothing but the name */
const BEFORE_LABEL = /(?:^|[(—–|:>~·]|[.!?…]["”’)*_]*\s)(?:\P{L}|from |by |a sermon of )*$/u;
const BEHIND_LABEL = /^[\s*_]*(?:$|[)|:—–·\n])/u;
const IS_SIGNED = /[(—–~](?:\P{L}|from |by |a sermon of )*$/u;
/** "When Polycarp", "Luther’s" */
const FIRST_WORD =
  /^(?:After|And|As|Ask|Before|But|Hear|If|In|Like|On|Or|Quote|Read|Since|So|Then|Though|To|When|While|Yet)\s/;
const IS_PLACE = /\b(?:Chapel|Church|College|Hall|Road|School|Street)$/;
const ENDING = /[’']s?$|(?<=\p{L}{2})\.$/u;
/** With no more words beside it, and a title, a line is only a name. */
const LONGEST_LABEL = 4;
const TITLE = /([*_])[^*_]+\1/g;
const FEWEST_SAID = 4;
const HE = /\b(?:he|she)\b/i;
/** What speaks of him is not said by him. */
const TELLS_OF_HIM = /\b(?:he(?! (?:that|who)\b)|him(?! (?:that|who)\b)|his|she|her|hers)\b/i;
const LEADS_ON = /:[\s*_]*$/;
const IS_QUESTION = /\?[\s*_|]*$/;
/** Who is named in the Bible is mostly told of, and speaks like this. */
const IS_SPEECH = /\b(?:I|me|my|thou|thee|thy|thine|ye|you|your)\b/iu;
/** No prayer of today has these words: they give a sentence as Scripture. */
const IS_TOLD_OF_OLD = /\b(?:unto|doth|saith|spake|shalt|\p{Ll}{3,}(?<!t)eth)\b/u;
const IS_WORK = /\b(?:Catechism|Confession|Creed|Didache)$/;
/** A source's number behind the words would say that it has them. */
const END = /(?:\s*\[\d+\])+[.,;]?[\s*_|]*$|[\s|]*$/;
/** "What does he say?", "Sayings on prayer" */
const ASKS_FOR_WORDS = /\b(?:quot\w+|said|say|says|sayings?|words|wrote)\b/i;
/** What is in print, and notes: they may have stops and lines of their own. */
const PRINTED = /[“‘][^“”‹›]*[”’][\s*_.]*‹[^‹›]*›|“[^“”]*”|‹[^‹›]*›/g;

const hasLetter = (text: string) => /\p{L}/u.test(text);

interface Named {
  name: string;
  index: number;
  /** "Allen’s translation": it says nothing of Allen himself. */
  isOwner: boolean;
}

export function createUnquotedMen(
  { personsIn, isWriter }: Pick<KnownMen, 'personsIn' | 'isWriter'>,
  isRetold: (text: string) => boolean,
  asked: string,
) {
  /** Those who lead up to what follows */
  let above: string[] = [];
  /** Whom "he" may be */
  let last = '';
  /** Those of a table's columns */
  let heads: string[] = [];
  /** What stands before, if it may be somebody's words */
  let before: 'print' | 'question' | 'words' | '' = '';

  const isMan = ({ name }: Named) => IS_WORK.test(name) || personsIn(name).some(isWriter);
  const namesIn = (text: string): Named[] =>
    [...text.matchAll(new RegExp(NAME, 'gu'))]
      .map(({ 0: name, index }) => {
        const [first = ''] = FIRST_WORD.exec(name) ?? [];
        return {
          name: name.slice(first.length).replace(ENDING, ''),
          index: index + first.length,
          isOwner: /[’']s?$/.test(name),
        };
      })
      .filter(({ name }) => !/^The\b/.test(name) && !IS_PLACE.test(name))
      .filter((it) => isMan(it) || personsIn(it.name).length > 0);
  const menIn = (text: string) =>
    namesIn(text)
      .filter(isMan)
      .map(({ name }) => name);

  function labelsIn(text: string): string[] {
    return namesIn(text)
      .filter(isMan)
      .filter(({ name, index }) => {
        const lead = text.slice(0, index);
        const isLabel =
          BEFORE_LABEL.test(lead) && BEHIND_LABEL.test(text.slice(index + name.length));
        return isLabel || IS_SIGNED.test(lead);
      })
      .map(({ name }) => name);
  }

  /** Whose words a sentence may have, that has none in print; a name is empty that the answer doesn't tell. */
  function speakersIn(text: string, he: string[]): string[] {
    if (IS_TOLD_OF_OLD.test(text) && menIn(text).length === 0 && !isRetold(text)) return [''];
    const [lead = ''] = LEAD.exec(text) ?? [];
    const words = text.slice(lead.length);
    if (lead && countWords(words) >= FEWEST_SAID) {
      const speaker = namesIn(lead).at(-1);
      if (speaker && (isMan(speaker) || (isSpoken(lead, words) && !isRetold(text))))
        return [speaker.name];
      if (!speaker && HE.test(lead)) return he.length > 0 || !/\[\d/.test(text) ? he : [''];
    }
    const isGiven = GIVES_WORDS.test(text) || IS_SAID_BEHIND.test(text);
    const men = menIn(text);
    if (men.length > 0) return isGiven ? men : labelsIn(text);
    if (he.length > 0 && isGiven) return he;
    return TELLS_OF_HIM.test(text) || IS_QUESTION.test(text) ? [] : above;
  }

  /** "I have sold him", in the column of Judas */
  function headOf(row: string): string[] {
    const head = heads[cellsOf(row).findIndex((it) => IS_SPEECH.test(it))] ?? '';
    return namesIn(head).map(({ name }) => name);
  }

  /** Of Paul an answer mostly tells: "**Paul:** A tentmaker from Tarsus" */
  const isSpoken = (lead: string, words: string) =>
    !TELLS_OF_HIM.test(words) &&
    (HAS_VERB.test(lead) || IS_SPEECH.test(words) || ASKS_FOR_WORDS.test(asked));

  /** Each sentence, or each row of a table */
  function piecesOf(text: string): string[] {
    const hidden = text.replace(PRINTED, (it) => '‹'.padEnd(it.length, '_'));
    const parts = hidden.split('\n').some(isRow)
      ? hidden.split(/(?<=\n)/)
      : partsOf(hidden).map((it) => it.text);
    let at = 0;
    return parts.map((part) => {
      at += part.length;
      return text.slice(at - part.length, at);
    });
  }

  return function withUnquotedMen(text: string, isPrintNext: boolean): string {
    const pieces = piecesOf(text);
    return pieces
      .map((piece, at) => {
        if (!hasLetter(piece)) return piece;
        const own = piece.replace(PRINTED, '');
        const names = namesIn(own);
        const he = HE.test(own) && last ? [last] : [];
        const lastNamed = names.findLast((it) => !it.isOwner);
        if (lastNamed) last = isMan(lastNamed) ? lastNamed.name : '';
        const behind = before;
        before = own === piece ? '' : 'print';
        if (before === 'print') {
          if (!isItem(piece) && !isRow(piece)) above = [];
          return piece;
        }
        if (isRow(piece) && !isRow(pieces[at - 1] ?? '')) heads = cellsOf(piece);
        const labels = labelsIn(piece);
        if (isHeading(piece) || LEADS_ON.test(piece)) {
          const men = menIn(piece);
          above = isHeading(piece) ? labels : men.length > 0 ? men : he;
          return piece;
        }
        const words = countWords(piece);
        const [lead = '', ...others] = piece.split(labels[0] ?? '\n');
        const rest = lead + others.join(' ').replace(TITLE, '');
        const isOnlyLabel = labels.length > 0 && countWords(rest) <= LONGEST_LABEL;
        const following = pieces.slice(at + 1).find(hasLetter);
        const isBeforePrint = following ? following.search(PRINTED) >= 0 : isPrintNext;
        if (!isOnlyLabel && words >= FEWEST_SAID)
          before = IS_QUESTION.test(piece) ? 'question' : 'words';
        if (isOnlyLabel && (behind !== 'words' || isBeforePrint)) {
          above = behind ? [] : labels;
          return piece;
        }
        if (labels.length === 0 && words < FEWEST_SAID) return piece;
        const [name] = isRow(piece)
          ? [...speakersIn(piece, he), ...headOf(piece)]
          : speakersIn(piece, he);
        if (!isItem(piece) && !isRow(piece)) above = [];
        if (name === undefined) return piece;
        const whose = name && ` as ${name}’s words`;
        return insertNote(piece, piece.search(END), lookedUp(`in no text here${whose}`));
      })
      .join('');
  };
}
