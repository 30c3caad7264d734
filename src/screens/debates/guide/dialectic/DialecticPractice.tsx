/*
 * Steps through objections that have a linked reply, hiding each reply until the reader asks for
 * it. The exchanges are worked out from the model, and two pieces of state drive the view: the
 * position in that list and whether the reply is revealed. Moving on changes both together. Both
 * halves can be opened in the full text, and nothing the reader does is recorded.
 */
import type { DialecticModel } from '@core/debates/dialecticModel';
import { practiceExchanges } from '@core/debates/practice';
import { Button } from '@mui/material';
import { useMemo, useState } from 'react';
import { Quotation } from '@/kit/Quotation';
import guide from '../guide.module.css';
import { LinkButton, PointWords } from '../guideParts';
import type { GuideProps } from '../guideProps';
import styles from './dialectic.module.css';
import { kindLabel } from './labels';

interface Props extends Pick<GuideProps, 'onJump'> {
  model: DialecticModel;
}

/** An objection to think about, and the reply that was given to it. */
export function DialecticPractice({ model, onJump }: Props) {
  const exchanges = useMemo(() => practiceExchanges(model), [model]);
  // Counts from 0; the page shows it plus one.
  const [position, setPosition] = useState(0);
  const [isRevealed, setRevealed] = useState(false);
  const exchange = exchanges[position];
  // With an empty list there is no exchange at position 0. The check comes after the hooks because
  // React needs them called in the same order on every render, and it keeps the step to the next
  // exchange from dividing by a length of zero.
  if (!exchange) {
    return (
      <p data-testid="practice-none">
        No exchange in this debate has both a tagged objection and a verified reply link, so there
        is nothing to practice here yet.
      </p>
    );
  }
  // The reply has its own tab and paragraph, apart from those of the objection, so the two links
  // below jump to different places.
  const { objection, replySpeaker, replyQuote, replyTab, replyPara } = exchange;

  return (
    <div data-testid="dia-practice">
      <p className={guide.caption}>
        Practice: read a cited objection and think how it was answered, then reveal the cited reply.
        Objections are ordered by how many Scripture citations their paragraph holds (a count, not a
        ranking of who was right). There is no grading.
      </p>
      <p>
        Exchange {position + 1} of {exchanges.length}
      </p>
      <div className={guide.box} data-testid="practice-objection">
        <p className={guide.caption}>
          Objection · {objection.speaker} · {kindLabel(objection.kind)} · ¶{objection.para + 1}
        </p>
        <p className={guide.words}>
          <PointWords point={objection} />
        </p>
        <span className={styles.fact}>
          Scripture cited in this paragraph: {objection.scripture}
        </span>
        <div>
          <LinkButton onClick={() => onJump?.(objection.tab, objection.para)}>
            Open in full text
          </LinkButton>
        </div>
      </div>
      {isRevealed ? (
        <div className={guide.box} data-testid="practice-reply">
          <p className={guide.caption}>
            Cited reply · {replySpeaker} · ¶{replyPara + 1}
          </p>
          <p className={guide.words}>
            <Quotation words={replyQuote} by={exchange.link.rWordsBy} />
          </p>
          <p className={guide.caption}>
            A verified reply link joins these words to the objection's paragraph. Other replies may
            exist; read the full text.
          </p>
          <LinkButton
            data-testid="practice-open-reply"
            onClick={() => onJump?.(replyTab, replyPara)}
          >
            Open in full text
          </LinkButton>
        </div>
      ) : (
        <Button variant="contained" data-testid="practice-reveal" onClick={() => setRevealed(true)}>
          Reveal the cited reply
        </Button>
      )}{' '}
      <Button
        variant="outlined"
        data-testid="practice-next"
        onClick={() => {
          // Wraps round at the end: with five exchanges, position 4 leads to 5 % 5 = 0. A single
          // exchange leads back to itself.
          setPosition((position + 1) % exchanges.length);
          // Without this the next objection would appear with its answer already open. React
          // applies both updates in one render, so the new reply does not flash up in between.
          setRevealed(false);
        }}
      >
        Next exchange
      </Button>
    </div>
  );
}
