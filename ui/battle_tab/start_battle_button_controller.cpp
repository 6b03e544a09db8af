#include "ui/battle_tab/start_battle_button_controller.h"

#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

void StartBattleButtonController::Describe(Engine::Fields& fields) {
  fields("_startBattleButton", _startBattleButton);
  fields("_badge", _badge);
  fields("_timer", _timer);
}

void StartBattleButtonController::ArrangeTemplate() {
  FillBelow(*_startBattleButton, 0);
  Engine::RectTransform& timer = Engine::RectOf(*_timer);
  timer.SetAnchors({0, 0}, {1, 0});  // as wide as the button, whatever stands beside it
  timer.SetOffsetMin({0, 10});
  timer.SetOffsetMax({0, 56});
  StyleLabel(*_timer->Text, 30, Engine::TextAlignment::Centre);
  _timer->SetPreTextLocId("IDS_EVENT_ENDS_IN");
  _timer->Owner().SetActive(false);
  _badge->PutOn(*_startBattleButton, {CallToActionId::PvpPlayReminder});
}

void StartBattleButtonController::OnEnabled() {
  constexpr float LABEL_SIZE = 64;  // it is what the page is there for
  _startBattleButton->Owner().GetBelow<Engine::Text>(Engine::Search::All)->FontSize = LABEL_SIZE;
  _listeners.Add(_startBattleButton->Clicked, [this] {
    if (_callback && _isInteractible) _callback();
  });
}

void StartBattleButtonController::Reset() {
  _callback = nullptr;
  _isInteractible = true;
  SetButtonEnable(false);
  SetText("IDS_BATTLE");
}

void StartBattleButtonController::SetButtonEnable(bool enable) {
  _startBattleButton->SetInteractable(enable);
}

void StartBattleButtonController::SetText(const std::string& locId) {
  const bool beginsBattle = locId == "IDS_BATTLE" || locId == "IDS_4V4";
  SetLabel(*_startBattleButton, (beginsBattle ? "<sprite=battle> " : "") + Localize(locId));
}

}  // namespace Zal
