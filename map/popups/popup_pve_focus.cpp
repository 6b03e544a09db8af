#include "map/popups/popup_pve_focus.h"

#include "battle/model/battle_input_parameters.h"
#include "commands/framework/ask.h"
#include "commands/map/challenge_messages.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/util/localize.h"
#include "creatures/growth/up_sale.h"
#include "data/framework/running_game.h"
#include "engine/interface/automatic_layout.h"
#include "events/challenge_events.h"
#include "events/shell_events.h"
#include "events/team_selection_events.h"
#include "map/popups/popup_challenge_description.h"
#include "map/popups/pve_focus_popup_sound_manager.h"
#include "ui/shell/input_block.h"
#include "ui/team_selection/challenge_description_parameters.h"
#include "ui/team_selection/start_pve_battle.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/texts/text_plate.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;

void PvEFocusPopup::Describe(Fields& fields) {
  FocusPopup::Describe(fields);
  fields("_title", _title);
  fields("_difficultyIcon", _difficultyIcon);
  fields("_difficultyName", _difficultyName);
  fields("_progress", _progress);
  fields("_hintText", _hintText);
  fields("_cooldownTimer", _cooldownTimer);
  fields("_eventTimer", _eventTimer);
  fields("_battleButton", _battleButton);
  fields("_descriptionButton", _descriptionButton);
  fields("_closeButton", _closeButton);
}

// Below the title, and not over the tower.
void PvEFocusPopup::ArrangeTemplate() {
  Owner().Add<PvEFocusPopupSoundManager>();
  PutPart(_progress->Owner(), {}, {BattleProgressPanel::WIDTH, BattleProgressPanel::HEIGHT});
  Engine::RectOf(*_progress).SetAnchors({0.5f, 1 - Engine::TOP_BAR_SHARE}, {0.5f, 1 - Engine::TOP_BAR_SHARE});
  Engine::RectOf(*_progress).SetAnchoredPosition({0, -240});
  // How hard it is, opposite the button that closes.
  const auto putInCorner = [](const Engine::Component& part, float left, Engine::Vector2 size) {
    PutPart(part.Owner(), {}, size);
    Engine::RectOf(part).SetAnchors({0, 1}, {0, 1});
    Engine::RectOf(part).SetAnchoredPosition({left, -70});
  };
  putInCorner(*_difficultyIcon, 76, {92, 92});
  putInCorner(*_difficultyName, 290, {310, 60});
  _difficultyName->FontSize = 34;
  _difficultyName->Alignment = Engine::TextAlignment::Centre;
  TextPlate::PutBehind(*_difficultyName);
  // In one line.
  PutPart(_title->Owner(), {}, {760, 100});
  Engine::RectOf(*_title).SetAnchors({0.5f, 1 - Engine::TOP_BAR_SHARE}, {0.5f, 1 - Engine::TOP_BAR_SHARE});
  Engine::RectOf(*_title).SetAnchoredPosition({0, -70});
  _title->Alignment = Engine::TextAlignment::Centre;
  TextPlate::PutBehind(*_title);
  PutPart(_eventTimer->Owner(), {}, {760, 60});
  Engine::RectOf(*_eventTimer)
      .SetAnchors({0.5f, 1 - Engine::TOP_BAR_SHARE}, {0.5f, 1 - Engine::TOP_BAR_SHARE});
  Engine::RectOf(*_eventTimer).SetAnchoredPosition({0, -240 - BattleProgressPanel::HEIGHT / 2 - 46});
  _eventTimer->Text->Alignment = Engine::TextAlignment::Centre;
  TextPlate::PutBehind(*_eventTimer->Text);
}

void PvEFocusPopup::OnEnabled() {
  FocusPopup::OnEnabled();
  CloseOnClick(_closeButton);
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Tower_Face"));
  SetLabel(*_descriptionButton, Localize("IDS_MAP_CHALLENGE_INFO"));
  _listeners.Add(_battleButton->Clicked, this, &PvEFocusPopup::OnAction);
  _listeners.Add(_descriptionButton->Clicked, this, &PvEFocusPopup::OpenDescription);
  _listeners.Add(_progress->AnimationEnded, this, &PvEFocusPopup::RefreshVisual);
}

