/*
 * Hosts the notes screen: it makes one notebook, shares it through context, and shows the open
 * note or, without one, the list. The editor's path chooses between the two, and the dialog state
 * here is set by the header, both views and the search shortcut. Effects tie the notebook to its
 * tab: the first showing starts it, later ones refresh it, and hiding the tab saves the note.
 */
import { marks } from '@contract/marks';
import Alert from '@mui/material/Alert';
import { useEffect, useRef, useState } from 'react';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabVisible } from '@/kit/tabVisible';
import { useTabPlace } from '@/kit/useTabPlace';
import { useSelected } from '@/utils/observable';
import { type NotesDialog, NotesDialogs } from './dialogs/NotesDialogs';
import { EarlyKeys } from './editor/EarlyKeys';
import { NoteView } from './editor/NoteView';
import { ListView } from './list/ListView';
import { createNotebook, NotebookContext } from './model/notebook';
import { useLinkActions } from './model/useLinkActions';
import { useShortcuts } from './model/useShortcuts';
import { NotesHeader } from './NotesHeader';
import styles from './NotesScreen.module.css';

/** While one writes, the text must not jump. */
const HEAD_STAYS = { [marks.headerFixed]: '' };

export default function NotesScreen(props: ScreenProps<'NOTES'>) {
  const { navigationData, onBack } = props;
  const root = useRef<HTMLDivElement>(null);
  // createNotebook is passed uncalled, so React calls it to make the initial state and keeps that
  // notebook for later renders.
  const [notebook] = useState(createNotebook);
  const [dialog, setDialog] = useState<NotesDialog | null>(null);
  const path = useSelected(notebook.editor.state, (it) => it.path);
  const warning = useSelected(notebook.view, (it) => it.warning);
  const links = useLinkActions(notebook);
  const isVisible = useTabVisible();
  const hasStarted = useRef(false);
  const requested = navigationData?.openNotePath;

  useTabPlace(props, path ? { path } : undefined);
  useEffect(notebook.connect, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a request matters here only at the start.
  useEffect(() => {
    // A screen mounted in a hidden tab does nothing here until it is first shown.
    if (!isVisible) return;
    if (hasStarted.current) notebook.refresh();
    else notebook.start(typeof requested === 'string');
    // A ref, since changing it needs no new render. It is set after the choice above, which must
    // still see false on the first showing.
    hasStarted.current = true;
    // What this returns is the effect's cleanup, which React runs when the tab is hidden or the
    // screen unmounts.
    return notebook.followChanges();
  }, [isVisible, notebook]);

  // Other screens read the note's file: its links and hashtags, say.
  useEffect(() => {
    // Before the first showing nothing has been started, so there is nothing to save.
    if (!isVisible && hasStarted.current) notebook.editor.saveFirst();
  }, [isVisible, notebook]);

  // Runs for each new navigationData, so a request that reaches a screen already open is met too.
  // Navigation without a path leaves the current note alone.
  useEffect(() => {
    const wanted = navigationData?.openNotePath;
    if (typeof wanted === 'string')
      return notebook.openWhenListed(wanted, navigationData?.relativePath);
  }, [navigationData, notebook]);

  useShortcuts(root, { s: notebook.editor.save, k: () => setDialog({ name: 'search' }) });

  return (
    <NotebookContext value={notebook}>
      <div ref={root} className={styles.screen} {...HEAD_STAYS}>
        <NotesHeader onBack={onBack} onOpen={setDialog} />
        {warning && (
          <Alert severity="warning" className={styles.warning} onClose={() => notebook.warn('')}>
            {warning}
          </Alert>
        )}
        <EarlyKeys />
        {path ? (
          <NoteView path={path} links={links} onOpen={setDialog} />
        ) : (
          <ListView onOpen={setDialog} />
        )}
        <NotesDialogs dialog={dialog} links={links} onClose={() => setDialog(null)} />
      </div>
    </NotebookContext>
  );
}
