import { type ComponentType, type ReactNode, useLayoutEffect, useState } from 'react';
import { failedTo } from '@/utils/errorReports';

/** The props are there when it is about to be shown: what they ask for can load beside the code. */
type Load<Props> = (props?: Props) => Promise<{ default: ComponentType<Props> }>;

export type OnDemand<Props> = ComponentType<Props> & { preload(): void };

interface Outcome<Props> {
  Loaded?: ComponentType<Props>;
  failure?: unknown;
}

/**
 * A component whose code is loaded when it first renders. Unlike Suspense, which holds back what
 * arrives within 300 ms, it shows the moment its code is there. A failed load is thrown where the
 * component renders and then forgotten: the next time, it is loaded again.
 */
export function onDemand<Props extends object>(
  load: Load<Props>,
  fallback: ReactNode = null,
): OnDemand<Props> {
  let loaded: ComponentType<Props> | undefined;

  async function fetchCode(props?: Props): Promise<ComponentType<Props>> {
    const component = await withTheme(load(props));
    loaded ??= component;
    return loaded;
  }

  // biome-ignore lint/correctness/noComponentHookFactories: each is made once, as its module loads.
  function WhenLoaded(props: Props) {
    const [{ Loaded, failure }, setOutcome] = useState<Outcome<Props>>({ Loaded: loaded });
    // biome-ignore lint/correctness/useExhaustiveDependencies: only the first props are loaded for.
    useLayoutEffect(() => {
      if (Loaded) return;
      fetchCode(props).then(
        (component) => setOutcome({ Loaded: component }),
        (error) => setOutcome({ failure: error }),
      );
    }, [Loaded]);
    if (failure) throw failure;
    return Loaded ? <Loaded {...props} /> : fallback;
  }

  return Object.assign(WhenLoaded, {
    preload: () => void fetchCode().catch(failedTo("load a screen's code")),
  });
}

/** The start does without MUI, so the theme comes with whatever comes later. */
async function withTheme<Props extends object>(
  loading: ReturnType<Load<Props>>,
): Promise<ComponentType<Props>> {
  const [{ default: Component }, { Themed }] = await Promise.all([
    loading,
    import('./theme/Themed'),
  ]);
  return (props) => (
    <Themed>
      <Component {...props} />
    </Themed>
  );
}
