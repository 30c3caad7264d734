import { type ComponentType, useEffect, useState } from 'react';

/**
 * A component whose code is loaded when it first renders, and that draws nothing until then. Unlike
 * Suspense, which holds back what arrives within 300 ms, it shows the moment its code is there.
 */
export function onDemand<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  let Loaded: ComponentType<Props> | undefined;

  // biome-ignore lint/correctness/noComponentHookFactories: each is made once, as its module loads.
  return function OnDemand(props: Props) {
    const [outcome, setOutcome] = useState<{ failure?: unknown }>({});
    useEffect(() => {
      if (Loaded) return;
      load().then(
        (component) => {
          Loaded = component;
          setOutcome({});
        },
        (failure) => setOutcome({ failure }),
      );
    }, []);
    if (outcome.failure) throw outcome.failure;
    return Loaded ? <Loaded {...props} /> : null;
  };
}
