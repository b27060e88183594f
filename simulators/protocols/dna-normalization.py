"""Brings DNA samples to one concentration, as a table from the spectrophotometer says."""

from quillmark import protocol_api

metadata = {
    "protocolName": "DNA normalization from a CSV file",
    "author": "Sequencing Core Facility",
    "description": "Reads well, concentration (ng/µL) and sample volume from a CSV file and dilutes every sample "
    "to the target concentration. Try it with dna-concentrations.csv.",
}
requirements = {"robotType": "Zevo", "apiLevel": "2.23"}


def add_parameters(parameters: protocol_api.ParameterContext):
    parameters.add_csv_file(
        display_name="Measured concentrations",
        variable_name="concentrations",
        description="Columns: well, ng/µL, µL to take.",
    )
    parameters.add_int(
        display_name="Target concentration",
        variable_name="target",
        default=10,
        minimum=1,
        maximum=50,
        unit="ng/µL",
    )


def run(protocol: protocol_api.ProtocolContext):
    small_tips = protocol.load_labware("quillmark_zevo_96_filtertiprack_50ul", "A1")
    large_tips = protocol.load_labware("quillmark_zevo_96_filtertiprack_200ul", "A2")
    samples = protocol.load_labware("biorad_96_wellplate_200ul_pcr", "C1", label="DNA samples")
    normalized = protocol.load_labware("biorad_96_wellplate_200ul_pcr", "C2", label="Normalized DNA")
    buffer_tube = protocol.load_labware("quillmark_10_tuberack_nest_4x50ml_6x15ml_conical", "C3")["A1"]
    protocol.load_waste_chute()
    small = protocol.load_instrument("zevo_1channel_50", "left", tip_racks=[small_tips])
    large = protocol.load_instrument("zevo_1channel_1000", "right", tip_racks=[large_tips])

    water = protocol.define_liquid("Elution buffer", "10 mM Tris, pH 8.5", "#7fc8f8")
    buffer_tube.load_liquid(water, 12000)

    _header, *rows = protocol.params.concentrations.parse_as_csv()
    plan = []
    for well, concentration, volume in rows:
        diluted = float(volume) * float(concentration) / protocol.params.target
        plan.append((well, float(volume), max(0, round(diluted - float(volume), 1))))

    protocol.comment(f"Normalizing {len(plan)} samples to {protocol.params.target} ng/µL")
    large.pick_up_tip()
    for well, _, buffer_volume in plan:
        if buffer_volume >= 5:
            large.transfer(buffer_volume, buffer_tube, normalized[well], new_tip="never")
    large.drop_tip()

    for well, volume, _ in plan:
        small.transfer(volume, samples[well], normalized[well], mix_after=(3, 20), new_tip="always")
