/** Long work that can be interrupted at every `yield`. */
export type Steps<Result> = Generator<void, Result>;

export function runGeneratorSync<Result>(steps: Steps<Result>): Result {
  for (;;) {
    const step = steps.next();
    if (step.done) return step.value;
  }
}
