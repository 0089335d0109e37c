import { trimToEmpty } from '@/core/text/trim';

const DISCOVERY_SECTION_PRIORITY = [
  'live',
  'happening_now',
  'heating_up',
  'following',
  'personalized',
  'nearby',
] as const;

type DiscoverySectionKey = (typeof DISCOVERY_SECTION_PRIORITY)[number];
type RepeatReason = 'editorial_force' | 'followed_live';
type Buckets<Item> = Record<DiscoverySectionKey, Item[]>;

type DiscoverySectionAssignment = {
  id: string;
  primary: DiscoverySectionKey | null;
  extra: { section: DiscoverySectionKey; reason: RepeatReason }[];
};

type Identified = { id?: string; eventId?: string };

const idOf = (item?: Identified) => trimToEmpty(item?.id ?? item?.eventId);

export function compareDiscoverySectionPriority(a: DiscoverySectionKey, b: DiscoverySectionKey): number {
  return DISCOVERY_SECTION_PRIORITY.indexOf(a) - DISCOVERY_SECTION_PRIORITY.indexOf(b);
}

function allowedRepeat(
  primary: DiscoverySectionKey,
  section: DiscoverySectionKey,
  reasons: readonly RepeatReason[],
): RepeatReason | null {
  if (reasons.includes('editorial_force')) return 'editorial_force';
  return reasons.includes('followed_live') && primary === 'live' && section === 'following'
    ? 'followed_live'
    : null;
}

function assignDiscoverySection(
  id: string,
  eligible: ReadonlySet<DiscoverySectionKey>,
  repeatReasons: readonly RepeatReason[] = [],
): DiscoverySectionAssignment {
  const [primary = null, ...lower] = [...eligible].sort(compareDiscoverySectionPriority);
  const extra = lower.flatMap((section) => {
    const reason = primary && allowedRepeat(primary, section, repeatReasons);
    return reason ? { section, reason } : [];
  });
  return { id, primary, extra };
}

/** Keeps each item in its strongest section, unless there is a reason to repeat it. */
export function dedupeDiscoverySectionBuckets<Item extends Identified>(
  buckets: Partial<Buckets<Item>>,
  { repeatReasonsById }: { repeatReasonsById?: ReadonlyMap<string, readonly RepeatReason[]> } = {},
): Buckets<Item> {
  const found = new Map<string, { item: Item; eligible: Set<DiscoverySectionKey> }>();
  for (const section of DISCOVERY_SECTION_PRIORITY) {
    for (const item of buckets[section] ?? []) {
      const id = idOf(item);
      if (id) found.set(id, { item, eligible: new Set(found.get(id)?.eligible).add(section) });
    }
  }

  const result: Buckets<Item> = {
    live: [],
    happening_now: [],
    heating_up: [],
    following: [],
    personalized: [],
    nearby: [],
  };
  for (const [id, { item, eligible }] of found) {
    const { primary, extra } = assignDiscoverySection(id, eligible, repeatReasonsById?.get(id));
    if (primary) result[primary].push(item);
    for (const { section } of extra) result[section].push(item);
  }
  return result;
}
