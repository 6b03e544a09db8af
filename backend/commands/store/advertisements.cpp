// Advertisements that shorten a wait, and the offerwall's tasks. What else they bring is given where it is asked for.
#include "backend/player/advertisements.h"

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/player/daily_limits.h"
#include "backend/rewards/payout.h"
#include "backend/store/store.h"
#include "data/framework/assets_manager.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/store/ads_configuration.h"

namespace Backend {

using namespace Zal;

namespace {

// Doesn't know the waits itself: it counts the advertisement, then reports a deed, and whoever
// owns the wait shortens it and fills in the answer.
void ShortenWait(Session& session, const UpdateAdLimit_Request& request, UpdateAdLimit_Response& answer) {
  Account& player = *session.Player;
  answer.AdPlacementName = request.AdPlacementName;
  answer.AdPlacementKey = request.AdPlacementKey;
  answer.CurrentLimitCount = CountAdvertisement(player, request.AdPlacementName, request.AdPlacementKey);
  // Listeners set this through the deed. It stays false when none of them knows the placement, and
  // the request is then refused.
  bool isKnown = false;
  player.Did(WaitShortened{request.AdPlacementName, request.AdPlacementKey, answer, isKnown});
  if (!isKnown) throw Refused(CommandResults::INVALID);
}

void PayTask(Session& session, const FinishOfferwallTask_Request&, FinishOfferwallTask_Response& answer) {
  constexpr const char* PLACE = AdPlacementName::OFFERWALL;
  answer.TasksToday = CountAdvertisement(*session.Player, PLACE, "");
  const auto rules = GetConfiguration<AdsConfiguration>()->Find(PLACE, AdPlacementData::ANDROID_PLATFORM);
  const auto pay = DataLink<ResourceTypeData>(rules->RewardName).Get();
  // The configured reward leads to no resource, so it ends here before a payout is begun.
  if (!pay) throw Refused(CommandResults::FAILED);
  Payout payout(*session.Player);
  payout.Give(*pay, rules->RewardAmount);
  payout.Tell(answer);
}

void SetWatched(Session& session, const DebugSetDailyAdsLimits_Request& request,
                DebugSetDailyAdsLimits_Response& answer) {
  RequireDeveloper(session);
  // The limits belong to a day, which is chosen by the world's clock.
  DailyLimitsSave& today = DailyLimits::Of(*session.Player, session.World->Clock.Time());
  for (const auto& [placement, watched] : request.DailyAdsLimitsList) {
    // What the placement held before goes first, then the new number is set under the empty key. A
    // negative number counts as none: -3 is stored as 0.
    today.AdPlacementLimit.erase(placement);
    today.AdsWatchedFor(placement, "") = std::max(watched, 0);
  }
  answer.DailyAdsLimitsList = today.AdPlacementLimit;
}

// What a mail offers for an advertisement is in no section of the store.
void FindGiftOfMail(Account&, const ItemSought& sought) {
  const auto item = StoreItemObject::Find(sought.Guid);
  // Null both for an unknown item and for one without an advertisement, so one test below covers
  // the two. The reference keeps the temporary pointer alive to the end of the function.
  const auto& placement = item ? item->AdStoreObject : nullptr;
  // Found is left alone when the item isn't a mail's, so what another listener has found stays.
  if (placement && placement->AdPlacementName == AdPlacementName::MAIL) sought.Found = item;
}

}  // namespace

// Commands and deeds are registered by separate areas, as each function fills one kind of table.
const Area ADVERTISEMENTS([](CommandTable& commands) {
  commands.Add<UpdateAdLimit_Request>(&ShortenWait);
  commands.Add<FinishOfferwallTask_Request>(&PayTask);
  commands.Add<DebugSetDailyAdsLimits_Request>(&SetWatched);
});
const Area ADVERTISEMENT_DEEDS([](Deeds& deeds) { deeds.On<ItemSought>(&FindGiftOfMail); });

}  // namespace Backend
