import type { AccountRequest, OrgWebPolicy, RequestOf } from '@contract/account';
import { on } from '@contract/events';
import Alert from '@mui/material/Alert';
import Button from '@mui/material/Button';
import Card from '@mui/material/Card';
import FormControlLabel from '@mui/material/FormControlLabel';
import Switch from '@mui/material/Switch';
import TextField from '@mui/material/TextField';
import Typography from '@mui/material/Typography';
import { useEffect, useEffectEvent, useState } from 'react';
import { replyErrorText, requestAsUser } from '@/store/account/backEnd';
import { isAccountLocal } from '@/store/account/localAccount';
import { mergeByRecord } from '@/store/merges';
import { failedTo } from '@/utils/errorReports';
import styles from './AccountScreen.module.css';
import { Heading } from './rows';

const mergeLists = mergeByRecord();

/** Which sites the congregation's marked members may open. The service answers administrators only. */
export function CongregationPolicy() {
  const [policy, setPolicy] = useState<OrgWebPolicy | null>(null);
  const [sites, setSites] = useState('');
  const [isBusy, setIsBusy] = useState(false);
  const [error, setError] = useState('');

  function show(next: OrgWebPolicy | null): void {
    setPolicy(next);
    setSites(next?.allowlist.join('\n') ?? '');
  }

  const load = useEffectEvent(() =>
    readPolicy().catch(failedTo('read the policy', null)).then(show),
  );
  useEffect(() => {
    load();
    return on('qm-session-changed', () => void load());
  }, []);

  async function run(step: () => Promise<void>): Promise<void> {
    setIsBusy(true);
    await step().then(
      () => setError(''),
      (failure: Error) => setError(failure.message),
    );
    setIsBusy(false);
  }

  /** Another administrator may have changed the list since it was read. */
  const save = (turned?: boolean) =>
    run(async () => {
      const now = await readPolicy();
      if (!now) return show(null);
      const typed = sites.split(/[\s,]+/).filter(Boolean);
      const lists = [typed, now.allowlist, policy?.allowlist].map((list) => JSON.stringify(list));
      const allowlist = JSON.parse(mergeLists(lists[0] ?? '', lists[1] ?? '', lists[2]));
      const enabled = turned ?? now.enabled;
      show(await request('POST /org/web-policy', { enabled, allowlist }));
    });

  const mark = (email: string, restricted: boolean) =>
    run(async () => {
      await request('POST /org/member-web-restricted', { email, restricted });
      // The list of sites stays that from which the text below is written.
      const now = await readPolicy();
      setPolicy((shown) => shown && now && { ...now, allowlist: shown.allowlist });
    });

  if (!policy) return null;
  const { enabled, members, restricted } = policy;
  return (
    <>
      <Heading>Your congregation</Heading>
      <Card className={styles.panel}>
        {error && (
          <Alert severity="warning" onClose={() => setError('')}>
            {error}
          </Alert>
        )}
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
                      onChange={(_, isOn) => mark(email, isOn)}
                    />
                  }
                />
              )}
            </li>
          ))}
        </ul>
        <div className={styles.policyBlock} data-testid="org-web-policy">
          <div className={styles.policyHead}>
            <Typography variant="subtitle2" component="h3">
              Web Viewer: approved sites
            </Typography>
            <Switch
              disabled={isBusy}
              checked={enabled}
              slotProps={{ input: { 'aria-label': 'Limit marked members to approved sites' } }}
              onChange={(_, isOn) => save(isOn)}
            />
          </div>
          <Typography variant="caption" color="textSecondary">
            Members you mark “Approved sites only” (for example, youth accounts) can open only these
            sites in the Web Viewer. What you change here holds on their devices from the next start
            of the program.
          </Typography>
          {enabled && (
            <>
              <TextField
                multiline
                minRows={3}
                placeholder={'wikipedia.org\ngutenberg.org'}
                helperText="One site per line. A site includes its subdomains."
                slotProps={{ htmlInput: { 'aria-label': 'Approved sites' } }}
                value={sites}
                onChange={({ target }) => setSites(target.value)}
              />
              <Button
                variant="outlined"
                size="small"
                disabled={isBusy}
                sx={{ justifySelf: 'start' }}
                onClick={() => save()}
              >
                Save approved sites
              </Button>
            </>
          )}
        </div>
      </Card>
    </>
  );
}

/** Refused to everybody but an administrator; the service of this machine alone has none. */
async function readPolicy(): Promise<OrgWebPolicy | null> {
  return isAccountLocal() ? null : request('POST /org/web-policy', {});
}

async function request<R extends AccountRequest>(
  name: R,
  fields: RequestOf<R>,
  // biome-ignore lint/suspicious/noExplicitAny: an answer that is no JSON counts as empty.
): Promise<any> {
  const reply = await requestAsUser(name, fields);
  if (!reply) return null;
  if (!reply.ok) {
    throw new Error((await replyErrorText(reply)) ?? `Request failed (${reply.status})`);
  }
  return reply.json().catch(failedTo("read the service's reply", {}));
}
