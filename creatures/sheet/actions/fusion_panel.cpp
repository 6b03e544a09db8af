#include "creatures/sheet/actions/fusion_panel.h"

#include <map>

#include "commands/creatures/fusion_rules.h"
#include "core/util/localize.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "events/achievement_events.h"
#include "events/collection_events.h"
#include "events/creature_upgrade_events.h"
#include "events/creature_upgrade_parameters.h"
#include "session/player/player_save.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

constexpr AchievementHoldSource FUSION{2};

const std::map<std::string, const char*> MESSAGES = {
    {CommandResults::CREATURE_NOT_OWNED, "IDS_SHEET_INGREDIENT_MISSING"},
    {CommandResults::NOT_ENOUGH_LEVEL_1, "IDS_SHEET_INGREDIENT_LEVEL"},
    {CommandResults::NOT_ENOUGH_LEVEL_2, "IDS_SHEET_INGREDIENT_LEVEL"},
    {CommandResults::RECIPE_NOT_FOUND, "IDS_NOT_ENOUGH_LEVEL"},
    {CommandResults::NOT_ENOUGH_DNA_1, "IDS_NOT_ENOUGH_DNA"},
    {CommandResults::NOT_ENOUGH_DNA_2, "IDS_NOT_ENOUGH_DNA"},
    {CommandResults::DNA_REACH_LIMIT, "IDS_DNA_REACH_LIMIT"},
    {CommandResults::CREATURE_IN_SANCTUARY, "IDS_CANNOT_FUSE_IN_SANCTUARY"},
    {CommandResults::FAILED, "IDS_STORE_ERROR_TITLE"},
    {CommandResults::INVALID, "IDS_STORE_ERROR_TITLE"},
};

}  // namespace

std::string FusionUtil::MessageFor(const std::string& code) {
  const auto message = MESSAGES.find(code);
  return message == MESSAGES.end() ? "" : message->second;
}

void FusionPanel::Describe(Engine::Fields& fields) {
  fields("_creatureIconLeft", _creatureIconLeft);
  fields("_creatureIconRight", _creatureIconRight);
  SheetAction::Describe(fields);
}

void FusionPanel::ShowFusion(int64_t times) {
  const Ptr<Recipe> recipe = CharacterSheetModel::Instance().Recipe;
  if (!recipe) return;
  const bool isNew = std::exchange(_recipe, recipe) != recipe;
  for (const auto& [icon, link] : {std::pair(_creatureIconLeft, recipe->Ingredient1),
                                   std::pair(_creatureIconRight, recipe->Ingredient2)}) {
    const Ptr<CreatureStaticData> species = link.GetOrDefault();
    icon->Owner().SetActive(species->IsPlayable());
    if (!isNew) {
      icon->RefreshIconState();
      continue;
    }
    const auto parameters = Engine::New<Parameters>();
    parameters->addParam(IconStateBase::RECIPE, recipe);
    icon->Initialize(species, parameters);
  }
  _lockState = FusionRules::Check(*recipe, times);
  // Who lacks coins only can press it to be offered some.
  const bool isReady = _lockState == CommandResults::OK || _lockState == CommandResults::NOT_ENOUGH_SOFTCASH;
  const Ptr<CreatureStaticData> hybrid = recipe->Result.GetOrDefault();
  const std::string price =
      PriceText(FusionRules::GetPrice(*recipe, times), times * hybrid->Rarity()->FusionCost,
                FusionRules::GetDiscount(*recipe), recipe->CashCurrency.GetOrDefault()->TypeId);
  SetLook(Localize("IDS_CONVERT") + "\n" + price, isReady);
}

bool FusionPanel::BeginFusion(int64_t times) {
  if (!_recipe || _lockState != CommandResults::OK) {
    EventDelegate::FireConversionFlowEndedEvent();
    ProcessErrorMessage(_lockState, times);
    return false;
  }
  TakeButtons();
  LockSheet();
  EventDelegate::FireHoldAchievementV2Toaster(FUSION);
  const Ptr<Creature> hybrid = CharacterSheetModel::Instance().FindCreature();
  _currentDnaAmount = hybrid ? hybrid->Dna : 0;
  return true;
}

bool FusionPanel::HasFused(const CreatureProgress_Response& response, int64_t times) {
  if (response.Result == CommandResults::OK) return true;
  ReleaseButtons();
  EventDelegate::FireConversionFlowEndedEvent();
  ProcessErrorMessage(response.Result, times);
  return false;
}

void FusionPanel::StartFlow(int64_t tier, const CreatureProgress_Response& response) {
  for (const auto& link : {_recipe->Ingredient1, _recipe->Ingredient2}) {
    const Ptr<Creature> ingredient = PlayerSave::Instance().GetOwnedCreature(link.Guid);
    if (ingredient && !ingredient->IsEvolveReady()) CallToActionHelper::RemoveEvolveCreature(*ingredient);
  }
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(FusionParameters::TIER, static_cast<int32_t>(tier));
  parameters->addParam<bool>("LeveledUp", response.LevelUpCount > 0);
  EventDelegate::FireStartDnaConversionFlowEvent(parameters);
  EventDelegate::FireReloadRosterEvent();
}

void FusionPanel::ProcessErrorMessage(const std::string& code, int64_t times) {
  if (!FusionUtil::MessageFor(code).empty()) return EventDelegate::FireFusionErrorMessageEvent(code);
  if (!_recipe) return;
  const bool areCoinsMissing =
      OfferMore(_recipe->CashCurrency.GetOrDefault()->TypeId, FusionRules::GetPrice(*_recipe, times),
                TrackingSubContextType::CharacterSheetFuse);
  if (!areCoinsMissing) EventDelegate::FireFusionErrorMessageEvent(CommandResults::FAILED);
}

}  // namespace Zal
