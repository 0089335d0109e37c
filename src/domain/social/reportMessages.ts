/** What reports of comments, profiles and Pulse content all say. */
export const REPORT_MESSAGES = {
  disabled: 'Reporting is not enabled in this build yet.',
  reasonRequired: 'Choose a reason for this report.',
  tooFast: 'You are reporting too quickly. Try again in a few minutes.',
  unconfirmed: 'Could not confirm your report. Please check before trying again.',
  accountChanged: 'Could not confirm your report for this account.',
} as const;
