/**
 * Lists the eras of the timeline from creation to the New Testament writings, each with a label
 * and a colour. Events hold the `id`, which the filter compares exactly and the search turns into
 * the label, so both must change together.
 */
interface TimelineEra {
  id: string;
  label: string;
  color: string;
}

export const TIMELINE_ERAS: TimelineEra[] = [
  { id: 'creation', label: 'Creation & Fall', color: '#4caf50' },
  { id: 'patriarchs', label: 'Patriarchs', color: '#ff9800' },
  { id: 'exodus', label: 'Exodus & Law', color: '#f44336' },
  { id: 'conquest', label: 'Conquest & Judges', color: '#9c27b0' },
  { id: 'kingdom', label: 'United Kingdom', color: '#2196f3' },
  { id: 'divided', label: 'Divided Kingdom', color: '#00bcd4' },
  { id: 'exile', label: 'Exile & Return', color: '#795548' },
  { id: 'intertestamental', label: 'Intertestamental', color: '#607d8b' },
  { id: 'jesus', label: 'Life of Jesus', color: '#FFD700' },
  { id: 'earlyChurch', label: 'Early Church', color: '#e91e63' },
  { id: 'ntWritings', label: 'NT Writings', color: '#2E6B3E' },
];
