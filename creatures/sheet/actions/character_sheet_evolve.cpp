#include "creatures/sheet/actions/character_sheet_evolve.h"

#include <map>

#include "commands/creatures/cost_reduction.h"
#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "creatures/sheet/lab/evolve_flow.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "events/achievement_events.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/game_state_events.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr const char* MAX_LEVEL = "mxlvl";
constexpr AchievementHoldSource EVOLUTION{1};

const std::map<std::string, const char*> MESSAGES = {
    {MAX_LEVEL, "IDS_MAX_LEVEL_REACHED"},
    {CommandResults::CREATURE_IN_SANCTUARY, "IDS_CANNOT_EVOLVE_IN_SANCTUARY"},
    {CommandResults::NOT_ENOUGH_DNA, "IDS_NOT_ENOUGH_DNA"},
    {CommandResults::CREATURE_NOT_OWNED, "IDS_CREATURE_NOT_OWNED"},
    {"oap", "IDS_STORE_ERROR_TITLE"},
    {CommandResults::FAILED, "IDS_STORE_ERROR_TITLE"},
    {CommandResults::INVALID, "IDS_STORE_ERROR_TITLE"},
};

}  // namespace

void CharacterSheetEvolve::ArrangeTemplate() { PutPart(_evolveButton->Owner(), {0, 0}, {620, 140}); }

void CharacterSheetEvolve::OnEnabled() {
  Follow(*_evolveButton);
  _listeners.Add(EventDelegate::CreatureEvolvedEvent, this, &CharacterSheetEvolve::OnAnswered);
}

void CharacterSheetEvolve::Refresh() {
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  const Ptr<Creature> creature = sheet.FindCreature();
  if (!creature) return;
  if (creature->IsMaxLevel()) {
    _buttonState = MAX_LEVEL;
    return SetLook(Localize("IDS_MAX_LEVEL"), false);
  }
  _buttonState = sheet.IsCreatureInSanctuary ? CommandResults::CREATURE_IN_SANCTUARY
                 : creature->IsEvolveReady() ? CommandResults::OK
                                             : CommandResults::NOT_ENOUGH_DNA;
  const LabEvolutionTable* const next = creature->Data->Rarity()->GetEvoTable(creature->Level + 1);
  const Ptr<CreatureCostReductionObject> reduction = CostReduction::Of(*creature->Data);
  const std::string price = PriceText(creature->GetPriceOfNextLevel(), next->CurrencyAmount,
                                      reduction ? reduction->EvolutionCoinCostReductionPercentage : 0,
                                      next->Currency.GetOrDefault()->TypeId);
  SetLook(Localize("IDS_EVOLVE") + "\n" + price, _buttonState == CommandResults::OK);
}

void CharacterSheetEvolve::OnPressed() {
  if (_buttonState != CommandResults::OK) return ProcessErrorMessage(_buttonState);
  const Ptr<Creature> creature = CharacterSheetModel::Instance().FindCreature();
  if (!creature) return;
  TakeButtons();
  LockSheet();
  EventDelegate::FireHoldAchievementV2Toaster(EVOLUTION);
  Orvex::Dictionary<EAttributeType, int32_t> statLevels;
  for (const auto& [stat, level] : creature->GetStatLevels(creature->Level)) statLevels[stat] = level;
  EventDelegate::FireSavePreviousStatLevelsEvent(statLevels);
  EvolveCreature_Request request;
  request.CreatureUID = creature->CreatureDataId;
  request.NumberOfEvolution = 1;
  Ask(std::move(request)).Forget();
}

void CharacterSheetEvolve::OnAnswered(const Ptr<EvolveCreature_Response>& response) {
  if (!HasSucceeded(response)) {
    ReleaseButtons();
    EventDelegate::FireEvolveFlowEndedEvent(false);
    return ProcessErrorMessage(response->Result);
  }
  const Ptr<Creature>& creature = response->Creatures.front();
  if (!creature->IsEvolveReady()) CallToActionHelper::RemoveEvolveCreature(*creature);
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(EvolveFlowParameters::CREATURE_DATA_ID, creature);
  EventDelegate::FireStartEvolveFlowEvent(parameters);
}

void CharacterSheetEvolve::ProcessErrorMessage(const std::string& code) {
  if (const auto message = MESSAGES.find(code); message != MESSAGES.end()) return ShowError(message->second);
  // The coins may not suffice.
  const Ptr<Creature> creature = CharacterSheetModel::Instance().FindCreature();
  const auto* const next = creature ? creature->Data->Rarity()->GetEvoTable(creature->Level + 1) : nullptr;
  const bool areMissing =
      next && OfferMore(next->Currency.GetOrDefault()->TypeId, creature->GetPriceOfNextLevel(),
                        TrackingSubContextType::CharacterSheetEvolve);
  if (!areMissing) ShowError("IDS_STORE_ERROR_TITLE");
}

}  // namespace Zal
