import type { ManuscriptBook, VerseReadings, WitnessTable } from '@contract/editions';
import { on } from '@contract/events';
import { findBook } from '@core/bible/books';
import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useMemo,
  useState,
} from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { takeManuscriptsVerse } from '@/kit/handOvers';
import { useTabVisible } from '@/kit/tabVisible';
import { useSettled } from '@/kit/useSettled';
import { contentLoader } from '@/store/contentLoader';
import type { Content } from '@/store/contentStatus';
import { loadBookFile } from '../model/bookFiles';
import { useReader } from '../reader';

export const MANUSCRIPTS: Content = {
  path: '/data/manuscripts/',
  name: 'The evidence of the manuscripts',
};

const { find: loadWitnesses } = contentLoader<WitnessTable>();

/** The evidence for one chapter, and which of its verses show theirs. */
export interface Manuscripts {
  readingsOf(verse: number): VerseReadings | undefined;
  witnesses: WitnessTable;
  /** "gloss|lemma|other gloss" */
  glosses: readonly string[];
  open: ReadonlySet<number>;
  toggle(verse: number): void;
}

const ManuscriptsContext = createContext<Manuscripts | null>(null);

/** Null unless the layer is on and the book's evidence has arrived. */
export function useManuscripts(): Manuscripts | null {
  return useContext(ManuscriptsContext);
}

const ShowEvidenceContext = createContext<((verse: number) => void) | null>(null);

/** Opens the evidence of a verse, and turns the layer on for it. Null where there is none. */
export function useShowEvidence(): ((verse: number) => void) | null {
  return useContext(ShowEvidenceContext);
}

export function ManuscriptsProvider({ children }: { children: ReactNode }) {
  const { reference, scope, layers, actions } = useReader();
  const { book, chapter } = reference;
  const isVisible = useTabVisible();
  const isInstalled = !useContentStatus()(MANUSCRIPTS);
  const hasEvidence = isInstalled && findBook(book)?.testament === 'NT';
  const isWanted = layers.manuscripts && hasEvidence;

  const loading = useMemo(() => (isWanted ? loadEvidence(book) : null), [isWanted, book]);
  const evidence = useSettled<Evidence | null>(loading);
  const [opened, setOpened] = useState({ scope, verses: new Set<number>() });

  const openPending = useEffectEvent(() => {
    const verse = takeManuscriptsVerse({ book, chapter });
    if (!verse) return;
    setOpened({ scope, verses: new Set([verse]) });
    // The evidence may come long after the verse was scrolled to: the panel is to be in view too.
    actions.showPassage({ book, chapter }, verse);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another chapter may be the one that waits.
  useEffect(() => {
    if (!evidence || !isVisible) return;
    openPending();
    return on('qm-ms-layer-on', () => openPending());
  }, [evidence, scope, isVisible]);

  const manuscripts = useMemo((): Manuscripts | null => {
    if (!evidence) return null;
    const open = opened.scope === scope ? opened.verses : new Set<number>();
    return {
      witnesses: evidence.witnesses,
      glosses: evidence.file._g,
      readingsOf: (verse) => evidence.file[chapter]?.[verse],
      open,
      toggle(verse) {
        const verses = new Set(open);
        if (!verses.delete(verse)) verses.add(verse);
        setOpened({ scope, verses });
      },
    };
  }, [evidence, chapter, opened, scope]);

  const showEvidence = useMemo(() => {
    if (!hasEvidence) return null;
    return (verse: number) => {
      actions.setLayer('manuscripts', true);
      setOpened((old) => ({
        scope,
        verses: new Set(old.scope === scope ? [...old.verses, verse] : [verse]),
      }));
    };
  }, [hasEvidence, scope, actions]);
  return (
    <ManuscriptsContext value={manuscripts}>
      <ShowEvidenceContext value={showEvidence}>{children}</ShowEvidenceContext>
    </ManuscriptsContext>
  );
}

interface Evidence {
  file: ManuscriptBook;
  witnesses: WitnessTable;
}

/** Null when the book's file can't be had. Without the table the witnesses show their ids. */
async function loadEvidence(book: string): Promise<Evidence | null> {
  const [file, witnesses] = await Promise.all([
    loadBookFile<ManuscriptBook>(MANUSCRIPTS.path, book),
    loadWitnesses(`${MANUSCRIPTS.path}witnesses.json`),
  ]);
  return file && { file, witnesses: witnesses ?? {} };
}
