import { marks } from '@contract/marks';

/** Links of the page's own kind, which open the pop-up. */
export function References({ refs }: { refs: readonly string[] }) {
  return refs.map((ref, position) => (
    <span key={ref}>
      {position > 0 && ' · '}
      {/* biome-ignore lint/a11y/useSemanticElements: it leads to no address. */}
      <span className="scripture-link" role="link" tabIndex={0} {...{ [marks.scriptureRef]: ref }}>
        {ref}
      </span>
    </span>
  ));
}
