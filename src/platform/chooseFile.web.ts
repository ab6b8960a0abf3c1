/** Opens the browser's file dialog. Null when the user closes it. */
export function chooseFile(accept: string, camera?: 'user'): Promise<File | null> {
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
  return `${URL.createObjectURL(content)}#/${name}`;
}
