/*
 * Lays out the form in which a sermon is written: cards with fields on one side, statistics on the
 * other. The fields hold no copy of the sermon: each reads its own part of the shared sermon
 * document and writes changes straight back, so that a change from elsewhere shows as well. The
 * date alone keeps what is being typed until the field is left. An approach, where there is one,
 * lends its colour and its structure for the points, and makes the statistics leave out the type.
 */
import { marks } from '@contract/marks';
import { inThisCentury } from '@core/calendar';
import AddIcon from '@mui/icons-material/Add';
import { Button, TextField } from '@mui/material';
import { type CSSProperties, type ReactNode, useState } from 'react';
import { LongText } from '@/kit/LongText';
import { showMade } from '@/kit/showMade';
import { useRowKeys } from '@/kit/useRowKeys';
import type { SermonApproach } from '@/shared/documents/sermon/approaches';
import { useSelected } from '@/utils/observable';
import type { SermonText } from '../document/sermon';
import { addMainPoint, changeSermon, sermonDocument } from '../document/sermonDocument';
import { PassageField } from './PassageField';
import { pasteParagraphs } from './pasteParagraphs';
import styles from './SermonEditor.module.css';
import { SermonPointRow } from './SermonPointRow';
import { SermonStats } from './SermonStats';
import { useSermonPlace } from './useSermonPlace';

export function SermonEditor({ approach }: { approach?: SermonApproach }) {
  return (
    <div
      className={styles.editor}
      onPaste={pasteParagraphs}
      style={{ '--approach': approach?.color ?? 'var(--qm-deep-plum)' } as CSSProperties}
      {...{ [marks.form]: '' }}
    >
      <div className={styles.columns}>
        <div>
          <Card title="Basic Information">
            <SermonField
              name="sermonTitle"
              label="Sermon Title"
              placeholder="e.g., The Gospel of Grace"
            />
            <div className={styles.pair}>
              <DateField />
              <PassageField />
            </div>
          </Card>
          <Card title="Introduction">
            <LongField
              name="introduction"
              label="Introduction"
              placeholder="Hook, context, transition to main text..."
            />
          </Card>
          <Card
            title="Main Points"
            control={
              <Button
                size="small"
                className="qm-head-tools"
                startIcon={<AddIcon />}
                onClick={({ currentTarget }) => {
                  // The point must be added before the length is read, for the new row is found by
                  // its number: with three points before, the length is now 4 and the row's
                  // heading field is labelled "Point 4". The search starts at the button's parent,
                  // which is the card's section with the rows in it.
                  addMainPoint();
                  const { length } = sermonDocument.get().sermon.mainPoints;
                  showMade(currentTarget.parentElement, `[aria-label="Point ${length}"]`);
                }}
              >
                Add Point
              </Button>
            }
          >
            <Points structure={approach?.structure} />
          </Card>
          <Card title="Conclusion & Application">
            <LongField
              name="conclusion"
              label="Conclusion & Application"
              placeholder="Summary, call to action, closing prayer..."
            />
          </Card>
        </div>
        <Card title="Sermon Stats">
          <SermonStats showsType={!approach} />
        </Card>
      </div>
    </div>
  );
}

/** By themselves, or each letter would draw the whole editor. */
function Points({ structure }: { structure?: SermonApproach['structure'] }) {
  const points = useSelected(sermonDocument, ({ sermon }) => sermon.mainPoints);
  const details = useSelected(sermonDocument, ({ sermon }) => sermon.mainPointDetails);
  // A row is known by its heading together with its details, not by its place. The key is also
  // handed down as the id, so a row keeps its element and the cursor in it when a point above is
  // deleted.
  const keys = useRowKeys(points.map((point, place) => [point, details[place]]));
  return keys.map((key, place) => (
    <SermonPointRow
      key={key}
      id={key}
      place={place}
      structure={structure}
      isOnly={keys.length === 1}
    />
  ));
}

interface CardProps {
  title: string;
  /** A `qm-head-tools`. */
  control?: ReactNode;
  children: ReactNode;
}

/**
 * The control is a direct child of the section, which Add Point relies on to find its new row. It
 * comes after the children, so Tab reaches it after the fields.
 */
function Card({ title, control, children }: CardProps) {
  return (
    <section className={`qm-headed ${styles.card}`}>
      <h3>{title}</h3>
      {children}
      {control}
    </section>
  );
}

interface FieldProps {
  /**
   * One name serves for reading the text, for writing it back and for marking the field's place
   * for undo, so these cannot drift apart.
   */
  name: SermonText;
  label: string;
  placeholder?: string;
}

function SermonField({ name, ...props }: FieldProps) {
  const value = useSelected(sermonDocument, ({ sermon }) => sermon[name]);
  return (
    <TextField
      fullWidth
      size="small"
      value={value}
      onChange={({ target }) => changeSermon({ [name]: target.value })}
      slotProps={{ htmlInput: useSermonPlace(name) }}
      {...props}
    />
  );
}

/**
 * While a year is being typed, the field shows the raw value and the document gets the full one:
 * for 0027-04-25 the document has 2027-04-25. Feeding that back at once would change the year
 * under the user's hands before its last digits are in.
 */
function DateField() {
  const date = useSelected(sermonDocument, ({ sermon }) => sermon.sermonDate);
  /** Of a year, the first two digits may stand there. */
  const [typed, setTyped] = useState<string | null>(null);
  // With null, the field falls back to the date in the document, and so shows the full year.
  const end = () => setTyped(null);
  return (
    <TextField
      fullWidth
      size="small"
      type="date"
      label="Date"
      value={typed ?? date}
      onChange={({ target }) => {
        setTyped(target.value);
        // Written at every change and not just on leaving, so a sermon saved in the meantime has
        // the right century.
        changeSermon({ sermonDate: inThisCentury(target.value) });
      }}
      onBlur={end}
      // It may lead to the field's own calendar.
      onKeyDown={({ key }) => key === 'Tab' && end()}
      slotProps={{
        inputLabel: { shrink: true },
        // A day has a year of four digits; without this the field takes six.
        htmlInput: { ...useSermonPlace('sermonDate'), max: '9999-12-31' },
      }}
    />
  );
}

/** Stands under a heading of its own. */
function LongField({ name, label, placeholder = '' }: FieldProps) {
  const value = useSelected(sermonDocument, ({ sermon }) => sermon[name]);
  return (
    <LongText
      label={label}
      placeholder={placeholder}
      value={value}
      lines={6}
      marks={useSermonPlace(name)}
      onChange={(text) => changeSermon({ [name]: text })}
    />
  );
}
