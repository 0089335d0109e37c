import { mapSettings } from '@config/map';

/** Part of the key of all map web views, so a new version reloads them. */
export const MAP_HTML_BUILD_VERSION = '20260826-map-pulse-size-v32';

export type MapPageSettings = {
  token: string;
  libraryUrl: string;
  styleUrl: string;
  language: string;
};

/** The member tapped a link, such as one of the map's credits. */
export type MapLinkMessage = { type: 'LINK_TAPPED'; url: string };

export type MapZoomControls = { zoomIn: () => void; zoomOut: () => void };

/** Escapes characters that could end the surrounding script or one of its lines. */
export function serializeJsonForInlineScript(value: unknown): string {
  return JSON.stringify(value).replace(
    /[<>&\u2028\u2029]/g,
    (character) => `\\u${character.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );
}

export function buildMapPageHtml<Settings extends Pick<MapPageSettings, 'styleUrl' | 'language'>>(
  source: { script: string; css: string },
  settings: Settings,
): string {
  const provider = { token: mapSettings.mapboxPublicToken, libraryUrl: mapSettings.mapboxLibraryUrl };
  return `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<style>${source.css}</style>
</head>
<body>
<div id="map"></div>
<script>const PAGE_SETTINGS = ${serializeJsonForInlineScript({ ...provider, ...settings })};</script>
<script>${source.script}</script>
</body>
</html>`;
}
