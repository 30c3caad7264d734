import { marks } from '@contract/marks';
import type { ReactNode } from 'react';
import { ToolRow } from './ToolRow';
import type { ScreenTour } from './tours/runningTour';
import { TourLink } from './tours/TourLink';

interface Props {
  title: ReactNode;
  /** What leads back, before the title. */
  back?: ReactNode;
  /** One line of what the screen shows, or is for. */
  note?: ReactNode;
  /** The screen that "Tour" leads through. */
  tour?: ScreenTour;
  /** What can be done on the whole screen. */
  children?: ReactNode;
}

/**
 * The bar with a screen's name. In a narrow pane its tools stand in a second row, and never in a
 * third. It goes out of the way while the screen scrolls.
 */
export function ScreenHead({ title, back, note, tour, children }: Props) {
  return (
    <header className="qm-head" {...{ [marks.moduleHeader]: '' }}>
      <div>
        {back}
        <div>
          <h1>{title}</h1>
          {note && <p {...{ [marks.headerSub]: '' }}>{note}</p>}
        </div>
      </div>
      {(children || tour) && (
        <div>
          {children && <ToolRow>{children}</ToolRow>}
          {tour && <TourLink module={tour} tone="light" />}
        </div>
      )}
    </header>
  );
}
