/**
 * Payloads and answers travel as their JSON; bytes they carry follow after a line break, which
 * JSON text never holds.
 */
export function pack(value: unknown): Uint8Array<ArrayBuffer> {
  const { text, bytes } = takeApart(value);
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
  return { ...value, bytes: packed.subarray(end + 1) };
}

/** The function by which an unloading page calls the host, over the DevTools pipe. */
export const PIPE_BINDING = 'quillmeridianPipe';

export interface PipeCall {
  id: number;
  channel: string;
  payload: unknown;
}

export interface PipeReply {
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
