#include "features/sanctuaries/shared/shared_sanctuary_access_controller.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/label.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/shared/popup_shared_sanctuary.h"
#include "session/states/game_state_controller.h"
#include "session/time/network_timer.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

bool ComesFromSanctuaryOfAlliance() {
  return GameStateController::IsValid() &&
         GameStateController::Instance().GetPreviousState() == GameState::Sanctuary &&
         Navigation_Persistent_Datas::Instance().EndOfSanctuaryState == SanctuaryAccessType::Guild &&
         !SanctuaryManager::Instance().AlreadyReturnedFromSanctuary;
}

}  // namespace

void SharedSanctuaryAccessController::Describe(Engine::Fields& fields) {
  fields("_highlight", _highlight);
  fields("_button", _button);
  fields("_name", _name);
  fields("_sanctuaryLevel", _sanctuaryLevel);
  fields("_timer", _timer);
  fields("_loading", _loading);
  fields("_badge", _badge);
}

void SharedSanctuaryAccessController::ArrangeTemplate() {
  Engine::RectOf(*this).SetSize(SIZE);
  PlacePart(*_highlight, {-8, -8, SIZE.X + 16, SIZE.Y + 16});
  PlacePart(*_button, {0, 0, SIZE.X, SIZE.Y});
  PlacePart(*_name, {20, 138, SIZE.X - 40, 44});
  PlacePart(*_sanctuaryLevel, {45, 56, 430, 84});
  PlacePart(*_timer, {45, 8, 430, 48});
  PlacePart(*_loading, {45, 8, 430, 48});
  // The whole plate is the button.
  for (Engine::SceneObject* const part : {&_sanctuaryLevel->Owner(), &_timer->Owner()})
    part->Add<Engine::CanvasGroup>().BlocksRaycasts = false;
  _highlight->Colour = Engine::Hex(0x5FD0FF, 0.6f);
  _highlight->IsRaycastTarget = false;
  StyleLabel(*_name, 34, Engine::TextAlignment::Centre);
  _name->IsRaycastTarget = false;
  StyleLabel(*_loading, 40, Engine::TextAlignment::Centre);
  _loading->SetText("…");
  _loading->Owner().SetActive(false);
  _badge->PutOn(*_button, {CallToActionId::SharedSanctuary});
}

void SharedSanctuaryAccessController::OnEnabled() {
  using Self = SharedSanctuaryAccessController;
  SwitchOn(false);
  _listeners.Add(_button->Clicked, [] { OnClick(false); });
  _listeners.Add(_timer->Callback, this, &Self::ShowBest);
  _listeners.Add(EventDelegate::SharedSanctuaryUpdateDisplayEvent, this, &Self::Show);
  _listeners.Add(EventDelegate::ShowLoadingSharedSanctuariesEvent,
                 [this](bool isLoading) { _loading->Owner().SetActive(isLoading); });
  if (ComesFromSanctuaryOfAlliance()) _triggerSharedSanctuaryPopup = true;
  SharedSanctuaryManager::Instance().RequestForSanctuariesObject();
}

void SharedSanctuaryAccessController::Show(const SharedSanctuaryManager::Shared& sanctuaries) {
  _sanctuaries = sanctuaries;
  ShowBest();
}

// The first that is still shared: the highest level comes first.
void SharedSanctuaryAccessController::ShowBest() {
  _timer->StopTimer();
  const auto best = std::ranges::find_if(_sanctuaries, [](const Ptr<SharedSanctuaryData>& shared) {
    return shared->TimestampEnd > NetworkTimer::GetServerTime();
  });
  const auto settings = DataManager::Instance().Data.SanctuaryConfig.Get();
  if (best == _sanctuaries.end() || !settings || !settings->SharingIsEnabled) return SwitchOn(false);
  _sanctuaryLevel->InitSanctuaryLevel((*best)->Sanctuary->SanctuaryPoints, true, false);
  _timer->NetTimer.SetEndTimestamp((*best)->TimestampEnd);
  _timer->StartTimer();
  _timestampCloseToExpire = (*best)->TimestampEnd - settings->CloseToExpireTimer * 1000;
  SwitchOn(true);
  OnFrame();
}

void SharedSanctuaryAccessController::SwitchOn(bool isOn) {
  _button->SetInteractable(isOn);
  SetLabel(*_button, isOn ? "" : Localize("IDS_SANCTUARY_NOTHING_SHARED"));
  _name->SetText(Localize("IDS_SANCTUARY_NAME"));
  for (Engine::SceneObject* part :
       {&_highlight->Owner(), &_name->Owner(), &_sanctuaryLevel->Owner(), &_timer->Owner()})
    part->SetActive(isOn);
  if (!isOn || !std::exchange(_triggerSharedSanctuaryPopup, false)) return;
  SanctuaryManager::Instance().AlreadyReturnedFromSanctuary = true;
  OnClick(true);
}

void SharedSanctuaryAccessController::OnFrame() {
  if (_highlight->Owner().IsActive() && NetworkTimer::GetServerTime() > _timestampCloseToExpire)
    _highlight->Owner().SetActive(false);
}

// The list marks what is in it as seen.
void SharedSanctuaryAccessController::OnClick(bool scrollToPreviousSanctuary) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupSharedSanctuary::SCROLL_TO_PREVIOUS_SANCTUARY, scrollToPreviousSanctuary);
  PopupManager::Instance().Show(PopupSharedSanctuary::POPUP_ID, parameters);
}

}  // namespace Zal
