/*
 * Gathers what the verses of a chapter need to show their parallels, and hands it down through a
 * context. Each list is asked for only when its content isn't reported missing, and the quotations
 * also need their layer on. A single state holds the open verse, so opening one closes the other.
 */
import {
  type NamedVerse,
  OT_IN_NT_FILE,
  type OtInNtIndex,
  type PaulineParallels,
} from '@contract/editions';
import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { useSettled } from '@/kit/useSettled';
import { refLabel } from '@/scripture/verseRef';
import { contentLoader } from '@/store/contentLoader';
import type { Content } from '@/store/contentStatus';
import { useReader } from '../reader';

/** The passages elsewhere that belong to a verse of the chapter. */
export interface Parallels {
  /** In Paul's other letters, and elsewhere in the same one. */
  paulineOf(verse: number): readonly NamedVerse[] | undefined;
  /** The one verse whose parallels are open. */
  open?: number;
  toggle(verse: number): void;
  /** Present while their layer is on. */
  otInNt?: OtInNtIndex;
}

const ParallelsContext = createContext<Parallels | null>(null);

/**
 * Null outside the provider, so callers have to allow for that.
 */
export function useParallels(): Parallels | null {
  return useContext(ParallelsContext);
}

export const OT_IN_NT: Content = {
  path: OT_IN_NT_FILE,
  name: 'The list of quotations from the Old Testament',
};

const PAULINE_PARALLELS: Content = {
  path: '/data/pauline-parallels.json',
  name: 'The list of Pauline parallels',
};

const { find: loadPauline } = contentLoader({
  read: ({ parallels }: PaulineParallels) => parallels,
});
const { find: loadOtInNt } = contentLoader<OtInNtIndex>();

export function ParallelsProvider({ children }: { children: ReactNode }) {
  const { reference, scope, layers } = useReader();
  const { book, chapter } = reference;
  const whyMissing = useContentStatus();
  const hasPauline = !whyMissing(PAULINE_PARALLELS);
  const hasOtInNt = layers.otInNt && !whyMissing(OT_IN_NT);

  // The memo keeps one promise from render to render; a new one is made only when the availability
  // changes.
  const pauline = useSettled(
    useMemo(() => (hasPauline ? loadPauline(PAULINE_PARALLELS.path) : null), [hasPauline]),
  );
  const otInNt = useSettled(
    useMemo(() => (hasOtInNt ? loadOtInNt(OT_IN_NT.path) : null), [hasOtInNt]),
  );
  const [opened, setOpened] = useState<{ scope: string; verse: number }>();
  // An opened verse counts only within the scope it was opened in. With verse 3 stored for one
  // scope, any other scope gives undefined, and no effect is needed to reset it.
  const open = opened?.scope === scope ? opened.verse : undefined;

  const parallels = useMemo(
    (): Parallels => ({
      paulineOf: (verse) => pauline?.[refLabel({ book, chapter, verse })],
      open,
      // While 3 is open, toggle(3) clears the state and toggle(5) puts 5 in its place.
      toggle: (verse) => setOpened(verse === open ? undefined : { scope, verse }),
      otInNt: otInNt ?? undefined,
    }),
    [pauline, otInNt, book, chapter, scope, open],
  );
  return <ParallelsContext value={parallels}>{children}</ParallelsContext>;
}
