import { trackEvent } from '@/core/analytics/trackEvent';
import { createClientMutationId } from '@/core/backend/mutationId';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { getBuildInfo } from '@/core/build/buildInfo';
import { sanitizeFeedbackInput } from '@/domain/notifications/feedback';
import { getPlatformName } from '@/platform/app/appInfo';

const REFUSALS = ['auth_required', 'feedback_required', 'feedback_too_long', 'feedback_rate_limited'];

/** A retry must pass the id of the first attempt. The feedback is then stored once, with the latest text. */
export const submitUserFeedback = neverThrowing(
  { feature: 'feedback', message: 'feedback_submit_failed', code: 'NETWORK_ERROR' },
  async (
    feedback: string,
    feedbackId: string = createClientMutationId(),
  ): Promise<BackendResult<{ feedbackId: string }>> => {
    const text = sanitizeFeedbackInput(feedback);
    const write = await beginWrite({ feature: 'feedback', action: 'submit' });
    if (!write.ok) return write;

    const { client, fail } = write.data;
    if (!text) return fail.invalid('feedback_required', { recoverable: false });
    const { data, error } = await withTransientRetry(() =>
      client.rpc('submit_user_feedback', {
        p_feedback: text,
        p_app_version: getBuildInfo().version,
        p_platform: getPlatformName(),
        p_feedback_id: feedbackId,
      }),
    );
    if (error) {
      const message = REFUSALS.find((refusal) => error.message.includes(refusal)) ?? 'feedback_submit_failed';
      return fail.fromDatabase(error, { message });
    }
    trackEvent('feedback_submitted');
    return createBackendSuccess({ feedbackId: data });
  },
);
