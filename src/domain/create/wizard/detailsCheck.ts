import { trimToEmpty } from '@/core/text/trim';
import { findDetailProblem } from '@/domain/create/canvas/addOns';
import type { CreateDraft } from '@/domain/create/createDraft';
import { CREATE_DATE_ISO_REGEX, isValidCreateTimeHHmm } from '@/domain/events/time/createClock';
import { hasValidCreateEventSchedule } from '@/domain/events/time/createSchedule';

const hasLength = (text: string | undefined, min: number, max = Infinity) =>
  trimToEmpty(text).length >= min && trimToEmpty(text).length <= max;

const CHECKS = {
  titleShort: ({ title }) => hasLength(title, 3),
  titleLong: ({ title }) => hasLength(title, 0, 80),
  venue: ({ venueName }) => hasLength(venueName, 2),
  city: ({ city }) => hasLength(city, 2),
  date: ({ date }) => CREATE_DATE_ISO_REGEX.test(date.trim()),
  startTime: ({ startTime }) => isValidCreateTimeHHmm(startTime),
  endTime: ({ endTime }) => isValidCreateTimeHHmm(endTime),
  schedule: ({ date, startTime, endTime }) => hasValidCreateEventSchedule({ date, startTime, endTime }),
  seriesName: ({ seriesName }) => hasLength(seriesName, 0, 80),
} satisfies Record<string, (draft: CreateDraft) => boolean>;

type DetailsProblem = keyof typeof CHECKS;
const ORDER = [
  'titleShort',
  'titleLong',
  'venue',
  'city',
  'date',
  'startTime',
  'endTime',
  'schedule',
  'seriesName',
] as const satisfies DetailsProblem[];

export function findDetailsProblem(draft: CreateDraft) {
  return ORDER.find((check) => !CHECKS[check](draft)) ?? findDetailProblem(draft);
}
