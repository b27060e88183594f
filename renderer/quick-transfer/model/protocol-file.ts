/*
 * Turns the settings of a quick transfer into a Python protocol file, or into the errors that rule
 * it out. The settings first become one step with its deck, and that step feeds the position
 * check, the command creator and the Python text, so all three work from the same data. Errors
 * come back as values from two places, the position check and the creator, and no text is built
 * after either. The finished file also carries the settings themselves, as JSON inside a Python
 * string.
 */
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { consolidate } from '../../step-generation/compound/consolidate.ts';
import { distribute } from '../../step-generation/compound/distribute.ts';
import { returnsTips } from '../../step-generation/compound/equipment.ts';
import { findPositionErrors, type Side } from '../../step-generation/compound/positions.ts';
import { transfer } from '../../step-generation/compound/transfer.ts';
import {
  type CommandCreatorFailure,
  type CommandCreatorResult,
  isFailure,
} from '../../step-generation/core/creators.ts';
import type { CommandCreatorError } from '../../step-generation/core/errors.ts';
import {
  pythonLoadAdapters,
  pythonLoadLabware,
  pythonLoadLiquidClasses,
  pythonLoadPipettes,
  pythonLoadTrashBins,
  pythonLoadWasteChute,
} from '../../step-generation/python/deck.ts';
import { pythonImports, pythonMetadata, pythonRequirements } from '../../step-generation/python/header.ts';
import { indentPython } from '../../step-generation/python/values.ts';
import type { QuickTransferSummaryState } from '../types.ts';
import { getDestinationLabware } from './destination-labware.ts';
import { logProtocol } from './log-protocol.ts';
import { getQuickTransferStepArgs, type QuickTransferStep } from './protocol-step.ts';

const QUICK_TRANSFER_FILE_VERSION = '2.1.1';

/** The quick transfer as a protocol to upload, or why its settings can't work. */
export function createQuickTransferFile(
  settings: QuickTransferSummaryState,
  name?: string,
  isLogged = false,
): File | CommandCreatorFailure {
  const step = getQuickTransferStepArgs(settings);
  // Runs ahead of the creator, so the position errors of both sides come back together and a step
  // with such errors goes no further.
  const errors = findWayErrors(settings, step);
  if (errors.length > 0) return { errors };
  const result = createStep(step);
  if (isFailure(result)) return result;

  // Without a name, a volume of 20 gives "Quick Transfer 20µL". The metadata take the name as it
  // is, the file name only after cleaning.
  const protocolName = name ?? `Quick Transfer ${settings.volume}µL`;
  // The signature of `run` mentions `protocol_api`, which Python looks up when it reaches the
  // definition, so the imports have to come first.
  const text = `${[
    pythonImports(),
    pythonMetadata({ protocolName, description: describe(settings), source: 'Quick Transfer' }),
    pythonRequirements(QM3_ROBOT_TYPE),
    pythonQuickTransferRun(step, result.python ?? ''),
    pythonSettingsRecord(settings),
  ].join('\n\n')}\n`;
  // Passes on the caller's name, not the default one, so it is undefined for an unnamed transfer.
  if (isLogged) logProtocol(text, name);
  return new File([text], `${toFileName(protocolName)}.py`, { type: 'text/x-python' });
}

/** The tip comes from above to where it works, and leaves upward. Steps look at one side only. */
function findWayErrors(
  settings: QuickTransferSummaryState,
  { stepArgs }: QuickTransferStep,
): CommandCreatorError[] {
  // The step has one set of positions, but wells can differ in depth, so each chosen well is
  // checked by itself and the same kind of error can come back for several wells. A name the
  // labware lacks passes on an undefined depth.
  const findErrors = (side: Side, { wells }: LabwareDefinition, names: readonly string[]) =>
    names.flatMap(name => findPositionErrors(stepArgs, side, wells[name]?.depth));
  return [
    ...findErrors('aspirate', settings.source, settings.sourceWells),
    ...findErrors('dispense', getDestinationLabware(settings), settings.destinationWells),
  ];
}

function describe(settings: QuickTransferSummaryState): string {
  const [from, to] = [settings.source, getDestinationLabware(settings)].map(
    ({ metadata }) => metadata.displayName,
  );
  return `This quick transfer moves liquids from a ${from} to a ${to}`;
}

/** Some of what names may hold would lead to another folder, or end the name. */
function toFileName(protocolName: string): string {
  // "Plate 1/2" becomes "Plate 1_2". The `u` flag is needed for `\p{Cc}`, which stands for control
  // characters.
  return protocolName.replace(/[/\\\p{Cc}]/gu, '_');
}

function pythonQuickTransferRun(step: QuickTransferStep, stepText: string): string {
  const { stepArgs, invariantContext, initialRobotState } = step;
  const { labwareEntities, moduleEntities, pipetteEntities } = invariantContext;
  const { labware, modules, pipettes } = initialRobotState;
  // Python runs these from top to bottom, so what the step uses is loaded before it. Sections
  // without text are filtered out, or they would leave extra blank lines.
  const sections = [
    pythonLoadAdapters(moduleEntities, labwareEntities, labware),
    pythonLoadLabware(modules, moduleEntities, labwareEntities, labware),
    pythonLoadPipettes(pipetteEntities, pipettes),
    pythonLoadTrashBins(invariantContext.trashBinEntities),
    pythonLoadWasteChute(invariantContext.wasteChuteEntities),
    pythonLoadLiquidClasses(stepArgs.liquidClass === null ? [] : [stepArgs.liquidClass]),
    `# ${stepArgs.commandCreatorFnName.toUpperCase()} STEP\n\n${stepText}\n${pythonDropTip(step)}`,
  ].filter(Boolean);
  return `def run(protocol: protocol_api.ProtocolContext):\n${indentPython(sections.join('\n\n'))}`;
}

function createStep({
  stepArgs,
  invariantContext,
  initialRobotState,
}: QuickTransferStep): CommandCreatorResult {
  // The name tells the argument types apart, so each case hands its creator the type it takes.
  // There is no default, which lets the compiler point here when a kind of step is added.
  switch (stepArgs.commandCreatorFnName) {
    case 'transfer':
      return transfer(stepArgs, invariantContext, initialRobotState);
    case 'consolidate':
      return consolidate(stepArgs, invariantContext, initialRobotState);
    case 'distribute':
      return distribute(stepArgs, invariantContext, initialRobotState);
  }
}

/** Steps keep their last tip. */
function pythonDropTip({ stepArgs, invariantContext }: QuickTransferStep): string {
  // The empty text leaves the step without a drop. Otherwise any trash bin on the deck wins over
  // the chute, which has to be named in the call.
  if (returnsTips(stepArgs, invariantContext)) return '';
  return Object.keys(invariantContext.trashBinEntities).length > 0
    ? 'pipette.drop_tip()'
    : 'pipette.drop_tip(waste_chute)';
}

/** As one text that Python leaves as it is: the quotes that end it can't follow each other in JSON. */
function pythonSettingsRecord(settings: QuickTransferSummaryState): string {
  const record = { name: 'quillmark/quick-transfer', version: QUICK_TRANSFER_FILE_VERSION, data: settings };
  // A quote in a name, as in a"b, is a\"b in JSON and a\\"b here. Python reads the doubled
  // backslash as one and so gets the JSON back; without the doubling it would drop the backslash
  // and the JSON would no longer parse.
  return `\nDESIGNER_APPLICATION = """${JSON.stringify(record).replaceAll('\\', '\\\\')}"""`;
}
