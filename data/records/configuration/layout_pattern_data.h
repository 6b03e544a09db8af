// How the interface keeps clear of the cutouts of some devices' screens.
#pragma once
#include "core/device/layout_pattern.h"
#include "data/records/record.h"

namespace Zal {

struct LayoutPatternData : Record, LayoutSettings {
  void Describe(Fields& fields) override;
};

}  // namespace Zal
