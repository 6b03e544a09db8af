// A live event that dresses the map up for a season.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/map/radar_setting.h"

namespace Zal {

struct RadarSettingsEvent : Orvex::GlimraEvent {
  Zal::RadarSceneSettingEnum RadarSceneSettingEnum = Zal::RadarSceneSettingEnum::Default;

  std::string GetDescription() const override { return "Radar settings for map creation"; }
  void Describe(Fields& fields) override { fields("rsse", RadarSceneSettingEnum); }
};

}  // namespace Zal
