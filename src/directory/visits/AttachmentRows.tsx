import type { TimelineAttachment } from '#/core/records/clinics';
import type { Navigation } from '#/core/routes';
import { QVRenderAttachment } from '#/ui/attachments/QVRenderAttachment';

type Props = { attachments?: TimelineAttachment[] | null; navigation: Navigation };

export function AttachmentRows({ attachments, navigation }: Props) {
  return attachments?.map((file) => (
    <QVRenderAttachment key={file.id ?? file.fileUrl} attachment={file} navigation={navigation} />
  ));
}
