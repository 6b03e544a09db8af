// An amount of storage with the unit in which it is shown: DecimalStorageValue(1'500'000, DecimalStorageUnits::MB) has the
// value 1.5.
#pragma once
#include <cmath>
#include <cstdint>

namespace Kestova {

enum class DecimalStorageUnits { B, KB, MB, GB, TB };
enum class BinaryStorageUnits { B, KiB, MiB, GiB, TiB };

template <class Unit, int STEP>
struct StorageValue {
  static double BytesIn(Unit unit) { return std::pow(double(STEP), double(unit)); }

  double As(Unit unit) const { return double(Bytes) / BytesIn(unit); }
  static uint64_t From(Unit unit, double value) { return uint64_t(BytesIn(unit) * value); }

  double Value() const { return As(Units); }
  void SetValue(double value) { Bytes = From(Units, value); }

  uint64_t Bytes = 0;
  Unit Units = {};
};

using DecimalStorageValue = StorageValue<DecimalStorageUnits, 1000>;
using BinaryStorageValue = StorageValue<BinaryStorageUnits, 1024>;

}  // namespace Kestova
