/** Fills the disputed verses with the words of the Bible, the lexicon and the books. */
import type { LemmaRow, LemmaShard } from '@contract/lexicons';
import {
  type Advocate,
  type DebatedWord,
  type DebateView,
  type PrimaryWord,
  VERSE_DEBATES_FILE,
  VERSE_TOPICS_FILE,
  type VerseDebate,
  type VerseNote,
  type VerseTopic,
} from '@contract/verseStudy';
import { oneLine } from '@core/text/oneLine';
import { plainMarkdown } from '@core/text/plainMarkdown';
import { strongsKey } from '@core/text/wordLanguage';
import type { StepContext } from '../step';
import { createBooksOn } from './booksOn';
import type { DisputedVerse, View } from './disputedVerse';
import { DISPUTED_VERSES } from './disputedVerses';
import { createGetPassage, misquotations } from './passages';
import { createQuote } from './quote';
import type { verseStudy } from './step';

const LEXICON = 'After the Greek lexicons of Abbott-Smith (1922) and Dodson';
/** An outline quotes no more. */
const LONGEST_DEFINITION = 200;

/**
 * Both files are written after the loop, so a misquoted verse or an unknown lemma stops the build
 * before either of them is written.
 */
export function build({ outputOf, output }: StepContext<typeof verseStudy>): void {
  const getPassage = createGetPassage(outputOf('bibles'));
  const quote = createQuote(outputOf);
  const booksOn = createBooksOn(outputOf);
  const lexicon = outputOf('lexicons/greek');
  const lemmas: LemmaRow[] = JSON.parse(lexicon.text('/data/greeklex/lemmas.json'));

  const topics: Record<string, VerseTopic> = {};
  const debates: Record<string, VerseDebate> = {};
  for (const disputed of DISPUTED_VERSES) {
    // The views come first, because topicOf takes the advocates from the voices found for them.
    const views = disputed.views.map((view, index) => viewOf(view, index, disputed.verse));
    topics[disputed.verse] = topicOf(disputed, views);
    const { topic, question: summary, stakes } = disputed;
    debates[disputed.verse] = { topic, summary, stakes, views };
  }
  output.json(VERSE_TOPICS_FILE, topics);
  output.json(VERSE_DEBATES_FILE, debates);

  // Makes the outline of one verse. The apostrophe is taken out of the slug before other marks
  // become hyphens: "God’s Word" gives "gods-word", not "god-s-word".
  function topicOf(disputed: DisputedVerse, views: DebateView[]): VerseTopic {
    const { verse, topic, plain, simple, full, supporting, words, lineage } = disputed;
    return {
      topic,
      topicSlug: topic.toLowerCase().replace(/’/g, '').replace(/\W+/g, '-'),
      verseText: getPassage(verse),
      summary: {
        plain,
        thirdGrade: simple,
        fullSummary: full,
        supportingVerses: checked(supporting),
      },
      wordStudy: { primaryWords: words.map(primaryWord), libraryBookHints: booksOn(verse) },
      lineage: { summary: lineage, primaryAdvocates: witnesses(views) },
    };
  }

  function viewOf({ label, tag, summary, claim }: View, index: number, verse: string): DebateView {
    // The letter follows the order of the views: the first is "view-a", the fourth "view-d". A
    // verse can have four at most, as there is no letter for a fifth.
    const id = `view-${'abcd'[index]}`;
    // Each view has one claim, whose id is built from that of the view. Quotations for which quote
    // returns nothing are dropped, so voices may be empty.
    const { headline, explanation, word, evidence, quotations } = claim;
    return {
      id,
      label,
      tag,
      shortSummary: summary,
      claims: [
        {
          id: `${id}-1`,
          headline,
          // Both sides are told as their holders see them, and neither is graded.
          confidence: 'debated',
          explanation,
          ...(word && { greek: debatedWord(word) }),
          evidence: checked(evidence),
          voices: quotations.flatMap((quotation) => quote(quotation, verse) ?? []),
        },
      ],
    };
  }

  // Returns the notes unchanged, or throws at the first that quotes words its own verse does not
  // have. Each note is held against the passage of its ref alone.
  function checked(notes: VerseNote[]): VerseNote[] {
    for (const { ref, note } of notes) {
      const [wrong] = misquotations(note, [getPassage(ref)]);
      if (wrong) throw new Error(`${ref} does not say "${wrong}"`);
    }
    return notes;
  }

  // The lemma row gives the word and, in its seventh place, the shard that holds its article.
  function primaryWord({ strongs: number, split }: DisputedVerse['words'][number]): PrimaryWord {
    const [greek, strongs, transliteration, partOfSpeech, , , shard] = lemmaRow(number);
    const entries: LemmaShard = JSON.parse(lexicon.text(`/data/greeklex/s${shard}.json`));
    // A word without an article gives an empty text, and then no definition is listed.
    const def = beginningOf(oneLine(plainMarkdown(entries[greek]?.d ?? '')));
    return {
      greek,
      transliteration,
      strongs,
      partOfSpeech,
      lexiconDefs: def ? [{ lexicon: LEXICON, def }] : [],
      interpretiveSplit: split,
    };
  }

  // Takes the number as the lemma table writes it, which may differ from the form given in the
  // data.
  function debatedWord({ strongs: number, note }: { strongs: string; note: string }): DebatedWord {
    const [word, strongs, transliteration, , gloss] = lemmaRow(number);
    return { word, transliteration, strongs, gloss, note };
  }

  // Only the number of the table goes through strongsKey, so the data must already hold that form.
  // An unknown number throws, since a word cannot be shown without its row.
  function lemmaRow(number: string): LemmaRow {
    const row = lemmas.find(([, strongs]) => strongsKey(strongs) === number);
    if (!row) throw new Error(`The lemma table lacks ${number}`);
    return row;
  }
}

/** Up to a stop, since half a reference would be another one; "…" says that more stands in the lexicon. */
function beginningOf(text: string): string {
  if (text.length <= LONGEST_DEFINITION) return text;
  // The pattern goes back to the last stop that has a space after it: "a word, reason; cau"
  // becomes "a word, reason …". Without such a stop the full 200 characters remain. Its dots match
  // no line break, so the text must come as one line.
  return `${text.slice(0, LONGEST_DEFINITION).replace(/^(.*)[,;:.] .*$/, '$1')} …`;
}

/** Those who are quoted for a view hold it. An outline hears all sides, or none. */
function witnesses(views: DebateView[]): Advocate[] {
  // One quotation under any of its claims is enough for a view to be heard.
  const isHeard = ({ claims }: DebateView) => claims.some(({ voices }) => voices.length > 0);
  // Two views with three voices and none give an empty list, not three advocates of one side.
  return views.every(isHeard) ? views.flatMap(advocatesOf) : [];
}

/**
 * Each quotation gives an advocate, so an author quoted twice is listed twice. The position is the
 * id of the view, by which the two can be matched.
 */
function advocatesOf({ id: position, claims }: DebateView): Advocate[] {
  return claims.flatMap(({ voices }) =>
    voices.map(({ author, year, work, snippet }) => ({
      author,
      year,
      position,
      keyWork: work,
      words: snippet,
    })),
  );
}
