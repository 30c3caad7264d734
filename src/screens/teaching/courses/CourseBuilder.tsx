/*
 * Draws the editor of a course: the lesson plan in the main column, the settings and statistics at
 * the side. The panels hold no state of their own. They select values from the shared studio and
 * write back through studio.set or addLesson, so a change made in one panel reaches the others by
 * way of the studio. The class type supplies the heading and the colour that is passed down to
 * each panel.
 */
import { books, type Testament } from '@core/bible/books';
import { plural } from '@core/text/plural';
import AddIcon from '@mui/icons-material/Add';
import { Button, LinearProgress, ListSubheader, MenuItem, Slider, TextField } from '@mui/material';
import { showMade } from '@/kit/showMade';
import { useSelected } from '@/utils/observable';
import { EmojiText } from '../EmojiText';
import { findClassType, WEEKLY_COURSE } from '../studio/classTypes';
import { StudioCard, StudioPage } from '../studio/StudioPage';
import type { Studio } from '../studio/studioState';
import { addLesson } from './courseActions';
import { AGE_GROUPS, COURSE_TOPICS, hasHandouts } from './courseOptions';
import { LessonCard } from './LessonCard';

/**
 * Each number becomes both position and label, so 13 gives { value: 13, label: "13" }. The first
 * and last match the slider's min and max.
 */
const WEEK_MARKS = [4, 13, 26, 52].map((value) => ({ value, label: String(value) }));

interface Props {
  studio: Studio;
}

/** A course of numbered lessons on one topic or one book of the Bible. */
export default function CourseBuilder({ studio }: Props) {
  const classType = useSelected(studio, (state) => state.classType);
  // The fallback guarantees an icon, name, description and colour even when the stored class type
  // matches nothing.
  const type = findClassType(classType) ?? WEEKLY_COURSE;

  return (
    <StudioPage
      title={
        <>
          {type.icon} {type.name}
        </>
      }
      subtitle={type.description}
      side={
        <>
          <CourseSettings studio={studio} color={type.color} />
          <CourseStats studio={studio} color={type.color} />
        </>
      }
    >
      <LessonPlan studio={studio} color={type.color} />
    </StudioPage>
  );
}

/** Apart from the settings, whose long lists a letter typed in a lesson would draw again. */
function LessonPlan({ studio, color }: Props & { color: string }) {
  const lessons = useSelected(studio, (state) => state.lessons);
  // Read once here and handed to each card along with the colour.
  const ageGroup = useSelected(studio, (state) => state.ageGroup);

  // The doubled && raises the specificity of the rule, so the course colour wins over the button's
  // own variant colour. getContrastText picks a readable text colour for it and needs a colour
  // format that MUI can parse. Cards are keyed by lesson id, while the number shown is the place
  // in the list: the lesson at index 0 is number 1, and numbers shift when the order changes.
  return (
    <StudioCard
      title="Lesson Plan"
      action={
        <Button
          variant="contained"
          startIcon={<AddIcon />}
          sx={({ palette }) => ({
            '&&': { bgcolor: color, color: palette.getContrastText(color) },
          })}
          onClick={({ currentTarget }) => {
            // Must come before showMade, which is there for the lesson that this call adds.
            addLesson(studio);
            // The selector means a button directly inside the last article of the section, which
            // fits a lesson added at the end of the list. The Add button has to stay within that
            // section for closest to find it.
            showMade(currentTarget.closest('section'), 'article:last-of-type > button');
          }}
        >
          Add Lesson
        </Button>
      }
    >
      {lessons.length === 0 && (
        <p>
          <b>No lessons yet</b>
          <br />
          Click "Add Lesson" or "Generate All" to get started
        </p>
      )}
      {lessons.map((lesson, at) => (
        <LessonCard
          key={lesson.id}
          studio={studio}
          lesson={lesson}
          position={at + 1}
          color={color}
          ageGroup={ageGroup}
        />
      ))}
    </StudioCard>
  );
}

/**
 * Edits the course's settings, writing each change straight to the studio with no save step.
 * Values are selected one by one, so that typing in a lesson, which changes none of them, gives
 * this panel nothing new to draw.
 */
