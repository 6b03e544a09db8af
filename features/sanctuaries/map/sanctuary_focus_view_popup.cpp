#include "features/sanctuaries/map/sanctuary_focus_view_popup.h"

#include "core/util/localize.h"
#include "creatures/cards/creature_ways.h"
#include "data/framework/running_game.h"
#include "engine/interface/layout_group.h"
#include "events/sanctuary_events.h"
#include "events/session_events.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/popups/popup_sanctuary_select_dino_to_add.h"
#include "features/sanctuaries/popups/popup_sanctuary_tutorial.h"
#include "map/world/gps/gps_less_manager.h"
#include "social/alliance/guild_provider.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

using Engine::New;

namespace {

constexpr int32_t CARDS = 4;

}  // namespace

void SanctuaryFocusViewPopup::Describe(Fields& fields) {
  FocusPopup::Describe(fields);
  fields("_title", _title);
  fields("_sanctuaryLevel", _sanctuaryLevel);
  fields("_creatureCount", _creatureCount);
  fields("_sanctuaryResetTimer", _sanctuaryResetTimer);
  fields("_topCreatures", _topCreatures);
  fields("_cards", _cards, Engine::Count{CARDS});
  fields("_hintText", _hintText);
  fields("_enterButton", _enterButton);
  fields("_infoButton", _infoButton);
  fields("_closeButton", _closeButton);
}

void SanctuaryFocusViewPopup::ArrangeTemplate() {
  auto& row = _topCreatures->Add<Engine::HorizontalLayoutGroup>();
  row.Spacing = 12;
  for (const auto& card : _cards) card->Owner().SetParent(&*_topCreatures, Engine::KeepPlace::Local);
}

void SanctuaryFocusViewPopup::OnEnabled() {
  FocusPopup::OnEnabled();
  CloseOnClick(_closeButton);
  _title->SetText(Localize("IDS_SANCTUARY_NAME"));
  SetLabel(*_enterButton, Localize("IDS_SANCTUARY_ENTER"));
  _listeners.Add(_enterButton->Clicked, this, &SanctuaryFocusViewPopup::Enter);
  _listeners.Add(_infoButton->Clicked, [] {
    const auto parameters = New<Parameters>();
    parameters->addParam(SanctuaryParameters::IS_TUTORIAL, false);
    PopupManager::Instance().Show(PopupSanctuaryTutorial::POPUP_ID, parameters);
  });
  _listeners.Add(_sanctuaryResetTimer->Callback, this, &SanctuaryFocusViewPopup::ShowClosed);
  _listeners.Add(EventDelegate::StorageReceivedEvent, this, &SanctuaryFocusViewPopup::OnStorageReceived);
  _listeners.Add(EventDelegate::UserDisconnected, [this] { ClosePopup(); });
}

void SanctuaryFocusViewPopup::SetPopupParameters(const Parameters& parameters) {
  _sanctuaryController = parameters.getParam(SanctuaryController::SANCTUARY_CONTROLLER_PARAM);
  if (!_sanctuaryController) return;
  _locationId = _sanctuaryController->Location ? _sanctuaryController->Location->LocationId() : "";
  if (const auto range = _sanctuaryController->FindSibling<MapObjectDistanceCheck>())
    _listeners.Add(range->RangeChanged, this, &SanctuaryFocusViewPopup::OnRangeChanged);
  Refresh();
  OnRangeChanged(_sanctuaryController->GetDistanceState());
}

// --- Whether he can enter

void SanctuaryFocusViewPopup::Warn(const std::string& text) {
  _hintText->Owner().SetActive(!text.empty());
  _hintText->SetText(text);
}

static const char* WhyOutOfReachWithoutPosition() {
  const bool isChild = RunningGame::Current().IsChild();
  if (GuildProvider::Instance().HasGuild())
    return isChild ? "IDS_SANCTUARY_INACCESSIBLE_ALLIANCE" : "IDS_SANCTUARY_INACCESSIBLE_ALLIANCE_GPS";
  return isChild ? "IDS_SANCTUARY_INACCESSIBLE_NO_ALLIANCE_CHILD" : "IDS_SANCTUARY_INACCESSIBLE_NO_ALLIANCE";
}

