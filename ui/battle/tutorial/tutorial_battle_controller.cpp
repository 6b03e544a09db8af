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

// What the player has done.
void Track(const std::string& action, TutorialBattleInteractibleId element) {
  static constexpr const char* NAMES[] = {"DinoSwap1", "DinoSwap2", "DinoSwap3", "DinoSwap4", "Swap",
                                          "Ability1",  "Ability2",  "Ability3",  "Ability4"};
  const auto place = static_cast<size_t>(element) - 1;
  if (place < std::size(NAMES)) FTUE::Instance().TrackSubStep(action + NAMES[place]);
}

// The swap button and the cards, in the order of their covers.
constexpr TutorialBattleInteractibleId COVERED[] = {
    TutorialBattleInteractibleId::Swap, TutorialBattleInteractibleId::DinoSwap1,
    TutorialBattleInteractibleId::DinoSwap2, TutorialBattleInteractibleId::DinoSwap3,
    TutorialBattleInteractibleId::DinoSwap4};

constexpr Colour SHADE = Hex(0x0D1B2E, 0.6f), INVISIBLE = Hex(0x0D1B2E, 0);

}  // namespace

void TutorialBattleController::Describe(Engine::Fields& fields) {
  fields("_shades", _shades, Engine::Count{5});
  fields("_covers", _covers, Engine::Count{std::size(COVERED)});
  fields("_pointer", _pointer);
  fields("_frame", _frame);
  fields("_dialog", _dialog);
  fields("_mascot", _mascot);
  fields("_title", _title);
  fields("_body", _body);
}

void TutorialBattleController::ArrangeTemplate() {
  GatherOverScreen(*this);
  for (const auto& shade : _shades) {
    PutPart(shade->Owner(), {}, {});
    MakeSurface(*shade, SHADE);
    shade->IsRaycastTarget = true;
    shade->Owner().Add<HoldEventTrigger>();
  }
  for (const auto& cover : _covers) {
    PutPart(cover->Owner(), {}, {});
    MakeSurface(*cover, INVISIBLE);
    cover->IsRaycastTarget = true;
  }
  PutPart(_frame->Owner(), {}, {});
  _frame->Colour = GOLD;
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
  LeaveAllOpen();
  for (const auto& shade : _shades) {
    // Who only has to read can tap anywhere.
    _listeners.Add(shade->Owner().Get<HoldEventTrigger>()->Tapped, [this] {
      if (WaitsForDialog()) OnDialogTapped();
    });
  }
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
    OnTouched(Action::AbilityHold, TutorialElements::At(Element::Ability1, ability));
  });
  _listeners.Add(HealthBarClickedEvent, [this](const Engine::Ref<Unit>& unit) {
    const bool isMine = unit && MatchController::Instance().IsUnitInMyTeam(unit->Id);
    const Element bar = isMine ? Element::PlayerOpenDinoHpBar : Element::OpponentOpenDinoHpBar;
    OnTouched(Action::HpBarSelected, bar);
    OnTouched(Action::DinoHold, bar);
  });
  _listeners.Add(CardSlotHoldEvent, [this](const Ptr<UnitDescriptor>& unit) {
    OnTouched(Action::DinoHold, _elements.CardOf(unit->UnitId));
  });
  _listeners.Add(TutorialBattleInteractibleInteractEvent, [this](Element element) {
    if (TutorialElements::IsTooltip(element)) OnTouched(Action::HpBarSelected, element);
  });
  _listeners.Add(SwapButtonClicked,
                 [this](BottomHudViewMode) { OnTouched(Action::SwapSelected, Element::Swap); });
}

void TutorialBattleController::RememberChoice(const Parameters& choice) {
  using namespace BattleInputCommandParameters;
  const int32_t ability = choice.getParam(ABILITY_ID, -1);
  _chosen = ability < 0 ? Action::DinoSelected : Action::AbilitySelected;
  if (ability >= 0) return void(_chosenElement = TutorialElements::At(Element::Ability1, ability));
  _chosenElement = _elements.CardOf(choice.getParam(SWAP_TO, choice.getParam(UNIT_ID, -1)));
}

// --- Steps

