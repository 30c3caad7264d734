/*
 * Draws the overview of My Study: a row of view chips, the tools for documents, and the panel of
 * the chosen view. One view value decides which tools and panels appear, while the search text and
 * the sort order live here so that they outlast a change of view. Opening, creating and deleting
 * are handed up to the parent through callbacks. Import and export work on backup files and report
 * by a toast or by the path of the saved file.
 */
import { emit } from '@contract/events';
import { marks } from '@contract/marks';
import type { SavedItem } from '@contract/savedItem';
import NewIcon from '@mui/icons-material/Add';
import ExportIcon from '@mui/icons-material/FileDownload';
import ImportIcon from '@mui/icons-material/FileUpload';
import EverythingIcon from '@mui/icons-material/Inventory2';
import { Button, IconButton, MenuItem, TextField, Tooltip } from '@mui/material';
import { type ChangeEvent, type ReactNode, useMemo, useRef, useState } from 'react';
import { ScreenHead } from '@/kit/ScreenHead';
import { saveFile, showSavedPath } from '@/kit/saveFile';
import type { ScreenProps } from '@/kit/screenProps';
import { wordCountOf } from '@/shared/documents/bodyText';
import { isOfCategory, type MyStudyItem } from '@/store/study/myStudy';
import { ON_ITS_WAY, useAwaitsAccount } from '@/store/sync/awaitsAccount';
import {
  CATEGORY_KEYS,
  type Category,
  DOCUMENT_CATEGORIES,
  MY_STUDY_CATEGORIES,
} from './categories';
import { backupFile, importBackup } from './documents/backup';
import { DocumentList } from './documents/DocumentList';
import { DOCUMENT_SORTS, type DocumentSort } from './documents/documentList';
import { useDocuments } from './documents/useDocuments';
import { EverythingPanel } from './everything/EverythingPanel';
import { SavedElsewhere } from './everything/SavedElsewhere';
import styles from './MyStudyScreen.module.css';
import { NoteIndexPanel } from './noteIndex/NoteIndexPanel';
import { ToneChip } from './ToneChip';
import { WorkspacesPanel } from './workspaces/WorkspacesPanel';

/**
 * The categories share one type with the four special views, so a category key can be compared
 * with the current view directly.
 */
type View = Category | 'all' | 'everything' | 'index' | 'workspaces';

/** The result of an import has more to read than most notices. */
const notify = (message: string) => emit('qm-link-toast', { message, ms: 8000 });

/**
 * onOpenItem takes items of every module, from the Everything panel, while onOpenDocument takes
 * documents of My Study, from the document list.
 */
interface Props extends Pick<ScreenProps, 'currentModule'> {
  onCreate(category: Category): void;
  onOpenItem(item: SavedItem): void;
  onOpenDocument(item: MyStudyItem): void;
  onDelete(item: MyStudyItem): void;
}

