/** Many short texts in one array of bytes: half the memory of strings, and none of the page's heap. */
export interface TextBytes {
  count: number;
  textAt(at: number): string;
  /** What another thread needs to read them with `readTextBytes`. */
  packed: PackedTexts;
}

export interface PackedTexts {
  bytes: Uint8Array<ArrayBuffer>;
  /** Where each text begins, and the end of the last one. */
  starts: Uint32Array<ArrayBuffer>;
}

const START_LENGTH = 1 << 16;
/** In characters. Texts are encoded together: each call leaves objects to the garbage collector. */
const GROUP_LENGTH = 1 << 15;

const encoder = new TextEncoder();
const decoder = new TextDecoder('utf-8', { ignoreBOM: true });

export function createTextBytes() {
  let bytes = new Uint8Array(START_LENGTH);
  let end = 0;
  const ends: number[] = [];
  let group: string[] = [];
  let groupLength = 0;

  function append(encoded: Uint8Array): void {
    if (end + encoded.length > bytes.length) {
      const larger = new Uint8Array(2 * (end + encoded.length));
      larger.set(bytes);
      bytes = larger;
    }
    bytes.set(encoded, end);
    end += encoded.length;
  }

  function appendGroup(): void {
    const encoded = encoder.encode(group.join(''));
    if (encoded.length === groupLength) {
      // One byte a character.
      let last = end;
      append(encoded);
      for (const { length } of group) {
        last += length;
        ends.push(last);
      }
    } else {
      for (const text of group) {
        append(encoder.encode(text));
        ends.push(end);
      }
    }
    group = [];
    groupLength = 0;
  }

  return {
    count: () => ends.length + group.length,
    add(text: string): void {
      group.push(text);
      groupLength += text.length;
      if (groupLength >= GROUP_LENGTH) appendGroup();
    },
    finish() {
      appendGroup();
      return readTextBytes({ bytes: bytes.slice(0, end), starts: Uint32Array.from([0, ...ends]) });
    },
  };
}

/** Outside the function above, whose larger array it would keep alive. */
export function readTextBytes(packed: PackedTexts): TextBytes {
  const { bytes, starts } = packed;
  return {
    packed,
    count: starts.length - 1,
    textAt: (at) => decoder.decode(bytes.subarray(starts[at], starts[at + 1])),
  };
}
