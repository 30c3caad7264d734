/*
 * Offers the filters of the biblical timeline, the switch for world events and the way to the
 * feast calendar. It keeps no state: the pressed buttons follow from the props, and each choice
 * goes back to the parent, which passes the new filters down. On an era or a feast the panel also
 * asks to be closed.
 */
import { Button } from '@mui/material';
import FocusTrap from '@mui/material/Unstable_TrapFocus';
import type { CSSProperties, KeyboardEvent } from 'react';
import { Emoji } from '@/kit/Emoji';
import { TIMELINE_ERAS } from '../eras';
import { JEWISH_FEASTS } from '../feasts';
import { ALL, timelinePeople } from '../filterEvents';
import { CategoryChips } from '../world/CategoryChips';
import type { WorldSelection } from '../world/useWorldEvents';
import styles from './FiltersPanel.module.css';

/**
 * Each field holds either ALL or one value: the id of an era, the name of a person, the name of a
 * feast.
 */
export interface EventFilters {
  era: string;
  person: string;
  feast: string;
}

interface Props {
  filters: EventFilters;
  /**
   * Gets just the field that changed, and the parent merges it: { feast: ALL } leaves era and
   * person as they were.
   */
  onFilters(changes: Partial<EventFilters>): void;
  /** It always is where there is room for it. */
  isOpen: boolean;
  onClose(): void;
  onFeasts(): void;
  /**
   * The same object that the world view works with, so the switch and the categories here count
   * there too.
   */
  world: WorldSelection;
}

/**
 * ALL stands in the list as an era like the others, with a colour of its own, so that the buttons
 * need no special case.
 */
const ERAS = [{ id: ALL, label: 'All Eras', color: '#555' }, ...TIMELINE_ERAS];
/**
 * A feast's name serves as key, label and filter value at once, so the names must differ from each
 * other.
 */
const FEASTS = [ALL, ...JEWISH_FEASTS.map(({ name }) => name)];
/**
 * Worked out once, when the module loads. ALL isn't added here as it is above: the select finds it
 * among the names that timelinePeople returns.
 */
const PEOPLE = timelinePeople();

export function FiltersPanel(props: Props) {
  const { filters, onFilters, isOpen, onClose, onFeasts, world } = props;

  /** The choice shows in the list, which the panel may cover. */
  function choose(changes: Partial<EventFilters>): void {
    // Eras and feasts come this way. The person select calls onFilters itself and leaves the panel
    // open, as the world switch and its categories do.
    onFilters(changes);
    onClose();
  }

  // Sits on the panel, so it hears Escape only while the focus is inside.
  function onKeyDown({ key }: KeyboardEvent): void {
    if (key === 'Escape') onClose();
  }

  // Opening moves the focus to the panel, which can take it thanks to its tabIndex, and closing
  // gives it back. As the trap doesn't enforce focus, the user can still move on to the search
  // field or the list while the panel is open.
  return (
    <>
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: Escape closes the panel too. */}
      {/* biome-ignore lint/a11y/noStaticElementInteractions: as above. */}
      <div className={`${styles.backdrop} qm-backdrop`} data-open={isOpen} onClick={onClose} />
      <FocusTrap open={isOpen} disableEnforceFocus>
        <section
          tabIndex={-1}
          className={styles.panel}
          data-open={isOpen}
          aria-label="Filters"
          onKeyDown={onKeyDown}
        >
          <h3>Era</h3>
          {ERAS.map(({ id, label, color }) => (
            <button
              key={id}
              type="button"
              className={styles.choice}
              aria-pressed={filters.era === id}
              style={{ '--tone': color } as CSSProperties}
              onClick={() => choose({ era: id })}
            >
              <i /> {label}
            </button>
          ))}
          <h3>World events</h3>
          <button
            type="button"
            role="switch"
            aria-checked={world.isOn}
            className={`${styles.choice} ${styles.world}`}
            onClick={world.toggle}
          >
            <i /> Show world events
          </button>
          {world.isOn && (
            <>
              <small>Wikidata - 1457 BC to AD 1950 - densest after 1500</small>
              <div className={styles.chips}>
                <CategoryChips picked={world.picked} onPick={world.pick} />
              </div>
            </>
          )}
          <h3 id="tl-person">Person</h3>
          <select
            aria-labelledby="tl-person"
            value={filters.person}
            onChange={({ target }) => onFilters({ person: target.value })}
          >
            {PEOPLE.map((name) => (
              <option key={name} value={name}>
                {name === ALL ? 'All People' : name}
              </option>
            ))}
          </select>
          <h3>Jewish Feast</h3>
          {FEASTS.map((name) => (
            <button
              key={name}
              type="button"
              className={styles.choice}
              aria-pressed={filters.feast === name}
              onClick={() => choose({ feast: name })}
            >
              {name === ALL ? 'All Feasts' : name}
            </button>
          ))}
          <Button size="small" variant="outlined" onClick={onFeasts}>
            <Emoji>📅</Emoji>&nbsp;Feast Calendar
          </Button>
        </section>
      </FocusTrap>
    </>
  );
}
