/*
 * Draws the two parts that both map screens share: a bar of category buttons and the cards of one
 * category. Neither part holds the choice. A click passes an id or a map up to the screen, which
 * hands the new category back down. The pictures load lazily, and one that fails is hidden, so
 * that its card stays usable.
 */
import { MAPS_FOLDER, smallMapPath } from '@contract/maps';
import MapIcon from '@mui/icons-material/Map';
import ZoomInIcon from '@mui/icons-material/ZoomIn';
import { Chip } from '@mui/material';
import { useEffect, useRef, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { scrollerOf, scrollToStart } from '@/kit/userScroll';
import { contentUrl, logLostPicture, manifestHash } from '@/store/content';
import type { BibleMap, MapCategory } from './bibleMaps';
import styles from './MapCards.module.css';
import { mapCategoryIcon } from './mapCategoryIcon';

interface BarProps {
  categories: MapCategory[];
  chosen: MapCategory;
  /**
   * Goes on the chosen button only, beside the classes that all the buttons have.
   */
  chosenClass?: string;
  onChoose(id: string): void;
}

export function CategoryBar({ categories, chosen, chosenClass = '', onChoose }: BarProps) {
  return (
    <nav className={styles.bar} aria-label="Kinds of maps">
      {categories.map(({ id, label, icon, maps }) => {
        // The capital letter matters: JSX takes a lower-case name for an HTML tag.
        const Icon = mapCategoryIcon(icon);
        // The ids are compared, not the objects, so an equal copy of the category would still be
        // marked.
        const isChosen = id === chosen.id;
        return (
          <button
            key={id}
            type="button"
            className={`qm-choice ${styles.category} ${isChosen ? chosenClass : ''}`}
            aria-pressed={isChosen}
            onClick={() => onChoose(id)}
          >
            <Icon fontSize="small" /> {label} <small>{maps.length}</small>
          </button>
        );
      })}
    </nav>
  );
}

interface GridProps {
  category: MapCategory;
  /** Between the number of maps and what a click does. */
  separator: string;
  onOpen(map: BibleMap): void;
}

export function MapCards({ category: { label, icon, maps }, separator, onOpen }: GridProps) {
  const Icon = mapCategoryIcon(icon);
  const missing = useContentStatus()({ path: MAPS_FOLDER, name: 'The set of map pictures' });
  // One map reads "1 map", ten read "10 maps".
  const count = `${maps.length} map${maps.length === 1 ? '' : 's'}`;
  const column = useRef<HTMLDivElement>(null);
  // Holds the label of the last run of the effect. It starts as the current label, so the first
  // showing does not scroll.
  const shown = useRef(label);

  // Another kind begins at its top.
  useEffect(() => {
    // This waits for the effect because column is filled only after the elements exist. A change
    // is seen by the label, so two categories need different labels to count as two kinds.
    if (shown.current !== label) scrollToStart(scrollerOf(column.current));
    shown.current = label;
  }, [label]);

  return (
    <div ref={column} className={styles.column}>
      <header className={styles.heading}>
        <span className={styles.tile}>
          <Icon />
        </span>
        <div>
          <h2>{label}</h2>
          <p>
            {count}
            {separator} Click any map to open the full-screen viewer
          </p>
          {missing && <p role="status">{missing}</p>}
        </div>
      </header>
      <ul className={styles.cards}>
        {maps.map((map) => (
          <li key={map.id}>
            <MapCard map={map} onOpen={onOpen} />
          </li>
        ))}
      </ul>
    </div>
  );
}

function MapCard({ map, onOpen }: { map: BibleMap; onOpen(map: BibleMap): void }) {
  // The card shows the small picture, while the viewer loads map.image. The path's manifest hash
  // is the key of Picture, so a new hash mounts a new one, with hasFailed back at false and
  // another try at loading.
  const picture = smallMapPath(map.id);
  return (
    <button type="button" className={styles.card} onClick={() => onOpen(map)}>
      <span className={styles.picture}>
        <Picture key={manifestHash(picture)} path={picture} />
        <MapIcon className={styles.emblem} />
        <span className={styles.tint}>
          <ZoomInIcon />
        </span>
      </span>
      <span className={styles.texts}>
        <strong>{map.title}</strong>
        <b>{map.subtitle}</b>
        <span>{map.description}</span>
        <Chip size="small" variant="outlined" label={map.source} />
      </span>
    </button>
  );
}

/**
 * Its alt text is empty because the title stands as text in the same button.
 */
function Picture({ path }: { path: string }) {
  const [hasFailed, setFailed] = useState(false);
  return (
    <img
      src={contentUrl(path)}
      alt=""
      loading="lazy"
      decoding="async"
      hidden={hasFailed}
      onError={() => {
        logLostPicture(path);
        // Hides the broken image, and the map emblem remains in its place.
        setFailed(true);
      }}
    />
  );
}
