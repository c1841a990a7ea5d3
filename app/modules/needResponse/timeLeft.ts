/** Splits a time into parts such as "2h", "0m" and "5s". It starts with the largest unit that is not 0. */
export function timeLeft(seconds: number): readonly string[] {
  const hours = Math.floor(seconds / 3600);
  const minutes = Math.floor(seconds / 60);
  return [hours && `${hours}h`, minutes && `${minutes % 60}m`, `${seconds % 60}s`].filter((part) => part !== 0);
}
