// Live events that put objects at real places of the map while they run.
#pragma once
#include "commands/live_events/map_object_config_object.h"

namespace Zal {

class IPointOfInterestEvent : public Orvex::GlimraEvent {
 public:
  bool CanShowOutOfRange = false;
  TemplateLink PrefabOutOfRange;     // how the object looks from afar
  std::string CountryCodeWhiteList;  // codes with commas between them; empty for everywhere

  bool IsValid() const;
  const std::string& GetTrackingId() const { return TrackingId; }
  const TimeTable& GetActual() const { return Actual; }
  // None for an event that lacks it, and that no place can have.
  virtual Ptr<IMapObjectConfig> GetConfiguration() const = 0;
  virtual std::string GetConfigurationGuid() const = 0;
  bool GetCanShowOutOfRange() const { return CanShowOutOfRange; }
  std::optional<AssetIdentifier> GetPrefabOutOfRange() const { return PrefabOutOfRange.GetNoWarning(); }
  const std::string& GetCountryCodeWhiteList() const { return CountryCodeWhiteList; }

  void Describe(Fields& fields) override;

 private:
  virtual const char* Kind() const = 0;
};

// With an authored configuration.
class PointOfInterestEvent : public IPointOfInterestEvent {
 public:
  DataLink<MapObjectConfig> Configuration;

  Ptr<IMapObjectConfig> GetConfiguration() const override { return Configuration.GetNoWarning(); }
  std::string GetConfigurationGuid() const override { return Configuration.Guid; }
  std::string GetDescription() const override { return "This is a Glimra Point of Interest Event"; }
  std::string Validate() const override;
  void Describe(Fields& fields) override;

 private:
  const char* Kind() const override { return "PointOfInterestEvent"; }
};

// With a configuration of its own.
class PointOfInterestEventV2 : public IPointOfInterestEvent {
 public:
  Ptr<MapObjectConfigObject> Configuration;

  Ptr<IMapObjectConfig> GetConfiguration() const override { return Configuration; }
  std::string GetConfigurationGuid() const override { return Configuration ? Configuration->Guid : ""; }
  std::string GetDescription() const override { return "This is a Glimra PointOfInterestEventV2"; }
  void Describe(Fields& fields) override;

 private:
  const char* Kind() const override { return "PointOfInterestEventV2"; }
};

}  // namespace Zal