function CourseSettings({ studio, color }: { studio: Studio; color: string }) {
  const curriculumName = useSelected(studio, (state) => state.curriculumName);
  const description = useSelected(studio, (state) => state.description);
  const ageGroup = useSelected(studio, (state) => state.ageGroup);
  const topic = useSelected(studio, (state) => state.topic);
  const book = useSelected(studio, (state) => state.book);
  const numWeeks = useSelected(studio, (state) => state.numWeeks);
  // Selects the number rather than the array, since the array may be replaced while its length
  // stays the same.
  const lessonCount = useSelected(studio, (state) => state.lessons.length);
  // True only if the age group has no handouts and at least one lesson holds one. It controls a
  // helper text and nothing else; changing the age group here leaves the lessons as they are.
  const hidesHandouts = useSelected(
    studio,
    ({ ageGroup, lessons }) => !hasHandouts(ageGroup) && lessons.some(({ handout }) => handout),
  );

  // Topic and book exclude each other: each handler sets its own value and empties the other in a
  // single call, so the two are never both filled from here. Choosing the blank entry of either
  // list therefore clears both. The slider stores only the wanted number and adds or removes no
  // lessons. With 13 weeks and 3 lessons, the note says that "Generate All" makes 13 lessons and
  // that until then there are 3; it disappears once the numbers agree.
  return (
    <StudioCard title="Curriculum Settings">
      <TextField
        size="small"
        label="Curriculum Name"
        placeholder={`e.g., Fall ${new Date().getFullYear()} Bible Study`}
        value={curriculumName}
        onChange={({ target }) => studio.set({ curriculumName: target.value })}
      />
      <TextField
        size="small"
        multiline
        rows={2}
        label="Description"
        value={description}
        onChange={({ target }) => studio.set({ description: target.value })}
      />
      <TextField
        select
        size="small"
        label="Target Age Group"
        helperText={hidesHandouts && 'Its student handouts are kept, but not shown for adults.'}
        value={ageGroup}
        onChange={({ target }) => studio.set({ ageGroup: target.value })}
      >
        {AGE_GROUPS.map(({ id, icon, name, ages }) => (
          <MenuItem key={id} value={id}>
            <EmojiText>{`${icon} ${name} (${ages})`}</EmojiText>
          </MenuItem>
        ))}
      </TextField>
      <h3>Study Subject</h3>
      <TextField
        select
        size="small"
        label="Topic"
        value={topic}
        onChange={({ target }) => studio.set({ topic: target.value, book: '' })}
      >
        <MenuItem value="">-- Select Topic --</MenuItem>
        {COURSE_TOPICS.map((name) => (
          <MenuItem key={name} value={name}>
            {name}
          </MenuItem>
        ))}
      </TextField>
      <small>— OR —</small>
      <TextField
        select
        size="small"
        label="Bible Book"
        value={book}
        onChange={({ target }) => studio.set({ book: target.value, topic: '' })}
      >
        <MenuItem value="">-- Select Book --</MenuItem>
        <ListSubheader>Old Testament</ListSubheader>
        {bookItems('OT')}
        <ListSubheader>New Testament</ListSubheader>
        {bookItems('NT')}
      </TextField>
      <span id="number-of-weeks">Number of Weeks: {numWeeks}</span>
      <Slider
        aria-labelledby="number-of-weeks"
        min={4}
        max={52}
        marks={WEEK_MARKS}
        sx={{
          color,
          width: 'calc(100% - 20px)',
          mx: '10px',
          '& .MuiSlider-markLabel': { fontFamily: 'inherit' },
        }}
        value={numWeeks}
        onChange={(_event, weeks) => studio.set({ numWeeks: Number(weeks) })}
      />
      {numWeeks !== lessonCount && (
        <small>{`“Generate All” makes ${plural(numWeeks, 'lesson')}; until then there are ${lessonCount}.`}</small>
      )}
    </StudioCard>
  );
}

/** A list: the select looks for its items among its own children. */
function bookItems(testament: Testament) {
  // Keeps the order of the books list. The name is also the value stored in the studio, so it has
  // to be unique and stay stable for a saved choice to match an item.
  return books
    .filter((book) => book.testament === testament)
    .map(({ name }) => (
      <MenuItem key={name} value={name}>
        {name}
      </MenuItem>
    ));
}

/**
 * Selects two plain numbers instead of the lessons themselves, so edits to a lesson's text leave
 * both values unchanged.
 */
function CourseStats({ studio, color }: { studio: Studio; color: string }) {
  const total = useSelected(studio, ({ lessons }) => lessons.length);
  const completed = useSelected(
    studio,
    ({ lessons }) => lessons.filter((lesson) => lesson.completed).length,
  );
  // The bar takes a percentage: 5 of 13 completed gives 38. Dividing by at least 1 makes an empty
  // course 0 / 1, which is 0, where 0 / 0 would give NaN.
  return (
    <StudioCard title="Curriculum Stats">
      <span>Total Lessons: {total}</span>
      <span>
        Completed: {completed} / {total}
      </span>
      <LinearProgress
        variant="determinate"
        aria-label="Completed lessons"
        sx={{ '& .MuiLinearProgress-bar': { bgcolor: color } }}
        value={Math.round((completed / Math.max(total, 1)) * 100)}
      />
    </StudioCard>
  );
}
