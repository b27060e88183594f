import type { ReactElement } from 'react';

/** Drawn in the page itself: an image file is a document of its own, which the first page would wait for. */
export function Logo({ className }: { className?: string }): ReactElement {
  return (
    <svg viewBox="0 0 40 40" role="img" aria-label="quillmark logo" className={className}>
      <rect width="40" height="40" rx="10" fill="#006cfa" />
      <path
        fill="#fff"
        d="M31 8c-9.600.4-16.700 5.300-18.800 13-.7 2.600-.9 5-.8 7.100l5.900-7.400-4.600 8.900c.9.400 2 .6 3.200.6 7.300 0 13.500-8.600 15.100-22.200z"
      />
      <path fill="none" stroke="#fff" strokeWidth="2" strokeLinecap="round" d="M9 33.500 12.500 28" />
    </svg>
  );
}
