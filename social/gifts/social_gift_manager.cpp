#include "social/gifts/social_gift_manager.h"

#include <algorithm>
#include <map>

#include "commands/account/get_resources.h"
#include "commands/framework/ask.h"
#include "commands/gifts/gift_messages.h"
#include "commands/new_day/daily_limits.h"
#include "commands/social/notification_provider.h"
#include "core/logging/log_wrapper.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/core/contains.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/alliance_events.h"
#include "events/chat_events.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_provider.h"
#include "social/gifts/popup_guild_gifts.h"
#include "social/tell_of_player.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;
using Engine::Task;

namespace {

constexpr float DEFAULT_DELAY = 60;  // seconds between two looks at the list

void Tell(const char* key) { ToasterNotificationCenter::Instance().Post(key); }

std::string BadgeOf(const SocialGiftManager::Gift& gift) { return "gift" + std::to_string(gift.Id); }
// When the newest gift was asked for that he has looked at on this device.
std::string KeyOfLastSeen() { return OwnKey("LastSeenGift"); }

// Players only ask for the DNA of creatures that they have.
bool HasAnyOf(SocialGiftType type) {
  return std::ranges::any_of(PlayerSave::Instance().OwnedCreatures(), [type](const auto& creature) {
    const auto dna = creature->Data ? creature->Data->DnaResourceData.GetNoWarning() : nullptr;
    return dna && GiftRules::TypeOf(dna->TypeId) == type;
  });
}

// None for what is no fault: it has been done before.
using Words = std::map<std::string, const char*>;

void TellWhyNot(const std::string& result, const Words& words) {
  const auto known = words.find(result);
  Tell(known == words.end() ? "IDS_GENERICGIFTERROR" : known->second);
}

// Answers whether the server did it.
template <class Request>
Task<bool> AskOrTell(Request request, const Words& words) {
  request.GuildId = GuildProvider::Instance().GuildId();
  const auto answer = co_await Ask(std::move(request));
  if (!SocialGiftManager::IsValid()) co_return false;
  SocialGiftManager::Instance().ForceRefresh();
  if (HasSucceeded(answer)) co_return true;
  // The server says later how it went.
  if (answer && answer->Result == CommandResults::WAITING_FOR_ASYNC_RESPONSE) co_return true;
  const std::string result = answer ? answer->Result : "";
  if (const auto known = words.find(result); known != words.end() && !known->second) co_return true;
  TellWhyNot(result, words);
  co_return false;
}

const Words REQUEST_ERRORS = {
    {CommandResults::COOLDOWN, "IDS_ERROR_TAP_REQUEST_ON_COOLDOWN"},
    {CommandResults::DAILY_REQUEST_LIMIT, "IDS_ERROR_DAILY_DONATION_REQUEST_LIMIT"},
    {CommandResults::WEEKLY_REQUEST_LIMIT, "IDS_REQUEST_ERROR_WEEKLY_DONATION_REQUEST_LIMIT"},
    {CommandResults::NOT_IN_ADMISSIBLE_TIME_FRAME, "IDS_REQUEST_ERROR_NOT_IN_ADMISSIBLE_TIME_FRAME"},
    {CommandResults::EXCEED_GILD_GIFT_MAX, "IDS_EXCEED_GILD_GIFT_MAX"},
    {CommandResults::CONCLUSION_TIME_TOO_FAR, "IDS_CONCLUSION_TIME_TOO_FAR"},
    {CommandResults::CONCLUSION_TIME_PASS, "IDS_CONCLUSION_TIME_PASS"},
    {CommandResults::INPUT_INVALID, "IDS_ERROR_NETWORK_FAIL"},
    {CommandResults::WRITE_ERROR, "IDS_ERROR_NETWORK_FAIL"},
    {CommandResults::ACCOUNT_NOT_IN_GUILD, "IDS_ACCOUNT_NOT_IN_GUILD"}};
const Words DONATION_ERRORS = {
    {CommandResults::NOT_ENOUGH_RESOURCES, "IDS_ERROR_NOT_ENOUGH_RESOURCE"},
    {CommandResults::GIFT_EXPIRED, "IDS_ERROR_GIFT_EXPIRED"},
    {CommandResults::GIFT_COMPLETED, "IDS_ERROR_GIFT_COMPLETED"},
    {CommandResults::INVALID_RESOURCE, "IDS_ERROR_CANT_DONATE_THIS_RESOURCE"},
    {CommandResults::DONATION_LIMIT_FOR_GIFT, "IDS_ERROR_CANT_MAKE_MORE_DONATION"},
    {CommandResults::DAILY_DONATION_REWARD_LIMIT, "IDS_ERROR_COINS_FROM_DONATION_LIMIT"},
    {CommandResults::WEELY_DONATION_REWARD_LIMIT, "IDS_REQUEST_ERROR_WEEKLY_DONATION_REWARD_LIMIT"},
    {CommandResults::INPUT_INVALID, "IDS_WRITE_ERROR"},
    {CommandResults::WRITE_ERROR, "IDS_WRITE_ERROR"},
    {CommandResults::ACCOUNT_NOT_IN_GUILD, "IDS_ACCOUNT_NOT_IN_GUILD"}};
const Words COLLECT_ERRORS = {{CommandResults::NOTHING_TO_COLLECT, nullptr},
                              {CommandResults::CANT_COLLECT, "IDS_CANT_COLLECT_YET"},
                              {CommandResults::INPUT_INVALID, "IDS_WRITE_ERROR"},
                              {CommandResults::WRITE_ERROR, "IDS_WRITE_ERROR"},
                              {CommandResults::ACCOUNT_NOT_IN_GUILD, "IDS_ACCOUNT_NOT_IN_GUILD"}};

// Others have nothing to do about it any more.
bool HasEndedForOthers(const Ptr<SocialGiftManager::Gift>& gift) {
  return !SocialGiftManager::IsOwn(*gift) && (GiftRules::IsExpired(*gift) || GiftRules::IsCompleted(*gift));
}

}  // namespace

