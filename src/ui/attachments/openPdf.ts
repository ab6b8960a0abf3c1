import { addressOf, freshAccessToken } from '#/core/service/serviceClient';
import { sessionNumber } from '#/core/session/secureStore';
import { within } from '#/core/utils/within';
import { pdfFile } from '#/platform/media/pdfFile';
import { httpFetch } from '#/platform/network/http';

const DOWNLOAD_TIMEOUT = 60_000;
const SIGNATURE = '%PDF';

/**
 * Downloads a document of the member and hands it to the phone's reader. `path` is what follows the main API's
 * base, with its query. Answers whether it worked; it shows nothing itself and never rejects.
 */
export async function openPdf(path: string): Promise<boolean> {
  const session = sessionNumber();
  try {
    const content = await within(DOWNLOAD_TIMEOUT, download(path));
    // What arrives after a logout is not for whoever holds the phone now.
    if (!content || session !== sessionNumber()) return false;
    pdfFile.open(fileName(new Date()), content);
    return true;
  } catch {
    return false;
  }
}

async function download(path: string): Promise<Uint8Array<ArrayBuffer> | undefined> {
  const token = await freshAccessToken();
  if (!token) return undefined;
  const headers = { Authorization: `Bearer ${token}` };
  const response = await httpFetch(await addressOf({ link: path }), { headers });
  if (response.status !== 200) return undefined;
  const content = new Uint8Array(await response.arrayBuffer());
  return String.fromCharCode(...content.subarray(0, SIGNATURE.length)) === SIGNATURE ? content : undefined;
}

function fileName(now: Date): string {
  return `${Math.floor(now.getTime() + now.getSeconds() / 2)}.pdf`;
}
