// Declares only the encoder. The package's main entry also loads renderers that need a canvas or Node.
declare module 'qrcode/lib/core/qrcode' {
  export function create(text: string): { modules: { size: number; data: Uint8Array } };
}
