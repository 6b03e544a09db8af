#include "ui/battle/tutorial/tutorial_battle_controller.h"

#include <algorithm>
#include <cmath>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/model/battle_input_parameters.h"
#include "commands/framework/command_ids.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/records/tutorials/tutorial_data.h"
#include "engine/scene/world.h"
#include "events/battle_choice_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/battle_tutorial_events.h"
#include "events/command_events.h"
#include "events/health_bar_events.h"
#include "events/match_events.h"
#include "features/narrative/popup_campaign_dialog.h"
#include "features/tutorials/ftue.h"
#include "ui/battle/battle_ui_controller.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float MARGIN = 12, SWING = 14, BEYOND = 60;  // the last of the screen's edges
constexpr float SECONDS_TO_POINTER = 1;                // after all is said

// What the player was shown and has done.
void Track(const std::string& action, TutorialBattleInteractibleId element) {
  static constexpr const char* NAMES[] = {"DinoSwap1", "DinoSwap2", "DinoSwap3", "DinoSwap4", "Swap",
                                          "Ability1",  "Ability2",  "Ability3",  "Ability4"};
  const auto place = static_cast<size_t>(element) - 1;
  if (place < std::size(NAMES)) FTUE::Instance().TrackSubStep(action + NAMES[place]);
}

TutorialBattleInteractibleId At(TutorialBattleInteractibleId first, int32_t place) {
  return TutorialBattleInteractibleId(static_cast<int32_t>(first) + place);
}
bool IsHealthBar(TutorialBattleInteractibleId element) {
  return element >= TutorialBattleInteractibleId::PlayerActionBar;
}
bool IsOfPlayer(TutorialBattleInteractibleId bar) {
  using enum TutorialBattleInteractibleId;
  return bar == PlayerActionBar || bar == PlayerCloseDinoHpBar || bar == PlayerOpenDinoHpBar;
}

}  // namespace

void TutorialBattleController::Describe(Engine::Fields& fields) {
  fields("_shades", _shades, Engine::Count{4});
  fields("_pointer", _pointer);
  fields("_dialog", _dialog);
  fields("_mascot", _mascot);
  fields("_title", _title);
  fields("_body", _body);
}

void TutorialBattleController::ArrangeTemplate() {
  GatherOverScreen(*this);
  for (const auto& shade : _shades) {
    PutPart(shade->Owner(), {}, {});
    MakeSurface(*shade, Hex(0x0D1B2E, 0.6f));
    shade->IsRaycastTarget = true;
  }
  PutPart(_pointer->Owner(), {}, {96, 96});
  _pointer->IsRaycastTarget = false;
  PlaceSurface(*_dialog, {}, {980, 250}, Hex(0x1C3A5E));
  Place(*_dialog, {0.5f, 0.72f}, {}, {980, 250});
  _dialog->IsRaycastTarget = true;
  _dialog->Owner().Add<HoldEventTrigger>();
  for (Engine::SceneObject* const part : {&_mascot->Owner(), &_title->Owner(), &_body->Owner()})
    part->SetParent(&_dialog->Owner(), Engine::KeepPlace::Local);
  PutPart(_mascot->Owner(), {-385, 6}, {210, 236});
  PlaceLabel(*_title, {0, 78}, {920, 60}, 44);
  PlaceLabel(_body->Sibling<Engine::Text>(), {0, -30}, {920, 150}, 38);
  _title->Colour = GOLD;
}

void TutorialBattleController::OnEnabled() {
  EventDelegate::IsBattleTutorial = [] {
    return MatchController::IsValid() && MatchController::Instance().Settings.IsGameModeBattleTuto();
  };
  SetShown(*_dialog, false);
  SetShown(*_pointer, false);
  for (const auto& shade : _shades) SetShown(*shade, false);
  _listeners.Add(_dialog->Owner().Get<HoldEventTrigger>()->Tapped, this,
                 &TutorialBattleController::OnDialogTapped);
  ListenToBattle();
}

void TutorialBattleController::OnDisabled() {
  EventDelegate::IsBattleTutorial = nullptr;
  // Who only listens is played for, until the battle is over.
  if (PopupManager::IsValid()) PopupManager::Instance().Close(PopupCampaignDialog::POPUP_ID);
}