void SanctuaryFocusViewPopup::OnRangeChanged(Distance::Value state) {
  const bool isUnlocked = SanctuaryManager::CheckIfSantuariesUnlocked(false);
  const bool isFar = state == Distance::OutOfRange || state == Distance::CulledRange;
  const bool isGpsLess = GpsLessManager::IsGpsLessModeActive();
  _enterButton->Owner().SetActive(isUnlocked && !isFar && !isGpsLess);
  SayHint(_hintText, "IDS_GET_CLOSER_TO_OPEN", isUnlocked && isGpsLess);
  if (!isUnlocked) return Warn(SanctuaryManager::LockedText());
  if (isGpsLess) return Warn(Localize(WhyOutOfReachWithoutPosition()));
  Warn(isFar ? Localize("IDS_GET_CLOSER_TO_OPEN")
       : _sanctuaryController && !_sanctuaryController->SanctuaryObject->HasCreature()
           ? PopupSanctuarySelectDinoToAdd::Invitation()
           : "");
}

// --- What is there

void SanctuaryFocusViewPopup::ShowClosed() {
  _sanctuaryResetTimer->StopTimer();
  _sanctuaryResetTimer->Owner().SetActive(false);
  _creatureCount->Owner().SetActive(false);
  _topCreatures->SetActive(false);
  _sanctuaryLevel->InitSanctuaryLevel(0, false, false);
}

void SanctuaryFocusViewPopup::Refresh() {
  const Ptr<SanctuaryObject>& sanctuary = _sanctuaryController->SanctuaryObject;
  if (!sanctuary || !sanctuary->IsActive() || GpsLessManager::IsGpsLessModeActive()) return ShowClosed();
  const auto dinos = SanctuaryManager::SortTopDinosByBookmark(
      SanctuaryManager::GetFlatAndSortedDescendingDinosList(sanctuary));
  _creatureCount->SetText("<sprite=creatures> " + std::to_string(dinos.size()) + "/" +
                          std::to_string(SanctuaryManager::GetSanctuaryUnlockedSlotsCount(sanctuary)));
  _sanctuaryResetTimer->NetTimer.SetEndIn(static_cast<int64_t>(sanctuary->GetRemainingActiveTime()),
                                          TimeUnit::Second);
  _sanctuaryResetTimer->StartTimer();
  _sanctuaryLevel->InitSanctuaryLevel(sanctuary->SanctuaryPoints, true, false);
  _topCreatures->SetActive(!dinos.empty());
  for (size_t i = 0; i < _cards.size(); i++) {
    _cards[i]->Owner().SetActive(i < dinos.size());
    if (i >= dinos.size()) continue;
    _cards[i]->Show(dinos[i]);
    const auto explain = [species = dinos[i]->Species()] { CreatureWays::ShowTooltip(species); };
    _cards[i]->Card().TapAndHold->Setup(explain, explain);
  }
}

// --- Entering

void SanctuaryFocusViewPopup::Enter() {
  if (!_sanctuaryController || !_sanctuaryController->SanctuaryObject) return ClosePopup();
  _enterButton->SetInteractable(false);
  _isEntering = true;
  const Ref<SanctuaryFocusViewPopup> self(*this);
  SanctuaryManager::Instance().RequestSanctuary(_sanctuaryController->SanctuaryObject,
                                                [self](bool isGranted) {
                                                  if (isGranted || !self) return;
                                                  self->_isEntering = false;
                                                  self->_enterButton->SetInteractable(true);
                                                });
}

void SanctuaryFocusViewPopup::OnStorageReceived(const Ptr<SanctuaryObject>& sanctuary, bool isOk) {
  const Ptr<SanctuaryObject> known = _sanctuaryController ? _sanctuaryController->SanctuaryObject : nullptr;
  const bool isOther = sanctuary && known && sanctuary->PointId() != known->PointId();
  if (isOther || !std::exchange(_isEntering, false)) return;
  ClosePopup();
  if (isOk && known)
    SanctuaryManager::Instance().EnterSanctuary(sanctuary ? sanctuary : known, SanctuaryAccessType::Local);
}

}  // namespace Zal
