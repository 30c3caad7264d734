import { type ReactNode, useDeferredValue } from 'react';
import { ReaderContext, useReader } from '../reader';

/**
 * For what stands around the text. When the page is turned, it follows once the new text is there;
 * every other change it shows at once.
 */
export function AroundText({ children }: { children: ReactNode }) {
  const reader = useReader();
  const last = useDeferredValue(reader);
  const isTurning = last.scope !== reader.scope;
  return <ReaderContext value={isTurning ? last : reader}>{children}</ReaderContext>;
}
