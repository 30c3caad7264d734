/*
 * Two menus over the same list of offered texts: one puts a further column beside those shown, the
 * other swaps the text of a single column. Both get the texts for the current book, each with the
 * reason why it is missing, if there is one, and disable what cannot be chosen. A click hands the
 * id to the reader's actions and then closes the menu.
 */
import { useContentStatus } from '@/kit/ContentGate';
import type { MenuControls } from '../header/Menus';
import styles from '../header/Menus.module.css';
import { Heading, RadioRow, Row } from '../header/menuRows';
import { useReader } from '../reader';
import { columnContent, columnIds, columnInfo } from './columnTable';

export function AddColumnMenu({ close }: MenuControls) {
  const { columns, actions } = useReader();
  const texts = useOfferedTexts();
  return (
    <>
      <Heading>ADD A COLUMN</Heading>
      {texts.map(({ id, label, name, ink, missing }) => {
        const isShown = columns.includes(id);
        return (
          <Row
            key={id}
            icon={<span className={styles.ink} style={{ background: ink }} />}
            disabled={isShown || Boolean(missing)}
            disabledReason={isShown ? undefined : missing}
            onClick={() => {
              actions.addColumn(id);
              close();
            }}
          >
            <b>{label}</b>
            <small>{isShown ? `${name} — showing` : name}</small>
          </Row>
        );
      })}
    </>
  );
}

export function ChangeColumnMenu({ column = '', close }: MenuControls) {
  const { columns, actions } = useReader();
  const texts = useOfferedTexts();
  return texts.map(({ id, label, name, ink, missing }) => {
    // A text may stand in one column at a time, so one shown elsewhere cannot be picked. With KJV
    // and HEB shown and the menu on HEB, this disables KJV, while HEB stays enabled and checked.
    const isOther = id !== column && columns.includes(id);
    return (
      <RadioRow
        key={id}
        checked={id === column}
        ink={ink}
        disabled={isOther || Boolean(missing)}
        disabledReason={isOther ? undefined : missing}
        onClick={() => {
          actions.replaceColumn(column, id);
          close();
        }}
      >
        {label} — {name}
      </RadioRow>
    );
  });
}

function useOfferedTexts() {
  const { book } = useReader().reference;
  const whyMissing = useContentStatus();
  return columnIds(book).map((id) => {
    const { label, name, ink } = columnInfo(id, book);
    return { id, label, name, ink, missing: whyMissing(columnContent(id)) };
  });
}
