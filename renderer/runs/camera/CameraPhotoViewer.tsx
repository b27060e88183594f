/*
 * Shows the picture whose address the window got in its `photoUrl` query parameter, with a spinner
 * in its place until the browser has settled the load.
 */
import { type ReactElement, useState } from 'react';
import { useSearchParams } from 'react-router';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './CameraViewers.module.css';

/** One picture, as large as its window. */
export function CameraPhotoViewer(): ReactElement {
  const { t } = useTranslation('run_details');
  const photoUrl = useSearchParams()[0].get('photoUrl');
  // Turned off by onLoad and onError alike, so a picture that fails to load ends the spinner too.
  const [isLoading, setIsLoading] = useState(true);
  return (
    <div className={styles.window}>
      {isLoading && <InfoScreen iconName="qm-spinner" content={t('image_loading')} />}
      {photoUrl && (
        <img
          src={photoUrl}
          alt="camera-capture"
          hidden={isLoading}
          onLoad={() => setIsLoading(false)}
          onError={() => setIsLoading(false)}
        />
      )}
    </div>
  );
}