/** What My Study shows while no document is open. */
export function MyStudyLists(props: Props) {
  const { currentModule, onCreate, onOpenItem, onOpenDocument, onDelete } = props;
  // May be undefined, which is not the same as empty: isEmpty is then false, the chips count 0,
  // and neither the empty notice nor the document list is drawn.
  const items = useDocuments();
  const isEmpty = items?.length === 0;
  // Stays undefined until a chip is pressed or a search is widened. Until then the view follows
  // the documents: with none it is 'everything', and once the first one exists it becomes 'all'.
  const [chosen, setView] = useState<View>();
  // Whoever has written no document here may have much else.
  const view = chosen ?? (isEmpty ? 'everything' : 'all');
  // Shared by the document list and the Everything panel, so a search that is widened to
  // everything keeps its words.
  const [search, setSearch] = useState('');
  const [sort, setSort] = useState<DocumentSort>('changed');

  // True for 'all', 'index' and each category. The index has its own panel, so the document list
  // excludes it once more below.
  const showsDocuments = view !== 'everything' && view !== 'workspaces';
  // The category that "New Document" creates. A view in which documents are written gives itself,
  // so 'sermon' creates a sermon. For 'all', 'index' or 'qmbot' the search finds nothing and a
  // note is created.
  const ofView = DOCUMENT_CATEGORIES.find((category) => category === view) ?? 'notes';
  // Builds a chip whose pressed state and click both come from the same key. The rest is spread
  // last and can therefore override them. Children given as an array need keys of their own, which
  // is why the icons carry one.
  const chip = (key: View, children: ReactNode, rest = {}) => (
    <ToneChip key={key} isOn={view === key} onClick={() => setView(key)} {...rest}>
      {children}
    </ToneChip>
  );

  async function exportAll(): Promise<void> {
    // Exports the full list, whatever the search or the category shows at the moment.
    const result = await saveFile({ ...backupFile(items), title: 'Export all documents' });
    // Only 'saved' and 'failed' are answered. Any other status ends without a message.
    if (result.status === 'saved') showSavedPath(result.path);
    if (result.status === 'failed') notify('The backup could not be saved.');
  }

  return (
    <div className={styles.screen} {...{ [marks.noAutolink]: '' }}>
      <ScreenHead title="My Study" tour="MY_STUDY" />
      <div className={styles.column}>
        <p className={styles.intro} data-testid="mys-intro">
          Your personal workspace for sermons, bible class materials, and study notes. Everything
          auto-saves and can be printed or exported. Everything shows what you have saved in every
          module.
        </p>
        <nav
          className={`${styles.chips} ${styles.views}`}
          data-testid="mys-categories"
          aria-label="Views"
          {...{ [marks.sidewaysScroll]: '' }}
        >
          {chip('everything', [<EverythingIcon key="icon" />, 'Everything'], {
            'data-testid': 'mys-everything',
          })}
          {chip('all', `All (${items?.length ?? 0})`)}
          {chip('index', 'Note index', { 'data-testid': 'mys-note-index' })}
          {chip('workspaces', 'Workspaces', { 'data-testid': 'mys-workspaces' })}
          <small>Documents written here</small>
          {CATEGORY_KEYS.map((key) => {
            // The look comes from the table of categories, so a new entry there gets its chip and
            // its count here without further work.
            const { label, color, icon } = MY_STUDY_CATEGORIES[key];
            // Counts over all documents and not over the search results, so the numbers stay the
            // same while the user types.
            const count = items?.filter((item) => isOfCategory(item, key)).length ?? 0;
            return chip(key, [<i key="icon">{icon}</i>, `${label} (${count})`], {
              tone: color,
              isSoft: true,
            });
          })}
        </nav>

        {(showsDocuments || (isEmpty && view === 'everything')) && (
          <div className={styles.tools}>
            {showsDocuments && (
              <TextField
                size="small"
                type="search"
                className={styles.search}
                data-testid="mys-search"
                placeholder="Search documents..."
                value={search}
                onChange={({ target }) => setSearch(target.value)}
                slotProps={{ htmlInput: { 'aria-label': 'Search documents' } }}
              />
            )}
            <Button variant="contained" startIcon={<NewIcon />} onClick={() => onCreate(ofView)}>
              New Document
            </Button>
            {showsDocuments && (
              <TextField
                select
                size="small"
                value={sort}
                onChange={({ target }) => setSort(target.value as DocumentSort)}
                slotProps={{ select: { SelectDisplayProps: { 'aria-label': 'Order' } } }}
              >
                {Object.entries(DOCUMENT_SORTS).map(([key, label]) => (
                  <MenuItem key={key} value={key}>
                    {label}
                  </MenuItem>
                ))}
              </TextField>
            )}
            <span>
              {showsDocuments && (
                <Tooltip title="Export all documents">
                  <IconButton onClick={exportAll}>
                    <ExportIcon />
                  </IconButton>
                </Tooltip>
              )}
              <ImportButton onDone={notify} />
            </span>
          </div>
        )}
        {showsDocuments && isEmpty && <EmptyStudy onCreate={onCreate} />}

        {view === 'everything' && (
          <EverythingPanel search={search} onSearch={setSearch} onOpen={onOpenItem} />
        )}
        {view === 'workspaces' && <WorkspacesPanel currentModule={currentModule} />}
        {view === 'index' && (
          <div className={styles.index} data-testid="mys-note-index-panel">
            <NoteIndexPanel />
          </div>
        )}
        {showsDocuments && view !== 'index' && items && items.length > 0 && (
          <DocumentList
            items={items}
            category={view === 'all' ? null : view}
            search={search}
            sort={sort}
            onOpen={onOpenDocument}
            onDelete={onDelete}
            onSearchEverything={() => setView('everything')}
          />
        )}
        {showsDocuments && items && items.length > 0 && <Totals items={items} />}
      </div>
    </div>
  );
}

