#include "social/gifts/popup_donation_received.h"

#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_type_data.h"
#include "events/chat_events.h"
#include "social/gamer_id_provider.h"
#include "social/gifts/social_gift_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;
using Engine::Task;

namespace {

// What the player gets for giving, and how much that can become.
std::string DescribeReward(const OrvexNet::GuildGift& gift) {
  const TypeAmount reward = GiftRules::RewardFor(gift);
  const auto paid = DataManager::Instance().GetResource<ResourceTypeData>(int32_t(reward.ResourceType));
  if (!paid || reward.ResourceAmount < 1 || SocialGiftManager::IsOwn(gift)) return "";
  const auto amount = [&paid](int64_t count) {
    return TextOfNumber(count) + " <sprite=" + std::to_string(paid->GetFontSpriteIndex()) + ">";
  };
  const std::string text =
      Localize("IDS_GIFT_REWARD", {GiftRules::DonationAmountOf(gift), amount(reward.ResourceAmount)});
  const auto limit = GiftRules::RewardLimitOf(gift);
  const bool isWeekly = GiftRules::TypeOf(gift.ResourceType) == SocialGiftType::WeeklyGift;
  return !limit
             ? text
             : text + "\n" +
                   Localize(isWeekly ? "IDS_DONATION_WEEKLY_REWARD_LIMIT" : "IDS_DONATION_DAILY_REWARD_LIMIT",
                            {amount(*limit)});
}

}  // namespace

void PopupDonationReceived::Open(const Ptr<OrvexNet::GuildGift>& gift) {
  const auto parameters = New<Parameters>();
  parameters->addParam(GIFT_KEY, gift);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupDonationReceived::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_preview", _preview);
  fields("_amount", _amount);
  fields("_reward", _reward);
  fields("_donators", _donators);
  fields("_closeButton", _closeButton);
}

void PopupDonationReceived::SetPopupParameters(const Parameters& parameters) {
  CloseOnClick(_closeButton);
  const auto gift = parameters.getParam(GIFT_KEY);
  if (!gift) return;
  const auto dna = DataManager::Instance().GetResource<ResourceTypeData>(int32_t(gift->ResourceType));
  if (dna) {
    _title->SetText(Localize(dna->GetResourceLocalizeKeyName()));
    _preview->LoadResourcePreviewImage(*dna);
  }
  _amount->SetText(
      Localize("IDS_GIFT_RECEIVED", {TextOfNumber(gift->Donated), TextOfNumber(gift->Requested)}));
  const std::string reward = DescribeReward(*gift);
  _reward->SetText(reward);
  _reward->Owner().SetActive(!reward.empty());
  _donators->SetText(gift->Donated > 0 ? "…" : "");
  if (gift->Donated > 0) Start(ShowDonators(gift->Id));
}

Engine::Routine PopupDonationReceived::ShowDonators(int64_t giftId) {
  const SocialGiftManager::Donators donators = co_await SocialGiftManager::GetDonators(giftId);
  std::vector<int64_t> accounts;
  for (const auto& one : donators) accounts.push_back(one.AccountId);
  const GamerInfos infos = co_await GamerIdProvider::Instance().GetGamerIds(accounts);
  std::string text;
  for (const auto& [account, amount, _] : donators) {
    const auto info = infos.find(account);
    const std::string name =
        account == RunningGame::Current().AccountId()
            ? Localize("IDS_YOU")
            : GamerIdProvider::GetPseudoFromGamerId(info == infos.end() ? "" : info->second.GamerId);
    text += (text.empty() ? "" : "\n") + name + ": " + TextOfNumber(amount);
  }
  _donators->SetText(text);
  EventDelegate::FireRegisterToolTipEvent(Owner());
}

}  // namespace Zal
