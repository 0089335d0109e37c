import { backendSettings } from '@config/backend';
import { buildSettings } from '@config/build';
import { featureFlags } from '@config/featureFlags';

import { type AppConfig, getAppConfig, resolveNativeBuildNumber } from '@/platform/app/appInfo';
import { getRunningUpdate } from '@/platform/app/runningUpdate';

import { isSupabaseConfigured } from '../backend/client';
import { logFeatureEvent } from '../telemetry/featureLog';
import { firstNonBlank } from '../text/trim';
import { escapeRegExp } from '../text/words';

export type BuildInfo = {
  version: string;
  buildNumber: string;
  commit: string;
  runtimeVersion: string;
  updateId: string;
  easProfile: string;
  env: 'production';
  supabaseProjectRef: string;
  dmsEnabled: boolean;
  backendWritesEnabled: boolean;
};

const SHORT_COMMIT_LENGTH = 7;

function resolveUpdateId({ extra, updates }: AppConfig): string {
  const running = getRunningUpdate();
  return firstNonBlank(running?.id, extra?.easUpdateId) ?? (running || updates ? 'embedded' : 'n/a');
}

function resolveProjectRef({ extra }: AppConfig): string {
  const hostedAddress = new RegExp(
    `^https://([^./]+)\\.${escapeRegExp(backendSettings.hostedDomain)}(/|$)`,
    'i',
  );
  return hostedAddress.exec(firstNonBlank(backendSettings.url, extra?.supabaseUrl) ?? '')?.[1] ?? 'unknown';
}

export function getBuildInfo(): BuildInfo {
  const config = getAppConfig();
  const version = config.version ?? 'unknown';
  return {
    version,
    buildNumber: resolveNativeBuildNumber(),
    commit: firstNonBlank(buildSettings.commit, config.extra?.buildCommit) ?? 'dev',
    // If the configuration has a policy instead of a text, the runtime version is the app's version.
    runtimeVersion: firstNonBlank(config.runtimeVersion) ?? version,
    updateId: resolveUpdateId(config),
    easProfile: buildSettings.profile || 'production',
    env: 'production',
    supabaseProjectRef: resolveProjectRef(config),
    dmsEnabled: featureFlags.enableDms,
    backendWritesEnabled: featureFlags.enableBackendWrites,
  };
}

export function formatBuildInfoLabel(info: BuildInfo = getBuildInfo()): string {
  return [
    `Build: ${info.version} (${info.buildNumber})`,
    `Commit: ${info.commit.slice(0, SHORT_COMMIT_LENGTH)}`,
    `RT: ${info.runtimeVersion}`,
    `Env: ${info.env}`,
  ].join(' · ');
}

export function logBuildInfoOnStartup(): void {
  const { backendWritesEnabled, ...info } = getBuildInfo();
  logFeatureEvent({
    feature: 'build',
    event: 'startup',
    data: {
      ...info,
      supabaseConfigured: isSupabaseConfigured(),
      backendWrites: backendWritesEnabled,
      crashReporting: featureFlags.enableCrashReporting,
    },
  });
}
