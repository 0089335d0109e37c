import {
  type AppRelease,
  isReleaseNewerThanInstalled,
  pickLatestReleaseForPlatform,
} from './releaseVersions';

const release = (version: string, build_number = '1', platform = 'all'): AppRelease => ({
  id: `${platform}-${version}-${build_number}`,
  platform,
  version,
  build_number,
  published_at: '2026-05-01T00:00:00Z',
});

test.each([
  ['1.10.0', '1', true],
  ['1.9.0-beta', '10', true],
  ['1.9.0', '9', false],
  ['1.8.9', '99', false],
])('version %s (%s) is newer than 1.9.0 (9): %s', (version, build, isNewer) => {
  expect(isReleaseNewerThanInstalled(release(version, build), { version: '1.9.0', buildNumber: '9' })).toBe(
    isNewer,
  );
});

test('the newest release for a platform has the highest version, and then the highest build number', () => {
  const releases = [
    release('1.9.0'),
    release('1.10.0', '2'),
    release('1.10.0', '10'),
    release('2.0.0', '1', 'web'),
  ];
  expect(pickLatestReleaseForPlatform(releases, 'ios')).toBe(releases[2]);
  expect(pickLatestReleaseForPlatform([], 'ios')).toBeNull();
});
