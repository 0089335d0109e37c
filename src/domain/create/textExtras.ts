/**
 * Gives an optional text the same name everywhere. Use this for new texts. Some older texts have other names in drafts
 * or stored events.
 */
const named = <const Name extends string>(name: Name) => ({
  addOn: name,
  field: name,
  payloadKey: name,
  guestKey: name,
  rowId: name,
});

/**
 * The optional texts that a host can add to an event, in the editor's order. `row` is the position on the event's page.
 * To add a text, add an entry here and its translations under `create.addOns` and `eventDetail.extras`.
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

/** The texts under the names that drafts and managed events use. */
export type TextExtras = { [Field in TextExtra['field']]?: string };
export type StoredTextExtras = { [Key in TextExtra['payloadKey']]?: string };
export type GuestTextExtras = { [Key in TextExtra['guestKey']]?: string };
