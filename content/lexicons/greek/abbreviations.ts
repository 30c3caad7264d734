/*
 * Turns the terse text of a lexicon article into readable prose. `table` parses the printed list
 * into a map from lower-case form to words, and `FORMS` is a single pattern built from that map's
 * keys. `writeOut` first settles the forms that mean something else in context, then drops signs
 * and brackets on literature, and last replaces what `FORMS` finds. The order matters, since a
 * form left to the last step gets its general meaning from the map.
 */
import { capitalize } from '@core/text/capitalize';
import { escapeRegExp } from '@core/text/escapeRegExp';

/** Abbott-Smith's abbreviations: "with c., accusative acc.". */
const ABBREVIATIONS = table(`
  with c., followed by seq., accusative acc., dative dat., genitive gen., nominative nom.,
  vocative voc., vocative vocat., infinitive inf., participle ptcp., partitive part.,
  indicative indic., subjunctive subjc., of the subject subj., optative optat., imperative imperat.,
  present pres., present praes., imperfect impf., future fut., aorist aor., perfect pf.,
  pluperfect plpf., active act., middle mid., passive pass., deponent depon., transitive trans.,
  intransitive intrans., intransitive intr., impersonal impers., singular sing., plural pl.,
  masculine masc., feminine fem., neuter neut., indeclinable indecl., comparative compar.,
  comparative comp., superlative superl., diminutive dimin., diminutive dim., article art.,
  without the article anarth., adjective adj., adverb adv., substantive subst., preposition prep.,
  conjunction conj., pronoun pron., interjection interj., negative neg., interrogative interrog.,
  possessive poss., demonstrative demonstr., relative relat., indirect indir., of the object obj.,
  predicate pred., absolutely absol., of the person pers., elsewhere al., often freq.,
  especially esp., properly prop., metaphorically metaph., figuratively fig., literally lit.,
  by metonymy meton., by extension ext., opposed opp., except exc., reference ref., namely sc.,
  perhaps perh., probably prob., between bet., before bef., which wh., from fr.,
  distinguished disting., contracted contr., cognate cogn., equivalent equiv.,
  construction constr., classical Greek cl., biblical bibl., ecclesiastical eccl., poetic poët.,
  vernacular vernac., colloquial colloq., Hebrew Heb., Aramaic Aram., Latin Lat., Greek Gk.,
  English Eng., Attic Att., Received Text Rec., margin mg., text txt., omits om., see v.,
  see above v.s., see above v. supr., see below v. infr., above supr., below infr.,
  on the passage in l., and often elsewhere al. mult., examples exx., example ex.,
  double dupl., the same id., local loc., of quality qual., apposition appos., instrumental instr.,
  specifically spec., indefinite indef., figuratively trop., indicative ind., optative opt.,
  answer ans., abstract abstr., plural p1., Homer Hom., Modern Greek MGr., Aquila Aq.,
  Symmachus Sm., Herodotus Hdt., Xenophon Xen., Aristotle Arist., Polybius Polyb.,
  inscriptions Inscr., language lang., elsewhere al, Synonyms SYN., Gospels Gosp., Epistles Epp., Epistle Ep., of the thing rei, and et,
  accusative acc, dative dat, indicative indic, subjunctive subjc, classical Greek cl,
  in the place cited l.c., partitive partit., specifically specif., reflexive reflex.,
  pleonastically pleonast., attributive attrib., comparative comparat., superlative superlat.,
  articular artic., hyperbolically hyperb., correlative correl., correlative correlat.,
  conjunction conjc., conjunction conjunct., infinitive infin., Synonyms SYN
`);

/**
 * Longer forms come first because an alternation takes the first branch that fits: "acc" before
 * "acc." would leave a stray stop, and "al." would cut "al. mult." short. No letter or stop may
 * precede a form, and no letter or digit may follow it, so parts of words stay as they are. The
 * `i` flag is why the lookup must use lower case.
 */
const FORMS = new RegExp(
  `(?<![\\p{L}.])(?:${[...ABBREVIATIONS.keys()]
    .sort((a, b) => b.length - a.length)
    .map(escapeRegExp)
    .join('|')})(?![\\p{L}\\d])`,
  'giu',
);

/** Where one of them, or the number of a fifth sense, stands for something else. */
const OTHER_MEANINGS: [RegExp, string][] = [
  [/part\.(?= \p{Script=Greek})/gu, 'participle'],
  [/\bFr\./g, 'French'],
  [/\bin Pl\./g, 'in Paul'],
  [/\bEp\. and Ion\./g, 'Epic and Ionic'],
  [/\bCl\.,? Ro\./g, 'Clement of Rome'],
  [/\bnom\. prop\./g, 'nom. of the name'],
  [/\bGk\. lit\./g, 'Gk. literature'],
  [/\bDB, ext\./g, 'DB, extra volume'],
];

