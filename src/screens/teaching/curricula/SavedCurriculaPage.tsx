/*
 * Draws a page of cards for the curricula its caller passes in, with a card inviting a first class
 * when there are none. It holds no state of its own. Opening a card hands the item to
 * loadCurriculum, while deleting works by id on the store, so a card goes once the caller passes a
 * list without it. Moving to another page is a change of the studio's mode.
 */
import { Button } from '@mui/material';
import { DeleteButton } from '@/kit/DeleteButton';
import { LongList } from '@/kit/LongList';
import { StudioCard, StudioPage } from '../studio/StudioPage';
import { backToSelector, type Studio } from '../studio/studioState';
import { classTypeOf, localDate } from './curriculumLabels';
import { loadCurriculum } from './openCurriculum';
import styles from './SavedCurricula.module.css';
import { type Curriculum, deleteCurriculum } from './savedCurricula';

const CARD_HEIGHT = 130;

export function SavedCurriculaPage({
  studio,
  curricula,
}: {
  studio: Studio;
  curricula: Curriculum[];
}) {
  // The singular is for exactly one: 0 gives "0 saved curricula", 1 gives "1 saved curriculum".
  const count = curricula.length;
  return (
    <StudioPage
      title="📁 Saved Bible Classes"
      subtitle={`${count} saved ${count === 1 ? 'curriculum' : 'curricula'}`}
      onBack={() => backToSelector(studio)}
    >
      {count === 0 && (
        <StudioCard
          title="No saved curricula yet"
          hint='Create a Bible class and click "Save Draft" to save it here.'
        >
          <Button variant="contained" onClick={() => studio.set({ mode: 'selector' })}>
            Create a Bible Class
          </Button>
        </StudioCard>
      )}
      <LongList items={curricula} rowHeight={CARD_HEIGHT} className={styles.cards}>
        {(item) => {
          // One lookup per card, so that border and label share a colour.
          const type = classTypeOf(item);
          // Dates follow the reader's locale and time zone, so a class saved near midnight UTC can
          // show the neighbouring day.
          const [created, updated] = [localDate(item.createdAt), localDate(item.updatedAt)];
          return (
            <article
              key={item.id}
              className={`qm-row ${styles.card}`}
              style={{ borderColor: type.color }}
            >
              <button type="button" onClick={() => loadCurriculum(studio, item)}>
                <small style={{ background: type.color }}>{type.name}</small>
                <b>{item.title}</b>
                <span>
                  Created: {created} • Updated: {updated}
                </span>
              </button>
              <DeleteButton
                aria-label={`Delete ${item.title}`}
                onClick={() => deleteCurriculum(item.id)}
              />
            </article>
          );
        }}
      </LongList>
    </StudioPage>
  );
}
