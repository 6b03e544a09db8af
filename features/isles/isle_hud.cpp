#include "features/isles/isle_hud.h"

#include "core/util/localize.h"
#include "data/records/map/isle_data.h"
#include "engine/interface/label.h"
#include "engine/scene/world.h"
#include "events/campaign_events.h"
#include "events/reward_events.h"
#include "events/start_up_events.h"
#include "features/isles/isle_map.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/isles/isle_tickets.h"
#include "features/isles/popup_isle_creatures.h"
#include "features/isles/popup_isle_info.h"
#include "features/live_events/live_events.h"
#include "features/node_map/draggable_camera_controller_2d.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/texts/text_plate.h"

namespace Zal {

namespace {

void Place(Engine::SceneObject& part, Engine::Vector2 corner, Engine::Vector2 place, Engine::Vector2 size) {
  PutPart(part, {}, size);
  Engine::RectOf(part).SetAnchors(corner, corner);
  Engine::RectOf(part).SetAnchoredPosition(place);
}

}  // namespace

void IsleHud::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_group", _group, Engine::OnSameObject{});
  fields("_title", _title);
  fields("_eventTimer", _eventTimer);
  fields("_ticketsButton", _ticketsButton);
  fields("_ticketsTimer", _ticketsTimer);
  fields("_backButton", _backButton);
  fields("_infoButton", _infoButton);
  fields("_creaturesButton", _creaturesButton);
  fields("_focusButton", _focusButton);
  fields("_zoomButton", _zoomButton);
  fields("_otherIsleButton", _otherIsleButton);
}

void IsleHud::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("Menu");
  Place(_title->Owner(), {0.5f, 1}, {0, -110}, {700, 80});
  Place(_eventTimer->Owner(), {0.5f, 1}, {0, -208}, {400, 50});
  Place(_ticketsButton->Owner(), {0.5f, 0}, {0, 150}, {380, 100});
  Place(_ticketsTimer->Owner(), {0.5f, 0}, {0, 66}, {620, 50});
  Place(_backButton->Owner(), {0, 1}, {100, -110}, {110, 110});
  Place(_infoButton->Owner(), {1, 1}, {-100, -110}, {110, 110});
  StyleLabel(*_title, 58, Engine::TextAlignment::Centre);
  _title->IsBold = true;
  for (Engine::Text* const text : {&*_title, &*_eventTimer->Text, &*_ticketsTimer->Text})
    TextPlate::PutBehind(*text);
}

void IsleHud::OnEnabled() {
  BindButtons();
  const auto refresh = [this](const auto&...) { Refresh(); };
  _listeners.Add(EventDelegate::IOTSaveRetrieved, refresh);
  _listeners.Add(EventDelegate::RewardCollectFinished, refresh);
  _listeners.Add(EventDelegate::DawnOfANewDay, refresh);
  SetLabel(*_creaturesButton, Localize("IDS_ISLE_CREATURES"));
  SetLabel(*_focusButton, Localize("IDS_ISLE_FOCUS"));
  ShowView(View::Near);
  Refresh();
  Start(KeepTickets());
}

void IsleHud::ShowView(View view) {
  SetLabel(*_zoomButton, Localize(view == View::Near ? "IDS_ISLE_VIEW_NEAR" : "IDS_ISLE_VIEW_FAR"));
}

void IsleHud::BindButtons() {
  _listeners.Add(_backButton->Clicked, [] { IsleOfTrialManager::Instance().Leave(); });
  _listeners.Add(_infoButton->Clicked, [] { PopupIsleInfo::Open(IsleInfoPanel::Overview); });
  _listeners.Add(_creaturesButton->Clicked,
                 [] { PopupManager::Instance().Show(PopupIsleCreatures::POPUP_ID); });
  _listeners.Add(_focusButton->Clicked, [this] {
    if (const auto map = GetWorld().Find<IsleMap>()) map->LookAtLastPlace();
  });
  _listeners.Add(_zoomButton->Clicked, [this] {
    if (const auto camera = GetWorld().Find<DraggableCameraController2d>())
      camera->SwitchCameraZoomDistance();
  });
  _listeners.Add(_otherIsleButton->Clicked, [] { IsleOfTrialManager::Instance().SwitchDifficulty(); });
  _listeners.Add(_ticketsButton->Clicked, [] {
    const Isle isle = IsleOfTrialManager::Instance().Current();
    if (!isle.IsThere()) return;
    if (isle.CountTickets() > 0) {
      PopupIsleInfo::Open(IsleInfoPanel::Tickets);
    } else {
      IsleTickets::OfferMore(isle);
    }
  });
}

void IsleHud::Refresh() {
  const Isle isle = IsleOfTrialManager::Instance().Current();
  if (!isle.IsThere()) return;
  _title->SetText(Localize(isle.Data().LocTitle));
  _eventTimer->CountDownTo(LiveEvents<IsleOfTrialsEvent>::Current());
  ShowTickets(isle);
  _ticketsButton->Owner().SetActive(!isle.IsPassed());
  if (isle.IsPassed()) {
    _ticketsTimer->StopTimer();
    _ticketsTimer->Owner().SetActive(true);
    _ticketsTimer->Text->SetText(Localize("IDS_ISLE_PASSED"));
  } else {
    IsleTickets::CountDownToFreeOnes(*_ticketsTimer, isle);
  }
  const bool isHard = isle.Data().IsHardMode;
  const Isle other = Isle::Find(!isHard);
  _otherIsleButton->Owner().SetActive(other.IsThere());
  SetLabel(*_otherIsleButton, Localize(isHard ? "IDS_ISLE_TO_EASY" : "IDS_ISLE_TO_HARD"));
}

void IsleHud::ShowTickets(const Isle& isle) {
  const bool isOffered = isle.CountTickets() < 1 && IsleTickets::CanBuy(isle);
  SetLabel(*_ticketsButton, "<sprite=ticket> " + IsleTickets::Describe(isle) + (isOffered ? "  +" : ""));
}

// Some time after a purchase, the player can buy again.
Engine::Routine IsleHud::KeepTickets() {
  while (true) {
    co_await Engine::Seconds(1);
    const Isle isle = IsleOfTrialManager::Instance().Current();
    if (isle.IsThere()) ShowTickets(isle);
  }
}

}  // namespace Zal
