// A place where the map puts creatures and objects, whichever service told of it. Main thread only.
#pragma once
#include <optional>

#include "base/values/dictionary.h"
#include "data/records/map/map_object_config.h"
#include "net/services/geo_playable.h"
#include "net/services/geolocation.h"

namespace Zal {

class PlayableLocationWrapper : public Engine::Object {
 public:
  using Strings = std::vector<std::string>;
  using ExpendedLocationEntry = OrvexNet::Geoloc::ExpendedLocationEntry;
  using PlayablePoint = OrvexNet::GeoPlayable::PlayablePoint;

  virtual std::string Id() const = 0;
  virtual double Latitude() const = 0;       // degrees
  virtual double Longitude() const = 0;      // degrees
  virtual const Strings& Types() const = 0;  // such as "park"
  virtual int64_t Prominence() const = 0;
  // None when the source doesn't know of any.
  virtual std::optional<Strings> BiomeTypes() const = 0;
  virtual double Distance() const = 0;  // to the next road
  virtual Engine::Ptr<PlayableLocationWrapper> Clone() const = 0;
  virtual void OverrideTypes(const Strings& locationTypes) = 0;

  // The smallest map cell around it, by which the map knows the place.
  uint64_t PointId() const;
  // As the choice of map objects wants it.
  MapPlace Place() const { return {PointId(), Types()}; }

  static Engine::Ptr<PlayableLocationWrapper> Adapt(const Engine::Ptr<ExpendedLocationEntry>& entry);
  static Engine::Ptr<PlayableLocationWrapper> Adapt(const Engine::Ptr<PlayablePoint>& point);
  // For places that the game makes itself, as the present source would tell them: one of the two keeps neither
  // prominence nor biomes, the other no distance.
  static Engine::Ptr<PlayableLocationWrapper> CreateForCurrentSystem(
      const std::string& id, double latitude, double longitude, double distance, const Strings& types,
      int64_t prominence, const std::optional<Strings>& biomeTypes = std::nullopt);
};

class PlayableLocationWrapperGoogle : public PlayableLocationWrapper {
 public:
  explicit PlayableLocationWrapperGoogle(Engine::Ptr<OrvexNet::Geoloc::ExpendedLocationEntry> point)
      : _point(std::move(point)) {}
  const Engine::Ptr<OrvexNet::Geoloc::ExpendedLocationEntry>& ExpendedLocationEntry() const { return _point; }

  std::string Id() const override { return _point->googlePlaceId; }
  double Latitude() const override { return _point->centerPoint.latitude; }
  double Longitude() const override { return _point->centerPoint.longitude; }
  const Strings& Types() const override { return _point->googleTypes; }
  int64_t Prominence() const override { return _point->googleProminence; }
  std::optional<Strings> BiomeTypes() const override { return _point->biomeType; }
  double Distance() const override { return 0; }
  // Shares the entry: the types of one are those of the other.
  Engine::Ptr<PlayableLocationWrapper> Clone() const override;
  void OverrideTypes(const Strings& locationTypes) override { _point->googleTypes = locationTypes; }

 private:
  Engine::Ptr<OrvexNet::Geoloc::ExpendedLocationEntry> _point;
};

class PlayableLocationWrapperMapbox : public PlayableLocationWrapper {
 public:
  static constexpr int64_t MAX_PROMINENCE = 10;

  // The point must have coordinates.
  explicit PlayableLocationWrapperMapbox(Engine::Ptr<OrvexNet::GeoPlayable::PlayablePoint> point);

  std::string Id() const override { return _point->Id; }
  double Latitude() const override { return *_point->LngLat.Y; }
  double Longitude() const override { return *_point->LngLat.X; }
  const Strings& Types() const override { return _types; }
  int64_t Prominence() const override { return MAX_PROMINENCE; }
  std::optional<Strings> BiomeTypes() const override { return std::nullopt; }
  double Distance() const override;
  // With the types that the service told.
  Engine::Ptr<PlayableLocationWrapper> Clone() const override;
  void OverrideTypes(const Strings& locationTypes) override { _types = locationTypes; }

 private:
  Engine::Ptr<OrvexNet::GeoPlayable::PlayablePoint> _point;
  Strings _types;
};

// The places of one cell, by their points' ids, in the order in which they were told.
class PlayableLocationCollectionWrapper : public Engine::Object {
 public:
  using LocationMap = Orvex::Dictionary<uint64_t, Engine::Ptr<PlayableLocationWrapper>>;

  LocationMap Locations;

  static Engine::Ptr<PlayableLocationCollectionWrapper> Adapt(
      const OrvexNet::Geoloc::PlayableLocationHeader& header);
  // Of the first group alone, and of two places at one point the first. Places without coordinates are left out.
  static Engine::Ptr<PlayableLocationCollectionWrapper> Adapt(
      const OrvexNet::GeoPlayable::GroupedPlayableLocation& location);
};

}  // namespace Zal
