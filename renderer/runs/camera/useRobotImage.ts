import { useEffect, useState } from 'react';
import { getErrorStatus } from '#core/api/request-error.ts';
import { useDataFileDownloadQuery } from '#core/data/protocol-queries.ts';

export interface RobotImage {
  /** The address of the picture; null until it is there. */
  imageUrl: string | null;
  /** The robot has deleted it. */
  isGone: boolean;
}

/** A picture that the robot keeps. */
export function useRobotImage(imageId: string): RobotImage {
  const { data, error } = useDataFileDownloadQuery(imageId, { staleTime: Number.POSITIVE_INFINITY }, 'blob');
  const [imageUrl, setImageUrl] = useState<string | null>(null);

  useEffect(() => {
    if (data === undefined) return;
    const objectUrl = URL.createObjectURL(new Blob([data], { type: 'image/jpeg' }));
    setImageUrl(objectUrl);
    // A picture stays in memory until it is let go.
    return () => URL.revokeObjectURL(objectUrl);
  }, [data]);
  return { imageUrl, isGone: imageUrl === null && getErrorStatus(error) === 404 };
}
