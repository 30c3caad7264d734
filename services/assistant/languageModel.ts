/** Asks the language model. It is given text, and gives text: it has no tools. */
import { Refused } from '../account/fields';
import type { ModelSettings } from './modelSettings';

export interface Prompt {
  system: string;
  messages: { role: 'user' | 'assistant'; content: string }[];
  maxTokens: number;
  /** An answer that reaches `maxTokens` then counts as broken off. */
  mustBeWhole?: boolean;
  /** Pictures to read, as PNG in Base64. */
  picture?: string;
  signal?: AbortSignal;
}

export interface LanguageModel {
  /** Whether there is one to ask. */
  isReady(): Promise<boolean>;
  /** Somebody has named one, or where it is. */
  isSetUp: boolean;
  /** A sentence without its full stop. */
  whyNotReady: string;
  canReadPictures: boolean;
  /** Gives the answer piece by piece, and throws when it breaks off. */
  stream(prompt: Prompt): AsyncGenerator<string>;
  /** Gives the whole answer. */
  write(prompt: Prompt): Promise<string>;
}

const USUAL_LOCAL_MODEL = 'qwen2.5:7b';
const FIND_WITHIN_MS = 2000;
const FOUND_FOR_MS = 30_000;
/** A model on an ordinary computer takes its time to read the passages. */
const SILENT_FOR_MS = 90_000;
/** The local server would cut a longer prompt without a word. */
const CONTEXT_TOKENS = 12_288;

export function openLanguageModel(
  settings: ModelSettings | undefined,
  silentForMs = SILENT_FOR_MS,
): LanguageModel {
  const isLocal = settings?.protocol === 'local';
  const name = settings?.model || (isLocal ? USUAL_LOCAL_MODEL : undefined);
  const isSetUp = Boolean(name && !settings?.isUsual);
  const whyNotReady = isSetUp
    ? 'The language model that is set up does not answer'
    : 'No language model is set up';
  let found = { at: -Infinity, isReady: false };

  /** The local server may start later, or without the model. */
  async function isReady(): Promise<boolean> {
    if (!settings || !isLocal) return Boolean(settings && name);
    if (performance.now() - found.at < FOUND_FOR_MS) return found.isReady;
    const ready = await hasLocalModel(settings.address, name ?? '').catch(
      // A computer at work is late to say that its model is still there.
      (error) => error.name === 'TimeoutError' && found.isReady,
    );
    found = { at: performance.now(), isReady: ready };
    return ready;
  }

  async function* stream(prompt: Prompt): AsyncGenerator<string> {
    if (!settings || !(await isReady())) throw notReady(whyNotReady);
    const silence = new AbortController();
    const signal = AbortSignal.any([silence.signal, ...(prompt.signal ? [prompt.signal] : [])]);
    const timer = setTimeout(() => silence.abort(), silentForMs).unref();
    try {
      const reply = await send(settings, prompt, signal);
      yield* readReply(reply, prompt, () => timer.refresh());
    } catch (error) {
      if (error instanceof Refused || prompt.signal?.aborted) throw error;
      if (silence.signal.aborted) throw new Refused(504, 'The language model does not answer.');
      // The platform's own words may name the address, and with it a password.
      throw new Refused(502, 'The language model can’t be reached.');
    } finally {
      clearTimeout(timer);
    }
  }

  async function send(
    { address, key, pictureModel }: ModelSettings,
    prompt: Prompt,
    signal: AbortSignal,
  ) {
    const model = prompt.picture ? pictureModel : name;
    const reply = await fetch(address + (isLocal ? '/api/chat' : '/chat/completions'), {
      method: 'POST',
      headers: {
        'Content-Type': 'application/json',
        ...(key && { Authorization: `Bearer ${key}` }),
      },
      body: JSON.stringify(isLocal ? localBody(prompt, model) : chatBody(prompt, model)),
      redirect: 'error',
      signal,
    });
    if (!reply.ok || !reply.body) throw new Refused(502, failureOf(reply.status));
    return reply.body;
  }

  async function* readReply(
    body: ReadableStream<Uint8Array>,
    { mustBeWhole }: Prompt,
    onLine: () => void,
  ): AsyncGenerator<string> {
    let isCut = false;
    for await (const line of linesOf(body)) {
      onLine();
      const piece = isLocal ? readLocalLine(line) : readChatLine(line);
      if (piece.text) yield piece.text;
      isCut ||= piece.isCut === true;
      if (!piece.isLast) continue;
      if (isCut && mustBeWhole) throw new Refused(502, 'It was longer than an answer may be.');
      return;
    }
    throw new Refused(502, 'The language model broke off its answer.');
  }

  return {
    isReady,
    isSetUp,
    whyNotReady,
    canReadPictures: Boolean(settings?.pictureModel),
    stream,
    async write(prompt) {
      let text = '';
      for await (const piece of stream(prompt)) text += piece;
      return text;
    },
  };
}

