#include "features/augmented_reality/scene/ar_analytics.h"

#include "analytics/hub/analytics_utilities.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/rarity_static_data.h"

namespace Zal {

void ArAnalytics::StartSession(const Engine::Ptr<CreatureStaticData>& species, const std::string& skinId) {
  _species = species;
  _skinId = skinId;
  _start = GetWorld().Clock.UnscaledTime();
  Session = {};
}

void ArAnalytics::EndSession() {
  const Engine::Ptr<CreatureStaticData> species = std::exchange(_species, nullptr);
  if (!species) return;
  DataManager& data = DataManager::Instance();
  const bool hasSkin = bool(species->GetCreatureSkin(_skinId));
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::ArEndOfSession,
                               {{"creature_name", species->DevName},
                                {"creature_id", data.GetGuid(*species)},
                                {"creature_rarity", species->Rarity()->DevName},
                                {"creature_skin_name", hasSkin ? data.GetNameFor(_skinId) : ""},
                                {"ar_duration", int64_t(GetWorld().Clock.UnscaledTime() - _start)},
                                {"nb_ar_photo_saved", Session.PicturesSaved},
                                {"nb_ar_photo_shared", Session.PicturesShared},
                                {"nb_ar_video_saved", Session.VideosSaved},
                                {"nb_ar_video_shared", Session.VideosShared},
                                {"nb_spawns", Session.Spawns}});
}

}  // namespace Zal
