import { type ComponentType, lazy, Suspense, useState } from 'react';
import styles from './lazyScreen.module.css';

type Load<Props> = () => Promise<{ default: ComponentType<Props> }>;

/**
 * A screen whose code is loaded when it first renders. A failed load is raised where the screen
 * renders and then forgotten: the next time the screen is opened, it is loaded again.
 */
export function lazyScreen<Props extends object>(load: Load<Props>): ComponentType<Props> {
  const attempt = () =>
    lazy(() =>
      load().catch((error) => {
        latest = attempt();
        throw error;
      }),
    );
  let latest = attempt();

  // biome-ignore lint/correctness/noComponentHookFactories: each screen is made once, as its module loads.
  return function LazyScreen(props: Props) {
    // An open screen stays with its attempt: with a newer one it would load for ever.
    const [Screen] = useState(() => latest);
    return (
      <Suspense fallback={<p className={styles.loading}>Loading…</p>}>
        <Screen {...props} />
      </Suspense>
    );
  };
}
