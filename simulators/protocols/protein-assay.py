"""Filters lysates and measures their protein in a plate that a stacker hands out."""

from quillmark import protocol_api

metadata = {
    "protocolName": "Filtered lysates, protein assay",
    "author": "Protein Core Facility",
    "description": "Draws lysates through a filter plate, mixes them with dye in a fresh plate from the stacker and "
    "measures them. Needs the gripper, a stacker, a vacuum module, a plate reader and the camera.",
}
requirements = {"robotType": "Zevo", "apiLevel": "2.23"}

SAMPLES_IN_LAST_COLUMN = 3
LYSATE_VOLUME = 60
DYE_VOLUME = 140


def run(protocol: protocol_api.ProtocolContext):
    vacuum = protocol.load_module("vacuumModuleV1", "A3")
    reader = protocol.load_module("absorbanceReaderV1", "C3")
    stacker = protocol.load_module("zevoStackerModuleV1", "D4")
    stacker.set_stored_labware("corning_96_wellplate_360ul_flat", count=4, lid="corning_96_wellplate_360ul_lid")

    filtrates = vacuum.load_labware("corning_96_wellplate_360ul_flat", label="Filtrates")
    collar = protocol.load_adapter("quillmark_vacuum_manifold_collar_short", vacuum.manifold_dock)
    filter_plate = collar.load_labware("millipore_96_wellplate_300ul_filter", label="Filter plate")
    lysates = protocol.load_labware("nest_96_wellplate_2ml_deep", "C1", label="Lysates")
    dye_reservoir = protocol.load_labware("nest_12_reservoir_15ml", "C2", label="Dye")
    tips = protocol.load_labware("quillmark_zevo_96_tiprack_200ul", "B1")
    partial_tips = protocol.load_labware("quillmark_zevo_96_tiprack_200ul", "B2", label="Tips for the last column")
    protocol.load_lid_stack("quillmark_zuved_universal_lid", "D2", quantity=3)
    protocol.load_trash_bin("A1")
    pipette = protocol.load_instrument("zevo_8channel_1000", "left", tip_racks=[tips])

    lysate = protocol.define_liquid("Lysate", "Cleared at 15,000 x g", "#b05c9e")
    dye = protocol.define_liquid("Dye", "Coomassie, ready to use", "#3b6ea5")
    lysates.load_liquid(lysates.columns()[0] + lysates.columns()[1][:SAMPLES_IN_LAST_COLUMN], 400, lysate)
    dye_reservoir["A1"].load_liquid(dye, 9000)

    protocol.comment("Filtering")
    protocol.move_labware(collar, filtrates, use_gripper=True)
    pipette.transfer(LYSATE_VOLUME, lysates["A1"], filter_plate["A1"], new_tip="always")
    pipette.configure_nozzle_layout(
        protocol_api.PARTIAL_COLUMN, start="H1", end="F1", tip_racks=[partial_tips]
    )
    pipette.pick_up_tip(partial_tips["C1"])
    pipette.aspirate(LYSATE_VOLUME, lysates["C2"])
    pipette.dispense(LYSATE_VOLUME, filter_plate["C2"])
    pipette.drop_tip()
    pipette.configure_nozzle_layout(protocol_api.ALL, tip_racks=[tips])
    vacuum.close_vent()
    vacuum.set_pressure(-300, duration=30)
    vacuum.stop()
    vacuum.open_vent()
    protocol.move_labware(collar, vacuum.manifold_dock, use_gripper=True)

    protocol.comment("Mixing with dye")
    plate = stacker.retrieve()
    protocol.move_labware(plate, "B3", use_gripper=True)
    protocol.move_lid(plate, "D3", use_gripper=True)
    pipette.transfer(DYE_VOLUME, dye_reservoir["A1"], plate.rows()[0][:2], new_tip="once")
    pipette.transfer(40, filtrates.rows()[0][:2], plate.rows()[0][:2], mix_after=(3, 100), new_tip="always")
    protocol.capture_image("Plate before the measurement")

    reader.close_lid()
    reader.initialize("single", [595])
    reader.open_lid()
    protocol.move_labware(plate, reader, use_gripper=True)
    reader.close_lid()
    values = reader.read(export_filename="protein-assay")
    protocol.comment(f"First well: {values[595]['A1']}")
    reader.open_lid()
    protocol.move_labware(plate, "B3", use_gripper=True)
    protocol.pause("Take the measured plate away.")
