declare module '*.py?raw' {
  const source: string;
  export default source;
}

declare module '@micropython/micropython-webassembly-pyscript/micropython.mjs' {
  export interface MicroPython {
    FS: { mkdir(path: string): void; writeFile(path: string, content: string | Uint8Array): void };
    globals: { get(name: string): unknown; set(name: string, value: unknown): void };
    registerJsModule(name: string, module: object): void;
    runPython(code: string): unknown;
  }

  export function loadMicroPython(options: {
    heapsize?: number;
    stdout?: (line: string) => void;
  }): Promise<MicroPython>;
}
