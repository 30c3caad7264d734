import type { AccountRequest, OrgWebPolicy, RequestOf } from '@contract/account';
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
import { replyErrorText, requestAsUser } from '@/store/account/backEnd';
import { isAccountLocal } from '@/store/account/localAccount';
import { mergeByRecord } from '@/store/merges';
import { storedValue } from '@/store/storedValue';
import { failedTo, logFailure } from '@/utils/errorReports';
import styles from './AccountScreen.module.css';
import { Heading } from './rows';

const mergeLists = mergeByRecord();

/** Of an account that administers its congregation this is known also while the service is down. */
const isAdministrator = storedValue('qm_is_administrator', { fallback: false });

/** What it answers may have been asked far below, under a long list of members. */
function bringIntoView(alert: HTMLElement | null): void {
  alert?.scrollIntoView?.({ block: 'nearest' });
}

/** Which sites the congregation's marked members may open. The service answers administrators only. */
export function CongregationPolicy() {
  const [policy, setPolicy] = useState<OrgWebPolicy | null>(null);
  const [isBusy, setIsBusy] = useState(false);
  const [error, setError] = useState('');

  async function run(step: () => Promise<void>): Promise<boolean> {
    setIsBusy(true);
    const failure = await step().catch((failure: Error) => failure);
    if (failure) logFailure("reach the congregation's policy", failure);
    setError(failure?.message ?? '');
    setIsBusy(false);
    return !failure;
  }

  async function show(): Promise<void> {
    const next = await readPolicy();
    setPolicy(next);
    if (next) isAdministrator.set(true);
    else isAdministrator.remove();
  }

  const load = useEffectEvent(() => run(show));
  useEffect(() => {
    load();
    return on('qm-session-changed', () => void load());
  }, []);

  /** Another administrator may have changed the rest since it was read. */
  const save = (change: (now: OrgWebPolicy) => Partial<OrgWebPolicy>) =>
    run(async () => {
      const now = await readPolicy();
      if (!now) throw new Error('This account no longer administers the congregation.');
      const { enabled, allowlist } = { ...now, ...change(now) };
      setPolicy(await request('POST /org/web-policy', { enabled, allowlist }));
    });

  const mark = (email: string, restricted: boolean) =>
    run(async () => {
      await request('POST /org/member-web-restricted', { email, restricted });
      await show();
    });

  if (!policy && !(error && isAdministrator.get())) return null;
  return (
    <>
      <Heading>Your congregation</Heading>
      <Card className={styles.panel}>
        {error && (
          <Alert
            ref={bringIntoView}
            severity="warning"
            action={!policy && <Button onClick={() => run(show)}>Try again</Button>}
          >
            {error}
          </Alert>
        )}
        {policy && <Members policy={policy} isBusy={isBusy} onMark={mark} />}
        {policy && <ApprovedSites policy={policy} isBusy={isBusy} onSave={save} />}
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
  onSave(change: (now: OrgWebPolicy) => Partial<OrgWebPolicy>): Promise<boolean>;
}

function ApprovedSites({ policy: { enabled, allowlist }, isBusy, onSave }: SitesProps) {
  const { fields, field, edit, end } = useFormDraft('approved sites', {
    sites: allowlist.join('\n'),
  });

  // A list that was refused stays in the field, also over a restart.
  const isSaved = sitesIn(fields.sites).join() === allowlist.join();

  async function save(): Promise<void> {
    const base = edit.read.sites ?? fields.sites;
    const isDone = await onSave((now) => {
      const lists = [sitesIn(fields.sites), now.allowlist, sitesIn(base)];
      const [typed = '', theirs = '', read] = lists.map((list) => JSON.stringify(list));
      return { allowlist: JSON.parse(mergeLists(typed, theirs, read)) };
    });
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
          onChange={(_, isOn) => onSave(() => ({ enabled: isOn }))}
        />
      </div>
      <Typography variant="caption" color="textSecondary">
        Members you mark “Approved sites only” (for example, youth accounts) can open only these
        sites in the Web Viewer. What you change here holds on their devices from the next start of
        the program.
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

const sitesIn = (text: string) => text.split(/[\s,]+/).filter(Boolean);

/** Null for everybody but an administrator; the service of this machine alone has none. */
async function readPolicy(): Promise<OrgWebPolicy | null> {
  return isAccountLocal() ? null : request('POST /org/web-policy', {});
}

async function request<R extends AccountRequest>(
  name: R,
  fields: RequestOf<R>,
  // biome-ignore lint/suspicious/noExplicitAny: an answer that is no JSON counts as empty.
): Promise<any> {
  const reply = await requestAsUser(name, fields);
  if (!reply || reply.status === 403) return null;
  if (!reply.ok) {
    throw new Error((await replyErrorText(reply)) ?? `Request failed (${reply.status})`);
  }
  return reply.json().catch(failedTo("read the service's reply", {}));
}
