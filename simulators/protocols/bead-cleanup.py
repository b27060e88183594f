"""Cleans up PCR products with magnetic beads, for sequencing."""

from quillmark import protocol_api

metadata = {
    "protocolName": "Bead clean-up of PCR products",
    "author": "Sequencing Core Facility",
    "description": "Binds DNA to magnetic beads, washes it twice with ethanol and elutes it into a cooled plate. "
    "Needs the gripper, a heater-shaker, a temperature module and a magnetic block.",
}
requirements = {"robotType": "Zevo", "apiLevel": "2.23"}

COLUMNS = 3
SAMPLE_VOLUME = 50
BEAD_RATIO = 1.8


def run(protocol: protocol_api.ProtocolContext):
    shaker = protocol.load_module("heaterShakerModuleV1", "D1")
    cooler = protocol.load_module("temperatureModuleV2", "D3")
    magnet = protocol.load_module("magneticBlockV1", "C2")

    shaker_adapter = shaker.load_adapter("quillmark_96_pcr_adapter")
    sample_plate = shaker_adapter.load_labware("armadillo_96_wellplate_200ul_pcr_full_skirt", label="PCR products")
    elution_plate = cooler.load_adapter("quillmark_96_well_aluminum_block").load_labware(
        "armadillo_96_wellplate_200ul_pcr_full_skirt", label="Clean DNA"
    )
    reagents = protocol.load_labware("nest_12_reservoir_15ml", "C3", label="Reagents")
    tips = [protocol.load_labware("quillmark_zevo_96_filtertiprack_200ul", slot) for slot in ("A1", "A2")]
    protocol.load_trash_bin("A3")
    pipette = protocol.load_instrument("zevo_8channel_1000", "right", tip_racks=tips)

    dna = protocol.define_liquid("PCR product", "Amplicons, 400 bp", "#6c5ce7")
    bead_liquid = protocol.define_liquid("Magnetic beads", "Bring to room temperature and shake well", "#8d5524")
    ethanol_liquid = protocol.define_liquid("Ethanol 80 %", "Prepare freshly", "#f5d76e")
    buffer_liquid = protocol.define_liquid("Elution buffer", "10 mM Tris, pH 8.5", "#7fc8f8")

    beads, ethanol, buffer = reagents["A1"], reagents["A3"], reagents["A5"]
    waste = reagents["A12"]
    beads.load_liquid(bead_liquid, 3000)
    ethanol.load_liquid(ethanol_liquid, 12000)
    buffer.load_liquid(buffer_liquid, 2000)
    samples = sample_plate.rows()[0][:COLUMNS]
    for column in sample_plate.columns()[:COLUMNS]:
        sample_plate.load_liquid(column, SAMPLE_VOLUME, dna)

    def move_to_magnet():
        shaker.open_labware_latch()
        protocol.move_labware(sample_plate, magnet, use_gripper=True)

    def shake(seconds, rpm):
        shaker.close_labware_latch()
        shaker.set_and_wait_for_shake_speed(rpm)
        protocol.delay(seconds=seconds)
        shaker.deactivate_shaker()

    cooler.start_set_temperature(4)
    shaker.close_labware_latch()

    protocol.comment("Binding DNA to the beads")
    pipette.transfer(SAMPLE_VOLUME * BEAD_RATIO, beads, samples, mix_before=(3, 100), mix_after=(5, 80), new_tip="always")
    shake(seconds=300, rpm=1200)

    move_to_magnet()
    protocol.delay(minutes=2, msg="Waiting until the beads have settled")
    pipette.transfer(130, samples, waste, new_tip="always")

    for wash in range(2):
        protocol.comment(f"Wash {wash + 1} of 2")
        pipette.transfer(150, ethanol, samples, new_tip="always")
        protocol.delay(seconds=30)
        pipette.transfer(150, samples, waste, new_tip="always")
    protocol.delay(minutes=3, msg="Drying the beads")

    protocol.comment("Eluting")
    protocol.pause("Check that the beads are dry: they look matt, not shiny.")
    shaker.open_labware_latch()
    protocol.move_labware(sample_plate, shaker_adapter, use_gripper=True)
    shaker.close_labware_latch()
    pipette.transfer(32, buffer, samples, mix_after=(10, 25), new_tip="always")
    shake(seconds=120, rpm=1800)
    move_to_magnet()
    protocol.delay(minutes=2)
    cooler.await_temperature(4)
    pipette.transfer(30, samples, elution_plate.rows()[0][:COLUMNS], new_tip="always")
