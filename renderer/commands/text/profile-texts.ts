/*
 * Builds profile texts as data rather than as one string, so that a view can lay out the heading
 * and the steps beneath it separately. The command type picks a builder, which reads the list from
 * the params, counts it for the heading and translates its entries. Plain thermocycler profiles
 * give a flat list of strings; the extended and vacuum ones share a generic walk that keeps cycles
 * as nested entries. The kind field of the results tells these shapes apart.
 */
import { formatDurationLong } from '#core/helpers/times.ts';
import type {
  ProfileCycle,
  RunTimeCommand,
  ThermocyclerProfileStep,
  VacuumProfileStep,
} from '#definitions/protocol/types.ts';
import type { TranslateCommand } from './command-text-data.ts';

/* Texts of temperature and vacuum profiles: a heading, and what they go through. */

export interface ProfileStepText {
  kind: 'step';
  stepText: string;
}

export interface ProfileCycleText {
  kind: 'cycle';
  cycleText: string;
  /**
   * Holds steps only, so the nesting never goes deeper than one level.
   */
  stepTexts: ProfileStepText[];
}

export type ProfileElementText = ProfileStepText | ProfileCycleText;

export interface RunProfileText {
  kind: 'thermocycler/runProfile';
  commandText: string;
  /**
   * Plain strings suffice here, since this command's profile is a list of steps without cycles.
   */
  stepTexts: string[];
}

export interface ExtendedProfileText {
  /**
   * Repeats the command type. As the discriminant of ProfileText, it tells a reader whether
   * stepTexts or profileElementTexts is present.
   */
  kind:
    | 'thermocycler/runExtendedProfile'
    | 'thermocycler/startRunExtendedProfile'
    | 'vacuumModule/startRunProfile';
  commandText: string;
  profileElementTexts: ProfileElementText[];
}

export type ProfileText = RunProfileText | ExtendedProfileText;

interface ProfileInput {
  command: RunTimeCommand;
  t: TranslateCommand;
}

export function getProfileText(input: ProfileInput): ProfileText | undefined {
  // Other command types match no case and give undefined.
  switch (input.command.commandType) {
    case 'thermocycler/runProfile':
      return getThermocyclerRunProfileText(input);
    case 'thermocycler/runExtendedProfile':
      return getThermocyclerRunExtendedProfileText(input);
    case 'thermocycler/startRunExtendedProfile':
      return getThermocyclerStartRunExtendedProfileText(input);
    case 'vacuumModule/startRunProfile':
      return getVacuumRunProfileText(input);
  }
}

function getThermocyclerRunProfileText({ command, t }: ProfileInput): RunProfileText {
  // An absent profile is treated as an empty one: the heading then counts 0 steps and the list
  // below it is empty.
  const { profile = [] } = command.params as { profile?: ThermocyclerProfileStep[] };
  return {
    kind: 'thermocycler/runProfile',
    commandText: t('tc_starting_profile', { stepCount: profile.length }),
    stepTexts: profile.map(step => getTemperatureStepText(step, t)),
  };
}

function getThermocyclerRunExtendedProfileText({ command, t }: ProfileInput): ExtendedProfileText {
  const elements = getTemperatureElements(command);
  // A cycle counts as one element, whatever it contains: two single steps and one cycle of three
  // steps make an elementCount of 3, not 5.
  return {
    kind: 'thermocycler/runExtendedProfile',
    commandText: t('tc_starting_extended_profile', { elementCount: elements.length }),
    profileElementTexts: getTemperatureElementTexts(elements, t),
  };
}

function getThermocyclerStartRunExtendedProfileText({ command, t }: ProfileInput): ExtendedProfileText {
  const elements = getTemperatureElements(command);
  return {
    kind: 'thermocycler/startRunExtendedProfile',
    commandText: t('tc_starting_extended_profile_in_background', { elementCount: elements.length }),
    profileElementTexts: getTemperatureElementTexts(elements, t),
  };
}

function getVacuumRunProfileText({ command, t }: ProfileInput): ExtendedProfileText {
  const { steps } = command.params as { steps?: ProfileElement<VacuumProfileStep>[] };
  // A missing list gets the generic heading without a number. An empty list is still truthy, so it
  // gets the counting heading with 0.
  return {
    kind: 'vacuumModule/startRunProfile',
    commandText: steps
      ? t('running_vacuum_module_profile', { elementCount: steps.length })
      : t('running_vacuum_module_profile_generic'),
    profileElementTexts: getElementTexts(
      steps ?? [],
      repetitions => t('vacuum_run_profile_cycle', { repetitions }),
      step => getVacuumStepText(step, t),
    ),
  };
}

type ProfileElement<Step> = Step | ProfileCycle<Step>;

function getTemperatureElements(command: RunTimeCommand): ProfileElement<ThermocyclerProfileStep>[] {
  // The params are loosely typed, so the cast states the expected shape without checking it. Null
  // and undefined both become an empty list.
  return (command.params.profileElements as ProfileElement<ThermocyclerProfileStep>[] | undefined) ?? [];
}

function getTemperatureElementTexts(
  elements: ProfileElement<ThermocyclerProfileStep>[],
  t: TranslateCommand,
): ProfileElementText[] {
  return getElementTexts(
    elements,
    repetitions => t('tc_starting_extended_profile_cycle', { repetitions }),
    step => getTemperatureStepText(step, t),
  );
}

/**
 * Serves both temperature and vacuum profiles; the callbacks supply the wording. Step must be an
 * object type because the "in" test below needs an object on its right-hand side.
 */
function getElementTexts<Step extends object>(
  elements: ProfileElement<Step>[],
  getCycleText: (repetitions: number) => string,
  getStepText: (step: Step) => string,
): ProfileElementText[] {
  const toStep = (step: Step): ProfileStepText => ({ kind: 'step', stepText: getStepText(step) });
  // The repetitions property is what marks a cycle, so a step type must never have a property of
  // that name. { repetitions: 30, steps: [a, b] } becomes one cycle entry with two step texts: the
  // 30 appears in cycleText, and the steps aren't repeated.
  return elements.map(element =>
    'repetitions' in element
      ? { kind: 'cycle', cycleText: getCycleText(element.repetitions), stepTexts: element.steps.map(toStep) }
      : toStep(element),
  );
}

function getTemperatureStepText(
  { celsius, holdSeconds }: ThermocyclerProfileStep,
  t: TranslateCommand,
): string {
  // Trimmed so that a value that comes out empty at either end of the sentence leaves no stray
  // space.
  return t('tc_run_profile_steps', { celsius, duration: formatHold(holdSeconds) }).trim();
}

function getVacuumStepText(step: VacuumProfileStep, t: TranslateCommand): string {
  const duration = formatHold(step.holdSeconds);
  // Only an undefined pressure makes this a power step, so a gauge pressure of 0 is still shown as
  // a pressure. Likewise a power of 0 is kept, and just a missing one becomes empty.
  return step.gaugePressureMbar === undefined
    ? t('vacuum_run_profile_power_step', { power: step.percentPower ?? '', duration }).trim()
    : t('vacuum_run_profile_pressure_step', { pressure: step.gaugePressureMbar, duration }).trim();
}

function formatHold(seconds: number): string {
  return formatDurationLong({ seconds });
}