void PvEFocusPopup::SetPopupParameters(const Parameters& parameters) {
  _tower = parameters.getParam(PvEMapObjectController::CONTROLLER_PARAM);
  if (!_tower || !_tower->Data()) return;
  _locationId = _tower->Location ? _tower->Location->LocationId() : "";
  _title->SetText(Localize(_tower->Data()->GetName()));
  const auto difficulty = _tower->Data()->GetDifficulty();
  const auto icon = difficulty ? difficulty->GetIconAssetId() : std::nullopt;
  _difficultyIcon->Owner().SetActive(icon.has_value());
  if (icon) _difficultyIcon->LoadImageFromBundle(*icon);
  _difficultyName->SetText(PopupChallengeDesciption::TextOf(difficulty));
  CountDown(*_eventTimer, _tower->EventId());
  const PVEChallengeProgression& progress = _tower->ProgressDataSave();
  _progress->InitPanel(progress.WinCounter, progress.LossCounter, *_tower->Data());
  if (const auto range = _tower->FindSibling<MapObjectDistanceCheck>())
    _listeners.Add(range->RangeChanged, [this](Distance::Value) { RefreshVisual(); });
  if (const auto cooldown = _tower->FindSibling<Cooldown>())
    _listeners.Add(cooldown->CooldownEnd, this, &PvEFocusPopup::RefreshVisual);
  // The team is chosen.
  _listeners.Add(EventDelegate::OnStartPveTeamSelectControllerEvent,
                 [](const auto&) { EventDelegate::FirePlayPvESound(PvEFocusPopupSound::GenericTap); });
  RefreshVisual();
  if (!RunningGame::Current().IsTutorialComplete())
    EventDelegate::FirePlayPvESound(PvEFocusPopupSound::ChallengeIsLocked);
}

// --- What is shown

void PvEFocusPopup::Say(const char* hint) const {
  _hintText->Owner().SetActive(hint != nullptr);
  if (hint) SayHint(_hintText, hint, !_tower->IsInRange());
}

void PvEFocusPopup::ShowWaiting(bool isWaiting) {
  _cooldownTimer->Owner().SetActive(isWaiting);
  if (!isWaiting) return _cooldownTimer->StopTimer();
  _cooldownTimer->NetTimer.SetEndIn(_tower->OpensAt() - Cooldown::Now(), TimeUnit::Second);
  _cooldownTimer->StartTimer();
}

void PvEFocusPopup::RefreshVisual() {
  if (!_tower || !_tower->Data()) return;
  _tower->RefreshVisual();
  HearReach(_tower->IsInRange());
  _battleButton->Owner().SetActive(false);
  const PVEChallengeProgression& progress = _tower->ProgressDataSave();
  _progress->RefreshImediate(progress.WinCounter, progress.LossCounter);
  const bool isWaiting = !_tower->IsChallengeCompleted() && _tower->IsInRange() && !_tower->IsCooldownReady();
  const bool isBegunAnew = _tower->IsChallengeCompleted() && _tower->OpensAt() > 0;
  ShowWaiting(isWaiting || isBegunAnew);
  if (_tower->IsChallengeCompleted())
    return Say(isBegunAnew ? "IDS_MAP_CHALLENGE_COMPLETED_TODAY" : "IDS_MAP_CHALLENGE_COMPLETED");
  if (!RunningGame::Current().IsTutorialComplete()) return Say("IDS_MAP_CHALLENGE_LOCKED");
  if (!_tower->IsInRange()) return Say("IDS_MAP_CHALLENGE_FAR");
  if (isWaiting) return Say("IDS_MAP_CHALLENGE_WAIT");
  Say(nullptr);
  RefreshButton();
}

void PvEFocusPopup::RefreshButton() {
  const IPveChallengeData& challenge = *_tower->Data();
  if (!_tower->IsChallengeAccessPaid()) {
    Offer("IDS_BATTLE", challenge.GetEntryCost(), &PvEFocusPopup::OnPayForEnterChallenge);
  } else if (_tower->IsChallengeLost()) {
    const auto continues = static_cast<int32_t>(_tower->ProgressDataSave().ContinueCounter);
    Offer("IDS_RETRY", challenge.GetContinueCost(continues), &PvEFocusPopup::OnPayForContinueChallenge);
  } else {
    Offer("IDS_BATTLE", nullptr, &PvEFocusPopup::OnEnterChallenge);
  }
}

// --- What the button does

