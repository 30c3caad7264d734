/*
 * Lets an administrator limit marked members of the congregation to a list of approved web sites.
 * Loading, marking a member and changing the sites all go through one runner, which holds the busy
 * state, shows the policy that comes back and turns a failure into a warning. A failed request
 * leaves the last policy on screen. A stored flag remembers who is an administrator, so that the
 * warning can appear even when no policy could be read, while others see nothing.
 */
import type { OrgWebPolicy } from '@contract/account';
import { emit, on } from '@contract/events';
import Alert from '@mui/material/Alert';
import Button from '@mui/material/Button';
import Card from '@mui/material/Card';
import FormControlLabel from '@mui/material/FormControlLabel';
import Switch from '@mui/material/Switch';
import TextField from '@mui/material/TextField';
import Typography from '@mui/material/Typography';
import { useEffect, useEffectEvent, useState } from 'react';
import { useFormDraft } from '@/kit/formDraft';
import { storedValue } from '@/store/storedValue';
import { logFailure } from '@/utils/errorReports';
import styles from './AccountScreen.module.css';
import { Heading } from './rows';
import { changePolicy, readPolicy, restrictMember, withOthersChanges } from './webPolicy';

/** Of an account that administers its congregation this is known also while the service is down. */
const isAdministrator = storedValue('qm_is_administrator', { fallback: false });

/** What it answers may have been asked far below, under a long list of members. */
function bringIntoView(alert: HTMLElement | null): void {
  // React calls this with null when the alert goes. As a function outside the component it stays
  // the same between renders, so it runs when the alert appears and not at each render. Test DOMs
  // such as jsdom lack scrollIntoView, hence the second question mark.
  alert?.scrollIntoView?.({ block: 'nearest' });
}

/** For administrators alone: nobody else sees anything of it. */
export function CongregationPolicy() {
  // Null both before the first answer and for an account that administers nothing.
  const [policy, setPolicy] = useState<OrgWebPolicy | null>(null);
  const [isBusy, setIsBusy] = useState(false);
  const [error, setError] = useState('');

  function show(next: OrgWebPolicy | null): void {
    setPolicy(next);
    // A null answer is a definite no and clears the flag. A failed request never gets here, so the
    // flag outlasts an outage.
    if (next) isAdministrator.set(true);
    else isAdministrator.remove();
  }

  /** Shows the policy that the request gives back, or why it failed. */
  async function run(request: () => Promise<OrgWebPolicy | null>): Promise<boolean> {
    setIsBusy(true);
    // show gives back undefined, so failure is set only if the request was rejected.
    const failure = await request().then(show, (error: Error) => error);
    if (failure) logFailure("reach the congregation's policy", failure);
    setError(failure?.message ?? '');
    setIsBusy(false);
    // ApprovedSites relies on this answer to decide whether the typed draft may be dropped.
    return !failure;
  }

  const load = useEffectEvent(() => run(readPolicy));
  useEffect(() => {
    load();
    // Another session may belong to another account, so the policy is read anew. What on() returns
    // serves as the effect's cleanup.
    return on('qm-session-changed', () => void load());
  }, []);

  // Without a policy, only a known administrator with an error sees the card, which then offers
  // “Try again”. For anybody else a failed load stays invisible.
  if (!policy && !(error && isAdministrator.get())) return null;
  return (
    <>
      <Heading>Your congregation</Heading>
      <Card className={styles.panel}>
        {error && (
          <Alert
            ref={bringIntoView}
            severity="warning"
            action={!policy && <Button onClick={() => run(readPolicy)}>Try again</Button>}
          >
            {error}
          </Alert>
        )}
        {policy && (
          <Members
            policy={policy}
            isBusy={isBusy}
            onMark={(email, isRestricted) => run(() => restrictMember(email, isRestricted))}
          />
        )}
        {policy && (
          <ApprovedSites
            policy={policy}
            isBusy={isBusy}
            onChange={(change) => run(() => changePolicy(change))}
          />
        )}
      </Card>
    </>
  );
}

