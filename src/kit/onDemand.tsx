import { type ComponentType, type ReactNode, useLayoutEffect, useState } from 'react';

/**
 * A component whose code is loaded when it first renders. Unlike Suspense, which holds back what
 * arrives within 300 ms, it shows the moment its code is there. A failed load is raised where the
 * component renders and then forgotten: the next time, it is loaded again.
 */
export function onDemand<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
  meanwhile: ReactNode = null,
): ComponentType<Props> {
  let loaded: ComponentType<Props> | undefined;

  // biome-ignore lint/correctness/noComponentHookFactories: each is made once, as its module loads.
  return function OnDemand(props: Props) {
    const [{ Loaded, failure }, setOutcome] = useState<Outcome<Props>>({ Loaded: loaded });
    useLayoutEffect(() => {
      if (Loaded) return;
      load().then(
        (code) => {
          loaded = code.default;
          setOutcome({ Loaded: loaded });
        },
        (error) => setOutcome({ failure: error }),
      );
    }, [Loaded]);
    if (failure) throw failure;
    return Loaded ? <Loaded {...props} /> : meanwhile;
  };
}

interface Outcome<Props> {
  Loaded?: ComponentType<Props>;
  failure?: unknown;
}
