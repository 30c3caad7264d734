/*
 * Draws the welcome page from the sections that `openableSections` returns, with a button for each
 * module, and passes the key of the pressed one to its caller without keeping state.
 */
import styles from './HomeDashboard.module.css';
import { type ModuleKey, openableSections } from './moduleRegistry';

interface Props {
  /**
   * Besides the keys of the listed modules it receives `CREDITS`, from a button that is drawn even
   * when there are no sections.
   */
  handleModuleClick: (key: ModuleKey) => void;
}

/** Shown while no screen is open. It is the first thing drawn, so it is made of plain elements. */
export function HomeDashboard({ handleModuleClick }: Props) {
  // The empty `alt` marks the icon as decoration, so screen readers start with the heading.
  return (
    <div className={styles.home}>
      <img src="/quillmeridian-icon.svg" alt="" width="88" height="88" />
      <h1>Welcome to Quillmeridian</h1>
      <p>A quiet place to study the Bible and to prepare sermons and classes.</p>
      {openableSections().map(({ title, modules }) => (
        <section key={title} aria-label={title}>
          <h2>{title}</h2>
          {modules.map(({ key, label, icon }) => (
            <button key={key} type="button" onClick={() => handleModuleClick(key)}>
              {icon}
              {label}
            </button>
          ))}
        </section>
      ))}
      <button type="button" className={styles.quiet} onClick={() => handleModuleClick('CREDITS')}>
        See the works it is built on
      </button>
    </div>
  );
}
