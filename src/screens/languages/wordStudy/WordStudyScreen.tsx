import type { ReceivedNavData } from '@contract/navigation';
import type { ScreenProps } from '@/kit/screenProps';
import { PinnedWordView, readPinnedWord } from './PinnedWordView';
import { WordStudyHost } from './tab/WordStudyHost';

type Props = ScreenProps<'WORD STUDY'>;

const NO_DATA: ReceivedNavData<'WORD STUDY'> = {};

/** A word in depth, the search for words by their grammar, and the words behind an English one. */
export default function WordStudyScreen({ navigationData, panelTabId, onCloseTab }: Props) {
  const close = () => onCloseTab('WORD STUDY');
  const data = navigationData ?? NO_DATA;
  const pinned = readPinnedWord(data);
  if (pinned) return <PinnedWordView {...pinned} onClose={close} />;
  return <WordStudyHost data={data} tabId={panelTabId} onClose={close} />;
}
