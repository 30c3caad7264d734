/*
 * Lays out the sections of one query, handing each its own entry of `sections`. The order is fixed
 * here and does not depend on which section is answered first.
 */
import { usePeopleIndex } from '@/shared/library/people/peopleIndex';
import { isPhoneApp } from '@/store/platform';
import type { SectionStates } from '../find/findSections';
import { ScriptureSection, TopicsSection, WordsSection } from './BibleSections';
import { DebatesSection, PeopleSection, TimelineSection } from './HistorySections';
import { ReferenceSection, StartSection, VoicesSection } from './LibrarySections';

/** All sections of a query, in their fixed order. */
export function ResearchResults({ sections }: { sections: SectionStates }) {
  // Without a people index the section is left out altogether, so no empty heading stands in its
  // place.
  const hasPeople = !!usePeopleIndex();
  // The words section is left out in the phone app.
  return (
    <>
      <StartSection state={sections.start} />
      <ScriptureSection state={sections.scripture} />
      {!isPhoneApp() && <WordsSection state={sections.words} />}
      <TopicsSection state={sections.topics} />
      <VoicesSection state={sections.voices} />
      <DebatesSection state={sections.debates} />
      {hasPeople && <PeopleSection state={sections.people} />}
      <TimelineSection state={sections.timeline} />
      <ReferenceSection state={sections.reference} />
    </>
  );
}
