/** A claim about the practice of the New Testament church, with what speaks for and against it. */
export interface Assertion {
  id: string;
  claim: string;
  domain: Domain;
  subdomain: string;
  /** What the data states: "very high", or a percentage. */
  confidence: string | number;
  evidence: Evidence[];
  counterevidence?: Evidence[];
  /** Where the practice is attested. */
  geographic: string[];
}

export type Domain =
  | 'soteriology'
  | 'ecclesiology'
  | 'worship'
  | 'communion'
  | 'authority'
  | 'christology'
  | 'eschatology';

export interface Evidence {
  type: EvidenceType;
  /** "Acts 2:38", "Acts 2:38-41" or "Revelation 2-3". Only a silence can do without. */
  refs: string[];
  notes: string;
}

export type EvidenceType =
  /** A direct statement or command. */
  | 'explicit'
  /** A recorded case. */
  | 'example'
  /** What the text implies without saying it. */
  | 'necessary_inference'
  /** A practice that returns in several cases. */
  | 'pattern'
  /** What the New Testament does not mention. */
  | 'silence';
