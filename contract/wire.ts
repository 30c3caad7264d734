/**
 * Payloads and answers travel as their JSON; bytes they carry follow after a line break, which
 * JSON text never holds.
 */
export function pack(value: unknown): Uint8Array<ArrayBuffer> {
  const { text, bytes } = takeApart(hasTexts(value) ? textsToBytes(value) : value);
  const json = new TextEncoder().encode(text);
  if (!bytes) return json;
  const packed = new Uint8Array(json.length + 1 + bytes.length);
  packed.set(json);
  packed[json.length] = LINE_BREAK;
  packed.set(bytes, json.length + 1);
  return packed;
}

/** The same for a request's body. Megabytes travel as a blob, which the page need not copy. */
export function packBody(value: unknown): string | Blob {
  const { text, bytes } = takeApart(value);
  if (bytes) return new Blob([text, '\n', bytes]);
  return text.length > LONG_TEXT ? new Blob([text]) : text;
}

export function unpack(packed: Uint8Array): unknown {
  const end = packed.indexOf(LINE_BREAK);
  if (end < 0) return JSON.parse(new TextDecoder().decode(packed));
  const value = JSON.parse(new TextDecoder().decode(packed.subarray(0, end)));
  const bytes = packed.subarray(end + 1);
  return 'textLengths' in value ? bytesToTexts(value, bytes) : { ...value, bytes };
}

/** A reply with the whole store: as JSON within JSON, its texts would hold up the first screen. */
interface WithTexts {
  texts: Record<string, string>;
}

function hasTexts(value: unknown): value is WithTexts {
  return typeof value === 'object' && value !== null && 'texts' in value;
}

function textsToBytes({ texts, ...rest }: WithTexts) {
  const encoder = new TextEncoder();
  const encoded = Object.entries(texts).map(
    ([name, text]) => [name, encoder.encode(text)] as const,
  );
  const bytes = new Uint8Array(encoded.reduce((sum, [, { length }]) => sum + length, 0));
  let end = 0;
  for (const [, text] of encoded) {
    bytes.set(text, end);
    end += text.length;
  }
  const textLengths = Object.fromEntries(encoded.map(([name, { length }]) => [name, length]));
  return { ...rest, textLengths, bytes };
}

function bytesToTexts(
  { textLengths, ...rest }: { textLengths: Record<string, number> },
  bytes: Uint8Array,
) {
  const decoder = new TextDecoder('utf-8', { ignoreBOM: true });
  const texts: Record<string, string> = {};
  let end = 0;
  for (const [name, length] of Object.entries(textLengths)) {
    texts[name] = decoder.decode(bytes.subarray(end, end + length));
    end += length;
  }
  return { ...rest, texts };
}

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

function takeApart(value: unknown) {
  const bytes = carriedBytes(value) as Uint8Array<ArrayBuffer> | undefined;
  const plain = bytes ? { ...(value as object), bytes: undefined } : value;
  return { text: JSON.stringify(plain) ?? 'null', bytes };
}

function carriedBytes(value: unknown): Uint8Array | undefined {
  const isRecord = typeof value === 'object' && value !== null && 'bytes' in value;
  return isRecord && value.bytes instanceof Uint8Array ? value.bytes : undefined;
}
