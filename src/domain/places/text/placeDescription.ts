import { trimToEmpty } from '@/core/text/trim';

const MACHINE_TAG_PREFIX =
  /^(?:dream_|source_|system_|admin_|parser_|confidence_|manual_review|candidate[:_])/i;
const LONGEST_PLAIN_TAG = 40;

type Tags = readonly string[] | null | undefined;

function isMachineTag(tag: string): boolean {
  return MACHINE_TAG_PREFIX.test(tag) || (tag.includes(':') && !/\s/.test(tag));
}

/** Importers store a place's description among its tags. This finds the first tag that looks like a sentence. */
export function extractWatchPlaceDescriptionCandidate(audienceTags: Tags, featureTags: Tags): string | null {
  return (
    [...(audienceTags ?? []), ...(featureTags ?? [])]
      .map((tag) => tag.trim())
      .find((tag) => !isMachineTag(tag) && (tag.length > LONGEST_PLAIN_TAG || tag.includes('.'))) ?? null
  );
}

const MAX_DESCRIPTION_LENGTH = 280;
const CAMPAIGN_BOILERPLATE =
  /\b(?:16\s*u\.?s\.?\s*world\s*cup\s*cities|youth\s+tournaments?|open\s+play|fifa\s+fan\s+festival|host\s+market|world\s+cup\s+2026|nynj\s+world\s+cup|fan\s+events?\s+program|official\s+fan\s+zone|the\s+pitch\s+will\s+host|placeholder|lorem\s+ipsum)\b/i;

/** Whether the text is too long, or says nothing about the place because an importer copied it from a campaign page. */
export function isBadWatchPlaceDescription(value: string | null | undefined): boolean {
  const text = trimToEmpty(value);
  return text.length > MAX_DESCRIPTION_LENGTH || CAMPAIGN_BOILERPLATE.test(text);
}
