import { CASES_AFTER, type GermanVerse, type ParsedWord } from './verse';

/**
 * Sees to it that a clause has one subject, also where the Greek has an infinitive with an accusative, or
 * names something in the nominative: "ich hörte eine Stimme".
 */
export function findSubject(
  verse: GermanVerse,
  parsed: ParsedWord[],
  start: number,
  end: number,
): void {
  const clause = parsed.slice(start, end).map(({ parse }) => parse);
  const verb = clause.find((parse) => parse?.person && parse.pos === 'verb');
  if (!verb || /^(?:sein|werden|heißen|bleiben)$/.test(verb.lemma ?? '')) return;
  const hasPronoun = clause.some((parse) => parse?.case === 'nominative' && parse.person);
  // "Saulus verstörte die Gemeinde"
  const isBareName = (at: number) =>
    !CASES_AFTER.has(verse.lower[at - 1] ?? '') &&
    !/^(?:des|dem|den)$/.test(verse.words[at - 1] ?? '');
  const hasSubject = clause.some(
    (parse, index) =>
      parse?.case === 'nominative' ||
      (parse?.pos === 'proper_noun' && !parse.case && isBareName(start + index)),
  );
  if (!hasPronoun && (hasSubject || verb.person !== '3')) return;

  const [from, to] = hasPronoun ? ['nominative', 'accusative'] : ['accusative', 'nominative'];
  const noun = clause.findIndex(
    (parse, index) =>
      parse?.pos === 'noun' &&
      parse.case === from &&
      (hasPronoun || parse.number === verb.number) &&
      canBe(verse, start + index, to, parse.number),
  );
  if (noun < 0) return;
  // With its article and adjectives.
  for (let at = start + noun; at >= start; at--) {
    const { parse } = parsed[at] ?? {};
    if (parse?.case !== from || parse.person) break;
    parsed[at] = { ...parsed[at], parse: { ...parse, case: to } };
  }
}

function canBe(
  { nouns, lower }: GermanVerse,
  at: number,
  name: string,
  number: string | undefined,
): boolean {
  const hasForm = nouns[at]?.some((noun) => noun.case === name && noun.number === number);
  const [before = '', first = ''] = [lower[at - 1], lower[at - 2]];
  // "der" and "den" leave no choice, nor does a preposition.
  const isFixed = /^(?:der|den|ein|einen|\p{L}+en|\p{L}+er)$/u.test(before);
  return !!hasForm && !isFixed && !CASES_AFTER.has(before) && !CASES_AFTER.has(first);
}
