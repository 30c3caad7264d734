/*
 * Offers the Bible versions in two menus, one for the version of this reader and one for the
 * default of the whole app. Both draw the same list of rows and differ in which version counts as
 * current and in where the choice is stored. The reader's menu also describes its version at the
 * top and, on a single page outside the phone app, leads to the menu that adds a column.
 */
import { getVersionInfo, VERSION_IDS } from '@core/bible/versions';
import Divider from '@mui/material/Divider';
import { versionContent } from '@/data/installed';
import { useContentStatus } from '@/kit/ContentGate';
import { useBiblePreferences } from '@/scripture/preferences';
import { isPhoneApp } from '@/store/platform';
import { hasRoomForColumn, MOST_COLUMNS } from '../columns/columnTable';
import { textBasis } from '../model/textBasis';
import { useReader } from '../reader';
import type { MenuControls } from './Menus';
import styles from './Menus.module.css';
import { RadioRow, Row } from './menuRows';

export function VersionMenu({ close, open }: MenuControls) {
  const { reference, version, layers, view, columns, paneWidth, actions } = useReader();
  const { name, description } = getVersionInfo(version);
  // False while the basis layer is off, and the line about the text basis is then left out.
  const basis = layers.basis && textBasis(version, reference.book);
  return (
    <>
      <li role="presentation" className={styles.about}>
        <b>{name}</b>
        {basis && <small>Text basis: {basis}</small>}
        {description && <small data-testid="version-description">{description}</small>}
      </li>
      <Divider component="li" />
      <VersionRows current={version} choose={actions.setVersion} close={close} />
      {view === 'single' && !isPhoneApp() && (
        <>
          <Divider component="li" />
          <Row
            data-testid="bible-add-version"
            disabled={!hasRoomForColumn(columns.length, paneWidth)}
            onClick={() => open('addColumn')}
          >
            + Add version
            <small>{adviceOnColumns(columns.length, paneWidth)}</small>
          </Row>
        </>
      )}
    </>
  );
}

/**
 * The first test is the same one that enables the row, so the advice always fits its state.
 * Without room there are two cases: below the limit a wider pane helps, at the limit nothing does.
 * The last text spells the limit out as a word and has to change along with MOST_COLUMNS.
 */
function adviceOnColumns(shown: number, paneWidth: number): string {
  if (hasRoomForColumn(shown, paneWidth)) return 'Add a version column';
  return shown < MOST_COLUMNS
    ? 'Widen the pane to add another column'
    : 'Four columns is the limit';
}

export function DefaultVersionMenu({ close }: MenuControls) {
  const { preferredTranslation, setPreferredTranslation } = useBiblePreferences();
  return (
    <VersionRows current={preferredTranslation} choose={setPreferredTranslation} close={close} />
  );
}

/**
 * Missing content disables a row even if its version is the current one. The current row leaves
 * out its description, which VersionMenu already shows at the top.
 */
function VersionRows(props: { current: string; choose(id: string): void; close(): void }) {
  const { current, choose, close } = props;
  const whyMissing = useContentStatus();
  return VERSION_IDS.map(getVersionInfo).map(({ id, label, year, name, ink, description }) => (
    <RadioRow
      key={id}
      checked={id === current}
      ink={ink}
      disabledReason={whyMissing(versionContent(id))}
      onClick={() => {
        // The choice is made before the menu closes, and it is passed on as an id, not as a label.
        choose(id);
        close();
      }}
    >
      {label} <span className={styles.year}>{year}</span>
      <small>{name}</small>
      {id !== current && description && <small>{description}</small>}
    </RadioRow>
  ));
}
