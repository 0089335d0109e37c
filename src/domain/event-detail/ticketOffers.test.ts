import { formatTicketOfferLabel, ticketOfferProductKey } from './ticketOffers';

test.each([
  ['Abono VIP Vozo Vidod Eder 2026', 'abono vip', 'VIP Pass'],
  ['Abono General + Vozo Vidod Eder 2026', 'abono general+', 'General+ Pass'],
  ['Abono General+ 2026', 'abono general+', 'General+ Pass'],
  ['Parking Baja Beach Fest 2026', 'parking', 'Parking'],
  ['Vozo Vidod Eder 2026', '', 'Vozo Vidod Eder 2026'],
])('the ticket "%s" is the product "%s", with the label "%s"', (title, key, label) => {
  expect([ticketOfferProductKey(title), formatTicketOfferLabel(title)]).toEqual([key, label]);
});
