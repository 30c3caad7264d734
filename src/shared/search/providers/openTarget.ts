import type { ScreenTarget } from '@contract/navigation';
import type { Navigate } from './registry';

/** For results that say themselves where they open. */
export function openTarget({ _nav }: { _nav?: ScreenTarget }, navigate: Navigate): void {
  if (_nav?.module) navigate(_nav.module, _nav.data as never);
}
