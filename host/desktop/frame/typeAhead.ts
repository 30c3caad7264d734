/** Without case and accents: nobody types the accents of a Greek name to find it. */
const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();

/** The first name from `start` on, going round, that begins with what was typed; -1 when none. */
export function findByPrefix(names: string[], typed: string, start: number): number {
  const wanted = plain(typed);
  for (let step = 0; step < names.length; step++) {
    const at = (start + step) % names.length;
    if (plain(names[at] ?? '').startsWith(wanted)) return at;
  }
  return -1;
}
