/*
 * Searches the debates for a phrase and passes on the lookups of the lexicons. The catalog lists
 * the debates, and each id leads to a file that is flattened into paragraphs on its first reading.
 * Files are looked up when a search asks for them, so content that is built or replaced while the
 * program runs is picked up.
 */
import { join } from 'node:path';
import { DEBATE_CATALOG_FILE, type Debate, type DebateText, debateFile } from '@contract/debates';
import { normalizeDebateContent } from '@core/debates/readingText';
import { plainWords } from '@core/text/plainWords';
import { followEach, followFile, followJson } from './followedFiles';
import { followLexicons, type Lexicons } from './followLexicons';

/** A paragraph of a debate */
export interface OtherText {
  author: string;
  /**
   * Empty as read from the debate file; findElsewhere fills it in from the catalog.
   */
  title: string;
  text: string;
}

/**
 * A search goes through the whole catalog in order. With more debates than this, each file would
 * be dropped before its next use, and every search would read them all again.
 */
const MOST_FILES = 100;

interface Texts {
  texts: readonly OtherText[];
  /** Of all of them, to see at once whether they have some. */
  words: string;
}

/** What the program has in print beside the library. */
export interface OtherTexts extends Lexicons {
  /** The paragraphs of the debates that have the words */
  findElsewhere(words: string): OtherText[];
}

export function followOtherTexts(contentFolder: string): OtherTexts {
  const follow = (read: (json: string) => OtherText[]) => (file: string) =>
    followFile(join(contentFolder, file), (json): Texts => {
      const texts = read(json);
      // One string per file lets a search pass over a debate without normalizing its paragraphs
      // again. A hit here is still checked paragraph by paragraph.
      return { texts, words: texts.map(({ text }) => plainWords(text)).join('\n') };
    });
  const readCatalog = followJson<Debate[]>(join(contentFolder, DEBATE_CATALOG_FILE));
  const readDebate = followEach(follow(textsOfDebate), MOST_FILES);

  function findElsewhere(asked: string): OtherText[] {
    const wanted = plainWords(asked);
    const textsWith = (file: Texts | undefined) =>
      file?.words.includes(wanted)
        ? file.texts.filter(({ text }) => plainWords(text).includes(wanted))
        : [];
    // Without a catalog, or without a debate's file, there are simply no hits. The title comes
    // after the spread so that it replaces the empty one.
    return (readCatalog() ?? []).flatMap(({ id, title }) =>
      textsWith(readDebate(debateFile('text', id))).map((text) => ({ ...text, title })),
    );
  }

  return { findElsewhere, ...followLexicons(contentFolder) };
}

/**
 * A paragraph without its own speaker gets that of its letter. A quoted one gets an empty author,
 * since its words are not the debater's.
 */
const textsOfDebate = (json: string): OtherText[] =>
  normalizeDebateContent(JSON.parse(json) as DebateText).flatMap(({ content, speaker = '' }) =>
    (content ?? []).map((item) => ({
      author: item.quoted ? '' : (item.speaker ?? speaker),
      title: '',
      text: item.text ?? '',
    })),
  );
