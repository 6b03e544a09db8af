// What the data says of the cutouts of some devices' screens. The interface keeps clear of them without it.
#pragma once
#include "core/device/layout_pattern.h"
#include "data/records/record.h"

namespace Zal {

struct LayoutPatternData : Record, LayoutSettings {
  void Describe(Fields& fields) override;
};

}  // namespace Zal
