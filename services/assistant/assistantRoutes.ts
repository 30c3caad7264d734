/*
 * Serves the assistant's routes: questions in a conversation, translation, handwriting, free
 * prompts and sermon drafts. A question is answered in the background: starting it gives an id at
 * once, and polling with that id follows the answer while it is searched for and written. The
 * other routes reply only when the model has finished. Without a ready model a question still gets
 * an answer quoted from the library, while translations, prompts and sermons are refused.
 */
import { type AssistantSource, BY_MODEL, withoutNotes } from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { parseQueryReferences } from '@core/search/queryReferences';
import { plainMarkdown } from '@core/text/plainMarkdown';
import { type Fields, list, malformed, Refused, record, text } from '../account/fields';
import type { BackEndRoutes } from '../backEnds/backEnds';
import type { Bible } from '../content/followBible';
import type { LibrarySearch } from '../search/searchLibrary';
import { writeAnswer } from './answerWriter';
import { type Asked, askedAbout, withPlaces } from './askedAbout';
import { createAnswerChecker } from './check/checkAnswer';
import type { PrintedTexts } from './check/printedTexts';
import { cleanWhole } from './check/reading/cleanAnswer';
import { type LanguageModel, notReady, type Prompt } from './languageModel';
import { answerPrompt, handwritingPrompt, translationPrompt } from './prompts';
import { createQuotedAnswers, nothingFound } from './quotedAnswer';
import { createRunningAnswers, type RunningAnswer } from './runningAnswers';
import { numbered, searchPassages, sourceLine, toSource, VERSES_READ, versesOf } from './sources';

const LONGEST_QUESTION = 10_000;
/**
 * Counts the rules and the prompt together: 15,000 and 30,000 characters are too many.
 */
const LONGEST_PROMPT = 40_000;
const MOST_TOKENS = 2000;
/** The page waits for 20 seconds. */
const PROMPT_WITHIN_MS = 19_000;
/**
 * The added passages come on top of the others, so a sermon with an addition can have up to 14 +
 * 4, besides the verses.
 */
const [PASSAGES_FOR_ANSWER, PASSAGES_FOR_SERMON, PASSAGES_ADDED] = [10, 14, 4];
const LANGUAGES = ['greek', 'hebrew', 'latin'];