interface PartProps {
  policy: OrgWebPolicy;
  isBusy: boolean;
}

interface MembersProps extends PartProps {
  onMark(email: string, isRestricted: boolean): void;
}

/**
 * The switches show what the policy says, not what was clicked: a mark changes once the new policy
 * arrives, and after a failure it stays as it was. While the limit is off, the members are listed
 * without switches.
 */
function Members({ policy: { enabled, members, restricted }, isBusy, onMark }: MembersProps) {
  return (
    <ul className={styles.members}>
      {members.map((email) => (
        <li key={email}>
          {email}
          {enabled && (
            <FormControlLabel
              label="Approved sites only"
              labelPlacement="start"
              slotProps={{ typography: { variant: 'caption' } }}
              control={
                <Switch
                  size="small"
                  disabled={isBusy}
                  checked={restricted.includes(email)}
                  slotProps={{ input: { 'aria-label': `Approved sites only: ${email}` } }}
                  onChange={(_, isOn) => onMark(email, isOn)}
                />
              }
            />
          )}
        </li>
      ))}
    </ul>
  );
}

interface SitesProps extends PartProps {
  /** Tells whether it was saved. */
  onChange(change: Parameters<typeof changePolicy>[0]): Promise<boolean>;
}

/**
 * Compares the typed list with the saved one entry by entry, so other spacing or commas count as
 * saved, but another order does not.
 */
function ApprovedSites({ policy: { enabled, allowlist }, isBusy, onChange }: SitesProps) {
  const { fields, field, edit, end } = useFormDraft('approved sites', {
    sites: allowlist.join('\n'),
  });

  // A list that was refused stays in the field, also over a restart.
  const isSaved = sitesIn(fields.sites).join() === allowlist.join();

  async function save(): Promise<void> {
    const typed = sitesIn(fields.sites);
    // The list from which the edit started, or the typed one if the draft holds none.
    const before = sitesIn(edit.read.sites ?? fields.sites);
    // Passed as a function so that the new list is worked out from the policy given as now, which
    // may differ from the one rendered here.
    const isDone = await onChange((now) => ({
      allowlist: withOthersChanges(typed, now.allowlist, before),
    }));
    // Leaving before end() keeps the refused text in the field.
    if (!isDone) return;
    end();
    emit('qm-link-toast', { message: 'Approved sites saved' });
  }

  return (
    <div className={styles.policyBlock} data-testid="org-web-policy">
      <div className={styles.policyHead}>
        <Typography variant="subtitle2" component="h3">
          Web Viewer: approved sites
        </Typography>
        <Switch
          disabled={isBusy}
          checked={enabled}
          slotProps={{ input: { 'aria-label': 'Limit marked members to approved sites' } }}
          onChange={(_, isOn) => onChange(() => ({ enabled: isOn }))}
        />
      </div>
      <Typography variant="caption" color="textSecondary">
        Members you mark “Approved sites only” (for example, youth accounts) can open only these
        sites in the Web Viewer. Searching stays open to them, with safe search on. What you change
        here holds on their devices from the next start of the program.
      </Typography>
      {enabled && (
        <>
          <TextField
            multiline
            minRows={3}
            placeholder={'wikipedia.org\ngutenberg.org'}
            helperText={
              <>
                {!isSaved && <b>Not saved yet. </b>}
                One site per line. A site includes its subdomains.
              </>
            }
            slotProps={{ htmlInput: { 'aria-label': 'Approved sites' } }}
            {...field('sites')}
          />
          <Button
            variant="outlined"
            size="small"
            disabled={isBusy}
            sx={{ justifySelf: 'start' }}
            onClick={save}
          >
            Save approved sites
          </Button>
        </>
      )}
    </div>
  );
}

/**
 * Splits at spaces, line breaks and commas. “one, two” with a line break after it gives one, two
 * and an empty part, which the filter drops; an empty field gives an empty list.
 */
const sitesIn = (text: string) => text.split(/[\s,]+/).filter(Boolean);
