#include "ui/popups/generic/popup_deeplink.h"

#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_kinds.h"
#include "events/shell_events.h"
#include "events/start_up_events.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using OrvexNet::RewardResponse;

namespace {

std::string_view ExplanationOf(RewardResponse response) {
  switch (response) {
    case RewardResponse::Success:
      return "IDS_REWARD_LINK_SUCCESS_DESC";
    case RewardResponse::AlreadyRedeemedCode:
      return "IDS_REWARD_LINK_FAIL_ALREADYREDEEMED_DESC";
    case RewardResponse::DisabledCode:
      return "IDS_REWARD_LINK_FAIL_DISABLEDCODE_DESC";
    case RewardResponse::EarlyCodeRedemption:
      return "IDS_REWARD_LINK_FAIL_EARLYCODE_DESC";
    case RewardResponse::LateCodeRedemption:
      return "IDS_REWARD_LINK_FAIL_LATECODE_DESC";
    case RewardResponse::BlockRedemptionMaxedOut:
    case RewardResponse::CodeRedemptionMaxedOut:
      return "IDS_REWARD_LINK_FAIL_MAXEDOUT_DESC";
    case RewardResponse::AccountRedemptionMaxedOut:
      return "IDS_REWARD_LINK_FAIL_PLAYERMAX_DESC";
    default:
      return "IDS_REWARD_LINK_FAIL_INVALIDCODE_DESC";
  }
}

}  // namespace

void PopupDeeplink::OpenDeepLinkPopup(RewardResponse rewardResponse, const Resources& resources) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(RESPONSE, rewardResponse);
  parameters->addParam(RESOURCES, resources);
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, "Error");
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupDeeplink::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_icon", _icon);
  fields("_count", _count);
  fields("_body", _body);
  fields("_continueButton", _continueButton);
}

void PopupDeeplink::OnEnabled() {
  Popup::OnEnabled();
  _free.emplace();
  SetLabel(*_continueButton, Localize("IDS_CONTINUE"));
  _listeners.Add(_continueButton->Clicked, this, &PopupDeeplink::Proceed);
  SetBackAction([this] { Proceed(); });
}

void PopupDeeplink::SetPopupParameters(const Parameters& parameters) {
  const auto response = parameters.getParam(RESPONSE);
  const bool isSuccess = response == RewardResponse::Success;
  _title->SetText(Localize(isSuccess ? "IDS_REWARD_LINK_SUCCESS_TITLE" : "IDS_REWARD_LINK_FAIL_TITLE"));
  _body->SetText(Localize(ExplanationOf(response)));
  ShowResource(parameters.getParam(RESOURCES));
}

void PopupDeeplink::ShowResource(const Resources& resources) {
  _icon->Owner().SetActive(false);
  _count->Owner().SetActive(false);
  for (const OrvexNet::RewardRessource& resource : resources) {
    const auto typeId = static_cast<int32_t>(resource.Type);
    const auto known = DataManager::Instance().GetResource<ResourceTypeData>(typeId);
    if (!known) continue;
    _icon->Owner().SetActive(true);
    _icon->LoadResourcePreviewImage(*known);
    _count->Owner().SetActive(true);
    _count->SetText("x " + std::to_string(resource.Amount));
    return;
  }
}

void PopupDeeplink::Proceed() {
  _listeners.Clear();
  _free.reset();
  ClosePopup();
  EventDelegate::FireDeeplinkProceed();
}

}  // namespace Zal
