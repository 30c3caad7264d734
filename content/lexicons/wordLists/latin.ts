import type { WordList } from '@contract/lexicons';
import { Tally } from '../../originals/tally';
import type { Folder } from '../../step';

const LONGEST_MEANING = 90;

/** Homonyms have digits in both sources ("dico2"); the first has none in the dictionary. */
export function latinWords(dictionary: Folder, vulgate: Folder | undefined): WordList {
  const meanings = new Map<string, string>();
  for (const line of dictionary.text('lemmes.en').split('\n')) {
    const [, lemma = '', text = ''] = /^([A-Za-z]+\d?):(.+)$/.exec(line) ?? [];
    const meaning = shorten(text);
    if (meaning) meanings.set(lemma.toLowerCase().replace(/1$/, ''), meaning);
  }
  const forms = vulgate ? readForms(vulgate) : new Tally();

  const words: WordList = {};
  for (const [lemma, meaning] of meanings) {
    const word = lemma.replace(/\d$/, '');
    words[word] = words[word] ? `${words[word]}; ${meaning}` : meaning;
  }
  for (const form of forms.keys()) {
    const lemma = forms.usual(form) ?? '';
    const meaning = meanings.get(lemma) ?? meanings.get(lemma.replace(/\d$/, ''));
    if (meaning) words[form] ??= `${lemma.replace(/\d$/, '')}: ${meaning}`;
  }
  for (const word of Object.keys(words)) words[word.replaceAll('j', 'i')] ??= words[word] ?? '';
  return words;
}

/** The lemmas of each form, in the spelling of the dictionary, which has v and j. */
function readForms(vulgate: Folder): Tally {
  const forms = new Tally();
  for (const path of vulgate.list().filter((name) => name.endsWith('.xml'))) {
    const tagged = vulgate.text(path).matchAll(/<w [^>]*lemma="([^"]+)">([^<]+)<\/w>/g);
    for (const [, lemma = '', form = ''] of tagged) {
      forms.add(form.toLowerCase(), dictionarySpelling(lemma));
    }
  }
  return forms;
}

function dictionarySpelling(lemma: string): string {
  return lemma
    .toLowerCase()
    .replace(/1$/, '')
    .replace(/(?<=^|[aeiou])u(?=[aeiou])|(?<=[lrn])u(?=[aeio])/g, 'v')
    .replace(/(?<=^|[aeou])i(?=[aeou])/g, 'j');
}

function shorten(text: string): string {
  const parts = text
    .split(/;\s*/)
    .filter((part) => part.trim() && !/^[[(].*[\])]$/.test(part.trim()));
  let meaning = parts[0]?.trim() ?? '';
  for (const part of parts.slice(1)) {
    if (meaning.length + part.length > LONGEST_MEANING) break;
    meaning += `; ${part.trim()}`;
  }
  return meaning;
}
