/** Of elements that stand one below the other. There may be thousands, hence the halving. */
export function firstEndingBelow<T extends Element>(elements: T[], y: number): T | undefined {
  let [low, high] = [0, elements.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((elements[middle]?.getBoundingClientRect().bottom ?? 0) > y) high = middle;
    else low = middle + 1;
  }
  return elements[low];
}
