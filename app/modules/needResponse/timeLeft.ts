/** "2h", "0m", "5s": from the largest part that is left. */
export function timeLeft(seconds: number): readonly string[] {
  const hours = Math.floor(seconds / 3600);
  const minutes = Math.floor(seconds / 60);
  return [hours && `${hours}h`, minutes && `${minutes % 60}m`, `${seconds % 60}s`].filter((part) => part !== 0);
}
