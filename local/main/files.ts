/*
 * Takes uploads in, hands their bytes out again, and keeps the rows that describe a member's
 * attachments and the pictures of questions. An upload goes through `uploadedFile`, which refuses
 * a form without a file, and then `storeFile`, which keeps the bytes in `world.files` and returns
 * the address that the row records. `serveFile` goes the other way, from the address back to the
 * bytes. Other route files borrow the first two for their pictures.
 */
import type { Context } from 'hono';
import { Hono } from 'hono';

import { momentAgo } from '../dates';
import type { Row } from '../query';
import { answer, deleted, fieldsOf, listed, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';

/** The file that a form carries under a name. */
export async function uploadedFile(c: Context, field: string): Promise<File> {
  const file = (await fieldsOf(c))[field];
  return file instanceof File ? file : refuseFields({ [field]: text('لم يصل أي ملف.', 'No file arrived.') });
}

/** Keeps an uploaded file and gives the address under which this service hands it out again. */
export async function storeFile(world: World, file: File): Promise<string> {
  const id = newId(world);
  const content = new Uint8Array(await file.arrayBuffer());
  // The key is the same number that opens the file's name in the address, so `serveFile` can find
  // the entry again.
  world.files.set(id, { id, name: file.name, type: file.type, content });
  // The app tells a document from a picture by the letters "pdf" in its address.
  return `/cdn/files/${id}.${file.type.split('/').at(-1) ?? 'bin'}`;
}

export function serveFile(world: World, c: Context): Response {
  // `parseInt` stops at the first character that is no digit: "42.pdf" looks up 42, and the
  // extension plays no part.
  const file = world.files.get(Number.parseInt(c.req.param('name') ?? '', 10));
  if (!file) refuse(404, text('الملف غير موجود.', 'There is no such file.'));
  return c.body(file.content, 200, { 'content-type': file.type || 'application/octet-stream' });
}

/** The member's medical files, and the pictures of free questions. */
export function fileRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const mine = (c: Context): Row[] => {
    const { member_id } = sessions.member(c);
    return world.attachments.filter((file) => file.member_id === member_id);
  };

  routes.get('/attachments', (c) => listed(c, mine(c)));

  routes.get('/attachments/:ids', (c) => {
    // "3,8" asks for two files. An id that is unknown or belongs to another member is left out
    // without an error.
    const ids = c.req.param('ids').split(',');
    return answer(
      c,
      mine(c).filter((file) => ids.includes(String(file.attachment_file_id))),
    );
  });

  routes.post('/attachments', async (c) => {
    const { member_id } = sessions.member(c);
    const file = await uploadedFile(c, 'fileToUpload');
    const fileUrl = await storeFile(world, file);
    const id = newId(world);
    // The size is in units of 1,048,576 bytes with one decimal: 2,621,440 bytes give 2.5, while
    // 20,000 bytes round to 0.0 and are raised to 0.1.
    const stored = {
      attachment_file_id: id,
      fileId: id,
      member_id,
      fileUrl,
      thumbFileUrl: fileUrl,
      extension: fileUrl.split('.').at(-1),
      orginal_file_name: decodeURIComponent(file.name),
      size: Math.max(0.1, Number((file.size / 1_048_576).toFixed(1))),
      date_added: momentAgo(0),
    };
    world.attachments.push(stored);
    return answer(c, stored);
  });

  routes.delete('/attachments/:id', (c) => {
    const id = Number(c.req.param('id'));
    // This check must come first, because the filter below goes over the attachments of all
    // members.
    if (!mine(c).some((file) => file.attachment_file_id === id))
      refuse(404, text('الملف غير موجود.', 'There is no such file.'));
    world.attachments = world.attachments.filter((file) => file.attachment_file_id !== id);
    return deleted(c);
  });

  routes.post('/media/upload', async (c) => {
    const { member_id } = sessions.member(c);
    const file = await uploadedFile(c, 'fileUpload');
    const picture = {
      url: await storeFile(world, file),
      qvo_media_id: newId(world),
      member_id,
      name: file.name,
    };
    world.questionPictures.push(picture);
    return answer(c, picture);
  });

  return routes;
}
