// The live events of tours: the month's theme, and the week's chain of battles.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/record.h"

namespace Zal {

struct TourEvent : Orvex::GlimraEvent {
  std::string ThemeLoc;  // a localisation key
  std::string BannerImageCdnPath;

  std::string GetDescription() const override { return "Event for the Tour monthly parameters"; }
  void Describe(Fields& fields) override;
};

}  // namespace Zal
