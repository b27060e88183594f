import { useState } from 'react';
import type { SignRunLoginGate } from './useSignRunLoginGate.ts';

export interface Signature {
  /** What stands in the box; empty until the user signs. */
  signature: string;
  isMissing: boolean;
  sign: () => void;
  submit: () => void;
}

/** The box in which a user signs. It holds only the name of whoever is logged in, and only as long as that lasts. */
export function useSignature({ loginGate, name, signRun }: SignRunLoginGate): Signature {
  const [signature, setSignature] = useState('');
  const [isMissing, setIsMissing] = useState(false);
  const maySign = loginGate === 'done';

  if (signature !== '' && (!maySign || signature !== name)) setSignature('');
  if (isMissing && !maySign) setIsMissing(false);

  return {
    signature,
    isMissing,
    sign() {
      if (!maySign) return;
      setSignature(name);
      setIsMissing(false);
    },
    submit() {
      setIsMissing(signature === '');
      if (signature !== '') signRun();
    },
  };
}
