#include "creatures/sheet/actions/character_sheet_unlock.h"

#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "creatures/sheet/lab/unlock_flow.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "events/achievement_events.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr AchievementHoldSource CREATION{0};

}  // namespace

void CharacterSheetUnlock::ArrangeTemplate() { PutPart(_unlockButton->Owner(), {0, 0}, {620, 140}); }

void CharacterSheetUnlock::OnEnabled() {
  Follow(*_unlockButton);
  _listeners.Add(EventDelegate::CreatureUnlockedEvent, this, &CharacterSheetUnlock::OnAnswered);
}

void CharacterSheetUnlock::Refresh() {
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  const Ptr<Creature> creature = sheet.FindCreature();
  if (!sheet.IsCreatureDiscovered || !creature) return;
  const int64_t needed = sheet.Rarity->UnlockDnaAmount;
  const bool isReady = creature->Dna >= needed;
  _buttonState = isReady ? CommandResults::OK : CommandResults::NOT_ENOUGH_RESOURCES;
  SetLook(Localize("IDS_UNLOCK") + "\n<sprite=3> " + std::to_string(needed), isReady);
}

void CharacterSheetUnlock::OnPressed() {
  const Ptr<Creature> creature = CharacterSheetModel::Instance().FindCreature();
  if (!CharacterSheetModel::Instance().IsCreatureDiscovered || !creature) return;
  EventDelegate::FireUnlockPressed();
  if (_buttonState != CommandResults::OK) return ProcessErrorMessage(_buttonState);
  TakeButtons();
  LockSheet();
  EventDelegate::FireHoldAchievementV2Toaster(CREATION);
  UnlockCreature_Request request;
  request.CreatureUID = creature->CreatureDataId;
  Ask(std::move(request)).Forget();
}

void CharacterSheetUnlock::OnAnswered(const Ptr<UnlockCreature_Response>& response) {
  const bool wasOwned = response->Result == CommandResults::CREATURE_ALREADY_OWNED;
  if ((!HasSucceeded(response) && !wasOwned) || response->Creatures.empty()) {
    ReleaseButtons();
    EventDelegate::FireUnlockFlowEndedEvent();
    return ProcessErrorMessage(response->Result);
  }
  CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  sheet.IsCreatureOwned = true;
  sheet.IsCreatureDiscovered = false;
  const Ptr<Creature>& creature = response->Creatures.front();
  if (creature->IsEvolveReady() && !sheet.IsCreatureInSanctuary) {
    CallToActionHelper::DispatchEvolveCreature(*creature);
  }
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(UnlockFlowParameters::CREATURE_DATA_ID, creature);
  parameters->addParam(UnlockFlowParameters::TRIGGER_RATE_THIS_APP, response->LevelUpCount == 0);
  EventDelegate::FireStartUnlockFlowEvent(parameters);
}

void CharacterSheetUnlock::ProcessErrorMessage(const std::string& code) {
  ShowError(code == CommandResults::NOT_ENOUGH_RESOURCES ? "IDS_NOT_ENOUGH_DNA"
            : code == "nd"                               ? "IDS_CREATURE_NOT_OWNED"
                                                         : "IDS_STORE_ERROR_TITLE");
}

}  // namespace Zal
