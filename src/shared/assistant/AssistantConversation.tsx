import Button from '@mui/material/Button';
import type { ReactNode } from 'react';
import { LinkedReferences } from '@/scripture/links/ScriptureAutolinker';
import styles from './AssistantConversation.module.css';

interface Props {
  title: string;
  /** What it is about. */
  lead: ReactNode;
  onClose(): void;
  /** The assistant's panel. */
  children: ReactNode;
}

/** What a sheet or drawer with the assistant holds. */
export function AssistantConversation({ title, lead, onClose, children }: Props) {
  return (
    <div className={styles.content}>
      <header>
        <h2>{title}</h2>
        <Button size="small" onClick={onClose}>
          Done
        </Button>
      </header>
      <p>{lead}</p>
      <LinkedReferences>{children}</LinkedReferences>
    </div>
  );
}
