/*
 * A button that puts text on the clipboard and says "Copied" for a moment. With a label it is an
 * outlined button whose own words change; without one it is an icon whose tooltip changes.
 */
import CopyIcon from '@mui/icons-material/ContentCopy';
import { Button, IconButton, Tooltip } from '@mui/material';
import { useBriefStatus } from '@/kit/useBriefStatus';
import { copyToClipboard } from '@/utils/clipboard';

interface Props {
  /** Made when it is copied. */
  text(): string;
  /** Without one it is a small icon at a section. */
  label?: string;
  testid: string;
}

const SECTION_LABEL = 'Copy this section';
const COPIED_MS = 1500;

export function CopyButton({ text, label, testid }: Props) {
  const [copied, show] = useBriefStatus(COPIED_MS);
  const copy = async () => {
    // The text is built at the click, so it is that of the last render. Nothing is shown when
    // copying fails.
    if (await copyToClipboard(text())) show('Copied');
  };
  if (label) {
    return (
      <Button variant="outlined" startIcon={<CopyIcon />} data-testid={testid} onClick={copy}>
        {copied || label}
      </Button>
    );
  }
  return (
    <Tooltip title={copied || SECTION_LABEL}>
      <IconButton size="small" aria-label={SECTION_LABEL} data-testid={testid} onClick={copy}>
        <CopyIcon fontSize="small" />
      </IconButton>
    </Tooltip>
  );
}
