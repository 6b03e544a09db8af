#include "features/rewards/overflow/overflow_popups.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "engine/scene/template.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

using Models = RewardOverflowModel::Models;

void HideBars(const char* blockerId) {
  EventDelegate::OnHideBottomHud(blockerId);
  EventDelegate::OnHideTopHud();
}

void AddItems(Engine::SceneObject& parent, const Models& models) {
  for (const Ptr<OverflowModel>& model : models)
    Engine::Instantiate(Engine::Template<RewardOverflowItemView>(), &parent).Show(model, true);
}

}  // namespace

// --- One reward

void PopupLoginCalendarRewardOverflowSpecific::OpenPopup(const Models& overflowModels,
                                                         Callback<> collectAnyway) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(OVERFLOW_MODELS, overflowModels);
  parameters->addParam(COLLECT_ANYWAY, std::move(collectAnyway));
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupLoginCalendarRewardOverflowSpecific::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_reward", _reward);
  fields("_incubatorDetails", _incubatorDetails);
  fields("_collectAnywayButton", _collectAnywayButton);
  fields("_laterButton", _laterButton);
  fields("_closeButton", _closeButton);
}

void PopupLoginCalendarRewardOverflowSpecific::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(Localize("IDS_OVERFLOW_TITLE"));
  _message->SetText(Localize("IDS_OVERFLOW_ASK"));
  SetLabel(*_collectAnywayButton, Localize("IDS_OVERFLOW_COLLECT_ANYWAY"));
  SetLabel(*_laterButton, Localize("IDS_OVERFLOW_COLLECT_LATER"));
  CloseOnClick(_collectAnywayButton, parameters.getParam(COLLECT_ANYWAY));
  CloseOnClick(_laterButton, [] { EventDelegate::FireLoginCalendarCollectLaterEvent(); });
  CloseOnClick(_closeButton);

  const auto models = parameters.getParam(OVERFLOW_MODELS);
  _reward->Owner().SetActive(!models.empty());
  if (!models.empty()) _reward->Show(models.front(), false);
  const auto incubator = models.empty() ? nullptr : models.front().As<RewardOverflowModel>();
  const bool hasDetails = incubator && incubator->RewardData.As<RewardIncubatorV2Data>();
  _incubatorDetails->SetActive(hasDetails);
  if (hasDetails) AddItems(*_incubatorDetails, incubator->SubOverflowModels);
}

void PopupLoginCalendarRewardOverflowSpecific::OnEnabled() {
  Popup::OnEnabled();
  HideBars(BLOCKER_ID);
}

// The calendar below needs no top bar.
void PopupLoginCalendarRewardOverflowSpecific::OnDisabled() { EventDelegate::OnShowBottomHud(BLOCKER_ID); }

// --- All that were kept back

void PopupLoginCalendarRewardOverflowSummary::OpenPopup(const Models& overflowModels) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(OVERFLOW_MODELS, overflowModels);
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, "MenuOverlay");
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupLoginCalendarRewardOverflowSummary::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_rewards", _rewards);
  fields("_closeButton", _closeButton);
}

void PopupLoginCalendarRewardOverflowSummary::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(Localize("IDS_OVERFLOW_TITLE"));
  _message->SetText(Localize("IDS_OVERFLOW_KEPT"));
  CloseOnClick(_closeButton);
  AddItems(*_rewards, parameters.getParam(OVERFLOW_MODELS));
}

void PopupLoginCalendarRewardOverflowSummary::OnEnabled() {
  Popup::OnEnabled();
  HideBars(BLOCKER_ID);
}

void PopupLoginCalendarRewardOverflowSummary::OnDisabled() {
  EventDelegate::OnShowBottomHud(BLOCKER_ID);
  EventDelegate::OnShowTopHud();
}

}  // namespace Zal