/** What a bracket about the literature has, and none about the meaning: works, scholars, authors. */
const LITERATURE = new RegExp(
  `(?<![\\p{L}])(?:${[
    'MM|VGT|WM|WH|LS|DB|DCG|ICC|EB|Enc|Exp|CGT|NTD|Bl|Deiss|B1|BL|LAE|BS|Cremer|Thayer|Trench|Tr|Syn',
    'Lft|Lit\\., Notes|Westc|Swete|Hort|Mayor|Ellic|Field|Vg|Milligan|Moulton|Abbott|Burton|Rutherford|Kennedy',
    'Zahn|Dalman|Edersheim|Hatch|Jannaris|Simcox|Robertson|Ramsay|Vau|Page|Plummer|Gifford|Tdf|Rackham',
    'Hom|Hdt|Thuc|Xen|Plat|Arist|Aristoph|Dem|Polyb|Plut|Diod|Æsch|Eur|Soph|Pind|Hipp|Luc|Strab',
    'Addendum|FlJ|Philo|Inscr|π|Menand|Isocr|Theophr|Hes|Lys|Athen|Theocr|Epict|Aesch|Galen|Dion|Apoll',
    'M, (?:Pr|Th|Gr)|v\\. \\p{Lu}\\p{Ll}+(?! \\d)|s\\.v|l\\.c|op\\. cit|ib|Kühner|Khüner|Bruder|Grimm|Gr\\.-Th|cf\\. M|NTS|q\\.v',
  ].join('|')})(?![\\p{L}])`,
  'u',
);

/**
 * What may follow a stop that closes a sentence: the end of the text, a newline, or blanks before
 * a sense number ("2 ") or a capitalized word.
 */
const SENTENCE_END = /^(?:\s*$|\s*\n|\s+(?:\d |\p{Lu}\p{Ll}))/u;
/** No sentence ends with these. */
const LEADS_ON = /^(see|with|from|before|between|followed by|on the passage|double)$/;
const PERSONS = ['first', 'second', 'third'];

/** The text without signs and notes on the literature, and with its abbreviations written out. */
export function writeOut(text: string): string {
  // These patterns heed case, unlike `FORMS`, so "Fr. garçon" becomes French while "fr. it" is
  // left to become "from it". A replacement may keep a form for the later pass: "nom. prop." turns
  // into "nom. of the name" here and "nominative of the name" there.
  const meant = OTHER_MEANINGS.reduce((it, [form, words]) => it.replace(form, words), text);
  // A lone asterisk goes, but the pair `**` stays, because it marks bold text and `build` looks
  // for it to tell whether a definition gives a meaning. A bracket is dropped whole as soon as it
  // names one work or author; the pattern sees only brackets with no others inside.
  const plain = meant
    .replace(/\*(?!\*)(?<!\*\*)|[†‡]|, q\.v\./g, '')
    .replace(/ ?\(([^()]*)\)/g, (bracket, inside) => (LITERATURE.test(inside) ? '' : bracket))
    // "wh." is another word.
    .replace(/\bWH\b/g, 'Westcott and Hort');
  // The later replacements mend what the written-out words leave behind: "1st pers." has become
  // "1st of the person" and ends as "first person", and "by meton." has become "by by metonymy"
  // and loses one "by".
  return plain
    .replace(FORMS, (form, at: number) => {
      // Without this, the number of the fifth sense would match "v." and be written out as "See".
      if (form === 'V.') return form;
      const words = ABBREVIATIONS.get(form.toLowerCase()) ?? form;
      // The stop of an abbreviation may also close the sentence, so it is put back there: "v.
      // supr." at the end gives "see above.", but "acc.," gives "accusative,". The offset `at`
      // counts in `plain`, the string being replaced, and is the second argument only as long as
      // `FORMS` has no capturing group.
      const isSentenceEnd =
        form.endsWith('.') &&
        !LEADS_ON.test(words) &&
        SENTENCE_END.test(plain.slice(at + form.length));
      const isCapital = /^\p{Lu}/u.test(form);
      return (isCapital ? capitalize(words) : words) + (isSentenceEnd ? '.' : '');
    })
    .replace(
      /\b([123])(?:st|nd|rd)? of the person/g,
      (_, number) => `${PERSONS[number - 1]} person`,
    )
    .replace(/\b(by) by\b/gi, '$1')
    .replaceAll('<', 'from ');
}

function table(printed: string): Map<string, string> {
  // A comma with a blank after it parts the rows, so the words of a row can't contain one.
  const rows = printed.trim().split(/,\s+/);
  return new Map(
    rows.map((row) => {
      // The form is the last word of a row, apart from the listed forms of two words. "see above
      // v. supr." gives the words "see above" and the form "v. supr.", as the lazy first group
      // stops at the earliest blank after which the rest is a form.
      const [, words = '', form = ''] =
        /^(.*?) ((?:v\. \S+|in l\.|al\. mult\.|\S+))$/.exec(row) ?? [];
      return [form.toLowerCase(), words];
    }),
  );
}
