// Playing without GPS: the game picks one of some fixed places for the player.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct GpsLessConfiguration : Record {
  static constexpr std::string_view CONFIG_KEY = "GPS_LESS_CFG";

  // What is said about the mode, and what to children.
  DataLink<NarrativeData> GpsLessModeInfo;
  DataLink<NarrativeData> GpsLessModeInfoCoppa;

  void Describe(Fields& fields) override;
};
using GpsLessConfigurationWrapper = AuthoredObjectWrapper<GpsLessConfiguration>;

struct GpsLessLocationData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_GPSLESS_LOC";

  std::string DevName;
  std::string Continent;
  // Texts, which are more precise than the numbers of authored data. "0.0" stands for a missing one.
  std::string Latitude = "0.0";
  std::string Longitude = "0.0";
  float Radius = 0;  // in degrees: about how far from there players may begin

  // 0, and an error, for a text that is no number.
  double GetLatitude() const;
  double GetLongitude() const;
  bool IsValid() const;

  void Describe(Fields& fields) override;
};
using GpsLessLocationDataWrapper = AuthoredObjectWrapper<GpsLessLocationData>;

}  // namespace Zal
