const MACHINE_TAG_PREFIX =
  /^(?:dream_|source_|system_|admin_|parser_|confidence_|manual_review|candidate[:_])/i;
const LONGEST_PLAIN_TAG = 40;

type Tags = readonly string[] | null | undefined;

function isMachineTag(tag: string): boolean {
  return MACHINE_TAG_PREFIX.test(tag) || (tag.includes(':') && !/\s/.test(tag));
}

/** Importers leave a place's description among its tags: the first one that reads as a sentence. */
export function extractWatchPlaceDescriptionCandidate(audienceTags: Tags, featureTags: Tags): string | null {
  return (
    [...(audienceTags ?? []), ...(featureTags ?? [])]
      .map((tag) => tag.trim())
      .find((tag) => !isMachineTag(tag) && (tag.length > LONGEST_PLAIN_TAG || tag.includes('.'))) ?? null
  );
}
