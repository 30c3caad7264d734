/*
 * Shows the web viewer's settings and writes each change to its stored preferences. The rows keep
 * no copy of the values but show what `useStored` gives them. The two clearing actions differ: the
 * history goes with a chance to undo, while the site data go at once through the bridge, and a
 * brief status tells how that went.
 */
import { domainOf } from '@contract/sitePolicy';
import { plural } from '@core/text/plural';
import Button from '@mui/material/Button';
import Typography from '@mui/material/Typography';
import { useBriefStatus } from '@/kit/useBriefStatus';
import { withUndo } from '@/kit/withUndo';
import { SEARCH_ENGINES } from '@/shared/web/searchEngines';
import { clearViewerHistory, viewerHistory } from '@/shared/web/viewerHistory';
import { viewerPolicy } from '@/shared/web/viewerPolicy';
import { setViewerPref, viewerPrefs } from '@/shared/web/viewerPrefs';
import { viewerClearSiteData, viewerIsInThisWindow } from '@/shared/web/webViewerBridge';
import { useStored } from '@/store/storedValue';
import { failedTo } from '@/utils/errorReports';
import styles from './AccountScreen.module.css';
import { ChoiceRow, SettingRow, SwitchRow } from './rows';

/**
 * The keys of SEARCH_ENGINES become the ids that are stored as `engine`. Renaming a key would
 * leave a stored choice without its option, and the row blank.
 */
const ENGINES = Object.entries(SEARCH_ENGINES).map(([id, { label }]) => ({ id, label }));
const CONFIRMATION_MS = 2200;

export function WebViewerPreferences() {
  // `trusted` is the switch here; the policy below has a list of sites under the same name.
  const { openLinksInViewer, engine, trusted } = useStored(viewerPrefs);
  // Feeds the hint and, at zero, disables the button, as there is nothing to clear.
  const visited = useStored(viewerHistory).length;
  const [status, show] = useBriefStatus(CONFIRMATION_MS);
  // A site whose label is missing or empty is named by its domain. These names serve only for the
  // hint of the switch.
  const sites = useStored(viewerPolicy).trusted.map((site) => site.label || domainOf(site));

  // A rejection is turned into null, so it ends in the same message as an answer of false. There
  // is no undo for this one.
  async function clearSiteData(): Promise<void> {
    const isCleared = await viewerClearSiteData().catch(failedTo('clear the site data', null));
    show(isCleared ? 'Signed out of every site' : 'The site data could not be cleared');
  }

  return (
    <div className={styles.group} data-testid="wv-settings">
      <SwitchRow
        label="Open external links in Web Viewer"
        isOn={openLinksInViewer}
        onChange={(isOn) => setViewerPref('openLinksInViewer', isOn)}
      />
      <ChoiceRow
        label="Search engine"
        options={ENGINES}
        value={engine}
        onChange={(key) => setViewerPref('engine', key)}
      />
      <Typography variant="caption" color="textSecondary">
        Safe search is always on, with every engine.
      </Typography>
      <SwitchRow
        label="Trusted sources"
        hint={`Search only ${sites.join(', ')}`}
        isOn={trusted}
        onChange={(isOn) => setViewerPref('trusted', isOn)}
      />
      <SettingRow
        label="Web history"
        hint={`${plural(visited, 'page')}, kept on this computer only`}
      >
        <Button
          variant="outlined"
          disabled={visited === 0}
          onClick={() => withUndo('History cleared', clearViewerHistory)}
        >
          Clear history
        </Button>
      </SettingRow>
      {viewerIsInThisWindow() && (
        <SettingRow
          label="Sign out of every site"
          hint="Clears the Web Viewer's cookies and site data (the app never reads them)"
        >
          <Button variant="outlined" onClick={clearSiteData}>
            Clear site data
          </Button>
        </SettingRow>
      )}
      <Typography role="status" variant="caption" color="success">
        {status}
      </Typography>
      <Typography variant="caption" color="textSecondary">
        For banking and password-protected sites, use your normal browser.
      </Typography>
    </div>
  );
}
