import type { EvidenceType } from './assertion';
import { ASSERTIONS } from './assertions';
import type { Confidence } from './confidence';
import { type EvaluatedAssertion, evaluate } from './evaluate';
import { PROFILES, type ProfileId } from './profiles';

/** One use of a verse by a claim. */
export interface VerseClaim {
  assertionId: string;
  claim: string;
  /** Of the whole claim, not of the item that cites the verse. */
  rating: Confidence;
  status: EvaluatedAssertion['status'];
  profileId: ProfileId;
  profileName: string;
  domain: string;
  subdomain: string;
  evidenceType: EvidenceType;
  evidenceNote: string;
  isCounter: boolean;
}

/** Finds the verse only where it is cited as written: "Acts 2:38" is not "Acts 2:38-41". */
export function claimsForVerse(
  verseRef: string,
  profileId: ProfileId = 'acts_and_epistles',
): VerseClaim[] {
  const profile = PROFILES.find(({ id }) => id === profileId);
  if (!profile) return [];
  return ASSERTIONS.flatMap((assertion) => {
    const { evidence, counterevidence = [] } = assertion;
    const items = [...evidence, ...counterevidence];
    const citing = items.filter(({ refs }) => refs.includes(verseRef));
    if (!citing.length) return [];
    const { evalConf, status } = evaluate(assertion, profile);
    return citing.map((item) => ({
      assertionId: assertion.id,
      claim: assertion.claim,
      rating: evalConf,
      status,
      profileId: profile.id,
      profileName: profile.name,
      domain: assertion.domain,
      subdomain: assertion.subdomain,
      evidenceType: item.type,
      evidenceNote: item.notes,
      isCounter: counterevidence.includes(item),
    }));
  });
}
