"""Sets up a PCR on the older robot and runs it in the thermocycler."""

metadata = {
    "protocolName": "PCR set-up and run",
    "author": "Jonas Weber, Molecular Diagnostics",
    "description": "Distributes master mix, adds 16 templates from cooled tubes and runs 35 cycles.",
    "apiLevel": "2.18",
}
requirements = {"robotType": "VA-2"}

SAMPLES = 16


def run(protocol):
    thermocycler = protocol.load_module("thermocyclerModuleV1")
    cooler = protocol.load_module("temperatureModuleV2", 1)
    plate = thermocycler.load_labware("nest_96_wellplate_100ul_pcr_full_skirt", label="PCR plate")
    tubes = cooler.load_labware("quillmark_24_aluminumblock_nest_1.5ml_snapcap", label="Templates and master mix")
    small_tips = protocol.load_labware("quillmark_96_filtertiprack_20ul", 4)
    large_tips = protocol.load_labware("quillmark_96_filtertiprack_200ul", 5)
    p20 = protocol.load_instrument("p20_single_gen2", "left", tip_racks=[small_tips])
    p300 = protocol.load_instrument("p300_single_gen2", "right", tip_racks=[large_tips])

    template = protocol.define_liquid("Template DNA", "10 ng/µL")
    mix = protocol.define_liquid("Master mix", "Polymerase, dNTPs, primers", "#d64545")
    templates = tubes.wells()[:SAMPLES]
    master_mix = tubes["D6"]
    tubes.load_liquid(templates, 50, template)
    master_mix.load_liquid(mix, 500)

    cooler.set_temperature(4)
    thermocycler.open_lid()
    thermocycler.set_block_temperature(4)
    targets = plate.wells()[:SAMPLES]

    p300.distribute(20, master_mix, targets, disposal_volume=10)
    p20.transfer(5, templates, targets, new_tip="always", mix_after=(3, 15), blow_out=True,
                 blowout_location="destination well")

    protocol.pause("Seal the plate before the lid closes.")
    thermocycler.close_lid()
    thermocycler.set_lid_temperature(105)
    thermocycler.set_block_temperature(95, hold_time_minutes=3, block_max_volume=25)
    thermocycler.execute_profile(
        steps=[
            {"temperature": 95, "hold_time_seconds": 15},
            {"temperature": 58, "hold_time_seconds": 30},
            {"temperature": 72, "hold_time_seconds": 45},
        ],
        repetitions=35,
        block_max_volume=25,
    )
    thermocycler.set_block_temperature(72, hold_time_minutes=5, block_max_volume=25)
    thermocycler.set_block_temperature(4)
    thermocycler.deactivate_lid()
    thermocycler.open_lid()
    cooler.deactivate()
