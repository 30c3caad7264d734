/** From here on a difference is taken to be more than chance (p < 0.001). */
export const LEAST_KEYNESS = 10.83;

/**
 * How much the share `a` of `a + b` differs from the share `c` of `c + d`: Dunning's log-likelihood,
 * negative where it is the smaller one.
 */
export function keyness(a: number, b: number, c: number, d: number): number {
  const total = a + b + c + d;
  const term = (observed: number, row: number, column: number) =>
    observed > 0 ? observed * Math.log((observed * total) / (row * column)) : 0;
  const score =
    2 *
    (term(a, a + b, a + c) + term(b, a + b, b + d) + term(c, c + d, a + c) + term(d, c + d, b + d));
  return a / (a + b) < c / (c + d) ? -score : score;
}
