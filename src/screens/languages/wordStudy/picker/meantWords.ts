import type { MorphCorpusId, MorphFormsTable } from '@contract/morphology';
import { findOptionByNumber } from '@core/morphology/words/findWords';
import { foldForSearch } from '@core/text/foldForSearch';
import { detectScriptLanguage } from '@core/text/wordLanguage';
import { findNumbersBySound } from '@/shared/words/wordSounds';
import { findNumbersBehind, hasEnglishWord, lookUpEnglish } from '../english/lookUpEnglish';
import { loadStudyFile } from '../loadStudyFile';
import { findWordsOfForm } from './formWords';
import { createGroups, type Lookups, type SuggestionGroup } from './suggestWords';
import { loadWordTables } from './wordTables';

const MOST_WORDS = 6;

/**
 * The words that the King James Version renders by English ones, and those of which a form sounds like
 * the text; those of this corpus first. For Greek or Hebrew, the words that have it as a form.
 */
export async function suggestMeantWords(
  text: string,
  lang: MorphCorpusId,
  { load = loadWordTables }: Partial<Lookups> = {},
): Promise<SuggestionGroup[]> {
  const found = createGroups();
  const script = detectScriptLanguage(text);
  if (script) {
    const corpus = script === 'greek' ? 'greek-nt' : 'hebrew-ot';
    const forms = await loadStudyFile<MorphFormsTable>(`/data/morph/${corpus}-forms.json`);
    const words = forms ? findWordsOfForm(text, await load(corpus), forms) : [];
    // Those that are listed by it are known already.
    const others = words.filter(({ lemma }) => foldForSearch(lemma) !== foldForSearch(text));
    found.add(
      `“${text}” is a form of`,
      { lang: corpus },
      others,
      () => `“${text}” is a form of it`,
    );
    return found.groups;
  }
  // "To love" and "the lamb" are in dictionaries, not in the KJV.
  const typed = text.replace(/^\s*(?:to|the|an?)\s+(?=\S)/i, '');
  const corpora: MorphCorpusId[] =
    lang === 'greek-nt' ? ['greek-nt', 'hebrew-ot'] : ['hebrew-ot', 'greek-nt'];
  const isEnglish = await hasEnglishWord(typed);
  const rows = (await lookUpEnglish(typed))?.rows ?? [];
  const formsOf = new Map(rows.map(({ strongs, forms }) => [strongs, forms]));
  // "Redeemer" is asked for together with "redeemed", for which there are other words.
  const form = typed.toLowerCase().replaceAll(' ', '');
  const isExact = (strongs: string) => formsOf.get(strongs)?.includes(form) ?? true;

  const kin: (() => void)[] = [];
  for (const corpus of corpora) {
    const language = corpus === 'greek-nt' ? 'greek' : 'hebrew';
    const behind = await findNumbersBehind(typed, language);
    const alike = isEnglish ? [] : await findNumbersBySound(typed, language);
    if (behind.length + alike.length === 0) continue;
    const { opts } = await load(corpus);
    const add = (title: string, numbers: string[], how: string) => {
      const words = numbers.flatMap((number) => findOptionByNumber(opts, number) ?? []);
      found.add(title, { lang: corpus }, words.slice(0, MOST_WORDS), () => how);
    };
    const exact = behind.filter(isExact);
    add(`In the KJV “${typed}” stands for`, exact, `“${typed}” in the KJV`);
    add(`A form sounds like “${typed}”`, alike, `a form sounds like “${typed}”`);
    const others = behind.filter((strongs) => !exact.includes(strongs));
    const how = `akin to “${typed}” in the KJV`;
    kin.push(() => add(`In the KJV words akin to “${typed}” stand for`, others, how));
  }
  for (const addKin of kin) addKin();
  return found.groups;
}
