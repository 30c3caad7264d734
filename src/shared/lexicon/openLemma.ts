/** A lemma that is handed to the Greek New Testament before it opens. */
declare global {
  var __quillMeridian_openLemma: string | undefined;
}

const READER = '__reader__';

/** Without a lemma the reader opens as such. */
export function handOverLemma(lemma?: string | null): void {
  globalThis.__quillMeridian_openLemma = lemma || READER;
}

/** Only once: the next time it opens as usual. */
export function takeLemma(): string | null {
  const lemma = globalThis.__quillMeridian_openLemma;
  globalThis.__quillMeridian_openLemma = undefined;
  return lemma && lemma !== READER ? lemma : null;
}
