/*
 * Shows the tags that lie on one stretch of a debate and turns each click into a
 * DialecticalAction. The card lists one TagDetails per tag, which builds its statements, verse
 * chips and links to related tags. These report a type and a value through act, and choose passes
 * the action on and then closes the card. Header and footer speak for the first tag alone,
 * whichever others are listed.
 */
import type { DebateTag } from '@contract/debates';
import type { DialecticalAction } from '@contract/screens/debates';
import { tagProposition } from '@core/debates/dialecticModel';
import { apocryphaNote } from '@core/debates/tagPlaces';
import AccountTreeIcon from '@mui/icons-material/AccountTreeOutlined';
import { Button, Chip, Divider } from '@mui/material';
import { Fragment, type ReactNode } from 'react';
import { Summary } from '@/kit/Quotation';
import { categoryName, DIALECTICAL_CATEGORIES } from '@/shared/debates/categories';
import { MachineAssessedBadge, VerifierNote } from '@/shared/debates/marks/VerifierNote';
import { isOutcomeReviewed } from '@/shared/debates/outcomes';
import { displaySpeaker } from '@/shared/debates/speakerNames';
import { debateTags } from '@/shared/debates/verifier';
import { dialecticalFilterCount } from '../../dialectical/sidebar/filteredTags';
import { TagNote } from '../../TagWords';
import { outcomeLabel } from '../../tones';
import styles from './DialecticalTagCard.module.css';
import type { OnDialecticalAction } from './dispatchAction';

/**
 * The short form of an action, enough for the filters; the footer button needs more fields and
 * calls choose directly.
 */
type Act = (type: DialecticalAction['type'], value: string) => void;

interface Props {
  /** All on one stretch of text. */
  tags: readonly DebateTag[];
  onAction: OnDialecticalAction;
  onClose(): void;
}

export function DialecticalTagCard({ tags, onAction, onClose }: Props) {
  // An empty list renders nothing, and the type needs this check before the fields are read.
  const [first] = tags;
  if (!first) return null;
  const { id, debateId, debateTitle, sessionIndex, sessionNumber, paragraphIndex } = first;

  // Every choice closes the card, after the action has been handed on.
  function choose(action: DialecticalAction): void {
    onAction(action);
    onClose();
  }
  return (
    <div className={styles.card} data-testid="dialectical-tag-card">
      <header>
        {[
          debateTitle || debateId,
          sessionNumber && `Session ${sessionNumber}`,
          categoryName(first.category),
        ]
          .filter(Boolean)
          .join(' › ')}
      </header>
      <p className={styles.count}>
        {tags.length} {tags.length === 1 ? 'TAG' : 'TAGS'} HERE
      </p>
      {tags.map((tag, position) => (
        <Fragment key={tag.id}>
          {position > 0 && <Divider />}
          <TagDetails tag={tag} act={(type, value) => choose({ type, value })} />
        </Fragment>
      ))}
      <footer>
        <Button
          size="small"
          startIcon={<AccountTreeIcon />}
          onClick={() =>
            choose({ type: 'tag', value: id, tagId: id, debateId, sessionIndex, paragraphIndex })
          }
        >
          Open in Dialectical View
        </Button>
      </footer>
    </div>
  );
}

function TagDetails({ tag, act }: { tag: DebateTag; act: Act }) {
  const { category, speaker, outcome } = tag;
  // May be undefined for an unknown category, hence the fallback colours on the chip.
  const colors = DIALECTICAL_CATEGORIES[category];
  // Proposition, premise and conclusion all open this same value, since they belong to one
  // argument. Without a proposition they get no handler, and Statement draws them as plain blocks.
  const proposition = tagProposition(tag);
  const openProposition = proposition ? () => act('proposition', proposition) : undefined;
  // Only the shown name goes through displaySpeaker; the action carries the raw speaker field,
  // which is also what the counts below are asked for. With no speaker field the name is plain
  // text.
  const name = displaySpeaker(tag);

  return (
    <section>
      <div className={styles.row}>
        <Chip
          size="small"
          label={category.toUpperCase()}
          sx={{ bgcolor: colors?.pale ?? '#F0F0F0', color: colors?.line ?? '#3F3F45' }}
          onClick={() => act('category', category)}
        />
        {speaker ? (
          <button type="button" className={styles.link} onClick={() => act('speaker', speaker)}>
            {name}
          </button>
        ) : (
          name
        )}
      </div>
      <Statement category="proposition" text={tag.propositionText} onOpen={openProposition} />
      <Statement
        category="premise"
        caption={tag.premiseLabel || 'PREMISE'}
        text={tag.premiseText}
        onOpen={openProposition}
      />
      <Statement
        category="conclusion"
        caption="CONCLUSION"
        text={tag.conclusionText}
        onOpen={openProposition}
      />
      <Statement category="counter-move" caption="COUNTER-MOVE" text={tag.counterMoveName}>
        {outcome && (
          <>
            <i> ({outcomeLabel(outcome)})</i>{' '}
            <MachineAssessedBadge
              reviewed={isOutcomeReviewed(tag)}
              unverified={tag._outcomeUnverified}
            />
          </>
        )}
      </Statement>
      <Statement category="cross-exam" caption="QUESTION" text={tag.questionText} />
      {tag.stance && (
        <p>
          <b>Stance:</b> {tag.stance}
        </p>
      )}
      <TagNote tag={tag} />
      <VerifierNote tag={tag} />
      <VerseChips refs={tag.verseRefs ?? []} act={act} />
      <OtherTags tag={tag} proposition={proposition} act={act} />
    </section>
  );
}