export const notReady = (why: string) =>
  new Refused(503, `${why}. The README tells how to connect one.`);

async function hasLocalModel(address: string, name: string): Promise<boolean> {
  const reply = await fetch(`${address}/api/tags`, { signal: AbortSignal.timeout(FIND_WITHIN_MS) });
  const { models } = (await reply.json()) as { models?: { name?: string }[] };
  const wanted = name.includes(':') ? name : `${name}:latest`;
  return reply.ok && Array.isArray(models) && models.some((model) => model?.name === wanted);
}

function failureOf(status: number): string {
  if (status === 401 || status === 403) return 'The language model’s service refuses the key.';
  if (status === 429) return 'The language model has too much to do. Please try again later.';
  return `The language model has failed (${status}).`;
}

function localBody({ system, messages, maxTokens, picture }: Prompt, model?: string) {
  const told = [{ role: 'system', content: system }, ...messages];
  const last = told.length - 1;
  return {
    model,
    messages: told.map((message, i) =>
      picture && i === last ? { ...message, images: [picture] } : message,
    ),
    stream: true,
    options: { num_predict: maxTokens, num_ctx: CONTEXT_TOKENS, temperature: 0.2 },
  };
}

function chatBody({ system, messages, maxTokens, picture }: Prompt, model?: string) {
  const told = [{ role: 'system', content: system }, ...messages];
  const last = told.length - 1;
  const withPicture = (content: string) => [
    { type: 'text', text: content },
    { type: 'image_url', image_url: { url: `data:image/png;base64,${picture}` } },
  ];
  return {
    model,
    messages: told.map(({ role, content }, i) => ({
      role,
      content: picture && i === last ? withPicture(content) : content,
    })),
    stream: true,
    max_tokens: maxTokens,
  };
}

interface Piece {
  text?: string;
  isLast: boolean;
  /** It ends at its greatest length. */
  isCut?: boolean;
}

function readLocalLine(line: string): Piece {
  if (!line) return { isLast: false };
  const { message, done, done_reason: reason, error } = JSON.parse(line);
  if (error) throw new Refused(502, 'The language model has failed.');
  const isCut = reason === 'length';
  return { text: textOrNothing(message?.content), isLast: done === true, isCut };
}

/** A server that does not stream gives one line with the whole message. */
function readChatLine(line: string): Piece {
  const data = line.startsWith('data:') ? line.slice(5).trim() : line.trim();
  if (data === '[DONE]') return { isLast: true };
  if (!data.startsWith('{')) return { isLast: false };
  const { choices, error } = JSON.parse(data);
  if (error) throw new Refused(502, 'The language model has failed.');
  const { delta, message, finish_reason: reason } = choices?.[0] ?? {};
  const isCut = reason === 'length';
  return { text: textOrNothing((delta ?? message)?.content), isLast: Boolean(reason), isCut };
}

const textOrNothing = (value: unknown) => (typeof value === 'string' ? value : undefined);

async function* linesOf(body: ReadableStream<Uint8Array>): AsyncGenerator<string> {
  const decoder = new TextDecoder();
  let rest = '';
  for await (const bytes of body as unknown as AsyncIterable<Uint8Array>) {
    const lines = (rest + decoder.decode(bytes, { stream: true })).split('\n');
    rest = lines.pop() ?? '';
    yield* lines;
  }
  if (rest) yield rest;
}
