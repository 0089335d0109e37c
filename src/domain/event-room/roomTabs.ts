/*
 * Works out which tabs a room has and which one opens first. The kind of room selects a base list,
 * which the guest hub flag and audio rooms then adjust. A requested tab is accepted only if it is
 * in that finished list, and otherwise a default opens.
 */
import { featureFlags } from '@config/featureFlags';

import { readOneOf } from '@/core/values/read';

/** The tabs that a link can open, if the room has them. */
export const EVENT_ROOM_TABS = ['guest_hub', 'chat', 'people', 'plans', 'media'] as const;
const FESTIVAL_ROOM_TABS = ['schedule', ...EVENT_ROOM_TABS] as const;
/** A hospitality listing has no guest list, check-ins or scenes. */
const LISTING_ROOM_TABS = ['chat', 'plans'] as const;

export type EventRoomTab = (typeof FESTIVAL_ROOM_TABS)[number] | 'live';
export type EventRoomFacts = { isFestivalHub: boolean; isListing?: boolean; audioRoomsEnabled?: boolean };

export function resolveEventRoomTabs(facts: EventRoomFacts): EventRoomTab[] {
  // Returns before the audio check, so a listing never gets the `live` tab.
  if (facts.isListing) return [...LISTING_ROOM_TABS];
  // The flag is read on each call. `flatMap` puts `live` directly after `plans`, and `filter`
  // leaves the constant lists unchanged.
  return (facts.isFestivalHub ? FESTIVAL_ROOM_TABS : EVENT_ROOM_TABS)
    .filter((tab) => tab !== 'guest_hub' || featureFlags.enableGuestHub)
    .flatMap((tab): EventRoomTab[] => (tab === 'plans' && facts.audioRoomsEnabled ? [tab, 'live'] : [tab]));
}

function resolveDefaultEventRoomTab({ isFestivalHub }: EventRoomFacts): EventRoomTab {
  return isFestivalHub ? 'schedule' : 'chat';
}

export function resolveEventRoomEntryTab(
  requested: string | null | undefined,
  facts: EventRoomFacts,
): EventRoomTab {
  return readOneOf(requested, resolveEventRoomTabs(facts)) ?? resolveDefaultEventRoomTab(facts);
}
