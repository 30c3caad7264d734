/*
 * Shows hashtags and people from the user's writing as chips, and under them the places that
 * mention the chosen one. Both panels hand their own readers and wording to MentionPanel, which
 * does the loading, filtering and drawing. The list of names and the entries of the chosen name
 * are read separately, and both again whenever the writing changes. The chosen name is a shared
 * choice of the study, one for each kind.
 */
import { markdownExcerpt } from '@core/text/markdownExcerpt';
import { plural } from '@core/text/plural';
import { useMemo } from 'react';
import { openScreen } from '@/kit/openScreen';
import { useRevision } from '@/kit/useRevision';
import { useSettled } from '@/kit/useSettled';
import { filterEntries } from '@/shared/search/tags/filterEntries';
import { peopleCounts, peopleEntries } from '@/shared/search/tags/peopleIndex';
import { SOURCE_NAMES, type SourcePlace, subscribeWriting } from '@/shared/search/tags/sources';
import { entriesForTag, tagCounts } from '@/shared/search/tags/tagIndex';
import { failedTo } from '@/utils/errorReports';
import { useStudy } from '../studyContext';
import { useLastSettled } from '../useLastSettled';
import chips from '../VerseStudy.module.css';
import { Panel } from './Panel';
import styles from './Panels.module.css';

/**
 * Tags and people are both brought to this shape, so that one panel can draw either.
 */
interface Mention {
  name: string;
  count: number;
}

type Entry = SourcePlace & { snippet: string; ambiguous?: boolean };

/** The hashtags of all that the user has written. */
export function TagsPanel() {
  return (
    <MentionPanel
      list={listTags}
      entriesOf={entriesForTag}
      choice="hashtag"
      sign="#"
      titleOf={(count) => `${plural(count, 'hashtag')} across your notes`}
    />
  );
}

/**
 * Defined outside the component so that it is the same function on each render; MentionPanel reads
 * again when `list` changes.
 */
async function listTags(): Promise<Mention[]> {
  return (await tagCounts()).map(({ tag, count }) => ({ name: tag, count }));
}

/** Whom the user's writing mentions. */
export function PeoplePanel() {
  const { people: vocab } = useStudy();
  // Both functions must keep their identity between renders, as MentionPanel's memos depend on
  // them. Only a new vocabulary replaces them, and that makes the panel read again.
  const readers = useMemo(
    () => ({
      // Without a vocabulary no names can be looked for, so both readers answer with an empty
      // list, and the panel draws nothing.
      list: async () =>
        vocab
          ? (await peopleCounts({ vocab })).map(({ person, count }) => ({ name: person, count }))
          : [],
      entriesOf: async (person: string) =>
        vocab ? filterEntries(await peopleEntries({ vocab }), { person }) : [],
    }),
    [vocab],
  );
  return (
    <MentionPanel
      {...readers}
      choice="person"
      sign=""
      titleOf={(count) => `${count} ${count === 1 ? 'person' : 'people'} mentioned in your work`}
    />
  );
}

interface Props {
  list(): Promise<Mention[]>;
  entriesOf(name: string): Promise<Entry[]>;
  /**
   * Also the key under which the chosen name is kept in the study's choices.
   */
  choice: 'hashtag' | 'person';
  sign: string;
  titleOf(count: number): string;
}

function MentionPanel({ list, entriesOf, choice, sign, titleOf }: Props) {
  const { matches, choices, choose } = useStudy();
  // An empty string means that none is chosen; a click on the pressed chip stores it and so folds
  // the entries away.
  const chosen = choices[choice];
  const revision = useRevision(subscribeWriting);
  // Waits for a stable promise, hence the memo: a new one comes only with another reader or a
  // change in the writing. A failure is reported and leaves an empty list.
  const { value: all = [] } = useLastSettled(
    // biome-ignore lint/correctness/useExhaustiveDependencies: the user has written something.
    useMemo(() => list().catch(failedTo('list who mentions the verse', [])), [list, revision]),
  );
  // With nothing chosen this settles on an empty list without calling the reader.
  const entries = useSettled(
    // biome-ignore lint/correctness/useExhaustiveDependencies: as above.
    useMemo(
      () =>
        chosen ? entriesOf(chosen).catch(failedTo('list the mentions', [])) : Promise.resolve([]),
      [entriesOf, chosen, revision],
    ),
  );
  // The search words narrow the names, not the entries, and the title counts the names that are
  // left.
  const shown = all.filter(({ name }) => matches(name));
  if (shown.length === 0) return null;
  return (
    <Panel title={titleOf(shown.length)}>
      <div className={styles.chips}>
        {shown.map(({ name, count }) => (
          <button
            key={name}
            type="button"
            className={chips.chip}
            aria-pressed={name === chosen}
            onClick={() => choose({ [choice]: name === chosen ? '' : name })}
          >
            {`${sign}${name} (${count})`}
          </button>
        ))}
      </div>
      {chosen && (
        <ul className={styles.list}>
          {entries?.map(({ ref, source, snippet, nav, ambiguous }, position) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a note may say the same thing twice.
            <li key={position}>
              <button
                type="button"
                className={styles.title}
                onClick={() => openScreen(nav.module, nav.data, 'otherPane')}
              >
                {ref} · {SOURCE_NAMES[source]}
                {ambiguous && ' · ambiguous'}
              </button>
              {snippet && <p>{markdownExcerpt(snippet)}</p>}
            </li>
          ))}
        </ul>
      )}
    </Panel>
  );
}
