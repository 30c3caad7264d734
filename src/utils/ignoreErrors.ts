/** For steps that must never stop their caller: what fails gives undefined. */
export function ignoreErrors<T>(step: () => T): T | undefined {
  try {
    return step();
  } catch {
    return undefined;
  }
}
