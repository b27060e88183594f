/** The size of the robot's touchscreen. */
const SPLASH_WIDTH = 1024;
const SPLASH_HEIGHT = 600;

export type SplashImageError = 'Incorrect file type' | 'Incorrect image dimensions';

/**
 * Resolves to null for a usable image. The declared type alone proves little, so the file is
 * decoded too.
 */
export async function checkSplashImage(file: File): Promise<SplashImageError | null> {
  if (file.type !== 'image/png') return 'Incorrect file type';
  const url = URL.createObjectURL(file);
  const image = new Image();
  image.src = url;
  try {
    await image.decode();
  } catch {
    return 'Incorrect file type';
  } finally {
    // Must wait until decoding has settled, as the image loads from this URL.
    URL.revokeObjectURL(url);
  }
  const fits = image.naturalWidth === SPLASH_WIDTH && image.naturalHeight === SPLASH_HEIGHT;
  return fits ? null : 'Incorrect image dimensions';
}
