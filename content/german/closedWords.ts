/*
 * Builds, while the module loads, a table from each closed-class German form to its possible
 * readings, a reading being a parse with English meanings. The declined words come from small
 * tables of endings that are joined to stems; the personal pronouns and the unchanging words are
 * read from compact text lists. All of them go through one function into one shared map, so a form
 * such as "der" gathers several readings, and choosing among them is left to the user of the map.
 * The meanings of common verb forms stand apart in a map of their own, without grammar.
 */
import type { WordParse } from '@contract/latinAndGerman';
import { addToGroup } from '@core/groupBy';

/**
 * The words that no dictionary of forms has: articles, pronouns, numerals and whatever does not
 * change. Several meanings are tried in their order against the English verse.
 */

export interface ClosedWord {
  /**
   * One reading only; a form that can be several cases or genders has a separate entry for each.
   */
  parse: WordParse;
  /**
   * English glosses in one string, parted by commas. A gloss may have several words, as "one
   * another".
   */
  meanings: string;
}

/**
 * The first letter of a singular slot is also its key in GENDERS; the plural has no gender.
 */
type Slot = 'ms' | 'fs' | 'ns' | 'p';
/**
 * The order matters as much as the keys: the lists of endings below are read by position, so index
 * 2 is the dative. The letters serve the personal pronouns.
 */
const CASES = { n: 'nominative', a: 'accusative', d: 'dative', g: 'genitive' };
const GENDERS = { m: 'masculine', f: 'feminine', n: 'neuter' };

/** For masculine, feminine, neuter and plural: nominative, accusative, dative, genitive. */
const STRONG: Record<Slot, string[]> = {
  ms: ['er', 'en', 'em', 'es'],
  fs: ['e', 'e', 'er', 'er'],
  ns: ['es', 'es', 'em', 'es'],
  p: ['e', 'e', 'en', 'er'],
};
/**
 * Whole words instead of endings, in the same order as STRONG, so that decline can take either
 * table.
 */
const ARTICLE: Record<Slot, string[]> = {
  ms: ['der', 'den', 'dem', 'des'],
  fs: ['die', 'die', 'der', 'der'],
  ns: ['das', 'das', 'dem', 'des'],
  p: ['die', 'die', 'den', 'der'],
};
/** Like "ein", these have no ending in three places. */
const POSSESSIVES = {
  mein: 'my',
  dein: 'your, thy, thine',
  sein: 'his, its',
  unser: 'our',
  euer: 'your',
  ihr: 'their, her',
  kein: 'no, none, not',
};
/**
 * The keys are stems. The lemma is made by adding "er", so "dies" is listed under "dieser" and
 * "all" under "aller".
 */
const DETERMINERS = {
  dies: 'this, these, he',
  jen: 'that, those, he',
  welch: 'which, who, what, whom',
  jed: 'every, each, any',
  jeglich: 'every, each',
  solch: 'such, these, this, that',
  all: 'all, every, whole',
  manch: 'many, some',
  etlich: 'some, certain, other',
  viel: 'many, much, great',
  ander: 'other, another, others',
  einig: 'some, any, only',
  beid: 'both, two',
  wenig: 'few, little',
};

/** Person, number, case, then the gender where it shows: "3sdm" is the dative of "er". */
const PERSONAL = `
  ich 1sn I | mich 1sa me, myself | mir 1sd to me, me | mein 1sg of me
  du 2sn you | dich 2sa you, yourself | dir 2sd to you, you
  er 3snm he, it | ihn 3sam him, it | ihm 3sdm to him, him
  es 3snn it | wir 1pn we | uns 1pa us, ourselves | uns 1pd us, to us, ourselves
  sie 3pn they, she | sie 3pa them, her, she | sie 3snf she, they | sie 3saf her, them
  ihr 2pn you, ye | ihr 3sdf to her, her
  euch 2pa you, yourselves | euch 2pd you, to you, yourselves | ihnen 3pd to them, them
  sich 3pa himself, themselves, herself, itself | sich 3pd himself, themselves, herself, itself`;

/**
 * Each key becomes the part of speech of its list. In an entry the form ends at the first space
 * and the rest is its meanings. A form may stand in two lists: "damit" is a conjunction meaning
 * "that" and an adverb meaning "with it", and gets both readings.
 */
