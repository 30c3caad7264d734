import { type AssistantSource, BY_MODEL, withoutNotes } from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { isOnlyScripture } from '@core/bible/scriptureWords';
import { parseQueryReferences } from '@core/search/queryReferences';
import { plainMarkdown } from '@core/text/plainMarkdown';
import { splitSentences } from '@core/text/sentences';
import { type Fields, list, malformed, Refused, record, text } from '../account/fields';
import type { BackEndRoutes } from '../backEnds/backEnds';
import type { Bible } from '../content/followBible';
import type { FoundPassage } from '../search/judgePassages';
import type { PassageRow } from '../search/passages';
import { ownWords } from '../search/quotedParts';
import type { LibrarySearch } from '../search/searchLibrary';
import { numbered, writeAnswer } from './answerWriter';
import { type Asked, askedAbout, withPlaces } from './askedAbout';
import { type Ask, createAsks } from './asks';
import { createAnswerChecker } from './checkAnswer';
import { cleanWhole } from './cleanAnswer';
import { type LanguageModel, notReady, type Prompt } from './languageModel';
import type { PrintedTexts } from './printedTexts';
import { answerPrompt, handwritingPrompt, translationPrompt } from './prompts';
import { type Quotation, quotedAnswer } from './quotedAnswer';
import { sourceLine, toSource, VERSES_QUOTED, VERSES_READ, versesOf } from './sources';

const LONGEST_QUESTION = 10_000;
const LONGEST_PROMPT = 40_000;
const MOST_TOKENS = 2000;
/** The page waits for 20 seconds. */
const PROMPT_WITHIN_MS = 19_000;
const [PASSAGES_FOR_ANSWER, PASSAGES_FOR_SERMON, PASSAGES_ADDED] = [10, 14, 4];
/** Few passages have a sentence that says something by itself. */
const [PASSAGES_READ, PASSAGES_QUOTED] = [30, 6];
/** A link from the answer finds its sentence by a quotation of up to 300 characters. */
const LONGEST_QUOTATION = 290;
const LANGUAGES = ['greek', 'hebrew', 'latin'];

const NOTHING_FOUND = 'The library has no passage on this question.';
const NOTHING_FOUND_IN_PART =
  'The Restoration writers of the library have no passage on this question.';
const NOTHING_QUOTED =
  'The library has passages that may speak of this question, but no sentence that can be quoted by itself. A search of the library shows them.';
const askAll = (isWhole: boolean) => (isWhole ? '' : ' “Whole library” asks all its books.');
const nothingFound = (isWhole: boolean) =>
  (isWhole ? NOTHING_FOUND : NOTHING_FOUND_IN_PART) + askAll(isWhole);

interface Quoted {
  source: Omit<AssistantSource, 'n'>;
  words: string;
}

