/*
 * Lists the scripture references and the claims of the document beside its text, marking claims
 * that lack support. Everything is derived anew from a copy of the document that follows after a
 * short pause, so typing does not recompute it at each letter.
 */
import { refsOfBlock } from '@/shared/documents/writing/references';
import { claimLabel, claimsOf, isUnsupported } from '../editor/blocks';
import { useDocAfterPause } from '../editor/EditorContext';
import { openReference } from '../editor/openReference';
import styles from './SidePanel.module.css';

const CLAIM_LENGTH = 70;
const PAUSE_MS = 250;

/** What the document rests on. */
export function SidePanel() {
  const doc = useDocAfterPause(PAUSE_MS);
  // Keyed by the displayed text, so a reference named several times gets one button. It keeps the
  // place of its first mention and the data of its last.
  const refs = new Map(doc.blocks.flatMap(refsOfBlock).map((ref) => [ref.display, ref]));
  const claims = claimsOf(doc.blocks);
  return (
    <aside className={styles.panel}>
      <h3>SCRIPTURE IN THIS DOCUMENT</h3>
      {refs.size === 0 && <p>Type a reference such as Romans 6:3-4 and it becomes a live link.</p>}
      <div className={styles.references}>
        {[...refs.values()].map((ref) => (
          <button key={ref.display} type="button" onClick={() => openReference(ref)}>
            {ref.display}
          </button>
        ))}
      </div>
      <hr />
      <h3>CLAIMS</h3>
      {claims.length === 0 && <p>Mark an assertion as a Claim and attach Evidence to it.</p>}
      {claims.map((claim) => (
        <p key={claim.id}>
          {claimLabel(claim, CLAIM_LENGTH)}
          {isUnsupported(doc, claim) && <small>unsupported</small>}
        </p>
      ))}
    </aside>
  );
}
