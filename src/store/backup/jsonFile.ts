/**
 * Writes and reads a JSON object member by member, for as a whole a backup may be longer than a string
 * can be, and the page must go on meanwhile. Each entry of its lists and maps has a line of its own.
 */
import { yieldToEventLoop } from '@/utils/slices';

/** So much is read or written before the page may draw again. */
const SLICE = 250_000;

export async function writeJsonFile(content: Record<string, unknown>): Promise<Blob> {
  const parts: string[] = [];
  let written = 0;
  for (const part of partsOf(content)) {
    parts.push(part);
    written += part.length;
    if (written < SLICE) continue;
    await yieldToEventLoop();
    written = 0;
  }
  return new Blob(parts, { type: 'application/json' });
}

function* partsOf(content: Record<string, unknown>): Generator<string> {
  for (const [at, [field, value]] of Object.entries(content).entries()) {
    yield `${at === 0 ? '{' : ','}\n${JSON.stringify(field)}:`;
    if (Array.isArray(value)) yield* linesOf('[]', value, (entry) => JSON.stringify(entry));
    else if (value && typeof value === 'object')
      yield* linesOf(
        '{}',
        Object.entries(value),
        ([key, entry]) => `${JSON.stringify(key)}:${JSON.stringify(entry)}`,
      );
    else yield JSON.stringify(value);
  }
  yield '\n}\n';
}

function* linesOf<T>(
  brackets: string,
  entries: T[],
  toLine: (entry: T) => string,
): Generator<string> {
  yield brackets.charAt(0);
  for (const [at, entry] of entries.entries()) {
    yield at === 0 ? '\n' : ',\n';
    yield toLine(entry);
  }
  yield brackets.charAt(1);
}

/** A plain value, or one entry of a list or map, whose key is then the entry's own. */
export interface JsonMember {
  field: string;
  key?: string;
  value: unknown;
}

/** Throws a SyntaxError where the file is no JSON object, or ends too early. */
export async function* readJsonFile(
  file: Blob,
  onProgress?: (part: number) => void,
): AsyncGenerator<JsonMember> {
  const splitter = createSplitter();
  const decoder = new TextDecoder();
  for (let from = 0; from < file.size; from += SLICE) {
    onProgress?.(from / file.size);
    const bytes = await file.slice(from, from + SLICE).arrayBuffer();
    yield* splitter.split(decoder.decode(bytes, { stream: true }));
  }
  if (!splitter.isAtEnd()) throw new SyntaxError('the file ends too early');
}

/** Cuts the text after each member, however the text itself comes in parts. */
function createSplitter() {
  let depth = 0;
  let isStringOpen = false;
  let isEscaped = false;
  let isDone = false;
  /** The list or map that is being read. */
  let field = '';
  let isMap = true;
  /** What has been read of the present member. */
  let parts: string[] = [];

  function* split(text: string): Generator<JsonMember> {
    let from = 0;
    const take = (to: number) => {
      const member = [...parts, text.slice(from, to)].join('').trim();
      parts = [];
      from = to + 1;
      return member;
    };
    for (let at = 0; at < text.length; at += 1) {
      const character = text[at];
      if (isOfString(character)) continue;
      if (character === ',' && depth <= 2) yield* toMember(take(at));
      else if (character === '{' || character === '[') {
        depth += 1;
        if (depth === 1 && take(at) + character !== '{') throw new SyntaxError('no JSON object');
        if (depth !== 2) continue;
        field = JSON.parse(take(at).replace(/:$/, ''));
        isMap = character === '{';
      } else if (character === '}' || character === ']') {
        if (depth <= 2) yield* toMember(take(at));
        depth -= 1;
        isDone ||= depth === 0;
      }
    }
    parts.push(text.slice(from));
  }

  /** What stands in quotation marks divides nothing. */
  function isOfString(character: string | undefined): boolean {
    const wasOpen = isStringOpen;
    if (isEscaped) isEscaped = false;
    else if (character === '"') isStringOpen = !isStringOpen;
    else isEscaped = isStringOpen && character === '\\';
    return wasOpen || isStringOpen;
  }

  /** Nothing stands between a list's end and the next field. */
  function* toMember(text: string): Generator<JsonMember> {
    if (text === '') return;
    if (depth === 2 && !isMap) yield { field, value: JSON.parse(text) };
    else
      for (const [key, value] of Object.entries(JSON.parse(`{${text}}`)))
        yield depth === 2 ? { field, key, value } : { field: key, value };
  }

  return { split, isAtEnd: () => isDone && depth === 0 && parts.join('').trim() === '' };
}
