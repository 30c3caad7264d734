/*
 * Switches between the picker and a lesson according to the studio's state. Choosing a card sets
 * the character and the level, which brings up the lesson; closing the lesson clears the character
 * and notes its week. The picker gets that week back and puts the focus on the same card.
 */
import { KJV_TEXT } from '@/data/installed';
import { ContentGate } from '@/kit/ContentGate';
import { useSelected } from '@/utils/observable';
import { StudioPage } from '../studio/StudioPage';
import { backToSelector, type Studio } from '../studio/studioState';
import { CharacterDetail } from './CharacterDetail';
import { CharacterPicker } from './CharacterPicker';
import { DIFFICULTY_LEVELS } from './difficultyLevels';

interface Props {
  studio: Studio;
}

/** The course of 52 weeks: the choice of a character, then one character's lesson. */
export default function CharactersPage({ studio }: Props) {
  const study = useSelected(studio, ({ selectedCharacter }) => selectedCharacter);
  const lastWeek = useSelected(studio, (state) => state.lastWeek);
  // May be unset while a lesson is open; the lesson then uses the elementary level.
  const level = useSelected(studio, ({ selectedDifficulty }) => selectedDifficulty);

  if (!study) {
    return (
      <StudioPage
        title="📖 52 Bible Characters"
        subtitle="Year-long study for all ages — Preschool to Adult"
        onBack={() => backToSelector(studio)}
      >
        <CharacterPicker
          lastWeek={lastWeek}
          onSelectCharacter={(selectedCharacter, selectedDifficulty) =>
            studio.set({ selectedCharacter, selectedDifficulty })
          }
        />
      </StudioPage>
    );
  }

  // The week is taken from the study still held by this render, because the same update clears the
  // selection.
  const close = () => studio.set({ selectedCharacter: null, lastWeek: study.week });
  return (
    <StudioPage
      title={study.name}
      subtitle={`Week ${study.week} • ${study.title}`}
      backLabel="← Back to Characters"
      onBack={close}
    >
      <ContentGate needs={KJV_TEXT}>
        <CharacterDetail
          key={study.week}
          character={study}
          difficulty={level ?? DIFFICULTY_LEVELS.elementary}
          onBack={close}
        />
      </ContentGate>
    </StudioPage>
  );
}
