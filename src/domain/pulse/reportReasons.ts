/**
 * Maps the spellings of a report reason to one key each, and an unknown reason to "other".
 */
const INPUTS_BY_REASON = {
  spam: ['spam', 'spam_or_scam', 'spam_or_misleading'],
  unsafe: ['unsafe', 'safety', 'safety_issue'],
  harassment: ['harassment'],
  false_info: ['false_info', 'incorrect_info', 'incorrect_details'],
  privacy: ['privacy'],
  child_safety_concern: ['child_safety_concern', 'child_safety', 'csam', 'child_abuse', 'child_exploitation'],
};

/**
 * The whole text must match, apart from case and outer spaces: " Safety_Issue " gives "unsafe".
 */
export function mapPulseReportReason(reason: string): string {
  const key = reason.trim().toLowerCase();
  return Object.entries(INPUTS_BY_REASON).find(([, inputs]) => inputs.includes(key))?.[0] ?? 'other';
}
