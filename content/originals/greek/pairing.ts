/**
 * A Greek word as editions agree on it: no accents, capitals, punctuation or movable ν, ι for ει,
 * and οὐ for οὐκ and οὐχ. Names are Δαβίδ or Δαυίδ, and Ναζαρέτ or Ναζαρέθ.
 */
export function spellingKey(word: string): string {
  const letters = word
    .normalize('NFD')
    .toLowerCase()
    .replace(/[^α-ω]/g, '')
    .replaceAll('ς', 'σ');
  return letters
    .replace(/(?<=..[ει])ν$/, '')
    .replace(/(?<=..)ει/g, 'ι')
    .replace(/^ου[κχ]$/, 'ου')
    .replace(/^δαβιδ$/, 'δαυιδ')
    .replace(/(?<=...)θ$/, 'τ');
}

/**
 * For each word of one edition's verse the index of the same word in another's. Words that stand
 * in the same order pair first, so that the second "καί" finds the second; then those that moved.
 */
export function pairWords(ours: string[], theirs: string[]): (number | undefined)[] {
  const width = theirs.length + 1;
  const common = new Uint16Array((ours.length + 1) * width);
  const at = (our: number, their: number) => common[our * width + their] ?? 0;
  for (let our = ours.length - 1; our >= 0; our--) {
    for (let their = theirs.length - 1; their >= 0; their--) {
      common[our * width + their] =
        ours[our] === theirs[their]
          ? at(our + 1, their + 1) + 1
          : Math.max(at(our + 1, their), at(our, their + 1));
    }
  }

  const pairs: (number | undefined)[] = ours.map(() => undefined);
  for (let our = 0, their = 0; our < ours.length && their < theirs.length; ) {
    if (ours[our] === theirs[their]) pairs[our++] = their++;
    else if (at(our + 1, their) >= at(our, their + 1)) our++;
    else their++;
  }
  pairTheRest(pairs, theirs.length, (our, their) => ours[our] === theirs[their]);
  return pairs;
}

/** Gives each word without a partner the first free one that suits it. */
export function pairTheRest(
  pairs: (number | undefined)[],
  theirCount: number,
  suits: (our: number, their: number) => boolean,
): void {
  for (const our of pairs.keys()) {
    for (let their = 0; pairs[our] === undefined && their < theirCount; their++) {
      if (suits(our, their) && !pairs.includes(their)) pairs[our] = their;
    }
  }
}
