/** "1 note", "1,200 notes". */
export function plural(count: number, noun: string): string {
  // Thousands are grouped by the runtime's locale; 0 takes the "s" too.
  return `${count.toLocaleString()} ${noun}${count === 1 ? '' : 's'}`;
}
