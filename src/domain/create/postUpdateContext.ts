/*
 * Manages what a posted update is attached to: just its city, a place, an event, a live session or
 * a team. Switching the type yields a patch that clears the links of the other types. After the
 * patch is applied to the draft, the same type decides which ids are published and whether the
 * needed link is there. World Cup updates are the exception: their ids are collected whatever the
 * type is.
 */
import { t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import { trimToEmpty } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';

import type { CreateDraft } from './createDraft';

type ContextType = NonNullable<CreateDraft['postUpdateContextType']>;

export type PostUpdatePublishIds = Partial<
  Record<'linkedEventId' | 'linkedPlaceId' | 'liveSessionId' | 'teamId' | 'countryCode' | 'matchId', string>
>;

/**
 * The links that survive a switch to each type. A new context type without an entry here fails
 * type checking.
 */
const CONTEXT_FIELDS = {
  city_only: [],
  place: ['watchPlaceId'],
  event: ['linkedEventId'],
  live: ['liveSessionId'],
  team: ['teamId', 'matchId', 'worldCupTeamCode'],
} satisfies Record<ContextType, (keyof CreateDraft)[]>;

/**
 * Returns a patch, not a whole draft. The undefined values matter: spreading the patch over a
 * draft erases the old links, which leaving the keys out wouldn't do.
 */
export function applyPostUpdateContextType(type: ContextType, draft?: CreateDraft): Partial<CreateDraft> {
  const isPostedAsEntity = Boolean(draft?.linkedEventEntityId);
  // For example, a switch to "team" with teamId and watchPlaceId set keeps teamId and clears
  // watchPlaceId. Without a draft, the kept fields are undefined too.
  const kept = CONTEXT_FIELDS[type].map((field) => [field, draft?.[field]]);
  return {
    watchPlaceId: undefined,
    linkedEventId: undefined,
    liveSessionId: undefined,
    teamId: undefined,
    matchId: undefined,
    worldCupTeamCode: undefined,
    ...Object.fromEntries(kept),
    // The event was chosen for an update in the name of a profile. An update in the member's own name doesn't keep it.
    ...(isPostedAsEntity && { linkedEventId: undefined, backendEventId: undefined }),
    linkedEventEntityId: undefined,
    postUpdateContextType: type,
  };
}

const linkedEventOf = ({ linkedEventId, backendEventId }: CreateDraft) => linkedEventId ?? backendEventId;
/**
 * An empty team code also falls back to countryCode, because || treats it as absent.
 */
const countryOf = ({ worldCupTeamCode, countryCode }: CreateDraft) => worldCupTeamCode || countryCode;

export function resolvePostUpdateContextPublishIds(draft: CreateDraft): PostUpdatePublishIds {
  const { watchPlaceId, liveSessionId, teamId, matchId } = draft;
  switch (draft.postUpdateContextType) {
    case 'place':
      return { linkedPlaceId: watchPlaceId };
    case 'event':
      return { linkedEventId: linkedEventOf(draft) };
    case 'live':
      return { liveSessionId };
    case 'team':
      return { teamId, countryCode: countryOf(draft), matchId };
    default:
      return {};
  }
}

export function resolvePostUpdatePublishIds(
  draft: CreateDraft,
  { worldCup = false }: { worldCup?: boolean } = {},
): PostUpdatePublishIds {
  // The World Cup branch below sends the place, match, team, country and live session together,
  // without looking at postUpdateContextType.
  if (!worldCup) return resolvePostUpdateContextPublishIds(draft);
  const { linkedEventId, watchPlaceId, matchId, teamId, liveSessionId } = draft;
  return {
    linkedEventId,
    linkedPlaceId: watchPlaceId,
    matchId,
    teamId,
    countryCode: countryOf(draft),
    liveSessionId,
  };
}

const isId = (id: string | undefined) => isUuid(trimToEmpty(id));
const isSet = (text: string | undefined) => trimToEmpty(text) !== '';

/**
 * Tells for each type whether its link is usable. The event check reads the same id that is
 * published, including the fallback to backendEventId. A type without a hint can't block the post.
 */
const READINESS: Record<ContextType, { isReady: (draft: CreateDraft) => boolean; hintKey?: TranslationKey }> =
  {
    city_only: { isReady: () => true },
    place: {
      isReady: ({ watchPlaceId }) => isId(watchPlaceId),
      hintKey: 'create.generalPost.selectPlaceHint',
    },
    event: { isReady: (draft) => isId(linkedEventOf(draft)), hintKey: 'create.generalPost.linkEventHint' },
    live: {
      // Any text that isn't blank will do for a live session, whereas places and events need a
      // UUID.
      isReady: ({ liveSessionId }) => isSet(liveSessionId),
      hintKey: 'create.generalPost.startLiveHint',
    },
    team: {
      // One of the three is enough, so a national team can be given by its code without a team id.
      isReady: (draft) => isId(draft.teamId) || isSet(draft.worldCupTeamCode) || isSet(draft.countryCode),
      hintKey: 'create.generalPost.pickTeamHint',
    },
  };

/**
 * A draft without a context type is treated as "city_only", so it is ready.
 */
export function resolvePostUpdateContextReady(draft: CreateDraft): { ready: boolean; hint?: string } {
  const { isReady, hintKey } = READINESS[draft.postUpdateContextType ?? 'city_only'];
  return isReady(draft) || !hintKey ? { ready: true } : { ready: false, hint: t(hintKey) };
}
