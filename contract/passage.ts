/** The chapter or passages that a study window shows, as the presentation window receives it. */
export interface PresentationPassage {
  reference: string;
  translation: string;
  verses: { num: number; text: string }[];
  /** The one to bring into sight. */
  verse?: number;
}