void TutorialBattleController::ListenToBattle() {
  using namespace EventDelegate;
  _listeners.Add(OnIntendedPhaseChanged, [this](MatchPhase, MatchPhase present) {
    // The player sees first who enters.
    if (present == MatchPhase::ActionChoice) TriggerFTUE();
    if (present == MatchPhase::ActionChoice) OnTutorialBattleAction(Action::PauseUntilActionChoice);
    if (present == MatchPhase::ReplacementChoice) OnTutorialBattleAction(Action::PauseUntilPlayerDinoDeath);
  });
  // A choice counts when the server has accepted it.
  _listeners.Add(ExecuteCommand, [this](const std::string& id, const Ptr<Parameters>& arguments) {
    if (id == CommandIds::REPLACEMENT_CHOICE || id == CommandIds::ACTION_CHOICE) RememberChoice(*arguments);
  });
  _listeners.Add(BattleTutorialTriggered, [this] { OnTouched(_chosen, _chosenElement); });
  _listeners.Add(TutorialBattleActionEvent, [this](const std::vector<Action>& actions, bool) {
    for (const Action action : actions) OnTutorialBattleAction(action);
  });
  _listeners.Add(AbilitySlotHoldEvent, [this](const Engine::Ref<Unit>&, int32_t ability) {
    OnTouched(Action::AbilityHold, At(Element::Ability1, ability));
  });
  _listeners.Add(HealthBarClickedEvent, [this](const Engine::Ref<Unit>& unit) {
    const bool isMine = unit && MatchController::Instance().IsUnitInMyTeam(unit->Id);
    const Element bar = isMine ? Element::PlayerOpenDinoHpBar : Element::OpponentOpenDinoHpBar;
    OnTouched(Action::HpBarSelected, bar);
    OnTouched(Action::DinoHold, bar);
  });
  _listeners.Add(SwapButtonClicked,
                 [this](BottomHudViewMode) { OnTouched(Action::SwapSelected, Element::Swap); });
}

void TutorialBattleController::RememberChoice(const Parameters& choice) {
  using namespace BattleInputCommandParameters;
  const int32_t ability = choice.getParam(ABILITY_ID, -1);
  _chosen = ability < 0 ? Action::DinoSelected : Action::AbilitySelected;
  if (ability >= 0) return void(_chosenElement = At(Element::Ability1, ability));
  const int32_t creature = choice.getParam(SWAP_TO, choice.getParam(UNIT_ID, -1));
  const auto interface = GetWorld().Find<BattleUiController>();
  const auto cards =
      interface ? interface->Owner().GetAllBelow<CardSlot>() : std::vector<Engine::Ref<CardSlot>>();
  const auto card = std::ranges::find_if(
      cards, [&](const auto& one) { return one->AssignedUnit() && one->AssignedUnit()->Id == creature; });
  _chosenElement = card == cards.end() ? Element::None
                                       : At(Element::DinoSwap1, static_cast<int32_t>(card - cards.begin()));
}

// --- Steps

TutorialBattleActionId TutorialBattleController::GetCurrentBattleActionId() const {
  return _currentStep ? _currentStep->ActionId : _data ? Action::Done : Action::Invalid;
}

void TutorialBattleController::TriggerFTUE() {
  if (_data) return;
  const auto battle = MatchController::Instance().PVEBattleData;
  _data = battle ? battle->GetTutoBattleData() : nullptr;
  if (_data) GoToNextStep();
}

void TutorialBattleController::GoToNextStep() {
  _currentStep = nullptr;
  // What the data don't have any more is passed over.
  while (!_currentStep && _nextStep < _data->TutorialBattleSteps.size())
    _currentStep = _data->TutorialBattleSteps[_nextStep++].Get();
  _nextDialog = 0;
  _time = 0;
  if (_currentStep) {
    ShowNextDialog();
    return ShowNarrative();
  }
  SetShown(*_dialog, false);
  EventDelegate::FireCloseBattleTuto();
  EventDelegate::FireTutorialBattleCompletedEvent();
}

// A step may be about one thing alone, and others can be used meanwhile.
void TutorialBattleController::OnTouched(Action action, Element element) {
  if (!_currentStep) return;
  const Element asked = _currentStep->InteractibleId;
  const bool isSameBar =
      IsHealthBar(asked) && IsHealthBar(element) && IsOfPlayer(asked) == IsOfPlayer(element);
  if (asked <= Element::None || asked == element || isSameBar) OnTutorialBattleAction(action);
}

// What is reported in another step is of no account.
void TutorialBattleController::OnTutorialBattleAction(Action action) {
  if (!_currentStep || _currentStep->ActionId != action) return;
  const Element element = _currentStep->InteractibleId;
  if (action == Action::DinoSelected) Track("DinoSelected", element);
  if (action == Action::AbilitySelected) Track("AbilitySelected", element);
  if (action == Action::SwapSelected) Track("", element);
  if (element > Element::None) EventDelegate::FireTutorialBattleInteractibleInteractEvent(element);
  GoToNextStep();
}

// --- What is said

void TutorialBattleController::ShowNextDialog() {
  const auto& dialogs = _currentStep->Dialogs;
  const auto dialog = _nextDialog < dialogs.size() ? dialogs[_nextDialog++].Get() : nullptr;
  SetShown(*_dialog, bool(dialog));
  if (!dialog) return;
  _title->SetText(Localize(dialog->TitleStringId));
  _body->StartTypingText(Localize(dialog->BodyStringId));
  ShowMascot(_currentStep->ShowPicture);
  using Position = TutorialBattleStepData::Position;
  const Position position = _currentStep->PopupPosition;
  const float height = position == Position::Bottom         ? 0.45f
                       : position == Position::MiddleBottom ? 0.5f
                       : position == Position::Top          ? 0.76f
                                                            : 0.62f;
  RectOf(*_dialog).SetAnchors({0.5f, height}, {0.5f, height});
  if (_nextDialog == dialogs.size()) EventDelegate::FirePopupTutorialBattleLastMessageSentEvent();
}