/**
 * A button that stands in for the hidden file input, which it clicks through the ref. The outcome
 * of an import reaches the parent as a ready message, so this component needs no wording of its
 * own.
 */
function ImportButton({ onDone }: { onDone(message: string): void }) {
  const picker = useRef<HTMLInputElement>(null);

  async function importFile({ target }: ChangeEvent<HTMLInputElement>): Promise<void> {
    // Cancelling the file dialog can leave no file, and then there is nothing to import or report.
    const file = target.files?.[0];
    if (file) onDone(await importBackup(file));
    // A browser fires no change event when the same file is picked again. Emptying the input makes
    // a second import of the same file possible, and it waits until importBackup is done with the
    // first.
    target.value = '';
  }

  return (
    <>
      <Tooltip title="Import documents">
        <IconButton onClick={() => picker.current?.click()}>
          <ImportIcon />
        </IconButton>
      </Tooltip>
      <input
        ref={picker}
        hidden
        type="file"
        accept=".json,application/json"
        data-testid="mys-import"
        onChange={importFile}
      />
    </>
  );
}

/**
 * While the account is still awaited, an empty list does not prove that the user has nothing, so a
 * notice takes the place of the invitation to create a first document. The buttons cover only the
 * categories that documents are written in.
 */
function EmptyStudy({ onCreate }: Pick<Props, 'onCreate'>) {
  if (useAwaitsAccount()) return <p className="qm-notice">{ON_ITS_WAY}</p>;
  return (
    <section className="qm-notice">
      <h3>Your study is empty</h3>
      <p>Start by creating your first document.</p>
      <SavedElsewhere />
      <div className={styles.chips}>
        {DOCUMENT_CATEGORIES.map((key) => (
          <Button
            key={key}
            variant="outlined"
            startIcon={MY_STUDY_CATEGORIES[key].icon}
            onClick={() => onCreate(key)}
          >
            New {MY_STUDY_CATEGORIES[key].one}
          </Button>
        ))}
      </div>
    </section>
  );
}

/**
 * Sums up all documents, not those that match the search. For two sermons of 300 and 500 words and
 * a note of 200 it shows 3 documents, 1,000 words in an English locale, and 2 categories.
 */
function Totals({ items }: { items: readonly MyStudyItem[] }) {
  // Counting words goes through each document, so it is repeated only when the list itself is a
  // new one and not on each key typed into the search.
  const totals = useMemo(
    () => ({
      'Total Documents': items.length,
      'Total Words': items.reduce((sum, item) => sum + wordCountOf(item), 0),
      'Categories Used': new Set(items.map(({ category }) => category)).size,
    }),
    [items],
  );
  return (
    <dl className={styles.totals}>
      {Object.entries(totals).map(([name, total]) => (
        <div key={name}>
          <dt>{name}</dt>
          <dd>{total.toLocaleString()}</dd>
        </div>
      ))}
    </dl>
  );
}
