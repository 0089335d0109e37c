import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

/** Patterns that show that a module keeps data in memory or on the device. */
const HOLDS_STATE = [
  /^(export )?const \w+ = create(Store)?[<(]/m,
  /^const [a-z]\w*(: .+)? = new (Map|Set)(<.*>)?\(\)/m,
  /^let \w+.* = (null|\[\]);/m,
  /keyValueStorage\s*\.setItem|\bcreateRememberedValue[(<]/,
];

/** Modules that sign-out needn't clear, grouped by reason. */
const LEFT_ALONE = {
  "the device's own": [
    'services/auth/methods/otpCooldown',
    'services/auth/rememberedValue',
    'services/home/homeTabTiming',
    'services/map/mapPerf',
    'services/notifications/bannerDismissals',
    'services/onboarding/guestDraft',
    'services/shell/navigation/pushOnce',
    'services/shell/startup/firstObservedOpen',
    'stores/auth/signInProgress',
    'stores/events/useCoverPlaybackStore',
    'stores/settings/useLocaleStore',
    'stores/shell/useAppToastStore',
  ],
  'the same for everybody': [
    'hooks/imagery/imagePrefetch',
    'services/discovery/discoveryFoundation',
    'services/entities/entityIds',
    'services/home/partnerApprovals',
    'services/live/media/liveKitSdk',
    'services/pulse/navigation/youtubeReelPayload',
    'services/travel/travelPrefetch',
  ],
  'kept under an id that only its member has': [
    'services/auth/links/linkExchange',
    'services/home/discoveryPreferences',
    'services/media/creator/prepareUpload',
    'services/notifications/eventJourney',
    'services/shell/contextualTips',
    'services/social/contacts/ownContactHashes',
    'stores/settings/useV4CardPreferencesStore',
    'stores/shell/startup/bootstrapAppSession',
  ],
  'emptied by a module that is purged, or by its screen': [
    'hooks/home/useSyncSearchableEvents',
    'services/auth/biometrics/biometricUnlock',
    'services/auth/recovery/reauthenticationAuthority',
    'services/live/host/liveStreaming',
    'services/live/host/onAirSession',
    'stores/onboarding/onboardingRecord',
    'stores/social/profileShadow',
  ],
};

const SOURCE = join(__dirname, '../..');

function findModules(folder: string): string[] {
  return readdirSync(join(SOURCE, folder), { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx?$/.test(file) && !/\.test\./.test(file))
    .map((file) => join(folder, file).replace(/\.tsx?$/, ''));
}

function read(module: string): string {
  const file = join(SOURCE, module);
  return readFileSync(existsSync(`${file}.ts`) ? `${file}.ts` : `${file}.tsx`, 'utf8');
}

const holdsState = (text: string) => HOLDS_STATE.some((sign) => sign.test(text));

/**
 * The modules that the purges import. If one keeps no data itself, such as `pulsePurge`, the modules that it imports
 * count too.
 */
function findPurged(): Set<string> {
  const purges = [...read('stores/auth/userDataPurges').matchAll(/import\('@\/(.+?)'\)/g)];
  const named = ['services/auth/localAuthState', ...purges.map(([, module = '']) => module)];
  const imported = named.flatMap((module) => {
    const text = read(module);
    if (holdsState(text)) return [];
    return [...text.matchAll(/from '(\.{1,2}\/.+?)'/g)].map(([, path = '']) => join(dirname(module), path));
  });
  return new Set([...named, ...imported]);
}

// For a new store, use `createMemberStore`. Its stores are cleared at sign-out.
test('every module that keeps data is cleared at sign-out, or listed here', () => {
  const purged = findPurged();
  const left = ['hooks', 'services', 'stores'].flatMap(findModules).filter((module) => {
    const text = read(module);
    return holdsState(text) && !purged.has(module) && !text.includes('subscribeToAccountChange(');
  });
  expect(left.sort()).toEqual(Object.values(LEFT_ALONE).flat().sort());
});
