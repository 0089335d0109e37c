/**
 * Maps the outcomes of reporting to translation keys, kept as literal types.
 */
export const REPORT_MESSAGES = {
  disabled: 'outcomes.reportingDisabled',
  reasonRequired: 'outcomes.reportReasonRequired',
  tooFast: 'outcomes.pulseYouAreReportingTooQuicklyTry',
  unconfirmed: 'outcomes.reportUnconfirmed',
  accountChanged: 'outcomes.reportOtherAccount',
} as const;
