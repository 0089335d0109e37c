export const FOLLOW_SUBJECT_TYPES = [
  'venue',
  'team',
  'user',
  'organizer',
  'artist',
  'event_series',
  'scene',
  'organization',
  'person',
] as const;
export type FollowSubjectType = (typeof FOLLOW_SUBJECT_TYPES)[number];

/** What is followed. Its identity is the type and the key, compared exactly. */
export type FollowSubject = {
  subjectType: FollowSubjectType;
  subjectKey: string;
  displayName: string;
  /** A team that the member picked as theirs, but does not follow. */
  isOnlyPicked?: boolean;
};

export type FollowItem = FollowSubject & {
  id: string;
  avatarUrl: string | null;
  createdAt: string;
  /** Of a followed member, without the at sign. */
  username?: string | null;
  isVerified?: boolean;
};
