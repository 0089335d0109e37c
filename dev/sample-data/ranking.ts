import type { SampleStep } from './runner/sampleContext';

/** Derives the signals at once, so that the first feed does not wait for the scheduled jobs. */
export const loadRankingSignals: SampleStep = async ({ sql }) => {
  await sql(
    'select private.refresh_social_signals(), private.refresh_preference_profiles(), private.count_world()',
  );
};
