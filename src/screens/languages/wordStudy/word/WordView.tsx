import type { WordOption } from '@core/morphology/words/wordOptions';
import type { Language } from '@core/text/wordLanguage';

export interface StudiedWord {
  strong?: string | null;
  lemma?: string | null;
  lang?: Language | null;
}

export interface WordRequest extends StudiedWord {
  /** The parsing code of the form in question. */
  parse?: string;
  _ts?: number;
}

export interface WordViewProps {
  /** The word to show; a newer `_ts` asks for it again. */
  navigationData: WordRequest | null;
  /** The tab's id while the view is on show. */
  panelTabId?: string;
  /** Searches for every form of the word. */
  onSearch(row: WordOption): void;
  /** Called with each word that is shown. */
  onShown(word: StudiedWord): void;
}

export function WordView({ navigationData }: WordViewProps) {
  return (
    <div data-testid="word-study">
      {navigationData?.lemma ??
        navigationData?.strong ??
        'Choose a word, or open Word Study from any word card.'}
    </div>
  );
}
