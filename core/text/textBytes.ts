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

const encoder = new TextEncoder();
const decoder = new TextDecoder('utf-8', { ignoreBOM: true });
/** UTF-8 takes no more for a character of a string. */
const MOST_BYTES = 3;

export function createTextBytes() {
  let bytes = new Uint8Array(1 << 16);
  const starts = [0];
  let end = 0;

  return {
    add(text: string): void {
      const needed = end + MOST_BYTES * text.length;
      if (needed > bytes.length) {
        const larger = new Uint8Array(2 * needed);
        larger.set(bytes);
        bytes = larger;
      }
      end += encoder.encodeInto(text, bytes.subarray(end)).written;
      starts.push(end);
    },
    finish: () => readTextBytes({ bytes: bytes.slice(0, end), starts: Uint32Array.from(starts) }),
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
