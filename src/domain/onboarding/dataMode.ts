type SessionKind = 'real' | 'dev' | 'productionGuest';
type DataSource = 'backend' | 'public' | 'mock' | 'snapshot' | 'mixed';
type ActiveModes = Record<'travel' | 'worldCup' | 'fanEnergy' | 'upForRandom' | 'privacy', boolean>;

type DataModeInput = {
  sessionKind: SessionKind;
  dataSource: DataSource;
  hasUserSpecificContent?: boolean;
  /** Where the active modes were chosen, such as "onboarding". */
  modeSource?: string;
  activeModes?: ActiveModes;
};

export type DataModeState = ReturnType<typeof buildDataModeState>;

export const SIGNED_OUT_ONBOARDING_DATA_SOURCE = 'public';

export function getDefaultActiveModes(): ActiveModes {
  return { travel: false, worldCup: false, fanEnergy: false, upForRandom: false, privacy: false };
}

/** Whose data a session is shown, with a warning for each combination that should not occur. */
export function buildDataModeState({
  sessionKind,
  dataSource,
  hasUserSpecificContent = false,
  modeSource = 'default',
  activeModes = getDefaultActiveModes(),
}: DataModeInput) {
  const uses = (source: DataSource) => dataSource === source || dataSource === 'mixed';
  const isRealSession = sessionKind === 'real';
  const isProductionGuest = sessionKind === 'productionGuest';
  const suspicions = {
    real_session_with_non_backend_data: isRealSession && (uses('mock') || uses('snapshot')),
    production_guest_receiving_user_specific_content: isProductionGuest && hasUserSpecificContent,
    active_modes_without_onboarding_or_profile_source:
      modeSource === 'default' && Object.values(activeModes).includes(true),
  };

  return {
    sessionKind,
    dataSource,
    activeModes,
    isRealSession,
    isProductionGuest,
    isDevSession: sessionKind === 'dev',
    isUsingMockData: uses('mock'),
    isUsingBackendData: uses('backend'),
    isUsingPublicData: dataSource === 'public',
    isUsingSnapshotData: uses('snapshot'),
    warnings: Object.entries(suspicions).flatMap(([warning, holds]) => (holds ? warning : [])),
  };
}

/** A guest who has finished onboarding sees public data only. */
export function resolveSignedOutOnboardingDataMode(): DataModeState {
  return buildDataModeState({
    sessionKind: 'productionGuest',
    dataSource: SIGNED_OUT_ONBOARDING_DATA_SOURCE,
    modeSource: 'onboarding',
  });
}
