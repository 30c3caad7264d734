import type { InterlinearWord } from '@contract/interlinear';
import type { WordParse } from '@contract/latinAndGerman';
import { readGreekCode } from '@core/bible/greekCodes';
import type { PrintedWord } from '../translations/words';
import { CLOSED_WORDS, type ClosedWord } from './closedWords';
import type { Forms } from './forms';
import { genderByEnding } from './nouns';

export interface ParsedWord {
  parse?: WordParse;
  /** Of an article, a pronoun or a particle. */
  meanings?: string;
  isHelping?: boolean;
}

/** Names keep their Latin endings. */
const NAMES = new Map<string, WordParse>(
  [
    ['Jesus', 'Jesus', 'nominative'],
    ['Jesu', 'Jesus', 'genitive'],
    ['Jesum', 'Jesus', 'accusative'],
    ['Christus', 'Christus', 'nominative'],
    ['Christi', 'Christus', 'genitive'],
    ['Christo', 'Christus', 'dative'],
    ['Christum', 'Christus', 'accusative'],
  ].map(([form = '', lemma = '', name]) => [
    form,
    { pos: 'proper_noun', lemma, case: name, number: 'singular', gender: 'masculine' },
  ]),
);
const LORD = new Map<string, string>([
  ['HERR', 'nominative'],
  ['HERRN', 'accusative'],
  ['Herr', 'nominative'],
  ['Herrn', 'accusative'],
]);

const WITH_CASE: [cases: string[], prepositions: string][] = [
  [['dative'], 'mit von zu aus bei nach seit außer samt gegenüber im am vom zum zur beim entgegen'],
  [['accusative'], 'durch für ohne um gegen wider ins ans aufs durchs fürs'],
  [['dative', 'accusative'], 'in an auf vor über unter hinter neben zwischen'],
];
const CASES_AFTER = new Map(
  WITH_CASE.flatMap(([cases, words]) => words.split(' ').map((word) => [word, cases] as const)),
);

/** With one of these in its clause a form such as "sehen" is an infinitive, or "gesehen" a participle. */
const AUXILIARIES =
  /^(?:k[aöo]nn|k[öo]nn|soll|will|woll|mu[sß]|müss|m[aöo]g|m[öo]ch|darf|dürf|dürft|werd|wird|wirst|würd|la[sß]|läßt|ließ|ha[bts]|hät|bin$|bist$|ist$|sind$|seid$|sei$|war|wär|ward|wurd)/;

const MODALS = /^(?:k[aöo]nn|soll|will|woll|mu[sß]|müss|m[aöo]g|m[öo]ch|darf|dürf)/;

/** "auf daß" */
const SO_THAT: ParsedWord = {
  parse: { pos: 'conjunction', lemma: 'auf', indeclinable: true },
  meanings: 'so',
};

/** Behind its verb, as in "hebe dein Bett auf". */
const PREFIX_MEANINGS: Record<string, string> = {
  ...{ ab: 'off', an: 'on', auf: 'up', aus: 'out', bei: 'by', durch: 'through', ein: 'in' },
  ...{ mit: 'along', nach: 'after', um: 'around', vor: 'before', zu: 'to' },
};

const REACH = 4;

