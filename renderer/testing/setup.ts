import { cleanup, configure } from '@testing-library/react';
import { afterEach } from 'vitest';

// A busy computer takes its time to draw.
configure({ asyncUtilTimeout: 10_000 });

// Each test begins with an empty page.
afterEach(cleanup);

// There is no layout, so nothing comes into sight and nothing scrolls.
globalThis.IntersectionObserver ??= class {
  observe(): void {}
  unobserve(): void {}
  disconnect(): void {}
} as unknown as typeof IntersectionObserver;
if (typeof Element !== 'undefined') {
  Element.prototype.scrollTo ??= () => {};
  Element.prototype.scrollIntoView ??= () => {};
  // What is drawn has a place: that is how the keyboard's way through a dialog is found.
  Element.prototype.getClientRects = () => [new DOMRect()] as unknown as DOMRectList;
}

// Windows run no code that is made on the spot.
globalThis.Function = new Proxy(Function, {
  construct() {
    throw new EvalError('Windows may not run code that is made on the spot');
  },
});
