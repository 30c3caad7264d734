import { useLayoutEffect, useState } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { eachMyStudyItem, type MyStudyItem } from '@/store/study/myStudy';
import { runGeneratorSliced, type Steps } from '@/utils/slices';
import { followMyStudy } from '../followMyStudy';
import { prepare } from './documentList';

/** All documents; undefined until they have been read. */
export function useDocuments(): readonly MyStudyItem[] | undefined {
  const [items, setItems] = useState<readonly MyStudyItem[]>();
  const isVisible = useTabVisible();

  // A layout effect has a few documents on the screen with its first picture.
  useLayoutEffect(() => {
    if (!isVisible) return;
    let latest = 0;
    const stop = followMyStudy(async () => {
      latest += 1;
      const own = latest;
      const read = await runGeneratorSliced(readDocuments(), { isCancelled: () => own !== latest });
      if (read && own === latest) setItems(read);
    });
    return () => {
      latest += 1;
      stop();
    };
  }, [isVisible]);

  return items;
}

function* readDocuments(): Steps<MyStudyItem[]> {
  const items: MyStudyItem[] = [];
  for (const item of eachMyStudyItem()) {
    items.push(item);
    // Here, a little at a time, and not at the first letter of a search.
    prepare(item);
    yield;
  }
  return items;
}
