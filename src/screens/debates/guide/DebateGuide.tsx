/*
 * Shows a row of tab buttons and below it the panel of the chosen tab. One key in state decides
 * which panel is open, and null means none. Each panel receives the guide's props unchanged and
 * fetches or derives what else it needs by itself.
 */
import { Collapse } from '@mui/material';
import { type ComponentType, useState } from 'react';
import { ArgumentOutlineTab } from './ArgumentOutlineTab';
import { DebateSummaryTab } from './DebateSummaryTab';
import { DialecticTab } from './dialectic/DialecticTab';
import styles from './guide.module.css';
import { TabButtons } from './guideParts';
import type { GuideProps } from './guideProps';
import { HandoutTab } from './HandoutTab';
import { PropositionMapTab } from './PropositionMapTab';
import { RebuttalTab } from './RebuttalTab';
import { ScriptureUsedTab } from './ScriptureUsedTab';

interface GuideTab {
  key: string;
  label: string;
  Panel: ComponentType<GuideProps>;
  /** No control opens it. */
  hidden?: true;
}

/**
 * The order here is the order of the buttons. Each key must be unique, as it selects the panel,
 * serves as React key and forms the test id.
 */
const TABS: GuideTab[] = [
  { key: 'map', label: 'Propositions', Panel: PropositionMapTab },
  { key: 'summary', label: 'Summary', Panel: DebateSummaryTab },
  { key: 'outline', label: 'Outline', Panel: ArgumentOutlineTab },
  { key: 'rebuttal', label: 'Rebuttal', Panel: RebuttalTab },
  { key: 'dialectic', label: 'Dialectic', Panel: DialecticTab, hidden: true },
  { key: 'scripture', label: 'Scripture used', Panel: ScriptureUsedTab },
  { key: 'handout', label: 'Handout', Panel: HandoutTab },
];

/** The tabs above a debate's text, each a view of the whole debate. One at most is open. */
export function DebateGuide(props: GuideProps) {
  const [openKey, setOpenKey] = useState<string | null>(null);
  // Choosing the open tab again sets null and closes it. A panel is mounted when first opened and
  // unmounted once it has closed, so its own state, such as a speaker filter, starts afresh next
  // time.
  return (
    <section className={styles.guide} data-testid="debate-guide">
      <TabButtons
        label="Debate guide"
        tabs={TABS.filter(({ hidden }) => !hidden)}
        chosen={openKey}
        onChoose={(key) => setOpenKey(key === openKey ? null : key)}
        testId={(key) => `debate-guide-${key}`}
      />
      {TABS.map(({ key, label, Panel }) => (
        <Collapse key={key} in={key === openKey} mountOnEnter unmountOnExit>
          <div role="tabpanel" aria-label={label} className={styles.panel}>
            <Panel {...props} />
          </div>
        </Collapse>
      ))}
    </section>
  );
}
