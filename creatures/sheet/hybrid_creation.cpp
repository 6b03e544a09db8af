#include "creatures/sheet/hybrid_creation.h"

#include <algorithm>
#include <map>

#include "base/values/text.h"
#include "commands/creatures/fusion_rules.h"
#include "commands/framework/ask.h"
#include "commands/roster/generic_dna.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "creatures/cards/creature_ways.h"
#include "creatures/cards/dna_slider.h"
#include "creatures/sheet/model/character_sheet_util.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/events/event_settings.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/settings/hybrid_creation_configuration.h"
#include "engine/interface/layout_element.h"
#include "events/analytics_events.h"
#include "events/creature_upgrade_events.h"
#include "events/reward_events.h"
#include "events/session_events.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "session/states/state_parameters.h"
#include "ui/button_click_parameters.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

int64_t DnaOf(const CreatureStaticData& species) {
  return RunningGame::Current().ResourceAmount(species.DnaResource()->TypeId);
}

// Every fusion is expected to win the least, and the last one a little more.
bool HasResourcesToFuseAndCreate(const Recipe& recipe, int64_t lastWin) {
  const int64_t times = FusionRules::CountAffordable(recipe);
  const auto wins = GetConfiguration<WinTierTableData>();
  if (times < 1 || !wins || wins->WinTierTable.empty()) return false;
  const Ptr<CreatureStaticData> hybrid = recipe.Result.GetOrDefault();
  const int64_t won = (times - 1) * wins->WinTierTable.front()->DnaAmount + lastWin;
  return DnaOf(*hybrid) + won >= hybrid->Rarity()->UnlockDnaAmount;
}

// How many hybrids of each rarity can still be told, by the rarity's GUID.
std::map<std::string, int32_t> SpotsLeft(const HybridCreationConfiguration& config,
                                         const std::set<std::string>& announced) {
  std::map<std::string, int32_t> spots;
  for (const RarityCounter& counter : config.MaxRarity) spots[counter.Rarity.Guid] = counter.Count;
  for (const std::string& guid : announced) {
    const Ptr<CreatureStaticData> species = DataLink<CreatureStaticData>(guid).GetNoWarning();
    const auto place = species ? spots.find(species->RarityData.Guid) : spots.end();
    if (place != spots.end()) place->second--;
  }
  return spots;
}

}  // namespace

// --- Which hybrids

void HybridCreationManager::OnEnabled() {
  _listeners.Add(EventDelegate::UserConnected, [this](const auto&...) { _announcedNow.clear(); });
  _listeners.Add(EventDelegate::EvolveFlowEndedEvent, [this](bool) { DisplayHybridPopup(); });
  _listeners.Add(EventDelegate::RewardFlowEndedEvent, this, &HybridCreationManager::DisplayHybridPopup);
}

std::set<std::string> HybridCreationManager::GetAnnounced() const {
  std::set<std::string> announced = _announcedNow;
  for (const HybridCreationData& known : PlayerSave::Instance().PlayerStatus->HybridCreationList) {
    announced.insert(known.CreatureId);
  }
  return announced;
}

std::vector<Ptr<Recipe>> HybridCreationManager::GetRecipesThatCanBeFusedAndCreated() const {
  const auto config = GetConfiguration<HybridCreationConfiguration>();
  if (!config) return {};
  const std::set<std::string> announced = GetAnnounced();
  const std::map<std::string, int32_t> spots = SpotsLeft(*config, announced);
  using Difficulty = std::tuple<int64_t, int32_t, std::string>;
  std::vector<std::pair<Difficulty, Ptr<Recipe>>> found;
  for (const DataLink<Recipe>& link : config->RecipesToTrack) {
    const Ptr<Recipe> recipe = link.GetNoWarning();
    const Ptr<CreatureStaticData> hybrid = recipe ? recipe->Result.GetNoWarning() : nullptr;
    if (!hybrid || announced.contains(recipe->Result.Guid)) continue;
    const auto left = spots.find(hybrid->RarityData.Guid);
    const PlayerSave& player = PlayerSave::Instance();
    const bool isWanted = left != spots.end() && left->second > 0 && !player.IsCreatureOwned(*hybrid) &&
                          player.IsCreatureDiscovered(*hybrid);
    if (!isWanted || !HasResourcesToFuseAndCreate(*recipe, config->LastRollMaxValue)) continue;
    found.push_back({{FusionRules::CountAffordable(*recipe), -hybrid->Rarity()->OrderingPriority,
                      Localize(hybrid->LocalizedKeyName)},
                     recipe});
  }
  std::ranges::sort(found, {}, &std::pair<Difficulty, Ptr<Recipe>>::first);
  std::vector<Ptr<Recipe>> recipes;
  for (const auto& [_, recipe] : found) recipes.push_back(recipe);
  return recipes;
}

