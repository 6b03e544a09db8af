// Reports how players fare in the challenges of the map. An attempt begins with its first battle, or when it is paid for, and
// all its reports have the same identifier.
#pragma once
#include "analytics/hub/properties.h"
#include "core/singleton/component_singleton.h"
#include "data/records/battles/pve_challenge_progression.h"
#include "map/forward.h"
#include "map/world/places/playable_location_wrapper.h"

namespace Zal {

class ChallengeReports : public ComponentSingleton<ChallengeReports> {
 public:
  // "EVENT_ACCOUNT_TIME", with the time at which the attempt began: that of the first call, which is remembered.
  static std::string AttemptId(const PVEChallengeProgression& progress);
  // "Common", "Rare" or "Epic".
  static std::string TypeOf(const PVEChallengeProgression& progress);
  // He has won all steps, or lost too often.
  static bool IsOver(const PVEChallengeProgression& progress);
  static void TellEnd(const PVEChallengeProgression& progress);

  // Where the latest battle began; none before the first since the game has started.
  const Engine::Ptr<PlayableLocationWrapper>& Location() const { return _location; }

 private:
  void OnEnabled() override;
  static void TellBegin(const PvEMapObjectController& tower, const MapObjectLocation& place);

  Engine::Ptr<PlayableLocationWrapper> _location;
};

}  // namespace Zal
