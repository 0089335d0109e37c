import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { mapSettings } from '@config/map';

import { SECOND_MS } from '@/core/time/durations';
import {
  isFiniteNumber,
  isKeyOf,
  parseJson,
  readRecord,
  readString,
  type UnknownRecord,
} from '@/core/values/read';
import type { CityCluster } from '@/domain/map/clusters/mapClusters';
import type { MapCameraChange } from '@/domain/map/mapGeometry';
import {
  logLocalMapRenderError,
  logMapboxLoadTimeout,
  logMapboxStyleLoaded,
  logMapGeoJsonStats,
} from '@/domain/map/mapLog';
import { type CityMapPageMessage, GRAPHICS_LOST, readCameraChange } from '@/domain/map/page/cityPageProtocol';
import {
  isHardMapboxRenderFailure,
  type MapReadinessSignal,
  nextMapReadinessHandshake,
  NOT_READY,
  reopenMapReadinessAfterError,
} from '@/domain/map/page/readiness';
import { logMapPerfSummary, markMapPerf } from '@/services/map/mapPerf';
import { openSafeExternalUrl } from '@/services/share/externalLinks';

const LOAD_TIMEOUT_MS = 15 * SECOND_MS;

type PageHandlers = {
  clusters: readonly CityCluster[];
  onSelectPin: (pinId: string) => void;
  onSelectCluster?: (cluster: CityCluster) => void;
  onEmptyMapTap?: () => void;
  onCameraChange?: (camera: MapCameraChange) => void;
  onMapReady: () => void;
  onMapRenderError: (message: string) => void;
  onLoadTimeout: () => void;
  onWebViewProcessGone: () => void;
};

export function useCityMapPage(handlers: PageHandlers) {
  const readiness = useRef(NOT_READY);
  const hasLoggedSummary = useRef(false);
  const [acceptsPayload, setAcceptsPayload] = useState(false);

  const giveUp = useEffectEvent(() => {
    logMapboxLoadTimeout(LOAD_TIMEOUT_MS);
    handlers.onLoadTimeout();
  });
  useEffect(() => {
    if (acceptsPayload) return undefined;
    markMapPerf('webview_mount_at');
    const timer = setTimeout(() => giveUp(), LOAD_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [acceptsPayload]);

  function signal(name: MapReadinessSignal) {
    const { next, announceReady, syncPins } = nextMapReadinessHandshake(readiness.current, name);
    readiness.current = next;
    if (syncPins) setAcceptsPayload(true);
    if (!announceReady) return;
    markMapPerf('map_ready_at');
    handlers.onMapReady();
  }

  function reportError(message: string) {
    logLocalMapRenderError(message);
    if (message === GRAPHICS_LOST) return handlers.onWebViewProcessGone();
    if (!isHardMapboxRenderFailure(message)) return;
    readiness.current = reopenMapReadinessAfterError(readiness.current);
    handlers.onMapRenderError(message);
  }

  function reportGeometry({ type, ...finding }: UnknownRecord) {
    if (mapSettings.mapMarkerGeometryQa) console.warn(`[${String(type)}]`, finding);
  }

  const receivers: Record<CityMapPageMessage['type'], (message: UnknownRecord) => void> = {
    MAPBOX_STYLE_LOAD_START: () => markMapPerf('mapbox_style_load_start'),
    MAPBOX_STYLE_LOADED() {
      markMapPerf('mapbox_style_loaded');
      logMapboxStyleLoaded();
      signal('MAPBOX_STYLE_LOADED');
    },
    MAP_READY() {
      if (!readiness.current.notified) logMapboxStyleLoaded();
      signal('MAP_READY');
    },
    PINS_RENDERED({ pinCount }) {
      const pins = isFiniteNumber(pinCount) ? pinCount : 0;
      markMapPerf('pins_rendered_at', { pins });
      if (!hasLoggedSummary.current) logMapPerfSummary({ pins });
      hasLoggedSummary.current = true;
    },
    MAP_MARKER_LAYOUT_INVALID: reportGeometry,
    MAP_MARKER_COLUMN: reportGeometry,
    MAP_GEOJSON(message) {
      logMapGeoJsonStats(message);
      if (message.layersReady === true) signal('MAP_GEOJSON_LAYERS_READY');
    },
    MAP_ERROR: ({ message }) => reportError(typeof message === 'string' ? message : 'map_error'),
    PIN_TAPPED({ pinId }) {
      if (typeof pinId === 'string' && pinId) handlers.onSelectPin(pinId);
    },
    MAP_EMPTY_TAP: () => handlers.onEmptyMapTap?.(),
    CLUSTER_TAPPED({ clusterId }) {
      const cluster = handlers.clusters.find(({ id }) => id === clusterId);
      if (cluster) handlers.onSelectCluster?.(cluster);
    },
    LINK_TAPPED: ({ url }) => void openSafeExternalUrl(readString(url)),
    CAMERA_CHANGED(message) {
      const camera = readCameraChange(message);
      if (!camera || !handlers.onCameraChange) return;
      if (message.tilesVisible === true) signal('TILES_VISIBLE');
      handlers.onCameraChange(camera);
    },
  };

  function onMessage(text: string) {
    const message = readRecord(parseJson(text));
    if (typeof message.type === 'string' && isKeyOf(receivers, message.type))
      receivers[message.type](message);
  }

  return { acceptsPayload, onMessage, onLoadError: () => reportError('webview_load_error') };
}
