/*
 * A floating button whose text, icon and spoken label all follow from the view that is shown now.
 */
import type { ReactElement } from 'react';
import { TouchFloatingActionButton } from '#components/touchscreen/TouchFloatingActionButton.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/** Changes between the deck's map and the list of what stands there. */
export function MapOrListButton({
  isMapShown,
  onClick,
}: {
  /**
   * Names the current view, while the button offers the other one: true gives 'list_view' with the
   * 'menu' icon.
   */
  isMapShown: boolean;
  onClick: () => void;
}): ReactElement {
  const { t } = useTranslation('protocol_setup');
  return (
    <TouchFloatingActionButton
      buttonText={t(isMapShown ? 'list_view' : 'map_view')}
      iconName={isMapShown ? 'menu' : 'deck-map'}
      aria-label={t(isMapShown ? 'display_list_view' : 'display_map_view')}
      onClick={onClick}
    />
  );
}