void TutorialBattleController::ShowMascot(bool isShown) {
  SetShown(*_mascot, isShown);
  for (const Engine::Component* const text :
       {static_cast<Engine::Component*>(_title.Get()), static_cast<Engine::Component*>(_body.Get())}) {
    RectOf(*text).SetAnchoredX(isShown ? 100.0f : 0);
    RectOf(*text).SetSize({isShown ? 720.0f : 920.0f, RectOf(*text).Height()});
  }
}

// With more to say, somebody takes the whole screen.
void TutorialBattleController::ShowNarrative() const {
  const auto narrative = _currentStep->BigDialogs.GetNoWarning();
  if (!narrative) return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupCampaignDialog::NARRATIVE_DATA, narrative);
  parameters->addParam(PopupCampaignDialog::CLOSE_BUTTON, false);
  PopupCampaignDialog::OpenPopup(parameters);
}

void TutorialBattleController::OnDialogTapped() {
  if (!_currentStep) return;
  if (_body->IsTyping()) return _body->Skip();
  if (_nextDialog < _currentStep->Dialogs.size()) return ShowNextDialog();
  OnTutorialBattleAction(Action::DialogCompleted);
}

// --- What it is about

Engine::Ref<Engine::SceneObject> TutorialBattleController::FindElement(Element element) const {
  const auto interface = GetWorld().Find<BattleUiController>();
  if (!interface || element <= Element::None) return nullptr;
  const auto at = [](const auto& all, int32_t place) -> Engine::Ref<Engine::SceneObject> {
    if (place >= std::ssize(all)) return nullptr;
    return all[place]->Owner();
  };
  const auto number = static_cast<int32_t>(element);
  if (element <= Element::DinoSwap4)
    return at(interface->Owner().GetAllBelow<CardSlot>(), number - static_cast<int32_t>(Element::DinoSwap1));
  if (element == Element::Swap) {
    const auto panel = interface->Owner().GetBelow<SwapPanelController>();
    return panel ? panel->Owner().FindChild("_swapButton") : nullptr;
  }
  if (element <= Element::Ability4)
    return at(interface->Owner().GetAllBelow<AbilitySlotController>(),
              number - static_cast<int32_t>(Element::Ability1));
  const bool isMine = IsOfPlayer(element);
  for (const auto& bar : interface->HealthBars().Bars()) {
    if (bar->Unit() && MatchController::Instance().IsUnitInMyTeam(bar->Unit()->Id) == isMine)
      return bar->Owner();
  }
  return nullptr;
}

std::optional<Engine::Rectangle> TutorialBattleController::PlaceOf(Element element) const {
  const auto found = FindElement(element);
  if (!found || !found->IsActive()) return std::nullopt;
  const Engine::Rectangle seen = Engine::RectOf(*found).WorldRectangle(),
                          mine = RectOf(*this).WorldRectangle();
  const float scale = RectOf(*this).Size().X / std::max(mine.Width, 1.0f);
  const Vector2 place = (Vector2(seen.X, seen.Y) - mine.Centre()) * scale;
  return Engine::Rectangle{place.X - MARGIN, place.Y - MARGIN, seen.Width * scale + 2 * MARGIN,
                           seen.Height * scale + 2 * MARGIN};
}

void TutorialBattleController::OnFrame() {
  const bool isAllSaid = !_currentStep || (_nextDialog >= _currentStep->Dialogs.size() && !_body->IsTyping());
  _time = isAllSaid ? _time + GetWorld().Clock.Delta() : 0;
  const auto place = _currentStep ? PlaceOf(_currentStep->InteractibleId) : std::nullopt;
  SetShown(*_pointer, place && _currentStep->VisualHelper && _time >= SECONDS_TO_POINTER);
  for (const auto& shade : _shades) SetShown(*shade, place && _currentStep->DisableUiInputs);
  if (place) LeaveOpen(*place, _currentStep->DisableUiInputs);
}

void TutorialBattleController::LeaveOpen(const Engine::Rectangle& place, bool isOnlyOne) {
  const float swing = SWING * std::abs(std::sin(_time * 4));
  RectOf(*_pointer).SetAnchoredPosition({place.Right() - 70, place.Bottom() + 70 - swing});
  if (!isOnlyOne) return;
  const Vector2 half = RectOf(*this).Size() / 2 + Vector2(BEYOND, BEYOND);
  const float width = half.X * 2;  // also of those beside it, since narrow ones would have round corners
  const Engine::Rectangle around[] = {
      {place.Left() - width, place.Bottom(), width, place.Height},
      {place.Right(), place.Bottom(), width, place.Height},
      {-half.X, -half.Y, width, place.Bottom() + half.Y},
      {-half.X, place.Top(), width, half.Y - place.Top()},
  };
  for (size_t i = 0; i < _shades.size(); ++i) {
    const Engine::Rectangle& area = around[i];
    RectOf(*_shades[i]).SetSize({std::max(area.Width, 0.0f), std::max(area.Height, 0.0f)});
    RectOf(*_shades[i]).SetAnchoredPosition(area.Centre());
  }
}

}  // namespace Zal
