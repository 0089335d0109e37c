/*
 * Gives each analytics event a typed function, so that callers need not spell event names or
 * property keys. Every function makes one trackEvent call, turning its camelCase arguments into
 * snake_case properties. Nothing is stored, checked or returned, so the order of related events,
 * such as started before completed, is up to the callers.
 */
import { trackEvent } from './trackEvent';

// Navigation and actions

export function trackTap(control: string, surface: string): void {
  trackEvent('control_tapped', { control, surface });
}

export function trackTabTapped(tab: string): void {
  trackEvent('tab_tapped', { tab });
}

export function trackEventCardOpened(eventId: string, source: string): void {
  trackEvent('event_card_opened', { event_id: eventId, source });
}

export function trackRsvpIntent(eventId: string, intent: string): void {
  trackEvent('rsvp_intent', { event_id: eventId, intent });
}

/**
 * The union lets the compiler reject other surfaces; at run time the value is passed on unchecked.
 */
export function trackShareTapped(eventId: string, surface: 'pulse' | 'event_detail'): void {
  trackEvent('share_tapped', { event_id: eventId, surface });
}

export function trackSearchResultOpened(kind: string): void {
  trackEvent('search_result_opened', { kind });
}

export function trackCreateStarted(entry: string): void {
  trackEvent('create_started', { entry });
}

/**
 * Also sent with success false, so counting these events alone does not count successful
 * creations.
 */
export function trackCreateCompleted(success: boolean): void {
  trackEvent('create_completed', { success });
}

/**
 * Without an argument the prompt is reported as 'rsvp'. The dismissal has no such default, so its
 * caller must pass the same action type for the two to be paired.
 */
export function trackAuthPromptShown(actionType = 'rsvp'): void {
  trackEvent('auth_prompt_shown', { action_type: actionType });
}

export function trackAuthPromptDismissed(actionType: string): void {
  trackEvent('auth_prompt_dismissed', { action_type: actionType });
}

// Onboarding

export function trackOnboardingStarted(): void {
  trackEvent('onboarding_started');
}

export function trackOnboardingStepViewed(step: string): void {
  trackEvent('onboarding_step_viewed', { step });
}

export function trackOnboardingStepCompleted(step: string): void {
  trackEvent('onboarding_step_completed', { step });
}

export function trackOnboardingStepSkipped(step: string): void {
  trackEvent('onboarding_step_skipped', { step });
}

/**
 * A missing country code still sends the event, with country_code undefined or null as it was
 * given.
 */
export function trackOnboardingCitySelected(source: string, countryCode?: string | null): void {
  trackEvent('onboarding_city_selected', { source, country_code: countryCode });
}

export function trackOnboardingCompletionAttempted(): void {
  trackEvent('onboarding_completion_attempted');
}

export function trackOnboardingValidationFailed(step: string, reason: string): void {
  trackEvent('onboarding_validation_failed', { step, reason });
}

export function trackOnboardingCompleted(): void {
  trackEvent('onboarding_completed');
}

/**
 * The attempt number is the caller's own count; the failed event should use the same count to be
 * comparable.
 */
export function trackOnboardingDraftSyncSucceeded(attempt: number): void {
  trackEvent('onboarding_draft_sync_succeeded', { attempt });
}

export function trackOnboardingDraftSyncFailed(attempt: number, errorCode: string): void {
  trackEvent('onboarding_draft_sync_failed', { attempt, error_code: errorCode });
}

export function trackLocationPrepromptViewed(): void {
  trackEvent('location_preprompt_viewed');
}

/**
 * 'skipped' is kept apart from 'denied', so the two outcomes can be counted separately.
 */
export function trackLocationPermissionResult(result: 'granted' | 'denied' | 'skipped'): void {
  trackEvent('location_permission_result', { result });
}

/**
 * Sends only how many teams there are, not which ones.
 */
export function trackWorldCupModeAdopted(teamCount: number): void {
  trackEvent('world_cup_mode_adopted', { team_count: teamCount });
}

// Other people

export function trackFollow(subjectKey: string, surface: string): void {
  trackEvent('followed', { subject_key: subjectKey, surface });
}

export function trackUnfollow(subjectKey: string, surface: string): void {
  trackEvent('unfollowed', { subject_key: subjectKey, surface });
}

/**
 * A like and a like in return share one event name and differ only in is_like_back.
 */
export function trackProfileLike(userId: string, isLikeBack: boolean): void {
  trackEvent('profile_liked', { target_user_id: userId, is_like_back: isLikeBack });
}

/**
 * Carries the conversation and the kind of message, never its text.
 */
export function trackDmMessageSent(conversationId: string, kind: 'text' | 'pulse_clip_share'): void {
  trackEvent('dm_message_sent', { conversation_id: conversationId, kind });
}

export function trackUserBlocked(userId: string, surface: string): void {
  trackEvent('user_blocked', { target_user_id: userId, surface });
}

export function trackUserUnblocked(userId: string, surface: string): void {
  trackEvent('user_unblocked', { target_user_id: userId, surface });
}

export function trackUserReported(userId: string, surface: string): void {
  trackEvent('user_reported', { target_user_id: userId, surface });
}
