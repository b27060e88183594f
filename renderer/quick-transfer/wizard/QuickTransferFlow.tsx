/*
 * Runs the quick transfer wizard. One reducer gathers the answers, and an index picks the current
 * screen from an ordered list; all screens get the same props to read the state, dispatch an
 * answer and step on or back. An answer has to be dispatched before stepping on, since later
 * screens read it from the state. That state lives only in this component and is gone once it
 * unmounts.
 */
import {
  Activity,
  type ComponentType,
  type ReactElement,
  useLayoutEffect,
  useReducer,
  useState,
} from 'react';
import { useNavigate } from 'react-router';
import { StepMeter } from '#components/status/StepMeter.tsx';
import { ANALYTICS_QUICK_TRANSFER_EXIT_EARLY } from '#core/analytics/event-names.ts';
import { useTrackEventWithRobotSerial } from '#core/analytics/robot-analytics.ts';
import { useNewsHold } from '#core/frame/toaster-context.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useScrollRef } from '../../touchscreen/app/shared-scroll-ref.tsx';
import { quickTransferWizardReducer } from '../model/wizard-reducer.ts';
import { SummaryAndSettings } from '../summary/SummaryAndSettings.tsx';
import { VolumeEntry } from '../summary/VolumeEntry.tsx';
import type { SummaryAndSettingsProps } from '../types.ts';
import { ConfirmExitModal } from './ConfirmExitModal.tsx';
import { CreateNewTransfer } from './CreateNewTransfer.tsx';
import { SelectDestLabware } from './SelectDestLabware.tsx';
import { SelectDestWells } from './SelectDestWells.tsx';
import { SelectLiquidClass } from './SelectLiquidClass.tsx';
import { SelectPipette } from './SelectPipette.tsx';
import { SelectPipettePath } from './SelectPipettePath.tsx';
import { SelectSourceLabware } from './SelectSourceLabware.tsx';
import { SelectSourceWells } from './SelectSourceWells.tsx';
import { SelectTipDropLocation } from './SelectTipDropLocation.tsx';
import { SelectTipFrequency } from './SelectTipFrequency.tsx';
import { SelectTipRack } from './SelectTipRack.tsx';
import styles from './wizard.module.css';

/**
 * The order matters, as later screens build on earlier answers: labware is listed by the pipette's
 * channels, and destination wells are counted against the source wells. The position is also the
 * step sent to analytics, so inserting a screen shifts the numbers of those after it.
 */
const SCREENS: ComponentType<SummaryAndSettingsProps>[] = [
  CreateNewTransfer,
  SelectPipette,
  SelectTipRack,
  SelectSourceLabware,
  SelectSourceWells,
  SelectDestLabware,
  SelectDestWells,
  VolumeEntry,
  SelectPipettePath,
  SelectTipFrequency,
  SelectTipDropLocation,
  SelectLiquidClass,
  SummaryAndSettings,
];
/**
 * With 13 screens this is 12, and also the number of steps on the meter: the introduction is step
 * 1 of 12, the liquid class step 12, and the summary at index 12 has no meter.
 */
const SUMMARY_INDEX = SCREENS.length - 1;

/** Asks one question after another, until it knows what to move where and how. */
export function QuickTransferFlow(): ReactElement {
  const { t } = useTranslation('shared');
  const navigate = useNavigate();
  const scrollRef = useScrollRef();
  const { trackEventWithRobotSerial } = useTrackEventWithRobotSerial();
  const [state, dispatch] = useReducer(quickTransferWizardReducer, {});
  const [index, setIndex] = useState(0);
  const [isExiting, setIsExiting] = useState(false);
  const [startTime] = useState(() => new Date());
  useNewsHold();

  // biome-ignore lint/correctness/useExhaustiveDependencies: each screen begins at its top
  useLayoutEffect(() => {
    // A layout effect runs before the browser paints, so the new screen isn't seen at the scroll
    // position of the last one.
    scrollRef.current?.scrollTo({ top: 0, behavior: 'instant' });
  }, [index, scrollRef]);

  // Another index mounts another component, which drops the local state of the last one; only what
  // was dispatched is there on coming back. The index isn't clamped, so the first screen must not
  // step back nor the last one step on.
  const Screen = SCREENS[index]!;
  return (
    <>
      {isExiting && (
        <ConfirmExitModal
          cancelExit={() => setIsExiting(false)}
          confirmExit={() => {
            // Counts from 0, one less than the meter: leaving at the source wells sends 4 while
            // the meter shows 5.
            trackEventWithRobotSerial({
              name: ANALYTICS_QUICK_TRANSFER_EXIT_EARLY,
              properties: { step: index },
            });
            navigate('/protocols');
          }}
        />
      )}
      {/* Who stays finds the screen as they left it, with the settings that they changed. */}
      <Activity mode={isExiting ? 'hidden' : 'visible'}>
        {index < SUMMARY_INDEX && (
          <div className={styles.step_meter}>
            <StepMeter totalSteps={SUMMARY_INDEX} currentStep={index + 1} />
          </div>
        )}
        <Screen
          state={state}
          dispatch={dispatch}
          onBack={() => setIndex(index - 1)}
          onNext={() => setIndex(index + 1)}
          exitButtonProps={{
            buttonType: 'tertiaryLowLight',
            buttonText: formatText(t('exit'), 'capitalize'),
            // Only asks. Activity keeps the hidden screen's state but cleans up its effects until
            // it is visible again.
            onClick: () => setIsExiting(true),
          }}
          analyticsStartTime={startTime}
        />
      </Activity>
    </>
  );
}
