/**
 * Some lives and histories print what people say without quotation marks. No rule tells where such a
 * speech ends, so their paragraphs in which somebody may be speaking are cited without an author.
 */
import { unmarkedSpeech } from '@core/text/unmarkedSpeech';
import { plainText, type Section } from './book';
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
