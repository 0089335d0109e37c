let latestActivation = 0;

/** Only the sign-in that began last may install a session. */
export function beginAuthCredentialActivation(): { isCurrent: () => boolean } {
  const activation = ++latestActivation;
  return { isCurrent: () => activation === latestActivation };
}

/** No link that is being exchanged right now may sign anyone in. */
export function invalidatePendingAuthCredentialActivations(): void {
  latestActivation += 1;
}
