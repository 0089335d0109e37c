import { buildDataModeState, getDefaultActiveModes, resolveSignedOutOnboardingDataMode } from './dataMode';

const activeModes = { ...getDefaultActiveModes(), travel: true };

test.each<[Parameters<typeof buildDataModeState>[0], string[]]>([
  [
    { sessionKind: 'real', dataSource: 'mixed', activeModes },
    ['real_session_with_non_backend_data', 'active_modes_without_onboarding_or_profile_source'],
  ],
  [{ sessionKind: 'real', dataSource: 'backend', activeModes, modeSource: 'onboarding' }, []],
  [
    { sessionKind: 'productionGuest', dataSource: 'public', hasUserSpecificContent: true },
    ['production_guest_receiving_user_specific_content'],
  ],
  [{ sessionKind: 'dev', dataSource: 'mock', hasUserSpecificContent: true }, []],
  [resolveSignedOutOnboardingDataMode(), []],
])('session %# warns only of data that it should not have', (input, warnings) => {
  expect(buildDataModeState(input).warnings).toEqual(warnings);
});
