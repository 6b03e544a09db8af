#include "core/setup/setup.h"

#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "commands/framework/define_command.h"
#include "commands/gifts/gift_messages.h"
#include "commands/gifts/gift_rules.h"
#include "commands/mail/mail_commands.h"
#include "commands/rewards/missed_rewards.h"
#include "core/setup/definitions.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "core/util/sprite_constant.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_type_data.h"
#include "events/chat_events.h"
#include "events/player_events.h"
#include "features/notifications/reminders.h"
#include "features/rewards/collect.h"
#include "net/services/guild_gifts.h"
#include "net/webservices/outcome_events.h"
#include "session/player/experience.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_modules.h"
#include "social/alliance/guild_provider.h"
#include "social/gifts/popup_donation_received.h"
#include "social/gifts/popup_guild_gifts.h"
#include "social/gifts/popup_request_donation.h"
#include "social/gifts/social_gift_manager.h"
#include "social/gifts/weekly_gift_banner.h"
#include "social/gifts/weekly_gift_reset.h"
#include "ui/popups/popup_templates.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

DonationSave& Save() { return PlayerSave::Instance().Get<DonationSave>(); }

void RefreshGifts() {
  if (SocialGiftManager::IsValid()) SocialGiftManager::Instance().ForceRefresh();
}

// --- What answers change, by the same rules as at the server. They may come late, after a reconnection.

void TakeOver(const GetDonationInfo_Response& answer) {
  PlayerSave::Instance().Set(answer.DonationSave.value_or(DonationSave()));
}

// Other limits may change what he can ask for and give.
void TakeOver(const ResetWeeklyGiftSave_Response& answer) {
  if (answer.DonationSave) PlayerSave::Instance().Set(*answer.DonationSave);
  RefreshGifts();
}

void CountRequest(int64_t resourceType) {
  const auto config =
      DataManager::Instance().Data.SocialGiftingConfig->GetIndividualGiftingConfig(resourceType);
  if (!config) return;
  Save().InfoOf(config->GetGiftTypeForConfig())->GiftsRequested++;
  Save().GiftDailyInfo.NextRequestTime =
      NetworkTimer::GetServerTime() + config->GiftRequestCoolDownInMin * Orvex::MS_PER_MINUTE;
  RefreshGifts();
}

void TakeOver(const CreateGift_Response& answer) { CountRequest(answer.RequestedResourceType); }
void TakeOver(const GiftCreated& created) {
  if (created.Result == CommandResults::OK) return CountRequest(created.RequestedResourceType);
  SocialGiftManager::TellWhyNotAsked(created.Result);
}

// A few coins for each portion: a line tells it, so that he can go on giving.
void TakeThanks(const DonateGift_Response& answer) {
  const RewardCollection thanks = CollectionOf(answer);
  const bool hasRoom = RewardLedger::HasRoomFor(thanks.Rewards);
  RewardLedger ledger;
  ledger.Expect(thanks.Rewards);
  ledger.AddAll();
  TellThatRewardsAreSeen(thanks.MissedRewardIds);
  if (!hasRoom) Ask(GetMail_Request()).Forget();  // where the rest is
  const auto& total = answer.RewardAccumulatedData;
  const auto paid =
      total ? DataManager::Instance().GetResource<ResourceTypeData>(int32_t(total->ResourceType)) : nullptr;
  if (thanks.Rewards.empty() || !paid || !ToasterNotificationCenter::IsValid()) return;
  const std::string amount = SpriteConstant::GetSpriteString(
      paid->GetFontSpriteIndex(), TextOfNumber(thanks.Rewards.front()->GetRewardAmount()));
  ToasterNotificationCenter::Instance().PostLocalizedText(
      Localize("IDS_GIFT_THANKS", {std::string(Orvex::Trim(amount))}) +
      (hasRoom ? "" : "\n" + Localize("IDS_REFUNDTOKEN_RS_CLAIM_MAIL")));
}

