/*
 * Gives the app a file system kept in a map of the handset, while `FileHandle` works on real files
 * of the disk. Directories and files share `entry`, where the address that they were made with is
 * also their key in the map. A folder has to be created before a file is written into it.
 */
import { closeSync, fstatSync, openSync, readSync, writeSync } from 'node:fs';

import { sharedClass } from '../rig/expoGlobal';
import type { Untyped } from '../rig/handset';
import type { Half, Native } from '../rig/native';

/** The app's own folders. `handset.kept('files')` holds each file's bytes by its address, and each folder's name. */
export function fileSystemHalf(native: Native): Half {
  const entries = native.handset.kept('files') as Map<string, Untyped>;
  const folderOf = (uri: string) => uri.replace(/\/[^/]*$/, '');
  const entry: Half & ThisType<Untyped> = {
    validatePath() {},
    delete() {
      for (const uri of [...entries.keys()]) if (uri.startsWith(this.uri)) entries.delete(uri);
    },
    get uri() {
      return (this as Untyped).madeWith[0];
    },
    get exists() {
      const { uri } = this as Untyped;
      // A folder also exists when just something inside it does. The slash keeps cache/ab from
      // counting as inside cache/a.
      return [...entries.keys()].some((one) => one === uri || one.startsWith(`${uri}/`));
    },
  };
  // Copies the getters as getters. A spread would call them at once, before there is an object
  // with `madeWith`.
  const kind = (name: string, own: Half & ThisType<Untyped>) =>
    sharedClass(native, name, Object.defineProperties(own, Object.getOwnPropertyDescriptors(entry)));

  /** Of a file that a picker has left, which is a real one. */
  const FileHandle = sharedClass(native, 'FileHandle', {
    get file() {
      return this.madeWith[0];
    },
    get size() {
      return fstatSync(this.file).size;
    },
    readBytes(length: number) {
      const bytes = Buffer.alloc(length);
      // Cuts off what wasn't filled: with 10 bytes asked for and 4 left, 4 come back.
      return bytes.subarray(0, readSync(this.file, bytes, 0, length, this.offset));
    },
    writeBytes(bytes: Uint8Array) {
      writeSync(this.file, Buffer.from(bytes), 0, bytes.length, this.offset);
    },
    close() {
      closeSync(this.file);
    },
  });

  return {
    cacheDirectory: 'file:///app/cache/',
    FileSystemDirectory: kind('Directory', {
      create() {
        entries.set(this.uri, 'folder');
      },
      listAsRecords() {
        const inside = [...entries].filter(([uri]) => folderOf(uri) === this.uri);
        return inside.map(([uri, content]) => ({ uri, isDirectory: content === 'folder' }));
      },
    }),
    FileSystemFile: kind('File', {
      write(bytes: Uint8Array) {
        if (!entries.has(folderOf(this.uri))) throw new Error(`There is no folder for ${this.uri}`);
        entries.set(this.uri, Buffer.from(bytes));
      },
      open() {
        return new FileHandle(openSync(new URL(this.uri), 'r+'));
      },
      get contentUri() {
        return (this as Untyped).uri.replace('file://', 'content://files');
      },
    }),
  };
}
