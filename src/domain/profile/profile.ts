import type { PulsePost } from '@/domain/pulse/pulsePost';
import type { ProfileWorldCupTeams } from '@/domain/sports/preferences/teamPreference';
import type { RecentTravelDestination, TravelModeState } from '@/domain/travel/travelModeState';

import type { ProfileVisibility } from './privacyMode';
import type { ProfileScenePassport } from './taste/scenePassport';

export type ProfileLocation = {
  city: string;
  state?: string;
  country: string;
  locationKey?: string;
  locationLabel?: string;
  coordinates?: [latitude: number, longitude: number];
};

export type FanPassport = {
  displayName: string;
  /** With or without a leading "@". Normalize it with `normalizeUsernameInput` before comparing. */
  username: string;
  avatarUrl?: string;
  coverUrl?: string;
  bio?: string;
  pronouns?: string;
  websiteUrl?: string;
  instagramHandle?: string;
  location: ProfileLocation;
};

export type FanPulseBreakdown = {
  eventsJoined: number;
  eventsCreated: number;
  checkIns: number;
  shares: number;
  communityHelp: number;
};

export type FanPulse = {
  total: number;
  breakdown: FanPulseBreakdown;
  level: { name: string; tier: number; currentXP: number; requiredXP: number };
};

export type BadgeAward = { badgeId: string; awardedAt: string; progressSnapshot: number };

export type SocialGraphAudience = 'everyone' | 'followers' | 'only_me';
export type DirectMessageAudience = 'everyone' | 'followers';

export type ProfilePrivacy = {
  profileVisibility: ProfileVisibility;
  socialGraphAudience: SocialGraphAudience;
  directMessageAudience: DirectMessageAudience;
  fanEnergy: { enabled: boolean; shareAnonymizedVenueEnergy: boolean };
  blockedUsersCount: number;
  isDiscoverable: boolean;
  isContactDiscoverable: boolean;
  showCity: boolean;
  showLinks: boolean;
};

export type ProfileInterestCluster = {
  id: string;
  category: string;
  label: string;
  icon: string;
  color: string;
};
export type ProfileTribe = {
  id: string;
  name: string;
  imageUrl: string;
  memberCount: number;
  category: string;
};
export type ProfileLanguage = { code: string; label: string; isPrimary?: boolean };
export type ProfileCulture = { id: string; label: string };
export type ProfileVibe = { id: string; label: string };
export type UpForRandomSetting = { enabled: boolean; description: string };

export type ProfileEventSummary = {
  id: string;
  title: string;
  imageUrl: string;
  venue: string;
  city: string;
  date: string;
  /** The place's time zone, which can't always be found from `city`. */
  timeZone?: string;
  isAllDay?: boolean;
  dateLabel: string;
  eventRoute: string;
  /** A translation key, or a plain word that has no translation. */
  statusLabel?: string;
  category?: string;
  endsAt?: string | null;
  isFestivalHub?: boolean;
  /** The status in the row, such as "cancelled". */
  status?: string | null;
  /** This field and the next are set only for the member's own events. */
  isLive?: boolean;
  attendeeCount?: number;
};

export type ProfileMediaItem = {
  id: string;
  type: 'photo' | 'video' | 'pulse_clip' | 'flyer';
  isHighlight?: boolean;
  mediaType?: 'image' | 'video';
  caption?: string;
  /** A placeholder address if the media has a limited audience, or has not been published yet. */
  url: string;
  thumbnailUrl: string;
  eventId?: string;
  eventRoute?: string;
  createdAt: string;
};

export type SceneCategoryCount = { category: string; count: number };

/** The part of a profile that is loaded later than the rest. */
export type ProfileEventsBundle = {
  savedEvents: ProfileEventSummary[];
  ownedEvents: ProfileEventSummary[];
  goingEvents: ProfileEventSummary[];
  maybeEvents: ProfileEventSummary[];
  repostedEvents: ProfileEventSummary[];
  historyEvents: ProfileEventSummary[];
  media: ProfileMediaItem[];
  posts: PulsePost[];
  eventHistoryCount: number;
  sceneHistoryByCategory: SceneCategoryCount[];
};

export type Profile = ProfileEventsBundle & {
  id: string;
  isVerified: boolean;
  fanPassport: FanPassport;
  fanPulse: FanPulse;
  badgeAwards: BadgeAward[];
  interestClusters: ProfileInterestCluster[];
  tribes: ProfileTribe[];
  languages: ProfileLanguage[];
  cultures: ProfileCulture[];
  scenePassport: ProfileScenePassport;
  worldCupTeams: ProfileWorldCupTeams;
  vibes: ProfileVibe[];
  travelMode: TravelModeState;
  /** Stored only on the device. */
  recentTravelDestinations?: RecentTravelDestination[];
  upForRandom: UpForRandomSetting;
  privacy: ProfilePrivacy;
  followingCount: number;
  followersCount: number;
  followersCountStale: boolean;
  createdAt: string;
  updatedAt: string;
};