/**
 * One labelled line of a tag's content, with or without a click.
 */
interface StatementProps {
  /** Gives the colour. */
  category: keyof typeof DIALECTICAL_CATEGORIES;
  caption?: string;
  text?: string;
  onOpen?(): void;
  children?: ReactNode;
}

/**
 * Missing or empty text drops the whole statement, children included, so TagDetails can list every
 * kind without checking which ones a tag has. An outcome without a counterMoveName is therefore
 * not shown here.
 */
function Statement({ category, caption, text, onOpen, children }: StatementProps) {
  if (!text) return null;
  const style = { '--line': DIALECTICAL_CATEGORIES[category]?.line } as React.CSSProperties;
  const content = (
    <>
      {caption && <small>{caption}</small>}
      <span>
        <Summary text={text} />
      </span>
      {children}
    </>
  );
  // A button only where there is something to open, so keyboard users do not stop at dead
  // controls.
  if (!onOpen) {
    return (
      <div className={styles.statement} style={style}>
        {content}
      </div>
    );
  }
  return (
    <button type="button" className={styles.statement} style={style} onClick={onOpen}>
      {content}
    </button>
  );
}

/**
 * Splits the references into two kinds: one with an apocrypha note becomes an outlined chip that
 * shows the note and cannot be clicked, and the others filter by verse.
 */
function VerseChips({ refs, act }: { refs: readonly string[]; act: Act }) {
  const { meta } = debateTags();
  if (!refs.length) return null;
  return (
    <div className={styles.row}>
      {refs.map((ref) => {
        const note = apocryphaNote(ref, meta);
        if (note) {
          const label = `${ref} · ${note}`;
          return (
            <Chip
              key={ref}
              size="small"
              variant="outlined"
              label={label}
              data-testid="apocrypha-ref"
            />
          );
        }
        // A count appears from two upwards: a reference with 3 matches reads as the reference
        // followed by (3), while one with a single match stands alone.
        const count = dialecticalFilterCount({ type: 'verse', value: ref });
        return (
          <Chip
            key={ref}
            size="small"
            label={count > 1 ? `${ref} (${count})` : ref}
            onClick={() => act('verse', ref)}
          />
        );
      })}
    </div>
  );
}

/** Links to the tags that share something with this one. */
function OtherTags({
  tag,
  proposition,
  act,
}: {
  tag: DebateTag;
  proposition: string | null;
  act: Act;
}) {
  const { category, speaker } = tag;
  // Each row holds the action type, the value to filter by and the end of the link's label. The
  // const assertion keeps the types literal, so that they fit both act and dialecticalFilterCount.
  const links = [
    ['proposition', proposition, 'tags use this proposition'],
    ['speaker', speaker, `from ${displaySpeaker(tag)}`],
    ['category', category, `${categoryName(category)}s`],
  ] as const;
  // A missing value counts as 0 without a lookup. Links need a count of at least 2, so a speaker
  // with 5 tags gets one and a speaker with 1 gets none.
  return links.map(([type, value, label]) => {
    const count = value ? dialecticalFilterCount({ type, value }) : 0;
    if (!value || count < 2) return null;
    return (
      <button key={type} type="button" className={styles.link} onClick={() => act(type, value)}>
        ↗ {count} {label}
      </button>
    );
  });
}