const UNCHANGED: Record<string, string> = {
  conjunction: `
    und and | aber but, however, and | denn for, because | oder or | sondern but | daß that
    wenn when, if | als when, as, than | weil because | ob whether, if | dieweil because, since
    sintemal since, for | damit that, so that | nachdem after | ehe before
    weder neither | entweder either | gleichwie as, just as | wie as, how, like | wiewohl although, though
    obwohl although | indem while, in that | bevor before | bis until, till, to | sowie as | sobald as soon as
    desgleichen likewise | obgleich though | falls if | solange while, as long as | sooft as often as | wenngleich though | auch also, even`,
  particle: `
    nicht not | ja yes, indeed | nein no, nay | doch yet, but | gar at all, very | nur only | wohl well, indeed
    zwar indeed | selbst himself, themselves, itself, yourselves, self, even | selber himself, themselves, self | eben just, even
    nämlich namely | je ever | desto the more, the | gen to, toward | ach O, oh | o O | siehe behold, see
    wahrlich truly, verily | amen amen | weh woe | wehe woe | gleich like, equal, immediately | allerdings certainly`,
  adverb: `
    da then, there, when | so so, then, if | nun now, then | noch yet, still, nor | also so, thus | hier here | hin away, there
    her here, forth | hinaus out | heraus out | hinein in, into | hinab down | herab down | hinauf up | herauf up
    hinzu to, near | herzu near, to | herein in | hinweg away | hinunter down | hinüber over | herüber over
    darum therefore | warum why | wo where | woher whence, where | wohin where, whither | dort there
    daselbst there | allda there | dahin there, thither | davon of it, thereof, from it | daran on it, in it | darauf on it, then
    darin in it, in | darüber about it, over it | darnach after that, afterward, then | danach after that, then
    dazu to it, for this, also | dafür for it | dabei by it, there | dadurch through it, by it | damit with it | dagegen against it
    hernach afterward, after | hinfort henceforth, any more | fortan henceforth | jetzt now | schon already
    wieder again | wiederum again | abermals again | alsbald immediately, straightway | alsobald immediately | bald soon, quickly
    allezeit always | immer always | ewiglich for ever, everlasting | nie never | niemals never | nimmermehr never
    oft often | einmal once | zuvor before | vorhin before | zuerst first | zuletzt last | heute today, this day | morgen tomorrow | gestern yesterday
    mehr more | sehr very, greatly | viel much, many | wenig little | genug enough | allein alone, only | besonders especially
    untereinander one another, among themselves | miteinander together, with one another | zusammen together | beieinander together
    draußen outside, without | drinnen inside, within | inwendig within | auswendig outward | mitten midst, middle
    sonst otherwise, else | anders otherwise | vielmehr rather, more | dann then | alsdann then | weiland once, in time past
    dannen thence | umsonst in vain, freely | gern gladly, willingly | lieber rather | offenbar manifest, revealed | los free, loose | ab off, away
    weiter further, more | ferner furthermore | umher about, around | hervor forth | heim home | kund known | übrig remaining | rückwärts back
    deshalb therefore | deswegen therefore | nirgend nowhere | irgend any | überall everywhere | allenthalben everywhere | vielleicht perhaps
    empor up | vorn in front | hinten behind | fern far | nahe near | daheim at home | entzwei in two | beiseits aside | einst once | seitdem since
    daher therefore, from there | woran by what | worin in which | wodurch by which | womit with what | wovon of which | fürwahr truly | kaum scarcely | fast almost | zugleich together, at once | stracks immediately | plötzlich suddenly | euretwillen for your sake | meinetwillen for my sake | deswillen therefore | daraus out of it | darein in it | immerdar for ever | stets always | bisher until now | dennoch nevertheless | nieder down | dar forth | weg away | wohlan come now | zunichte to nothing | hierauf after this | hierbei by this | hiermit with this | vorüber past | vorbei past | voran ahead | nacheinander one after another | auseinander apart | nahebei near | weit far | frühe early | früh early | lange long | längst long ago | insonderheit especially | ohnedies anyway | ganz whole, all | nachher afterward | nebeneinander side by side | wahrhaftig truly`,
  preposition: `
    in in, into | an on, at, to | auf on, upon | mit with | von of, from, by | zu to, for | durch through, by | aus out of, from, of
    vor before, of | nach after, according to, to | unter among, under | um around, about, for | bei with, by, at | über over, about, on
    für for | wider against | gegen toward, against | ohne without | zwischen between | hinter behind, after | neben beside | außer except, outside
    seit since | samt with | nebst with | wegen because of | gegenüber opposite, over against | jenseits beyond | diesseits on this side | während during | entgegen to meet, against | willen sake | halben because of | um willen for the sake of
    im in the, in | am on the, at the, in the | vom of the, from the | zum to the, for | zur to the, for | ins into the, into | ans to the | aufs on the, to the
    beim with the, at the | durchs through the, by the | fürs for the | übers over the | ums around the, for the | unterm under the | vors before the | hinterm behind the`,
  numeral: `
    zwei two | drei three | vier four | fünf five | sechs six | sieben seven | acht eight | neun nine | zehn ten | elf eleven | zwölf twelve
    vierzehn fourteen | fünfzehn fifteen | achtzehn eighteen | zwanzig twenty | dreißig thirty | vierzig forty | fünfzig fifty | sechzig sixty | siebzig seventy | achtzig eighty | neunzig ninety
    hundert hundred | tausend thousand | zweitausend two thousand | dreitausend three thousand | viertausend four thousand | fünftausend five thousand | siebentausend seven thousand | zehntausend ten thousand | zwölftausend twelve thousand | zweihundert two hundred | dreihundert three hundred | vierhundert four hundred | fünfhundert five hundred`,
  pronoun: `
    dies this, these | jemand anyone, someone, any, man | niemand no one, none, no man, any | nichts nothing, not | etwas something, some, a little | man one, they | wer who, whoever, he that | was what, that, which, whatever
    wen whom | wem to whom, whom | wes whose | wessen whose | jedermann everyone, every man, all | allerlei all kinds of, all, all manner | mancherlei various, divers | einerlei one, the same | einander one another | dessen whose, of which | deren whose, of which | derer of those | denen to whom, whom, them, those | ihresgleichen their like | seinesgleichen his like | meinesgleichen my like`,
};

