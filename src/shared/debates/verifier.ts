/*
 * Applies the verdicts stored on a tag: unsupported fields are taken out of a copy, and fields
 * with another verdict stay but are marked. debateTags does so for the whole index and keeps the
 * result. The has and any helpers read just those marks, so they answer false for a tag that did
 * not pass through verifyTag.
 */
import type { DebateTag, DebateTagIndex } from '@contract/debates';
import { debateTagsRaw } from './debateData';

export const WITHHELD_NOTE = 'summary withheld (not supported by the cited paragraph)';
export const UNVERIFIED_LABEL = 'machine-assessed, unverified';

type MaybeTag = DebateTag | null | undefined;
type MaybeTags = readonly MaybeTag[] | null | undefined;

/**
 * Keyed by the tag object, so verdicts changed on a tag after its first check go unnoticed.
 */
const verified = new WeakMap<DebateTag, DebateTag>();

/** The tag without the fields that its paragraph does not support, and with the doubtful ones named. */
export function verifyTag(tag: DebateTag): DebateTag {
  if (!tag.verifierFields) return tag;
  const known = verified.get(tag);
  if (known) return known;

  const copy: DebateTag = { ...tag, _withheld: [], _unverified: [] };
  for (const [field, verdict] of Object.entries(tag.verifierFields)) {
    // Whatever is not "unsupported" lands here, so "doubtful" keeps the field and marks it as
    // unverified.
    const isSupported = verdict !== 'unsupported';
    // The outcome has flags of its own and is in neither list, which is why hasWithheld and
    // hasUnverified look at both.
    if (field === 'outcome') copy[isSupported ? '_outcomeUnverified' : '_outcomeWithheld'] = true;
    else copy[isSupported ? '_unverified' : '_withheld']?.push(field);
    if (!isSupported) remove(copy, field);
  }
  verified.set(tag, copy);
  return copy;
}

function remove(copy: DebateTag, field: string): void {
  if (field !== 'outcomeEvidence.notes') delete copy[field as keyof DebateTag];
  else if (copy.outcomeEvidence) {
    // The copy is shallow and shares this object with the given tag, so it is replaced; deleting
    // the note in place would change the raw tag.
    const { notes: _, ...evidence } = copy.outcomeEvidence;
    copy.outcomeEvidence = evidence;
  }
}

export function applyVerifier(index: DebateTagIndex): DebateTagIndex {
  const tags = Object.entries(index.tags).map(([id, tag]) => [id, verifyTag(tag)]);
  return { ...index, tags: Object.fromEntries(tags) };
}

let tags: { raw: DebateTagIndex; verified: DebateTagIndex } | undefined;

/** The tags as screens show them. They are there once `loadDebateData` has loaded. */
export function debateTags(): DebateTagIndex {
  const raw = debateTagsRaw();
  if (tags?.raw !== raw) tags = { raw, verified: applyVerifier(raw) };
  return tags.verified;
}

export function hasWithheld(tag: MaybeTag): boolean {
  return !!tag?._withheld?.length || !!tag?._outcomeWithheld;
}

export function hasUnverified(tag: MaybeTag): boolean {
  return !!tag?._unverified?.length || !!tag?._outcomeUnverified;
}

export function anyWithheld(tags: MaybeTags): boolean {
  return !!tags?.some(hasWithheld);
}

export function anyUnverified(tags: MaybeTags): boolean {
  return !!tags?.some(hasUnverified);
}
