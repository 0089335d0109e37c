import { CREATE_BACKEND_LINK_COPY } from '@i18n/copy/create';
import { t } from '@i18n/i18n';

import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { hasValidCreateEventSchedule } from '@/domain/events/time/createSchedule';
import { isValidWorldCupTeamCode } from '@/domain/worldCup/tournament/teams';

import {
  categoryRequiresMatch,
  categoryRequiresWatchPlace,
  resolveDraftExplicitWorldCupContext,
} from './categoryRules';
import type { CreateDraft } from './createDraft';
import { MIN_PLACE_LENGTH } from './location/eventWhere';
import {
  isWorldCupSceneGatheringCreate,
  isWorldCupVenuePromoCreate,
  isWorldCupWatchPartyCreate,
} from './worldCupCreates';

export type PublishBlock = 'missing_watch_place' | 'missing_match';

function findPublishBlock(draft: CreateDraft): PublishBlock | null {
  const matchId = trimToEmpty(draft.matchId);
  const hasWatchPlace = isUuid(trimToEmpty(draft.watchPlaceId));
  const hasArea = Boolean(trimToNull(draft.venueName) ?? trimToNull(draft.neighborhood));
  const hasCity = Boolean(trimToNull(draft.cityKey));
  if (matchId && !isUuid(matchId)) return 'missing_match';

  const isVenuePromo = isWorldCupVenuePromoCreate(draft);
  if (isVenuePromo || isWorldCupWatchPartyCreate(draft)) {
    if (!hasCity || !(hasWatchPlace || (hasArea && !isVenuePromo))) return 'missing_watch_place';
    return matchId || isValidWorldCupTeamCode(draft.worldCupTeamCode) ? null : 'missing_match';
  }

  const isExplicit = resolveDraftExplicitWorldCupContext(draft);
  if (categoryRequiresMatch(draft.category, 'general', isExplicit) && !matchId) return 'missing_match';
  if (draft.category === 'watch_party' && matchId && !hasWatchPlace && !hasArea) return 'missing_watch_place';
  const isPlaced = isWorldCupSceneGatheringCreate(draft)
    ? hasCity && hasArea
    : hasWatchPlace || !categoryRequiresWatchPlace(draft.category, 'general', isExplicit);
  return isPlaced ? null : 'missing_watch_place';
}

/** Whether the draft has the place and the match or team that its kind of event needs. */
export function isBackendPublishLinkReady(draft: CreateDraft): boolean {
  return findPublishBlock(draft) === null;
}

export function resolveCreatePublishReadiness(draft: CreateDraft) {
  const blockReason = findPublishBlock(draft);
  return {
    canPublish: blockReason === null,
    blockReason,
    inlineHint:
      blockReason &&
      (blockReason === 'missing_match'
        ? t('create.canvas.pickMatch')
        : CREATE_BACKEND_LINK_COPY.sectionHintWatchParty),
  };
}

export type CreateCanvasRequiredStep = 'title' | 'when' | 'where' | 'details' | 'ready';

const MIN_TITLE_LENGTH = 3;
export const MAX_TITLE_LENGTH = 80;

const isBetween = (text: string, min: number, max = Infinity) =>
  text.trim().length >= min && text.trim().length <= max;

export const hasEventTitle = ({ title }: CreateDraft) => isBetween(title, MIN_TITLE_LENGTH, MAX_TITLE_LENGTH);
export const hasEventWhen = ({ date, startTime, endTime }: CreateDraft) =>
  hasValidCreateEventSchedule({ date, startTime, endTime });
export const hasEventWhere = ({ venueName, city }: CreateDraft) =>
  isBetween(venueName, MIN_PLACE_LENGTH) && isBetween(city, MIN_PLACE_LENGTH);

export function resolveCreateCanvasRequiredStep(draft: CreateDraft): CreateCanvasRequiredStep {
  if (!hasEventTitle(draft)) return 'title';
  if (!hasEventWhen(draft)) return 'when';
  if (!hasEventWhere(draft)) return 'where';
  const { canPublish, blockReason } = resolveCreatePublishReadiness(draft);
  if (canPublish) return 'ready';
  return blockReason === 'missing_watch_place' ? 'where' : 'details';
}
