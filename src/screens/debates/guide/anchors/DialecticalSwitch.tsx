import { createContext, type ReactNode } from 'react';

export const TagsAreShown = createContext(false);

/** Inside it, while it is on, tagged words are coloured and open their card. */
export function DialecticalSwitch({ isOn, children }: { isOn: boolean; children: ReactNode }) {
  return (
    <TagsAreShown value={isOn}>
      <div className={isOn ? 'qm-dlx-on' : undefined} style={{ display: 'contents' }}>
        {children}
      </div>
    </TagsAreShown>
  );
}
