import { useState } from 'react';
import { onDemand } from '@/kit/onDemand';
import { sidePanel } from '@/kit/sidePanel';
import { useSelected } from '@/utils/observable';

const SermonDocumentPanel = onDemand(() => import('@/screens/sermon/panel/SermonDocumentPanel'));

/** Its code is loaded when it first opens. From then on it keeps its place and settings. */
export function SidePanel() {
  const isOpen = useSelected(sidePanel, ({ isPanelOpen }) => isPanelOpen);
  const [isUsed, setIsUsed] = useState(isOpen);
  if (isOpen && !isUsed) setIsUsed(true);
  return isUsed && <SermonDocumentPanel />;
}
