/*
 * Sets up the shared TranslationReader for the Latin Vulgate: where its data lies, how a word is
 * coloured, parsed and explained, and what is drawn for a tooltip and a dictionary article. The
 * settings are one constant of the module, so each render passes on the same object.
 */
import { COLORS } from '@contract/colors';
import { parseLatinCode } from '@core/morphology/latinCodes';
import type { ScreenProps } from '@/kit/screenProps';
import { TranslationReader } from '../translation/TranslationReader';
import type { Translation, TranslationWord } from '../translation/translation';
import { explainLatin } from './explainLatin';
import { LatinTooltip } from './LatinTooltip';
import { LewisShortArticle } from './LewisShortArticle';

/** By the first part of a word's code. */
const WORD_COLORS: Record<string, string> = {
  V: COLORS.blue,
  N: COLORS.green,
  A: COLORS.orange,
  ART: COLORS.blueGrey,
  PREP: COLORS.purple,
  CONJ: COLORS.cyan,
  P: COLORS.red,
  ADV: COLORS.pink,
  PART: '#546e7a',
  INTERJ: '#795548',
};

/**
 * Takes what stands before the first hyphen: V-PRES-ACT-IND-3-PL gives V, which is blue. That part
 * must match as a whole, which keeps P and PREP apart. A missing or unlisted code falls back to
 * the text colour.
 */
const colorOf = ({ m = '' }: TranslationWord) =>
  WORD_COLORS[m.split('-', 1)[0] ?? ''] ?? COLORS.text;

const VULGATE: Translation = {
  lang: 'latin',
  reader: 'Latin Vulgate',
  edition: 'Vulgate',
  path: '/data/latinMerged/',
  loading: 'Loading the Vulgate...',
  missing: ({ book, chapter }) => (
    <>
      <p>
        Latin Vulgate data not yet available for {book} {chapter}
      </p>
      <p>Currently available: the New Testament (all 27 books)</p>
    </>
  ),
  colorOf,
  legend: [
    { label: 'Verb', color: COLORS.blue },
    { label: 'Noun', color: COLORS.green },
    { label: 'Adj', color: COLORS.orange },
    { label: 'Prep', color: COLORS.purple },
    { label: 'Conj', color: COLORS.cyan },
    { label: 'Pron', color: COLORS.red },
    { label: 'Adv', color: COLORS.pink },
  ],
  parse({ parse, m, l, d }) {
    // A parse that came with the word goes before one read from its code.
    const known = parse ?? parseLatinCode(m, l);
    // Works on a copy, so the word's own parse stays as it was. When d is set it becomes the
    // group, which explainLatin looks up before it guesses from an ending.
    return known && { ...known, ...(d && { group: d }) };
  },
  explain: explainLatin,
  drawTooltip: (word) => <LatinTooltip word={word} color={colorOf(word)} />,
  drawArticle: (lemma) => <LewisShortArticle lemma={lemma} />,
};

/** The Latin New Testament. */
export default function LatinVulgateReader(screen: ScreenProps<'LATIN NT'>) {
  return <TranslationReader translation={VULGATE} screen={screen} />;
}