/**
 * A line break parts entries just as "|" does, so an entry must not run over the end of a line.
 * Blank pieces, such as the one before the first line, drop out.
 */
const entriesOf = (text: string) =>
  text
    .split(/[|\n]/)
    .map((entry) => entry.trim())
    .filter(Boolean);

/** By the form: the verbs that help others to their tense, and some that have too many meanings. */
export const VERB_MEANINGS = new Map(
  entriesOf(`
    bin am | bist are, art | ist is, has | sind are, have | seid are, be | sei be, is | seien be, are | war was, had | warst were | waren were, was, had
    waret were | wäre were, was, be | wären were | sein be | gewesen been | gewesen been | seist be
    habe have | hast have, hast | hat has | haben have, has | habt have | hatte had | hatten had | hattet had | hätte had, have | hätten had, have | gehabt had
    werde will, shall, be, become | wirst will, shalt, shall, be | wird will, shall, is, be | werden will, shall, be, become | werdet will, shall, be, become | werdest be, become
    ward was, were, became | wurde was, became | wurden were, became | wurdet were | geworden become, been, made | worden been | würde would, should | würden would, should | würdet would
    soll shall, should, must | sollst shall, shalt | sollen shall, should | sollt shall | sollte should | sollten should | sollet shall
    will will, would | willst will, wilt | wollen will, would | wollt will | wollte would | wollten would | wolle will | wollet will | wollest will
    kann can | kannst can, canst | können can | könnt can | konnte could | konnten could | könnte could | muß must | müssen must | mußte must, had to | mußten must, had to | müsset must
    mag may | möge may | mögen may | möget may | möchte might | möchten might | darf may | lasse let | lasset let | laßt let | laß let | lassen let | ließ let | ließen let | läßt lets
    kam came | kamen came | komme come | kommt comes, come | kommen come | gekommen come | ging went | gingen went | geht goes, go | gehe go | gehet go | gehen go | gegangen gone
    tut does, do | tue do | tun do | tat did | taten did | getan done | macht makes, make | machte made | machen make | gemacht made | mache make
    sagt says, say | sage say | sagte said | sagten said | sagen say | gesagt said | sprach said | sprachen said | spricht says | sprecht say | gesprochen spoken
    steht stands | stand stood | standen stood | stehen stand | gab gave | gaben gave | gegeben given | gebe give | geben give | gibt gives | nimmt takes | nahm took | nahmen took | nehmen take
    sah saw | sahen saw | gesehen seen | sehen see | geschehen happen | geschieht happens | liebe love | lieben love | halten keep | gehalten kept | hält holds | hieß was called | heißt is called`).map(
    (entry) => [entry.split(' ', 1)[0] ?? '', entry.replace(/^\S+ /, '')] as const,
  ),
);

