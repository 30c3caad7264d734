export type Dice = ReturnType<typeof createDice>;

/** Draws that a seed decides, from 1 on: the same seed repeats them. Without one they are new each time. */
export function createDice(seed = 1 + Math.floor(Math.random() * 1e6)) {
  let state = seed * 7919;
  function below(limit: number): number {
    state = (state * 48271) % 2147483647;
    return state % limit;
  }
  return { below, oneOf: <T>(choices: readonly T[]) => choices[below(choices.length)] as T };
}
