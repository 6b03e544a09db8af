// Counts what the player does with a creature in his own surroundings, from his coming to his going, and reports it then.
#pragma once
#include "core/singleton/component_singleton.h"
#include "data/records/creatures/creature_static_data.h"

namespace Zal {

struct ArSessionEndParameters {
  std::string CreatureName, CreatureId, CreatureRarity, CreatureSkinDevName;
  int64_t StartEpoch = 0, Duration = 0;  // seconds
  int32_t NumberOfPicturesSaved = 0, NumberOfPicturesShared = 0;
  int32_t NumberOfVideosSaved = 0, NumberOfVideosShared = 0;
  int32_t NumberOfSpawns = 0;
};

class ArAnalytics : public ComponentSingleton<ArAnalytics> {
 public:
  void StartSession(const Engine::Ptr<CreatureStaticData>& species, const std::string& skinId);

  // Others count here.
  struct Counts {
    int32_t PicturesSaved = 0, PicturesShared = 0, VideosSaved = 0, VideosShared = 0;
    int32_t Spawns = 0;  // how often the creature was set somewhere
  } Session;

 private:
  void OnShutDown() override { EndSession(); }
  void EndSession();

  Engine::Ptr<CreatureStaticData> _species;  // none while no session runs
  std::string _skinId;
  double _start = 0;  // in real time of the world
};

}  // namespace Zal
