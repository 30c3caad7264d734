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
const MOST_BYTES_PER_UNIT = 3;

const encoder = new TextEncoder();
const decoder = new TextDecoder('utf-8', { ignoreBOM: true });

export function createTextBytes() {
  let bytes = new Uint8Array(START_LENGTH);
  const ends: number[] = [];
  return {
    count: () => ends.length,
    add(text: string): void {
      const start = ends.at(-1) ?? 0;
      const needed = start + MOST_BYTES_PER_UNIT * text.length;
      if (needed > bytes.length) {
        const larger = new Uint8Array(2 * needed);
        larger.set(bytes);
        bytes = larger;
      }
      ends.push(start + encoder.encodeInto(text, bytes.subarray(start)).written);
    },
    finish: () =>
      readTextBytes({
        bytes: bytes.slice(0, ends.at(-1) ?? 0),
        starts: Uint32Array.from([0, ...ends]),
      }),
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
