/** Describes the stages of a load, to show why a feed is empty. */
export type EventsPipelineDiagnostics = { [Field in keyof typeof LABELS]?: FieldValue<Field> | null };

/**
 * Fields named here hold text and all others hold numbers, so a new text field must be added both
 * here and to LABELS.
 */
type TextField = 'cityKey' | 'queryMode' | 'sourceStatus' | 'debugReason' | 'geoPlaceSource' | 'error';
type FieldValue<Field> = Field extends TextField ? string : number;

/**
 * The keys define the fields of the record type, and their order is the order of the printed
 * lines.
 */
const LABELS = {
  cityKey: 'city:',
  queryMode: 'query mode:',
  sourceStatus: 'source status:',
  debugReason: 'reason:',
  geoPlaceSource: 'geo place source:',
  queryLimit: 'query limit:',
  backendRows: 'backend rows:',
  afterPublicFilter: 'public+approved:',
  afterSurfaceFilter: 'surface filter:',
  mappedWithCoordinates: 'mapped w/ coords:',
  afterTravelWindow: 'travel window:',
  rendered: 'rendered:',
  error: 'error:',
};
/**
 * The longest labels have 17 characters, which leaves at least 5 spaces before the value.
 */
const LABEL_WIDTH = 22;

/**
 * Shared by the whole module. Each new record replaces the previous one entirely; fields aren't
 * merged.
 */
let lastRecord: EventsPipelineDiagnostics | null = null;

export function recordEventsPipelineDiagnostics(record: EventsPipelineDiagnostics): void {
  lastRecord = record;
}

export function getLastEventsPipelineDiagnostics(): EventsPipelineDiagnostics | null {
  return lastRecord;
}

export function resetEventsPipelineDiagnostics(): void {
  lastRecord = null;
}

export function formatEventsPipelineDiagnostics(record: EventsPipelineDiagnostics | null): string {
  const values = new Map(Object.entries(record ?? {}));
  // A count of 0 is printed as 0, because it becomes text before the check for a blank value. Null
  // and missing fields get a dash.
  const lines = Object.entries(LABELS).map(
    ([field, label]) => label.padEnd(LABEL_WIDTH) + (String(values.get(field) ?? '') || '—'),
  );
  return ['EVENT FEED DIAGNOSTICS', '', ...(record ? lines : ['no load recorded yet'])].join('\n');
}
