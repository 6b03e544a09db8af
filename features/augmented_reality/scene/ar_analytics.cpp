#include "features/augmented_reality/scene/ar_analytics.h"

#include "analytics/hub/analytics_utilities.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/rarity_static_data.h"
#include "events/augmented_reality_events.h"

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
  const Engine::Clock& clock = GetWorld().Clock;
  const auto duration = int64_t(clock.UnscaledTime() - _start);
  const ArSessionEndParameters session{.CreatureName = species->DevName,
                                       .CreatureId = data.GetGuid(*species),
                                       .CreatureRarity = species->Rarity()->DevName,
                                       .CreatureSkinDevName = hasSkin ? data.GetNameFor(_skinId) : "",
                                       .StartEpoch = clock.UnixMilliseconds() / 1000 - duration,
                                       .Duration = duration,
                                       .NumberOfPicturesSaved = Session.PicturesSaved,
                                       .NumberOfPicturesShared = Session.PicturesShared,
                                       .NumberOfVideosSaved = Session.VideosSaved,
                                       .NumberOfVideosShared = Session.VideosShared,
                                       .NumberOfSpawns = Session.Spawns};
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::ArEndOfSession,
                               {{"creature_name", session.CreatureName},
                                {"creature_id", session.CreatureId},
                                {"creature_rarity", session.CreatureRarity},
                                {"creature_skin_name", session.CreatureSkinDevName},
                                {"ar_duration", session.Duration},
                                {"nb_ar_photo_saved", session.NumberOfPicturesSaved},
                                {"nb_ar_photo_shared", session.NumberOfPicturesShared},
                                {"nb_ar_video_saved", session.NumberOfVideosSaved},
                                {"nb_ar_video_shared", session.NumberOfVideosShared},
                                {"nb_spawns", session.NumberOfSpawns}});
  EventDelegate::FireArSessionEnd(session);
}

}  // namespace Zal
