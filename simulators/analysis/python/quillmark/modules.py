"""The modules a protocol can load, each with the commands it understands."""

from .labware import Labware, ManifoldDock, Place
from .robot import run


class Module(Place):
    """`family` is the first part of the module's commands."""

    family = ""

    def __init__(self, result):
        self.id = result["moduleId"]
        self.model = result["model"]
        self.location = {"moduleId": self.id}

    def _run(self, command, **params):
        return run(f"{self.family}/{command}", moduleId=self.id, **params)


class MagneticBlock(Module):
    pass


class MagneticModule(Module):
    family = "magneticModule"

    def engage(self, height_from_base=0):
        self._run("engage", height=height_from_base)

    def disengage(self):
        self._run("disengage")


class TemperatureModule(Module):
    family = "temperatureModule"

    def set_temperature(self, celsius):
        self.start_set_temperature(celsius)
        self.await_temperature(celsius)

    def start_set_temperature(self, celsius):
        self._run("setTargetTemperature", celsius=celsius)

    def await_temperature(self, celsius):
        self._run("waitForTemperature", celsius=celsius)

    def deactivate(self):
        self._run("deactivate")


class Thermocycler(Module):
    family = "thermocycler"

    def open_lid(self):
        self._run("openLid")

    def close_lid(self):
        self._run("closeLid")

    def set_lid_temperature(self, temperature):
        self._run("setTargetLidTemperature", celsius=temperature)
        self._run("waitForLidTemperature")

    def set_block_temperature(self, temperature, hold_time_seconds=0, hold_time_minutes=0, block_max_volume=None):
        hold_time = hold_time_minutes * 60 + hold_time_seconds
        self._run("setTargetBlockTemperature", celsius=temperature, holdTimeSeconds=hold_time or None,
                  blockMaxVolumeUl=block_max_volume)
        self._run("waitForBlockTemperature")

    def execute_profile(self, steps, repetitions, block_max_volume=None):
        cycle = [
            {
                "celsius": step["temperature"],
                "holdSeconds": step.get("hold_time_minutes", 0) * 60 + step.get("hold_time_seconds", 0),
            }
            for step in steps
        ]
        self._run("runExtendedProfile", profileElements=[{"repetitions": repetitions, "steps": cycle}],
                  blockMaxVolumeUl=block_max_volume)

    def deactivate_lid(self):
        self._run("deactivateLid")

    def deactivate_block(self):
        self._run("deactivateBlock")

    def deactivate(self):
        self.deactivate_lid()
        self.deactivate_block()


class HeaterShaker(Module):
    family = "heaterShaker"

    def set_and_wait_for_temperature(self, celsius):
        self.set_target_temperature(celsius)
        self.wait_for_temperature()

    def set_target_temperature(self, celsius):
        self._run("setTargetTemperature", celsius=celsius)

    def wait_for_temperature(self):
        self._run("waitForTemperature")

    def set_and_wait_for_shake_speed(self, rpm):
        self._run("setAndWaitForShakeSpeed", rpm=rpm)

    def open_labware_latch(self):
        self._run("openLabwareLatch")

    def close_labware_latch(self):
        self._run("closeLabwareLatch")

    def deactivate_shaker(self):
        self._run("deactivateShaker")

    def deactivate_heater(self):
        self._run("deactivateHeater")


class AbsorbanceReader(Module):
    family = "absorbanceReader"
    _wavelengths = []

    def open_lid(self):
        self._run("openLid")

    def close_lid(self):
        self._run("closeLid")

    def initialize(self, mode, wavelengths, reference_wavelength=None):
        self._run("initialize", measureMode=mode, sampleWavelengths=wavelengths,
                  referenceWavelength=reference_wavelength)
        self._wavelengths = wavelengths

    def read(self, export_filename=None):
        """By wavelength and well; nothing is measured while a protocol is only analysed."""
        self._run("read", fileName=export_filename)
        wells = [f"{row}{column}" for row in "ABCDEFGH" for column in range(1, 13)]
        return {wavelength: {well: 0 for well in wells} for wavelength in self._wavelengths}


class Stacker(Module):
    family = "zevoStacker"

    def set_stored_labware(self, load_name, count=None, lid=None, namespace=None, version=None):
        def kind(name):
            return None if name is None else {"loadName": name, "namespace": namespace, "version": version}

        self._run("setStoredLabware", primaryLabware=kind(load_name), lidLabware=kind(lid), initialCount=count)

    def retrieve(self):
        result = self._run("retrieve")
        labware = Labware(result["labwareId"], self)
        if result.get("lidId"):
            labware.lid = Labware(result["lidId"], labware)
        return labware

    def store(self):
        self._run("store")

    def fill(self, count=None, message=None):
        self._run("fill", count=count, message=message)

    def empty(self, message=None):
        self._run("empty", message=message)


class VacuumModule(Module):
    family = "vacuumModule"
    manifold_dock = ManifoldDock()

    def set_pressure(self, gauge_pressure, duration=None):
        self._run("startSetVacuumPressure", gaugePressure=gauge_pressure, duration=duration)

    def set_power(self, percent, duration=None):
        self._run("startSetVacuumPower", percentPower=percent, duration=duration)

    def stop(self):
        self._run("stopVacuum")

    def open_vent(self):
        self._run("openVent")

    def close_vent(self):
        self._run("closeVent")


MODULES = {
    "magneticModuleV1": MagneticModule,
    "magneticModuleV2": MagneticModule,
    "magneticBlockV1": MagneticBlock,
    "temperatureModuleV1": TemperatureModule,
    "temperatureModuleV2": TemperatureModule,
    "thermocyclerModuleV1": Thermocycler,
    "thermocyclerModuleV2": Thermocycler,
    "heaterShakerModuleV1": HeaterShaker,
    "absorbanceReaderV1": AbsorbanceReader,
    "zevoStackerModuleV1": Stacker,
    "vacuumModuleV1": VacuumModule,
}
