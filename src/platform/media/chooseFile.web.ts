import { quietly } from '#/platform/quietly';

const PICKED = 'picked-files';
const KEPT_FILES = 8;

/** Opens the browser's file dialog. Null when the user closes it. */
export function chooseFile(accept: string, camera?: 'user' | 'environment'): Promise<File | null> {
  return new Promise((resolve) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = accept;
    // A phone's browser then opens the camera; others don't know the attribute.
    if (camera) input.setAttribute('capture', camera);
    input.onchange = () => resolve(input.files?.[0] ?? null);
    input.oncancel = () => resolve(null);
    input.click();
  });
}

/** An address of the content that ends in the file's name, as a phone's does. */
export function addressOfFile(content: Blob, name: string): string {
  const address = URL.createObjectURL(content);
  keep(address, content).catch(() => {});
  return `${address}#/${name}`;
}

/** Such an address ends with its page. A phone's file outlives a restart, and so do the last few that were picked. */
export async function contentOfFile(address: string): Promise<Blob> {
  const reply = await fetch(address).catch(async (error) => {
    return (await (await caches.open(PICKED)).match(entryOf(address))) ?? Promise.reject(error);
  });
  return reply.blob();
}

export const removePickedCopies = (): Promise<void> => quietly(() => caches.delete(PICKED));

const entryOf = (address: string): string => `/${PICKED}/${encodeURIComponent(address.replace(/#.*/, ''))}`;

async function keep(address: string, content: Blob): Promise<void> {
  const cache = await caches.open(PICKED);
  await cache.put(entryOf(address), new Response(content));
  for (const older of (await cache.keys()).slice(0, -KEPT_FILES)) await cache.delete(older);
}
