import { useEffect, useState } from 'react';
import { type GreekSearch, type ScanResult, scanGreekText } from './scanGreekText';

/** Undefined while it searches. Another search, or null, stops the one that is running. */
export function useGreekScan(search: GreekSearch | null): ScanResult | undefined {
  const [found, setFound] = useState<{ search: GreekSearch; result: ScanResult }>();

  useEffect(() => {
    if (!search) return;
    let isStopped = false;
    scanGreekText(search, () => isStopped).then((result) => {
      if (!isStopped) setFound({ search, result });
    });
    return () => {
      isStopped = true;
      setFound(undefined);
    };
  }, [search]);

  return found?.search === search ? found?.result : undefined;
}
