import { contentOfFile } from '#/platform/media/chooseFile.web';
import { isOfService, throughService } from './serviceUrl';

export type PickedFile = { uri: string; type: string; name: string };

const localService = process.env.EXPO_PUBLIC_LOCAL_SERVICE || window.location.origin;

export function serviceUrl(url: string): string {
  return throughService(url, localService);
}

/** Nobody else is there in a build for the local service. */
export const isLocalPage = (url: string): boolean => isOfService(url, localService);

export function httpFetch(url: string, init: RequestInit = {}): Promise<Response> {
  const headers = new Headers(init.headers);
  // The browser adds this header itself, with the boundary of the parts.
  if (init.body instanceof FormData) headers.delete('content-type');
  return fetch(serviceUrl(url), { ...init, headers });
}

export async function appendFile(form: FormData, key: string, file: PickedFile): Promise<void> {
  const content = await contentOfFile(file.uri);
  form.append(key, new File([content], file.name, { type: file.type }));
}
