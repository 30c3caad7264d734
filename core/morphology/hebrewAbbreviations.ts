/*
 * Spells out the abbreviations of a Hebrew lexicon and names its part-of-speech codes. When the
 * module loads, the abbreviation table is turned into one regular expression and one lookup map,
 * both from the same keys, so a new entry needs no other change. Running text is split by that
 * expression into plain strings and abbreviation objects, which in order still hold the whole
 * text. Part-of-speech codes take a separate path: they are looked up whole in a table of their
 * own.
 */
import { escapeRegExp } from '../text/escapeRegExp';

/** Abbreviations in the articles of the Hebrew lexicon, as they are printed there. */
const ABBREVIATIONS: Record<string, string> = {
  'n. pr.': 'proper name',
  'n.pr.': 'proper name',
  'adj.gent.': 'gentilic adjective',
  'Inf. abs.': 'Infinitive absolute',
  'Inf. cstr.': 'Infinitive construct',
  'Pt. pass.': 'Participle passive',
  'vb. fin.': 'finite verb',
  'i.e.': 'that is',
  'q.v.': 'which see',

  // Verb stems
  'Niph.': 'Niphal',
  'Pi.': 'Piel',
  'Pu.': 'Pual',
  'Hiph.': 'Hiphil',
  'Hoph.': 'Hophal',
  'Hithp.': 'Hithpael',
  'Hithpa.': 'Hithpael',
  'Hithpe.': 'Hithpeel',
  'Hithpo.': 'Hithpolel',
  'Po.': 'Polel',
  'Pilp.': 'Pilpel',
  'Pe.': 'Peal',
  'Pa.': 'Pael',
  'Haph.': 'Haphel',
  'Qal.': 'Qal',

  // Verb forms
  'Pf.': 'Perfect',
  'Impf.': 'Imperfect',
  'Imv.': 'Imperative',
  'Inf.': 'Infinitive',
  'inf.': 'infinitive',
  'Pt.': 'Participle',
  'pt.': 'participle',
  'abs.': 'absolute',
  'cstr.': 'construct',
  'consec.': 'consecutive',

  // Grammar
  'pl.': 'plural',
  'sg.': 'singular',
  'm.': 'masculine',
  'f.': 'feminine',
  'sf.': 'suffix',
  'acc.': 'accusative',
  'accus.': 'accusative',
  'gen.': 'genitive',
  'subj.': 'subject',
  'obj.': 'object',
  'trans.': 'transitive',
  'transit.': 'transitive',
  'intrans.': 'intransitive',
  'intr.': 'intransitive',
  'pass.': 'passive',
  'refl.': 'reflexive',
  'reflex.': 'reflexive',
  'recipr.': 'reciprocal',
  'causat.': 'causative',
  'intens.': 'intensive',
  'denom.': 'denominative',
  'vb.': 'verb',
  'vbs.': 'verbs',
  'n.': 'noun',
  'subst.': 'substantive',
  'adj.': 'adjective',
  'adv.': 'adverb',
  'prep.': 'preposition',
  'preps.': 'prepositions',
  'conj.': 'conjunction',
  'pron.': 'pronoun',
  'art.': 'article',
  'gent.': 'gentilic',
  'loc.': 'place',
  'coll.': 'collective',
  'abstr.': 'abstract',
  'concr.': 'concrete',
  'pred.': 'predicate',
  'pers.': 'person',
  'indef.': 'indefinite',
  'emph.': 'emphatic',
  'instr.': 'instrument',

  // Usage
  'esp.': 'especially',
  'Esp.': 'Especially',
  'fig.': 'figuratively',
  'Fig.': 'Figuratively',
  'lit.': 'literally',
  'metaph.': 'metaphorically',
  'appar.': 'apparently',
  'prob.': 'probably',
  'perh.': 'perhaps',
  'usu.': 'usually',
  'oft.': 'often',
  'specif.': 'specifically',
  'spec.': 'specifically',
  'poet.': 'poetic',
  'phr.': 'phrase',
  'prop.': 'properly',
  'dub.': 'doubtful',
  'id.': 'the same',
  'fr.': 'from',
  'ex.': 'example',
  'opp.': 'opposite',
  'orig.': 'originally',
  'incl.': 'including',
  'comp.': 'compare',
  'cf.': 'compare',
  'viz.': 'namely',
  'sc.': 'namely',
  'sq.': 'followed by',
  'foll.': 'following',
  'al.': 'others',
  'sts.': 'sometimes',
  'elsewh.': 'elsewhere',
  'diff.': 'different',
  'sim.': 'similarly',
  'contemp.': 'contemptuously',
  'idiom.': 'idiomatically',
  'etc.': 'etc.',
  'c.': 'with',

  // Names and places
  'Isr.': 'Israel',
  'Benj.': 'Benjamin',
  'Jerus.': 'Jerusalem',
  'Sol.': 'Solomon',
  'Zerub.': 'Zerubbabel',
  'Ephr.': 'Ephraim',
  'Jerob.': 'Jeroboam',
  'Rehob.': 'Rehoboam',
  'Jehosh.': 'Jehoshaphat',
  'Heb.': 'Hebrew',
  'Engl.': 'English',
  'exil.': 'exilic',
  'proph.': 'prophet',
  'mt.': 'mountain',
  'mont.': 'mountain',
  'NE.': 'northeast',
  'SW.': 'southwest',
  // The letter yod with the sign of an abbreviation.
  'י׳': 'Yahweh',
};

