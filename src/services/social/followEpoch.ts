let epoch = 0;

/** Increases with every local change of the follows. A list that was read under an earlier epoch is out of date. */
export function getFollowMutationEpoch(): number {
  return epoch;
}

export function bumpFollowMutationEpoch(): void {
  epoch += 1;
}
