#include "features/rewards/overflow/reward_overflow_item.h"

#include "content/localization/localization_loader.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/resources/reward_list.h"
#include "ui/widgets/previews/info_button.h"

namespace Zal {

namespace {

// A list of one thing is that thing.
Ptr<OverflowModel> Unwrap(const Ptr<OverflowModel>& model) {
  const auto reward = model.As<RewardOverflowModel>();
  const bool isList = reward && reward->RewardData.As<RewardList>() && !reward->SubOverflowModels.empty();
  return isList && reward->SubOverflowModels.front() ? reward->SubOverflowModels.front() : model;
}

void Say(const Engine::Ref<Engine::Text>& text, const std::string& words) {
  text->Owner().SetActive(!words.empty());
  text->SetText(words);
}

}  // namespace

void RewardOverflowItemView::Describe(Engine::Fields& fields) {
  fields("_picture", _picture);
  fields("_rewardAmountText", _rewardAmount);
  fields("_inventoryText", _inventory);
  fields("_infoButton", _infoButton);
}

void RewardOverflowItemView::ArrangeTemplate() { PutInfoButtonOnCorner(*_infoButton); }

void RewardOverflowItemView::OnEnabled() {
  _listeners.Add(_infoButton->Clicked, [this] { RunningGame::Current().OpenIncubatorPreview(_incubator); });
}

void RewardOverflowItemView::Show(const Ptr<OverflowModel>& given, bool isListItem) {
  const Ptr<OverflowModel> model = Unwrap(given);
  const auto reward = model.As<RewardOverflowModel>();
  _incubator = reward ? reward->RewardData.As<RewardIncubatorV2Data>() : nullptr;
  _infoButton->Owner().SetActive(bool(_incubator));
  const std::string amount = TextOfNumber(model->RewardAmount);
  Say(_rewardAmount, _incubator && !isListItem ? "" : amount);
  Say(_inventory, _incubator ? ""
                             : LocalizationLoader::ReplaceLocKeysWithData(
                                   Localize("IDS_INVENTORY_CAL_QUANTITY"),
                                   {{"current_quantity", std::to_string(model->CurrentAmount)},
                                    {"max_quantity", std::to_string(model->Limit)}}));
  ShowPicture(model);
}

void RewardOverflowItemView::ShowPicture(const Ptr<OverflowModel>& model) {
  if (const auto reward = model.As<RewardOverflowModel>()) {
    _picture->LoadRewardPreviewImage(reward->RewardData, IconStyle::NoBackground);
  } else if (const auto resource = model.As<ResourceOverflowModel>()) {
    const auto data = DataManager::Instance().GetResource<ResourceTypeData>(resource->ResourceTypeId);
    if (data) _picture->LoadResourcePreviewImage(*data, IconStyle::NoBackground);
  }
}

}  // namespace Zal
