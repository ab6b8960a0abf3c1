const addresses: string[] = [];

export const pdfFile = {
  /** As a download: this long after the press, a browser would refuse to open a window. */
  open(name: string, content: Uint8Array<ArrayBuffer>): void {
    const href = URL.createObjectURL(new Blob([content], { type: 'application/pdf' }));
    addresses.push(href);
    Object.assign(document.createElement('a'), { href, download: name }).click();
  },

  removeAll(): void {
    for (const address of addresses.splice(0)) URL.revokeObjectURL(address);
  },
};
