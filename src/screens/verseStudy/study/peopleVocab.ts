import { loadDebateVoices } from '@/shared/debates/debateGraph';
import { loadLibraryCatalog } from '@/shared/library/catalog';
import { buildPeopleVocab, type PeopleVocab } from '@/shared/search/tags/peopleNames';

let last: { catalog: unknown; vocab: PeopleVocab } | undefined;

/** The library's authors and the speakers of the debates; the same object for the same catalogue. */
export async function loadPeopleVocab(): Promise<PeopleVocab> {
  const [catalog, voices] = await Promise.all([loadLibraryCatalog(), loadDebateVoices()]);
  if (last?.catalog !== catalog) last = { catalog, vocab: buildPeopleVocab(voices) };
  return last.vocab;
}