/**
 * Filled by the statements further down, so it is complete once the module has been imported. The
 * keys are in lower case, and a word with a capital at the start of a sentence has to be lowered
 * before it is looked up.
 */
export const CLOSED_WORDS = new Map<string, ClosedWord[]>();

/**
 * Adds a reading beside those that the form already has. "der" comes here four times from the
 * article alone: masculine nominative, feminine dative, feminine genitive and plural genitive.
 */
function add(form: string, meanings: string, parse: WordParse): void {
  addToGroup(CLOSED_WORDS, form, { parse, meanings });
}

/**
 * Enters a word in every case of the slots that the table has. The callback makes the form out of
 * the ending, which lets callers join a stem, shorten the ending or put in a whole word.
 */
function decline(
  forms: Record<Slot, string[]>,
  write: (form: string) => string,
  meanings: string,
  word: { pos: string; lemma: string },
): void {
  // Only the slots present are walked, so a table without a plural simply yields none.
  for (const [slot, endings] of Object.entries(forms)) {
    // The position in CASES picks the ending. With ARTICLE, slot "fs" and position 2 give "der" as
    // feminine singular dative.
    for (const [at, name] of Object.values(CASES).entries()) {
      // For the plural slot this is undefined, since GENDERS has no "p"; the cast hides that from
      // the type checker.
      const gender = GENDERS[slot[0] as 'm' | 'f' | 'n'];
      const number = slot === 'p' ? 'plural' : 'singular';
      // Plural readings carry no gender at all. A missing feature counts as a match in agree, so
      // "die" in the plural goes with nouns of any gender.
      add(write(endings[at] ?? ''), meanings, {
        ...word,
        case: name,
        number,
        ...(gender && slot !== 'p' && { gender }),
      });
    }
  }
}

// The table holds finished words, so there is nothing to join.
decline(ARTICLE, (form) => form, 'the', { pos: 'article', lemma: 'der' });
/**
 * The three places are the masculine nominative and the neuter nominative and accusative: "mein",
 * but "meinen" and "meine". An empty ending is a real entry here and not a gap.
 */
const noEnding = { ...STRONG, ms: ['', 'en', 'em', 'es'], ns: ['', '', 'em', 'es'] };
/**
 * "ein" has no plural, so that slot is left out; the cast is needed because decline asks for all
 * four.
 */
