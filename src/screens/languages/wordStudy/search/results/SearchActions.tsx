/*
 * Offers what can be done with the present search: add a filter or save it, and from a menu
 * export, cite, open in Advanced, study the word or start again. Which of these appear depends on
 * whether a corpus and result are there and on the search having just one word. The caller owns
 * the search and gets changes through `onChange`, where null means to start again. `view` reaches
 * the rendered steps, so that a new filter can be scrolled to.
 */
import type { GuidedSearch } from '@contract/morphologySearch';
import { changeWord } from '@core/morphology/corpus/guidedSearch';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { firstPartOfSpeech } from '@core/morphology/words/seedWord';
import MoreIcon from '@mui/icons-material/MoreVert';
import Button from '@mui/material/Button';
import IconButton from '@mui/material/IconButton';
import Menu from '@mui/material/Menu';
import MenuItem from '@mui/material/MenuItem';
import { type RefObject, useState } from 'react';
import { flushSync } from 'react-dom';
import { saveSearch } from '@/shared/corpus/savedSearches';
import { useIsOnDisk } from '@/store/useIsOnDisk';
import { copyToClipboard } from '@/utils/clipboard';
import type { GetVerseWords } from '../../verseWords';
import type { StudiedWord } from '../../word/WordView';
import type { GuidedResult } from './findResults';
import { corpusCitation, corpusEdition } from './morphCsv';
import { useCsvExport } from './useCsvExport';

interface Props {
  search: GuidedSearch;
  corpus: MorphCorpus | undefined;
  found: GuidedResult | null;
  sentence: string;
  isSaved: boolean;
  getWords: GetVerseWords;
  view: RefObject<HTMLElement | null>;
  onChange(search: GuidedSearch | null): void;
  onAdvanced(): void;
  onStudyWord(word: StudiedWord): void;
}

/**
 * In order of preference: the first of these steps found in `view` is the one scrolled to.
 */
const FILTER_STEPS = ['step-narrow', 'step-fields', 'step-where'];

export function SearchActions(props: Props) {
  const { search, corpus, found, sentence, isSaved, getWords, view, onChange } = props;
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const isOnDisk = useIsOnDisk();
  // Keeps the result that was cited and not a mere flag, so "Citation copied" goes away by itself
  // when another result arrives.
  const [cited, setCited] = useState<GuidedResult | null>(null);
  const csv = useCsvExport(corpus, found?.result.hits, sentence, getWords);
  // Truthy only when the corpus is there too, so the menu entries that test `result` can use
  // `corpus` without a test of their own.
  const result = corpus && found?.result;
  const [word] = search.words;
  // Null for a search of several words, which leaves the menu without Word Study because no single
  // word is meant.
  const lemma = search.words.length === 1 ? word?.lemma : null;
  // The export calls this when its promise settles, so the menu stays open while the file is being
  // made and closes even if that fails.
  const close = () => setAnchor(null);

  function addFilter() {
    // A search by word shows its feature fields only once `narrow` is set, so it is switched on
    // first. In the other cases there is nothing to change and the click only scrolls.
    if (corpus && lemma && word && search.start === 'word' && !search.narrow) {
      const pos = firstPartOfSpeech(corpus, lemma);
      // The word's own features come last and win: if the lookup gives one part of speech and the
      // word already holds another, the word's stays.
      const feats = { ...(pos && { pos }), ...word.feats };
      // The choices must be there to be scrolled to.
      flushSync(() => onChange({ ...changeWord(search, 0, { feats }), narrow: true }));
    }
    const selector = FILTER_STEPS.map((id) => `[data-testid="${id}"]`);
    // A missing view or step gives undefined or null, which `find(Boolean)` passes over; if none
    // is there, nothing scrolls.
    const steps = selector.map((step) => view.current?.querySelector(step));
    steps.find(Boolean)?.scrollIntoView({ block: 'center', behavior: 'smooth' });
  }

  async function cite(of: MorphCorpus) {
    // `found` is the result at the time of the click, so one that arrives during the copying is
    // not labelled as cited. After a failed copy the menu closes with its label unchanged.
    if (await copyToClipboard(corpusCitation(of))) setCited(found);
    close();
  }

  return (
    <>
      {search.words.length === 1 && (
        <Button size="small" data-testid="morph-add-filter" onClick={addFilter}>
          + Add filter
        </Button>
      )}
      {result && (
        <Button
          size="small"
          data-testid="save-search"
          disabled={isSaved}
          onClick={() => saveSearch(sentence, search)}
        >
          {isSaved && isOnDisk ? 'Saved ✓' : 'Save this search'}
        </Button>
      )}
      <IconButton
        size="small"
        data-testid="morph-more"
        title="More: CSV, citation, Advanced, start again"
        aria-label="More actions"
        aria-haspopup="menu"
        aria-expanded={!!anchor}
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        <MoreIcon />
      </IconButton>
      <Menu open={!!anchor} anchorEl={anchor} onClose={close}>
        {result && result.total > 0 && (
          <MenuItem
            data-testid="morph-csv"
            disabled={csv.isSaving}
            onClick={() => csv.save().finally(close)}
          >
            {csv.label}
          </MenuItem>
        )}
        {result && (
          <MenuItem data-testid="morph-cite" onClick={() => cite(corpus)}>
            {cited && cited === found
              ? 'Citation copied'
              : `Copy citation (${corpusEdition(corpus)})`}
          </MenuItem>
        )}
        <MenuItem data-testid="morph-open-advanced" onClick={props.onAdvanced}>
          Open in Advanced
        </MenuItem>
        {lemma?.num && (
          <MenuItem
            data-testid="morph-word-study"
            onClick={() => {
              // A click on an entry does not close the menu by itself, so each handler has to do
              // it.
              close();
              // The number is enough to study the word by; the lemma's text goes along only if the
              // option is of the kind `lemma`, and is null otherwise.
              props.onStudyWord({
                strong: lemma.num,
                lemma: lemma.kind === 'lemma' ? String(lemma.value) : null,
                lang: search.lang === 'hebrew-ot' ? 'hebrew' : 'greek',
              });
            }}
          >
            Word Study
          </MenuItem>
        )}
        <MenuItem
          data-testid="morph-start-again"
          onClick={() => {
            close();
            onChange(null);
          }}
        >
          Start again
        </MenuItem>
      </Menu>
    </>
  );
}
