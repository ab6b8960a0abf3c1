/** Sends an address of any server to the local service, which answers for all of them: `SERVICE/HOST/PATH`. */
export function throughService(url: string, service: string): string {
  const address = /^https?:\/\/(.*)$/i.exec(url)?.[1];
  if (address === undefined || isOfService(url, service)) return url;
  return `${service}/${address}`;
}

/** Whether the local service itself has this page. */
export const isOfService = (url: string, service?: string): boolean =>
  Boolean(service) && url.startsWith(`${service}/`);
