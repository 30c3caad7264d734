/*
 * Draws a welcome, a block of cards for each section it is given, and the buttons of the footer.
 * It holds no state and filters no section: the caller decides what arrives, and a click on a card
 * hands the module's key back through handleModuleClick. Only the transcript button is asked of
 * canOpenModule here, and it calls onOpenIngestion instead.
 */
import type { ModuleKey } from '@contract/navigation';
import type { ReactElement } from 'react';
import icon from '../frame/icon.svg?inline';
import type { SidebarSection } from '../menus';
import { canOpenModule } from '../moduleRegistry';
import styles from './HomeDashboard.module.css';

/**
 * A section's title is also its React key, so no two sections may share one.
 */
interface Props {
  sections: SidebarSection[];
  handleModuleClick: (key: ModuleKey) => void;
  onOpenIngestion: () => void;
}

/** Shown while no screen is open. It is the first thing drawn, so it is made of plain elements. */
export function HomeDashboard({ sections, handleModuleClick, onOpenIngestion }: Props) {
  return (
    <div className={styles.ground}>
      <div className={styles.home}>
        <hgroup>
          <img src={icon} alt="" width="72" height="72" />
          <h1>Welcome to Quillmeridian</h1>
          <p>A quiet place to study the Bible and to prepare sermons and classes.</p>
        </hgroup>
        {sections.map(({ title, modules }) => (
          <section key={title} aria-label={title}>
            <h2>{title}</h2>
            {modules.map(({ key, label, icon, summary }) => (
              <Card
                key={key}
                icon={icon}
                label={label}
                summary={summary}
                onClick={() => handleModuleClick(key)}
              />
            ))}
          </section>
        ))}
        <footer>
          {canOpenModule('TRANSCRIPT_VIEWER') && (
            <button type="button" onClick={onOpenIngestion}>
              Read in a debate transcript
            </button>
          )}
          <button type="button" onClick={() => handleModuleClick('CREDITS')}>
            See the works it is built on
          </button>
        </footer>
      </div>
    </div>
  );
}

/**
 * The icon is the module's own drawn element, not the imported picture: inside the map over
 * modules, the name icon means the module's.
 */
function Card(props: { icon: ReactElement; label: string; summary: string; onClick: () => void }) {
  const { icon, label, summary, onClick } = props;
  return (
    <button type="button" className={styles.card} onClick={onClick}>
      {icon}
      <strong>{label}</strong> <span>{summary}</span>
    </button>
  );
}
