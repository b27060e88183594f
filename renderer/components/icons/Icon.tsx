import clsx from 'clsx';
import type { ComponentProps, ReactElement, ReactNode } from 'react';
import { separateStyleProps, type WithStyleProps } from '../primitives/style-props.ts';
import styles from './Icon.module.css';
import { ICONS, type IconName } from './icon-table.ts';

export type { IconName };

export interface IconProps extends WithStyleProps<Omit<ComponentProps<'svg'>, 'name'>> {
  name: IconName;
  spin?: boolean;
  /** Stands inside the drawing, such as an animation. */
  children?: ReactNode;
}

/**
 * A pictogram in the colour of the text around it, which says the same. One that alone carries a meaning gets the role
 * "img" and the meaning as its `aria-label`: a screen reader passes all others over.
 */
export function Icon({
  name,
  className,
  spin = false,
  size,
  height,
  width,
  color,
  transform,
  children,
  style,
  ...props
}: IconProps): ReactElement | null {
  if (!Object.hasOwn(ICONS, name)) {
    console.error(`"${name}" is not a valid Icon name`);
    return null;
  }
  const { viewBox, path } = ICONS[name];
  const { styles: layout, rest } = separateStyleProps(props);
  const look = { height: size ?? height, width: size ?? width, color, transform };
  return (
    <svg
      aria-hidden="true"
      fill="currentColor"
      viewBox={viewBox}
      className={clsx(spin && styles.spin, className) || undefined}
      {...rest}
      {...(rest.role === 'img' && { 'aria-hidden': undefined })}
      style={{ ...layout, ...(style ?? look) }}
    >
      <path d={path} fillRule="evenodd" aria-roledescription={name} />
      {children}
    </svg>
  );
}
