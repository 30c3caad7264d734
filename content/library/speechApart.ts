/**
 * What people say without quotation marks is cited without an author: the paragraphs of a conversation,
 * and in some lives and histories, where no rule tells where a speech ends, all in which somebody may be
 * speaking.
 */
import { unmarkedSpeech } from '@core/text/unmarkedSpeech';
import { type Block, plainText, type Section } from './book';
import { curlQuotes } from './typography';

const IN_PERSON = /(?<!\p{L})(?:I|me|my|thee|thou|thy|ye|you|your)(?![\p{L}.])/u;
const MAY_SPEAK =
  /[?!]|(?<!\p{L})(?:I|me|my|mine|thee|thou|thy|thine|ye|you|yours?|we|us|ours?(?! (?:blessed )?(?:Lord|Saviour|Redeemer|Scots)))(?![\p{L}.])/iu;
/** How the author himself speaks to his readers. */
const OWN_WE =
  /(?<!\p{L})(?:(?:as|whom) we have (?:\p{L}+ )?(?:said|seen)|we (?:find|infer|learn|read|(?:are|were) (?:not )?told|may (?:\p{L}+ )?(?:believe|conclude|infer|suppose))|(?:gives|informs|teaches|tells) us)(?!\p{L})/giu;

/** There he speaks himself. */
const PREFACE = /^(?:The )?(?:Introduction|Preface)\b/;
/** In fewer, he only quotes somebody. */
const FEWEST_SPEECHES = 10;

/** "Mr. K. But where is it?", "Smith—What is it?" or "A. B.—Yes.", but not "II. The Lamp" */
const SPEAKER =
  /^((?:(?:Dr|Miss|Mrs?)\.? )?(?!(?:Ans\p{L}*|Dr|Mrs?|Rev|St|[IVXL]+)\b)(?:\p{Lu}\p{L}*\.? ?){1,2})(?:(?<=\. )“?|— ?|: )(?=\p{Lu})(?!\p{Lu}\.)/u;
const FEWEST_TURNS = 3;
/** Between two speeches, one may go on, or the book tells something. */
const LONGEST_GAP = 4;

export function withConversationsApart(section: Section): Section {
  const speeches = section.blocks.flatMap((block, at) => {
    const text = block.type === 'p' ? curlQuotes(plainText(block.text)) : '';
    const name = SPEAKER.exec(text)?.[1]?.replace(/\P{L}+$/u, '');
    return name ? { at, name, maySpeak: MAY_SPEAK.test(text) } : [];
  });
  // The heads of a list don't take turns.
  const turns = speeches.filter(
    ({ name }, at) => name === speeches[at - 2]?.name && name !== speeches[at - 1]?.name,
  );
  if (turns.length < FEWEST_TURNS) return section;
  // "Dr. Ray" may become "Dr. R." after his first speech.
  const spoken = speeches.filter(
    ({ name }) => speeches.filter((speech) => name.startsWith(speech.name)).length > 1,
  );
  const inPerson = spoken.filter(({ maySpeak }) => maySpeak);
  if (inPerson.length * 3 < spoken.length) return section;
  const blocks = section.blocks.map((block, at): Block => {
    const last = spoken.findLast((speech) => speech.at <= at)?.at ?? -Infinity;
    const next = spoken.find((speech) => speech.at >= at)?.at ?? Infinity;
    const isSpoken = next - last <= LONGEST_GAP && block.type === 'p';
    return isSpoken ? { ...block, author: block.author ?? '' } : block;
  });
  return { ...section, blocks };
}

export function withSpeechApart(sections: Section[]): Section[] {
  const texts = sections.map(({ blocks }) =>
    blocks.map((block) =>
      block.type === 'p' && block.author === undefined ? curlQuotes(plainText(block.text)) : '',
    ),
  );
  if (!printsSpeechUnmarked(texts.flat())) return sections;
  return sections.map((section, index) => ({
    ...section,
    blocks: section.blocks.map((block, at) =>
      MAY_SPEAK.test(withoutOwn(texts[index]?.[at] ?? '')) && !PREFACE.test(section.title)
        ? { ...block, author: '' }
        : block,
    ),
  }));
}

/** Some speeches have their marks, and are cited apart from the words around them. */
const withoutOwn = (text: string) => text.replace(/“[^“”]*”/g, '').replace(OWN_WE, '');

/** It tells of others, and where it has "I" or "you", it often says who speaks. */
function printsSpeechUnmarked(texts: string[]): boolean {
  const unmarked = texts.filter((text) => !/[“”]/.test(text));
  const inPerson = unmarked.filter((text) => IN_PERSON.test(text));
  const spoken = inPerson.filter((text) => unmarkedSpeech(text).length > 0);
  const isTold = inPerson.join('').length < unmarked.join('').length / 2;
  return isTold && spoken.length > Math.max(FEWEST_SPEECHES, inPerson.length / 3);
}
