import type { ComponentType } from 'react';
import type { TextKey } from '#renderer/localization/keys.ts';

interface PageRoute {
  /** ":" marks a parameter, "?" at its end one that may be missing. The most fitting pattern wins. */
  path: string;
  /** Drawn without properties; it reads the path's parameters itself. */
  Component: ComponentType;
  name: string;
  navLinkTo?: undefined;
}

/** A page with an entry of its own in the navigation bar. */
interface SectionRoute extends Omit<PageRoute, 'name' | 'navLinkTo'> {
  /** The entry's text in the table "top_navigation". */
  name: TextKey<'top_navigation'>;
  navLinkTo: string;
}

export type RouteEntry = PageRoute | SectionRoute;
