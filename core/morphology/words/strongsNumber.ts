export interface StrongsNumber {
  /** "G", "H", or empty when only digits were typed. */
  letter: string;
  /** Without leading zeros. */
  digits: string;
}

/** Reads a number as people type it: "g0026", "H 2617" or "26". */
export function readStrongsNumber(text: string): StrongsNumber | null {
  const [, letter = '', digits] = /^\s*([gh])?\s*0*(\d+)\s*$/i.exec(text) ?? [];
  return digits === undefined ? null : { letter: letter.toUpperCase(), digits };
}