void PvEFocusPopup::Offer(const char* label, const Ptr<IResourceCost>& cost, Operation operation) {
  _action = operation;
  _battleButton->Owner().SetActive(true);
  const std::string price = !cost                   ? ""
                            : cost->GetValue(0) < 1 ? " " + Localize("IDS_FREE")
                                                    : " " + cost->GetCostString();
  SetLabel(*_battleButton, Localize(label) + price);
}

void PvEFocusPopup::OnAction() {
  if (_tower && _action) (this->*_action)();
}

void PvEFocusPopup::OnPayForEnterChallenge() {
  Start(Pay<BuyEnterChallenge_Request>(_tower->Data()->GetEntryCost(), &PvEFocusPopup::OnPaid));
}

void PvEFocusPopup::OnPayForContinueChallenge() {
  const auto continues = static_cast<int32_t>(_tower->ProgressDataSave().ContinueCounter);
  EventDelegate::FirePlayPvESound(PvEFocusPopupSound::Retry);
  Start(Pay<BuyContinueChallenge_Request>(_tower->Data()->GetContinueCost(continues),
                                          &PvEFocusPopup::OnContinued));
}

template <class Request>
Engine::Routine PvEFocusPopup::Pay(Ptr<IResourceCost> cost, Operation whenPaid) {
  if (!cost) co_return;
  if (!cost->CanBuy())
    co_return UpSale::Offer(cost->GetResourceTypeData(), cost->GetMissingAmount(),
                            {TrackingContextType::Geoloc, TrackingSubContextType::GeolocationPvE});
  Request request;
  request.EventTrackingId = _tower->ProgressId();
  InputBlock wait("Challenge being paid");
  const auto answer = co_await Ask(std::move(request));
  wait = {};
  if (!HasSucceeded(answer) || !_tower) {
    const Operation wanted = _action;
    RefreshVisual();
    // It may have been paid already, with an answer that came late: then there is something else to do now.
    if (answer && !HasSucceeded(answer) && _action == wanted) EventDelegate::TellFailure();
    co_return;
  }
  EventDelegate::FireChallengeBeginTrackedEvent(_tower, _tower->Location);
  (this->*whenPaid)();
}

void PvEFocusPopup::OnPaid() {
  RefreshVisual();
  if (_tower->CanBattle()) OnEnterChallenge();
}

// The player sees first what he has paid for.
void PvEFocusPopup::OnContinued() {
  _battleButton->Owner().SetActive(false);
  _progress->TriggerContinue(_tower->ProgressDataSave().LossCounter);
}

void PvEFocusPopup::OnEnterChallenge() {
  if (!_tower->CanBattle()) return RefreshVisual();
  EventDelegate::FirePlayPvESound(PvEFocusPopupSound::EnterBattle);
  PveBattle battle{
      .Strategy = New<PveChallengeInitializeStrategy>(_tower->Data(), _tower->ProgressDataSave().WinCounter),
      .Mode = GameMode::PvEChallenge,
      .DeckId = _tower->ProgressId(),
      .WhenStarted = [tower = _tower] {
        if (tower) EventDelegate::FirePVEChallengeBattleStartedEvent(tower, tower->Location);
      }};
  battle.Options->addParam(BattleInputCommandParameters::PVE_EVENT_ID, _tower->ProgressId());
  battle.Options->addParam(BattleInputCommandParameters::PVE_TIMER_ID, _tower->Timer->Id);
  StartPveBattle(battle);
}

void PvEFocusPopup::OpenDescription() {
  if (!_tower || !_tower->Data()) return;
  const IPveChallengeData& challenge = *_tower->Data();
  const auto parameters = New<Parameters>();
  parameters->addParam(ChallengeDescriptionParameters::TITLE, Localize(challenge.GetName()));
  parameters->addParam(ChallengeDescriptionParameters::DESCRIPTIONS, challenge.GetDescriptions());
  parameters->addParam(ChallengeDescriptionParameters::DIFFICULTY, challenge.GetDifficulty());
  const auto left = static_cast<int64_t>(CountDown(*_eventTimer, _tower->EventId()).TotalSeconds());
  parameters->addParam(ChallengeDescriptionParameters::END_TIME, left);
  parameters->addParam(ChallengeDescriptionParameters::DISPLAY_TIMER, left > 0);
  PopupChallengeDesciption::OpenPopup(parameters);
}

}  // namespace Zal
