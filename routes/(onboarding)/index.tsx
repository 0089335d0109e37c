/** Where the app stands, under the start-up gate, until the redirect has chosen the first screen. */
export default function StartupIndex() {
  return null;
}
