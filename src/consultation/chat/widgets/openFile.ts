import type { ChatMessage } from '#/consultation/chat/chatProvider';
import { openWebAddress } from '#/core/links/openWebAddress';
import { navigate } from '#/core/navigation';
import { isPdf } from '#/ui/attachments/attachmentRecords';

/** A document opens outside the app, a picture on a page of its own. */
export function openFile({ msg: fileUrl = '', file }: ChatMessage): void {
  if (!isPdf({ fileUrl })) navigate('QVAttachmentView', { item: { fileUrl: file?.uri ?? fileUrl } });
  else if (!file) openWebAddress(fileUrl);
}
