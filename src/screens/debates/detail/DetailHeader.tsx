/*
 * Draws the head of a detail view, with a Back button, the kind of detail and a title, and gives
 * the same title to the tab. The title comes from the tag, except for a curated debate, which is
 * named after its verse and needs no tag. Without a tag the other kinds still get a head, titled
 * "Detail".
 */
import type { DebateTag } from '@contract/debates';
import { marks } from '@contract/marks';
import type { DetailType } from '@contract/screens/debates';
import { capitalize } from '@core/text/capitalize';
import BackIcon from '@mui/icons-material/ArrowBack';
import Button from '@mui/material/Button';
import { ScreenHead } from '@/kit/ScreenHead';
import { useTabTitle } from '@/kit/useTabTitle';
import { categoryName } from '@/shared/debates/categories';
import { displaySpeaker } from '@/shared/debates/speakerNames';
import { useDetail } from './detailContext';
import styles from './PassageDetail.module.css';

/**
 * `satisfies` makes the compiler demand a label for each `DetailType`, while the wider declared
 * type admits that a lookup may find nothing, hence the fallback where it is used.
 */
const LABELS: Partial<Record<string, string>> = {
  'counter-move': 'Counter-move',
  'cross-exam': 'Cross-exam',
  'proposition-genealogy': 'Genealogy',
  'lexical-pivot': 'Lexical pivot',
  'curated-debate': 'Curated debate',
  'corpus-tag': 'Corpus tag',
} satisfies Record<DetailType, string>;

/** "← Back to Acts 2:38 › Counter-move › No command in Scripture" */
export function DetailHeader({ tag }: { tag?: DebateTag }) {
  const { nav, onBack, panelTabId } = useDetail();
  const { detailType, detailId, detailVerseRef = '' } = nav;
  // With no verse in `nav`, the id "Acts 2:38::0" gives "Acts 2:38 debate".
  const title =
    detailType === 'curated-debate'
      ? `${detailVerseRef || detailId.split('::')[0]} debate`
      : tag && titleOf(detailType, tag);
  // Called before the fallback "Detail" is applied, so the tab gets undefined when there is no
  // title.
  useTabTitle(panelTabId, title);
  return (
    <div {...{ [marks.noAutolink]: '' }}>
      <ScreenHead
        back={
          <>
            <Button size="small" startIcon={<BackIcon />} onClick={onBack}>
              Back{detailVerseRef && ` to ${detailVerseRef}`}
            </Button>
            <span className={styles.trail}>› {LABELS[detailType] ?? 'Detail'} ›</span>
          </>
        }
        title={title ?? 'Detail'}
      />
    </div>
  );
}

/**
 * Apart from the default, each case has words for a tag that lacks the fields it asks for, so a
 * known tag doesn't leave the head blank.
 */
function titleOf(type: DetailType, tag: DebateTag): string | undefined {
  const speaker = displaySpeaker(tag);
  switch (type) {
    case 'counter-move':
      return tag.counterMoveName || 'Unspecified objection';
    case 'cross-exam':
      // A speaker Smith and the ID Q4 give "Smith · Q4"; with neither it is "Question".
      return [speaker || 'Question', tag.crossExamId].filter(Boolean).join(' · ');
    case 'proposition-genealogy': {
      const parts = [tag.formulationDate, tag.formulator || tag.speaker];
      // Needs `||`, since joining no parts gives an empty string and not undefined. A date alone
      // is enough for a title.
      return parts.filter(Boolean).join(' ') || 'Genealogy entry';
    }
    case 'lexical-pivot':
      return tag.originalWord || 'Lexical pivot';
    case 'corpus-tag':
      return [capitalize(categoryName(tag.category)), speaker].filter(Boolean).join(' · ');
    // Reached for 'curated-debate', whose title `DetailHeader` makes itself, and for a type
    // unknown at run time.
    default:
      return undefined;
  }
}
