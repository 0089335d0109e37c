/** The fields of a member that every list of people shows. */
export type ListedMember = {
  userId: string;
  displayName: string;
  username: string | null;
  avatarUrl: string | null;
  isVerified: boolean;
};
