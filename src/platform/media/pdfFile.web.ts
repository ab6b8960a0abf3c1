const addresses: string[] = [];

export const pdfFile = {
  /** As a download, which its user finds again: this long after the press, a browser would refuse to open a window. */
  open(_document: string, name: string, content?: Uint8Array<ArrayBuffer>): boolean {
    if (!content) return false;
    const href = URL.createObjectURL(new Blob([content], { type: 'application/pdf' }));
    addresses.push(href);
    Object.assign(document.createElement('a'), { href, download: name }).click();
    return true;
  },

  removeAll(): void {
    for (const address of addresses.splice(0)) URL.revokeObjectURL(address);
  },
};
