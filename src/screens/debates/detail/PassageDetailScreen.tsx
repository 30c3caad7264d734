/*
 * Turns navigation data into a page for one item of the debates. The data is first normalised,
 * then the id is looked up among the corpus tags and the type picks the view. Curated debates take
 * another path: they have no tag, and their view finds its own entry from the context. Header,
 * view and not-found page all read the navigation, the back action and the tab id from
 * DetailContext.
 */
import type { DebateTag } from '@contract/debates';
import type { ReceivedNavData } from '@contract/navigation';
import type { DetailType, PassageDetailNav } from '@contract/screens/debates';
import type { ComponentType } from 'react';
import { ModuleShell } from '@/kit/ModuleShell';
import type { ScreenProps } from '@/kit/screenProps';
import { DebateGate } from '@/shared/debates/DebateGate';
import { VerifierNote } from '@/shared/debates/marks/VerifierNote';
import { debateTags } from '@/shared/debates/verifier';
import { CorpusTagView } from './CorpusTagView';
import { CounterMoveView } from './CounterMoveView';
import { CrossExamView } from './CrossExamView';
import { CuratedDebateView } from './CuratedDebateView';
import { DetailHeader } from './DetailHeader';
import { DetailNotFound } from './DetailNotFound';
import { DetailContext, type DetailProps } from './detailContext';
import { GenealogyView } from './GenealogyView';
import { LexicalPivotView } from './LexicalPivotView';
import styles from './PassageDetail.module.css';

/**
 * The Record type makes a new DetailType fail to compile until it has a view here. Curated debates
 * are left out because their view takes no tag.
 */
const VIEWS: Record<Exclude<DetailType, 'curated-debate'>, ComponentType<DetailProps>> = {
  'counter-move': CounterMoveView,
  'cross-exam': CrossExamView,
  'proposition-genealogy': GenealogyView,
  'lexical-pivot': LexicalPivotView,
  'corpus-tag': CorpusTagView,
};

/** One item of the debates on a page of its own, with what belongs to it elsewhere. */
export default function PassageDetailScreen(screen: ScreenProps<'PASSAGE DETAIL'>) {
  // The body is a component of its own so that debateTags() is called inside DebateGate, and not
  // while this outer component renders.
  return (
    <ModuleShell contentSx={{ p: 0 }}>
      <DebateGate>
        <PassageDetail {...screen} />
      </DebateGate>
    </ModuleShell>
  );
}

function PassageDetail({ navigationData, onBack, panelTabId }: ScreenProps<'PASSAGE DETAIL'>) {
  const nav = readNav(navigationData);
  const { detailType, detailId } = nav;
  const isCurated = detailType === 'curated-debate';
  // A curated id has another form, such as 'Acts 2:38::0', and is not looked up among the tags.
  // Such a page is drawn even if its entry does not exist; the view then says so itself.
  const tag = isCurated ? undefined : findTag(detailId);
  // For a type outside the map this is undefined at run time, whatever the compiler says, which is
  // why View is tested before it is rendered.
  const View = isCurated ? undefined : VIEWS[detailType];

  return (
    <DetailContext value={{ nav, onBack, panelTabId }}>
      <div className={styles.screen}>
        {isCurated || tag ? (
          <>
            <DetailHeader tag={tag} />
            <div className={styles.page}>
              <VerifierNote tag={tag} />
              {isCurated && <CuratedDebateView />}
              {tag && View && <View tag={tag} />}
            </div>
          </>
        ) : (
          <DetailNotFound message={`Detail not found: ${detailType} / ${detailId}`} />
        )}
      </div>
    </DetailContext>
  );
}

function findTag(id: string): DebateTag | undefined {
  const { tags } = debateTags();
  // The id comes from navigation data, so inherited names such as 'constructor' must not pass for
  // tags.
  return Object.hasOwn(tags, id) ? tags[id] : undefined;
}

/** A type that is none of ours shows the header alone. */
function readNav(data?: ReceivedNavData<'PASSAGE DETAIL'> | null): PassageDetailNav {
  // Missing data is treated as an empty object, which leads to the not-found page rather than an
  // exception.
  const { detailType, detailId, detailVerseRef } = data ?? {};
  // The cast checks nothing: any value becomes a string and may be an unknown type. A numeric id
  // 12 becomes '12', and a verse reference that is not a string is dropped.
  return {
    detailType: String(detailType ?? '') as DetailType,
    detailId: String(detailId ?? ''),
    detailVerseRef: typeof detailVerseRef === 'string' ? detailVerseRef : undefined,
  };
}