void HybridCreationManager::DisplayHybridPopup() {
  if (!RunningGame::Current().IsTutorialComplete()) return;
  // Nothing leads back from a sheet to an isle or a sanctuary.
  if (!GetWorld().Scenes.Find(GameStateController::MAIN_MENU_SCENE)) return;
  const std::vector<Ptr<Recipe>> recipes = GetRecipesThatCanBeFusedAndCreated();
  if (recipes.empty()) return;
  const std::string& hybrid = recipes.front()->Result.Guid;
  _announcedNow.insert(hybrid);
  HybridCreationAddCreature_Request request;
  request.CreatureId = hybrid;
  Ask(std::move(request)).Forget();
  PopupHybridCreation::Open(recipes.front());
}

// --- How they are told

void HybridCreationCreatureCard::Describe(Fields& fields) {
  fields("_portrait", _portrait);
  fields("_name", _name);
  fields("_rarity", _rarity);
  fields("_dnaBar", _dnaBar);
  fields("_dnaText", _dnaText);
  fields("_level", _level);
}

// Two cards fit side by side, also with long names.
void HybridCreationCreatureCard::ArrangeTemplate() { _name->FontSize = _rarity->FontSize = 26; }

void HybridCreationCreatureCard::Initialize(const CreatureStaticData& species, int64_t dnaRequired) {
  const int64_t dna = DnaOf(species);
  _portrait->ShowCreature(species);
  _name->SetText(Localize(species.LocalizedKeyName));
  _rarity->SetText(Localize(species.Rarity()->LocalizedName));
  _rarity->Colour = species.Rarity()->TextColor;
  _dnaText->SetText(TextOfNumber(dna) + "/" + TextOfNumber(dnaRequired));
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature(species);
  _level->SetText(creature ? Localize("IDS_LEVEL_DYNAMIC", {creature->Level}) : DnaSlider::LOCK);
  _dnaBar->SetNormalisedValue(dnaRequired > 0 ? float(dna) / float(dnaRequired) : 1);
}

void PopupHybridCreation::Open(const Ptr<Recipe>& recipe) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(RECIPE_KEY, recipe);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupHybridCreation::Describe(Fields& fields) {
  fields("_light", _light);
  fields("_title", _title);
  fields("_figure", _figure);
  fields("_resultCard", _resultCard);
  fields("_ingredient1Card", _ingredient1Card);
  fields("_ingredient2Card", _ingredient2Card);
  fields("_createButton", _createButton);
  fields("_closeButton", _closeButton);
}

void PopupHybridCreation::ArrangeTemplate() {
  PutPart(_light->Owner(), {}, {10, 10});
  _figure->Owner().Add<Engine::LayoutElement>().Prefer(
      {560, 320});  // so that all three cards are seen without scrolling
}

void PopupHybridCreation::SetPopupParameters(const Parameters& parameters) {
  _targetRecipe = parameters.getParam(RECIPE_KEY);
  const Ptr<CreatureStaticData> hybrid = _targetRecipe->Result.GetOrDefault();
  _title->SetText(Localize("IDS_POPUP_HYBRID_CREATE_" + Orvex::ToUpper(hybrid->Rarity()->DevName)));
  _light->Colour = hybrid->Rarity()->TextColor;
  _light->ShineBehind(*_figure);
  _figure->Show(hybrid->GetCreatureSkinAsset(CreatureType::Lab));
  _figure->Do("Interaction");
  _resultCard->Initialize(*hybrid, hybrid->Rarity()->UnlockDnaAmount);
  for (const auto& [card, link] : {std::pair(_ingredient1Card, _targetRecipe->Ingredient1),
                                   std::pair(_ingredient2Card, _targetRecipe->Ingredient2)}) {
    const Ptr<CreatureStaticData> species = link.GetOrDefault();
    card->Initialize(*species, _targetRecipe->GetDnaCostToUseCreatureInFusion(*species));
  }
  SetLabel(*_createButton, Localize("IDS_SHEET_SEE_HYBRID"));
  CloseOnClick(_createButton, [this] { GoToSheet(); });
  CloseOnClick(_closeButton);
}

void PopupHybridCreation::GoToSheet() {
  const Ptr<CreatureStaticData> hybrid = _targetRecipe->Result.GetOrDefault();
  const auto click = New<ButtonClickParameters>("FirstHybridPopupButton", "ftue_first_hybrid", 0);
  click->ftueFirstHybridRarity = hybrid->Rarity()->DevName;
  EventDelegate::FireButtonClick(click);
  if (!IsAt(GameState::CharacterSheet)) {
    return CreatureWays::OpenSheet(hybrid);
  }
  LoadingScreenManager::Instance().ShowLoadingScreen(GameState::CharacterSheet);
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(CharacterSheetParameters::SPECIES, hybrid);
  parameters->addParam(CharacterSheetParameters::SCENE, CharacterSheetUtil::GetSceneNameByCreature(*hybrid));
  GameStateController::Instance().ReloadState(parameters);
}

}  // namespace Zal
