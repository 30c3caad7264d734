import { useEffect, useState } from 'react';
import { onDemand } from '@/kit/onDemand';

const Watcher = onDemand(() => import('@/shared/words/selection/SelectionTranslate'));

/** Explains selected foreign words. Its code is loaded when the user first selects anything. */
export function SelectionTranslate() {
  const [isUsed, setIsUsed] = useState(false);

  useEffect(() => {
    if (isUsed) return;
    const check = () => setIsUsed(getSelection()?.isCollapsed === false);
    document.addEventListener('mouseup', check, true);
    return () => document.removeEventListener('mouseup', check, true);
  }, [isUsed]);

  return isUsed && <Watcher />;
}
