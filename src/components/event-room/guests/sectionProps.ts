import type { GuestHub } from '@/domain/event-room/guestHub';
import type { GuestHubWriter } from '@/hooks/event-room/useGuestHub';

export type GuestHubSectionProps = { eventId: string; hub: GuestHub; writer: GuestHubWriter };
