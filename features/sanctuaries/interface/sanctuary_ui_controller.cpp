#include "features/sanctuaries/interface/sanctuary_ui_controller.h"

#include "commands/framework/ask.h"
#include "commands/map/drone_scores.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "events/game_state_events.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/interface/view_parts.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/popups/popup_sanctuary_select_dino_to_add.h"
#include "features/sanctuaries/popups/popup_sanctuary_tutorial.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;

void SanctuaryUiController::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_enclosureView", _enclosureView);
  fields("_caringView", _caringView);
  fields("_sanctuaryLevel", _sanctuaryLevel);
  fields("_sanctuaryResetTimer", _sanctuaryResetTimer);
  fields("_placeCreatureBanner", _placeCreatureBanner);
  fields("_backButton", _backButton);
  fields("_infoButton", _infoButton);
}

void SanctuaryUiController::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("HudMiddle");
  FillParent(_enclosureView->Owner());
  FillParent(_caringView->Owner());
  PutAt(_backButton->Owner(), {0, 1}, {100, -110}, {110, 110});
  PutAt(_infoButton->Owner(), {1, 1}, {-100, -110}, {110, 110});
  PutAt(_sanctuaryLevel->Owner(), {0.5f, 1}, {0, -110}, {430, 84});
  PutAt(_sanctuaryResetTimer->Owner(), {0.5f, 1}, {0, -195}, {360, 60});
  PutAt(_placeCreatureBanner->Owner(), {0.5f, 0}, {0, 490}, {960, 110});
  StyleLabel(*_placeCreatureBanner, 40, Engine::TextAlignment::Centre);
  _placeCreatureBanner->Wraps = true;
}

void SanctuaryUiController::OnCreated() {
  _caringView->SanctuaryLevel = _sanctuaryLevel;
  _caringView->Owner().SetActive(false);
  if (!PlayerSave::Instance().PlayerStatus->IsSanctuaryTutorialCompleted) ShowTutorial();
}

void SanctuaryUiController::OnEnabled() {
  using Self = SanctuaryUiController;
  _listeners.Add(_backButton->Clicked, this, &Self::GoBack);
  _listeners.Add(_infoButton->Clicked, &Self::ShowTutorial);
  _listeners.Add(EventDelegate::BackButtonPressedEvent, this, &Self::GoBack);
  _listeners.Add(EventDelegate::InEnclosureViewEvent, this, &Self::OnEnclosureView);
  _listeners.Add(EventDelegate::InCaringViewEvent, this, &Self::OnCaringView);
  _listeners.Add(EventDelegate::RefreshEnclosureUIEvent, this, &Self::RefreshUi);
  _listeners.Add(EventDelegate::SanctuaryIsSharedEvent,
                 [] { ToasterNotificationCenter::Instance().Post("IDS_TOOLTIP_SANCTUARY_SHARED"); });
  RefreshUi();
}

void SanctuaryUiController::OnDisabled() {
  if (PopupManager::IsValid()) PopupManager::Instance().Close(PopupSanctuaryTutorial::POPUP_ID);
}

void SanctuaryUiController::RefreshUi() {
  const Ptr<SanctuaryObject>& visited = SanctuaryManager::Instance().SanctuaryInVisit;
  const bool isActive = visited && visited->IsActive();
  _placeCreatureBanner->SetText(PopupSanctuarySelectDinoToAdd::Invitation());
  _placeCreatureBanner->Owner().SetActive(!_isInCaringView &&
                                          SanctuaryManager::GetSanctuaryDinoCount(visited) == 0);
  _sanctuaryResetTimer->Owner().SetActive(isActive && !_isInCaringView);
  _sanctuaryLevel->InitSanctuaryLevel(isActive ? visited->SanctuaryPoints : 0, isActive, false);
  if (!isActive) return;
  _sanctuaryResetTimer->NetTimer.SetEndIn(static_cast<int64_t>(visited->GetRemainingActiveTime()),
                                          TimeUnit::Second);
  _sanctuaryResetTimer->StartTimer();
}

// --- The two views

void SanctuaryUiController::OnEnclosureView() {
  _isInCaringView = false;
  _enclosureView->Owner().SetActive(true);
  _caringView->Owner().SetActive(false);
  RefreshUi();
}

void SanctuaryUiController::OnCaringView(const Engine::Ref<SanctuaryDinoPointController>& point) {
  _isInCaringView = true;
  _enclosureView->Owner().SetActive(false);
  _caringView->Owner().SetActive(true);
  _caringView->SetDinoPoint(point);
  RefreshUi();
  const Ptr<CreatureStaticData> species = point->GetCreature();
  if (species && !_isRequestingServer && !PlayerSave::Instance().IsCreatureDiscovered(*species))
    Start(Discover(DataManager::Instance().GetGuid(*species)));
}

// The leaving player comes from the creature to the enclosure first.
void SanctuaryUiController::GoBack() {
  if (_isInCaringView) return EventDelegate::FireInEnclosureView();
  SanctuaryManager::Instance().ExistSanctuary();
}

// --- Meeting a species for the first time

Engine::Routine SanctuaryUiController::Discover(std::string species) {
  _isRequestingServer = true;
  RadarDinoFocussed_Request request;
  request.CreatureId = species;
  co_await Ask(request);
  _isRequestingServer = false;
  const Ptr<Creature> creature = PlayerSave::Instance().GetCreature(species);
  if (creature && creature->Dna < 0) creature->Dna = 0;
  _caringView->RefreshYourCreature();
}

void SanctuaryUiController::ShowTutorial() {
  const auto parameters = New<Parameters>();
  parameters->addParam(SanctuaryParameters::IS_TUTORIAL,
                       !PlayerSave::Instance().PlayerStatus->IsSanctuaryTutorialCompleted);
  PopupManager::Instance().Show(PopupSanctuaryTutorial::POPUP_ID, parameters);
}

}  // namespace Zal
