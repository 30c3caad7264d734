import type { InterlinearWord } from '@contract/interlinear';
import { allVerses, type Bible, mapVerses, verseAt } from '../../formats/bible';
import { attribute, enclosing, readRuns } from '../../formats/osis';
import { Tally } from '../tally';
import type { LinkedVerse } from './kjvLinks';
import type { LexiconEntry } from './lexicon';
import { pairWords, spellingKey } from './pairing';

/** Strong counts it as a word of its own, where today's editions see a form of δέω. */
const IMPERSONAL = 'G1163';

/** Where the sources are mistaken, or count a word under another. */
const OWN_NUMBERS = new Map([
  ['ἰδού', 'G2400'],
  ['ἴδε', 'G2396'],
  ['αἴτιον', 'G158'],
  ['βασίλειον', 'G933'],
  ['Γερασηνός', 'G1086'],
  ['εὐθύς', 'G2117'],
  ['Λευίς', 'G3018'],
  ['μακρός', 'G3117'],
  ['μειζότερος', 'G3186'],
  ['πλατύς', 'G4116'],
  ['πώς', 'G4458'],
  // Other spellings of the words that Strong lists.
  ['ἐγκακέω', 'G1573'],
  ['ἐνενήκοντα', 'G1768'],
  ['κατήγωρ', 'G2725'],
  ['Ῥαιφάν', 'G4481'],
]);

/** Strong's Greek text has other words where these stand, and so he has no number for them. */
const UNNUMBERED = new Set(
  `ἄγγος βελόνη διόρθωμα δυσφημέω ἐλεγμός ἔνθεν ἐπεισέρχομαι Ἰωδά Ἰωσήχ καθώσπερ καταβαρύνομαι
  διαυγής κατακληρονομέω κόπριον Πύρρος τρῆμα`.split(/\s+/),
);

/**
 * Gives all words of a lemma one number, so that a search finds them all. The Statistical
 * Restoration text and the lexicon each propose one; both err now and then, so the King James tags
 * decide between them. Those tags number single forms too, and so come last.
 */
export function numberWords(
  greek: Bible<LinkedVerse>,
  restoration: Bible<string>,
  lexicon: LexiconEntry[],
): void {
  const restored = restorationVotes(greek, restoration);
  const [listed, listedAlike] = [new Tally(), new Tally()];
  for (const { lemma, strongs } of lexicon) {
    listed.add(lemma, strongs);
    listedAlike.add(spellingKey(lemma), strongs);
  }
  const { tagged, asLemma } = kjvVotes(allVerses(greek));

  function choose(key: string, lemma: string): string {
    if (UNNUMBERED.has(lemma)) return '';
    const entries = listed.usual(lemma)
      ? listed.ranked(lemma)
      : listedAlike.ranked(spellingKey(lemma));
    const proposed = [restored.usual(key) ?? [], entries.map(([number]) => number)].flat();
    const ahead = (votes: Tally, a: string, b: string) => votes.count(key, b) - votes.count(key, a);
    const [best = ''] = proposed.sort((a, b) => ahead(asLemma, a, b) || ahead(tagged, a, b));
    const isBacked = tagged.count(key, best) > 0 || best === restored.usual(key);
    return isBacked ? best : (tagged.usual(key) ?? best);
  }

  const chosen = new Map<string, string>();
  for (const word of allVerses(greek).flatMap(({ words }) => words)) {
    const key = keyOf(word);
    const strongs = chosen.get(key) ?? OWN_NUMBERS.get(word.l) ?? choose(key, word.l);
    chosen.set(key, strongs);
    word.s = strongs;
    if (isImpersonal(word)) Object.assign(word, { l: 'δεῖ', s: IMPERSONAL });
  }
}

/** δεῖ, "it is necessary", in all its forms. */
function isImpersonal({ l, m }: InterlinearWord): boolean {
  return l === 'δέω' && /^V-[PI]A(.-3S|N|P-..N)/.test(m);
}

/** The part of speech tells μήν, "month", from μήν, "surely". */
function keyOf({ l, m }: InterlinearWord): string {
  return m.startsWith('N-') ? `${l} N` : l;
}

/** The numbers with which a lemma's words are tagged: all, and those spelled like the lemma itself. */
function kjvVotes(verses: LinkedVerse[]) {
  const [tagged, asLemma] = [new Tally(), new Tally()];
  for (const { words, links } of verses) {
    for (const [index, word] of words.entries()) {
      const strongs = links[index]?.strongs;
      if (!strongs) continue;
      tagged.add(keyOf(word), strongs);
      if (spellingKey(word.t) === spellingKey(word.l)) asLemma.add(keyOf(word), strongs);
    }
  }
  return { tagged, asLemma };
}

function restorationVotes(greek: Bible<LinkedVerse>, restoration: Bible<string>): Tally {
  const pairings = mapVerses(greek, ({ words }, ref) => {
    const theirs = readRuns(verseAt(restoration, ref) ?? '').filter((run) => enclosing(run, 'w'));
    const pairs = pairWords(
      words.map(({ t }) => spellingKey(t)),
      theirs.map(({ text }) => spellingKey(text)),
    );
    return words.map((word, index) => ({ word, partner: theirs[pairs[index] ?? -1] }));
  });
  const votes = new Tally();
  for (const { word, partner } of allVerses(pairings).flat()) {
    if (partner)
      votes.add(keyOf(word), attribute(enclosing(partner, 'w'), 'lemma').replace('strong:', ''));
  }
  return votes;
}
