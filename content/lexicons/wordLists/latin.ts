/*
 * Makes the Latin word list in two layers: headwords with their meanings, then inflected forms
 * from a tagged Vulgate that point to their headword. The two sources spell and number lemmas
 * differently, so the lemmas of the tagged text are brought to the dictionary's spelling before
 * they are looked up. A headword's own meaning goes before what the same letters mean as a form,
 * which is why the headwords must be filled in first.
 */
import type { WordList } from '@contract/lexicons';
import { textContent } from 'domutils';
import { parseDocument } from 'htmlparser2';
import { Tally } from '../../originals/tally';
import type { Folder } from '../../step';

const LONGEST_MEANING = 90;

/** Common words of the Vulgate that the dictionary lacks, or knows from Rome or in French alone. */
const CHRISTIAN_WORDS = new Map(
  Object.entries({
    ab: 'from, by',
    amen: 'truly, amen',
    apostolus: 'apostle',
    baptizo: 'to baptise',
    circumcisio: 'circumcision',
    daemonium: 'demon',
    ego: 'I',
    evangelium: 'gospel',
    evangelizo: 'to preach the gospel',
    iacob: 'Jacob',
    iesus: 'Jesus',
    israel: 'Israel',
    ioannes: 'John',
    iustifico: 'to justify',
    maria: 'Mary',
    moses: 'Moses',
    pascha: 'Passover',
    ecclesia: 'church, assembly',
    parabola: 'parable',
    peccator: 'sinner',
    petrus: 'Peter',
    pharisaeus: 'Pharisee',
    propheta: 'prophet',
    resurrectio: 'resurrection',
    sabbatum: 'Sabbath',
    sanctifico: 'to make holy',
    satanas: 'Satan',
    si: 'if',
    sic: 'so, thus',
    synagoga: 'synagogue',
    tribulatio: 'trouble, distress',
    oportet: 'it is necessary',
    nihil: 'nothing',
    aio: 'to say',
    salvus: 'safe, saved',
    eicio: 'to cast out',
    liberi: 'children',
  }),
);

/** Homonyms have digits ("dico2"), but for the first. */
export function readLatinMeanings(dictionary: Folder): Map<string, string> {
  const meanings = new Map<string, string>();
  for (const line of dictionary.text('lemmes.en').split('\n')) {
    const [, lemma = '', text = ''] = /^([A-Za-z]+\d?):(.+)$/.exec(line) ?? [];
    const meaning = shorten(textContent(parseDocument(text)));
    // A line that is no entry gives an empty meaning and is skipped. The digit 1 is dropped here
    // and in dictionarySpelling, so that both name the first homonym alike.
    if (meaning) meanings.set(lemma.toLowerCase().replace(/1$/, ''), meaning);
  }
  // These come last, since they replace the dictionary's meaning and don't add to it.
  for (const [lemma, meaning] of CHRISTIAN_WORDS) meanings.set(lemma, meaning);
  return meanings;
}

export function latinWords(dictionary: Folder, vulgate: Folder | undefined): WordList {
  const meanings = readLatinMeanings(dictionary);
  const forms = vulgate ? readForms(vulgate) : new Tally();

  const words: WordList = {};
  for (const [lemma, meaning] of meanings) {
    // Homonyms share one headword: the meanings of "dico" and "dico2" are joined under "dico".
    const word = lemma.replace(/\d$/, '');
    words[word] = words[word] ? `${words[word]}; ${meaning}` : meaning;
  }
  for (const form of forms.keys()) {
    const lemma = forms.usual(form) ?? '';
    const plain = lemma.replace(/\d$/, '');
    // The exact homonym is tried first, then the lemma without its digit. The last spelling
    // reaches the Christian words, which are written with i: "jesus" finds "iesus".
    const spellings = [lemma, plain, plain.replaceAll('j', 'i')];
    const meaning = spellings.map((key) => meanings.get(key)).find(Boolean);
    if (meaning) words[form] ??= `${plain}: ${meaning}`;
  }
  // A text that writes i for j finds the word too: "jus" is also listed as "ius", unless that has
  // a meaning already.
  for (const word of Object.keys(words)) words[word.replaceAll('j', 'i')] ??= words[word] ?? '';
  return words;
}

/** The lemmas of each form, in the spelling of the dictionary, which has v and j. */
function readForms(vulgate: Folder): Tally {
  const forms = new Tally();
  for (const path of vulgate.list().filter((name) => name.endsWith('.xml'))) {
    // This matches only where lemma is the last attribute and the word has no element inside it.
    const tagged = vulgate.text(path).matchAll(/<w [^>]*lemma="([^"]+)">([^<]+)<\/w>/g);
    for (const [, lemma = '', form = ''] of tagged) {
      forms.add(form.toLowerCase(), dictionarySpelling(lemma));
    }
  }
  return forms;
}

/** From the spelling of the tagged text, which has neither v nor j. */
export function dictionarySpelling(lemma: string): string {
  // u has its turn before i. "uinum" becomes "vinum" and "maior" becomes "major", but "quia"
  // stays, for its u follows a q and so its i is no j.
  return lemma
    .toLowerCase()
    .replace(/1$/, '')
    .replace(/(?<=^|[aeiou])u(?=[aeiou])|(?<=[lrn])u(?=[aeio])/g, 'v')
    .replace(/(?<=^|[aeo]|(?<!q)u)i(?=[aeou])/g, 'j');
}

/**
 * Parts that stand wholly in brackets are dropped. The first part left is kept however long it is.
 */
function shorten(text: string): string {
  const parts = text
    .split(/;\s*/)
    .filter((part) => part.trim() && !/^[[(].*[\])]$/.test(part.trim()));
  let meaning = parts[0]?.trim() ?? '';
  for (const part of parts.slice(1)) {
    // The separator isn't counted: 80 letters and a part of 10 still fit. The first part that
    // doesn't fit ends the meaning, even if a shorter one follows.
    if (meaning.length + part.length > LONGEST_MEANING) break;
    meaning += `; ${part.trim()}`;
  }
  return meaning;
}
