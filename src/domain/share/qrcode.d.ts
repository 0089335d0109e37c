// The encoder alone: the package's main entry brings renderers that need a canvas or Node.
declare module 'qrcode/lib/core/qrcode' {
  export function create(text: string): { modules: { size: number; data: Uint8Array } };
}
