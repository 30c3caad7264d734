/** What Start Writing offers: kinds of blocks, fonts, sizes, colours and views. */

export const WRITING_BLOCK_KINDS = {
  heading: { label: 'Heading', color: '#4B0082', placeholder: 'Heading' },
  paragraph: { label: 'Paragraph', color: '#666', placeholder: 'Write…' },
  claim: { label: 'Claim', color: '#6A1FB0', placeholder: 'State the claim…' },
  evidence: {
    label: 'Evidence',
    color: '#1B7F4B',
    placeholder: 'The passage or source that supports it…',
  },
  quote: { label: 'Quote', color: '#8B5CF6', placeholder: 'Quoted text…' },
  question: { label: 'Question', color: '#B26B00', placeholder: 'A question to answer…' },
  illustration: { label: 'Illustration', color: '#00796B', placeholder: 'Write…' },
} as const;

export type BlockKind = keyof typeof WRITING_BLOCK_KINDS;

/** Documents keep the stack, and a list of fonts shows the label. */
export const WRITING_FONTS = [
  { label: 'Georgia', stack: "Georgia, 'Times New Roman', serif" },
  { label: 'Times', stack: "'Times New Roman', Times, serif" },
  { label: 'Garamond', stack: 'Garamond, Georgia, serif' },
  { label: 'Helvetica', stack: 'Helvetica, Arial, sans-serif' },
  { label: 'System', stack: "-apple-system, BlinkMacSystemFont, 'Segoe UI', sans-serif" },
  { label: 'Courier', stack: "'Courier New', Courier, monospace" },
] as const;

/** Of selected words, in pixels. */
export const WRITING_TEXT_SIZES = [12, 14, 16, 18, 20, 24, 28, 32, 40];
/** Of a whole block, in pixels. */
export const BLOCK_STYLE_SIZES = [14, 18, 22, 28, 36, 48];

export const WRITING_TEXT_COLOURS = [
  '#000000',
  '#4B0082',
  '#6A1FB0',
  '#1B7F4B',
  '#B26B00',
  '#C62828',
  '#1565C0',
  '#555555',
];
/** The last one removes a highlight. */
export const WRITING_HIGHLIGHT_COLOURS = [
  '#FFF59D',
  '#C8E6C9',
  '#BBDEFB',
  '#F8BBD0',
  '#E1BEE7',
  '#FFE0B2',
  'transparent',
];

interface View {
  label: string;
  /** The kinds of blocks that it shows, where it doesn't show all. */
  kinds?: readonly BlockKind[];
}

export type WritingView = 'manuscript' | 'outline' | 'study' | 'handout' | 'slides' | 'chart';

export const WRITING_VIEWS: Record<WritingView, View> = {
  manuscript: { label: 'Document' },
  outline: { label: 'Outline' },
  study: { label: 'Study guide' },
  handout: { label: 'Handout' },
  slides: { label: 'Slides', kinds: ['heading', 'claim'] },
  chart: {
    label: 'Chart sermon',
    kinds: ['heading', 'claim', 'evidence', 'quote', 'illustration'],
  },
};
