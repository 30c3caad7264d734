/** "Untitled sheet 2" where there is an "Untitled sheet" already. */
export function freeName(
  name: string,
  taken: Iterable<string>,
  numbered = (number: number) => `${name} ${number}`,
): string {
  const names = new Set(Array.from(taken, (it) => it.toLowerCase()));
  let free = name;
  for (let number = 2; names.has(free.toLowerCase()); number += 1) free = numbered(number);
  return free;
}
