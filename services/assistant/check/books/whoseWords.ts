/**
 * Whose words a book prints: it may tell so beside them, at the end of the paragraph before ("Calvin says:—"), or
 * below a hymn ("Thomas Moore, 1816"). The answer shows that print, and says if it doesn't name whom it should.
 */
import { plainWords } from '@core/text/plainWords';
import { HAS_SAID } from '@core/text/sayingVerbs';
import { splitSentences } from '@core/text/sentences';
import { textOf } from '@core/text/spans';
import type { PassageRow } from '../../../search/passages';
import { ownWords, quotationsIn } from '../../../search/quotedParts';
import { FEWEST_OF_NOBODY } from '../finding';
import type { PrintedTexts } from '../printedTexts';
import { isNamed, NAME, type Name, withoutMentioned } from '../reading/names';
import type { QuotedWords } from '../reading/surroundings';
import { HE_SAYS, printedAround } from '../words/printedAround';
import { countWords, isQuotedFrom, textAround } from '../words/printedWords';
import type { createKnownNames } from './knownNames';
import type { Source } from './sourceNames';

/** "And in another place he says —" */
const LEADS_ON = /[:—–-]\W*$/;
/** "Whitefield’s biographer wrote", but not "Whitefield’s motto was" or "his last saying" */
const OTHER_SAID = new RegExp(String.raw`\b(?!\p{L}+ing\b)${HAS_SAID}`, 'iu');
/** “I went to America,” he says, “to convert the Indians” */
const HE_SAYS_WITHIN = new RegExp(`[”’] (?:he|she) ${HAS_SAID}[^“‘]*[“‘]`, 'u');
const LACKS_NAME = /^, without .*?([\p{L}-]+)’s name$/u;
/** Before the words, perhaps in another spelling: "Livingston" */
const hasName = (text: string, surname: string) =>
  plainWords(text).includes(` ${plainWords(surname).trim().replace(/e$/, '')}`);
