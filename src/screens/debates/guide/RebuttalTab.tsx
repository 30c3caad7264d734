/*
 * Pairs passages of one speech with the passages that answer them. The rebuttals file is checked
 * against the debate's text by verifiedReplies, and the resulting speeches feed a picker; the
 * picked speech is then laid out as rows, one for each link, with a point on the left and its
 * reply on the right. In a narrow guide only one side shows, so the picked speech and the visible
 * side are both held in RebuttalTab and handed down. Buttons in a row switch the side and scroll
 * to the partner by an element id built from the row's position.
 */
import type { Printed } from '@contract/printed';
import { type SpeechWithReplies, type VerifiedLink, verifiedReplies } from '@core/debates/replies';
import { plural } from '@core/text/plural';
import { ToggleButton, ToggleButtonGroup } from '@mui/material';
import { useMemo, useState } from 'react';
import { Quotation } from '@/kit/Quotation';
import { speechLabel } from '@/shared/debates/guideRecords';
import { citedSpeaker } from '@/shared/debates/records';
import { AddToStudyMenu } from './addTo/AddToStudyMenu';
import { citedWords } from './addTo/citedWords';
import styles from './guide.module.css';
import { useGuideFile } from './guideFiles';
import { Choice, LinkButton } from './guideParts';
import type { GuideProps } from './guideProps';
import rebuttal from './RebuttalTab.module.css';

/** What a narrow guide shows; a wide one has both beside each other. */
type Side = 'speech' | 'reply';

/**
 * Time for React to render the new side before the partner is scrolled to.
 */
const SCROLL_DELAY_MS = 50;

/** The points of a speech beside the words that take them up. */
export function RebuttalTab(props: GuideProps) {
  const { debate, content, onJump } = props;
  const file = useGuideFile('rebuttals', debate.id);
  // An undefined file is still loading and gives no model. Any other result goes to
  // verifiedReplies, which therefore has to cope with a debate that has no rebuttals file.
  const model = useMemo(
    () => (file === undefined ? null : verifiedReplies(debate, content, file)),
    [debate, content, file],
  );
  const [chosenId, setChosenId] = useState<string | null>(null);
  const [side, setSide] = useState<Side>('speech');

  if (!model) return <p data-testid="rebuttal-loading">Preparing the rebuttal view…</p>;
  const { speeches, coverage } = model;
  // The user's choice comes first, then the first speech that has links, then simply the first
  // speech. With link counts 0, 0 and 3 and nothing chosen, the third speech opens. The same steps
  // take over when the chosen id is not among the speeches, as after a change of debate.
  const speech =
    speeches.find(({ id }) => id === chosenId) ??
    speeches.find(({ links }) => links.length > 0) ??
    speeches[0];
  if (!speech) {
    return (
      <p data-testid="rebuttal-empty">
        No speeches by the debaters were found in this debate's text.
      </p>
    );
  }
  // Without a file or its provenance all four are undefined; the note below then leaves out the
  // bracket that would print them.
  const { proposer, verifier, run, date } = file?.provenance ?? {};

  return (
    <div data-testid="debate-rebuttal">
      <p data-testid="rebuttal-coverage">
        <b>{coverage.links}</b> verified reply {coverage.links === 1 ? 'link' : 'links'} on{' '}
        <b>{coverage.withLinks}</b> of <b>{coverage.speeches}</b> speeches.
      </p>
      <p className={styles.caption} data-testid="rebuttal-note">
        A link joins words of a speech to the words in the opponent's next speech that take up the
        same point. A program proposed each link and it was kept only after a second, independent
        check confirmed it
        {file?.provenance &&
          ` (proposed by ${proposer}, checked by ${verifier}, run ${run}, ${date})`}
        . Many replies are not linked here; a missing link says only that this data has none. Read
        the full text for the whole exchange.
      </p>
      <Choice
        label="Speech"
        testId="rebuttal-pick"
        value={speech.id}
        options={speeches.map((each) => [each.id, `${speechLabel(each)} (${linkCount(each)})`])}
        onChange={(id) => {
          // A newly picked speech starts with its own words. Without the reset, a narrow guide
          // left on the replies would open the next speech on its replies as well.
          setChosenId(id);
          setSide('speech');
        }}
      />
      {speech.links.length > 0 ? (
        <Replies {...props} speech={speech} side={side} setSide={setSide} />
      ) : (
        <p data-testid="rebuttal-none">
          No verified reply link for this speech. That is a statement about this data set only; the
          debate may well contain a reply. Read the full text.{' '}
          <LinkButton
            data-testid="rebuttal-read"
            onClick={() => onJump?.(speech.tab, speech.first)}
          >
            Read ¶{speech.first + 1}
          </LinkButton>
        </p>
      )}
    </div>
  );
}

/**
 * Says "no verified link" rather than a zero, in keeping with the note that a missing link is no
 * proof of a missing reply.
 */
function linkCount({ links }: SpeechWithReplies): string {
  return links.length > 0 ? plural(links.length, 'link') : 'no verified link';
}

interface RepliesProps extends GuideProps {
  speech: SpeechWithReplies;
  side: Side;
  setSide(side: Side): void;
}

