/** What reports of comments, profiles and Pulse content all say. */
export const REPORT_MESSAGES = {
  disabled: 'known.reportingDisabled',
  reasonRequired: 'known.reportReasonRequired',
  tooFast: 'known.pulseYouAreReportingTooQuicklyTry',
  unconfirmed: 'known.reportUnconfirmed',
  accountChanged: 'known.reportOtherAccount',
} as const;
