import type { AuthSettings } from './auth/authContext';

export type BackendOptions = Partial<AuthSettings> & {
  /** Where data survives restarts. Without it the backend is fresh, and is deleted when it stops. */
  dataDir?: string;
  /** Any free port by default. */
  port?: number;
  sampleData?: boolean;
  /** Whether jobs run on their schedule. Tests leave it off and run a job by name. */
  scheduledJobs?: boolean;
  /** Settings for server functions, on top of `supabase/functions/.env`. */
  functionEnv?: Record<string, string>;
  /** Runs server functions as a hosted project does. Otherwise Node does, which starts sooner and shows their output. */
  functionsInDeno?: boolean;
  /** In place of `supabase/functions`. */
  functionsDir?: string;
  /** In place of `supabase/migrations`. */
  migrationsDir?: string;
};

/** Plain data, so that it can be handed to another process. */
export type BackendAddress = {
  url: string;
  inboxUrl: string;
  reviewUrl: string;
  publishableKey: string;
  secretKey: string;
  /** Connects as `postgres`, the role that migrations run as, which bypasses row rules. */
  databaseUrl: string;
};

export type RunningBackend = BackendAddress & { stop: () => Promise<void> };
