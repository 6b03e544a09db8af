#include "features/sanctuaries/interface/character_sheet_sanctuary_controller.h"

#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"

namespace Zal {

void CharacterSheetSanctuaryController::Describe(Fields& fields) {
  fields("_timerText", _timerText);
  fields("_goToSanctuaryButton", _goToSanctuaryButton);
}

void CharacterSheetSanctuaryController::OnEnabled() {
  SetLabel(*_goToSanctuaryButton, Localize("IDS_SANCTUARY_VISIT"));
  _listeners.Add(_goToSanctuaryButton->Clicked, this, &CharacterSheetSanctuaryController::GoToSanctuary);
  _listeners.Add(EventDelegate::StorageReceivedEvent, this,
                 &CharacterSheetSanctuaryController::OnStorageReceived);
}

bool CharacterSheetSanctuaryController::Refresh(const CharacterSheetModel& sheet) {
  const Ptr<Creature> creature = sheet.IsCreatureInSanctuary ? sheet.FindCreature() : nullptr;
  _sanctuaryDino = creature ? SanctuaryManager::GetSanctuaryCreatureFromOwnedCreature(*creature) : nullptr;
  if (!_sanctuaryDino || _sanctuaryDino->IsReleased()) return false;
  _timerText->SetPreTextLocId("IDS_CREATURE_RESET_IN");
  _timerText->NetTimer.SetEndTimestamp(_sanctuaryDino->GetReleaseTime() * 1000);
  _timerText->StartTimer();
  return true;
}

void CharacterSheetSanctuaryController::GoToSanctuary() {
  SanctuaryManager& manager = SanctuaryManager::Instance();
  if (!_sanctuaryDino || manager.IsRequestingStorage()) return;
  _goToSanctuaryButton->SetInteractable(false);
  const Engine::Ref<CharacterSheetSanctuaryController> self(*this);
  manager.RequestSanctuary(_sanctuaryDino->CreatureSanctuaryLat, _sanctuaryDino->CreatureSanctuaryLng,
                           [self](bool isGranted) {
                             if (!isGranted && self) self->_goToSanctuaryButton->SetInteractable(true);
                           });
}

void CharacterSheetSanctuaryController::OnStorageReceived(const Ptr<SanctuaryObject>& sanctuary, bool isOk) {
  if (_goToSanctuaryButton->IsInteractable()) return;
  _goToSanctuaryButton->SetInteractable(true);
  if (!isOk || !sanctuary || !_sanctuaryDino) return;
  const SanctuaryObject asked(_sanctuaryDino->CreatureSanctuaryLat, _sanctuaryDino->CreatureSanctuaryLng);
  if (asked.PointIdAsUlong() == sanctuary->PointIdAsUlong())
    SanctuaryManager::Instance().EnterSanctuary(sanctuary, SanctuaryAccessType::CharacterSheet);
}

}  // namespace Zal
