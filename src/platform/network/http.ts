import { isOfService, throughService } from './serviceUrl';

export type PickedFile = { uri: string; type: string; name: string };

const localService = process.env.EXPO_PUBLIC_LOCAL_SERVICE;

export function serviceUrl(url: string): string {
  return localService ? throughService(url, localService) : url;
}

/** Nobody else is there in a build for the local service. */
export const isLocalPage = (url: string): boolean => isOfService(url, localService);

export function httpFetch(url: string, init: RequestInit = {}): Promise<Response> {
  const address = serviceUrl(url);
  return init.body instanceof FormData ? upload(address, init, init.body) : fetch(address, init);
}

export async function appendFile(form: FormData, key: string, file: PickedFile): Promise<void> {
  // React Native's form takes the file's address in place of its content.
  form.append(key, { uri: file.uri, type: file.type, name: file.name } as unknown as Blob);
}

/** Only the older request object streams a picked file from the disk; `fetch` wants it in memory. */
function upload(url: string, init: RequestInit, form: FormData): Promise<Response> {
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open(init.method ?? 'POST', url);
    new Headers(init.headers).forEach((value, name) => {
      // The request adds this header itself, with the boundary of the parts.
      if (name !== 'content-type') request.setRequestHeader(name, value);
    });
    request.onload = () => resolve(toResponse(request));
    request.onerror = () => reject(new TypeError('Network request failed'));
    request.ontimeout = request.onerror;
    request.send(form);
  });
}

function toResponse(request: XMLHttpRequest): Response {
  const headers = new Headers();
  for (const line of request.getAllResponseHeaders().split('\r\n')) {
    const colon = line.indexOf(':');
    if (colon > 0) headers.append(line.slice(0, colon), line.slice(colon + 1).trim());
  }
  return new Response(request.responseText, { status: request.status, headers });
}