// --- The list

void SocialGiftManager::OnEnabled() {
  _listeners.Add(EventDelegate::SceneSelected, [](MainMenuScene scene, bool, const std::string& entryPoint) {
    if (scene == MainMenuScene::Guild && entryPoint == "DonationStart") PopupGuildGifts::Open();
  });
  _listeners.Add(EventDelegate::GuildInformationChanged, this, &SocialGiftManager::FollowGuild);
  NotificationProvider& news = NotificationProvider::Instance();
  _listeners.Add(news.Received<GuildGiftRequest>(), [this](const auto&) { ForceRefresh(); });
  _listeners.Add(news.Received<GuildGiftDonation>(), [this](const Ptr<GuildGiftDonation>& donation) {
    TellOfDonation(*donation);
    ForceRefresh();
  });
}

// Who gives to the player several times is named once.
void SocialGiftManager::TellOfDonation(const GuildGiftDonation& donation) {
  const auto gift = std::ranges::find_if(
      _gifts, [&donation](const Ptr<Gift>& one) { return one->Id == donation.GuildGiftId; });
  if (gift != _gifts.end() && IsOwn(**gift) &&
      _thanked.emplace(donation.GuildGiftId, donation.AccountIdDonator).second)
    TellOfPlayer("IDS_DNA_RECEIVED_TOAST", donation.AccountIdDonator).Forget();
}