const singular = { ms: noEnding.ms, fs: noEnding.fs, ns: noEnding.ns } as Record<Slot, string[]>;
decline(singular, (ending) => `ein${ending}`, 'a, an, one', { pos: 'article', lemma: 'ein' });
for (const [lemma, meanings] of Object.entries(POSSESSIVES)) {
  // "unser" and "euer" may lose the "e" before the "r", which gives the stems "unsr" and "eur" as
  // well. For the others the replacement changes nothing, and the set keeps them from being
  // declined twice.
  for (const stem of new Set([lemma, lemma.replace(/e(?=r$)/, '')])) {
    // Without an ending the lemma is written and not the stem, or else a bare "eur" would be
    // entered as a word.
    const write = (ending: string) => (ending ? stem + ending : lemma);
    // "unsern" and "unserm" beside "unseren" and "unserem".
    const short = (ending: string) => write(/^e[nm]$/.test(ending) ? ending.slice(1) : ending);
    // Gives "meinem", and for the two stems of "euer" both "euerem" and "eurem".
    decline(noEnding, write, meanings, { pos: 'pronoun', lemma });
    // Here "en" becomes "n" and "em" becomes "m", so "unser" yields "unsern" and "unserm"; the
    // other endings stay as they are.
    if (lemma === 'unser') decline(noEnding, short, meanings, { pos: 'pronoun', lemma });
    // Adds "unsers" beside "unseres" for the ending "es". It is written out whole, so it comes out
    // the same for either stem.
    if (lemma === 'unser')
      decline(noEnding, (ending) => (ending === 'es' ? 'unsers' : short(ending)), meanings, {
        pos: 'pronoun',
        lemma,
      });
  }
}
for (const [stem, meanings] of Object.entries(DETERMINERS)) {
  // With the stem "dies" the ending "em" gives "diesem", entered once as masculine and once as
  // neuter dative.
  decline(STRONG, (ending) => stem + ending, meanings, { pos: 'pronoun', lemma: `${stem}er` });
  // After an article: "der andere", "die andern".
  const weak = {
    ms: ['e', 'en', 'en', 'en'],
    fs: ['e', 'e', 'en', 'en'],
    ns: ['e', 'e', 'en', 'en'],
    p: ['en', 'en', 'en', 'en'],
  };
  // These words can follow an article and then take the weak endings too. That adds "beiden" as a
  // nominative plural, as in "die beiden", where the strong endings allow only "beide".
  if (['ander', 'jeglich', 'viel', 'wenig', 'beid'].includes(stem))
    decline(weak, (ending) => stem + ending, meanings, { pos: 'pronoun', lemma: `${stem}er` });
  // The shorter spelling: the ending "en" loses its "e", so "anderen" is joined by "andern". The
  // ending "e" has no "n" after it and stays, as in "andere".
  if (stem === 'ander')
    decline(weak, (ending) => `ander${ending.replace(/^e(?=n)/, '')}`, meanings, {
      pos: 'pronoun',
      lemma: 'anderer',
    });
}
for (const [slot, forms] of Object.entries(ARTICLE)) {
  // "derselbe", "dieselben" and "derjenige": the article is declined within the word.
  for (const [at, name] of Object.values(CASES).entries()) {
    // Undefined for the plural, as in decline.
    const gender = GENDERS[slot[0] as 'm' | 'f' | 'n'];
    // The second half of the word takes the weak ending: "en" in the plural, in the dative and
    // genitive, and in the masculine accusative, otherwise "e". So slot "ms" gives "derselbe",
    // "denselben", "demselben" and "desselben", while "fs" keeps "dieselbe" in the accusative.
    const ending = slot === 'p' || at > 1 || (slot === 'ms' && at === 1) ? 'en' : 'e';
    // Shared by both words, since they are declined alike and differ only in the middle part.
    const grammar = {
      case: name,
      number: slot === 'p' ? 'plural' : 'singular',
      ...(gender && slot !== 'p' && { gender }),
    };
    add(`${forms[at]}selb${ending}`, 'the same, he, it, them', {
      pos: 'pronoun',
      lemma: 'derselbe',
      ...grammar,
    });
    add(`${forms[at]}jenig${ending}`, 'that, he', {
      pos: 'pronoun',
      lemma: 'derjenige',
      ...grammar,
    });
  }
}
// The lemma is the form itself: "mir" is listed under "mir" and is not led back to "ich".
for (const entry of entriesOf(PERSONAL)) {
  // In "es 3snn it" the first "n" is the case and the second the gender. In "du 2sn you" the
  // gender is missing and is left out of the parse. An entry that does not fit the pattern raises
  // no error, so a new one must keep to it exactly.
  const [, form = '', person = '', number, letter = 'n', gender, meanings = ''] =
    /^(\S+) (\d)([sp])([nadg])([mfn])? (.+)$/.exec(entry) ?? [];
  // The person stays a string, which is how likeness compares it with that of the Greek word.
  add(form, meanings, {
    pos: 'pronoun',
    lemma: form,
    person,
    number: number === 'p' ? 'plural' : 'singular',
    case: CASES[letter as keyof typeof CASES],
    ...(gender && { gender: GENDERS[gender as keyof typeof GENDERS] }),
  });
}
// The lists are entered in the order in which they are written, so conjunctions come before
// adverbs.
for (const [pos, words] of Object.entries(UNCHANGED)) {
  for (const entry of entriesOf(words)) {
    // The meanings are put together again with their spaces: "sobald as soon as" gives the form
    // "sobald" and the meaning "as soon as".
    const [form = '', ...meanings] = entry.split(' ');
    // There is no case, number or gender here, so agree finds nothing in such a word that could
    // clash with another.
    add(form, meanings.join(' '), { pos, lemma: form, indeclinable: true });
  }
}

/**
 * True for words that can stand before a noun and show its case, such as "der", "mein" or
 * "dieser". "ich" is kept out by its person, and "niemand" by having no case.
 */
export function isDeterminer({ parse }: ClosedWord): boolean {
  return (parse.pos === 'article' || parse.pos === 'pronoun') && !parse.person && !!parse.case;
}
