/*
 * Lists the five stages of the workflow in order, each with its number, two short texts and an
 * icon. Because the table is `as const`, `Stage` follows from it, and its `number` is one of 1 to
 * 5.
 */
import SummaryIcon from '@mui/icons-material/AutoStories';
import DisagreeIcon from '@mui/icons-material/Forum';
import OutputIcon from '@mui/icons-material/Output';
import LineageIcon from '@mui/icons-material/Timeline';
import WordIcon from '@mui/icons-material/Translate';

export const STAGES = [
  { number: 1, label: 'Summary', line: 'What does this mean?', icon: <SummaryIcon /> },
  { number: 2, label: 'Why Disagree', line: 'Both views, side by side', icon: <DisagreeIcon /> },
  { number: 3, label: 'Word Study', line: 'Greek + lexicons + library', icon: <WordIcon /> },
  { number: 4, label: 'Trace Position', line: 'Who teaches this?', icon: <LineageIcon /> },
  { number: 5, label: 'Output', line: 'Sermon / class / argument', icon: <OutputIcon /> },
] as const;

export type Stage = (typeof STAGES)[number];
