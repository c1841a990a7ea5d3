/*
 * Plays a camera stream in a video element that fills its parent.
 */
import { useEffect, useRef } from "react";

/** Shows the live picture of the camera. */
export function CameraPreview({ stream }: { stream: MediaStream }) {
  const video = useRef<HTMLVideoElement>(null);
  // A stream is an object and not a URL, so it is set on the element itself, and again whenever
  // the stream changes.
  useEffect(() => {
    if (video.current) video.current.srcObject = stream;
  }, [stream]);
  // Browsers block autoplay with sound, and iPhones open a video in full screen without
  // `playsInline`.
  return <video ref={video} autoPlay muted playsInline className="size-full object-cover" />;
}