function Replies({ speech, side, setSide, ...guide }: RepliesProps) {
  const { links } = speech;
  // Replies is rendered only for a speech with links, so the first link exists. Its reply names
  // the heading for the whole column, which fits only while the links of a speech lead to the same
  // answering speech.
  const reply = links[0]?.reply;
  const replyHeading = `Reply: ${reply?.speaker}${reply?.page ? `, p. ${reply.page}` : ''}`;

  /** Shows the other side at the same row. */
  function cross(to: Side, position: number): void {
    // The state change takes effect at the next render, so scrolling at once would look for the
    // row while the old side is still showing. The ids must match those set in Point and Reply:
    // going to "reply" at position 2 looks for rebuttal-reply-2, and going back looks for
    // rebuttal-point-2. If the row has gone by then, nothing happens.
    setSide(to);
    const id = `rebuttal-${to === 'reply' ? 'reply' : 'point'}-${position}`;
    setTimeout(() => {
      document.getElementById(id)?.scrollIntoView({ block: 'center' });
    }, SCROLL_DELAY_MS);
  }

  // Pressing the button that is already selected in an exclusive group reports null, so the
  // current side is kept; otherwise neither side would be chosen.
  return (
    <div className={rebuttal.exchange} data-side={side}>
      <div className={rebuttal.narrow}>
        <ToggleButtonGroup
          exclusive
          size="small"
          className={styles.choices}
          aria-label="Show"
          value={side}
          onChange={(_, chosen) => setSide(chosen ?? side)}
        >
          <ToggleButton value="speech" data-testid="rebuttal-toggle-speech">
            Speech
          </ToggleButton>
          <ToggleButton value="reply" data-testid="rebuttal-toggle-reply">
            Reply
          </ToggleButton>
        </ToggleButtonGroup>
        <h3 data-testid="rebuttal-mode-label">
          {side === 'speech' ? speech.speaker : `Reply: ${reply?.speaker}`}
        </h3>
      </div>
      <div className={rebuttal.headings}>
        <h3>{speech.speaker}</h3>
        <h3>{replyHeading}</h3>
      </div>
      {links.map((link, position) => (
        <div
          key={`${link.aPara}:${link.aQuote}:${link.rTab}:${link.rPara}`}
          className={rebuttal.row}
          data-testid="rebuttal-row"
        >
          <Point {...guide} link={link} speech={speech} position={position} cross={cross} />
          <Reply {...guide} link={link} position={position} cross={cross} />
        </div>
      ))}
    </div>
  );
}

/**
 * The position is the row's index among the links. Both halves of a row must get the same one,
 * since cross() finds the partner by it.
 */
interface LinkProps extends GuideProps {
  link: VerifiedLink;
  position: number;
  cross(to: Side, position: number): void;
}

function speakerOf(
  { content }: Pick<GuideProps, 'content'>,
  tab: number,
  para: number,
  { speaker }: { speaker: string },
  words: Printed,
): string {
  // The quoted words and their paragraph go along with the speech's speaker, so the name is
  // settled for the quotation and not just for the speech. An empty object stands in for a
  // paragraph that the content lacks.
  return citedSpeaker(speaker, content[tab]?.content[para] ?? {}, words);
}

function Point(props: LinkProps & { speech: SpeechWithReplies }) {
  const { debate, content, onJump, link, speech, position, cross } = props;
  const { aTab: tab, aPara: para, aQuote } = link;
  // Runs when the study menu is opened, not on render, so a long list of links costs no citations
  // until one is asked for.
  const build = () => {
    // The paragraph is zero-based here, though the button shows it counted from one: para 4 ends
    // the id with ":4" and reads "¶5". The prefix keeps a point apart from a reply.
    const sourceId = `debate-point:${debate.id}:${speech.id}:${para}`;
    return citedWords({ debate, content, tab, para, speech }, { printed: aQuote }, sourceId);
  };
  return (
    <div id={`rebuttal-point-${position}`} className={rebuttal.point} data-testid="rebuttal-point">
      <p className={styles.caption}>Point · {speakerOf(props, tab, para, speech, aQuote)}</p>
      <p className={styles.words}>
        <Quotation words={aQuote} />
      </p>
      <LinkButton data-testid="rebuttal-read-point" onClick={() => onJump?.(tab, para)}>
        Read ¶{para + 1}
      </LinkButton>{' '}
      <LinkButton
        className={rebuttal.narrow}
        data-testid="rebuttal-jump"
        onClick={() => cross('reply', position)}
      >
        Jump to reply
      </LinkButton>{' '}
      <AddToStudyMenu testId="rebuttal-study" build={build} />
    </div>
  );
}

function Reply(props: LinkProps) {
  const { debate, content, onJump, link, position, cross } = props;
  // Tab and paragraph are those of the reply, which may lie in another sitting than the point.
  const { rTab: tab, rPara: para, rQuote, reply } = link;
  const build = () => {
    // Uses the id of the answering speech, not of the picked one, and citedWords below gets that
    // same speech, so that the citation names the one who replies.
    const sourceId = `debate-reply:${debate.id}:${reply.id}:${para}`;
    return citedWords({ debate, content, tab, para, speech: reply }, { printed: rQuote }, sourceId);
  };
  return (
    <div id={`rebuttal-reply-${position}`} className={rebuttal.reply} data-testid="rebuttal-reply">
      <p className={styles.caption}>Reply · {speakerOf(props, tab, para, reply, rQuote)}</p>
      <p className={styles.words}>
        <Quotation words={rQuote} />
      </p>
      <LinkButton data-testid="rebuttal-read-reply" onClick={() => onJump?.(tab, para)}>
        Read ¶{para + 1}
      </LinkButton>{' '}
      <LinkButton
        className={rebuttal.narrow}
        data-testid="rebuttal-back"
        onClick={() => cross('speech', position)}
      >
        Back to the point
      </LinkButton>{' '}
      <AddToStudyMenu testId="rebuttal-study-reply" build={build} />
    </div>
  );
}
