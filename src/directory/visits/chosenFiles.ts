import { uploadTimeLine } from '#/core/endpoints';
import type { TimelineAttachment } from '#/core/records/clinics';
import { getErrorMsg } from '#/core/service/responses';
import { t } from '#/core/text/translate';
import type { PickedFile } from '#/ui/attachments/attachments';
import { tinyStore } from '#/ui/hooks/tinyStore';

export type TimelineFile = PickedFile &
  TimelineAttachment & {
    /** Its own, since two files can have one name. */
    key: number;
    /** Absent while it is uploaded. */
    status?: 'uploaded' | 'failed';
    error?: string;
  };

export type ChosenFiles = ReturnType<typeof chosenFiles>;

/** The files that a patient is about to send to a clinic. Each is uploaded as soon as it is chosen. */
export function chosenFiles() {
  const store = tinyStore<TimelineFile[]>([]);
  const isSending = tinyStore(false);
  const uploads = new Map<number, Promise<void>>();
  let lastKey = 0;

  const change = (key: number, fields: Partial<TimelineFile>) =>
    store.set(store.get().map((file) => (file.key === key ? { ...file, ...fields } : file)));

  async function begin({ key, uri, type, name }: TimelineFile): Promise<void> {
    const response = await uploadTimeLine({ uri, type, name });
    const { id, fileUrl } = response.data ?? {};
    if (fileUrl) return change(key, { id, fileUrl, status: 'uploaded' });
    // The server quotes the file's name, which the row shows already.
    const error = getErrorMsg(response).replace(/"[^"]*" /g, '') || t('errorOccurred');
    change(key, { status: 'failed', error });
  }
  const upload = (file: TimelineFile) => uploads.set(file.key, begin(file));

  function retryFailed(): void {
    for (const file of store.get().filter(({ status }) => status === 'failed')) {
      change(file.key, { status: undefined, error: undefined });
      upload(file);
    }
  }

  return {
    store,
    isSending,
    add(picked: PickedFile): void {
      lastKey += 1;
      const file = { ...picked, key: lastKey };
      store.set([...store.get(), file]);
      upload(file);
    },
    retryFailed,
    /**
     * Hands over the files once all are there, for a clinic must not get the first page without the second. One that
     * fails says so in its row. One sending at a time: its form may be closed and opened again meanwhile.
     */
    async send(deliver: (uploaded: TimelineFile[]) => Promise<unknown>): Promise<void> {
      if (isSending.get()) return;
      isSending.set(true);
      retryFailed();
      await Promise.all(store.get().map(({ key }) => uploads.get(key)));
      const files = store.get();
      const areThere = files.every(({ status }) => status === 'uploaded');
      await (areThere ? deliver(files) : Promise.resolve()).finally(() => isSending.set(false));
    },
    remove(files: TimelineFile[]): void {
      store.set(store.get().filter(({ key }) => !files.some((file) => file.key === key)));
    },
  };
}

/** A list for each lab request, which outlasts its card: the timeline draws those anew after every reply. */
export function filesByItem(): (itemId: number | string) => ChosenFiles {
  const lists = new Map<number | string, ChosenFiles>();
  return (itemId) => {
    const list = lists.get(itemId) ?? chosenFiles();
    lists.set(itemId, list);
    return list;
  };
}
