import { useEffect, useState } from 'react';
import { useDataFileDownloadQuery } from '#core/data/protocol-queries.ts';

/** The address of a picture that the robot keeps; null until it is there. */
export function useImageObjectUrl(imageId: string): string | null {
  const { data } = useDataFileDownloadQuery(imageId, { staleTime: Number.POSITIVE_INFINITY }, 'blob');
  const [imageUrl, setImageUrl] = useState<string | null>(null);

  useEffect(() => {
    if (data === undefined) return;
    const objectUrl = URL.createObjectURL(new Blob([data], { type: 'image/jpeg' }));
    setImageUrl(objectUrl);
    // A picture stays in memory until it is let go.
    return () => URL.revokeObjectURL(objectUrl);
  }, [data]);
  return imageUrl;
}
