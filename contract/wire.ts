import type { StoreContent } from './storeFiles';

/**
 * Payloads and answers travel as their JSON; bytes they carry follow after a line break, which
 * JSON text never holds.
 */
export function pack(value: unknown): Uint8Array<ArrayBuffer> {
  const parts = packInParts(value);
  const packed = new Uint8Array(parts.reduce((sum, { length }) => sum + length, 0));
  let end = 0;
  for (const part of parts) {
    packed.set(part, end);
    end += part.length;
  }
  return packed;
}

/** The same in the pieces that are there, for megabytes take longer to join than to send. */
export function packInParts(value: unknown): Uint8Array[] {
  const encoder = new TextEncoder();
  if (hasTexts(value)) {
    const { texts, ...rest } = value;
    const contents = Object.values(texts).map((text) =>
      typeof text === 'string' ? encoder.encode(text) : text,
    );
    const textLengths = Object.fromEntries(
      Object.keys(texts).map((name, i) => [name, contents[i]?.length]),
    );
    return [encoder.encode(`${JSON.stringify({ ...rest, textLengths })}\n`), ...contents];
  }
  const { text, bytes } = takeApart(value);
  return bytes ? [encoder.encode(`${text}\n`), bytes] : [encoder.encode(text)];
}

/** The same for a request's body. Megabytes travel as a blob, which the page need not copy. */
export function packBody(value: unknown): string | Blob {
  const { text, bytes } = takeApart(value);
  if (!bytes && text.length <= LONG_TEXT) return text;
  return new Blob([...toBlobs(text), ...(bytes ? ['\n', bytes] : [])]);
}

/**
 * The same for a payload without bytes that may hold megabytes of text: to pack these at once would
 * hold up the page, which goes on between the steps.
 */
export async function packInSteps(value: unknown): Promise<string | Blob> {
  const texts: string[] = [];
  const mark = crypto.randomUUID();
  const outline = JSON.stringify(value, (_, part) => {
    if (typeof part !== 'string' || part.length <= STEP_LENGTH) return part;
    texts.push(part);
    return mark;
  });
  if (texts.length === 0 && outline.length <= LONG_TEXT) return outline;

  const parts: Blob[] = [];
  async function add(json: string): Promise<void> {
    for (const blob of toBlobs(json)) {
      if (parts.length > 0) await nextTask();
      parts.push(blob);
    }
  }
  const [start = '', ...rest] = outline.split(mark);
  await add(start);
  for (const [index, following] of rest.entries()) {
    const text = texts[index] ?? '';
    for (let at = 0; at < text.length; at += STEP_LENGTH) {
      // A pair of surrogates that is cut in two is written as two escapes, and read as one again.
      await add(JSON.stringify(text.slice(at, at + STEP_LENGTH)).slice(1, -1));
    }
    await add(following);
  }
  return new Blob(parts);
}

/** By way of bytes, because a blob that is made of a text takes many times as long. */
function* toBlobs(text: string): Generator<Blob> {
  const encoder = new TextEncoder();
  for (let at = 0; at < text.length; ) {
    // The bytes are full before the slice ends, so no character is cut in two.
    const slice = text.slice(at, at + STEP_LENGTH + 1);
    const { read, written } = encoder.encodeInto(slice, buffer);
    yield new Blob([buffer.subarray(0, written)]);
    at += read;
  }
}

/** By a message, because timers are held back: 4 ms when nested, a second in a hidden window. */
export function nextTask(): Promise<void> {
  return new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      port1.close();
      resolve();
    };
    port2.postMessage(null);
  });
}

export function unpack(packed: Uint8Array): unknown {
  const end = packed.indexOf(LINE_BREAK);
  if (end < 0) return JSON.parse(new TextDecoder().decode(packed));
  const value = JSON.parse(new TextDecoder().decode(packed.subarray(0, end)));
  const bytes = packed.subarray(end + 1);
  return 'textLengths' in value ? bytesToTexts(value, bytes) : { ...value, bytes };
}

/**
 * A reply with the whole store: as JSON within JSON, its texts would hold up the first screen. They
 * arrive as bytes, and are made texts by whoever reads them.
 */
interface WithTexts {
  texts: Record<string, StoreContent>;
}

function hasTexts(value: unknown): value is WithTexts {
  return typeof value === 'object' && value !== null && 'texts' in value;
}

function bytesToTexts(
  { textLengths, ...rest }: { textLengths: Record<string, number> },
  bytes: Uint8Array,
) {
  const texts: Record<string, Uint8Array> = {};
  let end = 0;
  for (const [name, length] of Object.entries(textLengths)) {
    texts[name] = bytes.subarray(end, end + length);
    end += length;
  }
  return { ...rest, texts };
}

/** The status of a write that names a picture which the host does not have. */
export const UNKNOWN_PICTURE = 409;

/** The function by which an unloading page calls the host, over the DevTools pipe. */
export const PIPE_BINDING = 'quillmeridianPipe';

/** A call that is not a request of its own, and so has a number to find its reply by. */
export interface PageCall {
  id: number;
  channel: string;
  payload: unknown;
}

export interface HostReply {
  id: number;
  result?: unknown;
  error?: string;
}

const LINE_BREAK = 10;
const LONG_TEXT = 64_000;
const STEP_LENGTH = 100_000;
/** Used for one text after another, for fresh memory costs more than the copying. */
const buffer = new Uint8Array(STEP_LENGTH);

function takeApart(value: unknown) {
  const bytes = carriedBytes(value) as Uint8Array<ArrayBuffer> | undefined;
  const plain = bytes ? { ...(value as object), bytes: undefined } : value;
  return { text: JSON.stringify(plain) ?? 'null', bytes };
}

function carriedBytes(value: unknown): Uint8Array | undefined {
  const isRecord = typeof value === 'object' && value !== null && 'bytes' in value;
  return isRecord && value.bytes instanceof Uint8Array ? value.bytes : undefined;
}
