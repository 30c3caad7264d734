/*
 * Offers a scan from the camera or the photo library and then opens the result for review. Picking
 * a source closes the menu, shows a cover, saves what is open and only then calls the plugin. A
 * result that was not cancelled is held in state, and the review is on screen for as long as it is
 * there. Cancelling the review or saving the note clears it.
 */
import DocumentScanner from '@mui/icons-material/DocumentScanner';
import PhotoCamera from '@mui/icons-material/PhotoCamera';
import PhotoLibrary from '@mui/icons-material/PhotoLibrary';
import { Button, ListItemIcon, Menu, MenuItem, Modal } from '@mui/material';
import { useState } from 'react';
import { type PageScanPlugin, pluginMessage, type ScanResult, type ScanSource } from '../plugins';
import type { NewNote, SaveNewNote } from '../review/newNote';
import { PageScanReview, Reading } from './PageScanReview';
import styles from './PageScanReview.module.css';

interface Props {
  plugin: PageScanPlugin;
  /**
   * Awaited before the scan starts, so it may return a promise or nothing.
   */
  saveFirst(): unknown;
  onWarning(message: string): void;
  onSave: SaveNewNote;
}

export default function ScanButton({ plugin, saveFirst, onWarning, onSave }: Props) {
  const [menuAnchor, setMenuAnchor] = useState<HTMLElement | null>(null);
  const [isScanning, setScanning] = useState(false);
  const [scan, setScan] = useState<ScanResult | null>(null);

  async function scanFrom(source: ScanSource) {
    setMenuAnchor(null);
    setScanning(true);
    try {
      // If this throws, the plugin is not called and the user gets the warning instead.
      await saveFirst();
      const result = await plugin.scan({ source });
      // A cancelled scan is no error: it opens no review and gives no message.
      if (result && !result.cancelled) setScan(result);
    } catch (error) {
      onWarning(pluginMessage(error, 'The page could not be scanned.'));
    }
    // Reached after a failure too, since the catch does not rethrow; otherwise the cover would
    // stay up.
    setScanning(false);
  }

  async function save(note: NewNote) {
    // The result is also passed back, because the review shows its own error when the save fails.
    const isSaved = await onSave(note);
    if (isSaved) setScan(null);
    return isSaved;
  }

  // The review is keyed by file name, so another scan starts with fresh state. Reading the full
  // photo changes only the review's own state, so the key holds and the review is not remounted.
  return (
    <>
      <Button
        size="small"
        startIcon={<DocumentScanner />}
        disabled={isScanning}
        onClick={(event) => setMenuAnchor(event.currentTarget)}
      >
        Scan
      </Button>
      <Menu open={!!menuAnchor} anchorEl={menuAnchor} onClose={() => setMenuAnchor(null)}>
        <MenuItem onClick={() => scanFrom('camera')}>
          <ListItemIcon>
            <PhotoCamera fontSize="small" />
          </ListItemIcon>
          Take photo
        </MenuItem>
        <MenuItem onClick={() => scanFrom('library')}>
          <ListItemIcon>
            <PhotoLibrary fontSize="small" />
          </ListItemIcon>
          Choose from library
        </MenuItem>
      </Menu>
      <Modal open={isScanning}>
        <div className={styles.cover}>
          <Reading />
        </div>
      </Modal>
      {scan && (
        <PageScanReview
          key={scan.fileName}
          plugin={plugin}
          scan={scan}
          onCancel={() => setScan(null)}
          onSave={save}
        />
      )}
    </>
  );
}
