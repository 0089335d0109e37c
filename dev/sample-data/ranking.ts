import type { SampleStep } from './runner/sampleContext';

/** Computes the ranking signals now, so that the first feed doesn't have to wait for the scheduled jobs. */
export const loadRankingSignals: SampleStep = async ({ sql }) => {
  await sql(
    'select private.refresh_social_signals(), private.refresh_preference_profiles(), private.count_world()',
  );
};
