import type { HebrewInterlinearWord } from '@contract/interlinear';
import { allVerses, type Bible, mapVerses, verseAt } from '../../formats/bible';
import type { English } from '../english/english';
import { Tally } from '../tally';
import { type StemGloss, stemCode, withAffixes } from './affixes';
import { lexemeGlosses, type Morpheme } from './etcbc';
import { FIXED_GLOSSES, OBJECT_MARKER } from './fixedGlosses';
import type { SourceWord } from './oshbText';
import { kjvRenderings } from './renderings';

interface Found {
  source: SourceWord;
  lexeme: string;
  rendering: StemGloss;
}

/** How often each Strong's number has each gloss. */
type Usage = Record<'lexemes' | 'renderings', Tally>;

/**
 * The database glosses a lexeme, and knows nothing of stem and context: "nose" for anger, "go out"
 * for "bring out". So the King James rendering joins its gloss where it is another word, "anger;
 * nose", and stands alone without the database.
 */
export function glossHebrew(
  hebrew: Bible<SourceWord[]>,
  database: Bible<Morpheme[]>,
  english: English,
): Bible<HebrewInterlinearWord[]> {
  const found = mapVerses(hebrew, (words, ref): Found[] => {
    const lexemes = lexemeGlosses(words, verseAt(database, ref) ?? []);
    return kjvRenderings(words, ref, english).map((rendering, index) => ({
      source: words[index] as SourceWord,
      lexeme: lexemes[index] ?? '',
      rendering,
    }));
  });
  const usage = { lexemes: new Tally(), renderings: new Tally() };
  for (const { source, lexeme, rendering } of allVerses(found).flat()) {
    if (lexeme) usage.lexemes.add(source.word.s, lexeme);
    if (rendering.text) usage.renderings.add(source.word.s, rendering.text);
  }
  return mapVerses(found, (words) =>
    words.map((word) => ({ ...word.source.word, g: gloss(word, usage) })),
  );
}

function gloss({ source, lexeme, rendering }: Found, { lexemes, renderings }: Usage): string {
  const { s, m } = source.word;
  const whole = (text: string) => withAffixes(source, { text });
  // With a suffix the object marker is just the pronoun.
  if (!s || (s === OBJECT_MARKER && m.includes('/Sp'))) return whole('');
  const fixed = FIXED_GLOSSES[s];
  if (fixed) return whole(fixed);

  const meaning = lexeme || lexemes.usual(s);
  if (meaning === 'god(s)') return whole(/\bgods?\b/i.exec(rendering.text)?.[0] ?? 'God');
  if (!meaning) {
    const usual = renderings.usual(s);
    return rendering.text ? withAffixes(source, rendering) : usual ? whole(usual) : '';
  }
  if (!tellsMore(rendering.text, meaning)) return whole(meaning);
  const count = renderings.count(s, rendering.text);
  const isCommon = count > 1 && count * 10 >= renderings.total(s);
  return isCommon || rendering.isNoun || /^V[^q]/.test(stemCode(source))
    ? `${withAffixes(source, rendering)}; ${meaning}`
    : `${whole(meaning)}; ${rendering.text}`;
}

function tellsMore(rendering: string, meaning: string): boolean {
  const stems = (text: string): string[] => text.toLowerCase().match(/\b[a-z]{2,3}/g) ?? [];
  const own = stems(rendering);
  const isShort = own.length > 0 && own.length <= 3 && rendering !== 'all';
  return isShort && !own.some((stem) => stems(meaning).includes(stem));
}
