/**
 * Typed arrays as one file, which is read without copying a number: the length of its head, the head
 * as JSON, and the arrays in the order in which the head names them.
 */
import { decodeText } from './text/decodeText';

const TYPES = { Uint8Array, Uint16Array, Uint32Array, Float32Array };

type Type = keyof typeof TYPES;
type PackedArray = Uint8Array | Uint16Array | Uint32Array | Float32Array;
type Head = [name: string, type: Type, length: number][];

/** An array begins only at a multiple of its numbers' size. */
const aligned = (size: number) => Math.ceil(size / 4) * 4;

export function packArrays(arrays: Record<string, PackedArray>): Uint8Array {
  const entries = Object.entries(arrays);
  const head: Head = entries.map(([name, array]) => {
    return [name, array[Symbol.toStringTag] as Type, array.length];
  });
  const headBytes = new TextEncoder().encode(JSON.stringify(head));
  let end = 4 + aligned(headBytes.length);
  const size = entries.reduce((sum, [, array]) => sum + aligned(array.byteLength), end);
  const file = new Uint8Array(size);
  new Uint32Array(file.buffer, 0, 1)[0] = headBytes.length;
  file.set(headBytes, 4);
  for (const [, array] of entries) {
    file.set(new Uint8Array(array.buffer, array.byteOffset, array.byteLength), end);
    end += aligned(array.byteLength);
  }
  return file;
}

/** The arrays are parts of the file, which stays in memory with them. One that was cut off fails. */
export function unpackArrays<Arrays>(file: Uint8Array): Arrays {
  const { buffer, byteOffset } = file.byteOffset % 4 === 0 ? file : file.slice();
  const [headLength = 0] = new Uint32Array(buffer, byteOffset, 1);
  const head: Head = JSON.parse(decodeText(new Uint8Array(buffer, byteOffset + 4, headLength)));
  let start = byteOffset + 4 + aligned(headLength);
  const entries = head.map(([name, type, length]) => {
    const array = new TYPES[type](buffer as ArrayBuffer, start, length);
    start += aligned(array.byteLength);
    return [name, array];
  });
  return Object.fromEntries(entries);
}
