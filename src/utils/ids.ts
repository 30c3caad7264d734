export function randomLetters(count: number): string {
  return Array.from({ length: count }, () => Math.floor(Math.random() * 36).toString(36)).join('');
}

/** An id that another device will not make too: the kind of record, the time, and chance. */
export function newRecordId(kind: string, randomCount = 5): string {
  return kind + Date.now().toString(36) + randomLetters(randomCount);
}
