/*
 * Gathers the data for the dialectic views and shows one of six at a time. Three guide files are
 * loaded for the debate, and once all have settled they are combined with the debate, its content
 * and the tag index into a single model. The coverage line and most views read that model; the
 * view across debates takes only the original props. The chosen view and the filter live here,
 * while the views keep their smaller state themselves.
 */
import { dialecticModel } from '@core/debates/dialecticModel';
import { useMemo, useState } from 'react';
import { debateTagsRaw } from '@/shared/debates/debateData';
import styles from '../guide.module.css';
import { useGuideFile } from '../guideFiles';
import { TabButtons } from '../guideParts';
import type { GuideProps } from '../guideProps';
import { DialecticAcrossDebates } from './DialecticAcrossDebates';
import { DialecticByVerse } from './DialecticByVerse';
import { DialecticFilters, type Filter, NO_FILTER } from './DialecticFilters';
import { DialecticMapView } from './DialecticMapView';
import { DialecticPractice } from './DialecticPractice';
import { DialecticThreads } from './DialecticThreads';
import { DialecticUnanswered } from './DialecticUnanswered';
import { NO_LINK } from './labels';

/**
 * The literal keys also form the type of the view state. A new entry needs a matching branch in
 * the markup below, or its tab would open on nothing.
 */
const VIEWS = [
  { key: 'threads', label: 'Threads' },
  { key: 'unanswered', label: 'Unanswered' },
  { key: 'map', label: 'Map' },
  { key: 'verse', label: 'By verse' },
  { key: 'across', label: 'Across debates' },
  { key: 'practice', label: 'Practice' },
] as const;

/** Where the tagged claims and objections stand, what they bear on, and which are answered. */
export function DialecticTab(props: GuideProps) {
  // The default is evaluated only when no index is given, but then on each render. As index is a
  // dependency of the model, the call should return the same value each time, or the model would
  // be built again.
  const { debate, content, index = debateTagsRaw() } = props;
  const scripture = useGuideFile('scripture-usage', debate.id);
  const audit = useGuideFile('outline-audit', debate.id);
  const rebuttals = useGuideFile('rebuttals', debate.id);
  const model = useMemo(() => {
    // Only undefined means that a file is still awaited. A null is let through to dialecticModel,
    // so the view does not wait for it.
    if (scripture === undefined || audit === undefined || rebuttals === undefined) return null;
    return dialecticModel(debate, content, index, audit, scripture, rebuttals);
  }, [debate, content, index, scripture, audit, rebuttals]);
  const [view, setView] = useState<(typeof VIEWS)[number]['key']>('threads');
  // Shared by Threads and Unanswered. Held above the views, it survives a switch to the map and
  // back, whereas state inside a view is lost when that view is unmounted.
  const [filter, setFilter] = useState<Filter>(NO_FILTER);

  // Has to stay below the hooks, since returning before one of them would change their number
  // between renders.
  if (!model) return <p data-testid="dialectic-loading">Preparing the dialectic view…</p>;
  const { threads, items, links, unanswered } = model.coverage;
  // Each view picks what it needs from this; the map and practice views do not read the filter.
  const shared = { ...props, model, filter };
  return (
    <div data-testid="debate-dialectic">
      <p data-testid="dialectic-coverage">
        <b>{threads}</b> {threads === 1 ? 'thread' : 'threads'}, <b>{items}</b> tagged passages,{' '}
        <b>{links}</b> verified reply {links === 1 ? 'link' : 'links'}; <b>{unanswered}</b> passages
        show “{NO_LINK}”.
      </p>
      <p className={styles.caption} data-testid="dialectic-note">
        Tagged passages are machine-extracted and only partly reviewed; a summary is shown only
        where a second check supported it, otherwise the printed words are shown as an excerpt. This
        view describes where passages sit and what is linked in our data. It does not say who was
        right and it makes no claim about what the debate leaves unanswered.
      </p>
      <TabButtons
        label="Dialectic views"
        tabs={VIEWS}
        chosen={view}
        onChoose={setView}
        testId={(key) => `dia-tab-${key}`}
      />
      {(view === 'threads' || view === 'unanswered') && (
        <DialecticFilters model={model} filter={filter} setFilter={setFilter} />
      )}
      {view === 'threads' && <DialecticThreads {...shared} />}
      {view === 'unanswered' && <DialecticUnanswered {...shared} />}
      {view === 'map' && <DialecticMapView {...shared} />}
      {view === 'verse' && <DialecticByVerse {...shared} scriptureShard={scripture} />}
      {view === 'across' && <DialecticAcrossDebates {...props} />}
      {view === 'practice' && <DialecticPractice {...shared} />}
    </div>
  );
}