export function assistantRoutes(
  library: LibrarySearch,
  model: LanguageModel,
  texts: PrintedTexts,
): BackEndRoutes {
  const { bible } = texts;
  // Starting and polling must share this one store, or an id would not be found again.
  const answers = createRunningAnswers();
  const quotedAnswers = createQuotedAnswers(library, bible);

  async function requireModel(): Promise<void> {
    if (!(await model.isReady())) throw notReady(model.whyNotReady);
  }

  // Only the user's own messages count. The verse that the page sends is the place from which
  // "verse 28" or "the next verse" is read.
  function readQuestion(messages: Prompt['messages'], fields: Fields): Asked {
    const questions = messages.filter(({ role }) => role === 'user').map(({ content }) => content);
    const verse = text(fields.verse ?? '');
    const asked = askedAbout(withPlaces(questions, bible, verse));
    // A question that names no place gets the verse appended, so that the search finds it too:
    // "What is grace?" on John 3:16 becomes "What is grace? John 3:16".
    const isOnVerse = verse && parseQueryReferences(asked.query).length === 0;
    return isOnVerse ? { ...asked, query: `${asked.query} ${verse}` } : asked;
  }

  // Fills in the given answer instead of returning one. What it throws becomes the answer's error
  // in the start route.
  async function answerQuestion(
    answer: RunningAnswer,
    messages: Prompt['messages'],
    fields: Fields,
  ): Promise<void> {
    const mode = fields.mode === 'sermon' ? 'sermon' : '';
    const isWhole = fields.scope === 'library';
    const { query, added = '' } = readQuestion(messages, fields);
    if (!(await model.isReady())) {
      Object.assign(answer, quotedAnswers.find(query, isWhole, mode, model.whyNotReady));
      return;
    }
    const limit = mode ? PASSAGES_FOR_SERMON : PASSAGES_FOR_ANSWER;
    const found = searchPassages(library, query, isWhole, limit);
    const verses = versesOf(`${added} ${query}`, bible, VERSES_READ);
    const more = added ? searchPassages(library, added, isWhole, PASSAGES_ADDED) : [];
    // A passage that both searches found is kept once: with 1 and 2 found, an addition that brings
    // 2 and 5 adds only 5.
    found.push(...more.filter(({ id }) => found.every((passage) => passage.id !== id)));
    if (found.length === 0 && verses.length === 0) {
      answer.text = nothingFound(isWhole);
      return;
    }
    // Has to be set before the prompt and the checker are made, since both work from these
    // numbers.
    answer.sources = numbered([...verses, ...found.map(toSource)]);
    const prompt = answerPrompt(messages, answer.sources, mode || 'answer');
    // If the model refuses before any text has come, the passages already found are quoted
    // instead, with the first sentence of the refusal as the reason. Once there is text, it stays
    // and the error is passed on.
    await write(answer, prompt, `${added} ${query}`).catch((error) => {
      if (answer.text.trim() || !(error instanceof Refused)) throw error;
      const [why = ''] = error.message.split('.');
      answer.text = quotedAnswers.quoteFrom(found, answer.sources, query, mode, why);
      if (!answer.text) throw error;
    });
  }

  async function write(answer: RunningAnswer, prompt: Prompt, question: string): Promise<void> {
    await bible.load();
    // The checker may add sources while the answer is being written. After six sources the new one
    // is number 7, which is also the length that push returns.
    const checker = createAnswerChecker(answer.sources, texts, question, (source) =>
      answer.sources.push({ ...source, n: answer.sources.length + 1 }),
    );
    // Becomes true only when the stream has ended by itself, so the checker learns in the finally
    // block whether the answer broke off.
    let isWhole = false;
    try {
      for await (const piece of model.stream({ ...prompt, signal: answer.abort.signal }))
        answer.text += checker.add(piece);
      isWhole = true;
    } finally {
      answer.text += checker.end(isWhole);
      // The note goes only under real text. Added to an empty answer, it would make the checks for
      // "nothing written" fail.
      if (answer.text.trim()) answer.text += `\n\n${BY_MODEL}`;
    }
    if (!answer.text.trim()) throw new Refused(502, 'The language model has written nothing.');
  }

  return {
    'POST /ai/ask/start'(fields, { account = '' }) {
      const messages = list(fields.messages).map(readMessage);
      const question = messages.at(-1);
      if (question?.role !== 'user' || !question.content.trim()) return malformed();
      if (question.content.length > LONGEST_QUESTION) {
        throw new Refused(413, 'This question is too long. Please ask it in fewer words.');
      }
      const { id, answer } = answers.open(account);
      // Not awaited, so the id is returned while the answer is still being written. Its failures
      // must therefore be caught here: refusals are shown as they are, others are logged and get a
      // general sentence.
      answerQuestion(answer, messages, fields)
        .catch((error) => {
          if (!(error instanceof Refused)) console.error('[assistant]', error);
          answer.error =
            error instanceof Refused ? error.message : 'The answer could not be written.';
        })
        .finally(() => {
          // Comes after the catch, so a finished answer already has its error.
          answer.isDone = true;
        });
      return { id };
    },

    'GET /ai/ask/poll'({ id, since, have_sources }, { account }) {
      // A missing or unreadable position starts from 0, as does a negative one; 12.7 becomes 12.
      const from = Math.max(Math.floor(Number(since)) || 0, 0);
      return answers.poll(text(id), account, from, have_sources === '1');
    },

    async 'POST /ai/translate'(fields, { signal }) {
      const [passage, lang, word] = [text(fields.text), text(fields.lang), text(fields.word ?? '')];
      if (!LANGUAGES.includes(lang) || !passage.trim()) return malformed();
      if (passage.length > LONGEST_QUESTION) throw new Refused(413, 'This passage is too long.');
      // Asked only after the fields are checked, so a malformed request is refused as such even
      // when no model is ready.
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
      // Missing, unreadable or 0 gives 256; -5 gives 1 and 5000 gives 2000.
      const maxTokens = Math.min(Math.max(Number(max_tokens) || 256, 1), MOST_TOKENS);
      const messages = [{ role: 'user' as const, content }];
      // Whichever comes first stops the model: the request's own signal or the time limit, which
      // ends a second before the page stops waiting.
      const limit = AbortSignal.any([signal, AbortSignal.timeout(PROMPT_WITHIN_MS)]);
      const response = await model.write({ system: rules, messages, maxTokens, signal: limit });
      return { success: true, response: response.trim() };
    },

    async 'POST /sermon/develop'({ input, settings }, { signal }) {
      const request = text(input);
      if (request.length > LONGEST_QUESTION) throw new Refused(413, 'This request is too long.');
      await requireModel();
      // Limits the passages only, as verses named in the request come besides. Missing or 0 gives
      // 3, and 25 gives 10.
      const count = Math.min(Math.max(Number(record(settings ?? {}).max_sources) || 3, 1), 10);
      const passages = library.search({ query: request, limit: count }).map(toSource);
      const sources: AssistantSource[] = numbered([
        ...versesOf(request, bible, VERSES_READ),
        ...passages,
      ]);
      const prompt = answerPrompt([{ role: 'user', content: request }], sources, 'answer');
      const limits = { maxTokens: MOST_TOKENS, signal };
      // The limits are spread last, so they win over what the prompt brings. No way to add sources
      // is passed, so the list below has only those given to the model.
      const written = await writeAnswer(model, { ...prompt, ...limits }, sources, texts, request);
      const content = withSources(written, sources);
      return { success: true, content, scriptures: scripturesIn(`${request}\n${content}`, bible) };
    },
  };
}

/** For a field that shows neither Markdown nor sources. */
function withSources(written: string, sources: AssistantSource[]): string {
  // Searches the text as written, before its Markdown is removed. With the brackets included, [1]
  // is not found in [12].
  const cited = sources.filter(({ n }) => written.includes(`[${n}]`)).map(sourceLine);
  const list = cited.length > 0 ? `\n\nSources:\n${cited.join('\n')}` : '';
  return plainMarkdown(written) + list;
}

function readMessage(value: unknown): Prompt['messages'][number] {
  const { role, content } = record(value);
  // Any role but "assistant" counts as the user's, so a "system" message gets no rank of its own.
  return { role: role === 'assistant' ? 'assistant' : 'user', content: text(content) };
}

function scripturesIn(written: string, { verseExists }: Bible): string[] {
  const refs = findScriptureRefs(withoutNotes(written), { verseExists });
  // Each reference is listed once, in the order of its first mention.
  return [...new Set(refs.map(({ formatted }) => formatted))];
}
