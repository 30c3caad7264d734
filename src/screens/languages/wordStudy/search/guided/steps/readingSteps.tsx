/*
 * Builds the single guided question about the word the reader last opened. The word's number
 * becomes a lemma option and its stored parsing code becomes features; each chip then replaces the
 * search's word list with one new word that holds the lemma, the features or both. Which chip is
 * lit is read back from `sameForm` and from whether that word has a lemma, so no choice is kept
 * here between renders.
 */
import type { GuidedWord } from '@contract/morphologySearch';
import { guidedWord } from '@core/morphology/corpus/guidedSearch';
import { parseStoredCode } from '@core/morphology/corpus/parsingCodes';
import { seedWordOption } from '@core/morphology/words/seedWord';
import type { LastWord } from '@/shared/words/lastWord';
import { ChoiceChip } from '../../../ChoiceChip';
import { ChoiceRow } from '../../../GuideStep';
import type { Step, StepContext } from './step';

export function readingSteps(context: StepContext, last: LastWord): Step[] {
  const { g, tables, onChange } = context;
  const lemma = seedWordOption(tables.table, last.strongs, tables.opts);
  const feats = parseStoredCode(last.lang, last.morph ?? '');
  // The part of speech is split off so that the chip's term lists only the rest of the form; the
  // search still gets the whole of `feats`. Without a parsing, the two chips that need one are not
  // shown.
  const { pos, ...form } = feats ?? {};
  const [word] = g.words;
  // Builds the word from `changes` alone and not from the present one, so going from "Only this
  // form" to "Every form" does not carry the old features along.
  const choose = (sameForm: boolean, changes: Partial<GuidedWord>) =>
    onChange({ ...g, sameForm, words: [guidedWord(changes)] });
  const gloss = last.gloss ? `, ${last.gloss}` : '';
  return [
    {
      question: `The word you opened: ${last.form || last.lemma || ''} (${last.strongs}${gloss})`,
      testid: 'step-reading',
      children: (
        <ChoiceRow>
          <ChoiceChip
            testid="reading-every"
            plain={`Every form of ${lemma.lemma}`}
            on={!g.sameForm && !!word?.lemma}
            onClick={() => choose(false, { lemma })}
          />
          {feats && (
            <>
              <ChoiceChip
                testid="reading-same"
                plain="Only this form"
                term={Object.values(form).join(' ')}
                on={!!g.sameForm && !!word?.lemma}
                onClick={() => choose(true, { lemma, feats })}
              />
              <ChoiceChip
                testid="reading-anyword"
                plain="Any word in this same form"
                term="the parsing without the word"
                on={!!g.sameForm && !word?.lemma}
                onClick={() => choose(true, { feats })}
              />
            </>
          )}
        </ChoiceRow>
      ),
    },
  ];
}
