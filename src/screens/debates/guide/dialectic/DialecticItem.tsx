/*
 * Draws one tagged passage: who speaks, the words, its Scripture count, its reply links and a
 * toggle for the surrounding text. Links that start at the passage become chips that jump to the
 * reply, and a link that ends at it is told as plain text. The model's type is imported as Passage
 * because the component itself bears the type's name.
 */
import type { DialecticItem as Passage } from '@core/debates/dialecticModel';
import guide from '../guide.module.css';
import { Chip, LinkButton, PointWords } from '../guideParts';
import type { GuideProps } from '../guideProps';
import { ContextToggle } from './ContextPreview';
import styles from './dialectic.module.css';
import { kindLabel, NO_LINK } from './labels';

/**
 * References written out after the count; the rest become an ellipsis.
 */
const MOST_REFS = 4;
/**
 * Reply links shown as chips; those past the second get none.
 */
const MOST_REPLIES = 2;

interface Props extends Pick<GuideProps, 'content' | 'onJump'> {
  passage: Passage;
  /** The proposition that the passage bears on, where nothing else names it. */
  thread?: string;
}

/** A tagged claim or counter-move with what bears on it. */
export function DialecticItem({ passage, content, onJump, thread }: Props) {
  const { tab, para, speaker, role, label, kind, out, inn } = passage;
  // Only the first inbound link is told. With none, this is undefined and the line is left out.
  // The “no link” text depends on out alone, so a passage can show it and still be linked as a
  // reply to another.
  const [linkedFrom] = inn;
  return (
    <div className={styles.item} data-testid="dia-item">
      <p className={guide.caption}>
        {speaker} · {role === 'counter' ? 'Counter-move' : label} · {kindLabel(kind)} · ¶{para + 1}
      </p>
      {thread && <p className={guide.caption}>Tag group: {thread}</p>}
      <p className={guide.words}>
        <PointWords point={passage} />
      </p>
      <div className={guide.chips}>
        <ScriptureCount passage={passage} />
        {out.slice(0, MOST_REPLIES).map((link) => (
          <Chip
            key={`${link.aQuote}:${link.rTab}:${link.rPara}`}
            data-testid="dia-reply"
            onClick={() => onJump?.(link.rTab, link.rPara)}
          >
            Verified reply link: {link.rSpeaker} ¶{link.rPara + 1}
          </Chip>
        ))}
        {out.length === 0 && (
          <span className={styles.fact} data-testid="dia-nolink">
            {NO_LINK}
          </span>
        )}
        {linkedFrom && (
          <span className={styles.fact} data-testid="dia-inbound">
            Linked as a reply to {linkedFrom.aSpeaker} ¶{linkedFrom.aPara + 1}
          </span>
        )}
      </div>
      <ContextToggle content={content} tab={tab} para={para} onJump={onJump}>
        <LinkButton data-testid="dia-open" onClick={() => onJump?.(tab, para)}>
          Open in full text
        </LinkButton>
      </ContextToggle>
    </div>
  );
}

/**
 * The number is the passage's own count and not the length of the reference list. With six
 * references the first four are written, followed by “, …”. With none, refs is an empty string and
 * the brackets disappear too.
 */
function ScriptureCount({ passage: { scripture, scriptureRefs } }: { passage: Passage }) {
  const refs = scriptureRefs.slice(0, MOST_REFS).join(', ');
  const more = scriptureRefs.length > MOST_REFS ? ', …' : '';
  return (
    <span className={styles.fact} data-testid="dia-scripture">
      Scripture cited in this paragraph: {scripture}
      {refs && ` (${refs}${more})`}
    </span>
  );
}
