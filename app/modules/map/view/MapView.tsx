/*
 * Draws a Leaflet map in a `div` and keeps it in step with `spot` in both directions. The first
 * effect opens the map, and the second moves it to the spot. Their order matters, because effects
 * run from top to bottom and the second needs the opened map. Movements are reported through
 * `onMove`, and `reported` keeps them from coming back as orders to move.
 */
import "leaflet/dist/leaflet.css";
import { control, type Map as LeafletMap, map as openMap, tileLayer } from "leaflet";
import { useEffect, useEffectEvent, useRef } from "react";
import { settings } from "@/core/settings";
import { type MapSpot, pinPoint } from "../pinPoint";

interface MapViewProps {
  spot: MapSpot;
  /** Called with each new position in the middle of the map. Without this function, the user can't move the map. */
  onMove?: (spot: MapSpot) => void;
}

/** Shows a street map. */
export default function MapView({ spot, onMove }: MapViewProps) {
  const element = useRef<HTMLDivElement>(null);
  const map = useRef<LeafletMap>(undefined);
  const reported = useRef<MapSpot>(undefined);
  const isMovable = Boolean(onMove);

  // Reads the latest `onMove` when the map moves, so a parent may pass a new function at each
  // render without the map being reopened.
  const report = useEffectEvent((map: LeafletMap) => {
    // Leaflet's longitude goes on past 180 when the user drags around the world. `pinPoint` brings
    // it back, so 190 is reported as -170.
    const { lat, lng } = map.getCenter();
    reported.current = { center: pinPoint(lat, lng), zoom: map.getZoom() };
    onMove?.(reported.current);
  });
  useEffect(() => {
    if (!element.current) return;
    const opened = openMap(element.current, isMovable ? movable : still);
    // The built-in attribution is switched off in the options, so that this one can sit at the top
    // right without Leaflet's prefix.
    control.attribution({ position: "topright", prefix: false }).addTo(opened);
    tileLayer(settings.mapTilesUrl, { maxZoom: 19, attribution: settings.mapCredit }).addTo(opened);
    // `setView` fires `move` as well, so positions set from outside are reported too.
    opened.on("move", () => report(opened));
    map.current = opened;
    // Leaflet refuses to open a second map in an element that still has one, so the old map must
    // be removed first.
    return () => void opened.remove();
  }, [isMovable]);

  useEffect(() => {
    // Compares by identity, so the parent must hand back the reported object itself. Otherwise
    // each step of a drag would set the view again.
    if (spot === reported.current) return;
    const { latitude, longitude } = spot.center;
    map.current?.setView([latitude, longitude], spot.zoom);
  }, [spot]);

  return (
    <div
      ref={element}
      {...(isMovable ? { role: "application", "aria-label": "Peta" } : { "aria-hidden": true })}
      className="absolute inset-0 isolate [&_.leaflet-control-attribution]:text-8"
    />
  );
}

const movable = { zoomControl: false, attributionControl: false };
const still = {
  ...movable,
  dragging: false,
  touchZoom: false,
  scrollWheelZoom: false,
  doubleClickZoom: false,
  boxZoom: false,
  keyboard: false,
};
