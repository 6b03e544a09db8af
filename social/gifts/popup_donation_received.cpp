#include "social/gifts/popup_donation_received.h"

#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_type_data.h"
#include "social/gamer_id_provider.h"
#include "social/gifts/social_gift_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;
using Engine::Task;

void PopupDonationReceived::Open(const Ptr<OrvexNet::GuildGift>& gift) {
  const auto parameters = New<Parameters>();
  parameters->addParam(GIFT_KEY, gift);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupDonationReceived::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_preview", _preview);
  fields("_amount", _amount);
  fields("_donators", _donators);
  fields("_closeButton", _closeButton);
}

void PopupDonationReceived::SetPopupParameters(const Parameters& parameters) {
  CloseOnClick(_closeButton);
  const auto gift = parameters.getParam<Ptr<OrvexNet::GuildGift>>(GIFT_KEY);
  if (!gift) return;
  const auto dna = DataManager::Instance().GetResource<ResourceTypeData>(int32_t(gift->ResourceType));
  if (dna) {
    _title->SetText(Localize(dna->GetResourceLocalizeKeyName()));
    _preview->LoadResourcePreviewImage(*dna);
  }
  _amount->SetText(
      Localize("IDS_GIFT_RECEIVED", {TextOfNumber(gift->Donated), TextOfNumber(gift->Requested)}));
  _donators->SetText("…");
  Start(ShowDonators(gift->Id));
}

Engine::Routine PopupDonationReceived::ShowDonators(int64_t giftId) {
  const Task<SocialGiftManager::Donators> asked = SocialGiftManager::GetDonators(giftId);
  const SocialGiftManager::Donators donators = co_await asked;
  std::vector<int64_t> accounts;
  for (const auto& one : donators) accounts.push_back(one.AccountId);
  const Task<GamerInfos> named = GamerIdProvider::Instance().GetGamerIds(accounts);
  const GamerInfos infos = co_await named;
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
}

}  // namespace Zal
