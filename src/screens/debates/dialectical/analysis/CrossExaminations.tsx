/*
 * Turns the tags of a verse into exchanges of question and answer, and draws a card for each, or a
 * line saying that there are none. Several tags can lead to the same exchange, so repeats are
 * removed by the question before the list is cut. A card opens the question's detail, and marks
 * its outcome as assessed by software.
 */
import type { DebateTag } from '@contract/debates';
import { MachineAssessedBadge, VerifierNote } from '@/shared/debates/marks/VerifierNote';
import { displaySpeaker } from '@/shared/debates/speakerNames';
import cards from '../../cards.module.css';
import { CROSS_EXAM_TONES, type Exchange, exchangeOf } from '../../exchanges';
import { TagWords } from '../../TagWords';
import { outcomeLabel } from '../../tones';
import styles from './Analysis.module.css';
import { useAnalysis } from './analysisContext';
import { Card, SourceLink } from './Card';

const MACHINE_NOTE =
  'Worked out by software from the words of the recorded answer (or from there being no recorded answer); not reviewed.';

interface Props {
  tags: readonly DebateTag[];
  /** Cards to draw; all when absent. */
  most?: number;
}

export function CrossExaminations({ tags, most }: Props) {
  // The map keeps one exchange for each question id, in the place where it first came up but with
  // the object that came last. Tags leading to questions A, A, B thus give two cards, A before B.
  // Cutting to the wanted number has to come after this, or repeats would use up places.
  const exchanges = [...new Map(tags.map(exchangeOf).map((it) => [it.question.id, it])).values()];
  return (
    <section>
      <h3>Cross-examination index</h3>
      {exchanges.length === 0 && (
        <p className={cards.none}>No cross-examination on record for this passage.</p>
      )}
      {exchanges.slice(0, most).map((exchange) => (
        <CrossExamCard key={exchange.question.id} exchange={exchange} />
      ))}
    </section>
  );
}

function CrossExamCard({ exchange }: { exchange: Exchange }) {
  const { verseRef, ...links } = useAnalysis();
  const { question, answer, outcome, tags } = exchange;
  // Without a name for the questioner the whole line of names is left out, even if the other
  // speaker is known.
  const from = displaySpeaker(question);
  // When the answer yields no name, the speaker whom the question was aimed at is shown instead.
  const to = displaySpeaker(answer) || question.targetSpeaker;
  return (
    <Card
      tone={CROSS_EXAM_TONES[outcome]}
      title={<TagWords tag={question} summary={question.questionText} />}
      onOpen={() => links.openPassageDetail('cross-exam', question.id, verseRef)}
      testId="cross-exam"
    >
      {from && (
        <div className={cards.muted}>
          <i>
            {/* A dash would sign a summary with his name. */}
            {!question.questionText && '— '}
            {from}
            {to && ` to ${to}`}
          </i>
        </div>
      )}
      <div className={styles.marks}>
        <span className={cards.badge}>{outcomeLabel(outcome)}</span>
        <span className={styles.above}>
          <MachineAssessedBadge what={MACHINE_NOTE} />
        </span>
        <VerifierNote tags={tags} />
        <SourceLink onClick={() => links.openSource(question)} />
      </div>
    </Card>
  );
}