export function assistantRoutes(
  library: LibrarySearch,
  model: LanguageModel,
  texts: PrintedTexts,
): BackEndRoutes {
  const { bible } = texts;
  const asks = createAsks();

  const isInBible = (words: string) => bible.booksWith(words, 'KJV').length > 0;
  /** Print often leaves out its quotation marks, but it is not the author's own. */
  const isScripture = (sentence: string) =>
    [sentence, ownWords(sentence)].some((words) => isOnlyScripture(words, isInBible));

  /** Of what was found, the first that can be quoted as their authors' words. */
  function quoteFrom(found: FoundPassage[], query: string) {
    const quoted: Quoted[] = [];
    for (const passage of library.fitting(query, found)) {
      const words = library.excerpt(passage, query, LONGEST_QUOTATION);
      if (words && !splitSentences(words).some(isScripture))
        quoted.push({ source: toSource(passage), words });
      if (quoted.length === PASSAGES_QUOTED) break;
    }
    return quoted;
  }

  async function requireModel(): Promise<void> {
    if (!(await model.isReady())) throw notReady(model.whyNotReady);
  }

  function readQuestion(messages: Prompt['messages'], fields: Fields): Asked {
    const questions = messages.filter(({ role }) => role === 'user').map(({ content }) => content);
    const verse = text(fields.verse ?? '');
    const asked = askedAbout(withPlaces(questions, bible, verse));
    const isOnVerse = verse && parseQueryReferences(asked.query).length === 0;
    return isOnVerse ? { ...asked, query: `${asked.query} ${verse}` } : asked;
  }

  function search(query: string, isWhole: boolean, limit: number): FoundPassage[] {
    const isWanted = isWhole ? undefined : ({ isRestoration }: PassageRow) => isRestoration === 1;
    return library.search({ query, limit, isWanted });
  }

  function findQuotations(query: string, isWhole: boolean) {
    const found = search(query, isWhole, PASSAGES_READ);
    const verses = versesOf(query, bible, VERSES_QUOTED);
    return { found, verses, passages: quoteFrom(found, query) };
  }

  function quote(query: string, isWhole: boolean, mode: string): Pick<Ask, 'sources' | 'text'> {
    const asked = findQuotations(query, isWhole);
    // Old books have other words for "baptize babies", but they speak of the verse that answers.
    const [verse] =
      asked.passages.length + asked.verses.length === 0 ? library.versesOn(query) : [];
    const { found, verses, passages } = verse ? findQuotations(verse, isWhole) : asked;
    const quotations = [...verses.map(asQuoted), ...passages].map(({ source, words }, i) => ({
      source: { n: i + 1, ...source },
      words,
    }));
    const missing = found.length === 0 ? nothingFound(isWhole) : NOTHING_QUOTED + askAll(isWhole);
    return {
      sources: quotations.map(({ source }) => source),
      text: [
        ...(quotations.length > 0 ? [quotedAnswer(quotations, mode, model.whyNotReady)] : []),
        ...(passages.length === 0 ? [missing] : []),
      ].join('\n\n'),
    };
  }

  async function answer(ask: Ask, messages: Prompt['messages'], fields: Fields): Promise<void> {
    const mode = fields.mode === 'sermon' ? 'sermon' : '';
    const isWhole = fields.scope === 'library';
    const { query, added = '' } = readQuestion(messages, fields);
    if (!(await model.isReady())) {
      Object.assign(ask, quote(query, isWhole, mode));
      return;
    }
    const limit = mode ? PASSAGES_FOR_SERMON : PASSAGES_FOR_ANSWER;
    const found = search(query, isWhole, limit);
    const verses = versesOf(`${added} ${query}`, bible, VERSES_READ);
    const more = added ? search(added, isWhole, PASSAGES_ADDED) : [];
    found.push(...more.filter(({ id }) => found.every((passage) => passage.id !== id)));
    if (found.length === 0 && verses.length === 0) {
      ask.text = nothingFound(isWhole);
      return;
    }
    ask.sources = numbered([...verses, ...found.map(toSource)]);
    const prompt = answerPrompt(messages, ask.sources, mode || 'answer');
    await write(ask, prompt, `${added} ${query}`).catch((error) => {
      if (ask.text.trim() || !(error instanceof Refused)) throw error;
      const quoted = [...verses.slice(0, VERSES_QUOTED).map(asQuoted), ...quoteFrom(found, query)];
      if (quoted.length === 0) throw error;
      const [why = ''] = error.message.split('.');
      ask.text = quotedAnswer(withNumbers(quoted, ask.sources), mode, why);
    });
  }

  async function write(ask: Ask, prompt: Prompt, question: string): Promise<void> {
    await bible.load();
    const checker = createAnswerChecker(ask.sources, texts, question, (source) =>
      ask.sources.push({ ...source, n: ask.sources.length + 1 }),
    );
    let isWhole = false;
    try {
      for await (const piece of model.stream({ ...prompt, signal: ask.abort.signal }))
        ask.text += checker.add(piece);
      isWhole = true;
    } finally {
      ask.text += checker.end(isWhole);
      if (ask.text.trim()) ask.text += `\n\n${BY_MODEL}`;
    }
    if (!ask.text.trim()) throw new Refused(502, 'The language model has written nothing.');
  }

  return {
    'POST /ai/ask/start'(fields, { account = '' }) {
      const messages = list(fields.messages).map(readMessage);
      const question = messages.at(-1);
      if (question?.role !== 'user' || !question.content.trim()) return malformed();
      if (question.content.length > LONGEST_QUESTION) {
        throw new Refused(413, 'This question is too long. Please ask it in fewer words.');
      }
      const { id, ask } = asks.open(account);
      answer(ask, messages, fields)
        .catch((error) => {
          if (!(error instanceof Refused)) console.error('[assistant]', error);
          ask.error = error instanceof Refused ? error.message : 'The answer could not be written.';
        })
        .finally(() => {
          ask.isDone = true;
        });
      return { id };
    },

    'GET /ai/ask/poll'({ id, since, have_sources }, { account }) {
      const from = Math.max(Math.floor(Number(since)) || 0, 0);
      return asks.poll(text(id), account, from, have_sources === '1');
    },

    async 'POST /ai/translate'(fields, { signal }) {
      const [passage, lang, word] = [text(fields.text), text(fields.lang), text(fields.word ?? '')];
      if (!LANGUAGES.includes(lang) || !passage.trim()) return malformed();
      if (passage.length > LONGEST_QUESTION) throw new Refused(413, 'This passage is too long.');
      await requireModel();
      const written = await model.write({ ...translationPrompt(passage, lang, word), signal });
      return { translation: cleanWhole(written, 0), cached: false };
    },

    async 'POST /ai/margin-scan'({ image_base64 }, { signal }) {
      const picture = text(image_base64);
      if (!model.canReadPictures) {
        throw new Refused(503, 'No language model that reads pictures is set up.');
      }
      const written = await model.write({ ...handwritingPrompt(picture), signal });
      return { text: cleanWhole(written, 0) || '(none)' };
    },

    async 'POST /bible-llm'({ system, prompt, max_tokens }, { signal }) {
      const [rules, content] = [text(system ?? ''), text(prompt)];
      if (rules.length + content.length > LONGEST_PROMPT) {
        throw new Refused(413, 'This prompt is too long.');
      }
      await requireModel();
      const maxTokens = Math.min(Math.max(Number(max_tokens) || 256, 1), MOST_TOKENS);
      const messages = [{ role: 'user' as const, content }];
      const limit = AbortSignal.any([signal, AbortSignal.timeout(PROMPT_WITHIN_MS)]);
      const response = await model.write({ system: rules, messages, maxTokens, signal: limit });
      return { success: true, response: response.trim() };
    },

    async 'POST /sermon/develop'({ input, settings }, { signal }) {
      const request = text(input);
      if (request.length > LONGEST_QUESTION) throw new Refused(413, 'This request is too long.');
      await requireModel();
      const count = Math.min(Math.max(Number(record(settings ?? {}).max_sources) || 3, 1), 10);
      const passages = library.search({ query: request, limit: count }).map(toSource);
      const sources: AssistantSource[] = numbered([
        ...versesOf(request, bible, VERSES_READ),
        ...passages,
      ]);
      const prompt = answerPrompt([{ role: 'user', content: request }], sources, 'answer');
      const limits = { maxTokens: MOST_TOKENS, signal };
      const written = await writeAnswer(model, { ...prompt, ...limits }, sources, texts, request);
      const content = withSources(written, sources);
      return { success: true, content, scriptures: scripturesIn(`${request}\n${content}`, bible) };
    },
  };
}

const asQuoted = (source: Quoted['source']): Quoted => ({ source, words: source.text });

/** As the answer numbers its sources: the page may have them already. */
const withNumbers = (quoted: Quoted[], sources: AssistantSource[]): Quotation[] =>
  quoted.flatMap(({ source: { text: whole }, words }) =>
    sources.filter((source) => source.text === whole).map((source) => ({ source, words })),
  );

/** For a field that shows neither Markdown nor sources. */
function withSources(written: string, sources: AssistantSource[]): string {
  const cited = sources.filter(({ n }) => written.includes(`[${n}]`)).map(sourceLine);
  const list = cited.length > 0 ? `\n\nSources:\n${cited.join('\n')}` : '';
  return plainMarkdown(written) + list;
}

function readMessage(value: unknown): Prompt['messages'][number] {
  const { role, content } = record(value);
  return { role: role === 'assistant' ? 'assistant' : 'user', content: text(content) };
}

function scripturesIn(written: string, { verseExists }: Bible): string[] {
  const refs = findScriptureRefs(withoutNotes(written), { verseExists });
  return [...new Set(refs.map(({ formatted }) => formatted))];
}
