/** The shared texts for reports of comments, profiles and Pulse content. */
export const REPORT_MESSAGES = {
  disabled: 'outcomes.reportingDisabled',
  reasonRequired: 'outcomes.reportReasonRequired',
  tooFast: 'outcomes.pulseYouAreReportingTooQuicklyTry',
  unconfirmed: 'outcomes.reportUnconfirmed',
  accountChanged: 'outcomes.reportOtherAccount',
} as const;
