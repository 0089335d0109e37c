/**
 * Gives the reasons for a dismissal and builds its key, such as `venue:42`.
 */
export type DismissReason =
  | 'not_interested'
  | 'wrong_location'
  | 'wrong_entity'
  | 'already_following_elsewhere';

export type DismissalTarget = { subjectType: string; subjectKey: string };

export function dismissalKey({ subjectType, subjectKey }: DismissalTarget): string {
  return `${subjectType}:${subjectKey}`;
}