const GENITIVE = /[’']s?$/;
const GENITIVES = /\p{L}+[’']s?(?!\p{L})/gu;
const IT_IS = /^\P{L}*(?:It|These|This|That) (?:is|are|was|were)\b/u;
const OWNER = new RegExp(
  String.raw`(?<=\b[Tt]he (?:[\p{Ll}-]+ ){1,3}of )${NAME}|${NAME}(?<=[’']s?)(?= \p{Ll})`,
  'gu',
);
const HAS_VERB = new RegExp(HAS_SAID, 'iu');

/** “…” says Baxter; “…” — Baxter; “…” So Baxter; but not “…” Baxter was ill. */
const NAMES_SPEAKER = /^[^\p{L}(—–]*(?:\p{Ll}|[(—–]|(?:So|Such|That|These|This|Thus)\b)/u;

/** What follows the end of a quotation, if it can tell whose that was */
function speakerBehind(after: string): string {
  const end = after.indexOf('”');
  const [next = ''] = end < 0 ? [] : splitSentences(after.slice(end + 1));
  return NAMES_SPEAKER.test(next) ? next : '';
}

const isPlaceIn = (clause: string, name: Name, mayBeFrom: boolean) =>
  plainWords(clause)
    .replaceAll(' the ', ' ')
    .match(` (?:at|in|near${mayBeFrom ? '|from' : ''}) ${name.join(' ')} `) !== null;

/** "—Hildersam.", of whom there need be no book */
const IS_SIGNED = new RegExp(String.raw`^\s*[—–]\s*${NAME}\.?\s*$`, 'u');

/** So many paragraphs or lines */
const LONGEST_STORY = 12;

interface Place {
  /** Whether the book has the words from somebody else */
  isQuoted: boolean;
  /** The print around them */
  around: string;
  /** Whether it names right beside them whoever is said to have them, if anybody is */
  isHis: boolean;
  /** What the print that is shown lacks of his name: ", without Wesley’s name" */
  nameNote: string;
}

export function createWhoseWords(
  library: PrintedTexts['library'],
  names: ReturnType<typeof createKnownNames>,
) {
  return { readPlace };

  function namesSomebody(text: string, isKnown: boolean): boolean {
    const isMan = (it: Name) => !isKnown || names.isWriter(it) || names.isOfBible(it);
    return names.personsIn(text).some(isMan);
  }

  /** Whether a book's author names somebody there who may speak: not "he", "the Reformer" or "the Lord’s Supper" */
  function tellsWho(text: string): boolean {
    const own = ownWords(text);
    const isOther = (it: Name) => !names.isOfBible(it) && library.isProperName(it.at(-1) ?? '');
    return (
      !HE_SAYS.test(own) &&
      (names.personsIn(own).some((it) => names.isWriter(it) || isOther(it)) ||
        names.personsIn(withoutMentioned(own).replace(GENITIVES, '')).some(names.isOfBible))
    );
  }

  /** `writer`: of the book, which may have pieces by others */
  function readPlace(source: Source, writer: string, quotation: QuotedWords): Place {
    const { text, author = '', title, sectionTitle = '' } = source;
    const found = textAround(text, quotation.words);
    const { before, words, after } = found ?? { before: text, words: '', after: '' };
    const isInterrupted = HE_SAYS_WITHIN.test(words);
    const isQuoted =
      isInterrupted ||
      quotationsIn(text).some((it) => isQuotedFrom(textOf(text, it), quotation.words));
    const hasMarks = /[“”]/.test(text);
    const behind = isQuoted && hasMarks ? [speakerBehind(after)] : splitSentences(after);
    // Of "Jamieson, Fausset and Brown" each wrote a part; but an editor wrote none of the hymns.
    const isWritersOwn =
      !author || isNamed(plainWords(author).trim().split(' ').at(-1) ?? '', writer);
    const beside = [
      author,
      isWritersOwn ? writer : '',
      splitSentences(before).at(-1) ?? '',
      /[“”]/.test(words) ? ownWords(words) : '',
      behind[0] ?? '',
    ];
    const own = hasMarks ? ownWords(before) : author && before;
    // "As one has well said", but neither "Again:" nor "He says"
    const isLedUpTo = namesSomebody(own, true) || (HAS_VERB.test(own) && !HE_SAYS.test(own));
    const mayBeOthers = isQuoted || !author;
    const isNamedHere = !!author && nameNote([...beside, before], quotation) === '';
    const isElsewhere = mayBeOthers && !isLedUpTo && !isNamedHere;
    const { above, below } = isElsewhere
      ? library.passagesAround(source)
      : { above: [], below: [] };
    const { earlier, last } = introductionIn(above);
    const lead = LEADS_ON.test(last) ? [earlier, last].filter(Boolean).join(' ') : '';
    const namesHim = (it: string) => nameNote([it], quotation) === '';
    // The story of a hymn stands above it.
    const story = author
      ? []
      : above.slice(-LONGEST_STORY).flatMap((it) => splitSentences(it.text));
    const his = namesHim(lead) ? '' : story.findLast(namesHim);
    const introduction = [his, lead].filter(Boolean).join(' … ');
    const signature = author ? '' : signatureIn(below);
    const namesWhom = splitSentences(before).some(namesHim) ? namesHim : namesSomebody;
    const around = printedAround(text, quotation.words, namesWhom, introduction);
    const shown = [around, signature].filter(Boolean).join(' … ');
    // The book of his life may quote him.
    const naming = [...beside.slice(0, 2), shown, ...(isQuoted ? [title, sectionTitle] : [])];
    const note = nameNote(naming, quotation);
    const [, lacking = ''] = LACKS_NAME.exec(note) ?? [];
    // Few words may stand there by chance.
    const isNoted =
      !lacking ||
      (!hasName(before, lacking) &&
        (quotation.numbers.length > 0 || countWords(quotation.words) >= FEWEST_OF_NOBODY));
    return {
      isQuoted,
      around: shown,
      isHis: nameNote([...beside, last, signature], quotation) === '',
      nameNote: !isNoted || (note && !author && namesHim(writerAround(source))) ? '' : note,
    };
  }

  /** A paragraph that quotes somebody names no author, though those beside it have one. */
  function writerAround(source: Source): string {
    const { above, below } = library.passagesAround(source);
    const beside = [above.findLast((it) => it.author), below.find((it) => it.author)];
    const [writer = '', ...others] = new Set(beside.flatMap((it) => it?.author ?? []));
    return others.length === 0 ? writer : '';
  }

  /** The sentence that leads up to a paragraph, with the last one before it that names somebody */
  function introductionIn(above: PassageRow[]) {
    const sentences = above
      .filter(({ kind, author, text }) => kind !== 'break' && (author || LEADS_ON.test(text)))
      .flatMap(({ id, text }) => splitSentences(text).map((sentence) => ({ id, sentence })));
    const last = sentences.at(-1);
    const at = sentences.findLastIndex(({ sentence }) =>
      // “Pliny to Trajan:
      tellsWho(LEADS_ON.test(sentence) ? sentence.replace(/^“/, '') : sentence),
    );
    const earlier = sentences[at];
    if (!last) return { earlier: '', last: '' };
    const isNext = at === sentences.length - 2 && last.id - (earlier?.id ?? 0) <= 1;
    const isAbove = last.id === above.at(-1)?.id;
    return {
      earlier: earlier && earlier !== last ? `${earlier.sentence}${isNext ? '' : ' …'}` : '',
      last: `${last.sentence}${isAbove ? '' : ' …'}`,
    };
  }

  /** "Vs. 1, 2, by Thomas Moore, 1816.", below a hymn's last verse */
  function signatureIn(below: PassageRow[]): string {
    const end = below.findIndex(
      ({ kind, author, text }) => author || kind === 'break' || LEADS_ON.test(text),
    );
    return below
      .slice(0, end < 0 ? below.length : end)
      .filter(
        ({ kind, text }) =>
          kind === 'line' && (IS_SIGNED.test(text) || names.personsIn(text).some(names.isWriter)),
      )
      .map(({ text }) => text)
      .join(' ');
  }

  /**
   * ", without Wesley’s name", if he is said to have words that stand in a print without it; ", with only the surname
   * ‘Newton’", if it may be another's
   */
  function nameNote(naming: readonly string[], quotation: QuotedWords): string {
    const said = quotation.speakers.length > 0 ? quotation.speakers : ownersIn(quotation);
    const speakers = said
      // "Easter: “Christ the Lord is risen today”"
      // Nor is Genesis a man.
      .filter(
        (it) => names.isWriter(it) || !(names.isInBible(it.at(-1) ?? '') || names.isOfBible(it)),
      )
      // "On 24 May 1738, in London: “…”", "In a letter from Oxford"
      .filter((it) => !isPlaceIn(quotation.fullClause, it, !names.isWriter(it)))
      // "In New Jersey", "The Otterbein Hymnal"
      .filter((it) => it[0] !== 'new' && it.at(-1) !== 'hymnal')
      // "The King of Burma"
      .filter((it) => !it.includes('of') || names.surnameOf(it) !== it.at(-1))
      // "Henry M. Field", "Justin Martyr", but not "the field"
      .filter((it) => it.some((word) => word.length === 1 || library.isProperName(word)))
      // "Book I"
      .filter((it) => names.surnameOf(it).length > 1);
    const men = speakers
      .map((it) => ({ ...writtenName(it, quotation), named: names.howNamedIn(naming, it) }))
      .filter(({ surname }) => surname);
    const man = men.find(({ named }) => named === 'by surname') ?? men[0];
    if (!man || men.some(({ named }) => named === 'fully')) return '';
    return man.named === 'by surname'
      ? `, with only the surname ‘${man.surname}’`
      : `, without ${man.named === 'as another' ? man.whole : man.surname}’s name`;
  }

  /** "The motto of Whitefield was “”", "What was Whitefield’s motto? It was “”" */
  function ownersIn({ fullClause, ownClause, sentencesAbove }: QuotedWords): Name[] {
    const above = IT_IS.test(ownClause) ? (sentencesAbove.at(-1) ?? '') : '';
    const [lead = ''] = `${above} ${fullClause}`.split('“');
    return OTHER_SAID.test(lead)
      ? []
      : [...lead.matchAll(OWNER)].flatMap(([name]) => names.personsIn(name));
  }

  /** "Müller", but not "He read Luther’s preface, and wrote" */
  function writtenName(speaker: Name, { fullClause, context }: QuotedWords) {
    const text = `${fullClause} ${context}`;
    const words = [...text.matchAll(/[\p{L}\p{M}’']+/gu)];
    const at = words.findIndex(({ 0: word, index }) => {
      if (plainWords(word.replace(GENITIVE, '')).trim() !== names.surnameOf(speaker)) return false;
      const [clause = ''] = text.slice(index + word.length).split('“');
      return !/[’']s$/.test(word) || !OTHER_SAID.test(clause);
    });
    const last = words[at];
    // "JFB" is short for the writers of a book.
    if (!last || /^\p{Lu}{2,4}$/u.test(last[0])) return { surname: '', whole: '' };
    const isHis = ({ 0: word }: RegExpExecArray) => speaker.includes(plainWords(word).trim());
    const first = words[words.slice(0, at).findLastIndex((it) => !isHis(it)) + 1];
    const surname = last[0].replace(GENITIVE, '');
    return { surname, whole: text.slice(first?.index, last.index) + surname };
  }
}
