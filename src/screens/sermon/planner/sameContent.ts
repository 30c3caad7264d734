/** For `memo`: each save makes new records, and only what they say counts. Functions are left out. */
export function sameContent(one: object, other: object): boolean {
  return JSON.stringify(one) === JSON.stringify(other);
}
