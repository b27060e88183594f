/*
 * Turns the kind of an error into an alert with its usual cause and some advice, or into nothing.
 * The texts are kept as translation keys in a table and are translated only on rendering, so they
 * follow the current language. The table is a full record over ErrorKind: a new kind does not
 * compile until it has its texts or an explicit null.
 */
import type { ReactElement } from 'react';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import type { TextKey } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { ErrorKind } from '../core/error-kinds.ts';

type Text = TextKey<'error_recovery'>;
/**
 * Holds keys, not finished texts, because t is a hook's result and is not available at module
 * level.
 */
interface BannerTexts {
  /** What usually causes the error. */
  heading?: Text;
  /**
   * Required, unlike the heading: a kind with nothing to say has null for its whole entry, not an
   * empty message.
   */
  message: Text;
}

/**
 * One object for the three overpressure kinds, so that preparing, aspirating and dispensing give
 * the same advice. An edit here changes all three.
 */
const OVERPRESSURE: BannerTexts = {
  heading: 'overpressure_is_usually_caused',
  message: 'if_issue_persists_overpressure',
};

/** Null for errors of which nothing more can be said. */
const TEXTS: Readonly<Record<ErrorKind, BannerTexts | null>> = {
  GENERAL_ERROR: null,
  TIP_DROP_FAILED: null,
  OVERPRESSURE_PREPARE_TO_ASPIRATE: OVERPRESSURE,
  OVERPRESSURE_WHILE_ASPIRATING: OVERPRESSURE,
  OVERPRESSURE_WHILE_DISPENSING: OVERPRESSURE,
  NO_LIQUID_DETECTED: { heading: 'droplets_or_liquid_cause_failure', message: 'use_dry_unused_tips' },
  TIP_NOT_DETECTED: {
    heading: 'tip_presence_errors_are_caused',
    message: 'if_issue_persists_tip_not_detected',
  },
  GRIPPER_ERROR: { heading: 'gripper_errors_occur_when', message: 'if_issue_persists_gripper_error' },
  STALL_OR_COLLISION: {
    heading: 'stall_or_collision_detected_when',
    message: 'the_robot_must_return_to_home_position',
  },
  STACKER_STALLED: {
    heading: 'stall_or_collision_detected_when',
    message: 'clear_obstructions_before_proceeding',
  },
  STACKER_HOPPER_EMPTY: {
    heading: 'labware_missing_detected_when',
    message: 'load_stacker_with_correct_labware',
  },
  STACKER_SHUTTLE_EMPTY: {
    heading: 'stacker_latch_jammed_errors_occur_when',
    message: 'troubleshoot_issue_complete_retrieve_step',
  },
  STACKER_SHUTTLE_MISSING: {
    heading: 'stacker_shuttle_missing_error_occurs_when',
    message: 'load_stacker_shuttle_to_proceed',
  },
  STACKER_SHUTTLE_STORE_EMPTY: {
    heading: 'stacker_shuttle_store_empty_error_occurs_when',
    message: 'load_labware_into_labware_shuttle',
  },
  STACKER_SHUTTLE_OCCUPIED: {
    heading: 'stacker_shuttle_occupied_error_occurs_when',
    message: 'remove_labware_from_shuttle_to_proceed',
  },
  STACKER_HOPPER_OR_SHUTTLE_EMPTY: {
    heading: 'stacker_hopper_or_shuttle_empty_error_occurs_when',
    message: 'ensure_stacker_has_labware',
  },
  VACUUM_CARBOY_FULL: { message: 'waste_carboy_must_be_emptied' },
  VACUUM_PRESSURE_NOT_REACHED: { message: 'vacuum_did_not_reach_pressure' },
  VACUUM_MODULE_UNDER_VACUUM: { message: 'vacuum_module_under_vacuum' },
};

/** Why errors of this kind occur, and what helps. */
export function ErrorKindBanner({ errorKind }: { errorKind: ErrorKind }): ReactElement | null {
  const { t } = useTranslation('error_recovery');
  const texts = TEXTS[errorKind];
  // For a null entry the expression is itself null, and React renders nothing. A missing heading
  // likewise stays undefined and is not passed to t: VACUUM_CARBOY_FULL shows its message alone,
  // while GRIPPER_ERROR shows both texts.
  return (
    texts && (
      <InlineNotification
        type="alert"
        heading={texts.heading && t(texts.heading)}
        message={t(texts.message)}
      />
    )
  );
}
