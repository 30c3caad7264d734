import { type ElementType, type HTMLAttributes, type ReactNode, useState } from 'react';
import styles from './ClampedTitle.module.css';

interface ClampedTitleProps extends Omit<HTMLAttributes<HTMLElement>, 'onClick'> {
  component?: ElementType;
  /** Shown in place of the children while it is open. */
  full?: ReactNode;
}

/** At most two lines, until a tap opens it. */
export function ClampedTitle({
  component: Component = 'div',
  full,
  children,
  className = '',
  ...attributes
}: ClampedTitleProps) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <Component
      {...attributes}
      className={`${styles.title} ${className}`}
      data-qm-tap="1"
      data-clamp-title={isOpen ? 'open' : 'closed'}
      onClick={() => setIsOpen(!isOpen)}
    >
      {(isOpen && full) || children}
    </Component>
  );
}
