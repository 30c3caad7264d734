/*
 * Draws one main point: its number, heading, advice from the approach, details and delete button.
 * Texts are read and written by the point's present place, while undo goes by its lasting id. The
 * list above draws itself again at each letter, as it follows the texts of all points; `memo`
 * spares the rows whose props are the same.
 */
import { Alert, TextField } from '@mui/material';
import { memo } from 'react';
import { DeleteButton } from '@/kit/DeleteButton';
import { LongText } from '@/kit/LongText';
import type { SermonApproach } from '@/shared/documents/sermon/approaches';
import { useSelected } from '@/utils/observable';
import { sermonDocument, updateMainPoint, updateMainPointDetail } from '../document/sermonDocument';
import { deletePoint } from '../document/sermonUndo';
import styles from './SermonEditor.module.css';
import { useSermonPlace } from './useSermonPlace';

interface Props {
  /** Stays when a point above it is deleted. */
  id: number;
  place: number;
  /**
   * Advice is looked up by title first and by place second. With sections A, B and C and the
   * second point deleted, the heading C stands at place 1 and still gets the hint of C; by place
   * it would get that of B. A heading in the user's own words falls back to the place.
   */
  structure?: SermonApproach['structure'];
  /**
   * The last remaining point cannot be deleted.
   */
  isOnly: boolean;
}

export const SermonPointRow = memo(({ id, place, structure, isOnly }: Props) => {
  // Counted from one. The label "Point 4" made from it is also what Add Point searches for, so the
  // two must change together.
  const number = place + 1;
  const pointPlace = useSermonPlace(`point ${id}`);
  const detailsPlace = useSermonPlace(`details ${id}`);
  // A place may have no entry, as when the list has just become shorter; the empty string keeps
  // the field a controlled one.
  const point = useSelected(sermonDocument, ({ sermon }) => sermon.mainPoints[place] ?? '');
  const details = useSelected(sermonDocument, ({ sermon }) => sermon.mainPointDetails[place] ?? '');
  // A heading that has moved up, in the place of a deleted one, keeps its advice.
  const section = structure?.find(({ title }) => title === point) ?? structure?.[place];
  return (
    <div className={`qm-row qm-headed ${styles.point}`}>
      <div>
        <span className={`${styles.number} qm-noinvert`}>{number}</span>
        <TextField
          fullWidth
          size="small"
          placeholder={section?.title ?? `Point ${number} - Main idea`}
          value={point}
          onChange={({ target }) => updateMainPoint(place, target.value)}
          slotProps={{ htmlInput: { 'aria-label': `Point ${number}`, ...pointPlace } }}
        />
      </div>
      {section?.hint && (
        <Alert severity="info" className={styles.hint}>
          {section.hint}
        </Alert>
      )}
      <LongText
        label={`Details of point ${number}`}
        placeholder="Explanation, application, illustration, scripture references..."
        lines={4}
        value={details}
        marks={detailsPlace}
        onChange={(text) => updateMainPointDetail(place, text)}
      />
      <DeleteButton
        className="qm-head-tools"
        aria-label={`Delete point ${number}`}
        disabled={isOnly}
        onClick={() => deletePoint(place)}
      />
    </div>
  );
});
