import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Icon } from '../icons/Icon.tsx';
import { Link, type LinkProps } from '../primitives/Link.tsx';
import { linkTextClass } from '../styles/text-styles.ts';

/** A link to a page outside of the application, which its icon says. */
export function ExternalLink({ children, className, ...rest }: LinkProps): ReactElement {
  return (
    <Link external {...rest} className={clsx(linkTextClass('link'), className)}>
      {children}
      <span style={{ display: 'inline-block', width: '0.4375rem' }} />
      <Icon name="open-in-new" size="0.5rem" aria-label="open_in_new_icon" />
    </Link>
  );
}
