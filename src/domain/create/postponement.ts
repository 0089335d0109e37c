/*
 * Moves an event to a new start and shifts its end by the same amount, so that it keeps its
 * length.
 */
import { parseInstant, toIso } from '@/core/time/instants';

type Postponement = { previousStartIso: string; previousEndIso?: string | null; newStartIso: string };

export function postponeEventSchedule({ previousStartIso, previousEndIso, newStartIso }: Postponement): {
  startTime: string;
  endTime?: string;
} {
  const previousStart = parseInstant(previousStartIso);
  const previousEnd = parseInstant(previousEndIso);
  const newStart = parseInstant(newStartIso);
  // Without a readable previous span of positive length there is nothing to carry over, so the
  // result has no end time.
  if (previousStart === null || previousEnd === null || newStart === null || previousEnd <= previousStart) {
    return { startTime: newStartIso };
  }
  // An event from 18:00 to 21:00 that moves to 20:00 the next day ends at 23:00 that day.
  return { startTime: newStartIso, endTime: toIso(newStart + previousEnd - previousStart) };
}
