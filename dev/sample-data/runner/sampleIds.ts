import { createHash } from 'node:crypto';

/** Returns the same UUID for the same name on every machine, such as `sampleId('event:derby-night')`. */
export function sampleId(name: string): string {
  const hex = createHash('sha1').update(`oravine-sample:${name}`).digest('hex');
  return hex.replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12}).*/, '$1-$2-5$3-8$4-$5');
}

export function sampleMemberId(handle: string): string {
  return sampleId(`member:${handle}`);
}
