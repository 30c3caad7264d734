import { useEffect, useState } from 'react';
import { subscribeMyStudy } from '@/store/study/myStudy';
import { type Curriculum, listCurricula } from './savedCurricula';

/** The saved curricula. A sync that brings many changes has them read once. */
export function useCurricula(): Curriculum[] {
  const [curricula, setCurricula] = useState(listCurricula);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const unsubscribe = subscribeMyStudy(() => {
      clearTimeout(timer);
      timer = setTimeout(() => setCurricula(listCurricula()));
    });
    return () => {
      unsubscribe();
      clearTimeout(timer);
    };
  }, []);
  return curricula;
}
