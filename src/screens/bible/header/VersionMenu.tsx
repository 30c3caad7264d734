import { getVersionInfo, VERSION_IDS } from '@core/bible/versions';
import Divider from '@mui/material/Divider';
import { versionContent } from '@/data/installed';
import { useContentStatus } from '@/kit/ContentGate';
import { useBiblePreferences } from '@/scripture/preferences';
import { textBasis } from '../model/textBasis';
import { useReader } from '../reader';
import type { MenuControls } from './Menus';
import styles from './Menus.module.css';
import { RadioRow } from './menuRows';

export function VersionMenu({ close }: MenuControls) {
  const { reference, version, layers, actions } = useReader();
  const { name, description } = getVersionInfo(version);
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
    </>
  );
}

export function DefaultVersionMenu({ close }: MenuControls) {
  const { preferredTranslation, setPreferredTranslation } = useBiblePreferences();
  return (
    <VersionRows current={preferredTranslation} choose={setPreferredTranslation} close={close} />
  );
}

function VersionRows(props: { current: string; choose(id: string): void; close(): void }) {
  const { current, choose, close } = props;
  const whyMissing = useContentStatus();
  return VERSION_IDS.map(getVersionInfo).map(({ id, label, year, name, ink }) => (
    <RadioRow
      key={id}
      checked={id === current}
      ink={ink}
      disabledReason={whyMissing(versionContent(id))}
      onClick={() => {
        choose(id);
        close();
      }}
    >
      {label} <span className={styles.year}>{year}</span>
      <small>{name}</small>
    </RadioRow>
  ));
}
