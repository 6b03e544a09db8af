#include "features/incubators/incubator_item_preview.h"

#include "data/framework/running_game.h"
#include "events/incubator_events.h"
#include "features/incubators/popup_incubator.h"
#include "ui/widgets/previews/info_button.h"

namespace Zal {

void IncubatorItemPreview::Describe(Engine::Fields& fields) {
  fields("_picture", _picture);
  fields("_amountText", _amount);
  fields("_infoButton", _infoButton);
}

void IncubatorItemPreview::ArrangeTemplate() {
  PutInfoButtonOnCorner(*_infoButton);
  _amount->SetText("1");
  _amount->Alignment = Engine::TextAlignment::Centre;
}

void IncubatorItemPreview::OnEnabled() {
  _listeners.Add(_infoButton->Clicked, [this] {
    PopupIncubator::OpenPreview(_incubator, _level);
    EventDelegate::FireOnIncubatorInspectedEvent(_incubator->DevName, "", _place.Context, _place.SubContext);
  });
}

void IncubatorItemPreview::Setup(const Ptr<RewardData>& reward, bool isPreviewEnabled, Place place) {
  _place = std::move(place);
  _picture->LoadRewardPreviewImage(reward);
  _incubator = reward.As<RewardIncubatorV2Data>();
  SetupPreview(isPreviewEnabled);
}

void IncubatorItemPreview::SetupPreview(bool isPreviewEnabled, int32_t level) {
  _level = level < 1 ? RunningGame::Current().PlayerLevel() : level;
  _infoButton->Owner().SetActive(isPreviewEnabled && _incubator);
}

}  // namespace Zal