void SocialGiftManager::FollowGuild() {
  const int64_t guildId = GuildProvider::Instance().GuildId();
  const auto hasGone = [](const Ptr<Gift>& gift) {
    return !GuildProvider::Instance().IsInGuild(gift->Requester);
  };
  if (guildId == _guildId && std::ranges::any_of(_gifts, hasGone)) return ForceRefresh();
  if (std::exchange(_guildId, guildId) == guildId) return;
  // Who has left has taken along what he was given.
  const auto isGiven = [](const Ptr<Gift>& gift) { return IsOwn(*gift) && gift->Donated > 0; };
  if (std::ranges::any_of(_gifts, isGiven)) Ask(GetResources_Request()).Forget();
  Take({});
  if (_guildId != 0) ForceRefresh();
}

void SocialGiftManager::OnFrame() {
  if (std::ranges::any_of(_gifts, &HasEndedForOthers)) {
    for (const Ptr<Gift>& gift : _gifts)
      if (HasEndedForOthers(gift)) EventDelegate::OnGuildGiftExpired(gift);
    Take(std::vector(_gifts));
  }
  if (_guildId == 0 || _isAsking) return;
  _untilRefresh -= GetWorld().Clock.UnscaledDelta();
  if (_untilRefresh <= 0) ForceRefresh();
}

void SocialGiftManager::ForceRefresh() {
  if (OrvexNetWrapper::IsUsable()) OrvexNet::ForgetCachedGifts();
  Refresh();
}

void SocialGiftManager::Refresh() {
  if (std::exchange(_isAsking, true)) {
    _asksAgain = true;
  } else {
    Fetch().Forget();
  }
}

Task<> SocialGiftManager::Fetch() {
  const auto request = New<OrvexNet::GetGuildGiftListRequest>();
  co_await request->Send(OrvexNet::WithoutLine::Waits);
  if (!IsValid()) co_return;
  SocialGiftManager& self = Instance();
  self._isAsking = false;
  const auto config = DataManager::Instance().Data.SocialGiftingConfig.Get();
  self._untilRefresh = config ? config->SecondsBeforeFetchingGiftList : DEFAULT_DELAY;
  if (request->Continue() && request->HasPayloadData()) self.Take(request->Response()->Gifts);
  // Something may have changed after the server had answered.
  if (std::exchange(self._asksAgain, false)) self.ForceRefresh();
}

void SocialGiftManager::Take(const std::vector<Ptr<Gift>>& gifts) {
  for (const Ptr<Gift>& gift : _gifts) CallToActionHelper::RemoveSocialMessage(BadgeOf(*gift));
  const std::vector<Ptr<Gift>> former = std::exchange(_gifts, {});
  const auto config = DataManager::Instance().Data.SocialGiftingConfig.Get();
  std::ranges::copy_if(gifts, std::back_inserter(_gifts), [&config](const Ptr<Gift>& gift) {
    return IsOwn(*gift) ||
           (!HasEndedForOthers(gift) && config && config->IsResourceLegalToShow(gift->ResourceType));
  });
  std::ranges::stable_sort(_gifts, [](const Ptr<Gift>& one, const Ptr<Gift>& other) {
    return std::pair(!IsOwn(*one), -one->Created) < std::pair(!IsOwn(*other), -other->Created);
  });
  ShowBadges();
  for (const Ptr<Gift>& gift : former) {
    if (Engine::Contains(_gifts, gift->Id, &Gift::Id)) continue;
    CallToActionHelper::RemoveWeeklyDnaRequestBanner(BadgeOf(*gift));
    EventDelegate::OnDeleteGiftRequest(gift->Id);
  }
  for (const Ptr<Gift>& gift : _gifts) EventDelegate::FireGuildGiftReceivedEvent(gift);
  EventDelegate::FireReadGuildGiftEvent();
}

