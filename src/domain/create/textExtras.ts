/** A new extra goes by one name throughout. The older ones differ where a draft or a stored event does. */
const named = <const Name extends string>(name: Name) => ({
  addOn: name,
  field: name,
  payloadKey: name,
  guestKey: name,
  rowId: name,
});

/**
 * The texts that a host may add to an event, in the editor's order; `row` is the place on the event's page. A line here,
 * with its texts under `create.addOns` and `eventDetail.extras`, is all that a new one takes.
 */
export const TEXT_EXTRAS = [
  {
    ...named('capacity'),
    field: 'eventCapacity',
    payloadKey: 'eventCapacity',
    row: 3,
    kind: 'digits',
    icon: 'people-outline',
    maxLength: 6,
  },
  {
    ...named('cost'),
    field: 'eventCost',
    payloadKey: 'eventCost',
    row: 1,
    kind: 'text',
    icon: 'cash-outline',
    maxLength: 60,
  },
  { ...named('eventLink'), addOn: 'link', rowId: 'link', row: 6, kind: 'link', icon: 'link-outline' },
  { ...named('rsvpDeadline'), rowId: 'rsvp', row: 4, kind: 'deadline', icon: 'hourglass-outline' },
  { ...named('playlist'), field: 'eventPlaylist', row: 5, kind: 'link', icon: 'musical-notes-outline' },
  { ...named('dressCode'), rowId: 'dress', row: 2, kind: 'text', icon: 'shirt-outline', maxLength: 80 },
] as const;

type TextExtra = (typeof TEXT_EXTRAS)[number];
export type CreateCanvasAddonKey = TextExtra['addOn'];

/** As drafts and managed events hold them. */
export type TextExtras = { [Field in TextExtra['field']]?: string };
/** As a stored event holds them. */
export type StoredTextExtras = { [Key in TextExtra['payloadKey']]?: string };
/** As guests read them. */
export type GuestTextExtras = { [Key in TextExtra['guestKey']]?: string };