TutorialBattleActionId TutorialBattleController::GetCurrentBattleActionId() const {
  return _currentStep ? _currentStep->ActionId : _data ? Action::Done : Action::Invalid;
}

void TutorialBattleController::TriggerFTUE() {
  if (_data) return;
  const auto battle = MatchController::Instance().PVEBattleData;
  _data = battle ? battle->GetTutoBattleData() : nullptr;
  _elements.Use(GetWorld().Find<BattleUiController>());
  if (_data) GoToNextStep();
}

void TutorialBattleController::GoToNextStep() {
  FollowElement(false);
  _currentStep = nullptr;
  // What the data don't have any more is passed over, and so is a dialog in which nothing is said.
  while (!_currentStep && _nextStep < _data->TutorialBattleSteps.size()) {
    _currentStep = _data->TutorialBattleSteps[_nextStep++].Get();
    if (WaitsForDialog() && !IsAnythingToRead()) _currentStep = nullptr;
  }
  _nextDialog = 0;
  _time = 0;
  _isNarrativeOpen = false;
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
  if (asked <= Element::None || asked == element || TutorialElements::AreOneBar(asked, element))
    OnTutorialBattleAction(action);
}

// What is reported in another step is of no account.
void TutorialBattleController::OnTutorialBattleAction(Action action) {
  if (!_currentStep || _currentStep->ActionId != action) return;
  const Element element = _currentStep->InteractibleId;
  if (action == Action::DinoSelected) Track("DinoSelected", element);
  if (action == Action::AbilitySelected) Track("AbilitySelected", element);
  if (action == Action::SwapSelected) Track("", element);
  if (element > Element::None && !TutorialElements::IsTooltip(element))
    EventDelegate::FireTutorialBattleInteractibleInteractEvent(element);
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
                       : position == Position::MiddleTop    ? 0.69f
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

std::optional<Engine::Rectangle> TutorialBattleController::PlaceOf(Element element) const {
  const auto found = _elements.Find(element);
  if (!found || !found->IsActive()) return std::nullopt;
  const Engine::Rectangle seen = Engine::RectOf(*found).WorldRectangle(),
                          mine = RectOf(*this).WorldRectangle();
  const float scale = RectOf(*this).Size().X / std::max(mine.Width, 1.0f);
  const Vector2 place = (Vector2(seen.X, seen.Y) - mine.Centre()) * scale;
  return Engine::Rectangle{place.X - MARGIN, place.Y - MARGIN, seen.Width * scale + 2 * MARGIN,
                           seen.Height * scale + 2 * MARGIN};
}

bool TutorialBattleController::WaitsForDialog() const {
  return _currentStep && _currentStep->ActionId == Action::DialogCompleted;
}

bool TutorialBattleController::IsAnythingToRead() const {
  return !_currentStep->Dialogs.empty() || _currentStep->BigDialogs.GetNoWarning();
}

void TutorialBattleController::OnFrame() {
  if (_currentStep) FollowNarrative();
  if (!_currentStep) return LeaveAllOpen();
  const bool isAllSaid = _nextDialog >= _currentStep->Dialogs.size() && !_body->IsTyping();
  _time = isAllSaid || WaitsForDialog() ? _time + GetWorld().Clock.Delta() : 0;
  // What was read may lie over what it speaks of.
  _dialog->IsRaycastTarget = !isAllSaid || WaitsForDialog();
  const auto place = PlaceOf(_currentStep->InteractibleId);
  FollowElement(place.has_value());
  const bool isPointedAt = place && _currentStep->VisualHelper && _time >= SECONDS_TO_POINTER;
  SetShown(*_pointer, isPointedAt && !WaitsForDialog());
  SetShown(*_frame, isPointedAt && WaitsForDialog());
  if (place) Point(*place);
  Block(place, IsBlocking());
  KeepFromOthers();
}

void TutorialBattleController::LeaveAllOpen() {
  SetShown(*_pointer, false);
  SetShown(*_frame, false);
  for (const auto& shade : _shades) SetShown(*shade, false);
  for (const auto& cover : _covers) SetShown(*cover, false);
}

void TutorialBattleController::FollowElement(bool isThere) {
  if (isThere == std::exchange(_isElementThere, isThere)) return;
  const Element element = _currentStep->InteractibleId;
  if (isThere) {
    EventDelegate::FireTutorialBattleInteractibleEnabledEvent(element);
  } else {
    EventDelegate::FireTutorialBattleInteractibleDisabledEvent(element);
  }
}

// Whoever closes it without reading on has had enough of it.
void TutorialBattleController::FollowNarrative() {
  const bool isOpen =
      PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen(PopupCampaignDialog::POPUP_ID);
  const bool isClosed = std::exchange(_isNarrativeOpen, isOpen) && !isOpen;
  if (isClosed && _currentStep->Dialogs.empty()) OnTutorialBattleAction(Action::DialogCompleted);
}

void TutorialBattleController::Point(const Engine::Rectangle& place) {
  const float swing = SWING * std::abs(std::sin(_time * 4));
  RectOf(*_pointer).SetAnchoredPosition({place.Right() - 70, place.Bottom() + 70 - swing});
  RectOf(*_frame).SetSize({place.Width, place.Height});
  RectOf(*_frame).SetAnchoredPosition(place.Centre());
}

// --- What can't be touched

bool TutorialBattleController::IsBlocking() const {
  if (!_currentStep->DisableUiInputs) return false;
  if (WaitsForDialog()) return _dialog->Owner().IsActive();
  if (_currentStep->InteractibleId > Element::None)
    return _elements.IsUsable(_currentStep->InteractibleId, _currentStep->ActionId);
  // The step waits for a moment of the battle, which may wait for the player.
  const MatchPhase phase = MatchController::Instance().CurrentPhase();
  return phase != MatchPhase::ActionChoice && phase != MatchPhase::ReplacementChoice;
}

// All but that place, when there is one.
void TutorialBattleController::Block(const std::optional<Engine::Rectangle>& place, bool isBlocked) {
  for (const auto& shade : _shades) SetShown(*shade, isBlocked);
  if (!isBlocked) return;
  const Engine::Rectangle open = place.value_or(Engine::Rectangle{});
  const Vector2 half = RectOf(*this).Size() / 2 + Vector2(BEYOND, BEYOND);
  const float width = half.X * 2;  // also of those beside it, since narrow ones would have round corners
  const Engine::Rectangle around[] = {
      {open.Left() - width, open.Bottom(), width, open.Height},
      {open.Right(), open.Bottom(), width, open.Height},
      {-half.X, -half.Y, width, open.Bottom() + half.Y},
      {-half.X, open.Top(), width, half.Y - open.Top()},
      WaitsForDialog() ? open : Engine::Rectangle{},
  };
  const bool isSeen = place || WaitsForDialog();
  for (size_t i = 0; i < _shades.size(); ++i) {
    const Engine::Rectangle& area = around[i];
    _shades[i]->Colour = isSeen && i < 4 ? SHADE : INVISIBLE;
    RectOf(*_shades[i]).SetSize({std::max(area.Width, 0.0f), std::max(area.Height, 0.0f)});
    RectOf(*_shades[i]).SetAnchoredPosition(area.Centre());
  }
}

// Another creature would lead away from what the step is about.
bool TutorialBattleController::IsKeptFrom(Element element) const {
  const Action action = _currentStep->ActionId;
  if (element == Element::Swap)
    return action != Action::SwapSelected && action != Action::DinoSelected && _elements.IsAnyAbilityUsable();
  const Element asked = _currentStep->InteractibleId;
  return action == Action::DinoSelected && TutorialElements::IsCard(asked) && element != asked &&
         _elements.IsUsable(asked, action);
}

void TutorialBattleController::KeepFromOthers() {
  for (size_t i = 0; i < _covers.size(); ++i) {
    const auto place = IsKeptFrom(COVERED[i]) ? PlaceOf(COVERED[i]) : std::nullopt;
    SetShown(*_covers[i], place.has_value());
    if (!place) continue;
    RectOf(*_covers[i]).SetSize({place->Width, place->Height});
    RectOf(*_covers[i]).SetAnchoredPosition(place->Centre());
  }
}

}  // namespace Zal
