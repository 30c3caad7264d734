/*
 * Shows the printed title page of a debate behind a button that folds it, and renders nothing
 * while there is no title page data. The open state belongs to the parent: a press goes out
 * through `onToggle`, and the new `open` comes back as a prop that turns the icon, the label and
 * the fold together.
 */
import { debateTitlePageId, type LoadedDebate } from '@contract/debates';
import ExpandLessIcon from '@mui/icons-material/ExpandLess';
import ExpandMoreIcon from '@mui/icons-material/ExpandMore';
import { Button, Collapse } from '@mui/material';
import type { Ref } from 'react';
import { TitlePage } from '@/shared/library/titlePage/TitlePage';
import { useTitlePage } from '@/shared/library/titlePage/titlePageData';
import styles from './DebateReader.module.css';

interface Props {
  ref: Ref<HTMLDivElement>;
  debate: LoadedDebate;
  open: boolean;
  onToggle(): void;
}

/** The printed title page, for a debate that has one. */
export function DebateTitlePageBlock({ ref, debate, open, onToggle }: Props) {
  const data = useTitlePage(debateTitlePageId(debate.id));
  // Without data no element takes `ref`, so its holder cannot count on one.
  if (!data) return null;
  return (
    <div ref={ref} className={styles.titlePage} data-testid="debate-titlepage-block">
      <Button
        size="small"
        startIcon={open ? <ExpandLessIcon /> : <ExpandMoreIcon />}
        aria-expanded={open}
        data-testid="debate-titlepage-toggle"
        onClick={onToggle}
      >
        {open ? 'Hide title page' : 'Title page'}
      </Button>
      <Collapse in={open} unmountOnExit>
        <TitlePage data={data} title={debate.title} author="" />
      </Collapse>
    </div>
  );
}
