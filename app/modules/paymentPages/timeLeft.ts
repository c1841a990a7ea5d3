/** Formats seconds as "2h 5m 30s" or "2h | 5m | 30s". The minutes are always shown. */
export function timeLeft(seconds: number, separator: " " | " | "): string {
  const [hours, rest] = [Math.floor(seconds / 3600), seconds % 60];
  const minutes = `${Math.floor(seconds / 60) % 60}m`;
  return [hours ? [`${hours}h`] : [], minutes, rest ? `${rest}s` : ""].flat().join(separator);
}
