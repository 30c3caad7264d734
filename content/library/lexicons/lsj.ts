import type { Folder } from '../../step';
import type { Run } from '../book';
import { type Article, letterOf, paragraphOf } from './articles';
import { LSJ } from './rows';
import type { Volume } from './writeLexicon';

interface SourceEntry {
  word: string;
  /** Paragraphs with marks: %headword%, @meaning@, &citation&, #work# */
  entry: string[];
}

const NEXT_ARTICLE = /(?<=[.)\]] -)\p{sc=Greek}[\p{sc=Greek}\p{M}]*(?=, ?(?:[ὁἡ]|τό|@))/gu;
const ADVERB = /\bAdv\. -?\p{sc=Greek}*[ωῶ]ς/u;

/** Forms that lexicons of the New Testament list by themselves, by the article that treats them. */
const FORMS_ELSEWHERE: Record<string, string> = {
  ἀφίστημι: 'ἀφίσταμαι',
  διατίθημι: 'διατίθεμαι',
  δωρεά: 'δωρεάν',
  ἔθω: 'εἴωθα',
  εἴκοσι: 'εἴκοσιν',
  ἐνώπιος: 'ἐνώπιον',
  ἔξεστι: 'ἔξεστιν',
  κύκλος: 'κύκλῳ',
  περισσός: 'περισσότερος περισσοτέρως',
  πετεινός: 'πετεινόν',
  πλησίος: 'πλησίον',
  πρέσβυς: 'πρεσβύτερος πρεσβύτης',
  σκάνδαλος: 'σκάνδαλον',
  στάδιον: 'στάδιος',
  ταχύς: 'ταχύ τάχιον',
  ὕστερος: 'ὕστερον',
};

export function readLsj(files: Folder): Volume[] {
  const articles = readLsjEntries(files).map(
    ({ headword, lemmas, texts }): Article => ({
      headword,
      strongs: [],
      lemmas,
      paragraphs: texts.map((text) => paragraphOf(runsOf(text))),
    }),
  );
  return LSJ.map(([row, letters]) => ({
    row,
    sourceId: `lsj ${letters}`,
    articles: articles.filter((article) => letters.includes(letterOf(article))),
  }));
}

export interface LsjSourceEntry {
  headword: string;
  /** The forms by which it is found, that of the headword first. */
  lemmas: string[];
  /** Its paragraphs, with the source's marks. */
  texts: string[];
}

export function readLsjEntries(files: Folder): LsjSourceEntry[] {
  return files
    .list()
    .filter((path) => path.endsWith('.json'))
    .flatMap((path): SourceEntry[] => JSON.parse(files.text(path)))
    .map(({ word, entry }) => {
      const texts = entry.map((text) => text.normalize());
      const [headword = word] = headwordsIn(texts[0] ?? '');
      const lemma = lemmaOf(word);
      return { headword, lemmas: [lemma, ...otherForms(lemma, headword, texts)], texts };
    });
}

/** The words that a reader of the New Testament looks for, and finds in this article. */
function otherForms(lemma: string, headword: string, entry: string[]): string[] {
  const inside = entry.flatMap(headwordsIn).slice(1).map(lemmaOf);
  const forms = inside.filter((form) => /^[^-\s]{3,}$/.test(form));
  // "ἀσθέν-εια" is followed by ". -έω, to be weak", with an article of its own in print.
  const [, stem] = /^(.+)-/.exec(headword) ?? [];
  const next = stem ? entry.flatMap((text) => [...text.matchAll(NEXT_ARTICLE)]) : [];
  forms.push(...next.map(([ending]) => lemmaOf(stem + ending)));

  if (lemma.includes(' ')) forms.push(lemma.replace(/ .*/, ''));
  if (lemma.endsWith('ω')) forms.push(lemma.replace(/ω$/, 'ομαι'));
  if (lemma.endsWith('ομαι')) forms.push(lemma.replace(/ομαι$/, 'ω'));
  if (lemma.includes('γιγν')) forms.push(lemma.replace('γιγν', 'γιν'));
  const hasAdverb = entry.some((text) => ADVERB.test(text));
  if (hasAdverb) forms.push(adverbOf(lemma));
  return [...forms, ...(FORMS_ELSEWHERE[lemma]?.split(' ') ?? [])];
}

/** δικαίως of δίκαιος, and καλῶς of καλός */
function adverbOf(lemma: string): string {
  if (/[όήύ]ς$/.test(lemma)) return lemma.replace(/..$/, 'ῶς');
  const stem = lemma
    .slice(0, -2)
    .normalize('NFD')
    .replace(/[\u0301\u0342]/g, '');
  return `${stem.replace(/[αεηιουω]\p{M}*(?=[^αεηιουω]*$)/u, '$&\u0301')}ως`.normalize();
}

function headwordsIn(text: string): string[] {
  return [...text.matchAll(/%([^%]+)%/g)].map(([, word = '']) =>
    word.replace(/[,:;.]$/, '').trim(),
  );
}

/** Without its homograph's letter, the marks of length, and the hyphen before its ending. */
function lemmaOf(word: string): string {
  return word
    .replace(/ \([A-Z]\)$/, '')
    .normalize('NFD')
    .replace(/[\u0304\u0306]|(?<=\p{L}\p{M}*)-(?=\p{L})/gu, '')
    .normalize();
}

/** The titles of works stay plain: the reader finds references to the Bible by their letters. */
function runsOf(text: string): Run[] {
  const runs: Run[] = [];
  const open = new Set<string>();
  // After a number it is a percent sign.
  const marked = text.replace(/\[%\]/g, '%').replace(/(?<=\d&)%(?![\p{L}*-])/gu, '\uE000');
  for (const piece of marked.split(/([%@#&])/)) {
    if (piece === '%' || piece === '@' || piece === '#' || piece === '&') {
      if (!open.delete(piece)) open.add(piece);
    } else if (piece) {
      const words = piece
        .replaceAll('\uE000', '%')
        .replaceAll('<', '⟨')
        .replaceAll('>', '⟩')
        // A bracket that was turned round: "(v. εἰσαῦθις(; "
        .replace(/\((?=[;,] )/g, ')');
      runs.push({ text: words, em: open.has('@'), strong: open.has('%') });
    }
  }
  return runs;
}
