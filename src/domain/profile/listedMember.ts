/** What any list of people shows of one. */
export type ListedMember = {
  userId: string;
  displayName: string;
  username: string | null;
  avatarUrl: string | null;
  isVerified: boolean;
};
