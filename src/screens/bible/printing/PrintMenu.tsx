/*
 * Offers the rows that print what the reader shows, on paper or as a PDF, and two more for the
 * selected verse alone.
 */
import type { MenuControls } from '../header/Menus';
import { Row } from '../header/menuRows';
import { useReader } from '../reader';
import type { PrintMode } from './printChapter';

export function PrintMenu({ close }: MenuControls) {
  const reader = useReader();
  const { panel } = reader.search;
  // An open search panel takes the place of the chapter, so no verse is offered; unless it is of
  // kind 'words', the first two rows print its passages.
  const verse = panel ? undefined : reader.reference.verse;
  const disabledReason = panel?.kind === 'words' ? 'Open a verse to print its chapter' : undefined;

  async function print(mode: PrintMode, verse?: number): Promise<void> {
    close();
    // Imported on the click, so the menu appears without loading the printing code.
    const { printChapter } = await import('./printChapter');
    await printChapter(reader, mode, verse);
  }

  return (
    <>
      <Row disabledReason={disabledReason} onClick={() => print('print')}>
        Print…
      </Row>
      <Row disabledReason={disabledReason} onClick={() => print('pdf')}>
        Save as PDF…
      </Row>
      {verse && <Row onClick={() => print('print', verse)}>Print verse {verse} only…</Row>}
      {verse && <Row onClick={() => print('pdf', verse)}>Verse {verse} as PDF…</Row>}
    </>
  );
}
