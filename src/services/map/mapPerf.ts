import { logPerfMetric } from '@/core/telemetry/perfMarks';
import type { UnknownRecord } from '@/core/values/read';
import { markHomeTabContentReady } from '@/services/home/homeTabTiming';

type MapPerfMarker =
  | 'map_screen_focus_at'
  | 'webview_mount_at'
  | 'mapbox_style_load_start'
  | 'mapbox_style_loaded'
  | 'map_ready_at'
  | 'pins_rendered_at';

const latest = new Map<MapPerfMarker, number>();
let isWebViewWarm = false;

/** Whether a map page has finished loading since the app started. */
export const isMapWebViewSessionWarm = () => isWebViewWarm;

export function markMapPerf(marker: MapPerfMarker, meta?: { pins: number }): void {
  const at = Date.now();
  if (marker === 'map_screen_focus_at') latest.clear();
  latest.set(marker, at);
  if (marker === 'map_ready_at') isWebViewWarm = true;
  if (marker === 'pins_rendered_at') markHomeTabContentReady('map', at, !meta || meta.pins > 0);
}

function between(from: MapPerfMarker, to: MapPerfMarker): number | null {
  const duration = (latest.get(to) ?? NaN) - (latest.get(from) ?? NaN);
  return duration >= 0 ? duration : null;
}

export function logMapPerfSummary(extra: UnknownRecord): void {
  logPerfMetric('map_load_summary', {
    ...extra,
    webviewWarm: isMapWebViewSessionWarm(),
    map_provider: 'mapbox-webview',
    focus_to_webview_mount_ms: between('map_screen_focus_at', 'webview_mount_at'),
    webview_mount_to_map_ready_ms: between('webview_mount_at', 'map_ready_at'),
    map_ready_to_pins_rendered_ms: between('map_ready_at', 'pins_rendered_at'),
    focus_to_pins_visible_ms: between('map_screen_focus_at', 'pins_rendered_at'),
  });
}
