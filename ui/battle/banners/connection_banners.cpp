#include "ui/battle/banners/connection_banners.h"

#include "battle/match/match_controller.h"
#include "core/util/localize.h"
#include "engine/scene/world.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"
#include "events/session_events.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr double PATIENCE = 2;  // seconds without an answer

// A banner would lie over the question, for as long as nobody can answer it.
bool IsPlayerAsked() { return PopupManager::IsValid() && PopupManager::Instance().IsPlayerAsked(); }

}  // namespace

// --- The popups

void ConnectionPopup::OnEnabled() {
  Popup::OnEnabled();
  Stay();
  _message->SetText(Localize(_textKey));
}

void PopupSwitch::Open() {
  if (std::exchange(*_isWanted, true)) return;
  PopupManager::Instance().Show(_popupId, [isWanted = _isWanted, popupId = _popupId](Engine::SceneObject&) {
    if (!*isWanted) PopupManager::Instance().Close(popupId);
  });
}

void PopupSwitch::Close() {
  if (!std::exchange(*_isWanted, false) || !PopupManager::IsValid()) return;
  if (PopupManager::Instance().IsPopupOpen(_popupId)) PopupManager::Instance().Close(_popupId);
}

// --- Catching up

void CatchingUpBanner::OnEnabled() {
  using namespace EventDelegate;
  _listeners.Add(StartCatchingUpEvent, this, &CatchingUpBanner::Open);
  _listeners.Add(MatchStarted, [this](const Engine::Ptr<Parameters>&) {
    if (MatchController::Instance().IsCatchingUp()) Open();
  });
  // What is being played when the client has caught up is played to its end first.
  _listeners.Add(FinishedCatchingUpEvent, [this] {
    _isWaitingForResolution = MatchController::Instance().CurrentPhase() == MatchPhase::ActionResolution;
    if (!_isWaitingForResolution) Finish();
  });
  _listeners.Add(OnIntendedPhaseChanged, [this](MatchPhase, MatchPhase phase) {
    if (_isWaitingForResolution && phase != MatchPhase::ActionResolution) Finish();
  });
  _listeners.Add(MatchEnded, [this](const Engine::Ptr<Parameters>&) { Finish(); });
  if (MatchController::IsValid() && MatchController::Instance().IsCatchingUp()) Open();
}

void CatchingUpBanner::OnDisabled() {
  _isOpen = false;
  _popup.Close();
}

void CatchingUpBanner::Open() {
  if (std::exchange(_isOpen, true)) return;
  EventDelegate::FireShowCatchingUpBanner();
  if (!IsPlayerAsked()) _popup.Open();
}

void CatchingUpBanner::OnFrame() {
  if (!_isOpen) return;
  if (IsPlayerAsked()) {
    _popup.Close();
  } else {
    _popup.Open();
  }
}

void CatchingUpBanner::Finish() {
  _isWaitingForResolution = false;
  if (!std::exchange(_isOpen, false)) return;
  EventDelegate::FireHideCatchingUpBanner();
  _popup.Close();
}

// --- Waiting for an answer

void ConnectionBanner::OnEnabled() {
  _listeners.Add(EventDelegate::GameServerMessageSentEvent, [this] {
    if (!_waitingSince) _waitingSince = GetWorld().Clock.UnscaledTime();
  });
  _listeners.Add(EventDelegate::GameServerResponseReceivedEvent, [this] {
    _waitingSince.reset();
    _popup.Close();
  });
}

void ConnectionBanner::OnFrame() {
  if (IsPlayerAsked()) return _popup.Close();
  if (_waitingSince && GetWorld().Clock.UnscaledTime() - *_waitingSince >= PATIENCE) _popup.Open();
}

void ConnectionBanner::OnDisabled() {
  _waitingSince.reset();
  _popup.Close();
}

}  // namespace Zal
