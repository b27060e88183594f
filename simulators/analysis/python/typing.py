"""Names for annotations, which this small Python never evaluates."""


class _Anything:
    def __getitem__(self, _):
        return self

    def __call__(self, *values):
        return values[-1] if values else self


def __getattr__(_name):
    return _Anything()
