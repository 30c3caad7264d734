import type { GuidedSearch } from '@contract/morphologySearch';
import type { StudiedWord } from '../word/WordView';
import type { MorphSearchState } from './searchState';

export interface SearchRequest {
  strong?: string;
  guided?: GuidedSearch;
  _ts?: number;
  /** The state to restore. */
  morph?: MorphSearchState | null;
}

export interface MorphSearchViewProps {
  navigationData: SearchRequest;
  panelTabId?: string;
  /** Studies a word in this tab. */
  onStudyWord(word: StudiedWord): void;
  /** The place in the header for the menu of modes; null while there is none. */
  modeSlot?: Element | null;
  /** Called with the whole state after every change. */
  onWork(state: MorphSearchState): void;
}

export function MorphSearchView(_props: MorphSearchViewProps) {
  return <div data-testid="morph-guide" />;
}
