/*
 * Placeholder shapes for the chip, the title and the section content of a protocol's page, to be
 * shown until the real ones can be drawn.
 */
import type { ReactElement } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { Skeleton } from '#components/status/Skeleton.tsx';

/**
 * Shared by the skeletons here, so that they all get the same background size.
 */
const BACKGROUND_SIZE = '64rem';

export function ProtocolDetailsHeaderChipSkeleton(): ReactElement {
  return <Skeleton width="12.17875rem" height="2.75rem" backgroundSize={BACKGROUND_SIZE} />;
}

export function ProtocolDetailsHeaderTitleSkeleton(): ReactElement {
  return <Skeleton width="100%" height="3rem" backgroundSize={BACKGROUND_SIZE} />;
}

export function ProtocolDetailsSectionContentSkeleton(): ReactElement {
  // The widths in the list serve as React keys too, so they have to differ from one another.
  return (
    <LayoutBox flexDirection="column" gap="0.5rem">
      {['12rem', '58rem', '39rem'].map(width => (
        <Skeleton key={width} width={width} height="1.75rem" backgroundSize={BACKGROUND_SIZE} />
      ))}
      <Skeleton width="18rem" height="2.25rem" backgroundSize={BACKGROUND_SIZE} />
    </LayoutBox>
  );
}
