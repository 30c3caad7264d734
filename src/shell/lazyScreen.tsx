import type { ComponentType } from 'react';
import { type OnDemand, onDemand } from '@/kit/onDemand';

/** A screen whose code is loaded when it first opens. */
export function lazyScreen<Props extends object>(
  load: (props?: Props) => Promise<{ default: ComponentType<Props> }>,
): OnDemand<Props> {
  return onDemand(load, <p className="qm-notice">Loading…</p>);
}