/** "hat's" is "hat es". */
export const withoutEs = (word: string) => word.replace(/['’]s?$/, '');

/**
 * Parses a verse: what a form leaves open is decided by the words around it, and then by the Greek
 * word that each renders.
 */
export function parseVerse(
  words: PrintedWord[],
  forms: Forms,
  greek: (InterlinearWord | undefined)[] = [],
): ParsedWord[] {
  const plain = words.map(({ t }) => withoutEs(t));
  const endsClause = words.map(
    ({ p = '' }, at) => /[,.;:!?]/.test(p) || !!words[at + 1]?.b?.includes('('),
  );
  const startsSentence = (at: number) => at === 0 || /[.:!?]/.test(words[at - 1]?.p ?? '');
  const isBeforeNoun = (at: number) => !endsClause[at] && /^\p{Lu}/u.test(plain[at + 1] ?? '');
  // "Der Heilige Geist", "am Galiläischen Meer"
  const isPartOfName = (at: number) =>
    isBeforeNoun(at) &&
    /^(?:Heilige|\p{Lu}\p{L}+ische)[nmrs]?$/u.test(plain[at] ?? '') &&
    (/^Heilige/.test(plain[at] ?? '') || !forms.nouns.has(plain[at] ?? ''));
  const nouns = plain.map((word, at) => {
    if (isPartOfName(at)) return undefined;
    // "Friede sei mit euch", but "Liebe Brüder"
    const isNoun =
      !isBeforeNoun(at) &&
      /^N/.test(greek[at]?.m ?? '') &&
      forms.nouns.has(word) &&
      !CLOSED_WORDS.has(word.toLowerCase());
    return nounForms(word, startsSentence(at) && !isNoun, forms, greek[at]);
  });
  const parsed: ParsedWord[] = plain.map(() => ({}));
  /** What the words before a noun leave of its forms, from the first of its articles on. */
  const possible = new Map<number, { start: number; cases?: string[]; forms: WordParse[] }>();

  /** The nearest noun after an article or adjective, if no comma comes before it. */
  function nounAfter(at: number): number | undefined {
    for (let next = at + 1; next <= at + REACH && next < plain.length; next++) {
      if (endsClause[next - 1]) return undefined;
      if (nouns[next]) return next;
      const word = plain[next]?.toLowerCase() ?? '';
      const isBetween =
        mayDescribe(word, forms) ||
        (CLOSED_WORDS.get(word) ?? []).some(
          ({ parse }) => !parse.person && parse.pos !== 'conjunction',
        );
      if (!isBetween) return undefined;
    }
    return undefined;
  }

  /** Those that a preposition asks for, also over an article: "von einem jeglichen". */
  function casesBefore(at: number): string[] | undefined {
    const [before = '', first = ''] = [plain[at - 1], plain[at - 2]].map((it) => it?.toLowerCase());
    const hasArticle = !!CLOSED_WORDS.get(before)?.some(({ parse }) => parse.pos === 'article');
    return CASES_AFTER.get(before) ?? (hasArticle ? CASES_AFTER.get(first) : undefined);
  }

  /** A pronoun after a comma, whose clause ends with its verb. */
  function isRelative(at: number): boolean {
    const [start, end] = clauseAround(at, endsClause);
    const isFirst = start === at && (words[at - 1]?.p ?? '').includes(',');
    const last = forms.verbs.get(plain[end - 1]?.toLowerCase() ?? '') ?? [];
    return (
      isFirst &&
      /^(?:der|die|das|den|dem|welche[mnrs]?)$/.test(plain[at] ?? '') &&
      end - start > 2 &&
      last.some(({ person }) => person === '3')
    );
  }

  for (const [at, choices] of nouns.entries()) {
    if (!choices) continue;
    let left = choices;
    let cases: string[] | undefined;
    let start = at;
    for (let before = at - 1; before >= Math.max(0, at - REACH); before--) {
      if (endsClause[before] || nouns[before]) break;
      const word = plain[before]?.toLowerCase() ?? '';
      const determiners = (CLOSED_WORDS.get(word) ?? []).filter(isDeterminer);
      const isCount = CLOSED_WORDS.get(word)?.[0]?.parse.pos === 'numeral';
      if (
        determiners.length === 0 &&
        !CASES_AFTER.has(word) &&
        !isCount &&
        !mayDescribe(word, forms)
      )
        break;
      // "welchen Gott gegeben hat"
      if (isRelative(before)) break;
      if (determiners.length > 0) start = before;
      if (determiners.length > 0)
        left = agreeingForms(
          left,
          determiners.map(({ parse }) => parse),
        );
      cases ??= CASES_AFTER.get(word);
      if (CASES_AFTER.has(word)) break;
    }
    // "in Jesu", "in Christo Jesu"
    const isDative = plain[at + 1] === 'Christo' || plain[at - 1] === 'Christo' || !!cases;
    if (plain[at] === 'Jesu' && isDative) left = left.map((noun) => ({ ...noun, case: 'dative' }));
    left = narrow(left, (noun) => !noun.case || !cases || cases.includes(noun.case));
    possible.set(at, { start, cases, forms: left });
    // "das Licht der Sonne": with its article, after another noun.
    const isGenitive = !cases && start < at && !!nouns[start - 1] && !endsClause[start - 1];
    parsed[at] = {
      parse: choose(left, (noun) => {
        const isBare = start === at && !cases && /^(?:dative|genitive)$/.test(noun.case ?? '');
        const fits = (noun.case === 'genitive') === isGenitive;
        const isPlace = cases?.length === 2 && noun.case === 'dative';
        return likeness(noun, greek[at]) + (fits ? 2 : 0) + (isPlace ? 1 : 0) - (isBare ? 1 : 0);
      }),
    };
  }

  for (const [at, word] of plain.entries()) {
    if (nouns[at]) continue;
    const lower = word.toLowerCase();
    const clause = clauseAround(at, endsClause);
    const next = isRelative(at) ? undefined : nounAfter(at);
    const noun = next === undefined ? undefined : parsed[next]?.parse;
    const closed = CLOSED_WORDS.get(lower);
    const isPrefix =
      PREFIX_MEANINGS[lower] !== undefined &&
      (endsClause[at] || at === plain.length - 1 || /^(?:und|bis)$/.test(plain[at + 1] ?? '')) &&
      plain.slice(clause[0], at).some(
        (other) =>
          // "von Anfang an"
          (lower === 'an' && /^vo[nm]$/i.test(other)) ||
          forms.verbs
            .get(other.toLowerCase())
            ?.some(({ lemma, person }) => person && forms.separable.has(lower + lemma)),
      );
    const isInfinitive =
      lower === 'sein' &&
      // "Sein" with a plural, "gleich sein zehn Jungfrauen", is no "his".
      (!noun || noun.number === 'plural') &&
      plain.slice(...clause).some((other) => other !== word && AUXILIARIES.test(other));
    if (lower === 'auf' && plain[at + 1] === 'daß') parsed[at] = SO_THAT;
    else if (lower === 'zu' && isInfinitiveForm(plain[at + 1], forms))
      parsed[at] = { parse: { pos: 'particle', lemma: lower, indeclinable: true }, meanings: 'to' };
    else if (lower === 'nach' && parsed[at + 1]?.parse?.pos === 'proper_noun')
      parsed[at] = { parse: closed?.[0]?.parse, meanings: 'to' };
    else if (isPrefix)
      parsed[at] = {
        parse: { pos: 'particle', lemma: lower, indeclinable: true },
        meanings: PREFIX_MEANINGS[lower],
      };
    else if (lower === 'da' && /^(?:der|die|das|wer|so)$/i.test(plain[at - 1] ?? ''))
      parsed[at] = { parse: closed?.[0]?.parse, meanings: 'there' };
    else if (lower === 'so')
      parsed[at] = { parse: closed?.[0]?.parse, meanings: meaningOfSo(at, clause) };
    else if (closed && !isInfinitive)
      parsed[at] = closedWord(closed, lower, {
        noun,
        clause: plain.slice(...clause),
        cases: casesBefore(at),
        isPlural:
          /^(?:sie|die)$/.test(lower) &&
          // "daß sie eines Sinnes seien in dem Herrn"
          (/^(?:daß|wenn|da|als|ob|damit|so)$/i.test(plain[at - 1] ?? '')
            ? plain.slice(...clause)
            : [plain[at - 1], plain[at + 1], plain[clause[1] - 1]]
          ).some((word) => isOnly('plural', word, forms)),
        // "Sie spricht", but "wenn er sie sieht".
        isSingular:
          lower === 'sie' &&
          isOnly('singular', plain[at + 1], forms) &&
          !plain.slice(...clause).some((word) => /^(?:er|es|man|wer|der)$/i.test(word)),
        greek: greek[at],
      });
    else {
      // "dem ersten"
      const article = CLOSED_WORDS.get(plain[at - 1]?.toLowerCase() ?? '')?.filter(isDeterminer);
      const adjectives = narrow(
        adjectiveForms(lower, forms),
        (adjective) =>
          !!adjective.case &&
          !!article?.some(({ parse }) => agree(parse, adjective)) &&
          (casesBefore(at)?.includes(adjective.case) ?? true),
      );
      const others = plain
        .slice(...clause)
        .filter((other) => other !== word)
        .map((other) => other.toLowerCase());
      const verb = chooseVerb(inPlaceOf(verbForms(lower, forms), lower, noun), {
        others,
        before: plain[at - 1]?.toLowerCase(),
        isFirst:
          startsSentence(at) || at === clause[0] || /^(?:so|und)$/i.test(plain[at - 1] ?? ''),
        followsParticiple: !!forms.verbs.get(plain[at - 1] ?? '')?.some(isParticiple),
        greek: greek[at],
      });
      // "Er fiel nieder und gab den Geist auf."
      const rest = plain.slice(at + 1, clause[1]);
      const next = rest.indexOf('und');
      const prefix = (next < 0 ? rest : rest.slice(0, next)).at(-1)?.toLowerCase() ?? '';
      const joined = `${prefix}${verb?.lemma}`;
      // "Mache ihn gesund": a command stands at the start.
      const isLate =
        at > clause[0] && !/^(?:und|so|nun|aber)$/.test(others[at - clause[0] - 1] ?? '');
      const isAdjective =
        adjectives.length > 0 &&
        (!!noun || (/^(?:imp|subj)/.test(verb?.mood ?? '') && (isLate || !isVerb(greek[at]))));
      if (verb && (verb.pos === 'participle' || !isAdjective)) {
        const isSplit = /^[1-3]$/.test(verb.person ?? '') && forms.separable.has(joined);
        parsed[at] = { parse: isSplit ? { ...verb, lemma: joined, separable: true } : verb };
      } else {
        // "Sie machten ihn ruchbar im ganzen Lande"
        const alone = adjectives.find(({ lemma, case: name }) => lemma === lower && !name);
        parsed[at] = {
          parse: next !== at + 1 && alone ? alone : agreeing(adjectives, noun, greek[at]),
        };
      }
    }
  }
  for (const at of plain.keys())
    if (at === clauseAround(at, endsClause)[0]) findSubject(clauseAround(at, endsClause));

  /**
   * A clause has one subject, also where the Greek has an infinitive with an accusative, or names
   * something in the nominative: "ich hörte eine Stimme".
   */
  function findSubject([start, end]: [number, number]): void {
    const clause = parsed.slice(start, end).map(({ parse }) => parse);
    const verb = clause.find((parse) => parse?.person && parse.pos === 'verb');
    if (!verb || /^(?:sein|werden|heißen|bleiben)$/.test(verb.lemma ?? '')) return;
    const hasPronoun = clause.some((parse) => parse?.case === 'nominative' && parse.person);
    const hasSubject = clause.some(
      (parse, index) =>
        parse?.case === 'nominative' ||
        // "Saulus verstörte die Gemeinde"
        (parse?.pos === 'proper_noun' &&
          !parse.case &&
          !CASES_AFTER.has(plain[start + index - 1]?.toLowerCase() ?? '') &&
          !/^(?:des|dem|den)$/.test(plain[start + index - 1] ?? '')),
    );
    if (!hasPronoun && (hasSubject || verb.person !== '3')) return;
    const [from, to] = hasPronoun ? ['nominative', 'accusative'] : ['accusative', 'nominative'];
    const at = clause.findIndex(
      (parse, index) =>
        parse?.pos === 'noun' &&
        parse.case === from &&
        (hasPronoun || parse.number === verb.number) &&
        canBe(start + index, to, parse.number),
    );
    // With its article and adjectives.
    for (let word = start + at; at >= 0 && word >= start; word--) {
      const { parse } = parsed[word] ?? {};
      if (parse?.case !== from || parse.person) break;
      parsed[word] = { ...parsed[word], parse: { ...parse, case: to } };
    }
  }

  /** "So ihr mich liebet, so haltet ihr meine Gebote", and "die, so da leben". */
  function meaningOfSo(at: number, [start, end]: [number, number]): string {
    const next = plain[at + 1]?.toLowerCase() ?? '';
    const hasVerbNext = !!forms.verbs.get(next)?.some(({ person }) => person);
    const endsWithVerb = !!forms.verbs.get(plain[end - 1]?.toLowerCase() ?? '');
    const isFirst =
      at === start || (at === start + 1 && /^(?:und|denn|aber)$/i.test(plain[start] ?? ''));
    if (!isFirst || hasVerbNext || !endsWithVerb) return 'so, then';
    const isRelative = next === 'da' || /^(?:die|denen|alle|allen)$/i.test(plain[at - 1] ?? '');
    if (isRelative) return 'who, that, which';
    return forms.adjectives.has(next) ? 'so' : 'if, so';
  }

  function canBe(at: number, name: string, number: string | undefined): boolean {
    const hasForm = nouns[at]?.some((noun) => noun.case === name && noun.number === number);
    const before = [plain[at - 1], plain[at - 2]].map((word) => word?.toLowerCase() ?? '');
    // "der" and "den" leave no choice, nor does a preposition.
    const isFixed = /^(?:der|den|ein|einen|\p{L}+en|\p{L}+er)$/u.test(before[0] ?? '');
    return !!hasForm && !isFixed && !before.some((word) => CASES_AFTER.has(word));
  }

  for (const [at, { parse }] of parsed.entries()) {
    const clause = parsed.slice(...clauseAround(at, endsClause));
    const isDependent = ({ parse: other }: ParsedWord) =>
      other !== parse && (other?.pos === 'participle' || other?.mood === 'infinitive');
    if (
      /^(?:sein|haben|werden|können|sollen|müssen|dürfen|mögen)$/.test(parse?.lemma ?? '') &&
      clause.some(isDependent)
    )
      parsed[at] = { ...parsed[at], isHelping: true };
    const verb = clause.find(({ parse: other }) => other?.person === '3' && other.pos === 'verb');
    if (parse?.lemma === 'sich' && verb)
      parsed[at] = { ...parsed[at], parse: { ...parse, number: verb.parse?.number } };
  }
  for (const [at, { start, cases, forms: left }] of possible) {
    const { parse } = parsed[at] ?? {};
    if (!parse?.case || isCertain(parse, left, cases, greek[at], start < at)) continue;
    for (let word = start; word <= at; word++) parsed[word] = withoutCase(parsed[word]);
  }
  return parsed;
}

/** Whether the words before a noun, or the Greek, leave it no other case. */
function isCertain(
  noun: WordParse,
  possible: WordParse[],
  cases: string[] | undefined,
  greek: InterlinearWord | undefined,
  hasArticle: boolean,
): boolean {
  const isOnly = possible.every((other) => other.case === noun.case);
  if (cases) return cases.includes(noun.case ?? '') && (cases.length === 1 || isOnly);
  if (noun.case === caseOf(greek)) return true;
  // "Jesu" and "Christus" may stand for any case.
  if (noun.pos === 'proper_noun' && (noun.lemma === 'Jesus' || noun.case === 'nominative'))
    return false;
  // "Tue Gutes" has no genitive.
  return isOnly && (noun.case !== 'genitive' || hasArticle || noun.pos === 'proper_noun');
}

function withoutCase(word: ParsedWord = {}): ParsedWord {
  if (!word.parse?.case || word.parse.person) return word;
  const { case: _, ambiguous, altParse, ...parse } = word.parse;
  return { ...word, parse };
}

/** "vierundzwanzig" */
const NUMBER = /und(?:zwanzig|(?:drei|vier|fünf|sech|sieb|acht|neun)[zß]ig)$/;

/** An adjective or a participle, or a word that looks like one and is in no dictionary. */
function mayDescribe(word: string, forms: Forms): boolean {
  const verbs = forms.verbs.get(word);
  return (
    forms.adjectives.has(word) ||
    NUMBER.test(word) ||
    !!verbs?.some(({ pos }) => pos === 'participle') ||
    (/e[nmrs]?$/.test(word) && !verbs && !CLOSED_WORDS.has(word))
  );
}

function nounForms(
  word: string,
  isFirst: boolean,
  forms: Forms,
  greek: InterlinearWord | undefined,
): WordParse[] | undefined {
  if (!/^\p{Lu}/u.test(word)) return undefined;
  const name = NAMES.get(word);
  if (name) return [name];
  const lord = LORD.get(word);
  if (lord) {
    const lemma = 'Herr';
    const rest = { pos: 'noun', lemma, number: 'singular', gender: 'masculine' };
    const cases = lord === 'nominative' ? [lord] : ['accusative', 'dative', 'genitive'];
    return cases.map((name) => ({ ...rest, case: name }));
  }
  const lower = word.toLowerCase();
  const isOther = CLOSED_WORDS.has(lower) || forms.verbs.has(lower) || forms.adjectives.has(lower);
  if (isFirst && isOther) return undefined;
  // "die Zwölf"
  if (CLOSED_WORDS.get(lower)?.[0]?.parse.pos === 'numeral')
    return ['nominative', 'accusative'].map((name) => ({
      ...{ pos: 'numeral', lemma: word, case: name, number: 'plural' },
    }));
  const isGreekName = !!greek && /^N/.test(greek.m) && greek.l !== greek.l.toLowerCase();
  // "Timotheus" is no kind of "Heu".
  const found =
    forms.nouns.get(word) ??
    (isGreekName || forms.names.has(word) ? undefined : compoundForms(word, forms));
  // "Moses" and "Asien" are in the dictionary too; "Pharisäer" is no name.
  if (found && (isGreekName || forms.names.has(word)) && !/ern?$/.test(word))
    return found.map((noun) => ({ ...noun, pos: 'proper_noun' }));
  // The dictionary calls the plural of an adjective neuter.
  if (found && adjectiveForms(lower, forms).length > 0)
    return found.map(({ gender, ...noun }) =>
      noun.number === 'plural' ? noun : { ...noun, ...(gender && { gender }) },
    );
  if (found) return found;
  // An infinitive or an adjective with a capital is a noun: "das Leben", "die Toten".
  const [base] = forms.adjectives.get(lower) ?? [];
  if (base)
    return (forms.adjectives.get(lower) ?? []).map(({ degree, ...rest }) => ({
      ...rest,
      pos: 'noun',
      lemma: word,
    }));
  const gender = genderByEnding(word);
  const isName = forms.names.has(word) || (greek ? isGreekName : !gender);
  if (isOther || !isName) return [{ pos: 'noun', lemma: word, ...(gender && { gender }) }];
  return [{ pos: 'proper_noun', lemma: word.replace(/(?<=[b-df-hj-np-rtv-z])s$/, '') }];
}

/** "Weinberg" is declined like "Berg". */
function compoundForms(word: string, forms: Forms): WordParse[] | undefined {
  for (const tail of tailsOf(word)) {
    const head = word.slice(0, -tail.length);
    const found = forms.nouns.get(tail);
    // "Zerschneidung" does not end in "Dung".
    const isOther = /(?:ung|heit|keit)$/.test(word) && found?.[0]?.gender !== 'feminine';
    if (found && !isOther)
      return found.map((noun) => ({ ...noun, lemma: head + noun.lemma?.toLowerCase() }));
  }
  return undefined;
}

/** What may be the last noun of a compound, the longest first. */
export function tailsOf(word: string): string[] {
  const cuts = Array.from({ length: Math.max(0, word.length - 6) }, (_, index) => index + 3);
  return cuts.map((cut) => word.charAt(cut).toUpperCase() + word.slice(cut + 1));
}

function isDeterminer({ parse }: ClosedWord): boolean {
  return (parse.pos === 'article' || parse.pos === 'pronoun') && !parse.person && !!parse.case;
}

function agree(a: WordParse, b: WordParse): boolean {
  return (['case', 'number', 'gender'] as const).every(
    (feature) => !a[feature] || !b[feature] || a[feature] === b[feature],
  );
}

/** A form that the dictionary lacks, as for "dem Tor", has the case of its article. */
function agreeingForms(nouns: WordParse[], articles: WordParse[]): WordParse[] {
  const found = nouns.filter((noun) => articles.some((article) => agree(noun, article)));
  if (found.length > 0) return found;
  const inOtherCase = nouns.flatMap((noun) =>
    articles
      .map((article) => ({ ...noun, case: article.case }))
      .filter((other, at) => agree(other, articles[at] as WordParse)),
  );
  if (inOtherCase.length > 0) return inOtherCase;
  // "Ihr" is no article in "ihr Männer".
  const isArticle = articles.some(({ pos }) => pos === 'article');
  return isArticle ? nouns.map(({ pos, lemma }) => ({ pos, lemma })) : nouns;
}

/** What passes, unless nothing does. */
function narrow<Item>(items: Item[], passes: (item: Item) => boolean): Item[] {
  const left = items.filter(passes);
  return left.length > 0 ? left : items;
}

const GREEK_CASES: Record<string, string> = {
  ...{ N: 'nominative', V: 'nominative', G: 'genitive', D: 'dative', A: 'accusative' },
};
const GREEK_NUMBERS: Record<string, string> = { S: 'singular', P: 'plural' };

const caseOf = (greek: InterlinearWord | undefined) =>
  GREEK_CASES[readGreekCode(greek?.m ?? '').case ?? ''];

const isParticiple = ({ pos }: WordParse) => pos === 'participle';

const isVerb = (greek: InterlinearWord | undefined) =>
  !!greek && readGreekCode(greek.m).pos === 'V';

/** How much the Greek word speaks for a form. */
function likeness(parse: WordParse, greek: InterlinearWord | undefined): number {
  if (!greek) return 0;
  const { case: name = '', number = '', person, mood = '' } = readGreekCode(greek.m);
  let score = 0;
  if (parse.case && parse.case === GREEK_CASES[name]) score += 3;
  if (parse.number && parse.number === GREEK_NUMBERS[number]) score += 2;
  if (parse.person && parse.person === person) score += 2;
  if (parse.mood === 'imperative' && mood === 'M') score += 3;
  if (parse.mood === 'infinitive' && /[NP]/.test(mood)) score += 3;
  return score;
}

/** The best first; among equals the order stays. */
function rank<Item>(items: Item[], score: (item: Item) => number): Item[] {
  return items
    .map((item) => ({ item, score: score(item) }))
    .sort((a, b) => b.score - a.score)
    .map(({ item }) => item);
}

/** The likeliest of the possible forms, and a word on the next one where nothing decides. */
function choose(choices: WordParse[], score: (choice: WordParse) => number): WordParse | undefined {
  const [first, second] = rank(choices, score);
  if (!first || !second || score(first) > score(second)) return first;
  const alternative = [second.case, second.number].filter(Boolean).join(' ');
  const same = [first.case, first.number].filter(Boolean).join(' ');
  return alternative === same ? first : { ...first, ambiguous: true, altParse: alternative };
}

/** With a noun it has the noun's case, number and gender. */
function agreeing(
  choices: WordParse[],
  noun: WordParse | undefined,
  greek: InterlinearWord | undefined,
): WordParse | undefined {
  const [first] = rank(choices, (choice) => likeness(choice, greek));
  if (!first || !noun?.case) return first;
  const { case: name, number, gender } = noun;
  return { ...first, case: name, number, ...(gender && { gender }) };
}

const PRONOUN_MEANINGS: Record<string, string> = {
  ...{ der: 'who, he, that', die: 'who, which, those, they, that', das: 'that, which, this, it' },
};

/** "einer" without a noun */
const ONE = { case: 'nominative', number: 'singular', gender: 'masculine' };

interface ClosedSurroundings {
  noun: WordParse | undefined;
  clause: string[];
  /** Those that a preposition before the word asks for. */
  cases: string[] | undefined;
  /** The verb of the clause has a plural subject. */
  isPlural: boolean;
  isSingular: boolean;
  greek: InterlinearWord | undefined;
}

const isInfinitiveForm = (word = '', forms: Forms) =>
  !!forms.verbs.get(word)?.some(({ mood }) => mood === 'infinitive');

/** "sprachen", which can have no other subject than "sie" or "die", or "spricht". */
function isOnly(name: 'singular' | 'plural', word: string | undefined, forms: Forms): boolean {
  const finite = (forms.verbs.get(word?.toLowerCase() ?? '') ?? []).filter(
    ({ person }) => person === '3',
  );
  return finite.length > 0 && finite.every(({ number }) => number === name);
}

function closedWord(
  closed: ClosedWord[],
  word: string,
  { noun, clause, cases, isPlural, isSingular, greek }: ClosedSurroundings,
): ParsedWord {
  const determiners = closed.filter(isDeterminer);
  if (noun && determiners.length > 0) {
    const [fitting] = determiners.filter(({ parse }) => agree(parse, noun));
    if (fitting) return fitting;
  }
  const others = closed.filter((choice) => !isDeterminer(choice));
  const possible = narrow(
    others.length > 0 ? others : closed,
    ({ parse }) => !parse.case || !cases || cases.includes(parse.case),
  );
  const hasSubject = clause.some((other) => /^(?:ich|du|er|sie|es|wir|man|wer)$/i.test(other));
  const hasOwnSubject = clause.some((other) => /^(?:ich|du|er|wir|ihr|man)$/i.test(other));
  const isSubject = !cases && (word === 'der' || (word === 'ihr' && !hasSubject));
  const score = ({ parse }: ClosedWord) =>
    likeness(parse, greek) +
    (isPlural && parse.number === 'plural' ? 4 : 0) +
    // "ließen wir es"
    (word === 'es' && parse.case === 'accusative' && hasOwnSubject ? 6 : 0) +
    // "für die, die du mir gegeben hast"
    (word === 'die' && !greek && parse.number === 'plural' ? 1 : 0) +
    (isSingular && parse.number === 'singular' && parse.case === 'nominative' ? 8 : 0) +
    // Without a noun "der" is nearly always "he who", and "ihr" "you".
    (isSubject && parse.case === 'nominative' ? 6 : 0);
  const [first, second] = rank(possible, score);
  if (!first) return {};
  // "uns" is both "us" and "to us", and "das" both subject and object.
  const isOpen =
    second &&
    score(first) === score(second) &&
    first.parse.lemma === second.parse.lemma &&
    first.parse.number === second.parse.number &&
    first.parse.person === second.parse.person &&
    first.parse.gender === second.parse.gender &&
    first.parse.case !== second.parse.case;
  const open = isOpen && { ambiguous: true, altParse: second.parse.case };
  if (isOpen && first.parse.person && first.parse.case !== 'nominative')
    return { ...first, parse: { ...first.parse, ...open } };
  // Without a noun the article is a pronoun, "der" as in "he who".
  if (first.parse.pos === 'article' && first.parse.lemma === 'der')
    return {
      parse: { ...first.parse, pos: 'pronoun', ...open },
      meanings: PRONOUN_MEANINGS[word] ?? 'whom, that, him, those',
    };
  if (first.parse.lemma === 'ein')
    return {
      parse: {
        ...first.parse,
        pos: 'pronoun',
        lemma: 'einer',
        ...(word === 'einer' && !cases && ONE),
      },
      meanings: 'one, any, some, a',
    };
  // "Etlicher" alone is a nominative, a genitive or a dative.
  const isTold = possible.every(({ parse }) => parse.case === first.parse.case);
  if (isDeterminer(first) && !isTold && first.parse.case !== caseOf(greek)) {
    const { pos, lemma } = first.parse;
    return { ...first, parse: { pos, lemma } };
  }
  if (
    word === 'sie' &&
    !greek &&
    clause.some((other) => /^(?:ist|war|hat|wird|sprach|ging|kam)$/.test(other))
  )
    return others.find(({ parse }) => parse.number === 'singular') ?? first;
  return first;
}

/** The comparative and the superlative are not in the dictionary: "größeren", "heiligsten". */
function adjectiveForms(word: string, forms: Forms): WordParse[] {
  const found = forms.adjectives.get(word);
  if (found) return found;
  const [, stem = '', ending] = /^(.{3,}?)(er|e?st)(?:e[nmrs]?)?$/.exec(word) ?? [];
  const plain = stem.replace('ö', 'o').replace('ä', 'a').replace('ü', 'u');
  const lemma = IRREGULAR[stem] ?? [stem, plain].find((base) => forms.adjectives.has(base));
  const degree = ending === 'er' ? 'comparative' : 'superlative';
  return lemma ? [{ pos: 'adjective', lemma, degree }] : [];
}
const IRREGULAR: Record<string, string> = { bess: 'gut', be: 'gut', höh: 'hoch', näh: 'nah' };

/** "antust" is "an" and "tust", and "zurechtbringen" "zurecht" and "bringen". */
function verbForms(word: string, forms: Forms): WordParse[] {
  const found = forms.verbs.get(word);
  if (found) return found;
  const [, prefix = '', plain = ''] = PREFIXED.exec(word) ?? [];
  return (forms.verbs.get(plain) ?? []).map((verb) => ({
    ...verb,
    lemma: prefix + verb.lemma,
    separable: true,
  }));
}
export const PREFIXED =
  /^((?:her|hin|vor|zu|um|da|mit|ent)?(?:ab|an|auf|aus|bei|durch|ein|empor|entgegen|fort|heim|her|hin|mit|nach|nieder|recht|rück|über|um|unter|vor|weg|weiter|wieder|zu|zurück|zusammen))(.{3,})$/;

/** Only with a noun a participle has an ending: "welche ihn versuchten" has none. */
function inPlaceOf(verbs: WordParse[], word: string, noun: WordParse | undefined): WordParse[] {
  if (noun || !/te[nmrs]?$/.test(word)) return verbs;
  return narrow(verbs, (verb) => !isParticiple(verb) || verb.tense === 'present');
}

interface Surroundings {
  others: string[];
  before?: string;
  isFirst: boolean;
  followsParticiple: boolean;
  greek: InterlinearWord | undefined;
}

const SUBJECTS: Record<string, [person: string, number: string]> = {
  ich: ['1', 'singular'],
  du: ['2', 'singular'],
  wir: ['1', 'plural'],
  ihr: ['2', 'plural'],
};

function chooseVerb(choices: WordParse[], around: Surroundings): WordParse | undefined {
  const { others, before, isFirst, followsParticiple, greek } = around;
  const hasAuxiliary = others.some((word) => AUXILIARIES.test(word));
  const hasPerson = ({ person }: WordParse) => person !== undefined;
  // "die Zuversicht gewonnen haben"
  const isAuxiliary =
    followsParticiple &&
    /^(?:haben|sein|werden)$/.test(choices[0]?.lemma ?? '') &&
    // "soll vollendet werden"
    !others.some((word) => MODALS.test(word));
  if (before === 'zu' || (hasAuxiliary && !isAuxiliary)) {
    // "behalten hatten", but "behalten sollten"
    const isPerfect = others.some((word) => /^h[aä][bt]/.test(word));
    const dependent = choices.filter((choice) => !hasPerson(choice));
    const participle = dependent.find(({ pos }) => pos === 'participle');
    if (dependent.length > 0) return (isPerfect && participle) || dependent[0];
  }
  const subject = others
    // "die mit ihr die Ehe gebrochen haben"
    .filter((_, index) => !CASES_AFTER.has(others[index - 1] ?? ''))
    .map((word) => SUBJECTS[word])
    .find(Boolean);
  const { person: greekPerson, mood: greekMood } = readGreekCode(greek?.m ?? '');
  const mayCommand = greekMood === 'M' || (isFirst && !greekPerson);
  const fits = ({ person, number, mood }: WordParse) => {
    if (subject) return person === subject[0] && number === subject[1] && mood !== 'imperative';
    if (mood !== 'imperative')
      return (
        !!greekPerson &&
        !mayCommand &&
        person === greekPerson &&
        likeness({ pos: 'verb', number }, greek) > 0
      );
    return mayCommand && !others.some((word) => /^(?:er|sie|es|man)$/.test(word));
  };
  // "verführen" is seldom a form of "verfahren".
  const isRare = ({ mood }: WordParse) => Number(mood === 'subjunctive');
  const finite = choices.filter(hasPerson).sort((a, b) => isRare(a) - isRare(b));
  // "ermahnen" is no "they encourage" where the Greek has neither subject nor person.
  if (isVerb(greek) && !subject && /[NP]/.test(readGreekCode(greek?.m ?? '').mood ?? '')) {
    const infinitive = choices.find(({ mood }) => mood === 'infinitive');
    const hasSubject = others.some((word) => /^(?:sie|die|alle|welche)$/.test(word));
    if (infinitive && !hasSubject) return infinitive;
  }
  const fitting = finite.find(fits);
  // "ich sah ein Tier aufsteigen"
  const infinitive = choices.find(({ mood }) => mood === 'infinitive');
  if (!fitting && subject && infinitive) return infinitive;
  const chosen = fitting ?? finite.find(({ person }) => person === '3') ?? finite[0] ?? choices[0];
  // "Lasset uns": without its subject the form is a command.
  const isCommand = isFirst && !subject && chosen?.person === '2' && chosen.number === 'plural';
  return isCommand ? { ...chosen, tense: undefined, mood: 'imperative' } : chosen;
}

function clauseAround(at: number, endsClause: boolean[]): [start: number, end: number] {
  const start = endsClause.lastIndexOf(true, at - 1) + 1;
  const end = endsClause.indexOf(true, at);
  return [at === 0 ? 0 : start, end < 0 ? endsClause.length : end + 1];
}
