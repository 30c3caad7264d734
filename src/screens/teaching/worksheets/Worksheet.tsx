/*
 * Frames a worksheet with its buttons and prints the framed part. The buttons stand outside the
 * sheet element, so they are not in the markup that is printed. Whether answers are shown is the
 * parent's state; the frame reports the toggle and picks the label and icon to match.
 */
import PrintIcon from '@mui/icons-material/Print';
import RefreshIcon from '@mui/icons-material/Refresh';
import ShowIcon from '@mui/icons-material/Visibility';
import HideIcon from '@mui/icons-material/VisibilityOff';
import { IconButton, Tooltip } from '@mui/material';
import { type ReactElement, type ReactNode, useRef } from 'react';
import { printPage } from '@/kit/printing/printPage';
import { printStyles } from './printStyles';
import styles from './Worksheet.module.css';

interface Props {
  title: string;
  caption: string;
  /**
   * The button for regenerating needs both its label and `onRegenerate`; with either missing it is
   * not rendered.
   */
  labels: { regenerate?: string; show: string; hide: string; print: string };
  onRegenerate?(): void;
  showsAnswers: boolean;
  onToggleAnswers(): void;
  children: ReactNode;
}

/** A page for the class with its buttons. It is printed as it is shown, with or without answers. */
export function Worksheet(props: Props) {
  const { title, caption, labels, showsAnswers, onToggleAnswers, onRegenerate, children } = props;
  const sheet = useRef<HTMLDivElement>(null);
  const print = () => {
    // The markup is read at the click, so it has the answers only if they are on the page then.
    // Inline styles and data attributes go along with it.
    if (sheet.current) printPage(title, printStyles, sheet.current.outerHTML);
  };

  return (
    <>
      <div className={styles.buttons}>
        {labels.regenerate && onRegenerate && (
          <SmallButton label={labels.regenerate} icon={<RefreshIcon />} onClick={onRegenerate} />
        )}
        <SmallButton
          label={showsAnswers ? labels.hide : labels.show}
          icon={showsAnswers ? <HideIcon /> : <ShowIcon />}
          onClick={onToggleAnswers}
        />
        <SmallButton label={labels.print} icon={<PrintIcon />} onClick={print} />
      </div>
      <div ref={sheet} className={styles.sheet} data-testid="worksheet">
        <header>
          <h3>{title}</h3>
          <p>{caption}</p>
        </header>
        {children}
      </div>
    </>
  );
}

interface SmallButtonProps {
  label: string;
  icon: ReactElement;
  onClick(): void;
}

/**
 * The label is both the tooltip and the accessible name, as the button itself shows only an icon.
 */
function SmallButton({ label, icon, onClick }: SmallButtonProps) {
  return (
    <Tooltip title={label}>
      <IconButton size="small" aria-label={label} onClick={onClick}>
        {icon}
      </IconButton>
    </Tooltip>
  );
}
