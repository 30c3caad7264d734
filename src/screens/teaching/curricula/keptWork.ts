import { isPlainObject } from '@core/isPlainObject';
import { kvStore } from '@/store/kvStore';
import { setAsideEntry } from '@/store/setAside';
import { onKeysChanged } from '@/store/storedValue';
import { parseJSON } from '@/utils/parseJSON';
import { textHash } from '@/utils/textHash';
import { withIds } from '../courses/courseLesson';
import { type Studio, unsavedWork } from '../studio/studioState';
import { workIn } from './classOnPage';
import { readCurriculumBody } from './curriculumBody';
import { keepWorkOnPages } from './saveCurriculum';

/** Stays on this device. */
const KEY = 'qm_curriculum_unsaved';

type Work = Record<string, unknown>;

/**
 * Keeps what a tab of the studio has not saved, as the body of a saved class, for when the studio is
 * next opened. All tabs and windows have this one place.
 */
export function keepWorkOf(studio: Studio) {
  /** What this tab held when it last read or wrote the place, and what the place held. */
  let own: Work = {};
  let kept: string | null = null;

  const unsaved = (): Work => ({ ...unsavedWork(studio) });

  function bringBack(): void {
    kept = kvStore.getItem(KEY);
    const body = readCurriculumBody(kept ?? '');
    if (body) {
      const { newIds } = body;
      const replacedLessons = body.replacedLessons.map(withIds);
      studio.set({ ...workIn(String(body.curriculumName ?? ''), body), replacedLessons, newIds });
    }
    own = unsaved();
  }

  function save(): void {
    keepWorkOnPages(studio);
    const now = unsaved();
    if (isSame(now, own)) return;
    kvStore.updateItems(() => {
      const text = kvStore.getItem(KEY);
      const [there, before] = [readWork(text), readWork(kept)];
      const isOwn = (name: string) => name in now || name in own;
      const others = pick(there, (name) => !isOwn(name));
      // Another tab has written on the same page since, or a lesson of its own.
      const contested = pick(
        there,
        (name) =>
          isOwn(name) && name !== 'newIds' && !(name in own && isSame(there[name], before[name])),
      );
      const aside = toText(contested);
      return [
        [KEY, toText({ ...others, ...now }, aside ? null : text)],
        ...setAsideEntry(KEY, aside),
      ];
    });
    kept = kvStore.getItem(KEY);
    own = now;
  }

  return {
    bringBack,
    save,
    /** Shows how another tab goes on with the same work, unless something here waits for its save. */
    follow: () =>
      onKeysChanged(
        (key) => key === KEY,
        () => {
          const { madeFrom } = readBody(kvStore.getItem(KEY));
          const isSameWork = kept !== null && madeFrom === textHash(kept);
          if (isSameWork && isSame(own, unsaved())) bringBack();
        },
      ),
  };
}

function pick(work: Work, isWanted: (name: string) => boolean): Work {
  return Object.fromEntries(Object.entries(work).filter(([name]) => isWanted(name)));
}

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/** `madeFrom` is the text that the work continues. */
function toText(work: Work, madeFrom: string | null = null): string | null {
  if (Object.keys(work).length === 0) return null;
  const type = work.lessons ? null : 'standardBibleClass';
  return JSON.stringify({ ...work, type, ...(madeFrom && { madeFrom: textHash(madeFrom) }) });
}

function readWork(text: string | null): Work {
  const { type: _type, madeFrom: _madeFrom, ...work } = readBody(text);
  return work;
}

function readBody(text: string | null): Work {
  const body = parseJSON(text);
  return isPlainObject(body) ? body : {};
}