/**
 * Keys are whole codes without a closing full stop, and the lookup is exact in case and inner
 * spacing: "vb. denom" is found, "N.M" is not.
 */
const PARTS_OF_SPEECH: Record<string, string> = {
  vb: 'verb',
  'vb. denom': 'denominative verb',
  n: 'noun',
  'n.m': 'noun masculine',
  'n.f': 'noun feminine',
  'n.[m.]': 'noun masculine',
  'n.[f.]': 'noun feminine',
  'n.[m.]pl': 'noun masculine plural',
  'n.m.pl': 'noun masculine plural',
  'n.f.pl': 'noun feminine plural',
  m: 'masculine',
  'n.pr': 'proper name',
  'n.pr.m': 'proper name, masculine',
  'n.pr.f': 'proper name, feminine',
  'n.pr.loc': 'proper name of a place',
  'n.pr.gent': 'proper name of a people',
  'n.pr.terr': 'proper name of a territory',
  'n.pr.mont': 'proper name of a mountain',
  'n.pr.fl': 'proper name of a river',
  'n.pr.div': 'proper name of a deity',
  adj: 'adjective',
  'adj.gent': 'gentilic adjective',
  'adj.verb': 'verbal adjective',
  adv: 'adverb',
  subst: 'substantive',
  prep: 'preposition',
  conj: 'conjunction',
  interj: 'interjection',
  pron: 'pronoun',
};
/**
 * A Map finds only what was put into it. On a plain object, a word such as "constructor" would
 * find an inherited member instead of nothing.
 */
const fullForms = new Map(Object.entries(ABBREVIATIONS));
/**
 * Here too a Map, so that the code "constructor" comes back as itself.
 */
const posLabels = new Map(Object.entries(PARTS_OF_SPEECH));

/** Where several fit, the longest is meant: "n. pr." before "n.". */
const alternatives = Object.keys(ABBREVIATIONS)
  .sort((a, b) => b.length - a.length)
  .map(escapeRegExp)
  .join('|');
/**
 * An abbreviation counts only between separators: the start, white space, an opening bracket, a
 * semicolon or comma before it; the end, white space, a closing bracket, comma, semicolon or colon
 * after it. Both sides are lookarounds, so the separators are not consumed and one comma can serve
 * two neighbours, as in "pl.,sg.". Since a space may follow, "n." would also fit at the start of
 * "n. pr.", and the order of the alternatives decides. Case matters: "Pt." and "pt." are separate
 * entries.
 */
const pattern = new RegExp(`(?<=^|[\\s([;,])(${alternatives})(?=$|[\\s),;:\\]])`);

export interface Abbreviation {
  /** As it is printed: "cf." */
  abbr: string;
  /**
   * Keeps the case of the abbreviation where the table has both: "Esp." gives "Especially", "esp."
   * gives "especially".
   */
  full: string;
}

/** The text in pieces, with its abbreviations beside their full forms. */
export function expandHebrewAbbreviations(text?: string | null): (string | Abbreviation)[] {
  // The capturing group makes split keep the matches among the pieces. "(cf. Isr.)" becomes "(",
  // "cf.", " ", "Isr." and ")". Without the group the abbreviations themselves would vanish from
  // the text.
  const pieces = (text ?? '').split(pattern).map((piece) => {
    // Text between matches has no entry in the map and stays a string.
    const full = fullForms.get(piece);
    return full ? { abbr: piece, full } : piece;
  });
  // Split yields an empty string where a match touches the start or end of the text: "m." alone
  // gives "", "m.", "". These are dropped, and so empty or null input returns an empty array.
  return pieces.filter(Boolean);
}

/** "n.pr.loc" as "proper name of a place". */
export function hebrewPosLabel(code?: string | null): string {
  // Spaces around the code are ignored, and null or undefined becomes an empty string. A code
  // without a label is returned in its trimmed form.
  const name = code?.trim() ?? '';
  return posLabels.get(name) ?? name;
}
