/*
 * Draws a witness as a link to its record, or as plain text with the name for a title when
 * describeWitness has given no link.
 */
import styles from './Manuscripts.module.css';
import type { ShownWitness } from './witnesses';

export function WitnessChip({ witness }: { witness: ShownWitness }) {
  const { label, name, isEdition, link } = witness;
  // React would write false into a data attribute as "false"; undefined leaves it out.
  const props = { className: styles.chip, 'data-edition': isEdition || undefined };
  if (!link)
    return (
      <span {...props} title={name}>
        {label}
      </span>
    );
  return (
    <a
      {...props}
      title={`${name} — open manuscript record`}
      href={link}
      target="_blank"
      rel="noopener noreferrer"
    >
      {label}
    </a>
  );
}