void SocialGiftManager::ShowBadges() {
  const SocialGiftType offer = _guildId == 0 ? SocialGiftType::Invalid : WhatCanBeAsked().Type;
  if (std::exchange(_lastOffer, offer) != offer) {
    CallToActionHelper::ClearCategory(CallToActionId::WeeklyDnaRequest);
    CallToActionHelper::RemoveWeeklyDnaRequestBanner();
    if (offer != SocialGiftType::Invalid) CallToActionHelper::DispatchSocialGiftRequestAvailable();
    // Some DNA can be asked for only in a part of each week.
    if (offer == SocialGiftType::WeeklyGift) CallToActionHelper::DispatchWeeklyDnaRequestBanner();
  }
  const DonationSave& save = PlayerSave::Instance().Get<DonationSave>();
  const int64_t lastSeen = LocalDataManager::Instance().LoadLongEntry(KeyOfLastSeen(), 0);
  for (const Ptr<Gift>& gift : _gifts) {
    const std::string id = BadgeOf(*gift);
    if (IsOwn(*gift) && GiftRules::IsCollectable(*gift)) {
      CallToActionHelper::DispatchSocialMessage(id, CallToActionId::ClaimableGuildDonation,
                                                CallToAction::LevelType::Special);
      if (GiftRules::TypeOf(gift->ResourceType) == SocialGiftType::WeeklyGift)
        CallToActionHelper::DispatchWeeklyDnaRequestCollectBanner(id);
    } else if (IsOwn(*gift) && GiftRules::IsDiscardable(*gift)) {
      CallToActionHelper::DispatchSocialMessage(id, CallToActionId::ClaimableGuildDonation,
                                                CallToAction::LevelType::CallToAction);
    } else if (!IsOwn(*gift) && gift->Created > lastSeen && save.GetNumberTimeDonated(gift->Id) == 0 &&
               GiftRules::CanDonate(*gift, save) == DonationStatus::Ok) {
      CallToActionHelper::DispatchSocialMessage(id, CallToActionId::GuildDonation,
                                                CallToAction::LevelType::CallToAction);
    }
  }
}

void SocialGiftManager::MarkSeen() {
  CallToActionHelper::ClearCategory(CallToActionId::GuildDonation);
  int64_t newest = 0;
  for (const Ptr<Gift>& gift : _gifts)
    if (!IsOwn(*gift)) newest = std::max(newest, gift->Created);
  LocalDataManager& device = LocalDataManager::Instance();
  if (newest > device.LoadLongEntry(KeyOfLastSeen(), 0)) device.SaveSingleEntry(KeyOfLastSeen(), newest);
}

bool SocialGiftManager::IsOwn(const Gift& gift) {
  return gift.Requester == RunningGame::Current().AccountId();
}

// --- What the player does

SocialGiftManager::Offer SocialGiftManager::WhatCanBeAsked() {
  const DonationSave& save = PlayerSave::Instance().Get<DonationSave>();
  const int64_t now = NetworkTimer::GetServerTime(), cooldown = save.GiftDailyInfo.NextRequestTime - now;
  if (cooldown > 0) return {.Wait = cooldown, .Reason = "IDS_ERROR_TAP_REQUEST_ON_COOLDOWN"};
  const auto config = DataManager::Instance().Data.SocialGiftingConfig.Get();
  for (const SocialGiftType type : {SocialGiftType::WeeklyGift, SocialGiftType::DailyGift}) {
    const auto rules = config ? config->GetGiftingConfigByType(type) : nullptr;
    if (rules && rules->PassGiftTimeWindowCheck() && HasAnyOf(type) &&
        save.InfoOf(type)->GiftsRequested < rules->MaxGiftRequestInDuration)
      return {.Type = type};
  }
  const int64_t untilTomorrow =
      PlayerSave::Instance().Get<DailyLimitsSave>().GetNextResetTimeInMillisec() - now;
  const auto weekly =
      config ? config->GetGiftingConfigByType(SocialGiftType::WeeklyGift).As<WeeklyGiftingConfig>() : nullptr;
  const auto window = weekly ? weekly->WeeklyGiftingTimeWindow : nullptr;
  if (window && HasAnyOf(SocialGiftType::WeeklyGift)) {
    const int64_t untilWindow = window->SecondsUntilNext(window->StartTime) * 1000;
    if (untilWindow < untilTomorrow)
      return {.Wait = untilWindow, .Reason = "IDS_REQUEST_ERROR_WEEKLY_DONATION_REQUEST_LIMIT"};
  }
  return {.Wait = std::max<int64_t>(untilTomorrow, 0), .Reason = "IDS_ERROR_DAILY_DONATION_REQUEST_LIMIT"};
}

