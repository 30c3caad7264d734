import { useEffect, useState } from 'react';
import { useTabVisible } from './tabVisible';

/** Another number after each change. A hidden tab takes note of changes when it is shown. */
export function useRevision(subscribe: (changed: () => void) => () => void): number {
  const isVisible = useTabVisible();
  const [changes, setChanges] = useState(0);
  const [seen, setSeen] = useState(0);
  useEffect(() => subscribe(() => setChanges((count) => count + 1)), [subscribe]);
  if (isVisible && seen !== changes) setSeen(changes);
  return seen;
}
