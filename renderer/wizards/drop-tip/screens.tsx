/*
 * Draws the wizard's steps, picked by the `step` in the shared context. From the start the user
 * chooses a route and then a place: a bin or chute is used at once, while the deck leads through
 * slot, position and confirmation. A finished blowout begins again as a drop of the tips, and a
 * finished drop leaves. The screens send no commands themselves but call the context's functions,
 * and they keep only the current selection, which is lost when the step changes.
 */
import { type ReactElement, useState } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { DeckLocationSelect } from '#components/deck/DeckLocationSelect.tsx';
import { Instruction } from '#components/scenes/Instruction.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { getDeckDefFromRobotType, isValidSlotName } from '#definitions/deck/lookups.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { GenericWizardTile } from '../frame/GenericWizardTile.tsx';
import { SimpleWizardBody } from '../frame/SimpleWizardBody.tsx';
import { StepText } from '../frame/step-parts.tsx';
import { WizardButton } from '../frame/WizardButton.tsx';
import { JogControls } from '../jog/JogControls.tsx';
import type { DropTipLocationOption } from './drop-tip-locations.ts';
import type { DropTipRoute } from './fixit.ts';
import { useDropTip } from './useDropTipState.ts';

/**
 * The cases cover every `DropTipStep`, so there is no default, and the compiler reports a step
 * added without a screen.
 */
export function Step(): ReactElement {
  const { step } = useDropTip();
  switch (step) {
    case 'start':
      return <BeforeBeginning />;
    case 'location':
      return <ChooseLocation />;
    case 'slot':
      return <ChooseDeckLocation />;
    case 'position':
      return <JogToPosition />;
    case 'confirm':
      return <ConfirmPosition />;
    case 'success':
      return <Success />;
  }
}

/**
 * `flow` is the route itself and goes to `begin` unchanged.
 */
const FLOWS = [
  { flow: 'blowout', text: 'yes_blow_out_liquid', scene: 'BLOWOUT_ANIMATION' },
  { flow: 'drop_tips', text: 'no_proceed_to_drop_tip', scene: 'DROP_TIP_ANIMATION' },
] as const;

function BeforeBeginning(): ReactElement {
  const { t } = useTranslation('drop_tip_wizard');
  // `fixit` is set only during error recovery, which brings its own question and a way back;
  // without it the first step has no back button.
  const { begin, fixit } = useDropTip();
  // Nothing is preselected, so the user has to answer about the liquid before the button is
  // enabled.
  const [chosen, setChosen] = useState<DropTipRoute | null>(null);
  return (
    <GenericWizardTile
      header={fixit?.question ?? t('before_you_begin_do_you_want_to_blowout')}
      bodyText={
        <div style={{ display: 'grid', gridTemplateColumns: '1fr 1fr', gap: '1rem' }}>
          {FLOWS.map(({ flow, text, scene }) => (
            <div key={flow}>
              <Instruction scene={scene} style={{ width: '100%', height: '10rem' }} />
              <RadioButton
                buttonLabel={t(text)}
                buttonValue={flow}
                isSelected={flow === chosen}
                largeDesktopBorderRadius
                onChange={() => setChosen(flow)}
              />
            </div>
          ))}
        </div>
      }
      back={fixit?.goBack}
      proceed={() => chosen && begin(chosen)}
      proceedIsDisabled={chosen === null}
      proceedButtonText={t('continue')}
    />
  );
}

function ChooseLocation(): ReactElement {
  const { t } = useTranslation('drop_tip_wizard');
  const { route, locations, setStep, emptyAt, goBack } = useDropTip();
  const [chosen, setChosen] = useState<string | null>(null);
  // The choice is kept as a slot name, so it survives a rebuilt list of locations. With no choice
  // yet, or one that's no longer offered, the first location counts. `selected` is taken from
  // `locations` itself, so the buttons can compare by identity.
  const selected = locations.find(({ slotName }) => slotName === chosen) ?? locations[0]!;

  function getLabel({ location, slotName }: DropTipLocationOption): string {
    // Bins and chutes name their slot in the label; the fixed trash needs none, as its place is
    // part of the text.
    switch (location) {
      case 'trash-bin':
        return t('trash_bin_in_slot', { slot: slotName });
      case 'waste-chute':
        return t('waste_chute_in_slot', { slot: slotName });
      case 'fixed-trash':
        return t('fixed_trash_in_12');
      case 'deck':
        return t('choose_deck_location');
    }
  }
  return (
    <GenericWizardTile
      header={t(route === 'blowout' ? 'where_to_blowout' : 'where_to_drop_tips')}
      bodyText={locations.map(option => (
        <RadioButton
          key={option.slotName}
          buttonLabel={getLabel(option)}
          buttonValue={option.slotName}
          isSelected={option === selected}
          largeDesktopBorderRadius
          onChange={() => setChosen(option.slotName)}
        />
      ))}
      back={goBack}
      proceed={() => (selected.location === 'deck' ? setStep('slot') : emptyAt(selected.slotName))}
      proceedButtonText={t('continue')}
    />
  );
}

