const PLAIN: Record<string, string> = {
  '’': "'",
  '…': '...',
  æ: 'ae',
  Æ: 'Ae',
  ï: 'i',
  ü: 'u',
};

/** Spells out the printer's signs, so that a word is found as it is typed. */
export function toAscii(text: string): string {
  return text.replace(/[’…æÆïü]/g, (sign) => PLAIN[sign] ?? sign);
}
