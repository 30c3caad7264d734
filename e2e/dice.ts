/** Draws that a seed decides, so that a random run repeats itself. */
export function createDice(seed: number) {
  let state = seed * 7919;
  function below(limit: number): number {
    state = (state * 48271) % 2147483647;
    return state % limit;
  }
  return { below, oneOf: <T>(choices: T[]) => choices[below(choices.length)] as T };
}