function ChooseDeckLocation(): ReactElement {
  const { t } = useTranslation('drop_tip_wizard');
  const { route, robotType, canReach, moveToSlot, goBack } = useDropTip();
  // The touchscreen has its own wording: a blowout there uses 'select_blowout_slot_odd', the
  // desktop 'select_blowout_slot'.
  const ending = useAppSelector(getIsOnDevice) ? '_odd' : '';
  const deckDef = getDeckDefFromRobotType(robotType);
  // The deck's addressable areas include more than slots, so they are narrowed to valid slots, and
  // then to those that this pipette can reach with what is mounted now.
  const slots = deckDef.locations.addressableAreas
    .map(({ id }) => id)
    .filter(id => isValidSlotName(id, deckDef) && canReach(id));
  // Only for drawing what occupies the deck; `canReach` does its own check.
  const deckConfig = useNotifyDeckConfigurationQuery().data;
  const [chosen, setChosen] = useState<string | null>(null);
  // The first reachable slot is preselected. The button checks against `slots` again, because a
  // slot chosen earlier may have become unreachable, and there may be none at all.
  const slotName = chosen ?? slots[0] ?? '';
  const isBlowout = route === 'blowout';
  return (
    <GenericWizardTile
      header={t(isBlowout ? 'choose_blowout_location' : 'choose_drop_tip_location')}
      bodyText={
        <StepText>
          {t.rich(isBlowout ? `select_blowout_slot${ending}` : `select_drop_tip_slot${ending}`, {
            block: <p />,
          })}
        </StepText>
      }
      rightHandBody={
        <DeckLocationSelect
          deckDef={deckDef}
          selectedLocation={{ slotName }}
          setSelectedLocation={location => setChosen(location.slotName)}
          availableSlotNames={slots}
          occupiedCutouts={deckConfig}
          showTooltipOnDisabled
        />
      }
      back={goBack}
      proceed={() => moveToSlot(slotName)}
      proceedIsDisabled={!slots.includes(slotName)}
      proceedButtonText={t('move_to_slot')}
    />
  );
}

function JogToPosition(): ReactElement {
  const { t } = useTranslation(['drop_tip_wizard', 'shared']);
  const { route, jog, endJogging, setStep, goBack } = useDropTip();
  // On the touchscreen the header and the instructions are left out, and only the controls remain.
  const isOnDevice = useAppSelector(getIsOnDevice);
  return (
    <GenericWizardTile
      header={isOnDevice ? null : t('position_the_pipette')}
      bodyText={
        <>
          {!isOnDevice && (
            <StepText>{t(route === 'blowout' ? 'position_and_blowout' : 'position_and_drop_tip')}</StepText>
          )}
          <JogControls jog={jog} isOnDevice={isOnDevice} />
        </>
      }
      back={() => {
        // Jogging has to end before the step changes, whichever way the user goes.
        endJogging();
        goBack();
      }}
      proceed={() => {
        // The next step acts wherever the pipette stands, so jogging must be over before the user
        // is asked to confirm that place.
        endJogging();
        setStep('confirm');
      }}
      proceedButtonText={t('shared:confirm_position')}
    />
  );
}

/**
 * The last stop before liquid or tips come off on the deck. `emptyHere` takes no slot, unlike
 * `emptyAt`: it works at the position reached by jogging.
 */
function ConfirmPosition(): ReactElement {
  const { t } = useTranslation(['drop_tip_wizard', 'shared']);
  const { route, emptyHere, goBack } = useDropTip();
  const isBlowout = route === 'blowout';
  return (
    <SimpleWizardBody
      isSuccess={false}
      iconColor={COLORS.yellow50}
      header={t(isBlowout ? 'confirm_blowout_location' : 'confirm_drop_tip_location')}
    >
      <WizardButton look="text" text={t('shared:go_back')} onClick={goBack} />
      <WizardButton text={t(isBlowout ? 'blowout_liquid' : 'drop_tips')} onClick={emptyHere} />
    </SimpleWizardBody>
  );
}

/** Once the liquid is out, the tips follow. */
function Success(): ReactElement {
  const { t } = useTranslation('drop_tip_wizard');
  const { route, begin, leave, fixit } = useDropTip();
  // Decides what the only button does. After a blowout it begins the second route, which asks for
  // a place anew, as the tips may go elsewhere than the liquid. After the drop it leaves, with the
  // recovery's own text on the button if there is one.
  const isBlowout = route === 'blowout';
  return (
    <SimpleWizardBody
      isSuccess
      iconColor={COLORS.green50}
      header={t(isBlowout ? 'blowout_complete' : 'drop_tip_complete')}
    >
      <WizardButton
        text={isBlowout ? t('continue') : (fixit?.doneText ?? t('exit'))}
        onClick={() => (isBlowout ? begin('drop_tips') : leave(false))}
      />
    </SimpleWizardBody>
  );
}
