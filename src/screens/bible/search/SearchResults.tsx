import { useReader } from '../reader';
import { FoundVersesPanel } from './FoundVersesPanel';
import { LibraryPassages } from './LibraryPassages';
import { PassagesPanel } from './PassagesPanel';

/** Stands in place of the chapter while a search is open. */
export default function SearchResults() {
  const { panel } = useReader().search;
  if (!panel) return null;
  return panel.kind === 'passages' ? (
    <PassagesPanel panel={panel} />
  ) : (
    <>
      <FoundVersesPanel panel={panel} />
      <LibraryPassages query={panel.query} />
    </>
  );
}
