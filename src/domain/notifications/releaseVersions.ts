import type { Tables } from '@/core/backend/database.generated';
import { parseInstant } from '@/core/time/instants';

export type AppRelease = Pick<
  Tables<'app_releases'>,
  'id' | 'platform' | 'version' | 'build_number' | 'published_at'
>;

type Build = { version: string; buildNumber: string };

const VERSION = /^(\d+)\.(\d+)\.(\d+)/;

export function compareSemver(one: string, other: string): number {
  const [parts, others] = [VERSION.exec(one.trim()), VERSION.exec(other.trim())];
  if (!parts || !others) return one.localeCompare(other);
  const differences = [1, 2, 3].map((index) => Number(parts[index]) - Number(others[index]));
  return differences.find((difference) => difference !== 0) ?? 0;
}

export function compareBuildNumbers(one: string, other: string): number {
  const difference = Number.parseInt(one, 10) - Number.parseInt(other, 10);
  return Number.isNaN(difference) ? one.trim().localeCompare(other.trim()) : difference;
}

const compareBuilds = (one: Build, other: Build) =>
  compareSemver(one.version, other.version) || compareBuildNumbers(one.buildNumber, other.buildNumber);

const buildOf = ({ version, build_number }: AppRelease): Build => ({ version, buildNumber: build_number });

export function isReleaseNewerThanInstalled(release: AppRelease, installed: Build): boolean {
  return compareBuilds(buildOf(release), installed) > 0;
}

export function pickLatestReleaseForPlatform(releases: AppRelease[], platform: string): AppRelease | null {
  const publishedAt = (release: AppRelease) => parseInstant(release.published_at) ?? 0;
  const [latest] = releases
    .filter((release) => release.platform === platform || release.platform === 'all')
    .sort(
      (one, other) => compareBuilds(buildOf(other), buildOf(one)) || publishedAt(other) - publishedAt(one),
    );
  return latest ?? null;
}
