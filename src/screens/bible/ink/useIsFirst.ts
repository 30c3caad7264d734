import { useLayoutEffect, useState } from 'react';

type SetFirst = (isFirst: boolean) => void;

/** Of the Bible screens on view, oldest first. */
const screens = new Set<SetFirst>();

/** True for one Bible screen at a time: its tools serve the whole page. */
export function useIsFirst(): boolean {
  const [isFirst, setFirst] = useState(false);
  useLayoutEffect(() => {
    screens.add(setFirst);
    update();
    return () => {
      screens.delete(setFirst);
      update();
    };
  }, []);
  return isFirst;
}

function update(): void {
  const [first] = screens;
  for (const setFirst of screens) setFirst(setFirst === first);
}
