let latestActivation = 0;

/** Only the latest sign-in may store a session. */
export function beginAuthCredentialActivation(): { isCurrent: () => boolean } {
  const activation = ++latestActivation;
  return { isCurrent: () => activation === latestActivation };
}

export function invalidatePendingAuthCredentialActivations(): void {
  latestActivation += 1;
}
