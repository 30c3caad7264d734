/*
 * Shows a question of a cross-examination beside its answer, with the outcome in a badge above and
 * the debate it belongs to below. `exchangeOf` turns the tag into these three, and everything
 * drawn comes from them and not from the tag directly. The answer may be missing, which leaves its
 * half with a sentence saying so.
 */
import type { DebateTag } from '@contract/debates';
import { propositionName } from '@core/debates/dialecticModel';
import { debateCatalog } from '@/shared/debates/debateData';
import { displaySpeaker } from '@/shared/debates/speakerNames';
import cards from '../cards.module.css';
import { CROSS_EXAM_TONES, exchangeOf } from '../exchanges';
import { TagWords } from '../TagWords';
import { outcomeLabel, toneStyle } from '../tones';
import { DetailSection, SpeakerLine, VerbatimQuote } from './blocks';
import type { DetailProps } from './detailContext';
import styles from './PassageDetail.module.css';

/** A question beside its answer. */
export function CrossExamView({ tag }: DetailProps) {
  // A question with a `questionText` is shown as a summary, one without it in its own words; the
  // answer is given no summary, so it stands in its own words. If neither speaker has a name to
  // display, the line reads "Asker to Respondent", or just "Asker" when there is no answer.
  const { question, answer, outcome } = exchangeOf(tag);
  return (
    <>
      <div className={cards.card} style={toneStyle(CROSS_EXAM_TONES[outcome])}>
        <span className={cards.badge}>{outcomeLabel(outcome)}</span>
        <div>
          <i>
            {displaySpeaker(question) || 'Asker'}
            {answer && ` to ${displaySpeaker(answer) || 'Respondent'}`}
          </i>
        </div>
      </div>
      <div className={styles.halves}>
        <DetailSection title="Question">
          <p>
            <TagWords tag={question} summary={question.questionText} />
          </p>
          <SpeakerLine tag={question} />
          {question.debateTitle}
          <VerbatimQuote tag={question} />
        </DetailSection>
        <DetailSection title="Answer">
          {answer ? (
            <>
              <p>
                <TagWords tag={answer} />
              </p>
              <SpeakerLine tag={answer} />
              <VerbatimQuote tag={answer} />
            </>
          ) : (
            <p className={cards.none}>
              No answer recorded. The question stands unanswered in the corpus.
            </p>
          )}
        </DetailSection>
      </div>
      <DetailSection title="Context">
        <Context question={question} />
      </DetailSection>
    </>
  );
}

/**
 * The debate and the cross-exam ID keep their lines when data is missing, with the debate's id in
 * place of its title and a dash for the ID. The session and the target proposition are left out
 * instead.
 */
function Context({ question }: { question: DebateTag }) {
  const { debateTitle, debateId, sessionNumber, crossExamId, targetPropositionId } = question;
  // Narrowed to the question's own debate, so the target proposition is named from that debate's
  // data alone. An id that the catalogue lacks gives an empty list.
  const own = debateCatalog().filter(({ id }) => id === debateId);
  return (
    <>
      <div>
        <b>Debate:</b> {debateTitle || debateId}
      </div>
      {sessionNumber && (
        <div>
          <b>Session:</b> {sessionNumber}
        </div>
      )}
      <div>
        <b>Cross-exam ID:</b> {crossExamId || '—'}
      </div>
      {targetPropositionId && (
        <div>
          <b>Target proposition:</b> {propositionName(targetPropositionId, own)}
        </div>
      )}
    </>
  );
}
