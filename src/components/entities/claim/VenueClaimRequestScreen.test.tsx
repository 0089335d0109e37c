import { screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';

import { fillIn } from '@dev/testing/keyboard';

import { VenueClaimRequestScreen } from './VenueClaimRequestScreen';

it('keeps the email address and the phone number that a phone fills in together', () => {
  renderRouter({ index: () => <VenueClaimRequestScreen entityId="e1" /> });
  const contact = { 'Business email': 'ana@venue.example', 'Business phone': '+1 415 555 2671' };
  fillIn(contact);
  for (const [label, text] of Object.entries(contact))
    expect(screen.getByLabelText(label)).toHaveDisplayValue(text);
});