void TakeOver(const DonateGift_Response& answer) {
  if (GiftPeriodInfo* const period = Save().InfoOf(GiftRules::TypeOf(answer.DonatedResourceId))) {
    period->DonationsMade++;
    if (const auto& reward = answer.RewardAccumulatedData)
      period->AddReward(reward->ResourceType,
                        reward->ResourceAmount - period->GetGiftRewardsAccumulated(reward->ResourceType));
  }
  Save().DonationMap.Donations[std::to_string(answer.GiftId)].NumberTimeDonated++;
  TakeThanks(answer);
  TakeOverExperience(answer);
  // A new level at once; else he can go on giving, and sees his experience afterwards.
  if (answer.LevelUpCount > 0) EventDelegate::OnStartCollectExp({});
  RefreshGifts();
}

void TakeOver(const CollectGift_Response& answer) {
  Collect(answer);
  RefreshGifts();
}

void TellReset(const Ptr<ResetWeeklyGiftSave_Response>& answer) {
  EventDelegate::FireWeeklyGiftSaveReset(HasSucceeded(answer));
}

void RaiseWithGifts(Engine::World& world) {
  RaiseWithAnswers<GetDonationInfo_Request>(world, &EventDelegate::FireDonationInfoRetrieved);
  RaiseWithAnswers<ResetWeeklyGiftSave_Request>(world, &TellReset);
  RaiseWithAnswers<CreateGift_Request>(world, &EventDelegate::OnFinaliseCreateGuildGift);
  RaiseWithAnswers<DonateGift_Request>(world, &EventDelegate::OnDonateGift);
  RaiseWithAnswers<CollectGift_Request>(world, &EventDelegate::OnCollectGift);
  using namespace OrvexNet;
  RaiseWithOutcome<GetGuildGiftListRequest>(world, &EventDelegate::OnGetGuildGiftList);
  RaiseWithOutcome<GetGuildGiftDonatorListRequest>(world, &EventDelegate::OnGuildGiftDonatorList);
  RaiseWithOutcome<TrackGuildGiftDonationRequest>(world, &EventDelegate::OnGuildGiftDonationTracked);
  RaiseWithOutcome<DeleteGuildGiftRequest>(world, &EventDelegate::OnGuildGiftDeleted);
}

// When the weekly gifts have opened, by the clock of the player's device.
std::optional<int64_t> SecondsUntilWeeklyGift() {
  const auto config = DataManager::Instance().Data.SocialGiftingConfig.Get();
  const auto weekly =
      config ? config->GetGiftingConfigByType(SocialGiftType::WeeklyGift).As<WeeklyGiftingConfig>() : nullptr;
  if (!GuildProvider::Instance().HasGuild() || !weekly || !weekly->EnablePushNotification ||
      !weekly->WeeklyGiftingTimeWindow)
    return std::nullopt;
  return weekly->WeeklyGiftingTimeWindow->SecondsUntilNext(weekly->PushNotificationTime);
}

}  // namespace

const Setup GIFTS([](Engine::World& world) {
  DefineCommand<GetDonationInfo_Request>(world, &TakeOver);
  DefineCommand<ResetWeeklyGiftSave_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
  DefineCommand<CreateGift_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  DefinePush<GiftCreated>(world, &TakeOver);
  DefineCommand<DonateGift_Request>(world, &TakeOver,
                                    {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<CollectGift_Request>(world, &TakeOver,
                                     {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  RaiseWithGifts(world);
  FetchAtStartUp<GetDonationInfo_Request>(world);
  DefineManager<SocialGiftManager>(world);
  DefineManager<ResetWeeklyGiftSaveController>(world);
  DefineGuildModule(world, GuildModulePlace::Gifts,
                    {.TextKey = "IDS_GIFT_BUTTON",
                     .Badges = {CallToActionId::ClaimableGuildDonation, CallToActionId::GuildDonation,
                                CallToActionId::WeeklyDnaRequest},
                     .Open = &PopupGuildGifts::Open});
  DefineGuildWidget<WeeklyGiftBanner>(world, WeeklyGiftBanner::SIZE, &WeeklyGiftBanner::IsThere);
  DefineReminder(world, {NotificationId::WeeklyGift, &SecondsUntilWeeklyGift, &PopupGuildGifts::Open});
  DefinePopup<PopupDonationReceived>(world);
  DefineScreenPopup<PopupGuildGifts>(world);
  DefineScreenPopup<PopupRequestDonation>(world);
});

}  // namespace Zal
