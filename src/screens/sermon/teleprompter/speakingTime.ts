import { countWords } from '@core/text/countWords';
import { plural } from '@core/text/plural';

export interface SermonSection {
  title: string;
  content: string;
}

/** Within two minutes short of the target a sermon still meets it. */
const SHORT_BY = 120;

/** "62:05" */
export function formatClock(seconds: number): string {
  return `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, '0')}`;
}

/** "1 second", "2 minutes", "2 min 5 sec" */
export function formatDuration(seconds: number): string {
  const [minutes, rest] = [Math.floor(seconds / 60), Math.floor(seconds % 60)];
  if (minutes === 0) return plural(rest, 'second');
  return rest === 0 ? plural(minutes, 'minute') : `${minutes} min ${rest} sec`;
}

/** Of a point without details the heading is read alone. */
const spokenOf = ({ title, content }: SermonSection) => (content.trim() ? content : title);

export function estimateTime(sections: SermonSection[], wordsPerMinute: number) {
  const timed = sections.map(({ title, content }, i) => {
    const words = countWords(spokenOf({ title, content }));
    return { title: title || `Section ${i + 1}`, words, seconds: (words * 60) / wordsPerMinute };
  });
  const words = timed.reduce((sum, section) => sum + section.words, 0);
  return { sections: timed, words, seconds: (words * 60) / wordsPerMinute };
}

/** How the time compares with the target. */
export function compareWithTarget(seconds: number, targetMinutes: number) {
  const over = seconds - targetMinutes * 60;
  if (over > 0) return { verdict: 'over', text: `+${formatDuration(over)}` } as const;
  if (over < -SHORT_BY)
    // The clock beside it leaves out what is less than a second, and both make up the target.
    return { verdict: 'short', text: `${formatDuration(Math.ceil(-over))} short` } as const;
  return { verdict: 'onTarget', text: 'On Target' } as const;
}
