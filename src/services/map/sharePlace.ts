import { mapSettings } from '@config/map';

import { presentShareSheet } from '@/platform/sharing/share';

export function shareMapPlace({
  name,
  address,
  lat,
  lng,
}: {
  name: string;
  address?: string | null;
  lat: number;
  lng: number;
}) {
  const lines = [name, address?.trim(), `${mapSettings.placeLinkUrl}/?ll=${lat},${lng}`];
  return presentShareSheet({ title: name, message: lines.filter(Boolean).join('\n') });
}
