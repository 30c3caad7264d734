/*
 * Shows one verified reply link as a pair: the words answered and the words of the reply, each
 * with its speaker and paragraph. DialecticThreads uses it for links that belong to no tagged
 * passage.
 */
import type { DialecticLink } from '@core/debates/dialecticModel';
import { Quotation } from '@/kit/Quotation';
import guide from '../guide.module.css';
import { LinkButton } from '../guideParts';
import type { GuideProps } from '../guideProps';
import { ContextToggle } from './ContextPreview';
import styles from './dialectic.module.css';

interface Props extends Pick<GuideProps, 'content' | 'onJump'> {
  link: DialecticLink;
}

export function DialecticLinkRow({ link, content, onJump }: Props) {
  // Fields with a belong to the point answered, those with r to the reply. The context toggle is
  // set on the reply's paragraph, while the two buttons jump to either end.
  const { aSpeaker, aTab, aPara, aQuote, rSpeaker, rTab, rPara, rQuote } = link;
  return (
    <div className={styles.item} data-testid="dia-link">
      <p className={guide.caption}>
        {aSpeaker} ¶{aPara + 1} → {rSpeaker} ¶{rPara + 1}
      </p>
      <p className={guide.words}>
        <Quotation words={aQuote} by={link.aWordsBy} />
      </p>
      <p className={guide.words}>
        Reply: <Quotation words={rQuote} by={link.rWordsBy} />
      </p>
      <ContextToggle content={content} tab={rTab} para={rPara} onJump={onJump}>
        <LinkButton onClick={() => onJump?.(aTab, aPara)}>Open ¶{aPara + 1}</LinkButton>
        <LinkButton onClick={() => onJump?.(rTab, rPara)}>Open ¶{rPara + 1}</LinkButton>
      </ContextToggle>
    </div>
  );
}
