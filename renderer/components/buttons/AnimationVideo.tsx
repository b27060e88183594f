import type { ComponentProps, ReactElement } from 'react';

/** A short silent film beside an instruction. */
export function AnimationVideo(props: ComponentProps<'video'>): ReactElement {
  return (
    <video autoPlay loop muted controls={false} disableRemotePlayback disablePictureInPicture {...props} />
  );
}
