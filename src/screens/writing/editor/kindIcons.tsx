/*
 * Maps each kind of block to an icon component, for the caller to render.
 */
import EvidenceIcon from '@mui/icons-material/FactCheckOutlined';
import QuoteIcon from '@mui/icons-material/FormatQuote';
import ClaimIcon from '@mui/icons-material/GavelOutlined';
import IllustrationIcon from '@mui/icons-material/ImageOutlined';
import TextIcon from '@mui/icons-material/Notes';
import HeadingIcon from '@mui/icons-material/Title';
import type { BlockKind } from '@/shared/documents/writing/choices';

/**
 * A new kind without an icon here is a type error, while each entry keeps its own component type.
 */
export const KIND_ICONS = {
  heading: HeadingIcon,
  paragraph: TextIcon,
  claim: ClaimIcon,
  evidence: EvidenceIcon,
  quote: QuoteIcon,
  question: TextIcon,
  illustration: IllustrationIcon,
} satisfies Record<BlockKind, unknown>;
