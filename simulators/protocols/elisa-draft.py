"""A draft that can't run yet: two things share one slot."""

from quillmark import protocol_api

metadata = {
    "protocolName": "ELISA, first draft",
    "author": "Mara Lindqvist, Assay Development",
    "description": "Coats a plate with antibody. The analysis finds that the wash reservoir has no free slot.",
}
requirements = {"robotType": "Zevo", "apiLevel": "2.23"}


def run(protocol: protocol_api.ProtocolContext):
    tips = protocol.load_labware("quillmark_zevo_96_tiprack_200ul", "B2")
    plate = protocol.load_labware("corning_96_wellplate_360ul_flat", "C2", label="ELISA plate")
    antibody = protocol.load_labware("nest_12_reservoir_15ml", "D2", label="Antibodies")
    wash = protocol.load_labware("nest_1_reservoir_195ml", "C2", label="Wash buffer")
    protocol.load_trash_bin("A3")
    pipette = protocol.load_instrument("zevo_8channel_1000", "left", tip_racks=[tips])

    pipette.distribute(100, antibody["A1"], plate.rows()[0])
    protocol.delay(minutes=60, msg="Coating")
    pipette.transfer(200, wash["A1"], plate.rows()[0], new_tip="once")
