#include <set>

#include "commands/store/advertisement_messages.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/store/ads_configuration.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/store/store_menus.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/cheat_events.h"
#include "platform/ads/advertisements.h"
#include "platform/ads/advertiser.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

// Nobody has watched less than none.
void SetWatched(const std::string& placement, int64_t watched) {
  DebugSetDailyAdsLimits_Request request;
  request.DailyAdsLimitsList[placement] = int32_t(std::clamp<int64_t>(watched, 0, 1000));
  SendCheat(request).Forget();
}

void TakeOver(const DebugSetDailyAdsLimits_Response& answer) {
  PlayerSave::Instance().Get<DailyLimitsSave>().AdPlacementLimit = answer.DailyAdsLimitsList;
}

// Nobody is paid for these.
void Show(Advertiser::Kind kind) { Engine::World::Current().Get<Advertiser>().Show(kind).Forget(); }

}  // namespace

void ShowDailyAdsMenu(DebugMenu& menu) {
  const auto all = GetConfiguration<AdsConfiguration>();
  std::set<std::string> listed;
  for (const auto& placement : all ? all->AdsPlacements : std::vector<Ptr<AdPlacementData>>()) {
    const std::string& id = placement->Id;
    if (!listed.insert(id).second) continue;
    menu.Number(id.substr(0, id.rfind("Placement")) + " /" + std::to_string(Advertisements::DailyLimitOf(id)),
                Advertisements::WatchedToday(id), [id](int64_t watched) { SetWatched(id, watched); });
  }
}

void DefineDailyAdsCheats(Engine::World& world) {
  DefineCheat<DebugSetDailyAdsLimits_Request>(world, &TakeOver);
  RaiseWithAnswers<DebugSetDailyAdsLimits_Request>(world, &EventDelegate::FireSetDailyAdsLimits);
}

void ShowAdvertiserMenu(DebugMenu& menu) {
  if (RunningGame::Current().IsChild()) return menu.Value("Advertisements", "none for children");
  if (Engine::World::Current().Get<Engine::Device>().Memory.Figures().IsLow())
    return menu.Value("Advertisements", "none while memory is low");
  const auto offer = [&menu](const char* placement, const char* what, Advertiser::Kind kind) {
    if (Advertisements::IsSwitchedOff(placement))
      menu.Value(what, "the backend has switched the supplier off");
    else
      menu.Button(std::string("Show ") + what, [kind] { Show(kind); });
  };
  offer(AdPlacementName::OFFERWALL, "a task of the offerwall", Advertiser::Kind::Task);
  offer(AdPlacementName::MAIL, "a video", Advertiser::Kind::Video);
  offer(AdPlacementName::OFFERWALL, "one between screens", Advertiser::Kind::BetweenScreens);
}

}  // namespace Zal