Task<bool> SocialGiftManager::RequestGift(int64_t resourceId) {
  CreateGift_Request request;
  request.ResourceId = resourceId;
  const Orvex::DateTime now = Orvex::DateTime::UtcNow();
  request.LocalTimeOffset = int64_t((now.ToLocal() - now + GiftingTimeWindow::Ahead()).TotalMilliseconds());
  const Engine::LocationService& location = Engine::World::Current().Get<Engine::Device>().Location;
  if (location.Status() == Engine::LocationStatus::Running)
    request.Longitude = int64_t(double(location.LastFix().Longitude) * 10'000'000);
  return AskOrTell(request, REQUEST_ERRORS);
}

void SocialGiftManager::TellWhyNotAsked(const std::string& result) { TellWhyNot(result, REQUEST_ERRORS); }

namespace {

// The alliance's service hears of it, too. What it doesn't know of stands in the log.
Task<bool> DonateAndTrack(DonateGift_Request request, Ptr<OrvexNet::TrackGuildGiftDonationRequest> tracking) {
  const bool isGiven = co_await AskOrTell(std::move(request), DONATION_ERRORS);
  if (!isGiven) co_return false;
  const Task<> tracked = tracking->Send();
  tracked.WhenDone([tracking] {
    if (tracking->Continue() && tracking->Response() && tracking->Response()->Failure)
      LogWrapper::LogWarning(Orvex::Format("The alliance's service doesn't know of a gift to request {0}.",
                                           tracking->Body->GiftId));
  });
  co_return true;
}

}  // namespace

Task<bool> SocialGiftManager::Donate(const Gift& gift) {
  DonateGift_Request request;
  request.GiftId = gift.Id;
  request.AccountIdToDonate = gift.Requester;
  const auto tracking = New<OrvexNet::TrackGuildGiftDonationRequest>();
  tracking->Body->GiftId = gift.Id;
  tracking->Body->Requester = gift.Requester;
  tracking->Body->ResourceType = gift.ResourceType;
  tracking->Body->Amount = GiftRules::DonationAmountOf(gift);
  return DonateAndTrack(std::move(request), tracking);
}

Task<bool> SocialGiftManager::Collect(const Gift& gift) {
  CollectGift_Request request;
  request.GiftId = gift.Id;
  return AskOrTell(request, COLLECT_ERRORS);
}

Task<bool> SocialGiftManager::Discard(const Gift& gift) {
  const auto request = New<OrvexNet::DeleteGuildGiftRequest>();
  request->Body->GiftId = gift.Id;
  co_await request->Send();
  if (!IsValid()) co_return false;
  Instance().ForceRefresh();
  const bool isDone = request->Continue() && request->HasPayloadData() && !request->Response()->Failure;
  if (!isDone) Tell("IDS_GENERICGIFTERROR");
  if (isDone) EventDelegate::OnGiftMessageDeleted(request->Body->GiftId);
  co_return isDone;
}

Task<SocialGiftManager::Donators> SocialGiftManager::GetDonators(int64_t giftId) {
  const auto request = New<OrvexNet::GetGuildGiftDonatorListRequest>();
  request->Body->GiftId = giftId;
  co_await request->Send(OrvexNet::WithoutLine::Waits);
  if (!request->HasPayloadData()) co_return Donators();
  Donators donators = request->Response()->Donators;
  std::ranges::stable_sort(donators, std::greater(), &OrvexNet::GuildGiftDonator::Amount);
  co_return donators;
}

}  // namespace Zal
